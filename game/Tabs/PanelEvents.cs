using Casolet.Engine;

namespace Casolet.Tabs;

// Events between the catalogue's panel, its tabs, its list and the cells in the list.

/// <summary>Raised when the catalogue's panel selects a tab or sub-tab. The list then shows the items in it.</summary>
public readonly record struct SelectTab(int selectTabId);

/// <summary>Raised after the player has received rewards. The selected tab may contain new items then.</summary>
public readonly record struct RefreshTab;

/// <summary>Raised when an item is placed or put on, or when it is removed.</summary>
public readonly record struct ChangeSelectIcon(bool selected, int assetId);

/// <summary>Tells the catalogue cell of an item to show or hide the frame that marks selected items.</summary>
public readonly record struct RefreshItemSelect(int assetId);

/// <summary>Tells the catalogue cell of an item to play the animation with which it appears.</summary>
public readonly record struct ItemShowAnim(int assetId);

/// <summary>Shows or hides the text that says that the player has no pets yet.</summary>
public readonly record struct RefreshPetTextShow(bool active);

/// <summary>Tells the list to adjust its height, so that it ends at the bottom of the screen.</summary>
public readonly record struct RefreshViewportHeight;

/// <summary>Sets an additional height for lists that adjust their height to the screen.</summary>
public readonly record struct ChangeRefreshViewportHeight(float height);

/// <summary>Raised when another list becomes visible. The arrow that indicates more rows then belongs to the new list.</summary>
public readonly record struct ChangeStyleStore(ScrollView? contestScroll);

/// <summary>Tells the catalogue's panel that an item was unlocked.</summary>
public readonly record struct UnlockRefreshTabItems(int belongTabType, BaseTabSystemItemInfo baseTabSystemItemInfo, bool justRefreshItemData);

/// <summary>Tells a tab's button to register as the target of the decorating tutorial.</summary>
public readonly record struct SetTabAtActivity(int tabId);

/// <summary>Tells the cell of an item to register as the target of the decorating tutorial.</summary>
public readonly record struct SetTabActivityItemPos(int assetId);

public readonly record struct SelectAssetId(int assetId);

public readonly record struct UnSelectAllAssetId;

/// <summary>Stops the player's current drag in the catalogue's grid of items.</summary>
public readonly record struct StopItemDrag;

/// <summary>Raised when the player switches between dressing the player character and the partner.</summary>
public readonly record struct SelectEvent(bool selectPlayer);

public readonly record struct DressUpTabSetGuidePos;

public readonly record struct DressUpGuidShow;

/// <summary>Raised when the player taps a color, or when the tutorial's hand at the colors has disappeared.</summary>
public readonly record struct CheckColorClickGuideEvent(int colorItemsCount);
