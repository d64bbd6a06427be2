namespace Casolet.Rooms;

/// <summary>A snapshot of the place of an item and the places of everything on it, to restore them later.</summary>
public sealed class PlacementSnapshot(PutItem item)
{
    public PutItemData Own { get; } = item.Place;

    /// <summary>The items and characters that were on the item when this snapshot was created, with their places.</summary>
    public IReadOnlyList<(PutItem Item, PutItemData Place)> ItemsOnTop { get; } = [.. item.Children.Select(static child => (child, child.Place))];
}
