namespace Casolet.Tabs;

// Events of the catalogue in which the player chooses furniture or clothes. It has tabs, and a list with a cell for each item.

/// <summary>Raised when a tab or sub-tab of the catalogue is selected, so that the list shows its items.</summary>
public readonly record struct SelectTab(int selectTabId);

/// <summary>Raised when the player has received furniture or clothes as a reward, so that the catalogue lists them.</summary>
public readonly record struct RefreshTab;

/// <summary>Raised when an item is placed in the room, put on or removed, so that the catalogue selects or deselects it.</summary>
public readonly record struct ChangeSelectIcon(bool selected, int assetId);

/// <summary>Tells an item's cell in the catalogue to show or hide the frame that marks selected items.</summary>
public readonly record struct RefreshItemSelect(int assetId);

/// <summary>Makes an item appear in the catalogue with an animation.</summary>
public readonly record struct ItemShowAnim(int assetId);

/// <summary>Tells the catalogue to show or hide the message that the player has no pets yet.</summary>
public readonly record struct RefreshPetTextShow(bool active);

/// <summary>Tells the catalogue's list to adjust its height, so that it ends at the bottom of the screen.</summary>
public readonly record struct RefreshViewportHeight;

/// <summary>Makes the catalogue's list of items taller than usual, by the given height.</summary>
public readonly record struct ChangeRefreshViewportHeight(float height);

/// <summary>Raised when the store shows another list of items.</summary>
/// <param name="contestScroll">The list that is now visible.</param>
public readonly record struct ChangeStyleStore(ScrollView? contestScroll);

/// <summary>Tells the catalogue's panel that an item was unlocked.</summary>
public readonly record struct UnlockRefreshTabItems(int belongTabType, BaseTabSystemItemInfo baseTabSystemItemInfo, bool justRefreshItemData);

/// <summary>Tells the button of a tab to register itself as the object that the decorating tutorial points at.</summary>
public readonly record struct SetTabAtActivity(int tabId);

/// <summary>Tells the list cell of an item to register itself as the object that the decorating tutorial points at.</summary>
public readonly record struct SetTabActivityItemPos(int assetId);

public readonly record struct SelectAssetId(int assetId);

public readonly record struct UnSelectAllAssetId;

/// <summary>Stops the player's current drag in the catalogue's grid of items.</summary>
public readonly record struct StopItemDrag;

/// <summary>Raised when the player switches between dressing the player character and the partner.</summary>
public readonly record struct SelectEvent(bool selectPlayer);

public readonly record struct DressUpTabSetGuidePos;

public readonly record struct DressUpGuidShow;

/// <summary>Raised when the player taps a color or the tutorial's hand has disappeared, so that the tutorial for colors ends.</summary>
public readonly record struct CheckColorClickGuideEvent(int colorItemsCount);
