using System.Runtime.InteropServices;
using HarfBuzzSharp;
using SkiaSharp;

namespace Casolet.Engine;

/// <summary>A font file: the outlines of its glyphs and its rules for combining them.</summary>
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

    /// <summary>Height above the baseline, as a fraction of the font size.</summary>
    public float Ascent { get; }

    /// <summary>Depth below the baseline, as a fraction of the font size.</summary>
    public float Descent { get; }

    /// <summary>Additional thickness of the strokes, as a fraction of the font size.</summary>
    public float Boldness { get; set; }

    public bool HasCharacter(int code) => Shaper.TryGetNominalGlyph((uint)code, out var glyph) && glyph != 0;

    /// <summary>Returns the outline of a glyph in font units, with y pointing down. Null if it has none.</summary>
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
