using Casolet.Widgets;

namespace Casolet.Progression;

/// <summary>
/// A package of free diamonds, with a button to claim it or to watch a rewarded video for it. When neither is possible, shows a countdown to the next
/// day.
/// </summary>
public sealed class PackageItem : BaseStagehandBehaviourController
{
    const string Atlas = "Atlas/Store/Store_UI.dyn";

    public DynamicTextureHolder? packageImage;
    public Text? diamondNum;
    public StageObject? purchaseBtn;

    /// <summary>The button to watch a video and receive free diamonds.</summary>
    public StageObject? adBtn;
    public StageObject? cdLayer;

    /// <summary>Shows the time until the player can claim free diamonds again.</summary>
    public StageObject? timeLayer;
    public Text? cdTime;

    /// <summary>A label that says that the package is free.</summary>
    public StageObject? freeTime;
    public int packageId;

    protected override void Start()
    {
        foreach (var button in (StageObject?[])[purchaseBtn, adBtn])
            button?.OnUpOnceClick((_, _) => this.GetSystem<IapStoreSystem>().BuyPackage(packageId));
        this.RegisterEvent<ClaimFreeAwardEvent>(e =>
        {
            if (e.PackageId == packageId)
                RefreshFreeClaims();
        }).DisposeWith(this);
        this.RegisterEvent<RefreshFreeAwardEvent>(_ => RefreshFreeClaims()).DisposeWith(this);
        this.RegisterEvent<SecondRefreshEvent>(_ => RefreshCountdown()).DisposeWith(this);
        Show();
    }

    void Show()
    {
        if (IapStoreSystem.GetPackage(packageId) is not { } package)
            return;
        packageImage?.LoadDynamicTexture(Atlas, package.image, autoSetNativeSize: true);
        if (diamondNum.Exists() && package.RechargeAward != 0)
            diamondNum.Value = $"X{package.RechargeAward}";
        purchaseBtn?.SetActive(true);
        cdLayer?.SetActive(true);
        RefreshFreeClaims();
    }

    void RefreshFreeClaims()
    {
        if (IapStoreSystem.GetPackage(packageId) is not { freeCount: > 0 and var most })
            return;
        var claimed = Math.Min(this.GetModel<IapStoreModel>().GetClaimFreeCount(), most);
        purchaseBtn?.SetActive(claimed == 0);
        freeTime?.SetActive(claimed == 0);
        adBtn?.SetActive(claimed > 0 && claimed < most);
        timeLayer?.SetActive(claimed == most);
        RefreshCountdown();
    }

    void RefreshCountdown()
    {
        if (cdTime.Exists() && timeLayer is { IsActive: true })
            cdTime.Value = TimeUtil.FormatHours(this.GetSystem<ScheduleSystem>().GetNextRefreshDaySeconds());
    }
}
