namespace Casolet.Core;

/// <summary>What a page offers for its rooms or its people.</summary>
public enum PageCatalogue { None, Furniture, Clothes }

/// <summary>What a tap on a thing of a room does.</summary>
public enum ThingTap { Nothing, Switches, Selects }

/// <summary>What the player can take up and put elsewhere. Pets count as people.</summary>
public enum Movable { Nothing, People, Everything }

/// <summary>The picture that uploads show: a rectangle on the page's interface, and the file that keeps it.</summary>
public sealed record PageCapture(CameraCaptureSource Source, string Area, string FileName);

/// <summary>What a page is. It says so once, in its own file; all others ask the open page, <c>GameSystem.Page</c>, instead of its number.</summary>
public sealed record PageDescription(PageNumber Number)
{
    public static readonly PageDescription None = new(PageNumber.None);

    /// <summary>
    /// The template of its interface, below "Blueprints/". Without one of its own a page has a button for home, and answers it in
    /// <c>OnClickHomeBtnEvent</c>; null for none at all.
    /// </summary>
    public string? Interface { get; init; } = "UI/OtherUI";

    /// <summary>The sound event of its tune; null lets it be quiet.</summary>
    public string? Tune { get; init; }

    public PageCatalogue Catalogue { get; init; }

    public ThingTap Tap { get; init; }

    public Movable Movable { get; init; }

    /// <summary>What is changed in its rooms is the player's own and is written when saved.</summary>
    public bool SavesRooms { get; init; }

    /// <summary>A room is furnished as somebody wishes: what is new goes near the wish, in place of the last try, and what was there stays.</summary>
    public bool FollowsWishes { get; init; }

    /// <summary>The style store can be opened here.</summary>
    public bool HasStore { get; init; }

    public PageCapture? Capture { get; init; }

    /// <summary>One decorates here: all but the selected room steps back, and arrows lead from room to room. Elsewhere one looks around.</summary>
    public bool IsForDecorating => Movable == Movable.Everything;
}
