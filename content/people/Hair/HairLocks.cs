using Casolet.Figures;
using SkiaSharp;

namespace Casolet.Content.People;

/// <summary>Builds a hairstyle from single locks of hair. Coordinates are relative to the point between the eyes.</summary>
/// <param name="behind">Whether this hair is behind the head. It is then darker, as if the head cast a shadow on it.</param>
sealed class HairLocks(bool behind = false)
{
    readonly Part part = new() { ColorFactor = behind ? new(.90f, .82f, .86f) : Vector3.One };

    static float GetSkullHeight(float x, float y)
    {
        float u = x / 164, v = (y - FigureModel.EyeLine + 18) / 172;
        return 118 * MathF.Sqrt(MathF.Max(1 - u * u - v * v, 0));
    }

    /// <summary>Adds a lock of hair that follows the curve of the head.</summary>
    public void AddFlatLock(float width, params (float X, float Y)[] points) =>
        part.AddHairLock(width, 3, 3, OffsetToEyeLine(points)).Over(GetSkullHeight);

    /// <summary>Adds a wide lock on the top of the head, underneath the other locks.</summary>
    public void AddCrownLock(float width, params (float X, float Y)[] points) =>
        part.AddHairLock(width, 5, 0, .3f, 5, OffsetToEyeLine(points)).Over(GetSkullHeight).Lift(-6);

    /// <summary>Adds a lock of hair that hangs down over the back of the head.</summary>
    public void AddFallingLock(float width, params (float X, float Y)[] points) => part.AddHairLock(width, 4, 5, OffsetToEyeLine(points)).Over(Back);

    /// <summary>Adds a lock like <see cref="AddFallingLock"/>, but with a thick end, for short hair.</summary>
    public void AddThickFallingLock(float width, params (float X, float Y)[] points) =>
        part.AddHairLock(width, 4, 3, .3f, 7, OffsetToEyeLine(points)).Over(Back);

    static float Back(float x, float y)
    {
        float u = x / 175, v = MathF.Min(y - FigureModel.EyeLine + 18, 0) / 172, lower = Math.Clamp((y - FigureModel.EyeLine) / 340, 0, 1);
        return 100 * MathF.Sqrt(MathF.Max(1 - u * u - v * v, 0)) * (1 - .5f * lower * lower);
    }

    /// <summary>Adds a lock that is combed up from the neck, close to the head. It has almost the same width everywhere.</summary>
    public void AddCombedLock(float width, params (float X, float Y)[] points) =>
        part.AddHairLock(width, 5, 0, .82f, 4, OffsetToEyeLine(points)).Over(GetSkullHeight).Without(neck);

    static readonly SKPath neck = Curves.Closed([.. OffsetToEyeLine(
    [
        (-240, -220), (-138, -104), (-142, -20), (-124, 46), (-76, 96), (0, 110), (76, 96), (124, 46), (142, -20), (138, -104), (240, -220),
        (240, 240), (-240, 240),
    ])]);

    /// <summary>Adds a lock that is combed to one side of a center parting.</summary>
    /// <param name="side">-1 for the viewer's left, 1 for the right.</param>
    public void AddPartedLock(int side, float width, params (float X, float Y)[] points) =>
        part.AddHairLock(width, 4, 0, .8f, 7, OffsetToEyeLine(Array.ConvertAll(points, p => (side * p.X, p.Y))))
            .Over(GetSkullHeight).Without(side < 0 ? rightOfParting : leftOfParting);

    static readonly SKPath
        leftOfParting = DrawingHelper.Path(pen => pen.AddRect(new(-400, -900, -1, 0))),
        rightOfParting = DrawingHelper.Path(pen => pen.AddRect(new(1, -900, 400, 0)));

    /// <summary>Adds a lock of straight hair that hangs down over the back of the head. Its blunt end swings slightly to the left.</summary>
    public void AddStraightLock(float width, float x, float end)
    {
        var swing = end * .05f;
        part.AddHairLock(width, 4, 0, .3f, 12, OffsetToEyeLine(
        [
            (x * .1f, -174), (x * .72f, -126), (x * 1.05f, -30), (x * 1.07f + swing * .5f, end * .5f), (x * 1.04f + swing, end * .78f),
            (x * .98f - swing, end),
        ])).Over(Back);
    }

    /// <summary>Adds a strand on top of other hair, for braids.</summary>
    public void AddStrand(float width, float root, float full, float lift, params (float X, float Y)[] points) =>
        part.AddHairLock(width, 3, 0, root, full, OffsetToEyeLine(points)).Lift(lift);

    /// <summary>Adds a lock of hair that hangs down freely instead of following the head.</summary>
    public void AddHangingLock(float width, params (float X, float Y)[] points) => part.AddHairLock(width, 4, 12, OffsetToEyeLine(points));

    public void AddScalpHair(SKPath outline)
    {
        outline.Offset(0, FigureModel.EyeLine);
        part.Cushion(outline, .4f, FigureMaterial.Hair);
    }

