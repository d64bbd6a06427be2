using Casolet.Engine;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.Progression;

/// <summary>What the player has just been given.</summary>
public sealed class PopupGetListRewards : BasePopupMultipleCongratulationGet
{
    const int FewRewards = 4;

    public LocaleController? titleLabel;

    /// <summary>For more than the window holds.</summary>
    public ScrollView? itemScroll;
    public StageObject? itemVLayoutGroup;

    /// <summary>A row of up to two, in the middle.</summary>
    public Blueprint? itemHLayoutGroupCenter;

    /// <summary>A row of three.</summary>
    public Blueprint? itemHLayoutGroupLeft;
    public float oneItemMaxScale = 1;
    public float itemMaxScale = 1;
    public float itemWidth = 100;
    public float itemOffset;

    protected override string Burst => "Particles/UI/Common/Gfx_Common_GetReward02.blueprint";

    public void SetTitleText(string titleText)
    {
        if (titleLabel?.Get<Text>() is { } title)
            title.Value = titleText;
    }

    public void SetTitleLocaleKey(string localeKey) => titleLabel?.LocaleKey = localeKey;

    protected override void ShowItemList()
    {
        var count = _itemList.Count;
        var isFew = count <= FewRewards;
        var (perRow, scale) = isFew ? (2, count == 1 ? oneItemMaxScale : itemMaxScale) : (3, 1);
        var rows = new RewardRows(isFew ? itemHLayoutGroupCenter : itemHLayoutGroupLeft, itemWidth, itemOffset);
        var height = count == 0 ? 0 : rows.HeightOf(count, perRow, scale) - itemOffset;
        var room = itemScroll?.Object.Size.Y ?? float.PositiveInfinity;
        var scrolls = height > room;
        itemScroll?.Object.SetActive(scrolls);
        if (scrolls && itemScroll!.Content is { } content)
            content.Size = content.Size with { Y = height };
        // Its own height is what lies around the rewards.
        container!.Size += new System.Numerics.Vector2(0, Math.Min(height, room));
        rows.Fill(scrolls ? itemScroll!.Content : itemVLayoutGroup, _itemList, perRow, scale, CreateItem);
    }

    // Of experience that has lifted a level, the level-up windows tell.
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
