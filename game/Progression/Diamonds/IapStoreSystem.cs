using Casolet.Config;
using Casolet.Platform;
using Casolet.State;

namespace Casolet.Progression;

public readonly record struct ClaimFreeAwardEvent(int PackageId);

/// <summary>Gives the player free diamonds once a day, and more for watching videos.</summary>
public sealed class IapStoreSystem : AbstractSystem
{
    /// <summary>The package that is granted after the current rewarded video.</summary>
    int freePackageId;

    /// <summary>
    /// Where the player opened the diamond store, for analytics: 1 style store, 2 diamond counter, 3 diamond counter in the style store, 4 main page.
    /// </summary>
    public int EnterSource { get; set; }

    IapStoreModel Model => this.GetModel<IapStoreModel>();

    public static IapStoreTemplate? GetPackage(int packageId) => IapStoreTemplateByte.Instance?.Tem($"{packageId}");

    protected override void OnInit() => this.RegisterEvent<RewardedVideoCloseEvent>(OnRewardedVideoCloseEvent);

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
        using (ArchiveManager.BeginCombinedSave())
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
