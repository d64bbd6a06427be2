using System.Numerics;
using Casolet.App;
using Casolet.Catalogue;
using Casolet.Core;
using Casolet.Engine;
using Casolet.Gallery;
using Casolet.Platform;
using Casolet.State;
using Casolet.Tabs;
using Xunit;

namespace Casolet.Game.Tests.Catalogue;

/// <summary>Tests taps and drags in the furniture catalogue. Uses the game's blueprint, but small tables.</summary>
public sealed class PanelTests : IDisposable
{
    const int Seats = 10001, AllSeats = 21001, Chairs = 20001, Lamps = 20003;
    const int Stool = 1, Filmed = 2;
    const int Appearing = 30;

    readonly Func<Type, string, Asset?> before = Engine.Assets.Source;
    readonly SmallHome home = new(
        ("PutItemUpTab", "key, id, order, getType, subTab\nSeats, 10001, 1, 3, Chair; Sofa\nLamps, 10002, 2, 3, Lamp\nHidden, 10003, 3, 2, Rug\n"),
        ("PutItemSubTab", "key, id, belongTab, order\nChair, 20001, Seats, 1\nSofa, 20002, Seats, 2\nLamp, 20003, Lamps, 1\nRug, 20004, Hidden, 1\n"),
        ("PutItem", "key, useKey, belongTab, getType, order, imagePath, imageName, bgImageName\n"
            + string.Concat(Enumerable.Range(1, 45).Select(static key => Row(key, "Chair", key == Filmed ? 2 : 3, "Icon_Common_Love")))
            + string.Concat(Enumerable.Range(101, 8).Select(static key => Row(key, "Lamp", 3, "Icon_Common_Lock")))));
    readonly StageObject stage = new("stage");
    readonly StageObject canvas;
    BaseTabMainController panel;
    readonly List<string> heard = [];

    public PanelTests()
    {
        Engine.Assets.Source = BuiltContent.Load;
        // The catalogue is on the second layer.
        SortingLayers.Names = ["Default", "GameUI"];
        Pointer.Reset();
        Architecture.Current.GetSystem<GameSystem>().Page = P003Casolet.Description;
        new StageObject("camera", stage).Add<Camera>();
        canvas = new StageObject("canvas", stage);
        canvas.Add<Canvas>();
        panel = Open();
        Architecture.Current.RegisterEvent<RedDotHomeDecorItemIdRemoveEvent>(chosen => heard.Add($"thing {chosen.ItemId}"));
        Architecture.Current.RegisterEvent<SelectTab>(selected => heard.Add($"tab {selected.selectTabId}"));
        Architecture.Current.RegisterEvent<ItemShowAnim>(shown => heard.Add($"appears {shown.assetId}"));
    }

    public void Dispose()
    {
        stage.DestroyNow();
        Pointer.Reset();
        Motions.KillAll();
        GameScreen.Resize(540, 960);
        Engine.Assets.Source = before;
        home.Dispose();
    }

    static string Row(int key, string tab, int getType, string picture) =>
        $"{key}, {key}, {tab}, {getType}, {key}, Atlas/Common/Common.dyn, {picture}, Img_Decor_Cell\n";

    ScrollView List => panel.itemsScrollRect!;

    BaseTabMainController Open()
    {
        var opened = ResourceUtil.InstantiateDump("Blueprints/TabBlueprints/DecorsTabBlueprint/DecorsTab.blueprint", canvas)!
            .Get<BaseTabMainController>()!;
        opened.CreateBlueprints(opened.GetTabSystemItemsInfoData(), 0);
        return opened;
    }

    TabScrollItemController CellOf(int thing) => List.Content!.GetAllBelow<TabScrollItemController>()
        .Single(cell => cell.ScrollData?.baseTabSystemItemInfo.id == thing);

    bool IsOpen => List.Vertical;

    static void Play(int frames)
    {
        for (var i = 0; i < frames; i++)
            Stage.Step(1 / 60.0);
    }

    static Vector2 OnScreen(StageObject thing) => Camera.All[0].WorldToScreen(thing.Position) is var at ? new(at.X, at.Y) : default;

