/*
 * Carries tab clicks and changes of red marks. The red dot commands send the add and remove events
 * after the save and the tabs have been told.
 */
namespace Casolet.Catalogue;

public enum TabSystemInfoType { None, Tab, SubTab, AssetItem }

/// <param name="subTabType">0 for none.</param>
public readonly record struct TabItemClickInfo(int tabType, TabSystemInfoType type, int subTabType);

public readonly record struct RedDotDressUpItemIdAddEvent(int ItemId);

public readonly record struct RedDotDressUpItemIdRemoveEvent(int ItemId);

public readonly record struct RedDotHomeDecorItemIdAddEvent(int ItemId);

public readonly record struct RedDotHomeDecorItemIdRemoveEvent(int ItemId);
