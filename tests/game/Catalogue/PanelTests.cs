using System.Numerics;
using Casolet.App;
using Casolet.Catalogue;
using Casolet.Core;
using Casolet.Gallery;
using Casolet.Platform;
using Casolet.State;
using Casolet.Tabs;

namespace Casolet.Game.Tests.Catalogue;

/// <summary>Tests taps and drags in the furniture catalogue.</summary>
public sealed class PanelTests : IDisposable
{
    const int SeatsTabId = 10001, AllSeatsTabId = 21001, ChairsTabId = 20001, LampsTabId = 20003;
    const int StoolId = 1, VideoItemId = 2;
    const int AnimatedItemCount = 30;

    readonly Func<Type, string, Asset?> before = Engine.Assets.Source;
    readonly MinimalGameFixture home = new(
        ("PutItemUpTab", "key, id, order, getType, subTab\nSeats, 10001, 1, 3, Chair; Sofa\nLamps, 10002, 2, 3, Lamp\nHidden, 10003, 3, 2, Rug\n"),
        ("PutItemSubTab", "key, id, belongTab, order\nChair, 20001, Seats, 1\nSofa, 20002, Seats, 2\nLamp, 20003, Lamps, 1\nRug, 20004, Hidden, 1\n"),
        ("PutItem", "key, useKey, belongTab, getType, order, imagePath, imageName, bgImageName\n"
            + string.Concat(Enumerable.Range(1, 45).Select(static key => Row(key, "Chair", key == VideoItemId ? 2 : 3, "Icon_Common_Love")))
            + string.Concat(Enumerable.Range(101, 8).Select(static key => Row(key, "Lamp", 3, "Icon_Common_Lock")))));
    readonly StageObject stage = new("stage");
    readonly StageObject canvas;
    BaseTabMainController panel;
    readonly List<string> events = [];

