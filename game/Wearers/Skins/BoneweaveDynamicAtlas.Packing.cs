using System.Collections;
using Casolet.Widgets;

namespace Casolet.Wearers;

public static partial class BoneweaveDynamicAtlas
{
    const int Padding = 2;

    /// <summary>The final image of a garment or body part, with all colors and effects applied.</summary>
    sealed record BakedImage(AttachmentInfo Owner, Texture Picture);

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
            var atlasInfo = newSkinInfo.atlases[id] = new AtlasInfo { name = id, textureNames = [.. baked.Select(static part => part.Picture.Name)] };
            var packed = TexturePacker.Pack([.. baked.Select(static part => part.Picture)], Padding, maxSize);
            yield return null;

            if (packed is not var (atlas, places))
            {
                Log.Error($"{maxSize}装不下");
                yield break;
            }
            atlas.Name = id;
            atlasInfo.texture = atlas;
            ASTC_BLOCKSIZE? block = textureFormat switch
            {
                TextureFormat.Astc4x4 => ASTC_BLOCKSIZE.ASTC_4x4,
                TextureFormat.Astc6x6 => ASTC_BLOCKSIZE.ASTC_6x6,
                _ => null,
            };
            if (block is { } blockSize)
            {
                var job = new CompressorASTC(atlas, blockSize, hasAlpha: true);
                var handle = job.Compress();
                while (!handle.IsCompleted)
                    yield return null;
                var compressed = new Texture(atlas.Width, atlas.Height, textureFormat);
                compressed.SetRawData(job.GetResultAndDispose()!);
                compressed.Apply();
                atlas.Destroy();
                atlasInfo.texture = compressed;
            }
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
            foreach (var (_, picture) in baked)
                picture.Destroy();
        }
    }

    /// <summary>Merges the layers of an attachment, such as details and highlights, into one image in the given color.</summary>
    public static Texture MixEffectToTexture(Attachment source, Material? material, Color color)
    {
        material?.Set(SkinColoring.TintProperty, color);
        return SkinColoring.BakeLayers(source, material, color);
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

        void Add(SlotInfo slot, string name, Sprite sprite, Texture picture)
        {
            var owner = slot.attachments[name] = new AttachmentInfo
            {
                attachmentName = name,
                textureName = picture.Name,
                atlasRegionInfo = new AtlasRegionInfo
                {
                    width = picture.Width,
                    height = picture.Height,
                    originWidth = (int)sprite.UntrimmedSize.X,
                    originHeight = (int)sprite.UntrimmedSize.Y,
                    offsetX = sprite.Offset.X,
                    offsetY = sprite.Offset.Y,
                },
            };
            baked.Add(new(owner, picture));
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
