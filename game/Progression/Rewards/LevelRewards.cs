using Casolet.Ui;

namespace Casolet.Progression;

/// <summary>The part of a window that shows the rewards of a level: a single large cell, or rows of cells.</summary>
public sealed class LevelRewards : BaseStagehandBehaviourController
{
    const int RewardsPerRow = 2;

    public ScrollView? itemScroll;

    /// <summary>Template for a row of up to two rewards.</summary>
    public Blueprint? itemHLayoutGroupLeft;

    /// <summary>Contains the reward if there is only one.</summary>
    public StageObject? oneItemLayer;
    public float oneItemMaxScale = 1;
    public float itemMaxScale = 1;
    public float itemWidth = 100;
    public float itemOffset;

    public static void ShowLevel(Text? label, int level) =>
        label?.Value = Architecture.Current.GetSystem<LocaleSystem>().FormatLevel(level);

    /// <param name="window">The window that contains the rewards. It is enlarged to make room for them.</param>
    public void Show(IReadOnlyList<GetItemData> items, StageObject window, Func<GetItemData, StageObject?, PopupAwardItem?> create)
    {
        var rows = new RewardRowLayout(itemHLayoutGroupLeft, itemWidth, itemOffset);
        if (items.Count <= 1)
        {
            itemScroll?.Object.SetActive(false);
            if (items is not [var only])
                return;
            window.Size += new Vector2(0, itemWidth * oneItemMaxScale);
            if (create(only, oneItemLayer) is { } cell)
                cell.Object.LocalScale = new Vector3(oneItemMaxScale);
            return;
        }
        var height = rows.GetHeight(items.Count, RewardsPerRow, itemMaxScale) - itemOffset;
        window.Size += new Vector2(0, Math.Min(height, itemScroll!.Object.Size.Y));
        var content = itemScroll.Content!;
        content.Size = content.Size with { Y = height };
        rows.Fill(content, items, RewardsPerRow, itemMaxScale, create);
    }
}
