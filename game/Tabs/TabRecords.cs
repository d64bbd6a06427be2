using Casolet.Widgets;

namespace Casolet.Tabs;

/// <summary>An unlocked item, and the tab of the catalogue that will list it.</summary>
/// <param name="gameAssetType">"Decor" or "Dress".</param>
/// <param name="belongTabType">ID of the tab or sub-tab to which the item is added.</param>
public readonly record struct UnLockedAssetInfo(string gameAssetType, int belongTabType, BaseTabSystemItemInfo tabItemInfo);

public readonly record struct AssetIconImageInfo(string imageName, string imagePath);

/// <summary>Raised when the red dot of a tab or an item in the catalogue appears or disappears.</summary>
public readonly record struct RefreshRed(bool isTabId, int assetId, bool show);

/// <summary>Raised when the catalogue's items are visible, so that the tutorial's hand can point at one of them.</summary>
public readonly record struct TabAnimDone;

/// <summary>The data of an item's cell in the catalogue.</summary>
public class TabScrollItemDataInfo(bool selected, BaseTabSystemItemInfo baseTabSystemItemInfo) : ScrollItemDataBase
{
    /// <summary>Whether the item is in the room or worn by the player.</summary>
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
