
namespace Casolet.Wearers;

/// <summary>Puts the baked skin of a person or pet on a figure of the interface, and says whether it is worn.</summary>
public sealed class DressUpSkeletonGraphicDynamicAtlasLoader : SkeletonGraphicDynamicAtlasLoader
{
    protected override bool IsExact => true;
}

/// <summary>The same on a figure of the world.</summary>
public sealed class DressUpSkeletonRendererDynamicAtlasLoader : SkeletonRendererDynamicAtlasLoader
{
    protected override bool IsExact => true;

    public bool LoadSkinFromDownloadBytes(byte[] atlasBytes, byte[] infoBytes, string dataVersion) =>
        LoadSkinFromBytes(atlasBytes, infoBytes, dataVersion);
}
