using System.Numerics;
using Casolet.App;
using Casolet.Core;
using Casolet.Decor;
using Casolet.Engine;
using Casolet.Game.Tests.Content;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Ui;
using Xunit;

namespace Casolet.Game.Tests.Pages;

/// <summary>Tests that a press moves either the view or an item, but never both.</summary>
public sealed class RoomPageTests : IClassFixture<PackedHome>, IDisposable
{
    const int Sofa = 103001, Tulips = 103062, BoatBed = 103220, PetBasket = 103075;

    static readonly Vector2 emptyFloor = new(540, 880);

    static DecorSystem Decor => PackedHome.Decor;

    static BasePutItemController Pouf => Decor.GetAllRoomAllItem().First(static item => item.Path.EndsWith("Pouf.asset"));

    static Vector2 Finger => Camera.Main!.WorldToScreen(Pouf.Object.Position + new Vector3(0, .4f, 0));

    // Returns a point at the bottom of an item. It is so far from the item's buttons that tapping them afterwards doesn't count as a double click.
    static Vector2 Grip(BasePutItemController thing) => Camera.Main!.WorldToScreen(thing.Object.Position) + new Vector2(0, 20);

    static (BasePutItemController Thing, ItemButtons Buttons) Put(int number)
    {
        OpenPage.Wait(1);
        Architecture.Current.SendCommand(new ClickDecorsUICommand(number));
        OpenPage.Wait(1);
        var thing = Decor.SelectedItem!;
        return (thing, thing.Object.GetAllBelow<ItemButtons>().Single());
    }

    public void Dispose() => GameScreen.Resize(1080, 1920);

    [Fact]
    public void A_press_selects_and_moves_nothing()
    {
        using var page = new OpenPage(PageNumber.P003Casolet);
        var (camera, place) = (OpenPage.CameraPosition, Pouf.GetPutItemData());
        OpenPage.Tap(Finger);
        OpenPage.Wait(.5);
        Assert.True(Decor.IsSelectItem(Pouf));
        Assert.Equal((camera, place, false), (OpenPage.CameraPosition, Pouf.GetPutItemData(), Decor.HasDecorUndoData()));
        Assert.True(Pouf.Room.Model.FloorCellManager.GetCell(new(place.IndexX, place.IndexY)).IsUsed);
    }

    [Theory]
    [InlineData(10)]
    // On a slow computer, the pointer can move far within the frame of the press.
    [InlineData(1)]
    public void A_dragged_thing_moves_and_the_view_stays(int steps)
    {
        using var page = new OpenPage(PageNumber.P003Casolet);
        var (camera, place) = (OpenPage.CameraPosition, Pouf.GetPutItemData());
        OpenPage.Drag(Finger, new(-200, 50), steps);
        OpenPage.Wait(.5);
        Assert.Equal(camera, OpenPage.CameraPosition);
        Assert.NotEqual(place.PutPos, Pouf.GetPutItemData().PutPos);
        Assert.True(Decor.HasDecorUndoData());
    }

    [Fact]
    public void A_quick_pinch_that_begins_on_a_thing_zooms()
    {
        using var page = new OpenPage(PageNumber.P003Casolet);
        var (size, place, one, other) = (Camera.Main!.Size, Pouf.GetPutItemData(), Finger, emptyFloor);
        OpenPage.Frame(() =>
        {
            Input.Press(one, isFinger: true);
            Input.PressFinger(1, one);
        });
        for (var i = 0; i < 5; i++)
            OpenPage.Frame(() =>
            {
                Input.Move(one -= new Vector2(20, 0));
                if (i == 0)
                    Input.PressFinger(2, other);
                else
                    Input.MoveFinger(2, other += new Vector2(20, 0));
            });
        OpenPage.Frame(Input.ForgetFingers);
        OpenPage.Frame();
        Assert.Equal(place, Pouf.GetPutItemData());
        Assert.True(Camera.Main.Size < size, $"{Camera.Main.Size} after {size}");
    }

