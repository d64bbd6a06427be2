namespace Casolet.Tabs;

public enum TabSystemInfoType { None, Tab, SubTab, AssetItem }

/// <param name="subTabType">ID of the selected sub-tab. 0 for none.</param>
public readonly record struct TabItemClickInfo(int tabType, TabSystemInfoType type, int subTabType);

/// <summary>Raised when the player gets an item, so that its catalogue lists it.</summary>
/// <param name="AssetType">"Decor" or "Dress".</param>
/// <param name="Tab">ID of the tab or sub-tab that contains the item.</param>
public readonly record struct ItemUnlockedEvent(string AssetType, int Tab, int Id);

/// <summary>Raised when an item is new to the player or has been looked at. Its catalogue then shows or hides the red dot.</summary>
public readonly record struct ItemRedDotChangedEvent(string AssetType, int Tab, int Id, bool IsNew);

public readonly record struct RedDotDressUpItemIdAddEvent(int ItemId);

public readonly record struct RedDotDressUpItemIdRemoveEvent(int ItemId);

public readonly record struct RedDotHomeDecorItemIdAddEvent(int ItemId);

public readonly record struct RedDotHomeDecorItemIdRemoveEvent(int ItemId);
