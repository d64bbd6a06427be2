using Casolet.Core;
using Casolet.Game.Tests.Content;
using Casolet.Game.Tests.State;
using Casolet.Platform;
using Casolet.Progression;
using Casolet.State;
using Casolet.Store;
using Casolet.Ui;

namespace Casolet.Game.Tests.Store;

public sealed class StyleStoreTests : IClassFixture<GameFixture>, IDisposable
{
    const int TentPackId = 301, CafePackId = 302, RosePackId = 401, Diamonds = 10000;

    readonly StageObject page = new StageObject("Canvas").EnsureRect();

    public StyleStoreTests(GameFixture home)
    {
        _ = home;
        page.Size = new(1080, 1920);
        page.Add<Canvas>();
        new StageObject("PopupUI", page).EnsureRect().Fill();
        Forget();
        Progress.Diamond.Value = Diamonds;
        Progress.Save();
    }

    static Architecture Game => Architecture.Current;

    static GameModel Progress => Game.GetModel<GameModel>();

    static StyleStoreBinaryObject Purchases => Game.GetModel<StyleStoreModel>().SerializerData;

    static DecorStyleStoreSystem Rooms => Game.GetSystem<DecorStyleStoreSystem>();

    public void Dispose()
    {
        Game.SendCommand(new PopupStackClearCommand());
        page.DestroyNow();
        Stage.Step(.1);
    }

    [Theory]
    [InlineData(.8f, 125, 0, "125 100 -20%")]
    [InlineData(.5f, 100, 40, "60 30 -50%")]
    [InlineData(.7f, 15, 0, "15 11 -30%")]
    [InlineData(.95f, 100, 0, "100 95 -5%")]
    [InlineData(1f, 100, 0, "100 100 0%")]
    public void Price_is_discounted_and_rounded_after_subtracting_what_was_already_paid(float discount, int price, int spent, string expected)
    {
        Rooms.storeData.storeDataInfos[999] = new() { getType = WayToObtain.Diamonds, discount = discount, price = price, currentCostCount = spent };
        var shown = Game.SendQuery(new StyleStorePackGetDiamondAndDiscountQuery(999));
        Assert.Equal(expected, $"{shown.diamondText} {shown.currentDiamondText} {shown.discountText}");
    }

    [Fact]
    public void Pack_list_reaches_the_bottom_after_the_window_is_resized()
    {
        PopUpStyleStorePacksController.Open(new(isDressUp: true, 0));
        Step(120);
        var packs = Engine.Pages.GetAll<DressUpStyleStoreScrollAdaptor>().Single().Object;
        Assert.All(packs.GetAllInChildren<PackItemBaseController>().Where(static item => item.Object.IsActive),
            static item => Assert.NotNull(item.iconImage!.spriteInfo));
        foreach (var height in (int[])[2300, 1920])
        {
            GameScreen.Resize(1080, height);
            Step(2);
            Assert.Equal(page.Rect.Y, page.ToLocal(packs.ToWorld(new(packs.Rect.Min, 0))).Y, 1f);
        }
    }

    [Fact]
    public void Drag_on_a_price_scrolls_the_items_of_the_pack_and_not_the_store_behind()
    {
        PopUpStyleStorePacksController.Open(new(isDressUp: false, 0));
        Step(30);
        var preview = PopupFactory.CreateAndPopup<PopUpDecorPackPreviewController>();
        preview.SetPopTypeAndPackId(TentPackId, "Store_Divination", needPrice: true);
        Step(30);
        var prices = preview.Object.GetAllInChildren<SmallDiamondBuyController>();
        Assert.NotEmpty(prices);
        Assert.All(prices, price => Assert.Same(preview.scrollRectHasPrice, price.dragScrollRect!.scrollRect));
    }

