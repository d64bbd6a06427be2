using Casolet.Characters;
using Casolet.Progression;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.App;

/// <summary>The gift box on the main page. It shows a countdown until the player can open it.</summary>
public sealed class OnlineRewardBoxController : AbstractDataStagehandBehaviourController
{
    const string Opened = "1";

    public StageObject? mParticleParent;
    public Text? mOnlineBoxText;
    public StageObject? mTipGetBg;
    public StageObject? mTipTimeBg;
    public StageObject? mLight;
    public SimpleGiftBoxAnimation? mAnimation;

    bool mCanGetItem;
    StageObject? mParticle;

    protected override void Start()
    {
        this.GetSystem<MainOnlineSystem>().MainOnlineDeltaTime.RegisterAndCallNow(ShowTime).DisposeWith(this);
        this.RegisterEvent<MainOnlineGetItemEvent>(_ => SetReady()).DisposeWith(this);
        this.RegisterEvent<MainOnlineGetAllEvent>(_ => Object.Destroy()).DisposeWith(this);
        this.RegisterEvent<Collider2dClickEvent>(OnClick).DisposeWith(this);
    }

    void ShowTime(int seconds)
    {
        if (mCanGetItem)
            return;
        Show(isReady: false);
        mOnlineBoxText?.Value = TimeUtil.ConvertSecondsToHMS(Math.Max(seconds, 0));
    }

    void SetReady()
    {
        if (mCanGetItem)
            return;
        mCanGetItem = true;
        if (mParticle.Exists())
            mParticle.SetActive(true);
        else if (mParticleParent.Exists())
            mParticle = ParticleUtil.PlayParticle("Particles/NonUI/Main/Gfx_Main_OnlineBox.blueprint", mParticleParent);
        mAnimation?.PlayAnimation();
        Show(isReady: true);
    }

    void OnClick(Collider2dClickEvent e)
    {
        if (e.stageObject != Object)
            return;
        if (mCanGetItem)
        {
            Open();
            return;
        }
        SoundManager.ExecuteEvent("SFX_Common_UI_Button");
        this.SendCommand(new CommonTipCommand("Main_Online_Tips"));
    }

    void Open()
    {
        this.SendCommand(new DailyTaskCommand(TaskType.ClaimOnlineRewards));
        if (this.SendQuery(new MainOnlineGetItemQuery()) is not [var gift, ..])
            return;
        var run = this.GetSystem<GameSystem>();
        this.Report(GetResourceBvEvent.Of(gift, RewardResourceSource.OnlineReward));
        // Save the gift and the new countdown in one step, so that a crash can't lose the gift or give it twice.
        using (ArchiveManager.BeginCombinedSave())
        {
            this.SendCommand(new MainSceneOnlineGetCountAddCommand());
            this.SendCommand(new MainSceneOnlineGetCountCurrentDayAddCommand());
            this.Report(new OnlineRewardBvEvent(
                Behavior: Opened,
                GetCount: run.GetOnlineRewardCount(TimeUtil.GetYearMonthDay()),
                LoginGetCount: run.LoginOnlineRewardCount));
            this.SendCommand(new PopupShowGetItemCommand<PopupOnlineGet>(gift));
            this.SendCommand(new MainOnlineResetTimeCommand());
        }
        mCanGetItem = false;
        mParticle?.SetActive(false);
        mAnimation?.StopAnimation();
    }

    void Show(bool isReady)
    {
        mLight?.SetActive(isReady);
        mTipGetBg?.SetActive(isReady);
        mTipTimeBg?.SetActive(!isReady);
    }
}