    [Fact]
    public void One_thing_is_taken_after_the_other_without_letting_go_first()
    {
        using var page = new OpenPage(PageNumber.P003Casolet);
        var clock = Decor.GetAllRoomAllItem().First(static item => item.Path.EndsWith("/Clock.asset"));
        OpenPage.Tap(Camera.Main!.WorldToScreen(clock.spriteRenderer.Object.Position));
        Assert.EndsWith("/Clock.asset", Decor.SelectedItem?.Path);
        var (camera, place) = (OpenPage.CameraPosition, Pouf.GetPutItemData());
        OpenPage.Drag(Finger, new(-200, 50));
        Assert.True(Decor.IsSelectItem(Pouf));
        Assert.Equal(camera, OpenPage.CameraPosition);
        Assert.NotEqual(place.PutPos, Pouf.GetPutItemData().PutPos);
    }

    [Fact]
    public void A_pet_is_taken_like_any_thing_and_says_nothing_meanwhile()
    {
        using var page = new OpenPage(PageNumber.P003Casolet);
        var dog = Put((int)GameCharacterName.Pet_Free_Dog).Thing;
        var floor = Camera.Main!.ScreenToWorld(emptyFloor);
        // The dog may already stand there, so lift it first.
        dog.Item.Lift();
        dog.Item.Put(dog.Item.Room.PlaceAt(dog.Item, new(floor.X, floor.Y)));
        var (body, place) = (Camera.Main.WorldToScreen(dog.Object.Position + new Vector3(0, .5f, 0)), dog.GetPutItemData());
        Decor.Select(Pouf.Item);
        OpenPage.Tap(body);
        OpenPage.Wait(.7);
        Assert.Equal((true, null), (Decor.IsSelectItem(dog), Architecture.Current.GetSystem<PopupSystem>().Top));
        Decor.Select(Pouf.Item);
        OpenPage.Drag(body, new(-60, 60), 12);
        Assert.True(Decor.IsSelectItem(dog));
        Assert.NotEqual(place.PutPos, dog.GetPutItemData().PutPos);
    }

    [Theory]
    [InlineData(130)]
    // At the edge of the floor, the basket has no space to rotate and must be moved.
    [InlineData(OpenGround.First)]
    public void A_pet_gets_up_when_its_basket_turns_its_back_and_lets_it_turn_on_and_back(int x)
    {
        using var page = new OpenPage(PageNumber.P003Casolet);
        var room = Decor.GetNowSelectRoom().Model;
        foreach (var item in room.Items.ToArray())
            item.Remove();
        var (basket, _) = Put(PetBasket);
        PutAt(x);
        var (dog, bin) = Put((int)GameCharacterName.Pet_Free_Dog);
        dog.Item.Put(dog.Item.Room.PlaceAt(dog.Item, basket.Item.Position + basket.Item.Turned.boneweavePoints[0].localPosition));
        Assert.Equal(basket, dog.Parent);
        var before = new Arrangement(basket.Item);
        Architecture.Current.SendCommand(new RotatePutItemCommand(basket));
        if (basket.Item.Rests)
            PutAt(110);
        Assert.True(dog.Item is { Stands: true, IsSeated: false });
        Assert.True(((SkeletonPutItemController)dog).itemPolygonCollider2D.IsEnabled);
        Architecture.Current.SendCommand(new RotatePutItemCommand(basket));
        Assert.True(basket.Item.Stands);
        var (length, wide) = (dog.Item.Place.Length, dog.Item.Place.Wide);
        dog.Item.Put(room.FloorCellManager.SeekCanPutDownCell(length, wide, before.Own.IndexX, before.Own.IndexY));
        Decor.Select(dog.Item);
        Decor.SetDecorUndoData(new(basket.Item, OpType.Rotate, before));
        Architecture.Current.SendCommand(new UndoDecorOpDataCommand());
        Assert.Equal((basket, basket, false), (dog.Parent, Decor.SelectedItem, bin.Object.IsActive));

        void PutAt(int x)
        {
            var place = basket.Item.Place;
            basket.Item.Put(room.FloorCellManager.SeekCanPutDownCell(place.Length, place.Wide, x, 130) with { Degree = place.Degree });
        }
    }

