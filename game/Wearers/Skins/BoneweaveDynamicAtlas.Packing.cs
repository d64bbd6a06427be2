namespace Casolet.Wearers;

public static partial class BoneweaveDynamicAtlas
{
    const int Padding = 2;

    /// <summary>The final image of a garment or body part, with all colors and effects applied.</summary>
    /// <param name="Create">Creates the image. Can run on any thread.</param>
    sealed record BakedImage(AttachmentInfo Owner, Func<Texture> Create);

    /// <summary>
    /// Bakes everything that a character wears into one texture, and caches it as the skin with this ID. Takes several frames. If the
    /// images don't fit into one texture, the old skin stays.
    /// </summary>
    /// <param name="mixMatEffect">Ignored. Effects are always included.</param>
    public static IEnumerator PackSkin(BoneweaveAttachmentSwitch switchScript, string id, int maxSize, bool mixMatEffect, TextureFormat textureFormat)
    {
        var baked = new List<BakedImage>();
        var newSkinInfo = new SkinInfo();
        try
        {
            Bake(switchScript, newSkinInfo, baked);
            var atlasInfo = newSkinInfo.atlases[id] = new AtlasInfo
            {
                name = id,
                textureNames = [.. baked.Select(static part => part.Owner.textureName!)],
            };
            var packing = Task.Run(() => Pack([.. baked.Select(static part => part.Create())], maxSize, textureFormat));
            while (!packing.IsCompleted)
                yield return null;
            if (packing.GetAwaiter().GetResult() is not var (atlas, places))
            {
                Log.Error($"{maxSize}装不下");
                yield break;
            }
            atlas.Name = id;
            atlasInfo.texture = atlas;
            (atlasInfo.width, atlasInfo.height) = (atlas.Width, atlas.Height);
            for (var i = 0; i < baked.Count; i++)
                Place(baked[i].Owner.atlasRegionInfo!, places[i], atlas.Width, atlas.Height);
            UnloadSkinInfo(id);
            _skinInfosCache[id] = newSkinInfo;
        }
        finally
        {
            if (_skinInfosCache.GetValueOrDefault(id) != newSkinInfo)
                newSkinInfo.Dispose();
        }
    }

    /// <inheritdoc cref="SkinColoring.BakeLayers"/>
    public static Func<Texture> MixEffectToTexture(Attachment source, Material? material, Color color)
    {
        material?.Set(SkinColoring.TintProperty, color);
        return SkinColoring.BakeLayers(source, material, color);
    }

    /// <summary>Combines textures into an atlas of the given format. Returns null if they don't fit.</summary>
    static (Texture Atlas, Rect[] Places)? Pack(IReadOnlyList<Texture> pictures, int maxSize, TextureFormat format)
    {
        var packed = TexturePacker.Pack(pictures, Padding, maxSize);
        if (packed is not var (atlas, places) || format is not (TextureFormat.Astc4x4 or TextureFormat.Astc6x6))
            return packed;
        var compressed = new Texture(atlas.Width, atlas.Height, format);
        compressed.SetRawData(AstcCodec.Pack(atlas.Pixels, atlas.Width, atlas.Height, format == TextureFormat.Astc4x4 ? 4 : 6, hasAlpha: true));
        return (compressed, places);
    }

    static void Bake(BoneweaveAttachmentSwitch switchScript, SkinInfo into, List<BakedImage> baked)
    {
        foreach (var (index, name, attachment) in switchScript.customSkin!.Entries)
        {
            if (attachment.Sprite is not { } sprite)
                continue;
            if (!into.slots.TryGetValue(index, out var slot))
                into.slots[index] = slot = new SlotInfo { slotIndex = index };
            Add(slot, name, sprite, MixEffectToTexture(attachment, attachment.Material, switchScript.Skeleton!.Slots[index].Color));
            if (attachment.Shadow?.Sprite is { } shadow)
                Add(slot, name + ShadowSuffix, shadow, SkinColoring.Cut(shadow));
        }

        void Add(SlotInfo slot, string name, Sprite sprite, Func<Texture> create)
        {
            var owner = slot.attachments[name] = new AttachmentInfo
            {
                attachmentName = name,
                textureName = sprite.Texture.Name,
                atlasRegionInfo = new AtlasRegionInfo
                {
                    width = (int)sprite.TextureArea.Width,
                    height = (int)sprite.TextureArea.Height,
                    originWidth = (int)sprite.UntrimmedSize.X,
                    originHeight = (int)sprite.UntrimmedSize.Y,
                    offsetX = sprite.Offset.X,
                    offsetY = sprite.Offset.Y,
                },
            };
            baked.Add(new(owner, create));
        }
    }

    // Stores the place of an image in the atlas. Texture coordinates start at the bottom, pixel coordinates at the top.
    static void Place(AtlasRegionInfo region, Rect share, int width, int height)
    {
        (region.u, region.v, region.u2, region.v2) = (share.X, share.Top, share.Right, share.Y);
        region.x = Round(share.X * width);
        region.y = Round(height - share.Y * height - share.Height * height);
        region.width = Round(share.Width * width);
        region.height = Round(share.Height * height);

        static int Round(float value) => (int)Math.Round((double)value);
    }
}
