using Casolet.Core;
using Casolet.Engine;
using Casolet.Game.Tests.Content;
using Casolet.Game.Tests.State;
using Casolet.Platform;
using Casolet.Progression;
using Casolet.State;
using Casolet.Store;
using Casolet.Ui;
using Xunit;

namespace Casolet.Game.Tests.Store;

/// <summary>Tests the store with the game's real packs.</summary>
public sealed class StyleStoreTests : IClassFixture<PackedHome>, IDisposable
{
    const int Tent = 301, Cafe = 302, Rose = 401, Diamonds = 10000;

    readonly StageObject page = new StageObject("Canvas").MakeRect();

    public StyleStoreTests(PackedHome home)
    {
        _ = home;
        page.Size = new(1080, 1920);
        page.Add<Canvas>();
        new StageObject("PopupUI", page).MakeRect().Fill();
        Forget();
        Progress.Diamond.Value = Diamonds;
        Progress.Save();
    }

    static Architecture Game => Architecture.Current;

    static GameModel Progress => Game.GetModel<GameModel>();

    static StyleStoreBinaryObject Bought => Game.GetModel<StyleStoreModel>().SerializerData;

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
    [InlineData(.95f, 100, 0, "100 95 -5.000001%")]
    [InlineData(1f, 100, 0, "100 100 0%")]
    public void The_price_is_single_and_halves_are_rounded_up(float discount, int price, int spent, string expected)
    {
        Rooms.storeData.storeDataInfos[999] = new() { getType = PackKind.Diamonds, discount = discount, price = price, currentCostCount = spent };
        var shown = Game.SendQuery(new StyleStorePackGetDiamondAndDiscountQuery(999));
        Assert.Equal(expected, $"{shown.diamondText} {shown.currentDiamondText} {shown.discountText}");
    }

    [Fact]
    public void Packs_reach_the_bottom_of_a_window_that_grows_while_the_store_is_open()
    {
        PopUpStyleStorePacksController.Open(new(isDressUp: true, 0));
        Step(120);
        var packs = Engine.Pages.GetAll<DressUpStyleStoreScrollAdaptor>().Single().Object;
        foreach (var height in (int[])[2300, 1920])
        {
            GameScreen.Resize(1080, height);
            Step(2);
            Assert.Equal(page.Rect.Y, page.ToLocal(packs.ToWorld(new(packs.Rect.Min, 0))).Y, 1f);
        }
    }

    [Fact]
    public void A_drag_on_a_price_moves_the_pieces_and_not_the_packs_behind_them()
    {
        PopUpStyleStorePacksController.Open(new(isDressUp: false, 0));
        Step(30);
        var preview = PopupFactory.CreateAndPopup<PopUpDecorPackPreviewController>();
        preview.SetPopTypeAndPackId(Tent, "Store_Divination", needPrice: true);
        Step(30);
        var prices = preview.Object.GetAllBelow<SmallDiamondBuyController>();
        Assert.NotEmpty(prices);
        Assert.All(prices, price => Assert.Same(preview.scrollRectHasPrice, price.dragScrollRect!.scrollRect));
    }

    [Fact]
    public void A_piece_then_the_rest_cost_what_was_shown_and_nothing_is_paid_for_twice()
    {
        var pack = Pack(Tent);
        var piece = pack.assetDataInfos[0];
        Rooms.BuyPackageItemRefreshStoreData(Tent, piece.assetId);
        Rooms.BuyPackageItemRefreshStoreData(Tent, piece.assetId);
        Assert.Equal(Diamonds - piece.diamondCost, Progress.Diamond.Value);

        var shown = int.Parse(Game.SendQuery(new StyleStorePackGetDiamondAndDiscountQuery(Tent)).currentDiamondText!);
        Game.SendCommand(new StoreBuyCommand(Tent));
        Game.SendCommand(new StoreBuyCommand(Tent));
        Assert.Equal(Diamonds - piece.diamondCost - shown, Progress.Diamond.Value);
        Assert.All(pack.assetDataInfos, static piece => Assert.True(Game.GetModel<UnlockedItemModel>().IsUnlock("Decor", piece.assetId)));
        // The pack also contains a cat.
        Assert.True(Game.GetModel<UnlockedItemModel>().IsUnlock("Character", (int)GameCharacterName.Pet_Divin_Cat));

        Restart();
        Assert.True(Pack(Tent) is { get: true } owned && owned.currentCostCount == owned.price);
        Assert.Equal(Tent, Game.SendQuery(new DecorStyleStorePackIdQuery()).Cast<StoreScrollItemDataInfo>().Last().packId);
    }

    [Fact]
    public void A_pack_is_the_players_once_every_piece_is_also_the_free_one()
    {
        var pack = Pack(Tent);
        pack.price -= pack.assetDataInfos[^1].diamondCost;
        pack.assetDataInfos[^1].diamondCost = 0;
        foreach (var piece in pack.assetDataInfos)
        {
            Assert.False(pack.get);
            Rooms.BuyPackageItemRefreshStoreData(Tent, piece.assetId);
        }
        Assert.True(pack.get);
        Assert.Contains(Tent, Bought.unLockPacksId);
    }

    [Fact]
    public void The_way_in_leads_to_a_pack_that_can_still_be_had()
    {
        // The icon starts with a random pack.
        for (var round = 0; round < 20; round++)
        {
            var icon = new StageObject("Way in", page).Add<WayIn>();
            icon.Offer(Tent, Rose);
            icon.Offer(Rose);
            Step(150);
            Assert.Equal(Rose, icon.Shown);
        }
    }

