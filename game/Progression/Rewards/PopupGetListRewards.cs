using Casolet.State;
using Casolet.Ui;

namespace Casolet.Progression;

/// <summary>The window that shows the rewards that the player has just received.</summary>
public sealed class PopupGetListRewards : BasePopupMultipleCongratulationGet
{
    const int MaxRewardsInTwoColumns = 4;

    public LocaleController? titleLabel;

    /// <summary>Contains the rewards if there are too many for the window.</summary>
    public ScrollView? itemScroll;
    public StageObject? itemVLayoutGroup;

    /// <summary>Template for a centered row of up to two rewards.</summary>
    public Blueprint? itemHLayoutGroupCenter;

    /// <summary>Template for a row of up to three rewards.</summary>
    public Blueprint? itemHLayoutGroupLeft;
    public float oneItemMaxScale = 1;
    public float itemMaxScale = 1;
    public float itemWidth = 100;
    public float itemOffset;

    protected override string OpeningEffectPath => "Particles/UI/Common/Gfx_Common_GetReward02.blueprint";

    public void SetTitleText(string titleText) => titleLabel?.Get<Text>()?.Value = titleText;

    public void SetTitleLocaleKey(string localeKey) => titleLabel?.LocaleKey = localeKey;

    protected override void ShowItemList()
    {
        var count = _itemList.Count;
        var isFew = count <= MaxRewardsInTwoColumns;
        var (perRow, scale) = isFew ? (2, count == 1 ? oneItemMaxScale : itemMaxScale) : (3, GetScaleForThreeColumns());
        var rows = new RewardRowLayout(isFew ? itemHLayoutGroupCenter : itemHLayoutGroupLeft, itemWidth, itemOffset);
        var height = count == 0 ? 0 : rows.GetHeight(count, perRow, scale) - itemOffset;
        var room = itemScroll?.Object.Size.Y ?? float.PositiveInfinity;
        var scrolls = height > room;
        itemScroll?.Object.SetActive(scrolls);
        if (scrolls && itemScroll!.Content is { } content)
            content.Size = content.Size with { Y = height };
        // The window's original height doesn't include the rewards.
        container!.Size += new Vector2(0, Math.Min(height, room));
        rows.Fill(scrolls ? itemScroll!.Content : itemVLayoutGroup, _itemList, perRow, scale, CreateItem);
    }

    // Returns the scale at which three rewards, with gaps between them, are as wide as a row.
    float GetScaleForThreeColumns()
    {
        var row = itemHLayoutGroupLeft!.Instantiate(itemVLayoutGroup, active: false);
        var width = row.Size.X;
        row.DestroyNow();
        return (width - 2 * itemOffset) / 3 / itemWidth;
    }

    // If the player has reached a new level, the callback is called later: when this window closes, and when the next one opens.
    protected override void OnShowComplete()
    {
        if (CoinItems.Count == 0 || OnShowCompleteCallBack == null)
            return;
        var levels = this.GetSystem<UpgradeSystem>();
        foreach (var (type, cell) in CoinItems)
        {
            if (type != "Experience")
                return;
            if (!levels.IsMaxLevelBeforeAddExp(cell.GetItemCount)
                && levels.GetOriginalLevelAndExp(cell.GetItemCount).Level >= this.GetModel<GameModel>().Level)
                OnShowCompleteCallBack();
        }
    }
}
