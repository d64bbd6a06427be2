using Casolet.Rooms;

namespace Casolet.Decor;

/// <summary>Something else is selected: a thing, a paper, or nothing.</summary>
public readonly record struct RefreshCurrentSelect;

/// <summary>Things have come or gone, or another room's count.</summary>
public readonly record struct ItemChangeEvent;

/// <summary>There is something to undo, or nothing any more.</summary>
public readonly record struct ItemUndoChangeEvent;

public readonly record struct BeforeChangeRoomEvent;

public readonly record struct ChangeRoomEvent;

/// <summary>The rooms aren't as they were saved.</summary>
public readonly record struct SuccessOperationItemEvent;

public readonly record struct RefreshSelectItemInfo;

public readonly record struct CreatItemEvent(int UseKey, string BelongTab, BasePutItemController Item);

public readonly record struct DeleteItemEvent(int UseKey, string BelongTab, BasePutItemController Item);

/// <summary>A thing was moved: a guide that waits for that can go on.</summary>
public readonly record struct AheadFinishDecorsGuideThree;

public readonly record struct UnlockRoomEvent(string RoomKey);
