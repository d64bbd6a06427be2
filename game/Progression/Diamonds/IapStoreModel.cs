using Casolet.Engine;
using Casolet.State;

namespace Casolet.Progression;

/// <summary>A day has begun: free packages can be had again.</summary>
public readonly record struct RefreshFreeAwardEvent;

/// <summary>How many of today's free diamonds were claimed. All packages count together.</summary>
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

    /// <param name="day">Days since the schedule's epoch.</param>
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
