using Casolet.State;
using Casolet.Ui;

namespace Casolet.Progression;

/// <summary>The diamond store, in which the player can claim free diamonds several times a day.</summary>
public sealed class PopupIapStore : BasePopup
{
    /// <summary>Space for a banner above the diamond offers, in canvas units.</summary>
    const float BannerHeight = 150;

    public StageObject? backBtn;
    public StageObject? layoutGroup;
    public Text? diamondNum;

    protected override void Start()
    {
        layoutGroup?.OffsetMax -= new Vector2(0, BannerHeight);
        backBtn?.OnUpOnceClick((_, _) => Close(CloseSound));
        this.RegisterEvent<RefreshCoinNumEvent>(_ => RefreshDiamondCount()).DisposeWith(this);
        RefreshDiamondCount();
    }

    // This popup opens and closes without an animation.
    protected override IEnumerator ShowWindowByAnimation() => NoAnimation();

    protected override IEnumerator HideWindowByAnimation() => NoAnimation();

    void RefreshDiamondCount() => diamondNum?.Value = $"{this.GetModel<GameModel>().Diamond.Value}";
}
