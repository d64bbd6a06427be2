using System.Numerics;

namespace Casolet.Widgets;

// Layout of the rows. The method Turn converts (x, y) to (across, along) and back, where "along" is the scroll direction.
public partial class ScrollAdaptorBase
{
    // Position of each line of cells, plus the position that a further line would have.
    readonly List<float> lines = [];

    Vector2 window, free;
    float cellBreadth;
    int across = 1;
    bool isResized;

    bool IsHorizontal => scrollDir == ScrollDir.Horizontal || scrollDir == ScrollDir.Grid && constraint == GridConstraint.FixedRowCount;

    Vector2 Turn(Vector2 size) => IsHorizontal ? new(size.Y, size.X) : size;

    Vector2 Begin => Turn(new(leftSpace, topSpace));

    Vector2 Gap => Turn(new(gapSpaceX, gapSpaceY));

    /// <summary>Alignment of the rows in the list: 0 is left or top, 0.5 the center, 1 right or bottom.</summary>
    Vector2 AlignmentFractions => new((int)textAnchor % 3 / 2f, (int)textAnchor / 3 / 2f);

    int GetCellsPerLine() => scrollDir != ScrollDir.Grid ? 1
        : constraint != GridConstraint.Flexible ? Math.Max(constraintCount, 1)
        : Math.Max((int)((window.X - leftSpace - rightSpace + gapSpaceX) / (cell.X + gapSpaceX)), 1);

    /// <summary>Stores the new size of a row. The next layout moves the rows after it.</summary>
    internal void Resize(ScrollListItem item, Vector2 size)
    {
        if (scrollDir == ScrollDir.Grid || item.data == null || item.index >= rows.Count || !Equals(rows[item.index].data, item.data))
            return;
        rows[item.index] = new(item.data, size);
        isResized = true;
    }

    void LayOut(StageObject content)
    {
        (isResized, window) = (false, Viewport.Size);
        (across, cellBreadth) = (GetCellsPerLine(), rows.Count == 0 ? Turn(cell).X : 0);
        lines.Clear();
        lines.Add(Begin.Y);
        for (var index = 0; index < rows.Count; index++)
        {
            var size = Turn(rows[index].Size);
            cellBreadth = Math.Max(cellBreadth, size.X);
            if (index % across == 0)
                lines.Add(lines[^1] + size.Y + Gap.Y);
        }
        var lastCorner = new Vector2(Begin.X + Math.Clamp(rows.Count, 1, across) * (cellBreadth + Gap.X), lines[^1]) - Gap;
        var filled = Turn(lastCorner) + new Vector2(rightSpace, bottomSpace);
        free = Vector2.Max(window - filled, Vector2.Zero) * AlignmentFractions;
        content.Size = filled + free;
        foreach (var (index, item) in shown)
            item.MoveTo(GetCenter(index));
    }

    // Returns the upper left corner of a row, relative to that of the content. Y points down.
    Vector2 GetItemTopLeft(int index)
    {
        var narrower = cellBreadth - Turn(rows[index].Size).X;
        return free + Turn(new(Begin.X + index % across * (cellBreadth + Gap.X) + narrower * Turn(AlignmentFractions).X, lines[index / across]));
    }

    Vector2 GetCenter(int index)
    {
        var middle = GetItemTopLeft(index) + rows[index].Size / 2;
        return middle with { Y = -middle.Y };
    }

    (int First, int Last) GetVisibleRange(StageObject content)
    {
        var at = content.AnchoredPosition;
        var from = Turn(new Vector2(-at.X, at.Y) - free).Y;
        var (first, last) = (FindLineAt(from + Gap.Y), FindLineAt(from + Turn(window).Y));
        return (Math.Max(first, 0) * across, Math.Min((last + 1) * across, rows.Count) - 1);
    }

    /// <summary>Returns the index of the line of cells at this scroll position, or -1 before the first line.</summary>
    int FindLineAt(float along)
    {
        var found = lines.BinarySearch(along);
        return found >= 0 ? found : ~found - 1;
    }
}
