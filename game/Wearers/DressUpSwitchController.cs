using Casolet.Engine;
using Casolet.Widgets;

namespace Casolet.Wearers;

/// <summary>A person's figure can be dressed now.</summary>
public readonly record struct BoneweaveAttachmentSwitchOnStart;

/// <summary>A pet's figure can be dressed now.</summary>
public readonly record struct PetBoneweaveAttachmentSwitchOnStart;

/// <summary>Another player's figure can be dressed now.</summary>
public readonly record struct ChangeOtherPlayerDress(bool isPlayer);

/// <summary>Dresses one figure slot by slot.</summary>
public class DressUpSwitchController : BoneweaveAttachmentSwitch
{
    readonly ChangeAttachmentArgs _changeAttachmentArgs = new();
    readonly Dictionary<string, DynamicTexture?> worn = [];
    Dictionary<string, Attachment>? faceAttachments;

    /// <summary>Whose skin this figure shows.</summary>
    public NpcSaveType npcSaveType;

    /// <summary>Figures of people that can't be dressed yet. What they wear is shown once none is left.</summary>
    public static int BoneweaveAttachmentSwitchCount { get; private set; }

    public static void AddBoneweaveAttachmentSwitchCount() => BoneweaveAttachmentSwitchCount++;

    public static void ReduceBoneweaveAttachmentSwitchCount() => BoneweaveAttachmentSwitchCount--;

    public static void ResetBoneweaveAttachmentSwitchCount() => BoneweaveAttachmentSwitchCount = 0;

    protected override void Created() => AddBoneweaveAttachmentSwitchCount();

    protected override void OnCachedBoneweaveInfoUpdated()
    {
        ReduceBoneweaveAttachmentSwitchCount();
        this.SendEvent<BoneweaveAttachmentSwitchOnStart>();
    }

    /// <summary>Puts the pictures of a piece of clothing into a slot; none leaves the figure's own there.</summary>
    /// <param name="colorValue">No dye is darker than this, from 0 to 1.</param>
    public void ChangeTexture(string slotName, DynamicTexture? dynamicTexture, Color color, MaskUse maskInteraction, bool isUsePMA, float colorValue)
    {
        if (string.IsNullOrEmpty(slotName) || Skeleton?.FindSlot(slotName) is not { } slot)
            return;
        worn[slotName] = dynamicTexture;
        // The picture at rest comes last, since each change brings the slot back to it.
        foreach (var name in NamesIn(slot).OrderBy(name => name == slot.Data.AttachmentName))
        {
            var layers = dynamicTexture == null ? null : SlotPictures.LayersOf(dynamicTexture, name);
            if (dynamicTexture != null && layers == null && name != slot.Data.AttachmentName)
                continue;
            _changeAttachmentArgs.Clear();
            (_changeAttachmentArgs.slot, _changeAttachmentArgs.attachmentName, _changeAttachmentArgs.layers) = (slot, name, layers);
            if (dynamicTexture != null)
                (_changeAttachmentArgs.texture, _changeAttachmentArgs.offset, _changeAttachmentArgs.originWidth, _changeAttachmentArgs.originHeight) =
                    (dynamicTexture.texture, dynamicTexture.offset, (int)dynamicTexture.originWidth, (int)dynamicTexture.originHeight);
            (_changeAttachmentArgs.color, _changeAttachmentArgs.shader) = (DyeOf(slotName, color), SkinPaint.Character);
            var attachment = ChangeSlotAttachment(_changeAttachmentArgs, isUsePMA, maskInteraction);
            if (name == slot.Data.AttachmentName)
                CheckSlotIsFace(_changeAttachmentArgs, slotName);
            // What was worn before may have been dyed with another strength.
            attachment?.Material?.Set(SkinPaint.ColorClamp, colorValue);
            attachment?.Material?.Set(SkinPaint.Clamp, colorValue);
        }
    }

    /// <summary>Dyes what is worn in a slot; white leaves it in its own color.</summary>
    public void ChangeDye(string slotName, Color color, float colorValue)
    {
        ChangeSlotColor(slotName, DyeOf(slotName, color));
        Skeleton?.FindSlot(slotName)?.Attachment?.Material?.Set(SkinPaint.ColorClamp, colorValue);
    }

    // Clothes are drawn in white, so that they take any color; but not their collars, bows and linings.
    Color DyeOf(string slotName, Color color) => worn.GetValueOrDefault(slotName) is not { } pictures ? color
        : pictures.keepsColors ? Color.White
        : color == Color.White ? pictures.baseColor : color;

    public void ChangeBodyColor(string slotName, Color color) => ChangeSlotColor(slotName, color);

    /// <summary>What swings by this name hangs stiffly from now on.</summary>
    public void PhysicsChange(string name)
    {
        foreach (var sway in Skeleton?.Sways ?? [])
            if (sway.Name == name)
                sway.Mix = 0;
    }

    /// <summary>Whether faces are remembered, so that motions with a face of their own can take them off for a while.</summary>
    protected virtual bool NeedCheckFaceSlot() => false;

    protected virtual bool IsFaceSlot(string slotName) => GameConst.faceSlots.Contains(slotName);

    protected virtual bool IsHairSlot(string slotName) => GameConst.hairSlots.Contains(slotName);

    protected virtual void CheckSlotIsFace(ChangeAttachmentArgs args, string slotName)
    {
        if (NeedCheckFaceSlot() && IsFaceSlot(slotName) && customSkin?.GetSlotAttachment(args.slot!, args.attachmentName) is { } face)
            (faceAttachments ??= []).TryAdd(slotName, face);
    }

    protected virtual Attachment? GetCurrentCachingAttachment(string slotName) => faceAttachments?.GetValueOrDefault(slotName);

    /// <summary>Prepares the face for a motion; it plays nothing itself.</summary>
    public virtual TrackEntry? PlayAnimation(int trackIndex, string animationName, bool loop)
    {
        foreach (var (slotName, face) in faceAttachments ?? [])
            if (Skeleton?.FindSlot(slotName) is not { } slot)
                continue;
            else if (GameConst.unHasFaceAnimsName.Contains(animationName))
                ResetSlotAttachment(slot, face.Name);
            else
                SetSlotAttachment(slot, face);
        return null;
    }
}

/// <summary>Dresses a pet. Nobody waits for it before the people are dressed.</summary>
public sealed class DressUpPetSwitchController : DressUpSwitchController
{
    protected override void Created() { }

    protected override void OnCachedBoneweaveInfoUpdated()
    {
        this.SendEvent<PetBoneweaveAttachmentSwitchOnStart>();
        foreach (var slot in Skeleton!.Slots)
            slot.Material = null;
    }
}

/// <summary>Dresses another player's figure while one visits.</summary>
public sealed class DressUpOtherPlayerShowSceneSwitchDressController : DressUpSwitchController
{
    public bool isPlayer;

    protected override void OnCachedBoneweaveInfoUpdated()
    {
        base.OnCachedBoneweaveInfoUpdated();
        this.SendEvent(new ChangeOtherPlayerDress(isPlayer));
    }
}
