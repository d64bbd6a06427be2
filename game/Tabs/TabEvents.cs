namespace Casolet.Tabs;

public enum TabSystemInfoType { None, Tab, SubTab, AssetItem }

/// <summary>Raised when a tab or sub-tab of the catalogue is clicked, or opened by the game.</summary>
/// <param name="subTabType">ID of the sub-tab to open in the tab. 0 for the first one.</param>
public readonly record struct TabItemClickInfo(int tabType, TabSystemInfoType type, int subTabType);

/// <summary>Raised when the player gets an item, so that the catalogue lists it.</summary>
/// <param name="AssetType">"Decor" or "Dress".</param>
/// <param name="Tab">ID of the tab or sub-tab that contains the item.</param>
public readonly record struct ItemUnlockedEvent(string AssetType, int Tab, int Id);

/// <summary>Raised when the player gets a new item or has looked at it, so that the catalogue shows or hides the item's red dot.</summary>
public readonly record struct ItemRedDotChangedEvent(string AssetType, int Tab, int Id, bool IsNew);

public readonly record struct RedDotDressUpItemIdAddEvent(int ItemId);

public readonly record struct RedDotDressUpItemIdRemoveEvent(int ItemId);

public readonly record struct RedDotHomeDecorItemIdAddEvent(int ItemId);

public readonly record struct RedDotHomeDecorItemIdRemoveEvent(int ItemId);
