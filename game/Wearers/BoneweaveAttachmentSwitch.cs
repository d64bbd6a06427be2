using System.Collections;
using System.Numerics;
using Casolet.Engine;

namespace Casolet.Wearers;

/// <summary>The image to show in a slot of a skeleton. Instances are reused.</summary>
public class ChangeAttachmentArgs
{
    public Slot? slot;
    public string attachmentName = "";
    /// <summary>The new image. Null restores the character's own image.</summary>
    public Texture? texture;
    /// <summary>Offset of the image's center from the center of the slot's untrimmed image, in pixels.</summary>
    public Vector2 offset;
    public int originWidth = 2;
    public int originHeight = 2;
    /// <summary>The sprites to show. Null to show the whole texture.</summary>
    public Layers? layers;
    /// <summary>The new shader. Null leaves the shader unchanged.</summary>
    public Shader? shader;
    public Color color;

    public virtual void Clear()
    {
        slot = null;
        attachmentName = "";
        texture = null;
        offset = default;
        (originWidth, originHeight) = (2, 2);
        layers = null;
        shader = null;
    }
}

/// <summary>
/// Replaces the images in the slots of one character. The character gets its own skin and materials for this, so the skeleton data that it
/// shares with other characters stays the same.
/// </summary>
public class BoneweaveAttachmentSwitch : BaseStagehandBehaviourController
{
    public SkeletonRenderer? skeletonRenderer;

    /// <summary>The materials of all attachments are copies of this one.</summary>
    public Material? defaultMaterial;

    readonly Dictionary<string, Material> attachmentName2Material = [];

    public virtual Skeleton? Skeleton => skeletonRenderer?.Skeleton;

    public virtual SkeletonRenderer? SkeletonRenderer => skeletonRenderer;

    public bool isRendererValid => skeletonRenderer?.IsReady == true;

    /// <summary>The character's own skin. Null until the slots can be changed.</summary>
    [DataIgnore]
    public Skin? customSkin { get; private set; }

    protected override IEnumerator? Start()
    {
        if (!skeletonRenderer.Exists())
            yield break;
        yield return Wait.Until(() => isRendererValid);
        UpdateCacheBoneweaveInfo();
    }

    /// <summary>
    /// Creates the character's own skin. <see cref="Start"/> does this when the skeleton is ready. Call it directly to avoid the wait.
    /// </summary>
    public void UpdateCacheBoneweaveInfo()
    {
        if (!defaultMaterial.Exists())
        {
            defaultMaterial = new Material(SkinColoring.Character) { Name = "Character[Instance]" };
            defaultMaterial.Set(SkinColoring.Clamp, 0);
            defaultMaterial.Set(SkinColoring.ColorClamp, 0);
        }
        EnsureDifferentSkin();
        OnCachedBoneweaveInfoUpdated();
    }

    /// <summary>Called when the character's own skin has been created, so that its slots can be changed.</summary>
    protected virtual void OnCachedBoneweaveInfoUpdated() { }

    /// <returns>The attachment that the slot now shows. Null if the skin has no attachment with this name.</returns>
    public Attachment? ChangeSlotAttachment(ChangeAttachmentArgs args)
    {
        var slot = args.slot!;
        if (customSkin?.GetSlotAttachment(slot, args.attachmentName) is not { } attachment)
        {
            this.LogError($"没有这个Attachment: {args.attachmentName} in slot: {slot.Name}");
            return null;
        }
        var material = attachmentName2Material[args.attachmentName];
        if (args.shader != null)
            material.Shader = args.shader;
        var original = OriginalOf(slot, args.attachmentName);
        var texture = args.texture.Exists() ? args.texture : original.Sprite?.Texture;
        if (texture != material.GetTexture(SkinColoring.MainTexture) || args.layers != null)
        {
            if (texture != null)
                material.Set(SkinColoring.MainTexture, texture);
            var layers = !args.texture.Exists() ? original.Layers : args.layers ?? new(CreateAtlasRegion(
                attachment, args.offset, args.texture.Width, args.texture.Height, args.originWidth, args.originHeight, material));
            attachment = original.With(layers, material);
        }
        material.Name = $"{slot.Name}-{texture?.Name}";
        SetSlotAttachment(slot, attachment);
        slot.Color = args.color;
        return attachment;
    }

    /// <param name="isPMA">Whether the colors of the image are premultiplied by alpha.</param>
    public Attachment? ChangeSlotAttachment(ChangeAttachmentArgs args, bool isPMA, MaskUse maskInteraction)
    {
        if (!Enum.IsDefined(maskInteraction))
            throw new ArgumentOutOfRangeException(nameof(maskInteraction), maskInteraction, null);
        var attachment = ChangeSlotAttachment(args);
        if (attachment?.Material is not { } material)
            return attachment;
        if (isPMA)
        {
            material.Switch("_ALPHABLEND_ON", false);
            material.Switch("_ALPHAPREMULTIPLY_ON", true);
        }
        skeletonRenderer!.MaskUse = maskInteraction;
        return attachment;
    }

