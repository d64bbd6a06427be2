using Casolet.Engine;

namespace Casolet.Rooms;

public readonly record struct ItemSelectedEvent(PutItem Item);

/// <summary>The selected wish of a friend for a piece of furniture. Each wish appears as a bubble in the friend's room.</summary>
public sealed class WishModel : AbstractModel
{
    /// <summary>Surface and cell of the wish's bubble. New furniture is placed as close to this cell as possible.</summary>
    public WallType BubbleType { get; set; }
    public int BubbleX { get; set; }
    public int BubbleY { get; set; }

    /// <summary>The last item that the player has placed for this wish. If the player chooses another one, it replaces this item.</summary>
    public PutItem? TabCreatItem { get; set; }

    /// <summary>Space covered by the bubbles of the friend's other wishes. New furniture is preferably placed where they don't hide it.</summary>
    public IEnumerable<IsoBox> OtherBubbles { get; set; } = [];

    public void Forget() => (BubbleType, BubbleX, BubbleY, TabCreatItem, OtherBubbles) = (default, 0, 0, null, []);

    protected override void OnReset() => Forget();
}
