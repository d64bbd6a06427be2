using System.Numerics;
using Casolet.App;
using Casolet.Base;
using Casolet.Catalogue;
using Casolet.Characters;
using Casolet.Community;
using Casolet.Core;
using Casolet.Decor;
using Casolet.DressUp;
using Casolet.Friends;
using Casolet.Game.Tests.Community;
using Casolet.Game.Tests.Content;
using Casolet.Progression;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.Game.Tests.Pages;

/// <summary>Plays the first tutorials like a player who mostly taps the highlighted places.</summary>
public sealed class FirstStepsTests : IDisposable
{
    const int MaxTaps = 400;

    readonly GameFixture home = new();
    readonly List<string> story = [];
    PageDriver? page;

    static Architecture Game => Architecture.Current;

    static GameModel Progress => Game.GetModel<GameModel>();

    static GuideSystem Guides => Game.GetSystem<GuideSystem>();

    static PageNumber CurrentPage => Game.GetSystem<GameSystem>().CurRunGameNumber;

    static PopupGuide? Light => Engine.Pages.GetAll<PopupGuide>().FirstOrDefault(static light => light.IsActiveAndEnabled);

    public void Dispose()
    {
        page?.Dispose();
        GameScreen.Resize(540, 960);
        home.Dispose();
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    public void Player_never_gets_stuck_in_the_first_tutorials_even_with_random_input(int seed)
    {
        var dice = new Random(seed);
        Progress.GuideTypes = [GuideType.DressUpClickDress, GuideType.DressUpChangeColor, GuideType.DressUpSave];
        Game.GetSystem<GameSystem>().LastGameNumber = PageNumber.P002DressUp;
        page = new(PageNumber.P001Main, isGuided: true);
        for (var taps = 0; taps < MaxTaps; taps++)
        {
            // The current tutorial must not be marked as finished. Otherwise, it wouldn't appear again if the player quit now.
            Assert.DoesNotContain(Progress.GuideTypes,
                static guide => Guides.CurrentStep?.key?.StartsWith($"{(int)guide}:", StringComparison.Ordinal) == true);
            if (CurrentPage == PageNumber.P001Main && Progress.BackMainSceneCount > 3 && CanPlayFreely())
            {
                Assert.Contains(GuideType.MainSceneToCasolet, Progress.GuideTypes);
                return;
            }
            // With seed 0, the player only follows the tutorials.
            if (seed > 0 && dice.Next(4) == 0)
                SendRandomInput(dice);
            Go(dice);
            PageDriver.Wait(dice.NextDouble());
            if (LoadingScene.IsLoading)
                PageDriver.WaitForPage();
        }
        Assert.Fail($"still not free after {MaxTaps} taps:\n{string.Join('\n', story.TakeLast(40))}");
    }

    [Fact]
    public void Friends_can_see_a_new_player_who_saves_the_first_outfit_without_a_change()
    {
        using var town = new RealCommunityServer();
        page = new(PageNumber.P002DressUp, isGuided: true);
        Assert.False(Game.GetSystem<DressUpSystem>().HasUnsavedChanges);
        PageDriver.Tap(Engine.Pages.GetAll<DressUpChangeNpcController>().Single().saveCurrentDress!);
        PageDriver.Until(static () => CurrentPage == PageNumber.P001Main);
        PageDriver.WaitForPage();
        PageDriver.Until(static () => !CommunityUploadSystem.NeedsUpload(Screenshots.Outfit));
        ResponseOnlyOnePlayerData? answer = null;
        Game.GetSystem<HttpServerSystem>().GetSpecialPlayerData(CommunityAccount.Name, "", "", (_, data) => answer = data);
        PageDriver.Until(() => answer != null);
        Assert.NotEmpty(answer!.data!.dressingScreenshot);
    }

    [Fact]
    public void Tutorial_shows_the_second_room_once_it_is_unlocked()
    {
        Progress.GuideTypes = [GuideType.MainSceneToCasolet, GuideType.CasoletGuideOne];
        GameFixture.Saves.GetRoomData("Room2").HasUnlock = true;
        GameFixture.Saves.Save(null);
        ArchiveManager.Instance!.Finish();
        page = new(PageNumber.P003Casolet, isGuided: true);
        for (var taps = 0; taps < 20 && Light != null; taps++)
        {
            Go(new(0));
            PageDriver.Wait(.6);
        }
        Assert.Equal(("Room2", true), (GameFixture.Decor.GetNowSelectRoomKey(), Guides.IsGuideFinished(GuideType.CasoletGuideTwo)));
    }

    [Fact]
    public void Tutorial_for_the_moving_box_is_skipped_if_the_player_has_deleted_the_box()
    {
        Progress.GuideTypes = [GuideType.MainSceneToCasolet];
        using (new PageDriver(PageNumber.P003Casolet, isGuided: true))
        {
            Assert.Equal("9:1", Guides.CurrentStep?.key);
            DeleteMovingBox();
            GameFixture.Saves.Save(null);
        }
        ArchiveManager.Instance!.Finish();
        // The page was closed in the middle of the tutorial.
        Assert.Equal((false, false), (Guides.IsInGuide, Guides.IsGuideFinished(GuideType.CasoletGuideOne)));
        page = new(PageNumber.P003Casolet, isGuided: true);
        Assert.Equal((false, true), (Guides.IsInGuide, Guides.IsGuideFinished(GuideType.CasoletGuideOne)));
    }

    [Fact]
    public void Tutorial_for_the_moving_box_starts_again_if_the_system_ended_the_game_during_it()
    {
        Progress.GuideTypes = [GuideType.MainSceneToCasolet];
        using (new PageDriver(PageNumber.P003Casolet, isGuided: true))
        {
            DeleteMovingBox();
            Stage.IsShuttingDown = true;
            Stage.ShouldDelayClosing!();
            Stage.IsShuttingDown = false;
        }
        ArchiveManager.Instance!.Finish();
        page = new(PageNumber.P003Casolet, isGuided: true);
        Assert.Equal("9:1", Guides.CurrentStep?.key);
    }

    [Fact]
    public void Double_tap_on_a_highlighted_tab_does_not_skip_the_next_step_at_a_low_frame_rate()
    {
        Progress.GuideTypes = [GuideType.MainSceneToCasolet];
        page = new(PageNumber.P003Casolet, isGuided: true);
        while (Guides.CurrentStep?.key != "9:8")
        {
            Go(new(0));
            PageDriver.Wait(.6);
        }
        var tab = ToScreen(Light!.mCircle);
        for (var tap = 0; tap < 2; tap++)
        {
            Input.BeginFrame();
            Input.Press(tab);
            Input.Release(tab);
            Stage.Step(.2);
        }
        PageDriver.Wait(.6);
        Assert.Equal("9:9", Guides.CurrentStep?.key);
    }

    static void DeleteMovingBox()
    {
        var box = GameFixture.Decor.GetAllRoomAllItem().First(static item => item.Path.EndsWith("/MovingBox.asset"));
        Game.SendCommand(new DeletePutItemCommand(box.Item));
    }

    [Fact]
    public void Taps_on_the_text_about_moving_furniture_never_reach_the_catalogue_behind_it()
    {
        page = new(PageNumber.P003Casolet);
        var catalogue = Engine.Pages.GetAll<DecorsTabController>().Single();
        var tab = catalogue.currentTabType;
        Game.SendCommand(new StartMoveGuideEvent(default, "Move it"));
        PageDriver.Wait(.2);
        PageDriver.Tap(Engine.Pages.GetAll<PopupGuideDialogue>().Single().mDescription);
        PageDriver.Wait(.1);
        Assert.Equal(tab, catalogue.currentTabType);
    }

    static bool CanPlayFreely()
    {
        for (var i = 0; i < 60; i++)
        {
            if (Light != null || Game.GetSystem<PopupSystem>().HasPopups)
                return false;
            PageDriver.Frame();
        }
        return Engine.Pages.GetAll<MainUIController>().Single().DecorBtn!.IsActiveInTree;
    }

    void Go(Random dice)
    {
        if (CurrentPage == PageNumber.P004MatchTask)
        {
            story.Add("leave the friend's room");
            Game.SendEvent<LeaveFriendsRoomEvent>();
        }
        else if (Light is { } light)
        {
            var hole = new[] { light.mCircle, light.mRectangle, light.mEllipse }.FirstOrDefault(static frame => frame.IsActiveInTree);
            if (hole != null && light.mDescription.IsActive)
                Assert.True(MathF.Abs(light.Object.ToLocal(hole.Position).Y - light.mDescription.LocalPosition.Y)
                    > (hole.Size.Y + light.mDescription.Size.Y) / 2, "the text covers the highlighted area");
            Tap($"light {Guides.CurrentStep?.key}", hole ?? light.Object);
        }
        else if (Game.GetSystem<PopupSystem>().Top is { } window)
            Tap(window.GetType().Name, window switch
            {
                PopupDialogue talk => talk.mButtonParent is { IsActive: true } ? talk.mButtonList[0] : talk.mClickTouch!,
                // Choose the close button, or a random button if there is none.
                _ => window.closeButton.FirstOrDefault(static button => button.Exists() && button.IsActiveInTree)
                    ?? dice.GetItems([window.Object, .. window.Object.GetAllInChildren<EventTriggerListener>()
                        .Where(static button => button.IsActiveAndEnabled).Select(static button => button.Object)], 1)[0],
            });
        else if (CurrentPage == PageNumber.P003Casolet)
            Tap("save", Engine.Pages.GetAll<DecorsUIController>().Single().saveBtn!);
        else if (CurrentPage == PageNumber.P001Main)
            Tap("decorate", Engine.Pages.GetAll<MainUIController>().Single().DecorBtn!);
        else
        {
            story.Add($"{CurrentPage} home");
            Game.SendEvent<HomeBtnClickEvent>();
        }
    }

    void Tap(string what, StageObject thing)
    {
        story.Add($"{CurrentPage} {what}");
        PageDriver.Tap(ToScreen(thing));
    }

    static Vector2 ToScreen(StageObject thing) => Engine.Pages.Find("Canvas")!.Get<Canvas>()!.WorldCamera!.WorldToScreen(thing.Position);

    void SendRandomInput(Random dice)
    {
        switch (dice.Next(5))
        {
            case 0:
                story.Add("escape");
                PageDriver.Escape();
                break;
            case 1:
                story.Add("wheel");
                PageDriver.Frame(() => Input.Scroll(new(0, dice.Next(-3, 4))));
                break;
            case 2:
                var height = dice.Next(960, 1200);
                story.Add($"resize {height}");
                GameScreen.Resize(540, height);
                break;
            case 3:
                var at = new Vector2(dice.Next(540), dice.Next(960));
                story.Add($"tap {at}");
                PageDriver.Tap(at);
                break;
            case 4 when dice.Next(3) == 0:
                Restart();
                break;
        }
        PageDriver.Wait(dice.NextDouble() / 2);
        if (LoadingScene.IsLoading)
            PageDriver.WaitForPage();
    }

    // Simulates a restart of the game. Progress that wasn't saved is lost.
    void Restart()
    {
        story.Add($"{CurrentPage} the program ends");
        page!.Dispose();
        ArchiveManager.Instance!.Finish();
        Progress.FromBytes(File.ReadAllBytes(Progress.GetSavePath()));
        Game.GetSystem<GameSystem>().LastGameNumber = PageNumber.P000Welcome;
        page = new(PageNumber.P001Main, isGuided: true);
    }
}