    [Theory]
    [InlineData("Pouf")]
    [InlineData("Clock")]
    [InlineData("TeaSet")]
    public void A_mouse_holds_a_thing_where_it_took_it(string name)
    {
        using var page = new OpenPage(PageNumber.P003Casolet);
        var item = Decor.GetAllRoomAllItem().First(item => item.Path.EndsWith($"/{name}.asset"));
        var (seen, way) = (item.spriteRenderer.Object.Position, new Vector2(-35, -20));
        var from = Camera.Main!.WorldToScreen(seen);
        OpenPage.Drag(from, way, letsGo: false);
        OpenPage.Wait(.4);
        var under = Camera.Main.ScreenToWorld(from + way) - Camera.Main.ScreenToWorld(from);
        var moved = item.spriteRenderer.Object.Position - seen;
        Assert.True(Vector2.Distance(new(moved.X, moved.Y), new(under.X, under.Y)) < .01f, $"{moved} instead of {under}");
        // If the pointer returns to its start, the item must return to its old place.
        var place = item.GetPutItemData();
        OpenPage.Frame(() => Input.Move(from));
        OpenPage.Frame(() => Input.Release(from));
        Assert.Equal((place.IndexX, place.IndexY), (item.GetPutItemData().IndexX, item.GetPutItemData().IndexY));
    }

    [Fact]
    public void Escape_lets_go_step_by_step_before_it_leaves()
    {
        using var page = new OpenPage(PageNumber.P003Casolet);
        Architecture.Current.SendCommand(new PopupStackClearCommand());
        var (place, asked) = (Pouf.GetPutItemData(), 0);
        using var listening = Architecture.Current.RegisterEvent<HomeBtnClickEvent>(_ => asked++);
        OpenPage.Drag(Finger, new(-200, 50), letsGo: false);
        OpenPage.Escape();
        Assert.Equal((place, true, 0), (Pouf.GetPutItemData(), Decor.IsSelectItem(Pouf), asked));
        OpenPage.Frame(static () => Input.Release(new Vector2(700, 700)));
        Assert.Equal((place, false), (Pouf.GetPutItemData(), Decor.HasDecorUndoData()));
        OpenPage.Escape();
        Assert.Equal((false, 0), (Decor.HasSelectItem(), asked));
        // While another page is loading, the Escape key doesn't lead home.
        LoadingScene.IsLoading = true;
        OpenPage.Escape();
        Assert.Equal(0, asked);
        LoadingScene.IsLoading = false;
        Decor.NeedPopSureUI = true;
        OpenPage.Escape();
        Assert.Equal(1, asked);
    }

    [Fact]
    public void Escape_takes_the_mark_off_the_seat_below()
    {
        using var page = new OpenPage(PageNumber.P003Casolet);
        Architecture.Current.SendCommand(new PopupStackClearCommand());
        foreach (var item in Decor.GetNowSelectRoom().Model.Items.ToArray())
            item.Remove();
        var basket = (SpriteRendererPutItemController)Put(PetBasket).Thing;
        var dog = (SkeletonPutItemController)Put((int)GameCharacterName.Pet_Free_Dog).Thing;
        var body = Camera.Main!.WorldToScreen(dog.Object.Position + new Vector3(0, .5f, 0));
        // During a drag, the pointer holds the dog above its feet.
        var seat = basket.Item.Position + basket.Item.Turned.boneweavePoints[0].localPosition;
        var over = Camera.Main.WorldToScreen(new(seat.X, seat.Y + dog.held, 0));
        OpenPage.Drag(body, over - body, letsGo: false);
        Assert.Equal(GameConst.InteractionGreen, basket.spriteRenderer.Wash.WithAlpha(1));
        OpenPage.Escape();
        Assert.Equal(0, basket.spriteRenderer.Wash.A);
        OpenPage.Frame(() => Input.Release(over));
    }

    [Fact]
    public void A_double_click_on_the_broom_leaves_its_question_open()
    {
        using var page = new OpenPage(PageNumber.P003Casolet);
        OpenPage.Wait(1);
        var broom = Engine.Pages.GetAll<DecorsUIController>().Single().deleteAllItemBtn!.Object;
        var place = broom.GetAbove<Canvas>()!.WorldCamera!.WorldToScreen(broom.Position);
        OpenPage.Tap(place);
        // Wait until the button has moved away because of the popup.
        OpenPage.Wait(.2);
        OpenPage.Tap(place);
        OpenPage.Wait(1);
        Assert.IsType<PopupCommonSure>(Architecture.Current.GetSystem<PopupSystem>().Top);
    }

