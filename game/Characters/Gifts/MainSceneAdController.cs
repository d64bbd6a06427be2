using Casolet.Platform;
using Casolet.Progression;
using Casolet.Ui;

namespace Casolet.Characters;

/// <summary>A balloon that flies over the house. A tap on it plays a rewarded video, after which the player gets a gift.</summary>
public sealed class MainSceneAdController : BaseStagehandBehaviourController
{
    public StageObject? mParticlePrarent;

    /// <param name="path">Object whose children are the points of the path.</param>
    public void FlyAlong(StageObject path)
    {
        Object.Position = path.Children[0].Position;
        var mPathFollower = Object.Get<PathFollower>()!;
        mPathFollower.mOnPathCompleteAction = _ =>
        {
            this.SendCommand(new MainSceneAdFinishedCommand());
            Object.Destroy();
        };
        mPathFollower.SetPath([.. path.Children.Skip(1).Select(static point => new PathInfo(point.Position))]);
    }

    protected override void Created()
    {
        this.RegisterEvent<Collider2dDownEvent>(e => { if (e.stageObject == Object) PlayRewardedVideo(); }).DisposeWith(this);
        this.RegisterEvent<RewardedVideoCloseEvent>(e => { if (e.IsFullyPlayed && e.IsFor(RewardedVideoSource.MainAd)) Unpack(); }).DisposeWith(this);
        ParticleUtil.PlayParticle(
            "Particles/NonUI/Main/Gfx_Main_RvBubble.blueprint", mParticlePrarent ?? Object, true, default, 1, "MainScene", 1001);
    }

    void PlayRewardedVideo()
    {
        SoundManager.ExecuteEvent("SFX_Common_UI_Button");
        this.SendCommand(new RewardedVideoPlayCommand(RewardedVideoSource.MainAd));
    }

    void Unpack()
    {
        if (this.SendQuery(new MainAdGetItemQuery()) is [var gift, ..])
        {
            this.Report(GetResourceBvEvent.Of(gift, RewardResourceSource.AdballoonReward));
            this.SendCommand(new PopupShowGetItemListCommand([gift]));
            this.GetSystem<MainAdSystem>().UpdateAdsAcquired();
        }
        Object.Destroy();
    }
}
