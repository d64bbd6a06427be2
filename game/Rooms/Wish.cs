using Casolet.Engine;

namespace Casolet.Rooms;

public readonly record struct ItemSelectedEvent(PutItem Item);

/// <summary>The selected wish for a piece of furniture in a friend's room.</summary>
public sealed class WishModel : AbstractModel
{
    /// <summary>The surface and the cell where the center of the new furniture should be.</summary>
    public WallType BubbleType { get; set; }
    public int BubbleX { get; set; }
    public int BubbleY { get; set; }

    /// <summary>The last item that the player has placed for this wish. If the player chooses another one, it replaces this item.</summary>
    public PutItem? TabCreatItem { get; set; }

    /// <summary>The visible bubbles of all other wishes, as boxes. New furniture is placed where they don't hide it.</summary>
    public IEnumerable<IsoBox> Bubbles { get; set; } = [];

    public void Forget() => (BubbleType, BubbleX, BubbleY, TabCreatItem, Bubbles) = (default, 0, 0, null, []);

    protected override void OnReset() => Forget();
}
