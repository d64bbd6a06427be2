using System.Numerics;
using SkiaSharp;

namespace Casolet.Figures;

/// <summary>A simple shape from which figures are built, such as a strap or a lock of hair. It has a height at each point, like a relief.</summary>
sealed class FigurePiece
{
    public readonly int Left, Top, Width, Height;
    public readonly float[] Z; // NaN outside the outline
    public Vector3[]? HairDirections; // x and y: direction of the hair; z: a random value that differs between hairs
    public FigureMaterial Surface;
    public bool IsDraped;
    public SKBitmap? Print;

    readonly float density;
    readonly SKMatrix unitsToSamples;

    FigurePiece(SKRect bounds, float density, FigureMaterial surface)
    {
        this.density = density;
        Surface = surface;
        Left = (int)MathF.Floor(bounds.Left * density) - 2;
        Top = (int)MathF.Floor(bounds.Top * density) - 2;
        Width = (int)MathF.Ceiling(bounds.Right * density) + 2 - Left;
        Height = (int)MathF.Ceiling(bounds.Bottom * density) + 2 - Top;
        unitsToSamples = SKMatrix.CreateScale(density, density).PostConcat(SKMatrix.CreateTranslation(-Left, -Top));
        Z = new float[Width * Height];
        Array.Fill(Z, float.NaN);
    }

    /// <summary>Creates a piece that is curved like a cushion. With a depth of 1, a circle becomes a hemisphere.</summary>
    public static FigurePiece CreateCushion(SKPath outline, float depth, FigureMaterial surface, float density)
    {
        var piece = new FigurePiece(outline.TightBounds, density, surface);
        using var paint = new SKPaint();
        var cover = GridMath.Cover(piece.Width, piece.Height, piece.unitsToSamples, c => c.DrawPath(outline, paint));
        var inside = Array.ConvertAll(cover, c => c > .5f);
        var round = GridMath.GetCushionHeights(inside, piece.Width, piece.Height);
        for (var i = 0; i < round.Length; i++)
            if (inside[i])
                piece.Z[i] = round[i] / density * depth;
        return piece;
    }

    /// <summary>Creates a band along a line, for example a limb, a ribbon or a strap.</summary>
    public static FigurePiece CreateBand(CenterLine line, float depth, FigureMaterial surface, float density)
    {
        var piece = new FigurePiece(line.Bounds, density, surface);
        piece.ForEachSampleAlong(line, (i, hit) => piece.Z[i] = MathF.Sqrt(1 - hit.FractionAcross * hit.FractionAcross) * hit.Width * depth);
        return piece;
    }

    /// <summary>Creates a lock of hair: a wavy band with grooves, darker at the root and lighter at the tip.</summary>
    public static FigurePiece CreateHairLock(CenterLine line, float depth, FigureMaterial surface, float density, int strands, float swing)
    {
        var piece = new FigurePiece(line.Bounds, density, surface);
        var flow = piece.HairDirections = new Vector3[piece.Z.Length];
        var tone = new float[piece.Z.Length];
        var seed = line.Bounds.Left * 1.7f + line.Bounds.Bottom * .9f;
        piece.ForEachSampleAlong(line, (i, hit) =>
        {
            var s = hit.FractionAcross + .07f * MathF.Sin(hit.FractionAlong * 5 + seed);
            var wave = MathF.Sin(s * strands * 1.571f + seed);
            var groove = .11f * (1 - MathF.Sqrt(1 - wave * wave * .98f)) * (1 - hit.FractionAcross * hit.FractionAcross);
            piece.Z[i] = (MathF.Sqrt(1 - hit.FractionAcross * hit.FractionAcross) - groove) * hit.Width * depth
                + swing * MathF.Sin(hit.FractionAlong * 8.5f + seed);
            flow[i] = new(hit.Direction, MathF.Sin(s * 17 + seed) * .5f + MathF.Sin(s * 41 + seed * 3) * .5f);
            tone[i] = hit.FractionAlong * hit.FractionAlong * .20f - MathF.Max(0, .45f - hit.FractionAlong) * .26f + .022f * MathF.Sin(s * 29 + seed);
        });
        piece.AdjustBrightness(tone);
        return piece;
    }

    void ForEachSampleAlong(CenterLine line, Action<int, CenterLine.Hit> set)
    {
        Parallel.For(0, Height, y =>
        {
            var py = (Top + y + .5f) / density;
            Span<int> near = stackalloc int[line.Count];
            near = near[..line.FindSegments(py, near)];
            for (var x = 0; x < Width && near.Length > 0; x++)
                if (line.Find((Left + x + .5f) / density, py, near, out var hit))
                    set(y * Width + x, hit);
        });
        GridMath.Smooth(Z, Width, Height, (int)(density * .5f));
    }

