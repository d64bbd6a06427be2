namespace Casolet.Rooms;

/// <summary>The place of a thing and of all that stands on it, as they are now.</summary>
public sealed class Arrangement(BasePutItemController item)
{
    readonly PutItemData own = item.GetPutItemData();
    readonly (BasePutItemController Item, PutItemData Place)[] onTop = [.. item.children.OfType<BasePutItemController>().Select(static child => (child, child.GetPutItemData()))];

    public PutItemData Own => own;

    /// <summary>Where the others stood, by the thing.</summary>
    public IEnumerable<(BasePutItemController Item, PutItemData Place)> OnTop => onTop;

    /// <summary>Gives the others their old places on the top back. The thing itself is the caller's to put down.</summary>
    public void ArrangeTop()
    {
        foreach (var (child, place) in onTop)
            child.SetPutItemData(place);
    }
}
