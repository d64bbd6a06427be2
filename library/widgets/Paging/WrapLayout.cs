using System.Numerics;

namespace Casolet.Widgets;

public enum Constraint { FixedWidth, FixedHeight }

/// <summary>
/// Arranges children in rows that wrap at the object's width, or in columns that wrap at its height. The other dimension adapts to the children.
/// </summary>
public sealed class WrapLayout : UpdatableComponent
{
    /// <summary>Distances from the edges: left, bottom, right, top.</summary>
    public Vector4 padding { get; set; }

    public TextAlignment childAlignment { get; set; }
    public Vector2 spacing { get; set; }
    public Constraint constraint { get; set; }

    /// <summary>Children that this layout doesn't move.</summary>
    public List<StageObject> ignoreList { get; set; } = [];

    protected override void Start() => RebuildLayout();

    public void RebuildLayout()
    {
        var along = constraint == Constraint.FixedWidth ? 0 : 1;
        var across = 1 - along;
        var around = new Vector2(padding.X + padding.Z, padding.Y + padding.W);
        var content = Object.Size - around;
        var lines = Split(along, content[along]);
        content[across] = lines.Sum(line => line.Size[across] + spacing[across]) - (lines.Count > 0 ? spacing[across] : 0);
        Object.Size = content + around;

        // Positions are measured from the upper left corner, with Y pointing down.
        var start = new Vector2(padding.X, padding.W);
        foreach (var line in lines)
        {
            var at = start;
            at[along] += (content[along] - line.Size[along]) * GetAlignmentFraction(along);
            foreach (var child in line.Children)
            {
                var place = at;
                place[across] += (line.Size[across] - child.Size[across]) * GetAlignmentFraction(across);
                child.AnchorMin = child.AnchorMax = new(0, 1);
                child.AnchoredPosition = new(place.X + child.Size.X * child.Pivot.X, -place.Y - child.Size.Y * (1 - child.Pivot.Y));
                at[along] += child.Size[along] + spacing[along];
            }
            start[across] += line.Size[across] + spacing[across];
        }
    }

    List<Axis> Split(int along, float length)
    {
        var lines = new List<Axis>();
        foreach (var child in Object.Children)
        {
            if (!child.IsActive || !child.HasRect || ignoreList.Contains(child))
                continue;
            var size = child.Size;
            if (lines is [.., var line] && line.Size[along] + spacing[along] + size[along] <= length)
                size[along] += line.Size[along] + spacing[along];
            else
                lines.Add(line = new Axis());
            line.Children.Add(child);
            size[1 - along] = Math.Max(size[1 - along], line.Size[1 - along]);
            line.Size = size;
        }
        return lines;
    }

    // Returns the alignment on an axis as a fraction: 0 is left or top, 1 is right or bottom.
    float GetAlignmentFraction(int axis) => (axis == 0 ? (int)childAlignment % 3 : (int)childAlignment / 3) / 2f;

    /// <summary>The children in one row or column, and their total size.</summary>
    sealed class Axis
    {
        public List<StageObject> Children { get; } = [];
        public Vector2 Size { get; set; }
    }
}
