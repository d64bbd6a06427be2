/*
 * Copies outfits piece by piece, so that changing the clothes in a copy leaves the source outfit
 * as it was.
 */
namespace Casolet.State;

public partial class DressUpData
{
    /// <summary>
    /// Copies dressAsset only.
    /// </summary>
    public DressUpData DeepClone() => new() { dressAsset = [.. dressAsset.Select(static item => item.Clone())] };
}

public partial class DressUpSystemInfo
{
    public DressUpSystemInfo() { }

    public DressUpSystemInfo(int belongTabId, int assetId, string? color)
    {
        this.belongTabId = belongTabId;
        this.assetId = assetId;
        this.color = color;
    }

    public DressUpSystemInfo Clone() => new(belongTabId, assetId, color);
}
