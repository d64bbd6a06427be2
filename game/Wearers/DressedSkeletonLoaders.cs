
namespace Casolet.Wearers;

/// <summary>Loads the baked skin of a character in the user interface. Loading succeeds only if the character then wears the skin.</summary>
public sealed class DressUpSkeletonGraphicDynamicAtlasLoader : SkeletonGraphicDynamicAtlasLoader
{
    protected override bool IsExact => true;
}

/// <summary>Loads the baked skin of a character in the world. Loading succeeds only if the character then wears the skin.</summary>
public sealed class DressUpSkeletonRendererDynamicAtlasLoader : SkeletonRendererDynamicAtlasLoader
{
    protected override bool IsExact => true;

    public bool LoadSkinFromDownloadBytes(byte[] atlasBytes, byte[] infoBytes, string dataVersion) =>
        LoadSkinFromBytes(atlasBytes, infoBytes, dataVersion);
}
