using Casolet.Engine;

namespace Casolet.Tabs;

// What the panel, its tabs, its list and its cells tell each other.

/// <summary>The panel shows another tab or sub-tab; the list loads its things.</summary>
public readonly record struct SelectTab(int selectTabId);

/// <summary>Rewards may have brought more things for the tab that is shown.</summary>
public readonly record struct RefreshTab;

/// <summary>A thing has come into use, or isn't used any more.</summary>
public readonly record struct ChangeSelectIcon(bool selected, int assetId);

/// <summary>The thing's cell looks again whether it is in use.</summary>
public readonly record struct RefreshItemSelect(int assetId);

/// <summary>The thing's cell appears now.</summary>
public readonly record struct ItemShowAnim(int assetId);

/// <summary>Says, or no longer says, that there are no pets yet.</summary>
public readonly record struct RefreshPetTextShow(bool active);

/// <summary>The list may have to end elsewhere to reach the bottom of the screen.</summary>
public readonly record struct RefreshViewportHeight;

/// <summary>How much longer lists are from now on than the screen would have them.</summary>
public readonly record struct ChangeRefreshViewportHeight(float height);

/// <summary>Another list is on the screen; the arrow tells whether it goes on.</summary>
public readonly record struct ChangeStyleStore(ScrollView? contestScroll);

/// <summary>Something was unlocked that the panel may show.</summary>
public readonly record struct UnlockRefreshTabItems(int belongTabType, BaseTabSystemItemInfo baseTabSystemItemInfo, bool justRefreshItemData);

/// <summary>The tab's button makes itself known to the decorating guide.</summary>
public readonly record struct SetTabAtActivity(int tabId);

/// <summary>The thing's cell makes itself known to the decorating guide.</summary>
public readonly record struct SetTabActivityItemPos(int assetId);

public readonly record struct SelectAssetId(int assetId);

public readonly record struct UnSelectAllAssetId;

/// <summary>Ends a drag of the grid at once.</summary>
public readonly record struct StopItemDrag;

/// <summary>Another person is being dressed.</summary>
public readonly record struct SelectEvent(bool selectPlayer);

public readonly record struct DressUpTabSetGuidePos;

public readonly record struct DressUpGuidShow;

/// <summary>A color was tapped, or the hand at the colors has gone.</summary>
public readonly record struct CheckColorClickGuideEvent(int colorItemsCount);
