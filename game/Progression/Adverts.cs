using Casolet.Platform;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.Progression;

/// <summary>The occasions on which the game shows an interstitial ad.</summary>
public enum InterstitialSource
{
    AfterDailyTaskBigReward = 1, LevelUpCloseUI, EnterExitLoading, MainSceneClickVote, MainSceneClickMap, MainSceneClickDailyTask,
    MainSceneClickPhone, EnterDressUpMiniGame, DressUpTaskClickTips, DressUpTaskClickConfirm, DressUpTaskGetReward, VoteGetChestReward,
    ClickGoToVote, ClickGoToContest, PhoneCommunitySwitchDiscoverAndMine, SignInGetRewardWithoutRV, AfterClickTakePhotoPopup,
}

/// <summary>Shows an interstitial ad, at most one per minute, and none before the player has finished the tutorial for decorating.</summary>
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

/// <summary>The offers for which the player can watch a rewarded video.</summary>
public enum RewardedVideoSource
{
    None, UnlockDressUp, UnlockCasolet, MainAd, MainOnline, DailySign, PetGet,
    MarchTaskGetAward, FreeDiamond, VoteTicket, AdsDiamond, DressUpStoreAds, DecorStoreAds,
}

public static class RewardedVideoExtensions
{
    /// <summary>Returns whether the video was played for the given offer.</summary>
    public static bool IsFor(this RewardedVideoCloseEvent video, RewardedVideoSource source) => video.Source == $"{(int)source}";
}

public sealed class RewardedVideoPlayCommand(RewardedVideoSource source, string? itemKey = null) : Command
{
    protected override void OnExecute() => this.GetSystem<AdsSystem>().ShowRewardedVideo($"{(int)source}", itemKey);
}

public sealed class RewardedVideoNotReadyCommand : Command
{
    protected override void OnExecute() => this.SendCommand(new CommonTipCommand("Common_Network004"));
}

/// <summary>Counts a video that the player has watched. The number of videos per day is limited.</summary>
public sealed class RewardAdCountTodayAddCommand(string rewardedVideoSource) : Command
{
    protected override void OnExecute()
    {
        var progress = this.GetModel<GameModel>();
        var counts = progress.GetFreeCountPerDay ??= [];
        var key = this.GetSystem<ClAdSystem>().GetRewardAdCountTodayKey(rewardedVideoSource);
        counts[key] = counts.GetValueOrDefault(key) + 1;
        progress.Save();
    }
}
