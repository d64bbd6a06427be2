using System.Numerics;
using Casolet.Engine;

namespace Casolet.Widgets;

/// <summary>Draws stitches along the edge of its rectangle. Larger rectangles get more stitches, so that none is stretched.</summary>
public sealed class StitchedBorder : Graphic
{
    // Length of a stitch, and distance between the starts of two stitches, in multiples of the thread's width.
    const float Length = 4.4f;
    const float Step = 6.4f;

    Sprite? stitch;
    float threadWidth = 4;
    float radius = 46;

    /// <summary>Image of one horizontal stitch, which is repeated along the border.</summary>
    public Sprite? Stitch { get => stitch; set => Set(ref stitch, value); }

    public float ThreadWidth { get => threadWidth; set => Set(ref threadWidth, value); }

    /// <summary>Radius of the rectangle's corners.</summary>
    public float Radius { get => radius; set => Set(ref radius, value); }

    protected override void Fill(DrawList list)
    {
        if (!stitch.Exists())
            return;
        var area = Object.Rect;
        var round = Math.Min(radius, Math.Min(area.Width, area.Height) / 2);
        var (wide, high, bend) = (area.Width - 2 * round, area.Height - 2 * round, MathF.PI / 2 * round);
        var around = 2 * (wide + high) + 4 * bend;
        var count = (int)(around / (Step * threadWidth));
        var (place, color) = (Object.WorldMatrix, ShownColor);
        var one = new Rect(-Length * threadWidth / 2, -threadWidth / 2, Length * threadWidth, threadWidth);
        for (var i = 0; i < count; i++)
            list.AddQuad(stitch.Texture, At(around * i / count) * place, one, stitch.UvMin, stitch.UvMax, color);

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
