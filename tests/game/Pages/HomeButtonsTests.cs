using System.Numerics;
using System.Runtime.CompilerServices;
using Casolet.App;
using Casolet.Core;
using Casolet.Game.Tests.Content;
using Casolet.Progression;
using Casolet.State;
using Casolet.Store;
using Casolet.Ui;

namespace Casolet.Game.Tests.Pages;

public sealed class HomeButtonsTests : IClassFixture<GameFixture>, IDisposable
{
    static GameSystem State => Architecture.Current.GetSystem<GameSystem>();

    static MainUIController Buttons => Engine.Pages.GetAll<MainUIController>().Single();

    public void Dispose()
    {
        GameScreen.Resize(540, 960);
        State.MainUIState.Value = State.MainLeftTopUIState.Value = UIState.MoveIn;
    }

    [Fact]
    public void Buttons_hidden_by_the_player_stay_hidden_after_popups_and_page_changes()
    {
        using (new PageDriver(PageNumber.P001Main))
        {
            Tap(Buttons.mMoveInOutBtn!);
            Assert.All(Buttons.mLeftTopMoveButtons, static place => Assert.False(place.IsActive));
            Tap(Buttons.MoveOutBtn!);
            Assert.Equal((false, true, false), Shown());
        }

        using var home = new PageDriver(PageNumber.P001Main);
        Assert.Equal((false, true, false), Shown());
        Assert.True(Buttons.unfoldArrow!.IsActive);
        var window = PopupFactory.CreateAndPopup<PopupSetting>();
        PageDriver.Wait(1);
        Assert.Equal((false, false, false), Shown());
        window.Close("");
        PageDriver.Wait(1);
        Assert.Equal((false, true, false), Shown());

        Tap(Buttons.MoveInBtn!);
        Assert.Equal((true, false, false), Shown());
        Assert.All(Buttons.mLeftTopMoveButtons, static place => Assert.False(place.IsActive));
        // The second tap must have no effect, because the buttons are still appearing.
        Tap(Buttons.mMoveInOutBtn!, .05);
        Tap(Buttons.mMoveInOutBtn!);
        Assert.All(Buttons.mLeftTopMoveButtons, static place => Assert.True(place.IsActive));
        Assert.Equal((true, false, false), Shown());
    }

    [Fact]
    public void Folded_buttons_return_to_their_places_after_the_window_is_resized()
    {
        using var home = new PageDriver(PageNumber.P001Main);
        GameScreen.Resize(1080, 2400);
        PageDriver.Frame();
        var places = Buttons.mLeftTopMoveButtons.ConvertAll(ToScreen);
        Tap(Buttons.mMoveInOutBtn!);
        Tap(Buttons.mMoveInOutBtn!);
        Assert.All(places.Zip(Buttons.mLeftTopMoveButtons, static (place, button) => Vector2.Distance(place, ToScreen(button))),
            static distance => Assert.Equal(0, distance, 1f));
    }

    [Theory]
    [InlineData(0, 0, "Portrait")]
    [InlineData(24, -14, "Portrait")]
    [InlineData(50, -14, "Star")]
    [InlineData(14, -36, "Star")]
    [InlineData(76, -84, "Star")]
    [InlineData(0, -106, "Fold")]
    public void Portrait_star_and_fold_button_receive_taps_where_they_are_visible(int right, int up, string seen)
    {
        using var home = new PageDriver(PageNumber.P001Main);
        var face = Buttons.mAvatarBg!;
        var hits = new List<PointerHit>();
        Pointer.CollectHits(ToScreen(face) + new Vector2(right, up), hits);
        Assert.Contains(seen, hits[0].Object.Path.Split('/'));
    }

