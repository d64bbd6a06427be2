using System.Numerics;
using SkiaSharp;

namespace Casolet.Figures;

/// <summary>A part of a figure. Its pieces overlap, are lit together and become one sprite.</summary>
sealed class Part
{
    /// <summary>Default resolution for rendering, in samples per unit of length. 2 x 2 samples become one pixel of the sprite.</summary>
    public static float DefaultSamplesPerUnit = 4;

    // Rendering resolution on this thread, in samples per unit of length. 0 means the default.
    [ThreadStatic]
    static float wanted;

    // The resolution, in samples per unit of length. Stored when the part is created, because another thread may render it.
    readonly float density = wanted > 0 ? wanted : DefaultSamplesPerUnit;

    // Direction to the light at the viewer's upper left, as in the rooms. x points right, y down, and z towards the viewer.
    static readonly Vector3 sun = Vector3.Normalize(new(-.42f, -.60f, .80f));
    static readonly Vector3 halfway = Vector3.Normalize(sun + Vector3.UnitZ);

    readonly List<FigurePiece> pieces = [];

    // The pixels of the patterns on the surface. Cached, because reading them from SKBitmap is slow.
    (nint Pixels, int Row)[] prints = [];

    /// <summary>The part fades from transparent at this y coordinate to opaque at <see cref="FadeEndY"/>.</summary>
    public float? FadeStartY { get; init; }
    public float FadeEndY { get; init; }

    /// <summary>Color factor for parts that are far behind the others and get less light.</summary>
    public Vector3 ColorFactor { get; init; } = Vector3.One;

    /// <summary>Sets the resolution of parts that this thread creates, until the returned object is disposed.</summary>
    public static SamplesPerUnitScope UseSamplesPerUnit(float density)
    {
        var before = wanted;
        wanted = density;
        return new(before);
    }

    public readonly struct SamplesPerUnitScope(float previousDensity) : IDisposable
    {
        public void Dispose() => wanted = previousDensity;
    }

    public FigurePiece Cushion(SKPath outline, float depth, FigureMaterial surface) =>
        Add(FigurePiece.CreateCushion(outline, depth, surface, density));

    public FigurePiece Band(float depth, FigureMaterial surface, params (float X, float Y, float Width)[] points) =>
        Add(FigurePiece.CreateBand(CenterLine.FromPoints(points), depth, surface, density));

    /// <summary>Adds a lock of hair that is wide near the root and ends in a point.</summary>
    public FigurePiece AddHairLock(float width, int strands, float swing, params (float X, float Y)[] points) =>
        AddHairLock(width, strands, swing, .3f, 2.4f, points);

    public FigurePiece AddHairLock(float width, int strands, float swing, float root, float full, params (float X, float Y)[] points)
    {
        var line = CenterLine.FromPoints(points, t =>
            width * (root + (1 - root) * MathF.Sin(MathF.Min(t / .4f, 1) * 1.571f)) * MathF.Pow(1 - MathF.Pow(t, full), .9f));
        return Add(FigurePiece.CreateHairLock(line, .5f, FigureMaterial.Hair, density, strands, swing));
    }

    public FigurePiece Form(SKRect bounds, Func<float, float, float> height, FigureMaterial surface) =>
        Add(FigurePiece.Form(bounds, height, surface, density));

    public FigurePiece Add(FigurePiece piece)
    {
        pieces.Add(piece);
        return piece;
    }

    public Sprite Render()
    {
        // Leave some space around the pieces. Round to even numbers, because 2 x 2 samples become one pixel.
        int left = pieces.Min(p => p.Left) - 4 & ~1, top = pieces.Min(p => p.Top) - 4 & ~1;
        int width = (pieces.Max(p => p.Left + p.Width) - left + 5) & ~1, height = (pieces.Max(p => p.Top + p.Height) - top + 5) & ~1;

        var z = new float[width * height];
        Array.Fill(z, float.NegativeInfinity);
        var owner = new short[width * height];
        var tinted = new bool[width * height];
        for (short id = 1; id <= pieces.Count; id++)
            AddPieceToHeightMap(pieces[id - 1], id, left, top, width, height, z, owner, tinted);

        prints = [.. pieces.Select(static piece => piece.Print is { } print ? (print.GetPixels(), print.RowBytes) : default)];
        var below = new Vector4[width * height];
        var above = new Vector4[width * height];
        var relief = new Relief(width, height, density, z, owner);
        Parallel.For(0, height / 2, row =>
        {
            for (var x = 0; x < width; x += 2)
            {
                // The four samples of a pixel share their shadow, because computing shadows is slow.
                (int Owner, float Shadow, float Open) shared = default;
                for (var corner = 0; corner < 4; corner++)
                {
                    int cx = x + (corner & 1), cy = 2 * row + (corner >> 1), i = cy * width + cx;
                    if (owner[i] == 0)
                        continue;
                    var normal = relief.Normal(i);
                    if (shared.Owner != owner[i])
                        shared = (owner[i], relief.Shadow(cx, cy, sun), relief.Open(cx, cy, normal));
                    Light(cx, cy, left, top, normal, shared.Shadow, shared.Open, owner[i], tinted[i], out below[i], out above[i]);
                    if (FadeStartY is { } from && Math.Clamp(((cy + top) / density - from) / (FadeEndY - from), 0, 1) is < 1 and var there)
                    {
                        below[i] *= there;
                        above[i] *= there;
                    }
                }
            }
        });
        return new Sprite(
            tinted.AsSpan().Contains(true) ? Picture(below, width, height) : null, Picture(above, width, height),
            left / density, top / density, density / 2, pieces.Exists(static piece => piece.Surface.HairHighlight > 0));
    }

