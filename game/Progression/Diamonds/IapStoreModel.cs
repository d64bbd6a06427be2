using Casolet.State;

namespace Casolet.Progression;

/// <summary>Raised when a new day begins, and free diamonds can be claimed again.</summary>
public readonly record struct RefreshFreeAwardEvent;

/// <summary>Saves how often the player has claimed free diamonds today.</summary>
public sealed class IapStoreModel : AdvanceManagedModel<IapStoreSaveData>
{
    public override string GetModelName() => "iapStore";

    public int GetClaimFreeCount() => SerializerData.claimFreeCount;

    public void ClaimFreeAward()
    {
        SerializerData.claimFreeCount++;
        Save();
        this.SendEvent(new NormalRedDotRefreshEvent(ENormalRedDotType.IapStoreFree, 0));
    }

    /// <summary>If a new day has begun, makes the free diamonds available again.</summary>
    /// <param name="day">Days since 1970, in local time.</param>
    public void RefreshFreeInfo(int day)
    {
        if (day == SerializerData.claimFreeDay)
            return;
        (SerializerData.claimFreeCount, SerializerData.claimFreeDay) = (0, day);
        Save();
        this.SendEvent(new NormalRedDotRefreshEvent(ENormalRedDotType.IapStoreFree, 0));
        this.SendEvent<RefreshFreeAwardEvent>();
    }
}
