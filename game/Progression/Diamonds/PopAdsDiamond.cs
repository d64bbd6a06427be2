/*
 * Grants diamonds when a video started for this window closes after playing to its end. The button
 * only sends the play command; the grant waits for the close event, which is heard only while the
 * window is enabled. A delayed routine starts the pulse animation once the window has opened.
 */
using Casolet.Platform;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.Progression;

/// <summary>
/// A window that offers diamonds for watching a rewarded video. It opens if the player can't afford a purchase, and stays open for further videos.
/// </summary>
public sealed class PopAdsDiamond : BasePopup
{
    const int Diamonds = 50;
    const float PulseDelaySeconds = .3f;

    public StageObject? adsBtn;
    public ElasticScaleAnimation? breatheAnim;

    Routine? stepwork;

    protected override void Enabled()
    {
        this.RegisterEvent<RewardedVideoCloseEvent>(OnRewardedVideoCloseEvent).DisposeWhenDisabled(this);
        AdsClick();
    }

    protected override void Disabled() => stepwork?.Stop();

    protected override void OnShowComplete()
    {
        base.OnShowComplete();
        // Stops an earlier routine first, so that showing again can't leave two waiting.
        stepwork?.Stop();
        stepwork = Run(Breathe());
    }

    void AdsClick() => adsBtn?.OnUpOnceClick((_, _) => this.SendCommand(new RewardedVideoPlayCommand(RewardedVideoSource.AdsDiamond)));

    void OnRewardedVideoCloseEvent(RewardedVideoCloseEvent e)
    {
        if (!e.IsFullyPlayed || !e.IsFor(RewardedVideoSource.AdsDiamond))
            return;
        // Granted before the report, which reads the player's diamond balance.
        this.SendCommand(new PopupShowGetItemListCommand([GetItemData.Diamonds(Diamonds)]));
        this.Report(GetResourceBvEvent.Of(
            RewardResourceType.Currency, Diamonds, this.GetModel<GameModel>().Diamond, RewardResourceSource.AdPopDiamond));
    }

    IEnumerator Breathe()
    {
        yield return Wait.Seconds(PulseDelaySeconds);
        breatheAnim?.PlayElasticScale(true, null, false);
    }
}
