namespace Casolet.Content.Things;

/// <summary>How players get an item. The game's data tables store these numbers.</summary>
public enum WayToObtain
{
    /// <summary>The player gets the item by watching a video.</summary>
    Video = 2,

    /// <summary>Every player owns the item from the start.</summary>
    Owned = 3,
    Visitor = 4,
    Level = 5,
    GiftBox = 6,

    /// <summary>In the style store, as a part of a pack. The data tables contain the number of the pack instead, which is 7 or 8.</summary>
    Pack = 8,

    /// <summary>A friend gives the item to the player, as thanks for furnishing the friend's room.</summary>
    Friend = 14,
    Contest = 15,
}

/// <summary>Defines how players get an item. On a class, it applies to all items that have no attribute of their own.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Method)]
public sealed class ObtainedByAttribute(WayToObtain way) : Attribute
{
    public WayToObtain WayToObtain => way;
}