    static void Touch(StageObject thing, params ReadOnlySpan<Vector2> ways)
    {
        var at = OnScreen(thing);
        Pointer.Press(at);
        Play(1);
        foreach (var way in ways)
        {
            Pointer.Move(at + way);
            Play(1);
        }
        Pointer.Release(at + (ways.Length > 0 ? ways[^1] : default));
        Play(1);
    }

    [Theory]
    [InlineData(true, 0f)]
    [InlineData(true, 60f, 100f)]
    [InlineData(false, 60f, 101f)]
    [InlineData(false, 300f, 0f)]
    public void A_tap_on_a_thing_chooses_it_and_a_drag_scrolls(bool chooses, params float[] way)
    {
        Play(60);
        heard.Clear();
        Touch(CellOf(Stool).Object, Array.ConvertAll(way, static y => new Vector2(0, y)));
        Assert.Equal(chooses ? ["thing 1"] : [], heard);
    }

    [Theory]
    [InlineData(Stool, 4, 1)]
    [InlineData(Stool, 18, 2)]
    [InlineData(3, 0, 2)]
    public void Who_clicks_a_thing_twice_as_one_opens_a_file_has_tapped_it_once(int next, int framesBetween, int taps)
    {
        Play(60);
        heard.Clear();
        Touch(CellOf(Stool).Object);
        Play(framesBetween);
        Touch(CellOf(next).Object);
        Assert.Equal(taps, heard.Count);
    }

    [Fact]
    public void A_thing_that_stands_nowhere_any_more_loses_its_mark()
    {
        Play(60);
        var cell = CellOf(Stool);
        Architecture.Current.SendEvent(new ChangeSelectIcon(true, Stool));
        Assert.Equal(1, cell.selectCurrentImageCanvasGroup!.Alpha);
        cell.OnUnSelectAllAssetId();
        Assert.Equal((false, 0f), (cell.ScrollData!.selected, cell.selectCurrentImageCanvasGroup.Alpha));
    }

    [Fact]
    public void What_a_cell_shows_anew_can_be_tapped_at_once()
    {
        Play(60);
        var cell = CellOf(Stool).Object;
        Touch(cell);
        Architecture.Current.SendCommand(new TabUIChangeCommand(Lamps));
        Play(10);
        heard.Clear();
        var lamp = cell.Get<TabScrollItemController>()!.ScrollData!.baseTabSystemItemInfo.id;
        Touch(cell);
        Assert.Contains($"thing {lamp}", heard);
        Assert.NotEqual(Stool, lamp);
    }

    [Fact]
    public void The_list_follows_the_finger_beyond_the_cell_that_was_pressed_and_a_press_only_stops_its_glide()
    {
        // Close the catalogue and open it again, because its cells are pooled and reused.
        Play(60);
        panel.Object.DestroyNow();
        panel = Open();
        Play(60);
        heard.Clear();
        Touch(CellOf(Stool).Object, [.. Enumerable.Range(1, 15).Select(static step => new Vector2(0, step * 60))]);
        var there = List.Content!.AnchoredPosition.Y;
        Assert.InRange(there, 840, 1100);
        Play(3);
        Assert.True(List.Content.AnchoredPosition.Y > there + 60);
        Touch(List.Content.GetAllBelow<TabScrollItemController>().Find(cell => OnScreen(cell.Object).Y is > 200 and < 500)!.Object);
        Assert.Equal(0, List.Velocity.Y);
        Assert.Empty(heard);
    }

    [Theory]
    [InlineData(true, 0f)]
    [InlineData(true, 50f)]
    [InlineData(false, 51f)]
    [InlineData(false, -120f, 0f)]
    public void A_swipe_along_the_tabs_chooses_none(bool chooses, params float[] way)
    {
        Play(60);
        heard.Clear();
        Touch(panel.tabController!.tabTransform!.Children[1], Array.ConvertAll(way, static x => new Vector2(x, 0)));
        Assert.Equal(chooses ? ["tab 21002"] : [], heard);
    }

