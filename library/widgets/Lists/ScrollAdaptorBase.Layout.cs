using System.Numerics;
using Casolet.Engine;

namespace Casolet.Widgets;

// Where the rows lie. What turns with the list is counted as (across, along): along is the way in which it is scrolled.
public partial class ScrollAdaptorBase
{
    // Where each line begins along the list, and where one more would.
    readonly List<float> lines = [];

    Vector2 window, free;
    float breadth;
    int across = 1;
    bool isResized;

    bool IsSideways => scrollDir == ScrollDir.Horizontal || scrollDir == ScrollDir.Grid && constraint == GridConstraint.FixedRowCount;

    Vector2 Turn(Vector2 size) => IsSideways ? new(size.Y, size.X) : size;

    Vector2 Begin => Turn(new(leftSpace, topSpace));

    Vector2 Gap => Turn(new(gapSpaceX, gapSpaceY));

    /// <summary>The share of free space that lies left of the rows, and above them.</summary>
    Vector2 FreeBefore => new((int)textAnchor % 3 / 2f, (int)textAnchor / 3 / 2f);

    int CountAcross() => scrollDir != ScrollDir.Grid ? 1
        : constraint != GridConstraint.Flexible ? Math.Max(constraintCount, 1)
        : Math.Max((int)((window.X - leftSpace - rightSpace + gapSpaceX) / (cell.X + gapSpaceX)), 1);

    /// <summary>A row has another size from now on, and the next ones move.</summary>
    internal void Resize(ScrollListItem item, Vector2 size)
    {
        if (item.data == null || item.index >= rows.Count || !Equals(rows[item.index].data, item.data))
            return;
        rows[item.index] = new(item.data, size);
        isResized = true;
    }

    void LayOut(StageObject content)
    {
        (isResized, window) = (false, Window.Size);
        (across, breadth) = (CountAcross(), rows.Count == 0 ? Turn(cell).X : 0);
        lines.Clear();
        lines.Add(Begin.Y);
        for (var index = 0; index < rows.Count; index++)
        {
            var size = Turn(rows[index].Size);
            breadth = Math.Max(breadth, size.X);
            if (index % across == 0)
                lines.Add(lines[^1] + size.Y + Gap.Y);
        }
        var lastCorner = new Vector2(Begin.X + Math.Clamp(rows.Count, 1, across) * (breadth + Gap.X), lines[^1]) - Gap;
        var filled = Turn(lastCorner) + new Vector2(rightSpace, bottomSpace);
        free = Vector2.Max(window - filled, Vector2.Zero) * FreeBefore;
        content.Size = filled + free;
        foreach (var (index, item) in shown)
            item.MoveTo(MiddleOf(index));
    }

    // From the content's upper left corner, down counted positive.
    Vector2 CornerOf(int index)
    {
        var narrower = breadth - Turn(rows[index].Size).X;
        return free + Turn(new(Begin.X + index % across * (breadth + Gap.X) + narrower * Turn(FreeBefore).X, lines[index / across]));
    }

    Vector2 MiddleOf(int index)
    {
        var middle = CornerOf(index) + rows[index].Size / 2;
        return middle with { Y = -middle.Y };
    }

    (int First, int Last) InView(StageObject content)
    {
        var at = content.AnchoredPosition;
        var from = Turn(new Vector2(-at.X, at.Y) - free).Y;
        var (first, last) = (LineAt(from + Gap.Y), LineAt(from + Turn(window).Y));
        return (Math.Max(first, 0) * across, Math.Min((last + 1) * across, rows.Count) - 1);
    }

    /// <summary>The last line that begins at that point or before it; -1 for none.</summary>
    int LineAt(float along)
    {
        var found = lines.BinarySearch(along);
        return found >= 0 ? found : ~found - 1;
    }
}
