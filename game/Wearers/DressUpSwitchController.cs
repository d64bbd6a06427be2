using Casolet.Widgets;

namespace Casolet.Wearers;

/// <summary>Raised when the front or back view of the player character or the partner is ready to be dressed.</summary>
public readonly record struct BoneweaveAttachmentSwitchOnStart;

/// <summary>Raised when a pet is ready to be dressed.</summary>
public readonly record struct PetBoneweaveAttachmentSwitchOnStart;

/// <summary>Raised when a character in another player's home can be dressed.</summary>
public readonly record struct ChangeOtherPlayerDress(bool isPlayer);

/// <summary>Dresses one view of a character (front or back), slot by slot.</summary>
public class DressUpSwitchController : BoneweaveAttachmentSwitch
{
    readonly ChangeAttachmentArgs _changeAttachmentArgs = new();
    readonly Dictionary<string, DynamicTexture?> worn = [];
    Dictionary<string, Attachment>? faceAttachments;

    /// <summary>Which character this is, and whether it is seen from the front or the back.</summary>
    public NpcSaveType npcSaveType;

    /// <summary>
    /// Number of character views (front or back) that aren't ready to be dressed yet. Pets don't count. When it reaches 0, the outfits are applied.
    /// </summary>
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

    /// <summary>Shows the images of a garment in a slot. If they are null, the slot shows the character's own image.</summary>
    /// <param name="colorValue">Minimum value of each color channel, from 0 to 1. With 1, the color has no effect.</param>
    public void ChangeTexture(string slotName, DynamicTexture? dynamicTexture, Color color, MaskUse maskInteraction, bool isUsePMA, float colorValue)
    {
        if (string.IsNullOrEmpty(slotName) || Skeleton?.FindSlot(slotName) is not { } slot)
            return;
        worn[slotName] = dynamicTexture;
        // Change all images that the slot can show, because animations can switch between them.
        foreach (var name in GetAttachmentNames(slot).OrderBy(name => name == slot.Data.AttachmentName))
        {
            var layers = dynamicTexture == null ? null : GarmentSprites.FindLayers(dynamicTexture, name);
            if (dynamicTexture != null && layers == null && name != slot.Data.AttachmentName)
                continue;
            _changeAttachmentArgs.Clear();
            (_changeAttachmentArgs.slot, _changeAttachmentArgs.attachmentName, _changeAttachmentArgs.layers) = (slot, name, layers);
            if (dynamicTexture != null)
                (_changeAttachmentArgs.texture, _changeAttachmentArgs.offset, _changeAttachmentArgs.originWidth, _changeAttachmentArgs.originHeight) =
                    (dynamicTexture.texture, dynamicTexture.offset, (int)dynamicTexture.originWidth, (int)dynamicTexture.originHeight);
            (_changeAttachmentArgs.color, _changeAttachmentArgs.shader) = (GetTint(slotName, color), SkinColoring.Character);
            var attachment = ChangeSlotAttachment(_changeAttachmentArgs, isUsePMA, maskInteraction);
            if (name == slot.Data.AttachmentName)
                CheckSlotIsFace(_changeAttachmentArgs, slotName);
            // Always set the value, because the material may have been used for another garment.
            attachment?.Material?.Set(SkinColoring.ColorClampProperty, colorValue);
            attachment?.Material?.Set(SkinColoring.Clamp, colorValue);
        }
    }

    /// <summary>Changes the color of the garment in a slot. White restores the garment's own color.</summary>
    public void ChangeGarmentColor(string slotName, Color color, float colorValue)
    {
        ChangeSlotColor(slotName, GetTint(slotName, color));
        Skeleton?.FindSlot(slotName)?.Attachment?.Material?.Set(SkinColoring.ColorClampProperty, colorValue);
    }

    // Most clothes are drawn in white and tinted. Details such as collars, bows and linings keep their colors.
    Color GetTint(string slotName, Color color) => worn.GetValueOrDefault(slotName) is not { } pictures ? color
        : pictures.keepsColors ? Color.White
        : color == Color.White ? pictures.baseColor : color;

    public void ChangeBodyColor(string slotName, Color color) => ChangeSlotColor(slotName, color);

    /// <summary>Stops a part of the skeleton, such as "hair" or "skirt", from swinging.</summary>
    public void PhysicsChange(string name)
    {
        foreach (var sway in Skeleton?.SwayingParts ?? [])
            if (sway.Name == name)
                sway.Strength = 0;
    }

    /// <summary>Whether to restore the character's own face after an animation that changes it.</summary>
    protected virtual bool NeedCheckFaceSlot() => false;

    protected virtual bool IsFaceSlot(string slotName) => GameConst.faceSlots.Contains(slotName);

    protected virtual bool IsHairSlot(string slotName) => GameConst.hairSlots.Contains(slotName);

    protected virtual void CheckSlotIsFace(ChangeAttachmentArgs args, string slotName)
    {
        if (NeedCheckFaceSlot() && IsFaceSlot(slotName) && customSkin?.GetSlotAttachment(args.slot!, args.attachmentName) is { } face)
            (faceAttachments ??= []).TryAdd(slotName, face);
    }

    protected virtual Attachment? GetCurrentCachingAttachment(string slotName) => faceAttachments?.GetValueOrDefault(slotName);

    /// <summary>Shows the face that matches an animation, but doesn't play the animation.</summary>
    public virtual AnimationPlayback? PlayAnimation(int trackIndex, string animationName, bool loop)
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

/// <summary>Dresses a pet as soon as it is ready. People are only dressed when all of them are ready.</summary>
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

/// <summary>Dresses another player's character during a visit.</summary>
public sealed class DressUpOtherPlayerShowSceneSwitchDressController : DressUpSwitchController
{
    public bool isPlayer;

    protected override void OnCachedBoneweaveInfoUpdated()
    {
        base.OnCachedBoneweaveInfoUpdated();
        this.SendEvent(new ChangeOtherPlayerDress(isPlayer));
    }
}