    [Theory]
    [InlineData(60, 1, 31)]
    [InlineData(8, 6, 6)]
    public void The_first_thirty_things_of_a_tab_appear_within_half_a_second_and_then_it_can_be_scrolled(int rate, int atOnce, int frames)
    {
        Play(1);
        heard.Clear();
        Assert.True(CellOf(Stool).Object.LocalPosition.Y > 0);
        for (var frame = 0; frame < frames; frame++)
        {
            Assert.False(IsOpen);
            var before = heard.Count;
            Stage.Step(1.0 / rate);
            Assert.InRange(heard.Count - before, 0, atOnce);
        }
        Assert.True(IsOpen);
        Assert.Equal(Enumerable.Range(1, Appearing).Select(static thing => $"appears {thing}"), heard);
    }

    [Fact]
    public void A_thing_can_be_chosen_as_soon_as_it_has_appeared()
    {
        Play(4);
        Touch(CellOf(Stool).Object);
        Assert.Contains("thing 1", heard);
        Assert.False(IsOpen);
    }

    [Fact]
    public void A_swipe_that_begins_while_things_appear_doesnt_throw_the_list_once_it_can_be_scrolled()
    {
        Play(15);
        Touch(CellOf(Stool).Object, [.. Enumerable.Range(1, 17).Select(static step => new Vector2(0, step * 12))]);
        Assert.True(IsOpen);
        Play(120);
        Assert.InRange(List.Content!.AnchoredPosition.Y, 0, 17 * 12);
    }

