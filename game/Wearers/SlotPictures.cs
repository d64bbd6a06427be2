using System.Numerics;
using Casolet.Assets;
using Casolet.Engine;
using Casolet.Widgets;

namespace Casolet.Wearers;

/// <summary>
/// What a piece of clothing has for one slot: a picture for each attachment, and by the same name with a mark behind it what lies on
/// and under that. A sprite's pivot is where the middle of the slot's canvas lies.
/// </summary>
static class SlotPictures
{
    const string Trim = "Trim", Shine = "Shine", Shadow = "Cast";

    /// <summary>What a piece shows at a place; null where it shows nothing, as a hat does at the feet.</summary>
    public static DynamicTexture? Load(string path) =>
        path.Length > 0 && (AddressableHelper.MainManifest == null || AddressableHelper.ContainsAsset(path))
            ? ResourceUtil.LoadAsset<DynamicTexture>(path)
            : null;

    /// <summary>Null when the texture is one plain picture.</summary>
    public static Layers? LayersOf(DynamicTexture pictures, string attachmentName)
    {
        if (Find("") is not { } picture)
            return null;
        // The same figure fills a page and stands small in a room.
        picture.Texture.HasMipmaps = true;
        return new(picture, Find(Trim), Find(Shine), Find(Shadow));

        Sprite? Find(string mark) =>
            pictures.GetSpriteInfo(attachmentName + mark) is { } info && info.CreateSprite(pictures.texture) is { } sprite
                ? OnCanvas(sprite, pictures.originSize)
                : null;
    }

    static Sprite OnCanvas(Sprite sprite, Vector2 canvas)
    {
        var full = canvas * sprite.PixelsPerUnit / 100;
        return new Sprite(sprite.Texture, sprite.Area) { Name = sprite.Name, FullSize = full, Offset = full / 2 - sprite.Pivot * sprite.Area.Size };
    }
}
