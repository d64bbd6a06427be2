namespace Casolet.Store;

// Events that the store's systems, lists and buttons send to each other.

/// <summary>Raised when the player gets a whole pack of furniture or clothes.</summary>
public readonly record struct GetDonePack(int packId);

/// <summary>Raised when the player gets an item of a pack.</summary>
public readonly record struct AssetIdStateChange(int assetId);

/// <summary>Raised after the player has tried to buy a single item. The price of the rest of the pack may have changed.</summary>
public readonly record struct PackBuyBtnPrice(int pack);

/// <summary>Raised when the player has bought a whole pack. Closes the popup that asked for confirmation.</summary>
public readonly record struct PackPreviewClose;

/// <summary>Raised when the player gets a pack, so that the store button on the current page stops showing it.</summary>
public readonly record struct RefreshStyleStoreIconData;

/// <summary>Tells the store button on the main page to stop showing a pack that the player got.</summary>
public readonly record struct MainSceneIconRefresh;

/// <summary>Raised when the player taps the store button on the main page.</summary>
public readonly record struct ClickMainSceneIcon;

/// <summary>Tells the store to show a pack of clothes or furniture. A packId of 0 stands for the first pack.</summary>
public readonly record struct SelectionPack(bool isDressUp, int packId);

/// <summary>Sent when the player has selected a tab of the store, which then shows the packs of this tab.</summary>
public readonly record struct StylePacks(bool isDressUp, int moveAtPackId);

/// <summary>Makes the list in the store start at the given pack. A pack is a set of items that are sold together.</summary>
public readonly record struct MoveAtPack(int packId);

/// <summary>Makes the price buttons in the store pop up one after another.</summary>
public readonly record struct DiamondAnimCheck;
