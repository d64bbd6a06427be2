namespace Casolet.Store;

// What purchases, lists and buttons of the store tell each other.

/// <summary>The pack is the player's now.</summary>
public readonly record struct GetDonePack(int packId);

/// <summary>The piece is the player's now.</summary>
public readonly record struct AssetIdStateChange(int assetId);

/// <summary>Somebody tried to buy a single piece: what is left of the pack may cost less.</summary>
public readonly record struct PackBuyBtnPrice(int pack);

/// <summary>A whole pack was bought: the question whether to buy it is answered.</summary>
public readonly record struct PackPreviewClose;

/// <summary>One pack less to show in front of the store.</summary>
public readonly record struct RefreshStyleStoreIconData;

/// <summary>The same for the button at home.</summary>
public readonly record struct MainSceneIconRefresh;

/// <summary>The button at home was tapped.</summary>
public readonly record struct ClickMainSceneIcon;

/// <summary>The store is to show one of its lists, at a pack if it is told one.</summary>
public readonly record struct SelectionPack(bool isDressUp, int packId);

/// <summary>The same, once the tab is chosen.</summary>
public readonly record struct StylePacks(bool isDressUp, int moveAtPackId);

/// <summary>The list that knows the pack goes there when it starts.</summary>
public readonly record struct MoveAtPack(int packId);

/// <summary>The list has come in: its price buttons pop up.</summary>
public readonly record struct DiamondAnimCheck;
