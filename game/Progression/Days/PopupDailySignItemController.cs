using Casolet.Config;
using Casolet.Engine;
using Casolet.State;
using Casolet.Ui;
using Casolet.Widgets;

namespace Casolet.Progression;

/// <summary>The sign-in reward of one day. The last day has a background of its own.</summary>
public sealed class PopupDailySignItemController : BaseStagehandBehaviourController
{
    const int LastDay = GameSystem.SignInDays;

    public DynamicTextureHolder? mBgHolder;

    /// <summary>The check mark of a claimed reward.</summary>
    public StageObject? mGetObj;
    public Text? mDayText;

    /// <summary>The label with the day's number.</summary>
    public StageObject? mDayTag;
    public DynamicTextureHolder? mItemHolder;

    /// <summary>The glow behind the reward that can be claimed now.</summary>
    public StageObject? mGetBgTip;

    /// <summary>A label that marks the additional reward for watching a rewarded video.</summary>
    public StageObject? mVideoTip;

    /// <summary>Background of the day's number. Colored if the reward can be claimed now. Null for the last day.</summary>
    public Image? mDayBackground;
    public Color todayTagColor = Color.White;

    int mItemSignDay;
    Color defaultTextColor;

    public void Init(int day, DressAssetsTemplate row)
    {
        mItemSignDay = day;
        mItemHolder?.LoadDynamicTexture($"Atlas/DressUp/Texture/{row.imagePath}", row.imageName);
        this.GetModel<GameModel>().SignDays.RegisterAndCallNow(Show).DisposeWith(this);
    }

    /// <summary>Updates the display, for example at midnight, when the next reward can be claimed.</summary>
    public void Refresh() => Show(this.GetModel<GameModel>().SignDays);

    protected override void Created()
    {
        mGetBgTip?.SetActive(false);
        defaultTextColor = mDayText?.Color ?? Color.White;
    }

    void Show(int claimed)
    {
        var isTaken = mItemSignDay <= claimed;
        var canTake = !this.GetSystem<GameSystem>().HasGetTodaySignReward;
        var isNow = canTake && mItemSignDay == claimed + 1;
        mGetObj?.SetActive(isTaken);
        mDayTag?.SetActive(!isTaken);
        mGetBgTip?.SetActive(isNow);
        if (isNow)
            PlayGlowAnimation();
        mVideoTip?.SetActive(canTake && mItemSignDay == claimed + 2);
        if (mDayBackground.Exists() && mDayText.Exists())
            (mDayBackground.Color, mDayText.Color) = isNow ? (todayTagColor, Color.White) : (Color.White, defaultTextColor);
        if (mItemHolder?.Get<Image>() is { } picture)
            picture.Color = picture.Color with { A = isTaken ? .47f : 1 };
        if (mDayText.Exists())
            mDayText.Value = string.Format(this.GetSystem<LocaleSystem>().GetLocaleContent("SignReward_Text001"), mItemSignDay);
        var background = mItemSignDay == LastDay ? isNow ? 5 : 3 : isTaken ? 2 : isNow ? 4 : 1;
        mBgHolder?.LoadDynamicTexture("Atlas/SignReward/SignReward_UI.dyn", $"Img_SignReward_RewardBg0{background}");
    }

    void PlayGlowAnimation()
    {
        if (mGetBgTip?.Get<CanvasGroup>() is not { } light)
            return;
        Motions.KillAllOf(mGetBgTip);
        light.Alpha = 1;
        light.FadeTo(.7f, 1).With(Ease.InOutSine).Loops(Motion.Endless, Looping.BackAndForth).Of(mGetBgTip);
        mGetBgTip.DoKillWhenStageObjectDestroyed();
    }
}
