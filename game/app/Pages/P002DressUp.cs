namespace Casolet.App;

/// <summary>The page on which people and pets are dressed.</summary>
public sealed class P002DressUp
{
    static int waiting;

    /// <summary>Figures that can't be dressed yet. What people wear is shown once none is left.</summary>
    public static int BoneweaveAttachmentSwitchCount => waiting;

    public static void AddBoneweaveAttachmentSwitchCount() => waiting++;

    public static void ReduceBoneweaveAttachmentSwitchCount() => waiting--;

    public static void ResetBoneweaveAttachmentSwitchCount() => waiting = 0;
}