    /// <summary>Adds a lock that is combed back from the hairline.</summary>
    public void AddSweptBackLock(float width, params (float X, float Y)[] points) =>
        part.AddHairLock(width, 5, 0, .8f, 5, OffsetToEyeLine(points)).Over(GetSkullHeight).Without(hairline);

    static readonly SKPath hairline = Curves.Mirrored(
        [.. OffsetToEyeLine([(0, -115), (32, -112), (70, -97), (101, -66), (116, -20), (121, 20), (126, 46), (140, 60), (140, 140), (0, 140)])]);

    /// <summary>Adds a lock of hair that follows the curve of the head and has a straight end.</summary>
    public void AddBluntLock(float width, params (float X, float Y)[] points) =>
        part.AddHairLock(width, 4, 0, .3f, 14, OffsetToEyeLine(points)).Over(GetSkullHeight);

    /// <summary>Adds a full beard from the cheeks to the chin, with a gap for the mouth.</summary>
    public void AddBeard()
    {
        using var shaved = Curves.Closed(OffsetToEyeLine(
        [
            (-150, 0), (-130, 6), (-114, 27), (-92, 46), (-62, 51), (-30, 47), (0, 52),
            (30, 47), (62, 51), (92, 46), (114, 27), (130, 6), (150, 0), (150, -60), (-150, -60),
        ]));
        using var mouth = Curves.Closed(OffsetToEyeLine([(-24, 56), (0, 54), (24, 56), (23, 74), (0, 88), (-23, 74)]));
        using var jaw = Curves.Mirrored(OffsetToEyeLine([(0, 40), (60, 40), (126, -4), (131, 44), (112, 92), (70, 128), (0, 146)]));
        part.Cushion(jaw, .4f, FigureMaterial.Hair).Without(shaved).Without(mouth);
        foreach (var (x, tip, end) in new[]
        {
            (120f, 108f, 106f), (101f, 86f, 130f), (79f, 62f, 146f), (56f, 38f, 158f), (32f, 15f, 166f), (9f, -4f, 172f),
        })
            foreach (var side in new[] { -1, 1 })
                part.AddHairLock(20, 3, 0, .9f, 3,
                        OffsetToEyeLine([(side * x, 10), (side * (x + 5), 62), (side * (x + 1), end - 36), (side * tip, end)]))
                    .Over(GetSkullHeight).Without(shaved).Without(mouth);
    }

    /// <summary>Adds a ball of ringlets. The ones in the middle overlap the outer ones.</summary>
    public void AddCurls(float x, float y, float radius, int count)
    {
        part.Cushion(Curves.Oval(x, y + FigureModel.EyeLine, radius - 6, radius - 6), .8f, FigureMaterial.Hair).Lift(-30);
        for (var i = count; i > 0; i--)
        {
            var (sin, cos) = MathF.SinCos(i * 2.39996f);
            var far = MathF.Sqrt(i / (float)count) * (radius - 7);
            AddRinglet(x + cos * far, y + sin * far, 17 + 2 * MathF.Sin(i * 1.7f),
                radius * .8f * MathF.Sqrt(1 - far * far / (radius * radius)));
        }
    }

    /// <summary>Adds a short lock of hair that curls up at its end, towards the middle of the head.</summary>
    public void AddRinglet(float x, float y, float radius, float lift = 70)
    {
        var way = x < 0 ? 1 : -1;
        var line = new (float, float)[8];
        for (var i = 0; i < line.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Abs(x) * -.02f - 2.4f + i * .8f);
            var r = radius * (.8f - i * .06f);
            line[i] = (x + way * cos * r, y + sin * r);
        }
        part.AddHairLock(radius * .42f, 3, 0, .6f, 3, OffsetToEyeLine(line)).Lift(lift);
    }

    /// <summary>Adds a round bun. Its strands are wrapped around it diagonally.</summary>
    public void AddKnot(float x, float y, float radius)
    {
        part.Cushion(Curves.Oval(x, y + FigureModel.EyeLine, radius * .96f, radius * .88f), .8f, FigureMaterial.Hair);
        var turn = Matrix3x2.CreateRotation(1, new(x, y));
        foreach (var across in new[] { -.84f, .84f, -.56f, .56f, -.28f, .28f, 0 })
            AddStrand(radius * .24f, .5f, 4, 30 * (1 - MathF.Abs(across)),
                At(across * .4f, 1), At(across, .4f), At(across, -.4f), At(across * .4f, -1));

        (float, float) At(float across, float down)
        {
            var at = Vector2.Transform(new(x + across * radius, y + down * radius * .9f), turn);
            return (at.X, at.Y);
        }
    }

    public Sprite Render() => part.Render();

    static (float, float)[] OffsetToEyeLine((float X, float Y)[] points) => Array.ConvertAll(points, p => (p.X, p.Y + FigureModel.EyeLine));
}
