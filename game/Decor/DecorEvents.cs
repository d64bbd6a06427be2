namespace Casolet.Decor;

/// <summary>Something else is selected: a thing, a paper, or nothing.</summary>
public readonly record struct RefreshCurrentSelect;

/// <summary>Things have come or gone, or another room's count.</summary>
public readonly record struct ItemChangeEvent;

/// <summary>There is something to undo, or nothing any more.</summary>
public readonly record struct ItemUndoChangeEvent;

public readonly record struct BeforeChangeRoomEvent;

public readonly record struct ChangeRoomEvent;

public readonly record struct UnlockRoomEvent(string RoomKey);

/// <summary>The open page has said whose rooms it shows.</summary>
public readonly record struct PageRoomsChangedEvent;
