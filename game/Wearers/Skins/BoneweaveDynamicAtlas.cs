using Casolet.State;

namespace Casolet.Wearers;

/// <summary>
/// Bakes the outfits of characters into skins. A baked skin has one texture with everything that the character wears. This class also
/// caches the skins, applies them, and reads and writes their files.
/// </summary>
public static partial class BoneweaveDynamicAtlas
{
    /// <summary>The name of a shadow is the name of the attachment that casts it, plus this suffix.</summary>
    const string ShadowSuffix = "Cast";

    internal const int MaxAtlasSize = 4096;

    static readonly Dictionary<string, SkinInfo> _skinInfosCache = [];

    public static bool TryGetSkinInfo(string id, out SkinInfo? skinInfo) => _skinInfosCache.TryGetValue(id, out skinInfo);

    public static void UnloadSkinInfo(string id)
    {
        if (_skinInfosCache.Remove(id, out var known))
            known.Dispose();
    }

    /// <summary>Writes the cached skin with this ID. This works only once, because the pixels are then removed from main memory.</summary>
    public static bool SerializeSkinInfo(string id, BinaryWriter infoWriter, BinaryWriter atlasWriter) => Serialize(id, infoWriter, atlas =>
    {
        var raw = atlas.GetRawData();
        atlasWriter.Write((int)atlas.Format);
        atlasWriter.Write(raw.Length);
        atlasWriter.Write(raw);
    });

    /// <summary>
    /// Writes the cached skin with this ID, and its texture as a PNG. This works only once, because the pixels are then removed from main memory.
    /// </summary>
    public static bool SerializeSkinInfoAndToPNG(string id, BinaryWriter infoWriter, BinaryWriter atlasWriter) =>
        Serialize(id, infoWriter, atlas => atlasWriter.Write(atlas.EncodePng()));

    /// <param name="isNewVersion">Only used in error messages. Skins from older versions of the game are read in the same way.</param>
    public static bool DeserializeSkinInfo(string id, BinaryReader infoReader, BinaryReader atlasReader, out SkinInfo? skinInfo, bool isNewVersion)
    {
        skinInfo = null;
        try
        {
            skinInfo = ReadInfo(infoReader);
            var format = (TextureFormat)atlasReader.ReadInt32();
            var count = atlasReader.ReadInt32();
            if (count < 0 || count > atlasReader.BaseStream.Length - 4)
                throw new InvalidDataException("BinaryNativeArray: count > br.BaseStream.Length - 4");
            var atlas = skinInfo.atlases.Values.First();
            if (atlas.width is < 1 or > MaxAtlasSize || atlas.height is < 1 or > MaxAtlasSize)
                throw new InvalidDataException($"{id}: the atlas can't have a size of {atlas.width} × {atlas.height} pixels");
            var texture = new Texture(atlas.width, atlas.height, format) { Name = id };
            texture.SetRawData(atlasReader.ReadBytes(count));
            texture.ApplyAndFreePixels();
            (atlas.texture, atlas.canBeDestroyed) = (texture, true);
            return true;
        }
        catch (Exception problem)
        {
            Log.Error($"{problem.Message} ({id}, {(isNewVersion ? "new" : "old")} version)");
            return false;
        }
    }

    /// <summary>Reads a skin whose texture is already loaded. The texture isn't destroyed together with the skin.</summary>
    public static bool DeserializeSkinInfo(string id, BinaryReader infoReader, Texture atlas, out SkinInfo? skinInfo)
    {
        skinInfo = null;
        try
        {
            skinInfo = ReadInfo(infoReader);
            (skinInfo.atlases[id].texture, skinInfo.atlases[id].canBeDestroyed) = (atlas, false);
            return true;
        }
        catch (Exception problem)
        {
            Log.Error($"{problem.Message} ({id})");
            return false;
        }
    }

    static bool Serialize(string id, BinaryWriter infoWriter, Action<Texture> writeAtlas)
    {
        if (!_skinInfosCache.TryGetValue(id, out var skin))
            return false;
        try
        {
            infoWriter.Write(skin.SerializeFast());
            if (skin.atlases[id].texture is not { IsReadable: true } atlas)
                throw new InvalidOperationException("the skin has no readable texture");
            writeAtlas(atlas);
            atlas.ApplyAndFreePixels();
            return true;
        }
        catch (Exception problem)
        {
            Log.Error($"{problem.Message} ({id})");
            return false;
        }
    }

    static SkinInfo ReadInfo(BinaryReader reader) =>
        reader.ReadBytes((int)(reader.BaseStream.Length - reader.BaseStream.Position)).DeserializeToSkinInfo();
}
