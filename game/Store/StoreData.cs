namespace Casolet.Store;

/// <summary>How a pack is shown in its list.</summary>
public enum BuyState { None, Buy, Ads, Get }

/// <summary>How a pack, and what it holds, is paid for. The tables store the number.</summary>
public static class PackKind
{
    public const int Videos = 7;
    public const int Diamonds = 8;
}

/// <summary>The packs of one store by their ids, in the order of its table.</summary>
public sealed class StoreData
{
    public Dictionary<int, StorePackageDataInfo> storeDataInfos = [];
}

/// <summary>A pack as far as the player has got with it. Everybody holds the same object.</summary>
public sealed class StorePackageDataInfo
{
    public int getType;

    /// <summary>It is the player's.</summary>
    public bool get;

    /// <summary>What all its pieces cost together, or how many videos it takes.</summary>
    public int price;

    /// <summary>By what the price of the pieces that are still missing is multiplied.</summary>
    public float discount;

    /// <summary>Diamonds spent on single pieces, or videos seen.</summary>
    public int currentCostCount;
    public string packageName = "";
    public string packageBgName = "";
    public string iconName = "";
    public List<AssetDataInfo> assetDataInfos = [];
    public int order;

    /// <summary>Diamonds for all that is still missing. The reduced price is single, as are all prices that players have seen.</summary>
    public int Cost => (int)Math.Round((double)(discount * (price - currentCostCount)), MidpointRounding.AwayFromZero);
}

/// <summary>A piece of a pack.</summary>
public sealed class AssetDataInfo
{
    public int belongTab;
    public int diamondCost;
    public int assetId;
    public string iconPath = "";
    public string iconName = "";
    public string previewIconBgName = "";
    public string diamondBuyIconGgName = "";

    /// <summary>It is the player's.</summary>
    public bool get;
}

/// <summary>The small picture of a pack that can still be had.</summary>
public readonly record struct IconImageDataInfo(int packId, string iconPath);

/// <summary>Who wears an outfit beside its pack.</summary>
public readonly record struct NpcImageData(string imageName);
