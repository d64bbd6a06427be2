using System.Numerics;
using System.Text;

namespace Casolet.Engine;

/// <summary>Breaks text into lines of similar length, preferably after punctuation marks.</summary>
static class LineBalancer
{
    // Costs of line breaks that don't follow punctuation. For comparison: a line that is 50 % too long costs 0.25.
    const float BreakAfterWordPenalty = .5f, BreakAfterShortWordPenalty = .75f, BreakAnywherePenalty = 1.5f;

    const string Marks = ".,:;!?…、。，．！？：；،؛؟";

    /// <summary>
    /// A possible line break. X is the real position. Y is the position if all digits had the same width, so that a changing number doesn't move
    /// the line breaks.
    /// </summary>
    readonly record struct Place(int Index, Vector2 End, Vector2 Begin, float Cost);

    /// <summary>Breaks a text into lines of similar length.</summary>
    /// <param name="count">The number of lines.</param>
    /// <returns>The index at which each line starts, and the length of the text. Null if the text doesn't fit.</returns>
    public static List<int>? Find(ReadOnlySpan<int> codes, bool[] mayBreak, float[] advances, int count, float width)
    {
        var places = FindBreakPlaces(codes, mayBreak, advances);
        var even = places[^1].End.Y / count;
        // best[n, p] is the lowest cost of n lines that end at break p, and the start of the last line.
        var best = new (float Cost, int From)[count + 1, places.Count];
        for (var to = 1; to < places.Count; to++)
            best[0, to].Cost = float.PositiveInfinity;
        for (var line = 1; line <= count; line++)
            for (var to = 0; to < places.Count; to++)
            {
                best[line, to].Cost = float.PositiveInfinity;
                for (var from = to - 1; from >= 0; from--)
                {
                    var length = places[to].End - places[from].Begin;
                    if (length.X > width)
                        break;
                    var unevenness = length.Y / even - 1;
                    var cost = best[line - 1, from].Cost + places[to].Cost + unevenness * unevenness;
                    if (cost < best[line, to].Cost)
                        best[line, to] = (cost, from);
                }
            }
        var at = places.Count - 1;
        if (float.IsInfinity(best[count, at].Cost))
            return null;
        var starts = new List<int> { codes.Length };
        for (var line = count; line > 0; line--)
        {
            at = best[line, at].From;
            starts.Insert(0, places[at].Index);
        }
        return starts;
    }

    /// <summary>Whether a line break would separate a one-letter word or an abbreviation from the next word, or split a word.</summary>
    public static bool IsBadBreak(ReadOnlySpan<int> codes, int at) => GetBreakCost(codes, at) > BreakAfterWordPenalty;

    static List<Place> FindBreakPlaces(ReadOnlySpan<int> codes, bool[] mayBreak, float[] advances)
    {
        const float Digit = .6f;
        var places = new List<Place> { default };
        var (end, begin) = (Vector2.Zero, Vector2.Zero);
        for (var i = 1; i <= codes.Length; i++)
        {
            var code = codes[i - 1];
            begin += new Vector2(advances[i - 1], code is >= '0' and <= '9' ? Digit : advances[i - 1]);
            if (code is not (' ' or 0x200B))
                end = begin;
            if (i == codes.Length || mayBreak[i])
                places.Add(new(i, end, begin, i == codes.Length ? 0 : GetBreakCost(codes, i)));
        }
        return places;
    }

    static float GetBreakCost(ReadOnlySpan<int> codes, int at)
    {
        var words = codes[..at].TrimEnd([' ', 0x200B]);
        if (words.IsEmpty)
            return BreakAnywherePenalty;
        var isSpaced = words.Length < at;
        var (last, next) = (words[^1], codes[at]);
        // Thai separates sentences with spaces instead of punctuation marks.
        if (IsThai(last) && IsThai(next))
            return codes[at - 1] == ' ' ? 0 : isSpaced ? BreakAfterWordPenalty : BreakAnywherePenalty;
        if (EndsWithPunctuation(words, next))
            return 0;
        if (isSpaced)
            return IsDash(next) ? BreakAnywherePenalty
                : last == '.' || words.Length == 1 || words[^2] == ' ' ? BreakAfterShortWordPenalty
                : BreakAfterWordPenalty;
        return BeginsJapaneseWord(codes, at) ? BreakAfterWordPenalty : BreakAnywherePenalty;
    }

    static bool EndsWithPunctuation(ReadOnlySpan<int> words, int next)
    {
        while (words.Length > 1 && !IsPunctuation(words[^1])
            && LineBreakClasses.Of(words[^1]) is LineBreakClass.QU or LineBreakClass.CL or LineBreakClass.CP)
            words = words[..^1];
        // A full stop before a digit or a lowercase letter doesn't end the sentence.
        return IsPunctuation(words[^1]) && !(words[^1] == '.' && (Rune.IsDigit(new(next)) || Rune.IsLower(new(next))));
    }

    // Guesses where Japanese words begin, usually after a sequence of hiragana.
    static bool BeginsJapaneseWord(ReadOnlySpan<int> codes, int at) => codes[at - 1] == 'を' || IsHiragana(codes[at - 1])
        && (IsHiragana(codes[at])
            ? IsHonorificPrefix(codes[at]) && at + 1 < codes.Length && !IsHiragana(codes[at + 1])
            : !IsHonorificPrefix(codes[at - 1]));

    static bool IsPunctuation(int code) => code <= char.MaxValue && Marks.Contains((char)code);

    static bool IsDash(int code) => code is '-' or 0x2013 or 0x2014;

    static bool IsThai(int code) => code is >= 0xE00 and <= 0xE7F;

    static bool IsHonorificPrefix(int code) => code is 'お' or 'ご';

    static bool IsHiragana(int code) => code is >= 0x3041 and <= 0x309F;
}
