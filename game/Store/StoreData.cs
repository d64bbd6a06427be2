using Casolet.Widgets;

namespace Casolet.Store;

/// <summary>Content of a pack's list cell: a price button, a video button, or a note that the player owns the pack.</summary>
public enum BuyState { None, Buy, Ads, Get }

/// <summary>The packs of one store by ID, in the order of the store's data table.</summary>
public sealed class StoreData
{
    public Dictionary<int, StorePackageDataInfo> storeDataInfos = [];
}

/// <summary>A pack and the player's progress with it. Each pack has a single instance, which all parts of the store share.</summary>
public sealed class StorePackageDataInfo
{
    /// <summary>Either <see cref="WayToObtain.VideoPack"/> or <see cref="WayToObtain.Diamonds"/>.</summary>
    public int getType;

    /// <summary>Whether the player owns the whole pack.</summary>
    public bool get;

    /// <summary>Total price of all items in diamonds, or the number of videos that the pack requires.</summary>
    public int price;

    /// <summary>Factor for the price of the items that the player doesn't own yet, such as 0.8 for 20% off.</summary>
    public float discount;

    /// <summary>Total price of the items that the player already owns, in diamonds, or the number of watched videos.</summary>
    public int currentCostCount;
    public string packageName = "";
    public string packageBgName = "";
    public string iconName = "";
    public List<AssetDataInfo> assetDataInfos = [];
    public int order;

    /// <summary>Discounted price of the items that the player doesn't own, in diamonds.</summary>
    /// <remarks>Convert to double only after the multiplication. Otherwise, some prices would be rounded differently.</remarks>
    public int Cost => (int)Math.Round((double)(discount * (price - currentCostCount)), MidpointRounding.AwayFromZero);
}

/// <summary>A piece of furniture or clothing in a pack that the store sells.</summary>
public sealed class AssetDataInfo
{
    public int belongTab;
    public int diamondCost;
    public int assetId;
    public string iconPath = "";
    public string iconName = "";
    public string previewIconBgName = "";
    public string diamondBuyIconGgName = "";

    /// <summary>Whether the player owns the item.</summary>
    public bool get;

    public void Show(DynamicTextureHolder? icon, string folder) =>
        icon?.LoadDynamicTexture(folder + iconPath, iconName, autoSetNativeSize: true);
}

/// <summary>The icon that the store button shows for a pack of furniture or clothes.</summary>
public readonly record struct IconImageDataInfo(int packId, string iconPath);

/// <summary>Image of a character in an outfit, shown in the outfit's list cell.</summary>
public readonly record struct NpcImageData(string imageName);
