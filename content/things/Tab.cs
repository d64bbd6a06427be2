/*
 * Groups kinds of furniture into catalogue tabs in one static list, where the tab of a kind is
 * found by searching SubTabs.
 */
namespace Casolet.Content.Things;

/// <summary>A tab of the furniture catalogue and what it holds, in the order of the page.</summary>
public sealed record Tab(int Id, string Key, params SubTab[] SubTabs)
{
    /// <summary>
    /// Record equality compares the SubTabs arrays by reference, so two tabs with the same contents
    /// are not equal; compare Id or Key instead.
    /// </summary>
    public static readonly IReadOnlyList<Tab> All =
    [
        new(10001, "Seats", SubTab.Chair),
        new(10002, "Tables", SubTab.Table, SubTab.Desk),
        new(10003, "Beds", SubTab.Bed, SubTab.PetObj),
        new(10004, "Storage", SubTab.Shelf, SubTab.Cabinet),
        new(10005, "Rooms", SubTab.Kitchen, SubTab.Bath),
        new(10006, "Lamps", SubTab.Lamp),
        new(10007, "Plants", SubTab.Plant),
        new(10008, "Play", SubTab.Toy, SubTab.Instrument, SubTab.Ornament),
        new(10009, "OnWalls", SubTab.Window, SubTab.Picture, SubTab.WallShelf, SubTab.WallOrnament),
        new(10010, "Carpets", SubTab.Carpet),
        new(10011, "Papers", SubTab.Floor, SubTab.Wall_L, SubTab.Wall_R),
        new(10012, "Pets", SubTab.Pet),
    ];
}
