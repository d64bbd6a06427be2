using System.Runtime.InteropServices;
using HarfBuzzSharp;
using SkiaSharp;

namespace Casolet.Engine;

/// <summary>One font file: its shapes for drawing and its rules for joining them.</summary>
public sealed class Font : Asset
{
    readonly SKTypeface typeface;
    readonly SKFont outlines;
    readonly GCHandle bytes;
    readonly Blob blob;
    readonly Face face;

    /// <param name="file">A TrueType or OpenType file.</param>
    public Font(byte[] file, string name = "")
    {
        Name = name;
        bytes = GCHandle.Alloc(file, GCHandleType.Pinned);
        blob = new Blob(bytes.AddrOfPinnedObject(), file.Length, MemoryMode.ReadOnly);
        face = new Face(blob, 0);
        Shaper = new HarfBuzzSharp.Font(face);
        UnitsPerEm = face.UnitsPerEm;
        Shaper.SetScale(UnitsPerEm, UnitsPerEm);
        using var data = SKData.CreateCopy(file);
        typeface = SKTypeface.FromData(data) ?? throw new FormatException($"\"{name}\" is not a font");
        outlines = new SKFont(typeface, UnitsPerEm) { Hinting = SKFontHinting.None, LinearMetrics = true };
        var metrics = outlines.Metrics;
        Ascent = -metrics.Ascent / UnitsPerEm;
        Descent = metrics.Descent / UnitsPerEm;
    }

    internal HarfBuzzSharp.Font Shaper { get; }

    internal int UnitsPerEm { get; }

    /// <summary>Above the baseline, in shares of the font's size.</summary>
    public float Ascent { get; }

    /// <summary>Below the baseline, in shares of the font's size.</summary>
    public float Descent { get; }

    /// <summary>What is added to the thickness of its strokes, in shares of the font's size.</summary>
    public float Boldness { get; set; }

    public bool Has(int code) => Shaper.TryGetNominalGlyph((uint)code, out var glyph) && glyph != 0;

    /// <summary>The glyph's outline in font units, y down; null when it has none.</summary>
    internal SKPath? GetOutline(uint glyph) => outlines.GetGlyphPath((ushort)glyph);

    protected override void Release()
    {
        Shaper.Dispose();
        face.Dispose();
        blob.Dispose();
        outlines.Dispose();
        typeface.Dispose();
        bytes.Free();
    }
}
