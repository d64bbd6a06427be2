using Casolet.Config;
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

    int mItemSignDay;

    public void Init(int day, DressAssetsTemplate row)
    {
        mItemSignDay = day;
        mItemHolder?.LoadDynamicTexture($"Atlas/DressUp/Texture/{row.imagePath}", row.imageName);
        this.GetModel<GameModel>().SignDays.RegisterAndCallNow(Show).DisposeWith(this);
    }

    void Show(int claimed)
    {
        var isTaken = mItemSignDay <= claimed;
        var isNow = mItemSignDay == claimed + 1 && !this.GetSystem<GameSystem>().HasGetTodaySignReward;
        mGetObj?.SetActive(isTaken);
        mDayTag?.SetActive(!isTaken);
        mGetBgTip?.SetActive(isNow);
        mDayText?.Value = string.Format(this.GetSystem<LocaleSystem>().GetLocaleContent("SignReward_Text001"), mItemSignDay);
        var background = mItemSignDay == LastDay ? isNow ? 5 : 3 : isTaken ? 2 : isNow ? 4 : 1;
        mBgHolder?.LoadDynamicTexture("Atlas/SignReward/SignReward_UI.dyn", $"Img_SignReward_RewardBg0{background}");
    }
}
