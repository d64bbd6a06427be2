using System.Globalization;
using System.Numerics;
using HarfBuzzSharp;

namespace Casolet.Engine;

/// <summary>A glyph in shares of the font's size. <see cref="Index"/> is its character's place in the text.</summary>
readonly record struct ShapedGlyph(Font Font, uint Id, int Code, int Index, float Advance, Vector2 Offset);

/// <summary>A stretch of one font and one direction, its glyphs from left to right.</summary>
readonly record struct ShapedRun(int Start, int End, byte Level, ShapedGlyph[] Glyphs);

/// <summary>A paragraph with its characters turned into glyphs, for any size and width.</summary>
sealed class ShapedText
{
    [ThreadStatic] static HarfBuzzSharp.Buffer? buffer;

    readonly int[] codes;
    readonly int[] indices;
    readonly bool[] mayBreak;
    readonly float[] advances;
    readonly List<ShapedRun> runs = [];
    (float Width, List<int>? Starts) even;

    public ShapedText(string text, int start, int end, FontChain fonts, bool isRightToLeft)
    {
        (codes, indices) = Read(text, start, end);
        var paragraph = isRightToLeft ? 1 : -1;
        var levels = Bidi.Levels(codes, ref paragraph);
        mayBreak = LineBreaks.Find(codes);
        advances = new float[codes.Length];
        Level = (byte)paragraph;
        Font? font = null;
        var runStart = 0;
        for (var i = 0; i < codes.Length; i++)
        {
            var own = IsCarried(codes[i]) && font != null ? font : fonts.For(codes[i], text);
            // A space stays with the word before it, if that word's font has one.
            if (codes[i] == ' ' && font?.Has(' ') == true)
                own = font;
            if (i > 0 && (own != font || levels[i] != levels[i - 1]))
            {
                Shape(font!, runStart, i, levels[runStart]);
                runStart = i;
            }
            font = own;
        }
        if (font != null)
            Shape(font, runStart, codes.Length, levels[runStart]);
    }

    /// <summary>1 when the paragraph runs from right to left.</summary>
    public byte Level { get; }

    /// <summary>Where each line begins that fits the width, given in shares of the font's size; the last entry is the end.</summary>
    public List<int> Wrap(float width)
    {
        var starts = new List<int> { 0 };
        var (lineWidth, widthAtBreak, lastBreak) = (0f, 0f, 0);
        for (var i = 0; i < codes.Length; i++)
        {
            if (i > starts[^1] && mayBreak[i])
                (lastBreak, widthAtBreak) = (i, lineWidth);
            // Spaces may hang over the edge.
            if (lineWidth + advances[i] > width && codes[i] != ' ' && i > starts[^1] && advances[i] > 0)
            {
                var isWord = lastBreak > starts[^1];
                starts.Add(isWord ? lastBreak : i);
                lineWidth = isWord ? lineWidth - widthAtBreak : 0;
                lastBreak = starts[^1];
            }
            lineWidth += advances[i];
        }
        starts.Add(codes.Length);
        return starts;
    }

    /// <summary>The same number of lines, for a centred text.</summary>
    public List<int> WrapEvenly(float width)
    {
        // A text that fades is laid out in every frame.
        if (even.Starts == null || even.Width != width)
        {
            var starts = Wrap(width);
            even = (width, starts.Count > 2 ? EvenLines.Find(codes, mayBreak, advances, starts.Count - 1, width) ?? starts : starts);
        }
        return even.Starts;
    }

    /// <summary>Without the spaces at its end.</summary>
    public float WidthOf(int start, int end)
    {
        while (end > start && codes[end - 1] is ' ' or 0x200B or '\t')
            end--;
        var width = 0f;
        for (var i = start; i < end; i++)
            width += advances[i];
        return width;
    }

    /// <summary>The glyphs of a line from left to right, with their places on the baseline.</summary>
    public void Place(int start, int end, Action<ShapedGlyph, float> place)
    {
        while (end > start && codes[end - 1] is ' ' or 0x200B)
            end--;
        var parts = runs.FindAll(run => run.Start < end && run.End > start);
        var levels = parts.ConvertAll(static run => run.Level);
        var x = 0f;
        foreach (var part in Bidi.VisualOrder(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(levels)))
            foreach (var glyph in parts[part].Glyphs)
            {
                if (glyph.Code < start || glyph.Code >= end)
                    continue;
                place(glyph, x);
                x += glyph.Advance;
            }
    }

    void Shape(Font font, int start, int end, byte level)
    {
        buffer ??= new HarfBuzzSharp.Buffer();
        buffer.ClearContents();
        buffer.ContentType = ContentType.Unicode;
        for (var i = start; i < end; i++)
            buffer.Add(codes[i] is '\t' ? ' ' : codes[i], i);
        buffer.Direction = level % 2 == 1 ? Direction.RightToLeft : Direction.LeftToRight;
        buffer.GuessSegmentProperties();
        font.Shaper.Shape(buffer);
        var infos = buffer.GetGlyphInfoSpan();
        var positions = buffer.GetGlyphPositionSpan();
        var glyphs = new ShapedGlyph[infos.Length];
        float em = font.UnitsPerEm;
        for (var i = 0; i < infos.Length; i++)
        {
            var code = (int)infos[i].Cluster;
            var advance = IsInvisible(codes[code]) ? 0 : positions[i].XAdvance / em;
            advances[code] += advance;
            glyphs[i] = new ShapedGlyph(font, IsInvisible(codes[code]) ? 0 : infos[i].Codepoint, code, indices[code], advance,
                new Vector2(positions[i].XOffset, positions[i].YOffset) / em);
        }
        runs.Add(new ShapedRun(start, end, level, glyphs));
    }

    static bool IsInvisible(int code) =>
        code is 0x200B or 0x2060 or 0xFEFF or (>= 0x200C and <= 0x200F) or (>= 0x202A and <= 0x202E) or (>= 0x2066 and <= 0x2069) or 0xAD;

    /// <summary>Belongs to the character before it, whatever fonts say.</summary>
    static bool IsCarried(int code) =>
        IsInvisible(code) || code is >= 0xFE00 and <= 0xFE0F
        || CharUnicodeInfo.GetUnicodeCategory(code) is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark;

    // Half a pair, as a text has it that is revealed sign by sign, is left out.
    static (int[] Codes, int[] Indices) Read(string text, int start, int end)
    {
        var codes = new List<int>(end - start);
        var indices = new List<int>(end - start);
        for (var i = start; i < end; i++)
        {
            if (char.IsSurrogate(text[i]))
            {
                if (i + 1 >= end || !char.IsSurrogatePair(text[i], text[i + 1]))
                    continue;
                codes.Add(char.ConvertToUtf32(text[i], text[i + 1]));
                indices.Add(i++);
                continue;
            }
            codes.Add(text[i]);
            indices.Add(i);
        }
        return ([.. codes], [.. indices]);
    }
}
