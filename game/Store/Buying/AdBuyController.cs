using Casolet.Platform;
using Casolet.Progression;

namespace Casolet.Store;

/// <summary>Button for a pack that the player earns by watching videos. Plays a video, and shows how many have been watched.</summary>
public sealed class AdBuyController : StoreCellWidget
{
    const float Pause = .1f;

    public Image? progressBar;
    public Text? progressText;

    int packId;
    bool addClick;

    protected override void Enabled() => this.RegisterEvent<RewardedVideoCloseEvent>(OnRewardedVideoCloseEvent).DisposeWhenDisabled(this);

    public void RefreshUI(int pack)
    {
        packId = pack;
        RefreshProgressUI();
        if (!addClick)
            Object.OnUpOnceExtensionClick((_, _) => Play());
        addClick = true;
        ForwardDragsToList();
    }

    public void RefreshProgressUI()
    {
        var (need, seen) = GetAdsPackProgressDataInfo();
        progressBar?.FillAmount = need == 0 ? 0 : (float)seen / need;
        progressText?.Value = $"{seen}/{need}";
    }

    public StoreGetAdsPackProgressDataInfo GetAdsPackProgressDataInfo() => this.SendQuery(new DressUpStoreGetAdsPackProgressQuery(packId));

    void Play()
    {
        var isForClothes = this.SendQuery(new PackIsDressUpStylePackBoolQuery(packId));
        var source = isForClothes ? RewardedVideoSource.DressUpStoreAds : RewardedVideoSource.DecorStoreAds;
        this.SendCommand(new RewardedVideoPlayCommand(source, $"{packId}"));
    }

    // The number of watched videos is already updated, because StyleStoreSystem gets this event first.
    void OnRewardedVideoCloseEvent(RewardedVideoCloseEvent e)
    {
        if (!e.IsFullyPlayed || e.Source != $"{packId}")
            return;
        RefreshProgressUI();
        TweenkitUtil.DelayCall(Pause, () =>
        {
            if (this.Exists())
                ParticleUtil.PlayParticle("Particles/UI/Gfx_SuitStore_Button.blueprint", Object, sortingLayerName: "PopupUI", sortingOrder: 1);
        });
    }
}
