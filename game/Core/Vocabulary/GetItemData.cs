namespace Casolet.Core;

/// <summary>A reward on its way to the player.</summary>
/// <param name="AssetType">Decor, Dress, Diamond, Experience, Ticket or Room.</param>
/// <param name="BelongTab">Where the catalogue shows it.</param>
/// <param name="ItemCount">Of what is counted; 0 for things.</param>
/// <param name="Order">Smaller ones come first.</param>
public readonly record struct GetItemData(string ItemKey, int AssetId, int BelongTab, string AssetType, int ItemCount, int Order)
{
    const int Last = 999999;

    public int Order { get; } = Order < 1 ? Last : Order;
}
