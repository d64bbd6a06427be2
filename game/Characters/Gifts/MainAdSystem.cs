using Casolet.Progression;

namespace Casolet.Characters;

public enum MainSceneAd { None, Ball01, Ball02, Ball03 }

public readonly record struct MainSceneAdCreateEvent(MainSceneAd MainSceneAd);

/// <summary>The balloons that fly over the main page. Each one carries a gift that the player gets for watching a rewarded video.</summary>
public sealed class MainAdSystem : AbstractSystem
{
    const int BalloonProbabilityPercent = 80, SecondsUntilNextBalloon = 60;

    static readonly MainSceneAd[] AvailableAds = [MainSceneAd.Ball01, MainSceneAd.Ball02, MainSceneAd.Ball03];

    // Type of all balloons during this visit to the main page. None if there are no balloons this time.
    MainSceneAd mCurrentAdType;
    int mAdIndex;

    /// <summary>Unix time at which a balloon last flew away. If 0, no new balloon appears.</summary>
    public int LastDestroyAdTime { get; set; }

    /// <summary>Whether the player owns everything that balloons can bring.</summary>
    public bool IsGetAllItems { get; private set; }

    protected override void OnInit() => mAdIndex = Random.Shared.Next(AvailableAds.Length);

    /// <summary>Creates a balloon with a probability of 80 %. The balloon offers a gift for watching an advert.</summary>
    public void CreateAdItem()
    {
        UpdateAdsAcquired();
        if (IsGetAllItems)
        {
            this.LogInformation("主场景气球已经获取完了");
            return;
        }
        (mCurrentAdType, LastDestroyAdTime) = (MainSceneAd.None, 0);
        var draw = Random.Shared.Next(1, 100);
        this.LogInformation($"主场景气球:{draw}");
        if (draw <= BalloonProbabilityPercent)
            TryShowAd();
    }

    /// <summary>Creates the next balloon a minute after the last one flew away. Called in every frame of the main page.</summary>
    public void Update()
    {
        if (mCurrentAdType == MainSceneAd.None || LastDestroyAdTime < 1 || IsGetAllItems
            || this.GetSystem<ClAdSystem>().IsReachPerDayLimit($"{(int)RewardedVideoSource.MainAd}"))
            return;
        var now = TimeUtil.GetTimeStamp();
        LastDestroyAdTime = Math.Min(LastDestroyAdTime, now);
        if (now - LastDestroyAdTime >= SecondsUntilNextBalloon)
            TryShowAd();
    }

    public void UpdateAdsAcquired() => IsGetAllItems = this.SendQuery(new MainAdGetItemQuery()).Count == 0;

    void TryShowAd()
    {
        LastDestroyAdTime = 0;
        if (mCurrentAdType == MainSceneAd.None)
        {
            mCurrentAdType = AvailableAds[mAdIndex];
            mAdIndex = (mAdIndex + 1) % AvailableAds.Length;
        }
        this.SendEvent(new MainSceneAdCreateEvent(mCurrentAdType));
    }
}

/// <summary>Records that a balloon with an advert has flown away. The next one follows a minute later.</summary>
public sealed class MainSceneAdFinishedCommand : Command
{
    protected override void OnExecute() => this.GetSystem<MainAdSystem>().LastDestroyAdTime = TimeUtil.GetTimeStamp();
}