    /// <summary>Makes each pixel darker or lighter, by a value from -1 (dark) to 1 (light).</summary>
    unsafe void AdjustBrightness(float[] tone)
    {
        Paint(_ => { });
        var pixels = (byte*)Print!.GetPixels();
        var row = Print.RowBytes;
        for (var y = 0; y < Height; y++)
            for (var x = 0; x < Width; x++)
            {
                var t = tone[y * Width + x];
                var p = pixels + y * row + x * 4;
                p[3] = (byte)(MathF.Abs(t) * 255);
                (p[0], p[1], p[2]) = t > 0
                    ? (p[3], (byte)(p[3] * .86f), (byte)(p[3] * .62f))
                    : ((byte)(p[3] * .30f), (byte)(p[3] * .10f), (byte)(p[3] * .16f));
            }
    }

    /// <summary>Creates a piece from the height of its surface at each point, which is NaN outside the piece.</summary>
    public static FigurePiece Form(SKRect bounds, Func<float, float, float> height, FigureMaterial surface, float density)
    {
        var piece = new FigurePiece(bounds, density, surface);
        Parallel.For(0, piece.Height, y =>
        {
            for (var x = 0; x < piece.Width; x++)
                piece.Z[y * piece.Width + x] = height((piece.Left + x + .5f) / density, (piece.Top + y + .5f) / density);
        });
        return piece;
    }

    /// <summary>Raises each point of the piece by the height of the surface below that point.</summary>
    public FigurePiece Over(Func<float, float, float> ground)
    {
        Parallel.For(0, Height, y =>
        {
            for (var x = 0; x < Width; x++)
                Z[y * Width + x] += ground((Left + x + .5f) / density, (Top + y + .5f) / density);
        });
        return this;
    }

    public FigurePiece Lift(float by)
    {
        for (var i = 0; i < Z.Length; i++)
            Z[i] += by;
        return this;
    }

    /// <summary>Lays this piece over the pieces behind it, and cuts off whatever extends past their edges.</summary>
    public FigurePiece Drape(float lift = 0)
    {
        IsDraped = true;
        return Lift(lift);
    }

    /// <summary>Cuts a shape out of the piece.</summary>
    public FigurePiece Without(SKPath hole)
    {
        using var paint = new SKPaint();
        var cover = GridMath.Cover(Width, Height, unitsToSamples, c => c.DrawPath(hole, paint));
        for (var i = 0; i < Z.Length; i++)
            if (cover[i] > .5f)
                Z[i] = float.NaN;
        return this;
    }

    /// <summary>Presses lines into the piece. A negative depth raises them instead.</summary>
    public FigurePiece Crease(float width, float depth, float soft, params SKPath[] lines) => Press(depth, soft, c =>
    {
        using var pen = new SKPaint { Style = SKPaintStyle.Stroke, StrokeWidth = width, StrokeCap = SKStrokeCap.Round, IsAntialias = true };
        foreach (var line in lines)
            c.DrawPath(line, pen);
    });

    public FigurePiece Press(float depth, float soft, Action<SKCanvas> draw)
    {
        var cover = GridMath.Cover(Width, Height, unitsToSamples, draw);
        GridMath.Blur(cover, Width, Height, soft * density * .6f);
        for (var i = 0; i < Z.Length; i++)
            Z[i] -= cover[i] * depth;
        return this;
    }

    /// <summary>Draws a pattern, such as a blush or a print, on the surface of the piece.</summary>
    public FigurePiece Paint(Action<SKCanvas> draw)
    {
        if (Print == null)
        {
            Print = new SKBitmap(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul));
            Print.Erase(SKColors.Transparent);
        }
        using var canvas = new SKCanvas(Print);
        canvas.SetMatrix(unitsToSamples);
        draw(canvas);
        return this;
    }

    /// <summary>Prints a pattern. <paramref name="map"/> converts a point of the piece to a point of the pattern.</summary>
    public unsafe FigurePiece PrintPattern(Pattern pattern, Func<float, float, Vector2>? map = null)
    {
        Paint(_ => { });
        var pixels = (byte*)Print!.GetPixels();
        var row = Print.RowBytes;
        Parallel.For(0, Height, y =>
        {
            for (var x = 0; x < Width; x++)
            {
                if (float.IsNaN(Z[y * Width + x]))
                    continue;
                float px = (Left + x + .5f) / density, py = (Top + y + .5f) / density;
                var at = map?.Invoke(px, py) ?? new(px, py);
                var color = pattern(at.X, at.Y);
                var p = pixels + y * row + x * 4;
                for (var c = 0; c < 4; c++)
                    p[c] = (byte)((c < 3 ? color[c] * color.W : color.W) * 255 + p[c] * (1 - color.W));
            }
        });
        return this;
    }

    /// <summary>Adds a line of stitches that is slightly pressed into the piece.</summary>
    public FigurePiece Stitch(SKPath line, uint color, float length = 5, float gap = 4, float width = 1.6f)
    {
        using var dash = SKPathEffect.CreateDash([length, gap], 0);
        using var pen = new SKPaint
        {
            Style = SKPaintStyle.Stroke,
            StrokeWidth = width,
            StrokeCap = SKStrokeCap.Round,
            IsAntialias = true,
            PathEffect = dash,
            Color = new SKColor(color | 0xFF000000),
        };
        Paint(c => c.DrawPath(line, pen));
        return Crease(width * 2.2f, .7f, 1.2f, line);
    }
}
