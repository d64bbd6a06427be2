namespace Casolet.Rooms;

/// <summary>The place of a thing and of all that stands on it, as they are now.</summary>
public sealed class Arrangement(PutItem item)
{
    readonly PutItemData own = item.Place;
    readonly (PutItem Item, PutItemData Place)[] onTop = [.. item.Children.Select(static child => (child, child.Place))];

    public PutItemData Own => own;

    /// <summary>Where the others stood, by the thing.</summary>
    public IReadOnlyList<(PutItem Item, PutItemData Place)> OnTop => onTop;
}
