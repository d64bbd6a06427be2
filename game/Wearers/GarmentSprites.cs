using Casolet.Assets;
using Casolet.Widgets;

namespace Casolet.Wearers;

/// <summary>
/// Finds the images of a garment for one slot of a skeleton. The main image has the same name as the attachment that it replaces. A suffix marks
/// images with details, highlights or the shadow. The pivot of each sprite is the center of the full image, including transparent margins.
/// </summary>
static class GarmentSprites
{
    const string Trim = "Trim", HighlightSuffix = "Shine", ShadowSuffix = "Cast";

    /// <summary>Loads a garment's images for one slot of the skeleton. Returns null if there are none: a hat has no images for the feet.</summary>
    public static DynamicTexture? Load(string path) =>
        path.Length > 0 && (AddressableHelper.MainManifest == null || AddressableHelper.ContainsAsset(path))
            ? ResourceUtil.LoadAsset<DynamicTexture>(path)
            : null;

    /// <summary>Returns the sprites for an attachment, or null if the texture contains no sprite with the attachment's name.</summary>
    public static Layers? FindLayers(DynamicTexture texture, string attachmentName)
    {
        if (Find("") is not { } picture)
            return null;
        // Mipmaps keep the character smooth when it is small on the screen.
        picture.Texture.HasMipmaps = true;
        return new(picture, Find(Trim), Find(HighlightSuffix), Find(ShadowSuffix));

        Sprite? Find(string mark) =>
            texture.GetSpriteInfo(attachmentName + mark) is { } info && info.CreateSprite(texture.texture) is { } sprite
                ? PlaceOnCanvas(sprite, texture.originSize)
                : null;
    }

    static Sprite PlaceOnCanvas(Sprite sprite, Vector2 canvas)
    {
        var full = canvas * sprite.PixelsPerUnit / 100;
        return new Sprite(sprite.Texture, sprite.TextureArea)
        {
            Name = sprite.Name,
            UntrimmedSize = full,
            Offset = full / 2 - sprite.Pivot * sprite.TextureArea.Size,
        };
    }
}