    [Fact]
    public void What_has_just_been_dropped_can_be_turned_at_once()
    {
        using var page = new OpenPage(PageNumber.P003Casolet);
        var (vase, buttons) = Put(Tulips);
        var before = vase.Item.Place.Degree;
        OpenPage.Drag(Grip(vase), new(-60, -60), 12);
        OpenPage.Wait(.2);
        OpenPage.Tap(Camera.Main!.WorldToScreen(buttons.rotateBtn.Position));
        Assert.NotEqual(before, vase.Item.Place.Degree);
    }

    [Fact]
    public void A_tap_where_a_thing_found_no_room_throws_nothing_away()
    {
        using var page = new OpenPage(PageNumber.P003Casolet);
        var (vase, buttons) = Put(Tulips);
        OpenPage.Drag(Grip(vase), new(200, 700), 20);
        OpenPage.Wait(1);
        var bin = Camera.Main!.WorldToScreen(buttons.deleteBtn.Position);
        OpenPage.Drag(Grip(vase), bin - Grip(vase), 12);
        // The vase has returned to its old place, together with its delete button.
        OpenPage.Wait(.2);
        OpenPage.Tap(bin);
        OpenPage.Wait(.2);
        Assert.True(vase.Exists());
    }

    [Theory]
    [InlineData(.2)]
    [InlineData(.7)]
    public void Who_taps_on_turns_on_and_throws_nothing_away(double pause)
    {
        using var page = new OpenPage(PageNumber.P003Casolet);
        var (bed, buttons) = Put(BoatBed);
        var at = Camera.Main!.WorldToScreen(buttons.rotateBtn.Position);
        for (var tap = 0; tap < 4; tap++)
        {
            OpenPage.Tap(at);
            OpenPage.Wait(pause);
            Assert.True(bed.Exists(), $"thrown away by tap {tap + 1}");
        }
    }

    [Fact]
    public void Who_takes_a_turn_back_turns_on_and_throws_nothing_away()
    {
        using var page = new OpenPage(PageNumber.P003Casolet);
        var (sofa, buttons) = Put(Sofa);
        Architecture.Current.SendCommand(new RotatePutItemCommand(sofa));
        var at = Camera.Main!.WorldToScreen(buttons.rotateBtn.Position);
        for (var tap = 0; tap < 2; tap++)
        {
            OpenPage.Tap(at);
            OpenPage.Wait(.7);
        }
        Architecture.Current.SendCommand(new UndoDecorOpDataCommand());
        var before = sofa.Item.Place.Degree;
        OpenPage.Tap(at);
        Assert.NotEqual(before, sofa.Item.Place.Degree);
    }