    [Theory]
    [InlineData(0, 45, true)]
    [InlineData(0, 200, false)]
    // The button is wide, so the pointer is still on it.
    [InlineData(-120, 0, true)]
    public void Player_can_slide_off_a_button_to_avoid_the_click(int right, int up, bool clicks)
    {
        using var home = new PageDriver(PageNumber.P001Main);
        var button = Buttons.DecorBtn!;
        PageDriver.Drag(ToScreen(button), new(right, up));
        Assert.Equal(clicks, LoadingScene.IsLoading);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Home_page_is_freed_before_the_page_behind_a_tapped_button_opens(bool visitsStore)
    {
        using var home = new PageDriver(PageNumber.P001Main);
        if (visitsStore)
            VisitStore();
        var closed = TapDecorateButton();
        PageDriver.Until(static () => Engine.Pages.Active.Name == nameof(PageNumber.P003Casolet));
        Assert.False(closed.TryGetTarget(out _));
    }

    [Fact]
    public void Tap_before_the_first_frame_of_a_page_does_not_click_its_buttons()
    {
        using var town = new PageDriver(PageNumber.P005TownMap);
        LoadingScene.GotoScene(nameof(PageNumber.P001Main));
        PageDriver.Until(static () => LoadingScene.IsVisible);
        PageDriver.Until(static () => !LoadingScene.IsVisible);
        PageDriver.Tap(ToScreen(Buttons.DecorBtn!));
        Assert.False(LoadingScene.IsLoading);
    }

    [Fact]
    public void Button_is_not_clicked_if_a_popup_opens_while_it_is_pressed()
    {
        using var home = new PageDriver(PageNumber.P001Main);
        var button = ToScreen(Buttons.DecorBtn!);
        PageDriver.Drag(button, default, letsGo: false);
        var gift = PopupFactory.CreateAndPopup<PopAdsDiamond>();
        PageDriver.Wait(.1);
        PageDriver.Frame(() => Input.Release(button));
        PageDriver.Wait(1);
        Assert.Equal((false, PopupWindowState.Opened), (LoadingScene.IsLoading, gift.mPopupWindowState));
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(-20, true)]
    // These points are below the price, and on the picture above it.
    [InlineData(-45, false)]
    [InlineData(45, false)]
    public void Single_item_in_the_store_is_bought_only_by_a_tap_on_its_price(int up, bool buys)
    {
        const int diamonds = 10000;
        var game = Architecture.Current;
        game.GetModel<GameModel>().Diamond.Value = diamonds;
        using var home = new PageDriver(PageNumber.P001Main);
        PopUpStyleStorePacksController.Open(new(isDressUp: true, 0));
        PageDriver.Wait(3);
        var price = Engine.Pages.GetAll<SmallDiamondBuyController>().Select(static price => price.diamondBuyBtnObj!).First(IsInFront);
        PageDriver.Tap(ToScreen(price) + new Vector2(0, up));
        PageDriver.Wait(1);
        Assert.Equal(buys, game.GetModel<GameModel>().Diamond.Value < diamonds);

        static bool IsInFront(StageObject button)
        {
            var hits = new List<PointerHit>();
            Pointer.CollectHits(ToScreen(button), hits);
            return hits.Count > 0 && hits[0].Object.Parent == button;
        }
    }

    static Vector2 ToScreen(StageObject button) => button.GetInParents<Canvas>()!.WorldCamera!.WorldToScreen(button.Position);

    [Fact]
    public void Quick_taps_on_two_prices_in_the_store_buy_nothing()
    {
        using var page = new PageDriver(PageNumber.P001Main);
        var diamonds = Architecture.Current.GetModel<GameModel>().Diamond;
        diamonds.Value = 10000;
        PopUpStyleStorePacksController.Open(new(false, 0));
        PageDriver.Wait(3);
        var prices = Engine.Pages.GetAll<DiamondBuyController>().OrderByDescending(static price => price.Object.Position.Y)
            .Select(static price => ToScreen(price.buyButton!)).ToArray();
        PageDriver.Tap(prices[0]);
        // The popup for buying the first pack is opening, and its buy button is already near the second price.
        PageDriver.Wait(.2);
        PageDriver.Tap(prices[1]);
        PageDriver.Wait(1);
        Assert.Equal(10000, diamonds.Value);
        PageDriver.Tap(Engine.Pages.GetAll<PopUpDecorBuyPackPreviewController>().Single().buyBtn!);
        PageDriver.Wait(.5);
        Assert.InRange(diamonds.Value, 0, 9999);
    }

    [Fact]
    public void Double_click_on_the_buy_button_leaves_the_reward_popup_open()
    {
        var game = Architecture.Current;
        game.GetModel<GameModel>().Diamond.Value = 10000;
        // Other tests may have bought some of the packs.
        var (id, pack) = game.GetSystem<DecorStyleStoreSystem>().storeData.storeDataInfos
            .First(static pack => pack.Value is { get: false, getType: WayToObtain.Diamonds });
        using var home = new PageDriver(PageNumber.P001Main);
        var question = PopupFactory.CreateAndPopup<PopUpDecorBuyPackPreviewController>();
        question.SetPopTypeAndPackId(id, pack.packageName, move: false);
        PageDriver.Wait(1);
        var button = ToScreen(question.buyBtn!);
        PageDriver.Tap(button);
        PageDriver.Wait(.05);
        PageDriver.Tap(button);
        PageDriver.Wait(1);
        Assert.IsType<PopupGetListRewards>(game.GetSystem<PopupSystem>().Top);
        PageDriver.Tap(new Vector2(20, 20));
        PageDriver.Wait(1);
        Assert.False(game.GetSystem<PopupSystem>().HasPopups);
    }

    [Fact]
    public void Popup_opened_while_leaving_a_page_does_not_appear_on_the_next_page()
    {
        using var home = new PageDriver(PageNumber.P001Main);
        LoadingScene.GotoScene(nameof(PageNumber.P006LikesVote));
        LoadingScene.LoadingSceneWaitFlag = PageChangeState.Waiting;
        PageDriver.Wait(2);
        PopupFactory.CreateAndPopup<PopupSetting>();
        PageDriver.Wait(.5);
        LoadingScene.LoadingSceneWaitFlag = PageChangeState.Ready;
        PageDriver.WaitForPage();
        // If the popup were open, the back key would close it instead of leaving the page.
        Architecture.Current.SendCommand(new PopupBackKeyCommand());
        PageDriver.WaitForPage();
        Assert.Equal(PageNumber.P001Main, State.CurRunGameNumber);
    }

    [Fact]
    public void Objects_can_be_clicked_after_a_page_change_with_an_open_photo_popup()
    {
        using var room = new PageDriver(PageNumber.P003Casolet);
        PopupFactory.CreateAndPopup<PopupTakePhoto>();
        LoadingScene.GotoScene(nameof(PageNumber.P001Main));
        PageDriver.WaitForPage();
        var clicks = 0;
        using var listener = Architecture.Current.RegisterEvent<Collider2dClickEvent>(_ => clicks++);
        Engine.Pages.GetAll<Collider2dClickTrigger>()[0].OnPointerClick(new());
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void Buttons_and_the_new_room_appear_after_all_level_up_popups_are_closed()
    {
        using var home = new PageDriver(PageNumber.P001Main);
        var (game, progress) = (Architecture.Current, Architecture.Current.GetModel<GameModel>());
        progress.Level.Value = 1;
        progress.Experience.SetWithoutEvent(0);
        game.SendCommand(new PopupShowGetItemListCommand([GetItemData.Experience(250)]));
        var seen = new List<string>();
        for (var windows = game.GetSystem<PopupSystem>(); windows.Top is { } window;)
        {
            PageDriver.Wait(1);
            seen.Add(window is PopupUpgradeCongratulationGet level ? level.mLevelLabel!.Value : "gift");
            Assert.Equal((false, false), (Buttons.DecorBtn!.IsActiveInTree, IsOpen()));
            game.SendCommand(new PopupBackKeyCommand());
            PageDriver.Until(() => windows.Top != window);
        }
        Assert.Equal(["gift", "Lv.2", "Lv.3"], seen);
        PageDriver.Until(IsOpen);
        PageDriver.Wait(4);
        Assert.Equal((true, true), (Buttons.DecorBtn!.IsActiveInTree, Pointer.IsOn));

        static bool IsOpen() => GameFixture.Saves.GetRoomData("Room2").HasUnlock;
    }

    static (bool Decorate, bool BringBack, bool Cover) Shown() =>
        (Buttons.DecorBtn!.IsActiveInTree, Buttons.MoveInBtn!.IsActiveInTree, Buttons.coverMask!.IsActive);

    // Not inlined, so that no local variable of the test refers to the page.
    [MethodImpl(MethodImplOptions.NoInlining)]
    static WeakReference<P001Main> TapDecorateButton()
    {
        PageDriver.Tap(Buttons.DecorBtn!);
        return new(Engine.Pages.GetAll<P001Main>().Single());
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    static void VisitStore()
    {
        const int tentPackId = 301;
        PopUpStyleStorePacksController.Open(new(isDressUp: true, 0));
        PageDriver.Wait(1);
        var preview = PopupFactory.CreateAndPopup<PopUpDecorPackPreviewController>();
        preview.SetPopTypeAndPackId(tentPackId, "Store_Divination", needPrice: true);
        PageDriver.Wait(1);
        for (var i = 0; i < 2; i++)
        {
            Architecture.Current.SendCommand(new PopupBackKeyCommand());
            PageDriver.Wait(1);
        }
    }

    static void Tap(StageObject button, double wait = 1)
    {
        PageDriver.Tap(button);
        PageDriver.Wait(wait);
    }
}
