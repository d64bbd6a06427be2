using Casolet.Engine;

namespace Casolet.Rooms;

public readonly record struct ItemSelectedEvent(PutItem Item);

/// <summary>A friend's wish for a piece of furniture. The player has selected it by tapping its bubble in the friend's room.</summary>
public sealed class WishModel : AbstractModel
{
    /// <summary>The surface and the cell of the bubble. The center of the new furniture should be there.</summary>
    public WallType BubbleType { get; set; }
    public int BubbleX { get; set; }
    public int BubbleY { get; set; }

    /// <summary>The last item that the player has placed for this wish. If the player chooses another one, it replaces this item.</summary>
    public PutItem? TabCreatItem { get; set; }

    /// <summary>
    /// The space that the bubbles of the friend's other wishes fill in the room. New furniture is placed where these bubbles don't hide it.
    /// </summary>
    public IEnumerable<IsoBox> Bubbles { get; set; } = [];

    public void Forget() => (BubbleType, BubbleX, BubbleY, TabCreatItem, Bubbles) = (default, 0, 0, null, []);

    protected override void OnReset() => Forget();
}
