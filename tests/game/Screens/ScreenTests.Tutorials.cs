using System.Numerics;
using Casolet.App;
using Casolet.Characters;
using Casolet.Core;
using Casolet.Friends;
using Casolet.Game.Tests.Pages;
using Casolet.Progression;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.Game.Tests.Screens;

// Follows tutorials and dialogues step by step.
public sealed partial class ScreenTests
{
    /// <summary>Follows the tutorials of a new player. Describes each step and the button that it highlights.</summary>
    string[] FollowTutorials()
    {
        EndGame();
        game = new();
        Game.GetModel<GameModel>().GuideTypes = [GuideType.DressUpClickDress, GuideType.DressUpChangeColor, GuideType.DressUpSave];
        var lines = new List<string>();
        // How often the player has returned to the home page decides which tutorial comes next.
        foreach (var returns in (int[])[0, 2, 3, 4])
        {
            page?.Dispose();
            Game.GetModel<GameModel>().BackMainSceneCount = returns;
            page = new(PageNumber.P001Main, isGuided: true);
            FollowGuide(lines);
        }
        CommunityView.Open(source: 1);
        FollowGuide(lines);
        foreach (var number in (PageNumber[])[PageNumber.P002DressUp, PageNumber.P004MatchTask, PageNumber.P005TownMap])
        {
            page?.Dispose();
            Game.GetModel<GameModel>().GuideTypes = [];
            Game.SendCommand(new SetMatchTaskDataCommand(true, "1"));
            page = new(number, isGuided: true);
            FollowHands(lines);
        }
        return [.. lines];
    }

    /// <summary>Taps what the pointing hands of short tutorials show. Ends when there is no hand for a while.</summary>
    static void FollowHands(List<string> lines)
    {
        const double Patience = 10;
        for (var (passed, step) = (0.0, 0); passed < Patience && step < 8; passed += .5, PageDriver.Wait(.5))
            if (Engine.Pages.GetAll<TappingHand>().FirstOrDefault(static hand => hand.Object.IsActiveInTree)?.Object is { } hand)
            {
                var buttons = ReadScreen().Parts.Where(static part => part.IsButton);
                var target = buttons.MinBy(part => Vector2.Distance(ToScreen(part.Object), ToScreen(hand)));
                lines.Add($"{Name}: hand → {target}");
                // The cuff is the widest part of the hand.
                foreach (var end in (Vector3[])[new(-55, -165, 0), new(55, -165, 0)])
                    Assert.InRange(hand.GetInParents<Canvas>()!.WorldCamera!.WorldToScreen(hand.ToWorld(end)).X, 0, GameScreen.Width);
                Tap(target.Object);
                (passed, step) = (0, step + 1);
            }
    }

    /// <summary>Talks to one visitor of each type. Describes each step, and always chooses the first answer.</summary>
    string[] FollowDialogues()
    {
        var lines = new List<string>();
        foreach (var type in (RandomEventType[])[RandomEventType.Task, RandomEventType.Pet, RandomEventType.LongerConversation])
        {
            EndGame();
            Open(new(PageNumber.P001Main));
            if (FindVisit(type) is not { } visit)
                continue;
            Game.SendCommand(new DialogueCustomShowCommand(visit, isNewGuide: false));
            for (var step = 0; step < 20 && Popup is PopupDialogue; step++)
            {
                var seen = ReadScreen();
                lines.Add($"{type}: {string.Join(", ", seen.Parts)}");
                // The answers cover the button that continues the dialogue.
                Tap(seen.Parts.Where(static part => part.IsButton).MinBy(static part => part.Object.Name == "Touch").Object);
            }
            lines.Add($"{type}: → {Name}");
        }
        return [.. lines];
    }

    /// <summary>Plays longer tasks: furnishes a friend's room, and dresses a pet. Describes what each tap does.</summary>
    string[] PlayTasks() =>
    [
        .. Play(PageNumber.P004MatchTask, "Icon_FloorLamp", "Icon_House_Sofa", "item: ", "Icon_House_Plant", "item: ", "Ready: ", "Get: "),
        .. Play(PageNumber.P002DressUp, "Icon_DressUp_Pet", "Icon_Pet_Garden_Rabbit01", "Icon_DressUp_PetOutfit", "item: ", "Turn: ", "Save: "),
    ];

    /// <param name="buttons">A part of the description of each button to tap.</param>
    List<string> Play(PageNumber start, params string[] buttons)
    {
        EndGame();
        Open(new(start));
        var lines = new List<string>();
        foreach (var words in buttons)
        {
            // A friend's comments close automatically.
            PageDriver.Until(static () => Popup is not PopupTaskDialogue);
            var (before, name) = (ReadScreen(pause: 1), Name);
            if (before.Parts.Find(part => part.IsButton && $"{part}".Contains(words)) is not { Object: { } button } part)
            {
                lines.Add($"{Name}: {words} is missing");
                continue;
            }
            using var effects = new TapEffects();
            Tap(button);
            var after = ReadScreen(pause: 1);
            lines.AddRange($"{name}: {part} →{(Name == name ? FindDifference(before, after, $"{effects}") : $" {Name}{effects}")}".Split('\n'));
        }
        return lines;
    }

    static void FollowGuide(List<string> lines)
    {
        PageDriver.Wait(1.5);
        for (var step = 0; step < 20 && Guide is { } guide; step++)
        {
            PageDriver.Wait(.5);
            var buttons = ReadScreen().Parts.Where(static part => part.IsButton && part.Object.GetInParents<PopupGuide>() == null);
            var hole = new[] { guide.mCircle, guide.mRectangle, guide.mEllipse }.FirstOrDefault(static frame => frame.IsActiveInTree);
            var target = hole == null ? "" : $" → {buttons.Where(part => Vector2.Distance(ToScreen(part.Object), ToScreen(hole)) < 45)
                .Select(static part => $"{part}").FirstOrDefault("no button")}";
            lines.Add($"{Name}: {string.Join(' ', SeenScreen.ReadTexts(guide.Object))}{target}");
            Tap(hole ?? guide.Object);
            PageDriver.Wait(1);
        }
    }
}
