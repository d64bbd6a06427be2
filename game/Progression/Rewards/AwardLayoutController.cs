using Casolet.Engine;

namespace Casolet.Progression;

/// <summary>A reward in a window that lists what can be earned.</summary>
/// <param name="AwardType">1 experience, 2 diamonds, 3 furniture, anything else clothes.</param>
/// <param name="Des">Why it is special, in the player's language; empty for most.</param>
public sealed record AwardItemData(
    int AwardType, string AtlasName, string IconName, int AssetId = 0, int BelongTab = 0, int Count = 0, string Des = "")
{
    public string GetItemType() => AwardType switch { 1 => "Experience", 2 => "Diamond", 3 => "Decor", _ => "Dress" };

    /// <summary>The same as what is given. A thing is there only once.</summary>
    public GetItemData ToItem() => new("", AssetId, BelongTab, GetItemType(), AwardType < 3 ? Count : 0, 0);
}

/// <summary>Shows rewards in a row. Its cells stay for the next list.</summary>
public sealed class AwardLayoutController : BaseStagehandBehaviourController
{
    public Blueprint? itemBlueprint;

    /// <summary>What is special stays wrapped.</summary>
    public bool showPackage;

    readonly List<PopupAwardItem> _awardItems = [];
    readonly Dictionary<string, PopupAwardItem> _coinItem = [];

    /// <summary>The cells whose rewards fly into a counter.</summary>
    public IReadOnlyDictionary<string, PopupAwardItem> GetCoinItems() => _coinItem;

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
            RewardCells.Fill(cell, award.ToItem(), (award.AtlasName, award.IconName), i);
            if (award.Des.Length > 0)
                cell.ShowSpecial(award.Des, isWrapped: showPackage);
            if (award.GetItemType() is "Experience" or "Diamond")
                _coinItem[award.GetItemType()] = cell;
        }
    }
}
