using Casolet.Engine;
using Casolet.Platform;
using Casolet.Progression;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.Store;

/// <summary>
/// One of the two stores: its packs, and the ways in which they are bought. Diamonds, pieces and what is noted of the pack are saved
/// in one step, so that a purchase is whole or hasn't happened.
/// </summary>
public abstract class StyleStoreSystem : AbstractSystem
{
    const int FromStyleStore = 1;

    IDisposable? video;

    /// <summary>What each piece that is sold for diamonds costs.</summary>
    public Dictionary<int, int> assetIdAndConst { get; protected set; } = [];
    public StoreData storeData { get; protected set; } = new();

    /// <summary>The packs that can still be had.</summary>
    public List<IconImageDataInfo> pubIconPathData { get; protected set; } = [];

    /// <summary>Nobody has looked at the store since the start.</summary>
    public bool showRed { get; set; }

    /// <summary>The player has been led to the diamond store once. It is one for both stores.</summary>
    public static bool popDiamondStore { get; private set; }

    protected override void OnInit()
    {
        showRed = true;
        CachingStoreData();
        video = this.RegisterEvent<RewardedVideoCloseEvent>(Count);
    }

    protected override void OnReset()
    {
        popDiamondStore = false;
        video?.Dispose();
    }

    public abstract void CachingStoreData();

    /// <summary>What rewards call a piece of this store.</summary>
    public abstract string GetAssetType();

    public abstract void RefreshIconPathData();

    public bool ShowStyleStoreRed() => showRed;

    /// <summary>Buys all of a pack that the player hasn't got yet.</summary>
    public virtual void BuyPackageRefreshStoreData(int packageId)
    {
        Tell(7, packageId);
        if (FindOpen(packageId, PackKind.Diamonds) is not { } pack)
            return;
        var cost = pack.Cost;
        if (AsksForDiamonds(cost) || pack.assetDataInfos.Count == 0)
            return;
        using (ArchiveManager.SaveAsOne())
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
        ShowOnePackLess();
        Tell(8, packageId, cost);
    }

    /// <summary>Buys one piece of a pack. The last one brings the pack.</summary>
    public virtual void BuyPackageItemRefreshStoreData(int packageId, int assetId)
    {
        Tell(5, packageId);
        if (FindOpen(packageId, PackKind.Diamonds) is not { assetDataInfos.Count: > 0 } pack)
            return;
        using (ArchiveManager.SaveAsOne())
        {
            if (pack.assetDataInfos.Find(piece => piece.assetId == assetId && !piece.get) is { } piece && !AsksForDiamonds(piece.diamondCost))
                Buy(packageId, pack, piece);
            this.SendEvent(new PackBuyBtnPrice(packageId));
            if (!pack.assetDataInfos.TrueForAll(static piece => piece.get))
                return;
            pack.get = true;
            this.SendEvent(new GetDonePack(packageId));
            this.SendCommand(new UnlockPackCommand(packageId));
        }
        ShowOnePackLess();
    }

    /// <summary>A video was seen for the pack. The last one brings it.</summary>
    public virtual void AdsTimesAddRefreshStoreData(int packageId)
    {
        if (FindOpen(packageId, PackKind.Videos) is not { } pack)
            return;
        pack.currentCostCount++;
        Tell(9, packageId);
        if (pack.currentCostCount < pack.price || pack.assetDataInfos.Count == 0)
        {
            this.SendCommand(new AddAsdPackTimesCommand(packageId, pack.currentCostCount));
            return;
        }
        using (ArchiveManager.SaveAsOne())
        {
            pack.get = true;
            this.SendEvent(new GetDonePack(packageId));
            Give(pack.assetDataInfos.FindAll(static piece => !piece.get), RewardResourceSource.AdShopSuit);
            this.SendCommand(new UnlockPackCommand(packageId));
        }
        ShowOnePackLess();
        Tell(10, packageId);
    }

    // Not the button that asked for it: its list may have moved on by now.
    void Count(RewardedVideoCloseEvent e)
    {
        if (e.IsFullyPlayed && int.TryParse(e.Source, out var packageId))
            AdsTimesAddRefreshStoreData(packageId);
    }

    void Buy(int packageId, StorePackageDataInfo pack, AssetDataInfo piece)
    {
        piece.get = true;
        Pay(piece.diamondCost, RewardResourceSource.ShopBuyItem);
        pack.currentCostCount += piece.diamondCost;
        Give([piece], RewardResourceSource.ShopBuyItem);
        this.SendCommand(new UnlockPackItemCommand(packageId, piece.assetId));
        Tell(6, packageId, piece.diamondCost);
    }

    StorePackageDataInfo? FindOpen(int packageId, int getType) =>
        storeData.storeDataInfos.GetValueOrDefault(packageId) is { get: false } pack && pack.getType == getType ? pack : null;

    void Pay(int cost, RewardResourceSource use)
    {
        this.SendCommand(new DiamondSubCommand(cost));
        this.Report(UseResourceBvEvent.Of(RewardResourceType.Currency, cost, this.GetModel<GameModel>().Diamond, use));
    }

    void Give(List<AssetDataInfo> pieces, RewardResourceSource source)
    {
        var rewards = pieces.ConvertAll(piece => new GetItemData("", piece.assetId, piece.belongTab, GetAssetType(), 0, 0));
        this.SendCommand(new PopupShowGetItemListCommand(rewards));
        foreach (var reward in rewards)
        {
            this.Report(GetResourceBvEvent.Of(reward, source, reward.BelongTab == DecorTabs.Pets));
            this.SendEvent(new AssetIdStateChange(reward.AssetId));
        }
    }

    void ShowOnePackLess()
    {
        RefreshIconPathData();
        this.SendEvent(new RefreshStyleStoreIconData());
        this.SendCommand(new RefreshMainSceneIconDataCommand());
    }

    /// <summary>Leads a player who has too few to where there are more. What was asked before stays open behind it.</summary>
    bool AsksForDiamonds(int price)
    {
        if (HasDiamonds(price))
            return false;
        if (popDiamondStore)
        {
            PopupFactory.CreateAndPopup<PopAdsDiamond>();
            return true;
        }
        popDiamondStore = true;
        this.GetSystem<IapStoreSystem>().EnterSource = FromStyleStore;
        // A frame later, the diamond store isn't behind the next window any more.
        PopupFactory.CreateAndPopup<PopupIapStore>().OnCloseCallBack = () => Engine.Timer.NextFrame(() =>
        {
            if (!HasDiamonds(price) && !this.GetSystem<GameSystem>().IsLoading)
                PopupFactory.CreateAndPopup<PopAdsDiamond>();
        });
        return true;
    }

    bool HasDiamonds(int price) => this.GetModel<GameModel>().Diamond >= price;

    void Tell(int behaviour, int packageId, int? cost = null) => this.Report(new StyleStoreBvEvent(behaviour, packageId, $"{cost}"));
}