    /// <summary>Restores the character's own image and the initial color of the slot.</summary>
    public void ResetSlotAttachment(Slot slot, string attachmentName)
    {
        if (customSkin?.GetSlotAttachment(slot, attachmentName) != null
            && ChangeSlotAttachment(new() { slot = slot, attachmentName = attachmentName }) is { } attachment)
            SetSlotAttachment(slot, attachment);
    }

    public void ResetSlotCurrentAttachment(Slot slot)
    {
        if (slot.Attachment is { } shown)
            ResetSlotAttachment(slot, shown.Name);
    }

    public void SetSlotAttachment(Slot slot, Attachment attachment) => customSkin?.SetSlotAttachment(slot, attachment);

    public void ChangeSlotColor(string slotName, Color color)
    {
        if (Skeleton?.FindSlot(slotName) is { } slot)
            slot.Color = color;
    }

    public void ChangeSlotMaterial(string slotName, Material material, bool keepTexture, bool followProperties)
    {
        if (Skeleton?.FindSlot(slotName) is { } slot)
            ChangeSlotMaterial(slot, material, keepTexture, followProperties);
    }

    /// <summary>Makes all attachments of a slot use the shader of a material.</summary>
    /// <param name="followProperties">Whether to copy the other values of the material, too.</param>
    public void ChangeSlotMaterial(Slot slot, Material material, bool keepTexture, bool followProperties)
    {
        foreach (var name in AttachmentNamesOf(slot))
        {
            var own = attachmentName2Material[name];
            own.Shader = material.Shader;
            var texture = own.GetTexture(SkinColoring.MainTexture);
            if (followProperties)
                own.CopyValues(material);
            if (keepTexture && texture != null)
                own.Set(SkinColoring.MainTexture, texture);
        }
    }

    public void ChangeSlotShader(Slot slot, Shader shader)
    {
        if (attachmentName2Material.TryGetValue(slot.Name, out var material) && material.Shader.Name != shader.Name)
            material.Shader = shader;
    }

    public virtual Attachment? GetChangedAttachmentBySlotName(string slotName) =>
        Skeleton?.FindSlot(slotName) is { } slot ? customSkin?.GetSlotAttachment(slot, slot.Data.AttachmentName) : null;

    /// <summary>
    /// Returns a sprite that shows the whole texture. An attachment that is deformed by bones keeps its size, and the sprite is placed
    /// inside it. Any other attachment takes on the size of the sprite.
    /// </summary>
    protected virtual Sprite CreateAtlasRegion(Attachment attachment, Vector2 offset,
        int actualWidth, int actualHeight, int originWidth, int originHeight, Material material)
    {
        var (actual, origin) = (new Vector2(actualWidth, actualHeight), new Vector2(originWidth, originHeight));
        return new Sprite(material.GetTexture(SkinColoring.MainTexture)!)
        {
            UntrimmedSize = attachment.IsDeformable ? origin : actual,
            Offset = attachment.IsDeformable ? offset + (origin - actual) / 2 : offset,
        };
    }

    protected override void Destroyed()
    {
        foreach (var material in attachmentName2Material.Values)
            material.Destroy();
    }

    /// <summary>Returns the names of all attachments that the slot can show. Some of them appear only in certain animations.</summary>
    protected string[] AttachmentNamesOf(Slot slot) => [.. (customSkin?.EntriesOf(slot.Index) ?? []).Select(static entry => entry.Name)];

    void EnsureDifferentSkin()
    {
        var skeleton = Skeleton!;
        if (customSkin != null && customSkin == skeleton.Skin)
            return;
        customSkin = new Skin("custom skin");
        customSkin.Add(skeleton.Skin ?? skeleton.Data.DefaultSkin);
        skeleton.Skin = customSkin;
        foreach (var slot in skeleton.Slots)
            foreach (var name in AttachmentNamesOf(slot))
            {
                var material = defaultMaterial!.Copy();
                material.Name = $"{slot.Name}-original";
                attachmentName2Material[name] = material;
                ResetSlotAttachment(slot, name);
            }
    }

    // The shared skeleton data still contains the original attachments.
    Attachment OriginalOf(Slot slot, string name) => Skeleton!.Data.DefaultSkin.Find(slot.Index, name) ?? customSkin!.Find(slot.Index, name)!;
}
