namespace Casolet.Rooms;

public enum ItemChangeType { Placed, Moved, Rotated, Removed }

/// <summary>Why an item has changed. The first two values stand for changes by the player, the others for changes by the game.</summary>
public enum ItemChangeCause
{
    /// <summary>The player has placed, moved, rotated or removed an item.</summary>
    Furnishing,

    /// <summary>The player has undone a change.</summary>
    Undo,

    /// <summary>The game has placed an item while it loaded a saved room.</summary>
    Loading,

    /// <summary>A character has moved without being dragged by the player.</summary>
    Walking,
}

/// <summary>Raised when an item in a room has changed. Its cells, its record and its visuals are already up to date.</summary>
public readonly record struct RoomItemChangedEvent(PutItem Item, ItemChangeType ChangeType, ItemChangeCause Cause)
{
    public bool IsFurnishing => Cause is ItemChangeCause.Furnishing or ItemChangeCause.Undo;
}

/// <summary>Raised when the player has replaced a wallpaper or the flooring.</summary>
/// <param name="Before">Key of the previous wallpaper or flooring.</param>
public readonly record struct WallpaperOrFlooringChangedEvent(FurnishedRoom Room, WallType WallType, int Before, int Now);