    [Fact]
    public void Single_items_and_the_rest_of_a_pack_cost_the_shown_price_and_only_once()
    {
        var pack = Pack(TentPackId);
        var piece = pack.assetDataInfos[0];
        Rooms.BuyPackageItemRefreshStoreData(TentPackId, piece.assetId);
        Rooms.BuyPackageItemRefreshStoreData(TentPackId, piece.assetId);
        Assert.Equal(Diamonds - piece.diamondCost, Progress.Diamond.Value);

        var shown = int.Parse(Game.SendQuery(new StyleStorePackGetDiamondAndDiscountQuery(TentPackId)).currentDiamondText!);
        Game.SendCommand(new StoreBuyCommand(TentPackId));
        Game.SendCommand(new StoreBuyCommand(TentPackId));
        Assert.Equal(Diamonds - piece.diamondCost - shown, Progress.Diamond.Value);
        Assert.All(pack.assetDataInfos, static piece => Assert.True(Game.GetModel<UnlockedItemModel>().IsUnlock("Decor", piece.assetId)));
        // The pack also contains a cat.
        Assert.True(Game.GetModel<UnlockedItemModel>().IsUnlock("Character", (int)GameCharacterName.Pet_Divin_Cat));

        Restart();
        Assert.True(Pack(TentPackId) is { get: true } owned && owned.currentCostCount == owned.price);
        Assert.Equal(TentPackId, Game.SendQuery(new DecorStyleStorePackIdQuery()).Cast<StorePackCellData>().Last().packId);
    }

    [Fact]
    public void Pack_is_owned_once_all_its_items_are_bought_including_a_free_one()
    {
        var pack = Pack(TentPackId);
        pack.price -= pack.assetDataInfos[^1].diamondCost;
        pack.assetDataInfos[^1].diamondCost = 0;
        foreach (var piece in pack.assetDataInfos)
        {
            Assert.False(pack.get);
            Rooms.BuyPackageItemRefreshStoreData(TentPackId, piece.assetId);
        }
        Assert.True(pack.get);
        Assert.Contains(TentPackId, Purchases.unLockPacksId);
    }

    [Fact]
    public void Store_icon_shows_only_packs_that_are_still_available()
    {
        // The icon chooses its image randomly, so repeat the test.
        for (var round = 0; round < 20; round++)
        {
            var icon = new StageObject("Way in", page).Add<TestPackIcon>();
            icon.SetPacks(TentPackId, RosePackId);
            icon.SetPacks(RosePackId);
            Step(150);
            Assert.Equal(RosePackId, icon.Shown);
        }
    }

    sealed class TestPackIcon() : PackIconController(maxStaticPacks: 1)
    {
        public int Shown => currentPackId;

        public void SetPacks(params int[] packs) => StartIconImageChange(packs.ToDictionary(static pack => pack, static pack => $"{pack}"));
    }

    [Fact]
    public void Item_obtained_elsewhere_is_not_sold_again()
    {
        var thing = Pack(TentPackId).assetDataInfos[0].assetId;
        Game.GetModel<UnlockedItemModel>().UnlockItem("Decor", thing);
        Restart();
        Assert.True(Pack(TentPackId).assetDataInfos[0].get);
        Rooms.BuyPackageItemRefreshStoreData(TentPackId, thing);
        Assert.Equal(Diamonds, Progress.Diamond.Value);
    }

    [Fact]
    public void Pack_is_unlocked_only_by_videos_watched_to_the_end()
    {
        Video(CafePackId, isSeen: true);
        Video(CafePackId, isSeen: false);
        Video(TentPackId, isSeen: true);
        Restart();
        Assert.Equal(new StoreGetAdsPackProgressDataInfo(3, 1), Game.SendQuery(new DressUpStoreGetAdsPackProgressQuery(CafePackId)));
        Video(CafePackId, isSeen: true);
        Assert.False(Pack(CafePackId).get);
        Video(CafePackId, isSeen: true);
        Video(CafePackId, isSeen: true);
        Restart();
        Assert.True(Pack(CafePackId).assetDataInfos.TrueForAll(static piece => piece.get));
    }

    [Fact]
    public void Buying_without_enough_diamonds_offers_more_and_keeps_the_popup_open()
    {
        Progress.Diamond.Value = 10;
        var question = PopupFactory.CreateAndPopup<PopUpDecorBuyPackPreviewController>();
        question.SetPopTypeAndPackId(TentPackId, "Store_Divination", move: false);
        Game.SendCommand(new StoreBuyCommand(TentPackId));
        var popups = Game.GetSystem<PopupSystem>();
        Assert.IsType<PopupIapStore>(popups.Top);
        Step(30);
        Assert.Equal("10", ((PopupIapStore)popups.Top!).diamondNum!.Value);
        Game.SendCommand(new PopupBackKeyCommand());
        Step(60);
        Assert.IsType<PopAdsDiamond>(popups.Top);
        Game.SendCommand(new PopupBackKeyCommand());
        Step(60);
        Assert.Same(question, popups.Top);
        Game.SendCommand(new StoreBuyCommand(TentPackId));
        Assert.IsType<PopAdsDiamond>(popups.Top);
        Assert.Equal((10, false), (Progress.Diamond.Value, Pack(TentPackId).get));
    }

