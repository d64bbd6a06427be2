using Casolet.Platform;
using Casolet.Progression;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.Store;

/// <summary>Base class of the two stores, which sell packs of furniture and packs of clothes.</summary>
public abstract class StyleStoreSystem : AbstractSystem
{
    const int StyleStoreAnalyticsSource = 1;

    /// <summary>Diamond price of each item, by item ID.</summary>
    public Dictionary<int, int> assetIdAndConst { get; protected set; } = [];
    public StoreData storeData { get; protected set; } = new();

    /// <summary>Icons of the packs that the player doesn't own yet.</summary>
    public List<IconImageDataInfo> pubIconPathData { get; protected set; } = [];

    /// <summary>Whether the store has a red dot. True from the start of the game until the player opens the store.</summary>
    public bool showRed { get; set; }

    /// <summary>
    /// Whether the diamond store has already opened automatically because the player couldn't afford something. This happens only once per session.
    /// </summary>
    public static bool popDiamondStore { get; private set; }

    protected override void OnInit()
    {
        showRed = true;
        CachingStoreData();
        this.RegisterEvent<RewardedVideoCloseEvent>(Count);
    }

    protected override void OnReset() => popDiamondStore = false;

    public abstract void CachingStoreData();

    /// <summary>Asset type of the store's items in <see cref="GetItemData"/>: "Decor" or "Dress".</summary>
    public abstract string GetAssetType();

    public abstract void RefreshIconPathData();

    public bool ShowStyleStoreRed() => showRed;

    /// <summary>Buys all items of a pack that the player doesn't own yet.</summary>
    public virtual void BuyPackageRefreshStoreData(int packageId)
    {
        Tell(StyleStoreAction.PressBuyPack, packageId);
        if (FindUnownedPack(packageId, WayToObtain.Diamonds) is not { } pack)
            return;
        var cost = pack.Cost;
        if (OfferDiamondsIfTooFew(cost) || pack.assetDataInfos.Count == 0)
            return;
        using (ArchiveManager.BeginCombinedSave())
        {
            var pieces = pack.assetDataInfos.FindAll(static piece => !piece.get);
            pieces.ForEach(static piece => piece.get = true);
            pack.get = true;
            Pay(cost, RewardResourceSource.ShopBuySuit);
            this.SendEvent(new GetDonePack(packageId));
            Give(pieces, RewardResourceSource.ShopBuySuit);
            this.SendCommand(new UnlockPackCommand(packageId));
        }
        this.SendEvent(new PackPreviewClose());
        RefreshStoreIcons();
        Tell(StyleStoreAction.BuyPack, packageId, cost);
    }

    /// <summary>Buys one item of a pack. After buying the last missing item, the player owns the pack.</summary>
    public virtual void BuyPackageItemRefreshStoreData(int packageId, int assetId)
    {
        Tell(StyleStoreAction.PressBuyItem, packageId);
        if (FindUnownedPack(packageId, WayToObtain.Diamonds) is not { assetDataInfos.Count: > 0 } pack)
            return;
        using (ArchiveManager.BeginCombinedSave())
        {
            if (pack.assetDataInfos.Find(piece => piece.assetId == assetId && !piece.get) is { } piece && !OfferDiamondsIfTooFew(piece.diamondCost))
                Buy(packageId, pack, piece);
            this.SendEvent(new PackBuyBtnPrice(packageId));
            if (!pack.assetDataInfos.TrueForAll(static piece => piece.get))
                return;
            pack.get = true;
            this.SendEvent(new GetDonePack(packageId));
            this.SendCommand(new UnlockPackCommand(packageId));
        }
        RefreshStoreIcons();
    }

