using Casolet.Engine;

namespace Casolet.Rooms;

/// <summary>A thing was selected.</summary>
public readonly record struct ItemSelectedEvent(PutItem Item);

/// <summary>The wish of a friend that the player looks at.</summary>
public sealed class WishModel : AbstractModel
{
    /// <summary>Where the thing should stand: the cell of its middle.</summary>
    public WallType BubbleType { get; set; }
    public int BubbleX { get; set; }
    public int BubbleY { get; set; }

    /// <summary>What was last taken from the catalogue for it. The next one takes its place.</summary>
    public PutItem? TabCreatItem { get; set; }

    /// <summary>The bubbles of all other wishes that are open now, each as a thing that would hide as much.</summary>
    public IEnumerable<IsoBox> Bubbles { get; set; } = [];

    public void Forget() => (BubbleType, BubbleX, BubbleY, TabCreatItem, Bubbles) = (default, 0, 0, null, []);

    protected override void OnReset() => Forget();
}
