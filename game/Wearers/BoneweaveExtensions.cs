using System.Diagnostics.CodeAnalysis;

namespace Casolet.Wearers;

public static class BoneweaveExtensions
{
    public static bool TryFindSlot(this Skeleton skeleton, string slotName, [NotNullWhen(true)] out Slot? slot) =>
        (slot = skeleton.FindSlot(slotName)) != null;

    public static Attachment? GetSlotAttachment(this Skin skin, Slot slot, string attachmentName) => skin.Find(slot.Index, attachmentName);

    /// <summary>Replaces an image in the skin. Also resets the slot's color.</summary>
    public static void SetSlotAttachment(this Skin skin, Slot slot, Attachment attachment)
    {
        skin.Set(slot.Index, attachment.Name, attachment);
        slot.ResetToSetupPose();
    }

    /// <param name="keepChanged">Whether to keep the current skin's attachments where the new skin has none.</param>
    public static void ChangeSkin(this Skeleton skeleton, string skinName, bool keepChanged)
    {
        if (skeleton.Data.FindSkin(skinName) is not { } skin)
            return;
        if (keepChanged && skeleton.Skin is { } before)
            foreach (var (slot, name, attachment) in before.Entries)
                if (skin.Find(slot, name) == null)
                    skin.Set(slot, name, attachment);
        skeleton.Skin = skin;
        skeleton.ResetToSetupPose();
    }
}
