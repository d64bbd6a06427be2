using System.Numerics;
using System.Text.RegularExpressions;
using Casolet.App;
using Casolet.Base;
using Casolet.Core;
using Casolet.Friends;
using Casolet.Game.Tests.Content;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.Game.Tests.Pages;

public sealed class RandomTapsTests : IClassFixture<GameFixture>
{
    const int Rounds = 3, Taps = 100, MaxStepsHome = 60;

    readonly Random finger = new(5);

    static Architecture Game => Architecture.Current;

    static BasePopup? TopPopup => Game.GetSystem<PopupSystem>().Top;

    static PageNumber Page => Game.GetSystem<GameSystem>().CurRunGameNumber;

    [Fact]
    public void Player_can_always_return_home_after_random_taps()
    {
        using var page = new PageDriver(PageNumber.P001Main);
        // Players who have opened the home page several times get no tutorials.
        Game.GetModel<GameModel>().BackMainSceneCount = 9;
        var faults = Log.UnexpectedErrorCount;
        for (var round = 0; round < Rounds; round++)
        {
            Tap(Taps);
            for (var step = 0; LoadingScene.IsLoading || TopPopup != null || Page != PageNumber.P001Main; step++)
            {
                Assert.True(step < MaxStepsHome, $"no way home from {Page}, {TopPopup}");
                PageDriver.WaitForPage();
                GoBack();
                PageDriver.Wait(1);
            }
        }
        Assert.Equal(faults, Log.UnexpectedErrorCount);
    }

    [Fact]
    public void Player_can_use_every_button_and_leave_every_popup_and_page()
    {
        var used = new HashSet<string>();
        Game.SendCommand(new LanguageChangedCommand(VTLanguage.English));
        foreach (var start in (PageNumber[])[PageNumber.P001Main, PageNumber.P005TownMap, PageNumber.P004MatchTask])
        {
            // The last page needs a task. The taps on an earlier page may have ended it.
            Game.SendCommand(new SetMatchTaskDataCommand(true, "1"));
            using var page = new PageDriver(start);
            (Game.GetModel<GameModel>().BackMainSceneCount, Game.GetModel<GameModel>().Diamond.Value) = (9, 10000);
            for (var stepsBack = 0; TopPopup != null || Page != PageNumber.P001Main || stepsBack == 0;)
            {
                if (FindButtons().Find(button => used.Add(Describe(button))) is { } button)
                {
                    PageDriver.Tap(button);
                    stepsBack = 0;
                }
                else
                {
                    Assert.True(stepsBack++ < MaxStepsHome, $"no way home from {Page}, {TopPopup}");
                    if (TopPopup != null || Page != PageNumber.P001Main)
                        GoBack();
                }
                PageDriver.WaitForPage();
                PageDriver.Wait(1);
            }
        }
    }

    /// <summary>Returns a text that is the same for all buttons of a list.</summary>
    static string Describe(StageObject button) => $"{Page} {Regex.Replace(button.Path, "[0-9]+", "")}";

    /// <summary>Returns the buttons that aren't covered by anything.</summary>
    static List<StageObject> FindButtons()
    {
        var buttons = new List<StageObject>();
        foreach (var button in Engine.Pages.GetAll<EventTriggerListener>().Select(static listener => listener.Object))
            if (button.GetInParents<Canvas>()?.WorldCamera is { } camera)
            {
                var hits = new List<PointerHit>();
                Pointer.CollectHits(camera.WorldToScreen(button.Position), hits);
                if (hits.Count > 0 && hits[0].Object.GetInParents<EventTriggerListener>()?.Object == button)
                    buttons.Add(button);
            }
        return buttons;
    }

    /// <summary>Goes one step back by tapping the open popup or using the back key.</summary>
    void GoBack()
    {
        switch (TopPopup)
        {
            case PopupCommonSure { sureBtn: { } yes }:
                PageDriver.Tap(yes);
                break;
            case PopupCommonDialog { sureBtn: { } yes }:
                PageDriver.Tap(yes);
                break;
            case PopupExitTask { YesButton: { } yes }:
                PageDriver.Tap(yes);
                break;
            case { } window when !window.CanCloseByEscapeButton():
                Tap(10);
                break;
            default:
                Game.SendCommand(new PopupBackKeyCommand());
                break;
        }
    }

    void Tap(int times)
    {
        for (var i = 0; i < times; i++)
        {
            var place = new Vector2(finger.Next((int)GameScreen.Width), finger.Next((int)GameScreen.Height));
            var way = finger.Next(8) == 0 ? new Vector2(finger.Next(-400, 400), finger.Next(-400, 400)) : default;
            PageDriver.Drag(place, way);
            PageDriver.Wait(finger.Next(5) == 0 ? .7 : .05);
        }
    }
}
