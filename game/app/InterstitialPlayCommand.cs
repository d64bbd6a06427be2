using Casolet.Engine;
using Casolet.Platform;
using Casolet.Progression;

namespace Casolet.App;

/// <summary>Where an advert comes between two things.</summary>
public enum InterstitialSource
{
    AfterDailyTaskBigReward = 1, LevelUpCloseUI, EnterExitLoading, MainSceneClickVote, MainSceneClickMap, MainSceneClickDailyTask, MainSceneClickPhone,
    EnterDressUpMiniGame, DressUpTaskClickTips, DressUpTaskClickConfirm, DressUpTaskGetReward, VoteGetChestReward, ClickGoToVote, ClickGoToContest,
    PhoneCommunitySwitchDiscoverAndMine, SignInGetRewardWithoutRV, AfterClickTakePhotoPopup,
}

/// <summary>Shows an advert, but not to players who are still being shown around, and not twice a minute.</summary>
public sealed class InterstitialPlayCommand(InterstitialSource source) : Command
{
    const float Cooldown = 60;

    protected override void OnExecute()
    {
        if (!this.GetSystem<GuideSystem>().IsGuideFinished(GuideType.CasoletGuideOne))
            return;
        this.LogInformation("InterstitialPlayCommand:播放插屏");
        var adverts = this.GetSystem<AdsSystem>();
        adverts.SetInterstitialCooldown(Cooldown);
        adverts.ShowInterstitial($"{(int)source}");
    }
}
