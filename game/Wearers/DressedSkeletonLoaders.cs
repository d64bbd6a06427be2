
namespace Casolet.Wearers;

/// <summary>Loads the baked skin of a character in the user interface. Loading succeeds only if the character then wears the skin.</summary>
public sealed class DressUpSkeletonGraphicDynamicAtlasLoader : SkeletonGraphicDynamicAtlasLoader
{
    protected override bool RequiresMatchingSkin => true;
}

/// <summary>Loads the baked skin of a character in the world. Loading succeeds only if the character then wears the skin.</summary>
public sealed class DressUpSkeletonRendererDynamicAtlasLoader : SkeletonRendererDynamicAtlasLoader
{
    protected override bool RequiresMatchingSkin => true;

    public bool LoadSkinFromDownloadBytes(byte[] atlasBytes, byte[] infoBytes, string dataVersion) =>
        LoadSkinFromBytes(atlasBytes, infoBytes, dataVersion);
}
