
namespace Casolet.Wearers;

/// <summary>
/// Loads a baked skin (a character's outfit in a single texture) for a character in the user interface. Fails if the skin doesn't fit the character.
/// </summary>
public sealed class DressUpSkeletonGraphicDynamicAtlasLoader : SkeletonGraphicDynamicAtlasLoader
{
    protected override bool RequiresMatchingSkin => true;
}

/// <summary>
/// Loads a baked skin (a character's outfit in a single texture) for a character in the scene. Fails if the skin doesn't fit the character.
/// </summary>
public sealed class DressUpSkeletonRendererDynamicAtlasLoader : SkeletonRendererDynamicAtlasLoader
{
    protected override bool RequiresMatchingSkin => true;

    public bool LoadSkinFromDownloadBytes(byte[] atlasBytes, byte[] infoBytes, string dataVersion) =>
        LoadSkinFromBytes(atlasBytes, infoBytes, dataVersion);
}
