/*
 * Lets progress records be created empty or with their values in one call. The empty constructors
 * must be declared, because C# adds none to a class that has another constructor.
 */
namespace Casolet.State;

public partial class DailyTaskDataBinaryObject
{
    public DailyTaskDataBinaryObject() { }

    public DailyTaskDataBinaryObject(int difficulty, bool boolGetExperience, int completionTimes)
    {
        this.difficulty = difficulty;
        this.boolGetExperience = boolGetExperience;
        CompletionTimes = completionTimes;
    }
}

public partial class AsdPackBinaryObject
{
    public AsdPackBinaryObject() { }

    public AsdPackBinaryObject(int packId, int asdPassTimes)
    {
        this.packId = packId;
        this.asdPassTimes = asdPassTimes;
    }
}

public partial class DiamondPackBinaryObject
{
    public DiamondPackBinaryObject() { }

    /// <summary>
    /// Assigns the list without copying it here, so a caller that goes on changing its list should
    /// pass a copy.
    /// </summary>
    public DiamondPackBinaryObject(int packId, List<int> unLockItemsAssetId)
    {
        this.packId = packId;
        this.unLockItemsAssetId = unLockItemsAssetId;
    }
}
