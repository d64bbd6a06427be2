using Casolet.Platform;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.Progression;

/// <summary>The window with the seven sign-in rewards. The player can claim one each day, or two by watching a rewarded video.</summary>
public sealed class PopupDailySignRewardController : BasePopup
{
    /// <summary>The rewards, sorted by day.</summary>
    public List<PopupDailySignItemController> mItems = [];
    public StageObject? mClaimBtn;

    /// <summary>The button that plays a rewarded video, and then claims two rewards.</summary>
    public StageObject? mClaimRvBtn;
    public StageObject? mTomorrowTip;

    protected override void Enabled() => this.RegisterEvent<RewardedVideoCloseEvent>(OnRewardedVideoCloseEvent).DisposeWhenDisabled(this);

    protected override void OnBeginShow()
    {
        SoundManager.ExecuteEvent("BGM_P001Home");
        var gifts = this.SendQuery(new SignInRewardsQuery());
        for (var i = 0; i < Math.Min(mItems.Count, gifts.Count); i++)
            mItems[i].Init(i + 1, gifts[i]);
        RefreshButtons();
        mClaimBtn?.OnUpOnceClick((_, _) => Claim(isRv: false));
        mClaimRvBtn?.OnUpOnceClick((_, _) => this.SendCommand(new RewardedVideoPlayCommand(RewardedVideoSource.DailySign)));
        EffectUtil.PlayBreathAction(mClaimRvBtn);
    }

    protected override void OnHideComplete()
    {
        base.OnHideComplete();
        EffectUtil.StopBreathAction(mClaimRvBtn);
        this.SendEvent<ResumeSceneMusicEvent>();
    }

    public override void DialogButtonDisable()
    {
        base.DialogButtonDisable();
        mClaimBtn?.EventTriggerListenerEnable(false);
        mClaimRvBtn?.EventTriggerListenerEnable(false);
    }

    void RefreshButtons()
    {
        var run = this.GetSystem<GameSystem>();
        var canClaim = !run.HasGetTodaySignReward;
        // If only one reward is left, hide the button that claims two rewards.
        var isLast = this.GetModel<GameModel>().SignDays == GameSystem.SignInDays - 1;
        mClaimBtn?.SetActive(canClaim);
        mClaimRvBtn?.SetActive(canClaim && !isLast);
        mTomorrowTip?.SetActive(!canClaim);
        if (isLast && mClaimBtn.Exists())
            mClaimBtn.LocalPosition = mClaimBtn.LocalPosition with { X = 0 };
    }

    void Claim(bool isRv)
    {
        DialogButtonDisable();
        this.SendCommand(new DailySignRewardSetClaimCommand(isRv));
        Close(CloseSound);
    }

    void OnRewardedVideoCloseEvent(RewardedVideoCloseEvent e)
    {
        if (!e.IsFor(RewardedVideoSource.DailySign))
            return;
        if (e.IsFullyPlayed)
            Claim(isRv: true);
        else
            EffectUtil.PlayBreathAction(mClaimRvBtn);
    }
}
