using Casolet.State;

namespace Casolet.Characters;

/// <summary>Raised in every frame in which the gift box on the main page can be opened.</summary>
public readonly record struct MainOnlineGetItemEvent;

/// <summary>Raised when the player owns all items that the gift box on the main page can contain.</summary>
public readonly record struct MainOnlineGetAllEvent;

/// <summary>The gift box on the main page. It is refilled after a while; each further gift on the same day takes longer.</summary>
public sealed class MainOnlineSystem : AbstractSystem
{
    static readonly int[] MainSceneOnlineCoolTimes = [15, 30, 40, 60, 150, 270, 300];

    bool mHasMainOnlineGetItem = true;

    // Cached, because the query runs in every frame. The result stays valid until the player owns more items.
    int cachedOwnedItemCount = -1;
    bool hasGift;

    /// <summary>Seconds until the next gift.</summary>
    public BindableProperty<int> MainOnlineDeltaTime { get; } = new();

    public bool HasMainOnlineGetItem()
    {
        var owned = this.GetModel<UnlockedItemModel>().SerializerData;
        var count = owned.UnlockedDressUpItem.Count + owned.UnlockedHomeDecorItem.Count;
        if (count != cachedOwnedItemCount)
            (cachedOwnedItemCount, hasGift) = (count, this.SendQuery(new MainOnlineGetItemQuery()).Count > 0);
        return hasGift;
    }

    public bool HasMainOnlineHomeDecorGetItem() => this.SendQuery(new MainOnlineHomeDecorGetGetFreeItemQuery()).Count > 0;

    public bool HasMainOnlineDressUpGetItem() => this.SendQuery(new MainOnlineDressUpGetGetFreeItemQuery()).Count > 0;

    /// <summary>Updates the countdown to the next gift. Called in every frame.</summary>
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
        // If the system clock was set back, restart the countdown of the gift box.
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
