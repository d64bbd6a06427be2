namespace Casolet.Core;

/// <summary>The catalogue that a page offers: furniture for the rooms, or clothes for the characters.</summary>
public enum PageCatalogue { None, Furniture, Clothes }

/// <summary>What happens when the player taps an item in a room.</summary>
public enum ItemTapAction { Nothing, SwitchState, Select }

/// <summary>What the player can move in the rooms. Characters include pets.</summary>
public enum MovableItems { Nothing, Characters, Everything }

/// <summary>A screenshot that a page uploads: its purpose, the UI object that marks its area, and the file name.</summary>
public sealed record PageCapture(CameraCaptureSource Source, string AreaObjectName, string FileName);

/// <summary>
/// Properties of a page. Each page defines its own. Other code checks the properties of <c>GameSystem.Page</c>, not the number of the page.
/// </summary>
public sealed record PageDescription(PageNumber Number)
{
    public static readonly PageDescription None = new(PageNumber.None);

    /// <summary>
    /// Path of the blueprint with the page's UI, below "Blueprints/". The default contains only a home button, which the page handles in
    /// <c>OnClickHomeBtnEvent</c>. Null for no UI.
    /// </summary>
    public string? Interface { get; init; } = "UI/OtherUI";

    /// <summary>Sound event that starts the page's music. Null for no music.</summary>
    public string? MusicEvent { get; init; }

    public PageCatalogue Catalogue { get; init; }

    public ItemTapAction Tap { get; init; }

    public MovableItems MovableItems { get; init; }

    /// <summary>Whether changes to the rooms are saved. Only true for pages that show the player's own rooms.</summary>
    public bool SavesRooms { get; init; }

    /// <summary>Whether this is the page on which the player furnishes a friend's room.</summary>
    public bool IsForMatchTask { get; init; }

    /// <summary>Whether the style store can be opened on this page.</summary>
    public bool HasStore { get; init; }

    public PageCapture? Capture { get; init; }

    /// <summary>Whether this is a page for decorating: the selected room is highlighted, and arrows lead to the other rooms.</summary>
    public bool IsForDecorating => MovableItems == MovableItems.Everything;
}
