using Casolet.Assets;
using Casolet.Decor;
using Casolet.Platform;
using Casolet.Progression;
using Casolet.State;

namespace Casolet.App;

/// <summary>The welcome page, with the start button and a link to the privacy policy.</summary>
public sealed class P000Welcome : PBase
{
    const float PageChangeDelaySeconds = .5f;

    public StageObject? mGotoNextSceneBtn;
    public StageObject? mPrivacyPolicy;
    public StageObject? mClearDataButton;

    public override PageDescription Page { get; } = new(PageNumber.P000Welcome) { Interface = null, MusicEvent = "BGM_P001Home" };

    // This page needs no loading screen, because it is ready immediately.
    protected override bool HasLoadingScreen => false;

    // New players start with the dress-up page, all others with their home.
    bool IsNewPlayer => this.GetModel<GameModel>().BackMainSceneCount < 1;

    protected override IEnumerator SuperStart()
    {
        yield return base.SuperStart();
        mClearDataButton?.SetActive(false);
        this.GetSystem<UpgradeSystem>().CheckUpgrade();
        this.GetSystem<GameSystem>().LastGameNumber = PageNumber.P000Welcome;
        EffectUtil.PlayBreathAction(mGotoNextSceneBtn);
        mGotoNextSceneBtn?.OnUpOnceClick((_, _) => Begin());
        Run(Preload());
        mPrivacyPolicy?.OnUpOnceClick(static (_, _) => VTNative.Instance.OpenURL(NetworkSettings.Instance.privacyUrl, openInApp: true));
    }

    // Opens the asset bundles and loads the furniture of the player's home while this page is shown, so that the next page opens faster.
    IEnumerator Preload()
    {
        if (AddressableHelper.MainManifest is { } manifest)
            yield return Coroutines.Run(AssetBundleUtility.PreloadAll(manifest));
        if (IsNewPlayer)
            yield break;
        var preloading = this.GetSystem<RoomPreloadSystem>();
        yield return preloading.Load(this.GetModel<DecorModel>().GetAllRoomData().Values);
        yield return Uploads.UploadAhead([.. preloading.Textures]);
    }

    void Begin()
    {
        this.SendEvent<CoverMaskShowEvent>();
        Object.DelayAction(PageChangeDelaySeconds, () =>
        {
            var isFirst = IsNewPlayer;
            this.GetSystem<GameSystem>().IsFirstLaunchDressUp = isFirst;
            LoadingScene.GotoScene($"{(isFirst ? PageNumber.P002DressUp : PageNumber.P001Main)}", enterSceneSource: EnterSceneSource.FirstLoading);
        });
    }
}
