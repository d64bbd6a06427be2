using System.Globalization;
using System.Numerics;
using HarfBuzzSharp;

namespace Casolet.Engine;

/// <summary>A glyph, with sizes as fractions of the font size. <see cref="Index"/> is the position of its character in the string.</summary>
/// <param name="Id">The glyph's number in its font. 0 for a box that stands for a missing character, null for an invisible character.</param>
readonly record struct ShapedGlyph(Font Font, uint? Id, int Code, int Index, float Advance, Vector2 Offset);

/// <summary>A part of a paragraph with one font and one direction. Its glyphs are ordered from left to right.</summary>
readonly record struct ShapedRun(int Start, int End, byte Level, ShapedGlyph[] Glyphs);

/// <summary>A paragraph converted to glyphs. Doesn't depend on the font size or the line width, so it can be reused when these change.</summary>
sealed class ShapedText
{
    // Minimum width of the last line, as a fraction of the available width. A shorter line looks like a mistake.
    const float MinLastLineWidth = .25f;

    // Longer texts aren't balanced unless they are centered, because their right edge would look uneven.
    const int MaxBalancedLines = 3;

    [ThreadStatic] static HarfBuzzSharp.Buffer? buffer;

    readonly int[] codes;
    readonly int[] indices;
    readonly bool[] mayBreak;
    readonly float[] advances;
    readonly List<ShapedRun> runs = [];
    (float Width, List<int>? Starts) even;

    public ShapedText(string text, int start, int end, FontChain fonts)
    {
        (codes, indices) = Read(text, start, end);
        var paragraph = -1;
        var levels = Bidi.Levels(codes, ref paragraph);
        mayBreak = LineBreaks.Find(codes);
        advances = new float[codes.Length];
        Level = (byte)paragraph;
        Font? font = null;
        var runStart = 0;
        for (var i = 0; i < codes.Length; i++)
        {
            var own = UsesPreviousFont(codes[i]) && font != null ? font : fonts.For(codes[i], text);
            // Draw a space with the font of the word before it, if that font contains a space.
            if (codes[i] == ' ' && font?.HasCharacter(' ') == true)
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

    /// <summary>0 if the paragraph runs from left to right, 1 if it runs from right to left.</summary>
    public byte Level { get; }

    /// <summary>Breaks the paragraph into lines. Returns the index at which each line starts, followed by the length of the text.</summary>
    /// <param name="width">Maximum line width, as a multiple of the font size.</param>
    public List<int> Wrap(float width)
    {
        var starts = new List<int> { 0 };
        var (lineWidth, widthAtBreak, lastBreak) = (0f, 0f, 0);
        for (var i = 0; i < codes.Length; i++)
        {
            if (i > starts[^1] && mayBreak[i])
                (lastBreak, widthAtBreak) = (i, lineWidth);
            // Spaces at the end of a line may exceed the width.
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

    /// <summary>Like <see cref="Wrap"/>, but with lines of similar length. The number of lines is the same.</summary>
    public List<int> WrapBalanced(float width)
    {
        // Only calculate the line breaks again if the width has changed.
        if (even.Starts == null || even.Width != width)
        {
            var starts = Wrap(width);
            even = (width, starts.Count > 2 ? LineBalancer.Find(codes, mayBreak, advances, starts.Count - 1, width) ?? starts : starts);
        }
        return even.Starts;
    }

    /// <summary>
    /// Like <see cref="Wrap"/>, but balances the lines of a short text if the last line would be nearly empty, or if another line would end with a
    /// one-letter word or inside a word.
    /// </summary>
    public List<int> WrapAvoidingBadBreaks(float width)
    {
        var starts = Wrap(width);
        return starts.Count is > 2 and <= MaxBalancedLines + 1
            && (IsLastLineTooShort(starts[^2], width) || starts[1..^1].Exists(at => LineBalancer.IsBadBreak(codes, at)))
            ? WrapBalanced(width) : starts;
    }

    /// <summary>Returns the width of a line without the spaces at its end, as a multiple of the font size.</summary>
    public float MeasureWidth(int start, int end)
    {
        while (end > start && codes[end - 1] is ' ' or 0x200B or '\t')
            end--;
        var width = 0f;
        for (var i = start; i < end; i++)
            width += advances[i];
        return width;
    }

    /// <summary>Calls <paramref name="place"/> for each glyph of a line with its x position, from left to right.</summary>
    public void Place(int start, int end, Action<ShapedGlyph, float> place)
    {
        while (end > start && codes[end - 1] is ' ' or 0x200B)
            end--;
        var parts = runs.FindAll(run => run.Start < end && run.End > start);
        var levels = parts.ConvertAll(static run => run.Level);
        var x = 0f;
        foreach (var part in Bidi.GetVisualOrder(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(levels)))
            foreach (var glyph in parts[part].Glyphs)
            {
                if (glyph.Code < start || glyph.Code >= end)
                    continue;
                place(glyph, x);
                x += glyph.Advance;
            }
    }

    bool IsLastLineTooShort(int start, float width) =>
        MeasureWidth(start, codes.Length) < MinLastLineWidth * width || !mayBreak.AsSpan(start + 1).Contains(true);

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
            var offset = new Vector2(positions[i].XOffset, positions[i].YOffset) / em;
            // All digits of times and percentages have the same width, so that countdowns and loading texts don't shake.
            if (IsInCountingNumber(code))
            {
                var width = font.GetWidth(infos[i].Codepoint);
                advance = codes[code] is >= '0' and <= '9' ? font.DigitWidth : width;
                offset.X += (advance - width) / 2;
            }
            advances[code] += advance;
            glyphs[i] = new ShapedGlyph(font, IsInvisible(codes[code]) ? null : infos[i].Codepoint, code, indices[code], advance, offset);
        }
        runs.Add(new ShapedRun(start, end, level, glyphs));
    }

    // Whether a character belongs to a time such as "04:59" or to a percentage such as "45%" or "%45".
    bool IsInCountingNumber(int at)
    {
        if (!CanBeInCountingNumber(at))
            return false;
        var (first, end) = (at, at + 1);
        while (CanBeInCountingNumber(first - 1))
            first--;
        while (CanBeInCountingNumber(end))
            end++;
        var number = codes.AsSpan(first, end - first);
        return number.Contains('%') || number.Trim(':').Contains(':');
    }

    bool CanBeInCountingNumber(int at) => at >= 0 && at < codes.Length && codes[at] is >= '0' and <= ':' or '%' or '\u00A0';

    static bool IsInvisible(int code) =>
        code is 0x200B or 0x2060 or 0xFEFF or (>= 0x200C and <= 0x200F) or (>= 0x202A and <= 0x202E) or (>= 0x2066 and <= 0x2069) or 0xAD;

    /// <summary>Whether a character, such as a combining mark, always uses the font of the character before it.</summary>
    static bool UsesPreviousFont(int code) =>
        IsInvisible(code) || code is >= 0xFE00 and <= 0xFE0F
        || CharUnicodeInfo.GetUnicodeCategory(code) is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark;

    // Converts UTF-16 to code points. Skips incomplete surrogate pairs.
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
