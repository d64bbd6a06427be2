using System.Numerics;
using Casolet.App;
using Casolet.Core;
using Casolet.Decor;
using Casolet.Game.Tests.Content;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.Game.Tests.Pages;

/// <summary>Tests that a press moves either the view or an item, but never both.</summary>
public sealed class RoomPageTests : IClassFixture<GameFixture>, IDisposable
{
    const int TulipsId = 103062, BoatBedId = 103220, PetBasketId = 103075;

    static readonly Vector2 emptyFloor = new(540, 880);

    static DecorSystem Decor => GameFixture.Decor;

    static BasePutItemController Pouf => Decor.GetAllRoomAllItem().First(static item => item.Path.EndsWith("Pouf.asset"));

    static Vector2 Finger => Camera.Main!.WorldToScreen(Pouf.Object.Position + new Vector3(0, .4f, 0));

    // Returns a screen position where the item can be dragged without touching its buttons.
    static Vector2 GetGripPoint(BasePutItemController thing) => Camera.Main!.WorldToScreen(thing.Object.Position) + new Vector2(0, 20);

    static (BasePutItemController Thing, ItemButtons Buttons) Put(int number)
    {
        PageDriver.Wait(1);
        Architecture.Current.SendCommand(new ClickDecorsUICommand(number));
        PageDriver.Wait(1);
        var thing = Decor.SelectedItem!;
        return (thing, thing.Object.GetAllInChildren<ItemButtons>().Single());
    }

    public void Dispose() => GameScreen.Resize(1080, 1920);

    [Fact]
    public void Tap_on_an_item_selects_it_without_moving_it_or_the_camera()
    {
        using var page = new PageDriver(PageNumber.P003Casolet);
        var (camera, place) = (PageDriver.CameraPosition, Pouf.GetPutItemData());
        PageDriver.Tap(Finger);
        PageDriver.Wait(.5);
        Assert.True(Decor.IsSelectItem(Pouf));
        Assert.Equal((camera, place, false), (PageDriver.CameraPosition, Pouf.GetPutItemData(), Decor.HasDecorUndoData()));
        Assert.True(Pouf.Room.Model.FloorCellManager.GetCell(new(place.IndexX, place.IndexY)).IsUsed);
    }

    [Theory]
    [InlineData(false, true)]
    // A finger isn't as precise as the mouse, so this is still a tap.
    [InlineData(true, false)]
    public void Movement_of_a_few_pixels_moves_an_item_only_with_the_mouse(bool isFinger, bool moves)
    {
        using var page = new PageDriver(PageNumber.P003Casolet);
        var (at, place) = (Finger, Pouf.GetPutItemData());
        PageDriver.Frame(() => Input.Press(at, isFinger));
        PageDriver.Frame(() => Input.Move(at - new Vector2(14, 0)));
        PageDriver.Frame(() => Input.Release(at - new Vector2(14, 0)));
        Assert.True(Decor.IsSelectItem(Pouf));
        Assert.Equal(moves, place.PutPos != Pouf.GetPutItemData().PutPos);
    }

    [Theory]
    [InlineData(10)]
    // On a slow computer, the pointer can move the whole distance in a single frame.
    [InlineData(1)]
    public void Dragging_an_item_moves_it_but_not_the_camera(int steps)
    {
        using var page = new PageDriver(PageNumber.P003Casolet);
        var (camera, place) = (PageDriver.CameraPosition, Pouf.GetPutItemData());
        PageDriver.Drag(Finger, new(-200, 50), steps);
        PageDriver.Wait(.5);
        Assert.Equal(camera, PageDriver.CameraPosition);
        Assert.NotEqual(place.PutPos, Pouf.GetPutItemData().PutPos);
        Assert.True(Decor.HasDecorUndoData());
    }

    [Fact]
    public void Pinch_that_begins_on_an_item_zooms_without_moving_it()
    {
        using var page = new PageDriver(PageNumber.P003Casolet);
        var (size, place, one, other) = (Camera.Main!.Size, Pouf.GetPutItemData(), Finger, emptyFloor);
        PageDriver.Frame(() =>
        {
            Input.Press(one, isFinger: true);
            Input.PressFinger(1, one);
        });
        for (var i = 0; i < 5; i++)
            PageDriver.Frame(() =>
            {
                Input.Move(one -= new Vector2(20, 0));
                if (i == 0)
                    Input.PressFinger(2, other);
                else
                    Input.MoveFinger(2, other += new Vector2(20, 0));
            });
        PageDriver.Frame(Input.EndAllTouches);
        PageDriver.Frame();
        Assert.Equal(place, Pouf.GetPutItemData());
        Assert.True(Camera.Main.Size < size, $"{Camera.Main.Size} after {size}");
    }