    public PanelTests()
    {
        Engine.Assets.Source = BuiltContent.Load;
        // The catalogue is drawn on the sorting layer GameUI, which must exist.
        SortingLayers.Names = ["Default", "GameUI"];
        Pointer.Reset();
        Architecture.Current.GetSystem<GameSystem>().Page = P003Casolet.Description;
        new StageObject("camera", stage).Add<Camera>();
        canvas = new StageObject("canvas", stage);
        canvas.Add<Canvas>();
        panel = Open();
        Architecture.Current.RegisterEvent<RedDotHomeDecorItemIdRemoveEvent>(chosen => events.Add($"thing {chosen.ItemId}"));
        Architecture.Current.RegisterEvent<SelectTab>(selected => events.Add($"tab {selected.selectTabId}"));
        Architecture.Current.RegisterEvent<ItemShowAnim>(shown => events.Add($"appears {shown.assetId}"));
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

    TabScrollItemController CellOf(int thing) => List.Content!.GetAllInChildren<TabScrollItemController>()
        .Single(cell => cell.ScrollData?.baseTabSystemItemInfo.id == thing);

    bool CanScroll => List.Vertical;

    static void Play(int frames)
    {
        for (var i = 0; i < frames; i++)
            Stage.Step(1 / 60.0);
    }

    static Vector2 GetScreenPosition(StageObject thing) => Camera.All[0].WorldToScreen(thing.Position) is var at ? new(at.X, at.Y) : default;

    static void Touch(StageObject thing, params ReadOnlySpan<Vector2> ways)
    {
        var at = GetScreenPosition(thing);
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
    [InlineData(true, 0, 0f)]
    [InlineData(true, 0, 50f, 100f)]
    [InlineData(false, 0, 300f, 0f)]
    [InlineData(false, 101, 0f)]
    public void Item_is_selected_by_a_tap_but_not_by_a_drag(bool chooses, int x, params float[] way)
    {
        Play(60);
        events.Clear();
        Touch(CellOf(StoolId).Object, Array.ConvertAll(way, y => new Vector2(x, y)));
        Assert.Equal(chooses ? ["thing 1"] : [], events);
    }

    [Fact]
    public void Item_loses_its_mark_when_it_is_no_longer_in_use()
    {
        Play(60);
        var cell = CellOf(StoolId);
        Architecture.Current.SendEvent(new ChangeSelectIcon(true, StoolId));
        Assert.Equal(1, cell.selectCurrentImageCanvasGroup!.Alpha);
        cell.OnUnSelectAllAssetId();
        Assert.Equal((false, 0f), (cell.ScrollData!.selected, cell.selectCurrentImageCanvasGroup.Alpha));
    }

    [Fact]
    public void List_follows_a_long_drag_and_a_tap_on_the_gliding_list_only_stops_it()
    {
        // Open the catalogue a second time, because it then reuses its old cells.
        Play(60);
        panel.Object.DestroyNow();
        panel = Open();
        Play(60);
        events.Clear();
        Touch(CellOf(StoolId).Object, [.. Enumerable.Range(1, 15).Select(static step => new Vector2(0, step * 60))]);
        var there = List.Content!.AnchoredPosition.Y;
        Assert.InRange(there, 840, 1100);
        Play(3);
        Assert.True(List.Content.AnchoredPosition.Y > there + 60);
        Touch(List.Content.GetAllInChildren<TabScrollItemController>().Find(cell => GetScreenPosition(cell.Object).Y is > 200 and < 500)!.Object);
        Assert.Equal(0, List.Velocity.Y);
        Assert.Empty(events);
    }

    [Theory]
    [InlineData(true, 0f)]
    [InlineData(true, 50f)]
    [InlineData(false, 51f)]
    [InlineData(false, -120f, 0f)]
    public void Tab_is_selected_by_a_tap_but_not_by_a_swipe(bool chooses, params float[] way)
    {
        Play(60);
        events.Clear();
        Touch(panel.tabController!.tabTransform!.Children[1], Array.ConvertAll(way, static x => new Vector2(x, 0)));
        Assert.Equal(chooses ? ["tab 21002"] : [], events);
    }

    [Theory]
    [InlineData(60, 1, 31)]
    [InlineData(8, 6, 6)]
    public void First_30_items_of_a_tab_appear_quickly_before_the_list_can_be_scrolled(int rate, int atOnce, int frames)
    {
        Play(1);
        events.Clear();
        Assert.True(CellOf(StoolId).Object.LocalPosition.Y > 0);
        for (var frame = 0; frame < frames; frame++)
        {
            Assert.False(CanScroll);
            var before = events.Count;
            Stage.Step(1.0 / rate);
            Assert.InRange(events.Count - before, 0, atOnce);
        }
        Assert.True(CanScroll);
        Assert.Equal(Enumerable.Range(1, AnimatedItemCount).Select(static thing => $"appears {thing}"), events);
    }

    [Fact]
    public void Taps_are_ignored_while_items_appear()
    {
        Play(4);
        Touch(CellOf(StoolId).Object);
        Assert.DoesNotContain("thing 1", events);
        Play(60);
        Touch(CellOf(StoolId).Object);
        Assert.Contains("thing 1", events);
    }

    [Fact]
    public void Swipe_that_begins_while_items_appear_does_not_fling_the_list_afterwards()
    {
        Play(15);
        Touch(CellOf(StoolId).Object, [.. Enumerable.Range(1, 17).Select(static step => new Vector2(0, step * 12))]);
        Assert.True(CanScroll);
        Play(120);
        Assert.InRange(List.Content!.AnchoredPosition.Y, 0, 17 * 12);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(4)]
    [InlineData(25)]
    public void Another_tab_can_be_opened_while_items_appear(int frames)
    {
        Play(frames);
        Architecture.Current.SendCommand(new TabUIChangeCommand(LampsTabId));
        Play(80);
        var cells = List.Content!.GetAllInChildren<TabScrollItemController>().FindAll(static cell => cell.ScrollData != null);
        Assert.Equal(Enumerable.Range(101, 8), cells.Select(static cell => cell.ScrollData!.baseTabSystemItemInfo.id).Order());
        Assert.All(cells, static cell =>
        {
            Assert.InRange(cell.Object.LocalPosition.Y, -2000, 0);
            Assert.Equal(1, cell.Object.LocalScale.X, .001);
            Assert.Equal(1, cell.image!.Get<Image>()!.Color.A, .001);
        });
        Assert.True(CanScroll);
        Assert.False(TabScrollAdaptor.onNewShowItemsAnim);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(10)]
    public void Catalogue_hidden_while_items_appear_works_when_it_is_shown_again(int frames)
    {
        Play(frames);
        panel.Object.SetActive(false);
        Assert.False(TabScrollAdaptor.onNewShowItemsAnim);
        panel.Object.SetActive(true);
        Play(60);
        Assert.True(CanScroll);
        Assert.InRange(CellOf(StoolId).Object.LocalPosition.Y, -300, 0);
        Assert.True(List.HasInertia);
    }

    [Fact]
    public void Item_is_unlocked_only_if_its_rewarded_video_was_watched_to_the_end()
    {
        Play(60);
        var badge = CellOf(VideoItemId).adImageCanvasGroup!;
        events.Clear();
        var ended = new List<string>();
        Architecture.Current.RegisterEvent<RewardedVideoCloseEvent>(video => ended.Add(video.Source));
        // The tap requests the video, but none is available.
        Touch(CellOf(VideoItemId).Object);
        Architecture.Current.SendEvent(new RewardedVideoCloseEvent("3", true, default));
        Assert.Equal(["2", "3"], ended);
        Assert.Equal(1, badge.Alpha);
        Assert.Empty(events);
        Assert.Empty(MinimalGameFixture.Owned.UnlockedHomeDecorItem);

        Architecture.Current.SendEvent(new RewardedVideoCloseEvent("2", true, default));
        Assert.Equal(0, badge.Alpha);
        Assert.Equal([VideoItemId], MinimalGameFixture.Owned.UnlockedHomeDecorItem);
        Assert.Equal(["thing 2"], events);
        Assert.Empty(MinimalGameFixture.Owned.RedDotHomeDecorItem);
    }

    [Theory]
    [InlineData(0, AllSeatsTabId)]
    [InlineData(SeatsTabId, AllSeatsTabId)]
    [InlineData(ChairsTabId, ChairsTabId)]
    [InlineData(LampsTabId, LampsTabId)]
    [InlineData(99, AllSeatsTabId)]
    public void Catalogue_opens_at_the_requested_tab_or_sub_tab(int wanted, int opened)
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
    public void Item_list_reaches_the_bottom_of_a_window_that_is_resized_while_the_catalogue_opens(int width, int height)
    {
        Play(1);
        var top = GetScreenPosition(List.Object).Y;
        panel.TabAnimPlay();
        GameScreen.Resize(width, height);
        Play(60);
        Assert.Equal(top, GetScreenPosition(List.Object).Y, .5);
        Assert.Equal(0, Camera.All[0].WorldToScreen(List.Object.ToWorld(new(0, List.Object.Rect.Y, 0))).Y, .5);
        Assert.Equal(1, List.NormalizedPosition.Y);
    }

    [Theory]
    [InlineData(400, -900, 1300)]
    [InlineData(400, 350, 100)]
    [InlineData(400, -2000, 1920)]
    public void List_height_is_between_100_pixels_and_the_height_of_the_screen(float top, float bottom, float height) =>
        Assert.Equal(height, ViewRectBottomLineAtScreenBottomController.CalculateAdaptiveHeight(top, bottom, 1920));

    [Theory]
    [InlineData(7, 500, 250)]
    [InlineData(8, 500, 250)]
    [InlineData(3, 40, 370)]
    public void A_grid_is_as_high_as_its_rows(int things, float width, float height)
    {
        var grid = canvas.Add<GridLayout>();
        (grid.CellSize, grid.Spacing, grid.Padding) = (new(100), new(20), new(0, 0, 0, 30));
        Assert.Equal(height, BaseItemsController.GetContentHeight(things, width, grid));
    }
}
