using HarfBuzzSharp;
using SkiaSharp;

namespace Casolet.Engine;

/// <summary>A font file: the outlines of its glyphs and its rules for combining them.</summary>
public sealed class Font : Asset
{
    readonly SKTypeface typeface;
    readonly SKFont outlines;
    readonly Blob blob;
    readonly Face face;

    /// <param name="file">A TrueType or OpenType file.</param>
    public unsafe Font(ReadOnlyMemory<byte> file, string name = "")
    {
        Name = name;
        var bytes = file.Pin();
        blob = new Blob((nint)bytes.Pointer, file.Length, MemoryMode.ReadOnly);
        face = new Face(blob, 0);
        Shaper = new HarfBuzzSharp.Font(face);
        UnitsPerEm = face.UnitsPerEm;
        Shaper.SetScale(UnitsPerEm, UnitsPerEm);
        // Skia uses the file's memory without a copy, because fonts take many megabytes. It unpins the memory when it no longer needs it.
        using var data = SKData.Create((nint)bytes.Pointer, file.Length, (_, _) => bytes.Dispose());
        typeface = SKTypeface.FromData(data) ?? throw new FormatException($"\"{name}\" is not a font");
        outlines = new SKFont(typeface, UnitsPerEm) { Hinting = SKFontHinting.None, LinearMetrics = true };
        var metrics = outlines.Metrics;
        Ascent = -metrics.Ascent / UnitsPerEm;
        Descent = metrics.Descent / UnitsPerEm;
        DigitWidth = Enumerable.Range('0', 10).Max(digit => Shaper.TryGetNominalGlyph((uint)digit, out var glyph) ? GetWidth(glyph) : 0);
    }

    internal HarfBuzzSharp.Font Shaper { get; }

    internal int UnitsPerEm { get; }

    /// <summary>Height above the baseline, as a fraction of the font size.</summary>
    public float Ascent { get; }

    /// <summary>Depth below the baseline, as a fraction of the font size.</summary>
    public float Descent { get; }

    /// <summary>Width of the widest digit, as a fraction of the font size.</summary>
    internal float DigitWidth { get; }

    /// <summary>Additional width of the strokes, as a fraction of the font size.</summary>
    public float Boldness { get; set; }

    public bool HasCharacter(int code) => Shaper.TryGetNominalGlyph((uint)code, out var glyph) && glyph != 0;

    /// <summary>Returns the width of a glyph and the space around it, as a fraction of the font size.</summary>
    internal float GetWidth(uint glyph) => (float)Shaper.GetHorizontalGlyphAdvance(glyph) / UnitsPerEm;

    /// <summary>Returns the outline of a glyph in font units, with y pointing down. Null if it has none.</summary>
    internal SKPath? GetOutline(uint glyph) => outlines.GetGlyphPath((ushort)glyph);

    protected override void Release()
    {
        Shaper.Dispose();
        face.Dispose();
        blob.Dispose();
        outlines.Dispose();
        typeface.Dispose();
    }
}
