namespace Casolet.Rooms;

/// <summary>What became of a thing.</summary>
public enum Deed { Placed, Moved, Turned, Removed }

/// <summary>Why. Only the first two are furnishing.</summary>
public enum Cause
{
    /// <summary>The player decorates.</summary>
    Furnishing,

    /// <summary>The player takes something back.</summary>
    Undo,

    /// <summary>A room is built from its record.</summary>
    Loading,

    /// <summary>Somebody goes about, sits down or gets up.</summary>
    Walking,
}

/// <summary>Something happened to a thing in a room. Sent as an event when cells, records and pictures know of it already.</summary>
/// <param name="Before">Where it was; nowhere for a new thing.</param>
public readonly record struct ItemFact(PutItem Item, Deed Deed, Cause Cause, PutItemData Before)
{
    public bool IsFurnishing => Cause is Cause.Furnishing or Cause.Undo;
}

/// <summary>A wall or a floor has another paper.</summary>
/// <param name="Before">The number of the one that it had.</param>
public readonly record struct PaperFact(FurnishedRoom Room, WallType WallType, int Before, int Now);