    sealed class WayIn() : PackIconController(mostAtRest: 1)
    {
        public int Shown => currentPackId;

        public void Offer(params int[] packs) => StartIconImageChange(packs.ToDictionary(static pack => pack, static pack => $"{pack}"));
    }

    [Fact]
    public void What_came_another_way_isnt_sold_again()
    {
        var thing = Pack(Tent).assetDataInfos[0].assetId;
        Game.GetModel<UnlockedItemModel>().UnlockItem("Decor", thing);
        Restart();
        Assert.True(Pack(Tent).assetDataInfos[0].get);
        Rooms.BuyPackageItemRefreshStoreData(Tent, thing);
        Assert.Equal(Diamonds, Progress.Diamond.Value);
    }

    [Fact]
    public void Only_videos_seen_to_their_end_bring_a_pack()
    {
        Video(Cafe, isSeen: true);
        Video(Cafe, isSeen: false);
        Video(Tent, isSeen: true);
        Restart();
        Assert.Equal(new StoreGetAdsPackProgressDataInfo(3, 1), Game.SendQuery(new DressUpStoreGetAdsPackProgressQuery(Cafe)));
        Video(Cafe, isSeen: true);
        Assert.False(Pack(Cafe).get);
        Video(Cafe, isSeen: true);
        Video(Cafe, isSeen: true);
        Restart();
        Assert.True(Pack(Cafe).assetDataInfos.TrueForAll(static piece => piece.get));
    }

    [Fact]
    public void Too_few_diamonds_lead_to_more_and_leave_the_question_open()
    {
        Progress.Diamond.Value = 10;
        var question = PopupFactory.CreateAndPopup<PopUpDecorBuyPackPreviewController>();
        question.SetPopTypeAndPackId(Tent, "Store_Divination", move: false);
        Game.SendCommand(new StoreBuyCommand(Tent));
        var popups = Game.GetSystem<PopupSystem>();
        Assert.IsType<PopupIapStore>(popups.Top);
        Step(30);
        Game.SendCommand(new PopupBackKeyCommand());
        Step(60);
        Assert.IsType<PopAdsDiamond>(popups.Top);
        Game.SendCommand(new PopupBackKeyCommand());
        Step(60);
        Assert.Same(question, popups.Top);
        Game.SendCommand(new StoreBuyCommand(Tent));
        Assert.IsType<PopAdsDiamond>(popups.Top);
        Assert.Equal((10, false), (Progress.Diamond.Value, Pack(Tent).get));
    }

    [Theory]
    [InlineData(Tent)]
    [InlineData(Cafe)]
    [InlineData(Rose)]
    public void The_question_is_as_high_as_its_pack_needs(int pack)
    {
        var question = PopupFactory.CreateAndPopup<PopUpDecorBuyPackPreviewController>();
        question.SetPopTypeAndPackId(pack, "Store_Divination", move: pack == Rose);
        Step(30);
        var list = question.decorPackPreviewScrollAdaptor!.Object;
        Assert.InRange(list.Get<ScrollView>()!.Content!.Size.Y - list.Size.Y, 0, 20);
    }

    [Theory]
    [InlineData("pack")]
    [InlineData("last piece")]
    [InlineData("last video")]
    public void A_purchase_that_is_cut_short_anywhere_is_whole_or_never_was(string purchase)
    {
        var outfits = Game.GetSystem<DressUpStyleStoreSystem>();
        var pieces = outfits.storeData.storeDataInfos[Rose].assetDataInfos;
        if (purchase == "last piece")
            foreach (var piece in pieces.SkipLast(1))
                outfits.BuyPackageItemRefreshStoreData(Rose, piece.assetId);
        Video(Cafe, isSeen: true);
        Video(Cafe, isSeen: true);
        CutSaves.AssertWhole(() =>
        {
            if (purchase == "pack")
                Game.SendCommand(new StoreBuyCommand(Rose));
            else if (purchase == "last piece")
                outfits.BuyPackageItemRefreshStoreData(Rose, pieces[^1].assetId);
            else
                Video(Cafe, isSeen: true);
        }, Describe);
    }

    static string Describe(string saves)
    {
        var progress = File.ReadAllBytes(saves + "game.dat").DeserializeToGameModelBinaryObject();
        var owned = File.ReadAllBytes(saves + "unlocked_item.dat").DeserializeToUnlockedItemModelBinaryObject();
        var bought = File.ReadAllBytes(saves + "stylestore.dat").DeserializeToStyleStoreBinaryObject();
        return $"{progress.Diamond} diamonds, {owned.UnlockedDressUpItem.Count} clothes, {owned.UnlockedHomeDecorItem.Count} things, "
            + $"packs {string.Join(' ', bought.unLockPacksId)}, "
            + $"pieces {bought.diamondPackBinaryObject.Sum(static pack => pack.unLockItemsAssetId.Count)}";
    }

    static StorePackageDataInfo Pack(int id) => Rooms.storeData.storeDataInfos[id];

    static void Video(int pack, bool isSeen) => Game.SendEvent(new RewardedVideoCloseEvent($"{pack}", isSeen, default));

    /// <summary>Removes all purchases.</summary>
    static void Forget()
    {
        (Bought.unLockPacksId, Bought.adsPackBinaryObject, Bought.diamondPackBinaryObject) = ([], [], []);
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

    /// <summary>Lets the stores load the saved purchases, like at a start of the game.</summary>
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
