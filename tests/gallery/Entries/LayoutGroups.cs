/*
 * Builds three layouts that place their children themselves: a column in a card, a row and a grid.
 * Show gives the children only token sizes and positions where the layout decides. Tapping the
 * card lengthens its text through AppendTextOnClick, and the card's height follows.
 */
using System.Numerics;

namespace Casolet.Gallery.Entries;

/// <summary>Demonstrates layouts: a card that grows with its text when it is tapped, a row with flexible widths, and a grid.</summary>
sealed class LayoutGroups : Entry
{
    public override void Show(StageObject root)
    {
        var canvas = UiBuilder.Canvas(root);
        var card = UiBuilder.AddObject(canvas, "card", 0, 560, 760, 100);
        var face = card.Add<Image>();
        (face.Sprite, face.Type) = (Pictures.Card(Color.White, Color.Parse("#E7B9A5")), ImageType.Sliced);
        var column = card.Add<VerticalLayout>();
        (column.Padding, column.Spacing, column.ControlsWidth, column.ControlsHeight) = (new Vector4(50), 20, true, true);
        // Replaces the starting height of 100 with the height that the column needs.
        card.Add<SizeFitter>().FitsHeight = true;
        UiBuilder.Text(card, "This card is as high as its words.", 0, 0, 100, 60, 46);
        card.Add<AppendTextOnClick>().Target = UiBuilder.Text(card, "Tap me.", 0, 0, 100, 60, 40, "#7A5448");

        var line = UiBuilder.AddObject(canvas, "line", 0, 60, 960, 120);
        var row = line.Add<HorizontalLayout>();
        (row.Spacing, row.ControlsWidth, row.ControlsHeight) = (20, true, true);
        // The flexible weights 1, 2 and 3 make each rectangle claim a larger share of the free
        // width than the one before.
        for (var i = 1; i <= 3; i++)
        {
            var color = i == 1 ? "#EF9BAA" : i == 2 ? "#F3C65B" : "#86C7B5";
            UiBuilder.AddRectangle(line, 0, 0, 10, 10, color).Object.Add<LayoutElement>().Flexible = new Vector2(i, 1);
        }

        var grid = UiBuilder.AddObject(canvas, "grid", 0, -380, 960, 600);
        // Five cells and four gaps take 5 * 170 + 4 * 27 = 958 units, just within the width of
        // 960. The 13 balls fill two rows and three cells of a third.
        var cells = grid.Add<GridLayout>();
        (cells.CellSize, cells.Spacing, cells.Columns) = (new Vector2(170), new Vector2(27), 5);
        for (var i = 0; i < 13; i++)
            UiBuilder.AddObject(grid, $"{i}", 0, 0, 1, 1).Add<Image>().Sprite = Pictures.Ball(Color.Parse(i % 2 == 0 ? "#8FB8E8" : "#C4B0EC"));
    }
}

sealed class AppendTextOnClick : Component, IPointerClick
{
    /// <summary>
    /// Must be set before the first click.
    /// </summary>
    public Text? Target { get; set; }

    public void OnPointerClick(PointerEvent e) => Target!.Value += " And again.";
}
