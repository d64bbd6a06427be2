using Casolet.Engine;
using Casolet.Progression;

namespace Casolet.Characters;

public enum MainSceneAd { None, Ball01, Ball02, Ball03 }

public readonly record struct MainSceneAdCreateEvent(MainSceneAd MainSceneAd);

/// <summary>Lets balloons drift by, each with a gift for a video.</summary>
public sealed class MainAdSystem : AbstractSystem
{
    const int ComesOf99 = 80, SecondsUntilNext = 60;

    static readonly MainSceneAd[] AvailableAds = [MainSceneAd.Ball01, MainSceneAd.Ball02, MainSceneAd.Ball03];

    // All balloons of a visit home are of one kind.
    MainSceneAd mCurrentAdType;
    int mAdIndex;

    /// <summary>Unix seconds at which the last one was gone; 0 when no other follows it.</summary>
    public int LastDestroyAdTime { get; set; }

    /// <summary>They have nothing left to bring.</summary>
    public bool IsGetAllItems { get; private set; }

    protected override void OnInit() => mAdIndex = Random.Shared.Next(AvailableAds.Length);

    /// <summary>The player has come home.</summary>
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
        if (draw <= ComesOf99)
            TryShowAd();
    }

    /// <summary>One frame of the main page.</summary>
    public void Update()
    {
        if (mCurrentAdType == MainSceneAd.None || LastDestroyAdTime < 1 || IsGetAllItems)
            return;
        var now = TimeUtil.GetTimeStamp();
        LastDestroyAdTime = Math.Min(LastDestroyAdTime, now);
        if (now - LastDestroyAdTime < SecondsUntilNext)
            return;
        // Who has seen all videos of the day is asked again after as long.
        if (this.GetSystem<ClAdSystem>().IsReachPerDayLimit($"{(int)RewardedVideoSource.MainAd}"))
            LastDestroyAdTime = now;
        else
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

/// <summary>A balloon has reached the end of its way.</summary>
public sealed class MainSceneAdFinishedCommand : Command
{
    protected override void OnExecute() => this.GetSystem<MainAdSystem>().LastDestroyAdTime = TimeUtil.GetTimeStamp();
}
