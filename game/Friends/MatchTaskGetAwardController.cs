using Casolet.Platform;
using Casolet.Progression;
using Casolet.Ui;

namespace Casolet.Friends;

/// <summary>
/// The window with the rewards for furnishing a friend's room. A rewarded video doubles the diamonds. When the window closes, the game returns to
/// the previous page.
/// </summary>
public sealed class MatchTaskGetAwardController : BasePopupMultipleCongratulationGet
{
    public AwardLayoutController? awardLayoutController;
    public StageObject? normalGet;
    public StageObject? adGet;
    public Text? extraDiamondCount;

    /// <summary>Parent of the particle effect that plays when the window has opened.</summary>
    public StageObject effectPos = null!;
    public StageObject? npcPos;

    /// <summary>The stars that rate the furnished room.</summary>
    public List<StageObject?> stars = [];

    bool isClaimed;

    protected override string OpeningEffectPath => "Particles/UI/Match/Gfx_Match_Finish_Open.blueprint";

    /// <summary>Closes this window, and returns false so that the caller doesn't close it a second time.</summary>
    public override bool CanCloseByEscapeButton()
    {
        Take();
        return false;
    }

    protected override void OnBeginShow()
    {
        this.RegisterEvent<RewardedVideoCloseEvent>(WatchAdCallBack).DisposeWhenDisabled(this);
        this.SendCommand(new ShowFriendCommand(npcPos, "ani_Stand_Happy"));
        var result = this.SendQuery(new MatchTaskResultDataQuery());
        extraDiamondCount?.Value = $"+{result.ExtraDiamondCount}";
        awardLayoutController?.CreatAwardItem(result.AwardData ?? []);
        foreach (var (number, star) in stars.Index())
            AnimateStar(star, number, isEarned: number < stars.Count - (result.HasCompleteSpecialRequire ? 0 : 1));
        normalGet?.OnUpOnceClick((_, _) => Take());
        adGet?.OnUpOnceClick((_, _) =>
        {
            if (!isClaimed)
                this.SendCommand(new RewardedVideoPlayCommand(RewardedVideoSource.MarchTaskGetAward));
        });
        EffectUtil.PlayBreathAction(adGet, 1.1f, 1, "Animations/Curves/Huxi.asset");
    }

    // The base class would play the opening effect before the window has opened.
    protected override void Start() { }

    protected override void OnShowComplete() => PlayOpeningEffect(effectPos);

    protected override void ShowItemList() { }

    // The window is at the bottom of the screen, so it slides in from below.
    protected override IEnumerator ShowWindowByAnimation()
    {
        var rest = container!.LocalPosition.Y;
        container.LocalPosition -= new Vector3(0, container.Size.Y * 2, 0);
        yield return container.MoveLocalYTo(rest, .35).With(Ease.OutBack);
    }

    protected override void OnBeginHide() => EffectUtil.StopBreathAction(adGet);

    void Take()
    {
        if (isClaimed)
            return;
        this.SendCommand(new InterstitialPlayCommand(InterstitialSource.DressUpTaskGetReward));
        GetAward(isADGet: false);
    }

    void WatchAdCallBack(RewardedVideoCloseEvent e)
    {
        if (e.IsFullyPlayed && e.IsFor(RewardedVideoSource.MarchTaskGetAward))
            GetAward(isADGet: true);
    }

    /// <summary>
    /// Closes the window. If the player has watched a video, grants the diamonds a second time. All other rewards were granted before the
    /// window opened.
    /// </summary>
    void GetAward(bool isADGet)
    {
        if (isClaimed)
            return;
        isClaimed = true;
        normalGet?.EventTriggerListenerEnable(false);
        adGet?.EventTriggerListenerEnable(false);
        var awards = this.GetSystem<MatchTaskSystem>().GetAward(isADGet);
        if (isADGet)
            this.SendCommand(new GetMatchTaskAwardCommand(isAdGet: true));
        awardLayoutController?.CreatAwardItem(awards);
        SetItemList([.. awards.Select(static award => award.ToItem())]);
        foreach (var (type, cell) in awardLayoutController?.GetCoinItems() ?? [])
            AddCoinItem(type, cell);
        OnCloseClick();
    }

    void AnimateStar(StageObject? star, int number, bool isEarned)
    {
        if (!star.Exists())
            return;
        star.SetActive(false);
        if (!isEarned)
            return;
        var rest = star.LocalScale;
        Object.DelayAction(.4f + number * .12f, () =>
        {
            star.SetActive(true);
            star.LocalScale = rest * 2.2f;
            star.ScaleTo(rest, .2f).With(Ease.OutBack);
            SoundManager.ExecuteEvent("SFX_Common_UI_GetExp");
        });
    }
}
