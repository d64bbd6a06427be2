using Casolet.Engine;
using Casolet.Tabs;

namespace Casolet.Progression;

/// <summary>Creates the cells that show rewards in windows.</summary>
static class RewardCellFactory
{
    const int Fields = 6;

    static Architecture Game => Architecture.Current;

    public static AssetIconImageInfo GetIcon(GetItemData item) => item.AssetType switch
    {
        "Decor" => Game.SendQuery(new DecorAssetGetImageIconAndBgPathQuery(item.BelongTab, item.AssetId)),
        "Dress" => Game.SendQuery(new DressUpAssetGetImageIconAndBgPathQuery(item.BelongTab, item.AssetId)),
        _ => Game.SendQuery(new GameItemIconQuery(item.AssetType)),
    };

    /// <summary>Returns null if the reward has no icon.</summary>
    public static PopupAwardItem? Create(Blueprint? template, GetItemData item, StageObject? parent, int number)
    {
        var picture = GetIcon(item);
        if (string.IsNullOrEmpty(picture.imageName) || template?.Instantiate(parent).Get<PopupAwardItem>() is not { } cell)
            return null;
        Fill(cell, item, (picture.imagePath, picture.imageName), number);
        return cell;
    }

    // If the store has no background for an item, its cell uses one of six backgrounds in turn.
    public static void Fill(PopupAwardItem cell, GetItemData item, (string Path, string Name) icon, int number) => cell.SetAwardInfo(
            icon.Path, icon.Name, item.ItemCount, FindBackgroundName(item) ?? $"Img_Reward_Field{number % Fields + 1}",
            item is { AssetType: "Decor", BelongTab: DecorTabs.LeftWallpapers }, item.AssetType);

    static string? FindBackgroundName(GetItemData item) => item.AssetType switch
    {
        "Decor" => Game.SendQuery(new DecorStyleStoreGetAssetBgNameQuery(item.AssetId)),
        "Dress" => Game.SendQuery(new DressUpStyleStoreGetAssetBgNameQuery(item.AssetId)),
        "Room" => "Img_Reward_Room",
        _ => null,
    };
}