    static void AddPieceToHeightMap(FigurePiece piece, short id, int left, int top, int width, int height, float[] z, short[] owner, bool[] tinted) =>
        Parallel.For(0, piece.Height, py =>
        {
            for (var px = 0; px < piece.Width; px++)
            {
                var own = piece.Z[py * piece.Width + px];
                var i = (py + piece.Top - top) * width + px + piece.Left - left;
                if (float.IsNaN(own) || piece.IsDraped && owner[i] == 0)
                    continue;
                z[i] = piece.IsDraped ? z[i] + own : own;
                owner[i] = id;
                tinted[i] |= piece.Surface.IsTinted;
            }
        });

    void Light(int x, int y, int left, int top, Vector3 normal, float shadow, float open, int owner, bool tinted,
        out Vector4 below, out Vector4 above)
    {
        var piece = pieces[owner - 1];
        var surface = piece.Surface;
        var at = (y + top - piece.Top) * piece.Width + x + left - piece.Left;

        var wrap = surface.Softness;
        var direct = Math.Clamp((Vector3.Dot(normal, sun) + wrap) / (1 + wrap), 0, 1) * (shadow + (1 - shadow) * wrap * .3f);
        var sky = open * (.78f - .26f * normal.Y + .06f * normal.Z);
        var light = Math.Clamp(.80f * direct + .40f * sky - .12f, 0, 1);

        var shade = light < .5f
            ? Vector3.Lerp(surface.Shade, surface.Half, light * 2)
            : Vector3.Lerp(surface.Half, Vector3.One, Math.Min((light - .5f) * 2, 1));
        var rim = Math.Clamp(1 - normal.Z / .55f, 0, 1);
        shade *= Vector3.Lerp(Vector3.One, surface.Half * surface.Half, rim * rim * surface.Edge * 2);

        var shine = surface.Fuzz * MathF.Pow(1 - normal.Z, 1.6f) * (.3f + .7f * open) * 1.6f;
        if (surface.Gloss > 0)
            shine += surface.Gloss * MathF.Pow(MathF.Max(Vector3.Dot(normal, halfway), 0), surface.GlossPower) * (.25f + .75f * shadow);
        if (surface.HairHighlight > 0)
            shine += surface.HairHighlight * GetHairHighlight(piece, at, normal) * (.2f + .8f * shadow) * open;
        var glow = new Vector3(1, .965f, .90f) * shine;

        // The color of the printed pattern at this point, or zero if nothing is printed here.
        var print = piece.Print == null ? Vector4.Zero : GetPrintColor(prints[owner - 1], at % piece.Width, at / piece.Width);
        var ink = new Vector3(print.X, print.Y, print.Z);
        if (surface.HasTintedPrints)
        {
            // Highlights on hair have their own color, so they are in a separate image.
            var isHair = surface.HairHighlight > 0;
            below = new((shade * (1 - print.W) + ink + (isHair ? default : glow)) * ColorFactor, 1);
            above = isHair ? new(glow, 0) : default;
            return;
        }
        below = tinted ? new(shade, 1) : Vector4.Zero;
        above = surface.IsTinted ? new(ink * shade + glow, print.W) : new((surface.Color * (1 - print.W) + ink) * shade + glow, 1);
    }

    static float GetHairHighlight(FigurePiece piece, int at, Vector3 normal)
    {
        if (piece.HairDirections == null)
            return 0;
        var flow = piece.HairDirections[at];
        var way = new Vector3(flow.X, flow.Y, 0);
        way = Vector3.Normalize(way - normal * Vector3.Dot(way, normal) + new Vector3(0, 0, 1e-4f));
        var along = Vector3.Dot(way, halfway) + .09f * flow.Z;
        return MathF.Pow(MathF.Max(1 - along * along, 0), 60) * MathF.Max(normal.Z, 0);
    }

    static unsafe Vector4 GetPrintColor((nint Pixels, int Row) print, int x, int y)
    {
        var p = (byte*)print.Pixels + y * print.Row + x * 4;
        return new Vector4(p[0], p[1], p[2], p[3]) / 255;
    }

    // Creates an image in which each pixel is the average of 2 x 2 samples. Highlights with an alpha of 0 brighten what is behind them.
    static unsafe SKImage Picture(Vector4[] samples, int width, int height)
    {
        var bitmap = new SKBitmap(new SKImageInfo(width / 2, height / 2, SKColorType.Rgba8888, SKAlphaType.Premul));
        var (pixels, row) = ((nint)bitmap.GetPixels(), bitmap.RowBytes);
        Parallel.For(0, height / 2, y =>
        {
            for (var x = 0; x < width / 2; x++)
            {
                var i = 2 * y * width + 2 * x;
                var sum = (samples[i] + samples[i + 1] + samples[i + width] + samples[i + width + 1]) * (255 / 4f);
                var p = (byte*)pixels + y * row + x * 4;
                p[0] = Byte(sum.X);
                p[1] = Byte(sum.Y);
                p[2] = Byte(sum.Z);
                p[3] = Byte(sum.W);
            }
        });
        bitmap.SetImmutable();
        return SKImage.FromBitmap(bitmap);
    }

    static byte Byte(float value) => (byte)Math.Clamp(value + .5f, 0, 255);
}
