using Casolet.Config;
using Casolet.Engine;
using Casolet.Platform;
using Casolet.State;

namespace Casolet.Progression;

public readonly record struct ClaimFreeAwardEvent(int PackageId);

/// <summary>Gives free diamonds: the first time each day just so, then for a video each, as often as the package allows.</summary>
public sealed class IapStoreSystem : AbstractSystem
{
    /// <summary>Waits for its video.</summary>
    int freePackageId;
    IDisposable? listener;

    /// <summary>Where the store was opened from, for analytics: 1 the style store, 2 a counter, 3 a counter there, 4 its button.</summary>
    public int EnterSource { get; set; }

    IapStoreModel Model => this.GetModel<IapStoreModel>();

    public static IapStoreTemplate? GetPackage(int packageId) => IapStoreTemplateByte.Instance?.Tem($"{packageId}");

    protected override void OnInit() => listener = this.RegisterEvent<RewardedVideoCloseEvent>(OnRewardedVideoCloseEvent);

    protected override void OnReset() => listener?.Dispose();

    public void BuyPackage(int packageId)
    {
        var claimed = Model.GetClaimFreeCount();
        if (GetPackage(packageId) is not { } package || claimed >= package.freeCount)
            return;
        if (claimed == 0)
        {
            ClaimFreeDiamond(packageId, isAd: false);
            return;
        }
        freePackageId = packageId;
        this.SendCommand(new RewardedVideoPlayCommand(RewardedVideoSource.FreeDiamond));
    }

    public void ClaimFreeDiamond(int packageId, bool isAd)
    {
        if (GetPackage(packageId) is not { } package)
            return;
        using (ArchiveManager.SaveAsOne())
        {
            Model.ClaimFreeAward();
            this.SendCommand(new PopupShowGetItemListCommand([GetItemData.Diamonds(package.RechargeAward)]));
        }
        this.SendEvent(new ClaimFreeAwardEvent(packageId));
        this.Report(GetResourceBvEvent.Of(RewardResourceType.Currency, package.RechargeAward, this.GetModel<GameModel>().Diamond,
            isAd ? RewardResourceSource.AdShopDiamond : RewardResourceSource.ShopFreeDiamond));
    }

    void OnRewardedVideoCloseEvent(RewardedVideoCloseEvent e)
    {
        if (e.IsFullyPlayed && e.IsFor(RewardedVideoSource.FreeDiamond))
            ClaimFreeDiamond(freePackageId, isAd: true);
    }
}
