using Casolet.Config;
using Casolet.Launcher;
using Casolet.Platform;
using Casolet.State;

namespace Casolet.Progression;

/// <summary>Daily limits for rewarded videos. Each place in the game that offers them has its own limit.</summary>
public sealed class ClAdSystem : AbstractSystem
{
    List<RewardAdConfigTemplate> mRewardAdConfigTemplateList = [];

    protected override void OnInit() => mRewardAdConfigTemplateList = RewardAdConfigTemplateByte.Instance?.Lis("") ?? [];

    /// <summary>Returns how many rewarded videos a place in the game offers per day. Places without an entry in the data have no limit.</summary>
    public int GetRewardAdCountLimitPerDay(string placeId) =>
        mRewardAdConfigTemplateList.Find(row => $"{row.placeId}" == placeId)?.limitPerDay ?? int.MaxValue;

    public string GetRewardAdCountTodayKey(string placeId) => $"{placeId}_{TimeUtil.GetYearMonthDay()}";

    public int GetRewardAdCountToday(string placeId) =>
        this.GetModel<GameModel>().GetFreeCountPerDay?.GetValueOrDefault(GetRewardAdCountTodayKey(placeId)) ?? 0;

    public bool IsReachPerDayLimit(string placeId) => GetRewardAdCountToday(placeId) >= GetRewardAdCountLimitPerDay(placeId);
}

/// <summary>Counts the ads that the player has seen, and sends the totals to an analytics service.</summary>
public sealed class AttrixEventSystem : AbstractSystem
{
    const string InterstitialCountKey = "AF_InterstitialAdShowedCount", VideoCountKey = "AF_RewardedAdShowedCount";

    protected override void OnInit()
    {
        // This event is also raised for interstitial ads that couldn't be shown, so these are counted, too.
        this.RegisterEvent<InterstitialCloseEvent>(static _ => Count(InterstitialCountKey));
        this.RegisterEvent<RewardedVideoCloseEvent>(static e =>
        {
            if (e.IsFullyPlayed)
                Count(VideoCountKey);
        });
    }

    static void Count(string key)
    {
        KeyValueSettings.Set(key, KeyValueSettings.Get(key, 0) + 1);
        AttrixEventHelper.Instance.TryUploadAllAdCount();
    }
}