    [Theory]
    [InlineData(1920)]
    [InlineData(2400)]
    public void The_pages_upper_buttons_cover_none_of_those_of_a_thing(int height)
    {
        GameScreen.Resize(1080, height);
        // For new players, the store button is hidden.
        Architecture.Current.GetModel<GameModel>().BackMainSceneCount = 1;
        using var page = new OpenPage(PageNumber.P003Casolet);
        Architecture.Current.SendCommand(new SetCameraSizeCommand(3));
        var covered = new HashSet<string>();
        var hits = new List<PointerHit>();
        foreach (var thing in Decor.GetAllRoomAllItem().Where(static item => !item.IsOnWall))
        {
            Decor.Select(thing.Item);
            var buttons = thing.Object.GetAllBelow<ItemButtons>().Single();
            foreach (var view in Enumerable.Range(0, 49).Select(static place => new Vector3(place % 7 - 3, place / 7 - 4, 0) * .7f))
            {
                Architecture.Current.SendCommand(new CameraMoveCommand(thing.Object.Position + view, isImmediately: true));
                foreach (var button in (StageObject[])[buttons.deleteBtn, buttons.rotateBtn])
                    foreach (var part in (Vector3[])[default, new(.4f, 0, 0), new(-.4f, 0, 0), new(0, .4f, 0), new(0, -.4f, 0)])
                    {
                        hits.Clear();
                        var at = Camera.Main!.WorldToScreen(button.Position + part);
                        Pointer.HitAll(at, hits);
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
    public void Where_nothing_can_be_taken_the_view_moves(PageNumber number)
    {
        using var page = new OpenPage(number);
        var place = Pouf.GetPutItemData();
        // On the home page, furniture can't be moved.
        var from = number == PageNumber.P001Main ? Finger : emptyFloor;
        var under = Camera.Main!.ScreenToWorld(from);
        OpenPage.Drag(from, new(-80, 90), letsGo: false);
        Assert.True(Vector3.Distance(under, Camera.Main.ScreenToWorld(from + new Vector2(-80, 90))) < .001f);
        Assert.Equal((place, false), (Pouf.GetPutItemData(), Decor.HasSelectItem()));
        OpenPage.Frame(() => Input.Release(from));
    }

    [Fact]
    public void A_pan_overshoots_and_glides_back()
    {
        using var page = new OpenPage(PageNumber.P001Main);
        for (var i = 0; i < 4; i++)
            OpenPage.Drag(new(100, 500), new(900, 0), letsGo: i < 3);
        var held = OpenPage.CameraPosition.X;
        OpenPage.Frame(() => Input.Release(new Vector2(1000, 500)));
        OpenPage.Wait(.5);
        Assert.Equal(1, OpenPage.CameraPosition.X - held, 3);
    }

    [Theory]
    [InlineData(PageNumber.P001Main)]
    [InlineData(PageNumber.P003Casolet)]
    public void Above_and_beside_the_house_the_garden_never_ends(PageNumber number)
    {
        const float fromAfar = 12.6f;
        using var page = new OpenPage(number);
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
    public void Leaving_asks_only_when_something_would_be_lost(bool hasChanged)
    {
        using var page = new OpenPage(PageNumber.P003Casolet);
        Decor.NeedPopSureUI = hasChanged;
        // The game doesn't open a page while another one is loading.
        LoadingScene.IsLoading = true;
        Architecture.Current.SendEvent<HomeBtnClickEvent>();
        LoadingScene.IsLoading = false;
        Assert.Equal(hasChanged ? 1 : 0, Engine.Pages.GetAll<PopupCommonSure>().Count);
        Assert.Equal(hasChanged, Stage.HoldsClosing!());
    }

    [Fact]
    public void Rooms_that_opened_are_shown_one_after_the_other_and_wrong_ones_passed_over()
    {
        using var page = new OpenPage(PageNumber.P001Main);
        foreach (var key in (string[])["Cellar", "Room2", "Room", "Room3"])
            Architecture.Current.SendCommand(new WillShowUnlockRoomKeyAddCommand(key));
        Architecture.Current.SendEvent<MainSceneUnlockRoomCheckEvent>();
        Assert.False(Pointer.IsOn);
        OpenPage.Wait(2);
        Assert.Equal((true, false, false),
            (PackedHome.Saves.GetRoomData("Room2").HasUnlock, PackedHome.Saves.GetRoomData("Room3").HasUnlock, Pointer.IsOn));
        OpenPage.Wait(6);
        Assert.Equal((true, true), (PackedHome.Saves.GetRoomData("Room3").HasUnlock, Pointer.IsOn));
        Assert.Empty(Architecture.Current.GetModel<GameModel>().WillShowUnlockRoomKey!);
    }
}

/// <summary>Tests touch gestures on the camera of a room.</summary>
public sealed class FingerTests : IDisposable
{
    readonly StageObject camera = new("camera");
    readonly Camera view;

    public FingerTests()
    {
        view = camera.Add<Camera>();
        view.Size = 4;
        var controller = camera.Add<CameraController>();
        (controller.mSceneWidth, controller.mSceneHeight) = (100, 100);
        OpenPage.Frame();
        Architecture.Current.SendCommand(new CameraMoveCommand(Vector3.Zero, isImmediately: true));
    }

    public void Dispose()
    {
        Input.ForgetFingers();
        camera.DestroyNow();
        OpenPage.Wait(.1);
    }

    [Fact]
    public void Whoever_takes_hold_of_a_gliding_view_keeps_it()
    {
        Architecture.Current.SendCommand(new CameraGlideCommand(new(10, -10, 0), 6));
        OpenPage.Wait(.2);
        var finger = new Vector2(400, 900);
        OpenPage.Frame(() => Input.Press(finger));
        var held = view.ScreenToWorld(finger);
        for (var i = 0; i < 60; i++)
            OpenPage.Frame(() => Input.Move(finger += new Vector2(3, 2)));
        Assert.InRange(Vector3.Distance(held, view.ScreenToWorld(finger)), 0, .05f);
        OpenPage.Frame(() => Input.Release(finger));
        var at = camera.Position;
        OpenPage.Wait(.5);
        Assert.Equal(at, camera.Position);
    }

    [Fact]
    public void Two_hold_what_lies_below_them_and_the_one_that_stays_goes_on()
    {
        var (one, other) = (new Vector2(400, 900), new Vector2(600, 900));
        OpenPage.Frame(() =>
        {
            Input.Press(one, isFinger: true);
            Input.PressFinger(1, one);
        });
        OpenPage.Frame(() => Input.PressFinger(2, other));
        var held = (view.ScreenToWorld(one), view.ScreenToWorld(other));
        for (var i = 0; i < 10; i++)
            OpenPage.Frame(() =>
            {
                Input.Move(one -= new Vector2(3, 0));
                Input.MoveFinger(2, other += new Vector2(7, 0));
            });
        Assert.Equal(4 * 200 / 300f, view.Size, .01f);
        Assert.InRange(Vector3.Distance(held.Item1, view.ScreenToWorld(one)), 0, .01f);
        Assert.InRange(Vector3.Distance(held.Item2, view.ScreenToWorld(other)), 0, .01f);

        // The first finger is lifted. The view must not jump, and the second finger must continue to drag it.
        var (size, grip) = (view.Size, view.ScreenToWorld(other));
        OpenPage.Frame(() =>
        {
            Input.Release(one);
            Input.ReleaseFinger(1);
        });
        OpenPage.Frame();
        Assert.InRange(Vector3.Distance(grip, view.ScreenToWorld(other)), 0, .01f);
        for (var i = 0; i < 5; i++)
            OpenPage.Frame(() => Input.MoveFinger(2, other += new Vector2(20, 0)));
        Assert.InRange(Vector3.Distance(grip, view.ScreenToWorld(other)), 0, .01f);
        OpenPage.Frame(() => Input.ReleaseFinger(2));
        OpenPage.Frame();
        Assert.Equal((0, size), (Input.TouchCount, view.Size));
    }
}

/// <summary>Tests how far the camera can move.</summary>
public sealed class CameraRangeTests
{
    [Theory]
    [InlineData(10, 20, 4, 2.75f, 6)]
    [InlineData(10, 20, 10, 0, 0)]
    [InlineData(4, 20, 4, 0, 6)]
    public void A_scene_smaller_than_the_view_is_centred(float width, float height, float size, float reachX, float reachY)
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
    public void Sent_too_far_it_stops_where_the_scene_ends(bool atOnce)
    {
        var camera = new StageObject("camera");
        camera.Add<Camera>().Size = 4;
        var controller = camera.Add<CameraController>();
        (controller.mSceneWidth, controller.mSceneHeight) = (10, 20);
        OpenPage.Frame();
        Architecture.Current.SendCommand(new CameraMoveCommand(new(-100, 100, 0), atOnce));
        OpenPage.Wait(1);
        StandsInTheCorner();
        // Simulates a window that gets taller.
        Architecture.Current.SendCommand(new SetCameraSizeCommand(6));
        StandsInTheCorner();
        camera.DestroyNow();
        OpenPage.Wait(.1);

        void StandsInTheCorner() =>
            Assert.Equal((controller.GetScreenRect().X, controller.GetScreenRect().Top), (camera.Position.X, camera.Position.Y));
    }
}
