namespace Casolet.Wearers;

public static partial class BoneweaveDynamicAtlas
{
    /// <summary>Changes the character's skin (body and clothes). Returns false if the new skin can't be used.</summary>
    public static bool SetSkin(Skeleton skeleton, Material? material, string id, SkinInfo skinInfo)
    {
        try
        {
            if (!CheckSkinInfo(skinInfo, skeleton))
                return false;
            var atlas = skinInfo.atlases.Values.First().texture ?? throw new InvalidDataException("the skin has no texture");
            // Mipmaps keep the character smooth when it is small on the screen.
            atlas.HasMipmaps = true;
            var own = material?.Copy() ?? new Material(Shader.Default);
            own.Name = $"{material?.Name}[instance]";
            own.Set(SkinColoring.MainTextureProperty, atlas);
            var worn = new Skin(id + "_Skin");
            foreach (var (slot, name, attachment) in GetSkin(skeleton).Entries)
                worn.Set(slot, name, skinInfo.slots.GetValueOrDefault(slot)?.attachments is { } baked && baked.TryGetValue(name, out var info)
                    ? CreateAttachmentFromRuntimeAtlas(attachment, info, own, baked.GetValueOrDefault(name + ShadowSuffix))
                    // Skins from older versions of the game may not contain this attachment.
                    : skeleton.Data.DefaultSkin.Find(slot, name) ?? attachment);
            // Change the character last: if the skin is damaged, the code above throws an exception.
            skeleton.Skin = worn;
            foreach (var slot in worn.Entries.GroupBy(static entry => entry.Slot))
                if (slot.Any(static entry => entry.Attachment.Sprite != null))
                    skeleton.Slots[slot.Key].ResetToSetupPose();
                else
                    skeleton.Slots[slot.Key].Color = new Color(1, 1, 1, 0);
            if (_skinInfosCache.GetValueOrDefault(id) != skinInfo)
                UnloadSkinInfo(id);
            _skinInfosCache[id] = skinInfo;
            return true;
        }
        catch (Exception problem)
        {
            Log.Error($"{problem.Message} ({id})");
            return false;
        }
    }

    /// <summary>
    /// Checks whether a saved skin fits the skeleton. If the skeleton's slots have been renumbered since then, corrects the numbers in the skin.
    /// </summary>
    public static bool CheckSkinInfo(SkinInfo skinInfo, Skeleton skeleton)
    {
        var skin = GetSkin(skeleton);
        if (skinInfo.slots.Values.All(slot =>
            GetAttachmentNames(slot).IsSubsetOf(skin.GetSlotEntries(slot.slotIndex).Select(static entry => entry.Name))))
            return true;
        Log.Error("数据中的Slot信息和现在Boneweave的Slot信息不一致，尝试修复");
        try
        {
            var found = new Dictionary<int, SlotInfo>(skinInfo.slots.Count);
            foreach (var old in skinInfo.slots.Values)
            {
                var index = int.MinValue;
                foreach (var name in GetAttachmentNames(old))
                {
                    var here = skin.Entries.First(entry => entry.Name == name).Slot;
                    if (index == int.MinValue)
                        index = here;
                    else if (index != here)
                        throw new InvalidDataException($"Attachment {name} 的SlotIndex {here} 和数据中本来应该一致的其它Attachment的SlotIndex {index} 不一致");
                }
                found[index] = new SlotInfo { slotIndex = index, attachments = old.attachments };
            }
            skinInfo.slots = found;
            return true;
        }
        catch (Exception problem)
        {
            Log.Error($"数据中的Slot信息和现在Boneweave的Slot信息不一致，且无法修复：{problem.Message}");
            return false;
        }
    }

    /// <summary>Returns a copy of the attachment with another image. The place on the skeleton stays the same.</summary>
    /// <param name="shadow">Image of the shadow that the attachment casts on the character. Null for none.</param>
    public static Attachment CreateAttachmentFromRuntimeAtlas(
        Attachment oldAttachment, AttachmentInfo info, Material material, AttachmentInfo? shadow = null)
    {
        var atlas = material.GetTexture(SkinColoring.MainTextureProperty) ?? throw new InvalidDataException($"{material} has no texture");
        return oldAttachment.With(new Layers(CreateSprite(info, atlas), Shadow: shadow == null ? null : CreateSprite(shadow, atlas)), material);
    }

    static Sprite CreateSprite(AttachmentInfo info, Texture atlas)
    {
        var region = info.atlasRegionInfo ?? throw new InvalidDataException($"{info.attachmentName} has no region in the atlas");
        if (!IsValid(region, atlas))
            throw new InvalidDataException($"{info.attachmentName} has an invalid region in the atlas");
        return new Sprite(atlas, new Rect(region.x, atlas.Height - region.y - region.height, region.width, region.height))
        {
            Name = info.textureName ?? "",
            UntrimmedSize = new Vector2(region.originWidth, region.originHeight),
            Offset = new Vector2(region.offsetX, region.offsetY),
        };
    }

    // Another player's skin can contain any numbers. An image that is larger than its original size would cover the whole screen.
    static bool IsValid(AtlasRegionInfo region, Texture atlas) =>
        Fits(region.x, region.width, atlas.Width) && Fits(region.y, region.height, atlas.Height)
        && Fits(region.offsetX, region.width, region.originWidth) && Fits(region.offsetY, region.height, region.originHeight);

    // The numbers are rounded, so they can exceed the limits by up to a pixel.
    static bool Fits(float start, int length, int whole) =>
        length > 0 && whole is > 0 and <= MaxAtlasSize && start >= -1 && start + length <= whole + 1;

    static Skin GetSkin(Skeleton skeleton) => skeleton.Skin ?? skeleton.Data.DefaultSkin;

    static HashSet<string> GetAttachmentNames(SlotInfo slot) =>
    [
        .. slot.attachments.Keys.Where(name =>
            !name.EndsWith(ShadowSuffix, StringComparison.Ordinal) || !slot.attachments.ContainsKey(name[..^ShadowSuffix.Length])),
    ];
}
