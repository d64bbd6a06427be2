namespace Casolet.Rooms;

public readonly record struct ItemSelectedEvent(PutItem Item);

/// <summary>The selected wish of a friend for a piece of furniture. Each wish appears as a bubble in the friend's room.</summary>
public sealed class FriendWishModel : AbstractModel
{
    /// <summary>
    /// Position of the selected bubble: its surface (a wall or the floor) and its cell. Bubbles show where a friend would like new furniture.
    /// </summary>
    public WallType BubbleType { get; set; }
    public int BubbleX { get; set; }
    public int BubbleY { get; set; }

    /// <summary>The furniture that the player has placed to fulfill the friend's wish. Choosing another item replaces it.</summary>
    public PutItem? TabCreatItem { get; set; }

    /// <summary>Areas of the wish bubbles that aren't selected. If possible, new furniture is placed where no bubble covers it.</summary>
    public IEnumerable<IsoBox> UnselectedBubbleAreas { get; set; } = [];

    public void Forget() => (BubbleType, BubbleX, BubbleY, TabCreatItem, UnselectedBubbleAreas) = (default, 0, 0, null, []);

    protected override void OnReset() => Forget();
}
