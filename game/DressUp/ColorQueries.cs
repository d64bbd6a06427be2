using Casolet.Engine;

namespace Casolet.DressUp;

/// <summary>The color in which a piece comes; empty for one that can't be dyed.</summary>
public sealed class DressUpBaseDataGetBaseColorQuery(int tabId, int assetId) : Query<string>
{
    protected override string OnDo() => this.GetSystem<DressUpSystem>().ColorsOf(tabId, assetId)?.baseColor ?? "";
}

/// <summary>Whether a piece can be dyed.</summary>
public sealed class DressUpShowItemIconColorQuery(int tabId, int assetId) : Query<bool>
{
    protected override bool OnDo() => this.GetSystem<DressUpSystem>().ColorsOf(tabId, assetId) != null;
}

/// <summary>A worn piece whose palette is asked for.</summary>
public readonly record struct DressUpGetColorsInfo(int belongTabId, int assetId, string? color);

/// <param name="color">The one to mark.</param>
/// <param name="colorValues">How strongly the piece takes its dye.</param>
public sealed record DressUpMainColorPaletteInfo(string? color, List<string> colors, float colorValues);

/// <summary>The palette of a worn piece; an empty one if it can't be dyed.</summary>
public sealed class DressUpGetSelectColorsQuery(DressUpGetColorsInfo worn) : Query<DressUpMainColorPaletteInfo>
{
    protected override DressUpMainColorPaletteInfo OnDo()
    {
        var dressing = this.GetSystem<DressUpSystem>();
        if (dressing.ColorsOf(worn.belongTabId, worn.assetId) is not { } colors)
            return new(null, [], 0);
        var isKnown = colors.canSelectColor.Count == 0 || worn.color != null && colors.canSelectColor.Contains(worn.color);
        return new(isKnown ? worn.color : colors.baseColor, colors.canSelectColor,
            dressing.dressUpCacheDataModel.colorValues.GetValueOrDefault(worn.assetId));
    }
}

/// <summary>The material that draws hair of that color, or of those colors.</summary>
public sealed class DressUpGetColorsMaterialPathQuery(string colors) : Query<string>
{
    protected override string OnDo() =>
        this.GetSystem<DressUpSystem>().dressUpCacheDataModel.hairMaterialPath.GetValueOrDefault(colors, "Materials/Hairs/HairColor001.mat");
}

/// <summary>The colors that a piece can have. In the first it is drawn as it is.</summary>
public sealed record DressColorChangeData(string baseColor, List<string> canSelectColor);