    [Theory]
    [InlineData(TentPackId)]
    [InlineData(CafePackId)]
    [InlineData(RosePackId)]
    public void Purchase_popup_is_high_enough_for_all_items_of_the_pack(int pack)
    {
        var question = PopupFactory.CreateAndPopup<PopUpDecorBuyPackPreviewController>();
        question.SetPopTypeAndPackId(pack, "Store_Divination", move: pack == RosePackId);
        Step(30);
        var list = question.decorPackPreviewScrollAdaptor!.Object;
        Assert.InRange(list.Get<ScrollView>()!.Content!.Size.Y - list.Size.Y, 0, 20);
    }

    [Theory]
    [InlineData("pack")]
    [InlineData("last piece")]
    [InlineData("last video")]
    public void Purchase_is_saved_completely_or_not_at_all_if_the_game_crashes(string purchase)
    {
        var outfits = Game.GetSystem<DressUpStyleStoreSystem>();
        var pieces = outfits.storeData.storeDataInfos[RosePackId].assetDataInfos;
        if (purchase == "last piece")
            foreach (var piece in pieces.SkipLast(1))
                outfits.BuyPackageItemRefreshStoreData(RosePackId, piece.assetId);
        Video(CafePackId, isSeen: true);
        Video(CafePackId, isSeen: true);
        CrashSimulator.AssertAllOrNothingSaved(() =>
        {
            if (purchase == "pack")
                Game.SendCommand(new StoreBuyCommand(RosePackId));
            else if (purchase == "last piece")
                outfits.BuyPackageItemRefreshStoreData(RosePackId, pieces[^1].assetId);
            else
                Video(CafePackId, isSeen: true);
        }, DescribeSavedProgress);
    }

    static string DescribeSavedProgress(string saveFolder)
    {
        var progress = File.ReadAllBytes(saveFolder + "game.dat").DeserializeToGameModelBinaryObject();
        var owned = File.ReadAllBytes(saveFolder + "unlocked_item.dat").DeserializeToUnlockedItemModelBinaryObject();
        var bought = File.ReadAllBytes(saveFolder + "stylestore.dat").DeserializeToStyleStoreBinaryObject();
        return $"{progress.Diamond} diamonds, {owned.UnlockedDressUpItem.Count} clothes, {owned.UnlockedHomeDecorItem.Count} things, "
            + $"packs {string.Join(' ', bought.unLockPacksId)}, "
            + $"pieces {bought.diamondPackBinaryObject.Sum(static pack => pack.unLockItemsAssetId.Count)}";
    }

    static StorePackageDataInfo Pack(int id) => Rooms.storeData.storeDataInfos[id];

    static void Video(int pack, bool isSeen) => Game.SendEvent(new RewardedVideoCloseEvent($"{pack}", isSeen, default));

    /// <summary>Removes all purchases from the player's saved progress.</summary>
    static void Forget()
    {
        (Purchases.unLockPacksId, Purchases.adsPackBinaryObject, Purchases.diamondPackBinaryObject) = ([], [], []);
        var owned = Game.GetModel<UnlockedItemModel>();
        foreach (var piece in Stores.SelectMany(static store => store.storeData.storeDataInfos.Values).SelectMany(static pack => pack.assetDataInfos))
        {
            owned.UnlockedHomeDecorItem.Remove(piece.assetId);
            owned.UnlockedDressUpItem.Remove(piece.assetId);
            owned.UnlockedGameCharacters.Remove((GameCharacterName)piece.assetId);
        }
        owned.Save();
        Game.GetModel<StyleStoreModel>().Save();
        Restart();
    }

    /// <summary>Loads the saved purchases, as at the start of the game.</summary>
    static void Restart()
    {
        foreach (var store in Stores)
            store.CachingStoreData();
    }

    static StyleStoreSystem[] Stores => [Game.GetSystem<DressUpStyleStoreSystem>(), Rooms];

    static void Step(int frames)
    {
        for (var i = 0; i < frames; i++)
            Stage.Step(.02);
    }
}
