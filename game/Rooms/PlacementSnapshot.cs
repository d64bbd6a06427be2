namespace Casolet.Rooms;

/// <summary>A snapshot of the place of an item and the places of everything on it, to restore them later.</summary>
public sealed class PlacementSnapshot(PutItem item)
{
    readonly PutItemData own = item.Place;
    readonly (PutItem Item, PutItemData Place)[] itemsOnTop = [.. item.Children.Select(static child => (child, child.Place))];

    public PutItemData Own => own;

    /// <summary>The items and characters that were on the item when this snapshot was created, with their places.</summary>
    public IReadOnlyList<(PutItem Item, PutItemData Place)> ItemsOnTop => itemsOnTop;
}