    [Fact]
    public void First_tap_beside_the_selected_item_deselects_it_and_the_next_one_selects_another()
    {
        using var page = new PageDriver(PageNumber.P003Casolet);
        Decor.Select(Decor.GetAllRoomAllItem().First(static item => item.Path.EndsWith("/Clock.asset")).Item);
        var place = Pouf.GetPutItemData();
        PageDriver.Drag(Finger, new(-20, 20));
        Assert.Equal((false, place), (Decor.HasSelectItem(), Pouf.GetPutItemData()));
        PageDriver.Wait(.5);
        PageDriver.Tap(Finger);
        Assert.True(Decor.IsSelectItem(Pouf));
    }

    [Fact]
    public void Tap_on_an_item_on_top_of_the_selected_one_clears_the_selection()
    {
        using var page = new PageDriver(PageNumber.P003Casolet);
        var teaSet = Decor.GetAllRoomAllItem().First(static item => item.Parent != null && item.Parent.Path.EndsWith("/LowTable.asset"));
        Decor.Select(teaSet.Parent!.Item);
        PageDriver.Tap(Camera.Main!.WorldToScreen(teaSet.spriteRenderer.Object.Position));
        Assert.False(Decor.HasSelectItem());
    }

    [Fact]
    public void Pet_can_be_selected_and_dragged_like_furniture_without_starting_a_dialogue()
    {
        using var page = new PageDriver(PageNumber.P003Casolet);
        var dog = Put((int)GameCharacterName.Pet_Free_Dog).Thing;
        var floor = Camera.Main!.ScreenToWorld(emptyFloor);
        // Lift the dog first, so that its current place is free.
        dog.Item.Lift();
        dog.Item.Put(dog.Item.Room.GetDropPlace(dog.Item, new(floor.X, floor.Y)));
        var (body, place) = (Camera.Main.WorldToScreen(dog.Object.Position + new Vector3(0, .5f, 0)), dog.GetPutItemData());
        Architecture.Current.SendCommand(new CancelSelectItemCommand());
        PageDriver.Tap(body);
        PageDriver.Wait(.7);
        Assert.Equal((true, null), (Decor.IsSelectItem(dog), Architecture.Current.GetSystem<PopupSystem>().Top));
        PageDriver.Drag(body, new(-60, 60), 12);
        Assert.True(Decor.IsSelectItem(dog));
        Assert.NotEqual(place.PutPos, dog.GetPutItemData().PutPos);
    }

    [Fact]
    public void Pet_cannot_be_put_into_its_basket_while_the_player_decorates()
    {
        using var page = new PageDriver(PageNumber.P003Casolet);
        foreach (var item in Decor.GetNowSelectRoom().Model.Items.ToArray())
            item.Remove();
        var basket = Put(PetBasketId).Thing.Item;
        var dog = Put((int)GameCharacterName.Pet_Free_Dog).Thing;
        var place = dog.Item.Place;
        dog.Item.Lift();
        Architecture.Current.SendCommand(new PutDownItemCommand(dog, GetMiddleOfFloorArea(basket)));
        Assert.Equal(place, dog.Item.Place);
    }

    [Theory]
    [InlineData("Pouf")]
    [InlineData("Clock")]
    [InlineData("TeaSet")]
    public void Dragged_item_keeps_its_offset_from_the_mouse_pointer(string name)
    {
        using var page = new PageDriver(PageNumber.P003Casolet);
        var item = Decor.GetAllRoomAllItem().First(item => item.Path.EndsWith($"/{name}.asset"));
        var (seen, way) = (item.spriteRenderer.Object.Position, new Vector2(-35, -20));
        var from = Camera.Main!.WorldToScreen(seen);
        PageDriver.Drag(from, way, letsGo: false);
        PageDriver.Wait(.4);
        var under = Camera.Main.ScreenToWorld(from + way) - Camera.Main.ScreenToWorld(from);
        var moved = item.spriteRenderer.Object.Position - seen;
        Assert.True(Vector2.Distance(new(moved.X, moved.Y), new(under.X, under.Y)) < .01f, $"{moved} instead of {under}");
        // If the pointer returns to its start, the item must return to its old place, and there is nothing to undo.
        var place = item.GetPutItemData();
        PageDriver.Frame(() => Input.Move(from));
        PageDriver.Frame(() => Input.Release(from));
        Assert.Equal((place, false), (item.GetPutItemData(), Decor.HasDecorUndoData()));
    }

