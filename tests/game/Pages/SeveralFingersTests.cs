/*
 * Plays random touches of up to three fingers into the game's input, and checks after each round
 * that no pointer, touch or held item remains. ChangeTouches decides what each finger does in a
 * frame; Press, Move and Lift report it to Input and keep the fingers and mouse fields in step. A
 * round must end with all fingers lifted, because these fields carry over to the next one.
 */
using System.Numerics;
using Casolet.Core;
using Casolet.Game.Tests.Content;
using Casolet.Ui;

namespace Casolet.Game.Tests.Pages;

public sealed class SeveralFingersTests : IClassFixture<GameFixture>
{
    const int Rounds = 6, FramesPerRound = 600, MaxFingers = 3;

    readonly Dictionary<ulong, Vector2> fingers = [];
    /// <summary>
    /// The finger that also acts as the mouse. When it lifts, fingers still down don't take over;
    /// the next press does.
    /// </summary>
    ulong? mouse;
    ulong lastFinger;

    [Fact]
    public void Nothing_stays_pressed_or_lifted_after_several_fingers_have_touched_the_room_in_any_order()
    {
        for (var round = 0; round < Rounds; round++)
        {
            using var page = new PageDriver(PageNumber.P003Casolet);
            // The round number is the seed, so a failing round repeats with the same random
            // choices.
            var dice = new Random(round);
            for (var frame = 0; frame < FramesPerRound; frame++)
                PageDriver.Frame(() => ChangeTouches(dice));
            PageDriver.Frame(() =>
            {
                foreach (var finger in fingers.Keys.ToArray())
                    Lift(finger, isCancelled: false);
            });
            PageDriver.Wait(.5);
            Assert.Equal((null, 0), (Pointer.Current, Input.TouchCount));
            Assert.DoesNotContain(GameFixture.Decor.GetAllRoomAllItem(), static item => item.Item.IsHeld);
            Architecture.Current.SendCommand(new PopupStackClearCommand());
        }
    }

    void ChangeTouches(Random dice)
    {
        // Lift removes entries, so loop over a copy of the keys. In each frame a finger lifts with
        // a chance of 1 in 20, and 1 in 8 of these lifts is a cancellation.
        foreach (var finger in fingers.Keys.ToArray())
            if (dice.Next(20) == 0)
                Lift(finger, isCancelled: dice.Next(8) == 0);
            else
                Move(finger, fingers[finger] + new Vector2(dice.Next(-25, 26), dice.Next(-25, 26)));
        if (fingers.Count < MaxFingers && dice.Next(12) == 0)
            Press(++lastFinger, new(dice.Next((int)GameScreen.Width), dice.Next(800, 1600)));
    }

    // Like the system, these methods also report one of the fingers as the mouse, before they report it as a finger.
    void Press(ulong finger, Vector2 at)
    {
        fingers[finger] = at;
        if (mouse == null)
        {
            mouse = finger;
            Input.Press(at, isFinger: true);
        }
        Input.PressFinger(finger, at);
    }

    void Move(ulong finger, Vector2 to)
    {
        fingers[finger] = to;
        if (mouse == finger)
            Input.Move(to);
        Input.MoveFinger(finger, to);
    }

    void Lift(ulong finger, bool isCancelled)
    {
        fingers.Remove(finger, out var at);
        if (mouse == finger)
        {
            mouse = null;
            Input.Release(at);
        }
        if (isCancelled)
            Input.CancelFinger(finger);
        else
            Input.ReleaseFinger(finger);
    }
}
