using System.Numerics;
using System.Text;

namespace Casolet.Engine;

/// <summary>Lines of a centred text: they end where one pauses when reading aloud, and are about as long as each other.</summary>
static class EvenLines
{
    // What it costs to end a line elsewhere than after a mark. As a measure: two lines, one of them a third of the other, cost .5.
    // "A" and "Lv." are parts: they belong to the word after them.
    const float AfterWord = .5f, AfterPart = .75f, Anywhere = 1.5f;

    const string Marks = ".,:;!?…、。，．！？：；،؛؟";

    /// <summary>
    /// Where a line may end, and the next one begin, each from the text's start. X is the real width. In Y all digits are as wide as each
    /// other: lines are compared by that, so that a countdown stands still.
    /// </summary>
    readonly record struct Place(int Index, Vector2 End, Vector2 Begin, float Cost);

    /// <summary>Where each of so many lines begins, and the end of the last; null where a word is too long for the width.</summary>
    public static List<int>? Find(ReadOnlySpan<int> codes, bool[] mayBreak, float[] advances, int count, float width)
    {
        var places = FindPlaces(codes, mayBreak, advances);
        var even = places[^1].End.Y / count;
        // By the number of lines and the place where the last of them ends: what they cost at least, and where that one begins.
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

    static List<Place> FindPlaces(ReadOnlySpan<int> codes, bool[] mayBreak, float[] advances)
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
                places.Add(new(i, end, begin, i == codes.Length ? 0 : CostOf(codes, i)));
        }
        return places;
    }

    static float CostOf(ReadOnlySpan<int> codes, int at)
    {
        var words = codes[..at].TrimEnd([' ', 0x200B]);
        if (words.IsEmpty)
            return Anywhere;
        var isSpaced = words.Length < at;
        var (last, next) = (words[^1], codes[at]);
        // Thai has no marks, but a space between sentences.
        if (IsThai(last) && IsThai(next))
            return codes[at - 1] == ' ' ? 0 : isSpaced ? AfterWord : Anywhere;
        if (EndsWithMark(words, next))
            return 0;
        if (isSpaced)
            return IsDash(next) ? Anywhere : last == '.' || words.Length == 1 || words[^2] == ' ' ? AfterPart : AfterWord;
        return BeginsJapaneseWord(codes, at) ? AfterWord : Anywhere;
    }

    static bool EndsWithMark(ReadOnlySpan<int> words, int next)
    {
        while (words.Length > 1 && !IsMark(words[^1])
            && LineBreakClasses.Of(words[^1]) is LineBreakClass.QU or LineBreakClass.CL or LineBreakClass.CP)
            words = words[..^1];
        // After a full stop, a number or a small letter goes on with the sentence.
        return IsMark(words[^1]) && !(words[^1] == '.' && (Rune.IsDigit(new(next)) || Rune.IsLower(new(next))));
    }

    // Other signs after hiragana do, and so does a polite "o" or "go" before them. Among hiragana only the particle "o" is never part of a word.
    static bool BeginsJapaneseWord(ReadOnlySpan<int> codes, int at) => codes[at - 1] == 'を' || IsHiragana(codes[at - 1])
        && (IsHiragana(codes[at]) ? IsPolite(codes[at]) && at + 1 < codes.Length && !IsHiragana(codes[at + 1]) : !IsPolite(codes[at - 1]));

    static bool IsMark(int code) => code <= char.MaxValue && Marks.Contains((char)code);

    static bool IsDash(int code) => code is '-' or 0x2013 or 0x2014;

    static bool IsThai(int code) => code is >= 0xE00 and <= 0xE7F;

    static bool IsPolite(int code) => code is 'お' or 'ご';

    static bool IsHiragana(int code) => code is >= 0x3041 and <= 0x309F;
}