    [Fact]
    public void Escape_during_a_drag_asks_before_leaving_and_puts_the_item_down()
    {
        using var page = new PageDriver(PageNumber.P003Casolet);
        Architecture.Current.SendCommand(new PopupStackClearCommand());
        var asked = 0;
        using var listening = Architecture.Current.RegisterEvent<HomeBtnClickEvent>(_ => asked++);
        Decor.NeedPopSureUI = true;
        PageDriver.Drag(Finger, new(-200, 50), letsGo: false);
        // The Escape key has no effect while a page is loading.
        LoadingScene.IsLoading = true;
        PageDriver.Escape();
        Assert.Equal(0, asked);
        LoadingScene.IsLoading = false;
        PageDriver.Escape();
        PageDriver.Frame(static () => Input.Release(new Vector2(700, 700)));
        Assert.Equal((1, true), (asked, Pouf.Item.IsPlaced));
    }

    [Fact]
    public void Seat_has_its_previous_color_again_after_a_drag_over_it()
    {
        using var page = new PageDriver(PageNumber.P003Casolet);
        Architecture.Current.SendCommand(new PopupStackClearCommand());
        foreach (var item in Decor.GetNowSelectRoom().Model.Items.ToArray())
            item.Remove();
        var basket = (SpriteRendererPutItemController)Put(PetBasketId).Thing;
        var dog = (SkeletonPutItemController)Put((int)GameCharacterName.Pet_Free_Dog).Thing;
        var body = Camera.Main!.WorldToScreen(dog.Object.Position + new Vector3(0, .5f, 0));
        // A dragged dog is larger and hangs below the pointer, so move the pointer above the seat.
        var over = Camera.Main.WorldToScreen(new(GetMiddleOfFloorArea(basket.Item) + new Vector2(0, dog.held * 1.34f), 0));
        var colorBefore = basket.spriteRenderer.MixColor;
        PageDriver.Drag(body, over - body, letsGo: false);
        Assert.Equal(GameConst.InteractionRed, basket.spriteRenderer.MixColor.WithAlpha(1));
        PageDriver.Frame(() => Input.Move(body));
        PageDriver.Frame(() => Input.Release(body));
        Assert.Equal(colorBefore, basket.spriteRenderer.MixColor);
    }

    static Vector2 GetMiddleOfFloorArea(PutItem item) => item.Position + GroundCells.GetCellOffset(item.Place.Length / 2, item.Place.Wide / 2);

    [Fact]
    public void Double_click_on_the_delete_all_button_leaves_its_confirmation_open()
    {
        using var page = new PageDriver(PageNumber.P003Casolet);
        PageDriver.Wait(1);
        var broom = Engine.Pages.GetAll<DecorsUIController>().Single().deleteAllItemBtn!.Object;
        var place = broom.GetInParents<Canvas>()!.WorldCamera!.WorldToScreen(broom.Position);
        PageDriver.Tap(place);
        // Tap the same place again, as in an accidental double click.
        PageDriver.Wait(.2);
        PageDriver.Tap(place);
        PageDriver.Wait(1);
        Assert.IsType<PopupCommonSure>(Architecture.Current.GetSystem<PopupSystem>().Top);
    }

    [Fact]
    public void Item_can_be_rotated_immediately_after_it_was_dropped()
    {
        using var page = new PageDriver(PageNumber.P003Casolet);
        var (vase, buttons) = Put(TulipsId);
        var before = vase.Item.Place.Degree;
        PageDriver.Drag(GetGripPoint(vase), new(-60, -60), 12);
        PageDriver.Wait(.2);
        PageDriver.Tap(Camera.Main!.WorldToScreen(buttons.rotateBtn.Position));
        Assert.NotEqual(before, vase.Item.Place.Degree);
    }

