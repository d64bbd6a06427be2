namespace Casolet.Core;

/// <summary>A reward on its way to the player.</summary>
/// <param name="AssetType">Decor, Dress, Diamond, Experience, Ticket or Room.</param>
/// <param name="BelongTab">Where the catalogue shows it.</param>
/// <param name="ItemCount">Of what is counted; 0 for things.</param>
/// <param name="Order">Smaller ones come first.</param>
public readonly record struct GetItemData(string ItemKey, int AssetId, int BelongTab, string AssetType, int ItemCount, int Order)
{
    const int Last = 999999;

    /// <summary>One that a level opens. Windows show it; there is nothing to give.</summary>
    public static GetItemData Room => Of("Room", 0);

    public int Order { get; } = Order < 1 ? Last : Order;

    public static GetItemData Diamonds(int count) => Of("Diamond", count);

    public static GetItemData Experience(int count) => Of("Experience", count);

    public static GetItemData Tickets(int count) => Of("Ticket", count);

    static GetItemData Of(string assetType, int count) => new("", 0, 0, assetType, count, 0);
}
