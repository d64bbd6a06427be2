using Casolet.Tabs;

namespace Casolet.Progression;

/// <summary>Creates the cells that show rewards in windows.</summary>
static class RewardCellFactory
{
    static Architecture Game => Architecture.Current;

    public static AssetIconImageInfo GetIcon(GetItemData item) => item.AssetType switch
    {
        "Decor" => Game.SendQuery(new DecorAssetGetImageIconAndBgPathQuery(item.BelongTab, item.AssetId)),
        "Dress" => Game.SendQuery(new DressUpAssetGetImageIconAndBgPathQuery(item.BelongTab, item.AssetId)),
        _ => Game.SendQuery(new GameItemIconQuery(item.AssetType)),
    };

    /// <summary>Returns null if the reward has no icon.</summary>
    public static PopupAwardItem? Create(Blueprint? template, GetItemData item, StageObject? parent)
    {
        var picture = GetIcon(item);
        if (string.IsNullOrEmpty(picture.imageName) || template?.Instantiate(parent).Get<PopupAwardItem>() is not { } cell)
            return null;
        cell.SetAwardInfo(picture.imagePath, picture.imageName, item.ItemCount, FindBackgroundName(item), IsMirrored(item), item.AssetType);
        return cell;
    }

    public static bool IsMirrored(GetItemData item) => item is { AssetType: "Decor", BelongTab: DecorTabs.LeftWallpapers };

    static string? FindBackgroundName(GetItemData item) => item.AssetType switch
    {
        "Decor" => Game.SendQuery(new DecorStyleStoreGetAssetBgNameQuery(item.AssetId)),
        "Dress" => Game.SendQuery(new DressUpStyleStoreGetAssetBgNameQuery(item.AssetId)),
        _ => null,
    };
}