    [Fact]
    public void Tap_right_after_an_item_returned_to_its_old_place_does_not_delete_it()
    {
        using var page = new PageDriver(PageNumber.P003Casolet);
        var (vase, buttons) = Put(TulipsId);
        PageDriver.Drag(GetGripPoint(vase), new(200, 700), 20);
        PageDriver.Wait(1);
        var bin = Camera.Main!.WorldToScreen(buttons.deleteBtn.Position);
        PageDriver.Drag(GetGripPoint(vase), bin - GetGripPoint(vase), 12);
        // The vase has returned to its old place, so its delete button is under the pointer.
        PageDriver.Wait(.2);
        PageDriver.Tap(bin);
        PageDriver.Wait(.2);
        Assert.True(vase.Exists());
    }

    [Theory]
    [InlineData(.2)]
    [InlineData(.7)]
    public void Repeated_taps_on_the_rotate_button_never_delete_the_item(double pause)
    {
        using var page = new PageDriver(PageNumber.P003Casolet);
        var (bed, buttons) = Put(BoatBedId);
        var at = Camera.Main!.WorldToScreen(buttons.rotateBtn.Position);
        for (var tap = 0; tap < 4; tap++)
        {
            PageDriver.Tap(at);
            PageDriver.Wait(pause);
            Assert.True(bed.Exists(), $"thrown away by tap {tap + 1}");
        }
    }

    [Theory]
    [InlineData(1920)]
    [InlineData(2400)]
    public void Upper_buttons_of_the_page_never_cover_the_buttons_of_an_item(int height)
    {
        GameScreen.Resize(1080, height);
        // The store button only appears after the player has opened the home page once.
        Architecture.Current.GetModel<GameModel>().BackMainSceneCount = 1;
        using var page = new PageDriver(PageNumber.P003Casolet);
        Architecture.Current.SendCommand(new SetCameraSizeCommand(3));
        var covered = new HashSet<string>();
        var hits = new List<PointerHit>();
        foreach (var thing in Decor.GetAllRoomAllItem().Where(static item => !item.IsOnWall))
        {
            Decor.Select(thing.Item);
            var buttons = thing.Object.GetAllInChildren<ItemButtons>().Single();
            foreach (var view in Enumerable.Range(0, 49).Select(static place => new Vector3(place % 7 - 3, place / 7 - 4, 0) * .7f))
            {
                Architecture.Current.SendCommand(new CameraMoveCommand(thing.Object.Position + view, isImmediately: true));
                foreach (var button in (StageObject[])[buttons.deleteBtn, buttons.rotateBtn])
                    foreach (var part in (Vector3[])[default, new(.4f, 0, 0), new(-.4f, 0, 0), new(0, .4f, 0), new(0, -.4f, 0)])
                    {
                        hits.Clear();
                        var at = Camera.Main!.WorldToScreen(button.Position + part * button.LocalScale.X);
                        Pointer.CollectHits(at, hits);
                        if (at.Y > height / 2 && hits.Count > 0 && hits[0].Object != button)
                            covered.Add(hits[0].Object.Path);
                    }
            }
        }
        Assert.Empty(covered);
    }

    [Theory]
    [InlineData(PageNumber.P003Casolet)]
    [InlineData(PageNumber.P001Main)]
    public void Drag_moves_the_camera_where_no_item_can_be_moved(PageNumber number)
    {
        using var page = new PageDriver(number);
        var place = Pouf.GetPutItemData();
        // On the home page, a drag on furniture moves the camera.
        var from = number == PageNumber.P001Main ? Finger : emptyFloor;
        var under = Camera.Main!.ScreenToWorld(from);
        PageDriver.Drag(from, new(-80, 90), letsGo: false);
        Assert.True(Vector3.Distance(under, Camera.Main.ScreenToWorld(from + new Vector2(-80, 90))) < .001f);
        Assert.Equal((place, false), (Pouf.GetPutItemData(), Decor.HasSelectItem()));
        PageDriver.Frame(() => Input.Release(from));
    }

