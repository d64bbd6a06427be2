namespace Casolet.Decor;

/// <summary>Raised when the selected item or the wallpapers have changed.</summary>
public readonly record struct RefreshCurrentSelect;

/// <summary>Raised when items were added or removed, and when another room is selected.</summary>
public readonly record struct ItemChangeEvent;

/// <summary>Raised when undoing becomes possible or impossible.</summary>
public readonly record struct ItemUndoChangeEvent;

public readonly record struct BeforeChangeRoomEvent;

public readonly record struct ChangeRoomEvent;

public readonly record struct UnlockRoomEvent(string RoomKey);

/// <summary>Raised when a page with rooms opens.</summary>
public readonly record struct ShownRoomsChangedEvent;
