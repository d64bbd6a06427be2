using Casolet.Engine;
using Casolet.State;

namespace Casolet.Characters;

/// <summary>The gift can be had.</summary>
public readonly record struct MainOnlineGetItemEvent;

/// <summary>There is nothing left to give.</summary>
public readonly record struct MainOnlineGetAllEvent;

/// <summary>Lets the box on the steps fill again. Each further gift of a day takes longer.</summary>
public sealed class MainOnlineSystem : AbstractSystem
{
    static readonly int[] MainSceneOnlineCoolTimes = [15, 30, 40, 60, 150, 270, 300];

    bool mHasMainOnlineGetItem = true;

    // Asked in every frame: the answer holds until the player owns more.
    int ownedWhenAsked = -1;
    bool hasGift;

    /// <summary>Seconds until the next one.</summary>
    public BindableProperty<int> MainOnlineDeltaTime { get; } = new();

    public bool HasMainOnlineGetItem()
    {
        var owned = this.GetModel<UnlockedItemModel>().SerializerData;
        var count = owned.UnlockedDressUpItem.Count + owned.UnlockedHomeDecorItem.Count;
        if (count != ownedWhenAsked)
            (ownedWhenAsked, hasGift) = (count, this.SendQuery(new MainOnlineGetItemQuery()).Count > 0);
        return hasGift;
    }

    public bool HasMainOnlineHomeDecorGetItem() => this.SendQuery(new MainOnlineHomeDecorGetGetFreeItemQuery()).Count > 0;

    public bool HasMainOnlineDressUpGetItem() => this.SendQuery(new MainOnlineDressUpGetGetFreeItemQuery()).Count > 0;

    /// <summary>One frame of the main page.</summary>
    public void Update()
    {
        if (!mHasMainOnlineGetItem)
            return;
        if (!HasMainOnlineGetItem())
        {
            mHasMainOnlineGetItem = false;
            this.SendEvent<MainOnlineGetAllEvent>();
            return;
        }
        var progress = this.GetModel<GameModel>();
        var now = TimeUtil.GetTimeStamp();
        // The clock was put back: the wait begins anew instead of growing.
        if (now < progress.LastMainOnlineTime)
        {
            progress.LastMainOnlineTime = now;
            progress.Save();
        }
        if (progress.IsGetFirstSceneOnline)
        {
            var wait = 60 * MainSceneOnlineCoolTimes[Math.Min(progress.MainSceneOnlineGetCount, MainSceneOnlineCoolTimes.Length - 1)];
            MainOnlineDeltaTime.Value = Math.Max(wait - (now - progress.LastMainOnlineTime), 0);
            if (MainOnlineDeltaTime.Value > 0)
                return;
        }
        this.SendEvent<MainOnlineGetItemEvent>();
    }
}