    [Fact]
    public void Camera_panned_beyond_its_limit_glides_back()
    {
        using var page = new PageDriver(PageNumber.P001Main);
        for (var i = 0; i < 4; i++)
            PageDriver.Drag(new(100, 500), new(900, 0), letsGo: i < 3);
        var held = PageDriver.CameraPosition.X;
        PageDriver.Frame(() => Input.Release(new Vector2(1000, 500)));
        PageDriver.Wait(.5);
        Assert.Equal(1, PageDriver.CameraPosition.X - held, 3);
    }

    [Theory]
    [InlineData(PageNumber.P001Main)]
    [InlineData(PageNumber.P003Casolet)]
    public void Garden_fills_the_view_wherever_the_camera_moves(PageNumber number)
    {
        const float fromAfar = 12.6f;
        using var page = new PageDriver(number);
        Architecture.Current.SendCommand(new SetCameraSizeCommand(fromAfar));
        var garden = Engine.Pages.Find("Garden")!.Get<SpriteRenderer>()!.WorldBounds;
        foreach (var far in (int[])[-100, 100])
        {
            Architecture.Current.SendCommand(new CameraMoveCommand(new(far, 100, 0), isImmediately: true));
            var (low, high) = (Camera.Main!.ScreenToWorld(Vector2.Zero), Camera.Main.ScreenToWorld(GameScreen.Size));
            Assert.True(garden.X <= low.X + .01f && garden.Right >= high.X - .01f && garden.Top >= high.Y - .01f,
                $"{low} to {high}, and the garden is {garden}");
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Leaving_the_page_asks_for_confirmation_only_if_there_are_unsaved_changes(bool hasChanged)
    {
        using var page = new PageDriver(PageNumber.P003Casolet);
        Decor.NeedPopSureUI = hasChanged;
        // Prevents the game from leaving the page during this test.
        LoadingScene.IsLoading = true;
        Architecture.Current.SendEvent<HomeBtnClickEvent>();
        LoadingScene.IsLoading = false;
        Assert.Equal(hasChanged ? 1 : 0, Engine.Pages.GetAll<PopupCommonSure>().Count);
        Assert.Equal(hasChanged, Stage.ShouldDelayClosing!());
    }

    [Fact]
    public void Rooms_are_saved_if_the_system_ends_the_game_during_a_drag_or_a_question()
    {
        using var page = new PageDriver(PageNumber.P003Casolet);
        Architecture.Current.SendCommand(new PopupStackClearCommand());
        var basket = Put(PetBasketId).Thing;
        var expected = GetItems();
        PageDriver.Drag(GetGripPoint(basket), new(-200, 50), letsGo: false);
        Assert.True(Stage.ShouldDelayClosing!());
        Stage.IsShuttingDown = true;
        var isDelayed = Stage.ShouldDelayClosing();
        Stage.IsShuttingDown = false;
        Assert.False(isDelayed);
        PageDriver.Frame(static () => Input.Release(new Vector2(700, 700)));
        ArchiveManager.Instance!.Finish();
        GameFixture.Saves.ReLoad();
        Assert.Contains(expected, static item => item.Key == PetBasketId);
        Assert.Equal(expected, GetItems());

        static (int Key, int X, int Y)[] GetItems() =>
            [.. GameFixture.Saves.GetItemList("Room1", WallType.Floor)!.Select(static item => (item.ConfigKey, item.IndexX, item.IndexY)).Order()];
    }

    [Fact]
    public void Unlocked_rooms_are_shown_one_after_another_and_unknown_ones_are_skipped()
    {
        using var page = new PageDriver(PageNumber.P001Main);
        foreach (var key in (string[])["Cellar", "Room2", "Room", "Room3"])
            Architecture.Current.SendCommand(new WillShowUnlockRoomKeyAddCommand(key));
        Architecture.Current.SendEvent<MainSceneUnlockRoomCheckEvent>();
        Assert.False(Pointer.IsOn);
        PageDriver.Wait(2);
        Assert.Equal((true, false, false),
            (GameFixture.Saves.GetRoomData("Room2").HasUnlock, GameFixture.Saves.GetRoomData("Room3").HasUnlock, Pointer.IsOn));
        PageDriver.Wait(6);
        Assert.Equal((true, true), (GameFixture.Saves.GetRoomData("Room3").HasUnlock, Pointer.IsOn));
        Assert.Empty(Architecture.Current.GetModel<GameModel>().WillShowUnlockRoomKey!);
    }
}

public sealed class CameraGestureTests : IDisposable
{
    readonly StageObject camera = new("camera");
    readonly Camera view;

    public CameraGestureTests()
    {
        view = camera.Add<Camera>();
        view.Size = 4;
        var controller = camera.Add<CameraController>();
        (controller.mSceneWidth, controller.mSceneHeight) = (100, 100);
        PageDriver.Frame();
        Architecture.Current.SendCommand(new CameraMoveCommand(Vector3.Zero, isImmediately: true));
    }

    public void Dispose()
    {
        Input.EndAllTouches();
        camera.DestroyNow();
        PageDriver.Wait(.1);
    }

    [Fact]
    public void Pinch_zooms_by_the_distance_between_the_fingers_and_the_last_one_keeps_dragging()
    {
        var (one, other) = (new Vector2(400, 900), new Vector2(600, 900));
        PageDriver.Frame(() =>
        {
            Input.Press(one, isFinger: true);
            Input.PressFinger(1, one);
        });
        PageDriver.Frame(() => Input.PressFinger(2, other));
        for (var i = 0; i < 10; i++)
            PageDriver.Frame(() =>
            {
                Input.Move(one -= new Vector2(1, 0));
                Input.MoveFinger(2, other += new Vector2(1, 0));
            });
        Assert.Equal(4 - 20 * .05f, view.Size, .01f);

        // Lift the first finger. The second finger must continue to drag the view.
        var (size, grip) = (view.Size, view.ScreenToWorld(other));
        PageDriver.Frame(() =>
        {
            Input.Release(one);
            Input.ReleaseFinger(1);
        });
        PageDriver.Frame();
        Assert.InRange(Vector3.Distance(grip, view.ScreenToWorld(other)), 0, .01f);
        for (var i = 0; i < 5; i++)
            PageDriver.Frame(() => Input.MoveFinger(2, other += new Vector2(20, 0)));
        Assert.InRange(Vector3.Distance(grip, view.ScreenToWorld(other)), 0, .01f);
        PageDriver.Frame(() => Input.ReleaseFinger(2));
        PageDriver.Frame();
        Assert.Equal((0, size), (Input.TouchCount, view.Size));
    }
}

public sealed class CameraRangeTests
{
    [Theory]
    [InlineData(10, 20, 4, 2.75f, 6)]
    [InlineData(10, 20, 10, 0, 0)]
    [InlineData(4, 20, 4, 0, 6)]
    public void Camera_stays_within_the_scene_or_at_its_center_if_the_scene_is_smaller(
        float width, float height, float size, float reachX, float reachY)
    {
        var camera = new StageObject("camera");
        camera.Add<Camera>().Size = size;
        var controller = camera.Add<CameraController>();
        (controller.mSceneWidth, controller.mSceneHeight) = (width, height);
        var reach = controller.GetScreenRect();
        // The aspect ratio of the window isn't exactly 9:16, because its size is in whole pixels.
        Assert.Equal(reachX, reach.Right, .02f);
        Assert.Equal(reachY, reach.Top, .02f);
        Assert.Equal(-reach.Max, reach.Min);
        Assert.Equal(reach.Max, CameraController.Keep(new(100, 100), reach));
        camera.DestroyNow();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Camera_moved_too_far_stops_at_the_edge_of_the_scene(bool atOnce)
    {
        var camera = new StageObject("camera");
        camera.Add<Camera>().Size = 4;
        var controller = camera.Add<CameraController>();
        (controller.mSceneWidth, controller.mSceneHeight) = (10, 20);
        PageDriver.Frame();
        Architecture.Current.SendCommand(new CameraMoveCommand(new(-100, 100, 0), atOnce));
        PageDriver.Wait(1);
        StandsInTheCorner();
        // When the camera zooms out, it must stay within the scene.
        Architecture.Current.SendCommand(new SetCameraSizeCommand(6));
        StandsInTheCorner();
        camera.DestroyNow();
        PageDriver.Wait(.1);

        void StandsInTheCorner() =>
            Assert.Equal((controller.GetScreenRect().X, controller.GetScreenRect().Top), (camera.Position.X, camera.Position.Y));
    }
}
