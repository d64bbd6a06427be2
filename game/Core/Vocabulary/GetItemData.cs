namespace Casolet.Core;

/// <summary>A reward for the player.</summary>
/// <param name="AssetType">"Decor", "Dress", "Diamond", "Experience", "Ticket" or "Room".</param>
/// <param name="BelongTab">Id of the catalogue tab that lists the item.</param>
/// <param name="ItemCount">Number of diamonds, experience points or tickets; 0 for items.</param>
/// <param name="Order">Rewards are sorted by this number. 0 puts a reward at the end.</param>
public readonly record struct GetItemData(string ItemKey, int AssetId, int BelongTab, string AssetType, int ItemCount, int Order)
{
    const int MaxSortOrder = 999999;

    /// <summary>A room that a new level unlocks. Popups show it, but the player receives no item.</summary>
    public static GetItemData Room => Of("Room", 0);

    public int Order { get; } = Order < 1 ? MaxSortOrder : Order;

    public static GetItemData Diamonds(int count) => Of("Diamond", count);

    public static GetItemData Experience(int count) => Of("Experience", count);

    public static GetItemData Tickets(int count) => Of("Ticket", count);

    static GetItemData Of(string assetType, int count) => new("", 0, 0, assetType, count, 0);
}
