using Casolet.Widgets;

namespace Casolet.Tabs;

/// <summary>A thing has been unlocked and belongs into the tree.</summary>
/// <param name="gameAssetType">"Decor" or "Dress".</param>
/// <param name="belongTabType">The tab or sub-tab that shall hold it.</param>
public readonly record struct UnLockedAssetInfo(string gameAssetType, int belongTabType, BaseTabSystemItemInfo tabItemInfo);

public readonly record struct AssetIconImageInfo(string imageName, string imagePath);

/// <summary>The red mark of a tab or of a thing has come or gone.</summary>
public readonly record struct RefreshRed(bool isTabId, int assetId, bool show);

/// <summary>The catalogue has slid in.</summary>
public readonly record struct TabAnimDone;

/// <summary>A thing in the catalogue's list.</summary>
public class TabScrollItemDataInfo(bool selected, BaseTabSystemItemInfo baseTabSystemItemInfo) : ScrollItemDataBase
{
    /// <summary>It stands in a room, or the player wears it.</summary>
    public bool selected = selected;
    public readonly BaseTabSystemItemInfo baseTabSystemItemInfo = baseTabSystemItemInfo;
}

public sealed class DressUpTabScrollItemDataInfo(
    bool selected, bool partnerselected, bool canChangeColor, BaseTabSystemItemInfo baseTabSystemItemInfo)
    : TabScrollItemDataInfo(selected, baseTabSystemItemInfo)
{
    public bool partnerselected = partnerselected;
    public readonly bool canChangeColor = canChangeColor;
}