    /// <summary>Counts a video that the player has watched for a pack. After the last required video, the player gets the pack.</summary>
    public virtual void AdsTimesAddRefreshStoreData(int packageId)
    {
        if (FindUnownedPack(packageId, WayToObtain.VideoPack) is not { } pack)
            return;
        pack.currentCostCount++;
        Tell(StyleStoreAction.WatchVideo, packageId);
        if (pack.currentCostCount < pack.price || pack.assetDataInfos.Count == 0)
        {
            this.SendCommand(new AddAsdPackTimesCommand(packageId, pack.currentCostCount));
            return;
        }
        using (ArchiveManager.BeginCombinedSave())
        {
            pack.get = true;
            this.SendEvent(new GetDonePack(packageId));
            Give(pack.assetDataInfos.FindAll(static piece => !piece.get), RewardResourceSource.AdShopSuit);
            this.SendCommand(new UnlockPackCommand(packageId));
        }
        RefreshStoreIcons();
        Tell(StyleStoreAction.EarnPack, packageId);
    }

    // Counts a watched video for its pack. AdBuyController can't do this, because its list cell may show another pack when the video ends.
    void Count(RewardedVideoCloseEvent e)
    {
        if (e.IsFullyPlayed && int.TryParse(e.Source, out var packageId))
            AdsTimesAddRefreshStoreData(packageId);
    }

    void Buy(int packageId, StorePackageDataInfo pack, AssetDataInfo item)
    {
        item.get = true;
        Pay(item.diamondCost, RewardResourceSource.ShopBuyItem);
        pack.currentCostCount += item.diamondCost;
        Give([item], RewardResourceSource.ShopBuyItem);
        this.SendCommand(new UnlockPackItemCommand(packageId, item.assetId));
        Tell(StyleStoreAction.BuyItem, packageId, item.diamondCost);
    }

    StorePackageDataInfo? FindUnownedPack(int packageId, int getType) =>
        storeData.storeDataInfos.GetValueOrDefault(packageId) is { get: false } pack && pack.getType == getType ? pack : null;

    void Pay(int cost, RewardResourceSource use)
    {
        this.SendCommand(new DiamondSubCommand(cost));
        this.Report(UseResourceBvEvent.Of(RewardResourceType.Currency, cost, this.GetModel<GameModel>().Diamond, use));
    }

    void Give(List<AssetDataInfo> items, RewardResourceSource source)
    {
        var rewards = items.ConvertAll(piece => new GetItemData("", piece.assetId, piece.belongTab, GetAssetType(), 0, 0));
        this.SendCommand(new PopupShowGetItemListCommand(rewards));
        foreach (var reward in rewards)
        {
            this.Report(GetResourceBvEvent.Of(reward, source, reward.BelongTab == DecorTabs.Pets));
            this.SendEvent(new AssetIdStateChange(reward.AssetId));
        }
    }

    void RefreshStoreIcons()
    {
        RefreshIconPathData();
        this.SendEvent(new RefreshStyleStoreIconData());
        this.SendCommand(new RefreshMainSceneIconDataCommand());
    }

    /// <summary>
    /// If the player has fewer diamonds than the price, opens a popup with ways to get more and returns true. The popups below it stay
    /// open.
    /// </summary>
    bool OfferDiamondsIfTooFew(int price)
    {
        if (CanAfford(price))
            return false;
        if (popDiamondStore)
        {
            PopupFactory.CreateAndPopup<PopAdsDiamond>();
            return true;
        }
        popDiamondStore = true;
        this.GetSystem<IapStoreSystem>().EnterSource = StyleStoreAnalyticsSource;
        // Wait a frame, so that the diamond store is no longer in the stack of popups when the next popup opens.
        PopupFactory.CreateAndPopup<PopupIapStore>().OnCloseCallBack = () => Engine.Timer.RunInNextFrame(() =>
        {
            if (!CanAfford(price) && !this.GetSystem<GameSystem>().IsLoading)
                PopupFactory.CreateAndPopup<PopAdsDiamond>();
        });
        return true;
    }

    bool CanAfford(int price) => this.GetModel<GameModel>().Diamond >= price;

    void Tell(StyleStoreAction behaviour, int packageId, int? cost = null) =>
        this.Report(new StyleStoreBvEvent(behaviour, packageId, $"{cost}"));
}
