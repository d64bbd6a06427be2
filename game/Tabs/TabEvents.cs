namespace Casolet.Tabs;

public enum TabSystemInfoType { None, Tab, SubTab, AssetItem }

/// <param name="subTabType">0 for none.</param>
public readonly record struct TabItemClickInfo(int tabType, TabSystemInfoType type, int subTabType);

/// <summary>A thing has become the player's: its catalogue lists it.</summary>
/// <param name="AssetType">"Decor" or "Dress".</param>
/// <param name="Tab">The tab or sub-tab that holds it.</param>
public readonly record struct ThingUnlocked(string AssetType, int Tab, int Id);

/// <summary>A thing is new to the player, or has been seen: its catalogue shows or takes away the red mark.</summary>
public readonly record struct ThingMarked(string AssetType, int Tab, int Id, bool IsNew);

public readonly record struct RedDotDressUpItemIdAddEvent(int ItemId);

public readonly record struct RedDotDressUpItemIdRemoveEvent(int ItemId);

public readonly record struct RedDotHomeDecorItemIdAddEvent(int ItemId);

public readonly record struct RedDotHomeDecorItemIdRemoveEvent(int ItemId);
