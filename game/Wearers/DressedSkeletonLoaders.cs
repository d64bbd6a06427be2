
namespace Casolet.Wearers;

/// <summary>
/// Loads the baked skin of a character in the user interface: its outfit in a single texture. Loading fails if the skin can't be applied to the
/// character.
/// </summary>
public sealed class DressUpSkeletonGraphicDynamicAtlasLoader : SkeletonGraphicDynamicAtlasLoader
{
    protected override bool RequiresMatchingSkin => true;
}

/// <summary>
/// Loads the baked skin of a character in the world: its outfit in a single texture. Loading fails if the skin can't be applied to the character.
/// </summary>
public sealed class DressUpSkeletonRendererDynamicAtlasLoader : SkeletonRendererDynamicAtlasLoader
{
    protected override bool RequiresMatchingSkin => true;

    public bool LoadSkinFromDownloadBytes(byte[] atlasBytes, byte[] infoBytes, string dataVersion) =>
        LoadSkinFromBytes(atlasBytes, infoBytes, dataVersion);
}
