namespace Casolet.Progression;

/// <summary>A reward in a window that shows what the player can earn.</summary>
/// <param name="AwardType">1 experience, 2 diamonds, 3 furniture, anything else clothes.</param>
/// <param name="Des">A label for special rewards, in the player's language. Empty for normal rewards.</param>
public sealed record AwardItemData(
    int AwardType, string AtlasName, string IconName, int AssetId = 0, int BelongTab = 0, int Count = 0, string Des = "")
{
    public string GetItemType() => AwardType switch { 1 => "Experience", 2 => "Diamond", 3 => "Decor", _ => "Dress" };

    /// <summary>Converts the reward to an item that can be granted. Furniture and clothes have no count.</summary>
    public GetItemData ToItem() => new("", AssetId, BelongTab, GetItemType(), AwardType < 3 ? Count : 0, 0);
}

/// <summary>A row of rewards. Its cells are reused when it shows other rewards.</summary>
public sealed class AwardLayoutController : BaseStagehandBehaviourController
{
    public Blueprint? itemBlueprint;

    /// <summary>Whether special rewards are shown as wrapped gifts.</summary>
    public bool showPackage;

    readonly List<PopupAwardItem> _awardItems = [];
    readonly List<(string Type, PopupAwardItem Cell)> _coinItem = [];

    /// <summary>Returns the cells that show experience and diamonds as rewards. There can be several cells of the same type.</summary>
    public IReadOnlyList<(string Type, PopupAwardItem Cell)> GetCoinItems() => _coinItem;

    public void CreatAwardItem(List<AwardItemData> awardData)
    {
        _coinItem.Clear();
        while (_awardItems.Count < awardData.Count && itemBlueprint?.Instantiate(Object).Get<PopupAwardItem>() is { } made)
            _awardItems.Add(made);
        foreach (var (i, cell) in _awardItems.Index())
        {
            cell.Object.SetActive(i < awardData.Count);
            if (i >= awardData.Count)
                continue;
            var award = awardData[i];
            var item = award.ToItem();
            cell.SetAwardInfo(award.AtlasName, award.IconName, award.Count, item.AssetType == "Decor" ? "Img_Reward_Field2" : "Img_Reward_Field1",
                RewardCellFactory.IsMirrored(item), item.AssetType);
            cell.SetDescription(award.Des, isWrapped: showPackage);
            if (award.GetItemType() is "Experience" or "Diamond")
                _coinItem.Add((award.GetItemType(), cell));
        }
    }
}