    [Theory]
    [InlineData(Stool)]
    [InlineData(20)]
    [InlineData(45)]
    public void The_thing_for_which_a_tab_is_opened_comes_into_view_and_shines_once(int thing)
    {
        panel.Object.DestroyNow();
        Architecture.Current.SendCommand(new DecorSetJumpTabIdCommand(Chairs, thing));
        Architecture.Current.RegisterEvent<ThingPresented>(shown => heard.Add($"shines {shown.Thing}"));
        panel = Open();
        Play(100);
        Assert.Equal($"shines {thing}", heard[^1]);
        Assert.InRange(OnScreen(CellOf(thing).Object).Y, 0, OnScreen(List.Object).Y);
        Assert.True(IsOpen);

        heard.Clear();
        Architecture.Current.SendCommand(new TabUIChangeCommand(Lamps));
        Architecture.Current.SendCommand(new TabUIChangeCommand(Chairs));
        Play(100);
        Assert.DoesNotContain($"shines {thing}", heard);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void A_finger_that_moves_while_the_list_slides_to_a_thing_doesnt_bring_it_back(int pixelsAFrame)
    {
        const int Last = 45;
        panel.Object.DestroyNow();
        Architecture.Current.SendCommand(new DecorSetJumpTabIdCommand(Chairs, Last));
        panel = Open();
        Play(10);
        var at = OnScreen(List.Object) - new Vector2(0, 200);
        Pointer.Press(at);
        Play(1);
        Pointer.Move(at -= new Vector2(0, 40));
        for (var frame = 0; frame < 80; frame++)
        {
            Play(1);
            if (pixelsAFrame > 0)
                Pointer.Move(at += new Vector2(0, pixelsAFrame));
        }
        Assert.True(IsOpen);
        Pointer.Move(at += new Vector2(0, 1));
        Play(1);
        Pointer.Release(at);
        Play(60);
        Assert.InRange(OnScreen(CellOf(Last).Object).Y, 0, OnScreen(List.Object).Y);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(4)]
    [InlineData(25)]
    public void Another_tab_can_be_opened_while_things_appear(int frames)
    {
        Play(frames);
        Architecture.Current.SendCommand(new TabUIChangeCommand(Lamps));
        Play(80);
        var cells = List.Content!.GetAllBelow<TabScrollItemController>().FindAll(static cell => cell.ScrollData != null);
        Assert.Equal(Enumerable.Range(101, 8), cells.Select(static cell => cell.ScrollData!.baseTabSystemItemInfo.id).Order());
        Assert.All(cells, static cell =>
        {
            Assert.InRange(cell.Object.LocalPosition.Y, -2000, 0);
            Assert.Equal(1, cell.Object.LocalScale.X, .001);
            Assert.Equal(1, cell.image!.Get<Image>()!.Color.A, .001);
        });
        Assert.True(IsOpen);
        Assert.False(TabScrollAdaptor.onNewShowItemsAnim);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(10)]
    public void A_catalogue_that_is_hidden_while_things_appear_can_be_used_when_it_comes_back(int frames)
    {
        Play(frames);
        panel.Object.SetActive(false);
        Assert.False(TabScrollAdaptor.onNewShowItemsAnim);
        panel.Object.SetActive(true);
        Play(60);
        Assert.True(IsOpen);
        Assert.InRange(CellOf(Stool).Object.LocalPosition.Y, -300, 0);
        Assert.True(List.HasInertia);
    }

    [Fact]
    public void Only_a_film_that_was_watched_to_its_end_unlocks_its_thing()
    {
        Play(60);
        var badge = CellOf(Filmed).adImageCanvasGroup!;
        heard.Clear();
        foreach (var (source, isWatched) in new[] { ("2", false), ("3", true) })
            Architecture.Current.SendEvent(new RewardedVideoCloseEvent(source, isWatched, default));
        Assert.Equal(1, badge.Alpha);
        Assert.Empty(heard);
        Assert.Empty(SmallHome.Owned.UnlockedHomeDecorItem);

        Architecture.Current.SendEvent(new RewardedVideoCloseEvent("2", true, default));
        Assert.Equal(0, badge.Alpha);
        Assert.Equal([Filmed], SmallHome.Owned.UnlockedHomeDecorItem);
        Assert.Equal(["thing 2"], heard);
        Assert.Empty(SmallHome.Owned.RedDotHomeDecorItem);
    }

    [Theory]
    [InlineData(0, AllSeats)]
    [InlineData(Seats, AllSeats)]
    [InlineData(Chairs, Chairs)]
    [InlineData(Lamps, Lamps)]
    [InlineData(99, AllSeats)]
    public void It_opens_at_the_tab_or_sub_tab_that_is_wanted(int wanted, int opened)
    {
        panel.CreateBlueprints(panel.GetTabSystemItemsInfoData(), wanted);
        Assert.Equal(opened, panel.currentTabType);
        Assert.Equal(3, panel.tabController!.tabTransform!.Children.Count);
        Assert.Equal(2, panel.tabController.tabTransform.Children.Count(static tab => tab.IsActive));
    }

    [Theory]
    [InlineData(540, 960)]
    [InlineData(540, 1200)]
    [InlineData(1600, 900)]
    public void The_list_ends_at_the_bottom_of_the_screen(int width, int height)
    {
        GameScreen.Resize(width, height);
        Play(60);
        Assert.Equal(0, Camera.All[0].WorldToScreen(List.Object.ToWorld(new(0, List.Object.Rect.Y, 0))).Y, .5);
        Assert.Equal(1, List.NormalizedPosition.Y);
    }

    [Theory]
    [InlineData(400, -900, 1300)]
    [InlineData(400, 350, 100)]
    [InlineData(400, -2000, 1920)]
    public void A_list_is_at_least_a_hand_high_and_at_most_as_high_as_the_screen(float top, float bottom, float height) =>
        Assert.Equal(height, ViewRectBottomLineAtScreenBottomController.CalculateAdaptiveHeight(top, bottom, 1920));

    [Theory]
    [InlineData(7, 500, 250)]
    [InlineData(8, 500, 250)]
    [InlineData(3, 40, 370)]
    public void A_grid_is_as_high_as_its_rows(int things, float width, float height)
    {
        var grid = canvas.Add<GridLayout>();
        (grid.CellSize, grid.Spacing, grid.Padding) = (new(100), new(20), new(0, 0, 0, 30));
        Assert.Equal(height, BaseItemsController.HeightOf(things, width, grid));
    }
}
