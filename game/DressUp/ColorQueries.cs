namespace Casolet.DressUp;

/// <summary>Query for the original color of a garment. The result is empty if the garment can't be recolored.</summary>
public sealed class DressUpBaseDataGetBaseColorQuery(int tabId, int assetId) : Query<string>
{
    protected override string OnDo() => this.GetSystem<DressUpSystem>().GetColors(tabId, assetId)?.baseColor ?? "";
}

/// <summary>Query that checks whether a garment can be recolored.</summary>
public sealed class DressUpShowItemIconColorQuery(int tabId, int assetId) : Query<bool>
{
    protected override bool OnDo() => this.GetSystem<DressUpSystem>().GetColors(tabId, assetId) != null;
}

/// <summary>Identifies a worn garment for a <see cref="DressUpGetSelectColorsQuery"/>.</summary>
public readonly record struct DressUpGetColorsInfo(int belongTabId, int assetId, string? color);

/// <param name="color">The selected color.</param>
/// <param name="colorValues">Minimum value of each color channel, from 0 to 1. It keeps details visible in dark colors.</param>
public sealed record DressUpMainColorPaletteInfo(string? color, List<string> colors, float colorValues);

/// <summary>Query for the colors that the player can choose for a worn garment. The list is empty if the garment can't be recolored.</summary>
public sealed class DressUpGetSelectColorsQuery(DressUpGetColorsInfo garment) : Query<DressUpMainColorPaletteInfo>
{
    protected override DressUpMainColorPaletteInfo OnDo()
    {
        var dressing = this.GetSystem<DressUpSystem>();
        if (dressing.GetColors(garment.belongTabId, garment.assetId) is not { } colors)
            return new(null, [], 0);
        var isKnown = colors.canSelectColor.Count == 0 || garment.color != null && colors.canSelectColor.Contains(garment.color);
        return new(isKnown ? garment.color : colors.baseColor, colors.canSelectColor,
            dressing.dressUpCacheDataModel.colorValues.GetValueOrDefault(garment.assetId));
    }
}

/// <summary>Query for the path of the material that draws hair in the given colors.</summary>
public sealed class DressUpGetColorsMaterialPathQuery(string colors) : Query<string>
{
    protected override string OnDo() =>
        this.GetSystem<DressUpSystem>().dressUpCacheDataModel.hairMaterialPath.GetValueOrDefault(colors, "Materials/Hairs/HairColor001.mat");
}

/// <summary>The original color of a garment, and the colors that the player can choose for it.</summary>
public sealed record DressColorChangeData(string baseColor, List<string> canSelectColor);
