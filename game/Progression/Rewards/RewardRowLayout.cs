namespace Casolet.Progression;

/// <summary>Arranges cells in rows of equal length, and calculates the height that they need.</summary>
/// <param name="Row">Template for a row.</param>
/// <param name="CellHeight">Height of an unscaled cell.</param>
/// <param name="RowGap">Distance between rows.</param>
readonly record struct RewardRowLayout(Blueprint? Row, float CellHeight, float RowGap)
{
    public float GetHeight(int cells, int perRow, float scale) => (CellHeight * scale + RowGap) * ((cells - 1) / perRow + 1);

    public void Fill(
        StageObject? parent, IReadOnlyList<GetItemData> items, int perRow, float scale, Func<GetItemData, StageObject?, PopupAwardItem?> create)
    {
        StageObject? row = null;
        for (var i = 0; i < items.Count; i++)
        {
            if (i % perRow == 0 && (row = Row?.Instantiate(parent)) != null)
                row.Size = row.Size with { Y = CellHeight * scale };
            if (create(items[i], row) is { } cell)
                cell.Object.LocalScale = new Vector3(scale);
        }
    }
}
