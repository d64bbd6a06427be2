using System.Numerics;

namespace Casolet.Widgets;

/// <summary>Draws stitches along the edge of its rectangle. Larger rectangles get more stitches, so that none is stretched.</summary>
public sealed class StitchedBorder : Graphic
{
    // Length of a stitch, and distance between the starts of two stitches, in multiples of the thread's width.
    const float Length = 4.4f;
    const float Step = 6.4f;

    /// <summary>Image of one horizontal stitch, which is repeated along the border.</summary>
    public Sprite? Stitch { get; set => Set(ref field, value); }

    public float ThreadWidth { get; set => Set(ref field, value); } = 4;

    /// <summary>Radius of the rectangle's corners.</summary>
    public float Radius { get; set => Set(ref field, value); } = 46;

    protected override void Fill(DrawList list)
    {
        if (!Stitch.Exists())
            return;
        var area = Object.Rect;
        var round = Math.Min(Radius, Math.Min(area.Width, area.Height) / 2);
        var (wide, high, bend) = (area.Width - 2 * round, area.Height - 2 * round, MathF.PI / 2 * round);
        var around = 2 * (wide + high) + 4 * bend;
        var count = (int)(around / (Step * ThreadWidth));
        var (place, color) = (Object.WorldMatrix, ShownColor);
        var one = new Rect(-Length * ThreadWidth / 2, -ThreadWidth / 2, Length * ThreadWidth, ThreadWidth);
        for (var i = 0; i < count; i++)
            list.AddQuad(Stitch.Texture, At(around * i / count) * place, one, Stitch.UvMin, Stitch.UvMax, color);

        // Returns the position and rotation of the stitch that is this far from the start of the border.
        Matrix3x2 At(float way)
        {
            way += wide / 2;
            for (var (side, middle) = (0, area.Center); ; side++)
            {
                var turn = Matrix3x2.CreateRotation(-MathF.PI / 2 * side, middle);
                var (along, across) = side % 2 == 0 ? (wide, high) : (high, wide);
                if (way < along)
                    return Matrix3x2.CreateTranslation(middle.X - along / 2 + way, middle.Y + across / 2 + round) * turn;
                way -= along;
                if (way < bend)
                    return Matrix3x2.CreateTranslation(0, round) * Matrix3x2.CreateRotation(-way / round)
                        * Matrix3x2.CreateTranslation(middle.X + along / 2, middle.Y + across / 2) * turn;
                way -= bend;
            }
        }
    }
}
