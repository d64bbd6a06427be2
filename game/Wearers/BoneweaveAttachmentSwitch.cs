namespace Casolet.Wearers;

/// <summary>Describes how to replace one image of an animated character.</summary>
public class ChangeAttachmentArgs
{
    public Slot? slot;
    public string attachmentName = "";
    /// <summary>The new image. Null restores the original image.</summary>
    public Texture? texture;
    /// <summary>How far the image's center moved when its transparent borders were trimmed, in pixels.</summary>
    public Vector2 offset;
    public int originWidth = 2;
    public int originHeight = 2;
    /// <summary>The sprites to draw on top of each other. Null to show the whole texture.</summary>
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
/// Replaces the images of one character, for example to dress it. The character gets its own skin and materials, because it shares its skeleton
/// data with other characters.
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

    /// <summary>The skin that only this character uses. Null until the skeleton is ready.</summary>
    [DataIgnore]
    public Skin? customSkin { get; private set; }

    protected override void Start() => Run(CreateSkinWhenReady());

    IEnumerator CreateSkinWhenReady()
    {
        if (!skeletonRenderer.Exists())
            yield break;
        yield return Wait.Until(() => isRendererValid);
        CreateCustomSkin();
    }

    /// <summary>
    /// Creates the skin that only this character uses. <see cref="Start"/> calls this method when the skeleton is ready. Only call it directly if the
    /// character must be dressed earlier.
    /// </summary>
    public void CreateCustomSkin()
    {
        if (!defaultMaterial.Exists())
        {
            defaultMaterial = new Material(SkinColoring.Character) { Name = "Character[Instance]" };
            defaultMaterial.Set(SkinColoring.Clamp, 0);
            defaultMaterial.Set(SkinColoring.ColorClampProperty, 0);
        }
        EnsureDifferentSkin();
        OnCachedBoneweaveInfoUpdated();
    }

    /// <summary>Called when the character is ready to be dressed.</summary>
    protected virtual void OnCachedBoneweaveInfoUpdated() { }

    /// <summary>Changes the image that a slot of the skeleton shows.</summary>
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
        var original = GetOriginalAttachment(slot, args.attachmentName);
        var texture = args.texture.Exists() ? args.texture : original.Sprite?.Texture;
        if (texture != material.GetTexture(SkinColoring.MainTextureProperty) || args.layers != null)
        {
            if (texture != null)
                material.Set(SkinColoring.MainTextureProperty, texture);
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
        skeletonRenderer?.MaskUse = maskInteraction;
        return attachment;
    }

    /// <summary>Makes a slot of the skeleton show its original image in its original color again.</summary>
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

    /// <summary>Makes all images in a slot use the shader of the given material.</summary>
    /// <param name="followProperties">Whether to copy the other values of the material, too.</param>
    public void ChangeSlotMaterial(Slot slot, Material material, bool keepTexture, bool followProperties)
    {
        foreach (var name in GetAttachmentNames(slot))
        {
            var own = attachmentName2Material[name];
            own.Shader = material.Shader;
            var texture = own.GetTexture(SkinColoring.MainTextureProperty);
            if (followProperties)
                own.CopyValues(material);
            if (keepTexture && texture != null)
                own.Set(SkinColoring.MainTextureProperty, texture);
        }
    }

    public void ChangeSlotShader(Slot slot, Shader shader)
    {
        if (attachmentName2Material.TryGetValue(slot.Name, out var material) && material.Shader.Name != shader.Name)
            material.Shader = shader;
    }

    public virtual Attachment? GetChangedAttachmentBySlotName(string slotName) =>
        Skeleton?.FindSlot(slotName) is { } slot ? customSkin?.GetSlotAttachment(slot, slot.Data.AttachmentName) : null;

    /// <summary>Creates a sprite from the material's texture.</summary>
    protected virtual Sprite CreateAtlasRegion(Attachment attachment, Vector2 offset,
        int actualWidth, int actualHeight, int originWidth, int originHeight, Material material)
    {
        var (actual, origin) = (new Vector2(actualWidth, actualHeight), new Vector2(originWidth, originHeight));
        return new Sprite(material.GetTexture(SkinColoring.MainTextureProperty)!)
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
    protected string[] GetAttachmentNames(Slot slot) => [.. (customSkin?.GetSlotEntries(slot.Index) ?? []).Select(static entry => entry.Name)];

    void EnsureDifferentSkin()
    {
        var skeleton = Skeleton!;
        if (customSkin != null && customSkin == skeleton.Skin)
            return;
        customSkin = new Skin("custom skin");
        customSkin.Add(skeleton.Skin ?? skeleton.Data.DefaultSkin);
        skeleton.Skin = customSkin;
        foreach (var slot in skeleton.Slots)
            foreach (var name in GetAttachmentNames(slot))
            {
                var material = defaultMaterial!.Copy();
                material.Name = $"{slot.Name}-original";
                attachmentName2Material[name] = material;
                ResetSlotAttachment(slot, name);
            }
    }

    // The shared skeleton data still contains the original attachments.
    Attachment GetOriginalAttachment(Slot slot, string name) =>
        Skeleton!.Data.DefaultSkin.Find(slot.Index, name) ?? customSkin!.Find(slot.Index, name)!;
}
