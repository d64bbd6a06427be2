using System.Globalization;

namespace Casolet.Engine;

/// <summary>Finds where a line may end, by the rules of Unicode (UAX 14). Thai words are marked with U+200B in the texts.</summary>
static class LineBreaks
{
    enum Kind : byte { Letter, Break, Space, ZeroSpace, Joiner, Glue, Mark, After, Before, Hyphen, Close, Exclaim, NoStart, Open, Quote, Infix, Number, Postfix, Prefix, Slash, Ideograph, Inseparable, Flag, Emoji, EmojiModifier }

    /// <summary>For each character, whether the line may end before it.</summary>
    public static bool[] Find(ReadOnlySpan<int> codes)
    {
        var may = new bool[codes.Length];
        var before = Kind.Break;
        var beforeSpaces = Kind.Break;
        var flags = 0;
        for (var i = 0; i < codes.Length; i++)
        {
            var kind = KindOf(codes[i]);
            if (i > 0)
                may[i] = May(before, beforeSpaces, kind, flags, i > 1 && codes[i - 1] == 0x200D);
            flags = kind == Kind.Flag ? flags + 1 : 0;
            // Marks belong to what they stand on.
            if (kind == Kind.Mark && before is not (Kind.Break or Kind.Space or Kind.ZeroSpace))
                continue;
            if (kind == Kind.Mark)
                kind = Kind.Letter;
            before = kind;
            if (kind != Kind.Space)
                beforeSpaces = kind;
        }
        return may;
    }

    static bool May(Kind before, Kind beforeSpaces, Kind after, int flags, bool isJoined)
    {
        if (before == Kind.Break)
            return true;
        if (after is Kind.Break or Kind.Space or Kind.ZeroSpace)
            return false;
        if (beforeSpaces == Kind.ZeroSpace)
            return true;
        if (after == Kind.Mark)
            return before == Kind.Space;
        if (after == Kind.Joiner || before == Kind.Joiner || before == Kind.Glue || isJoined)
            return false;
        if (after == Kind.Glue)
            return before is Kind.Space or Kind.After or Kind.Hyphen;
        if (after is Kind.Close or Kind.Exclaim or Kind.Infix or Kind.Slash)
            return after == Kind.Infix && before == Kind.Space;
        if (beforeSpaces == Kind.Open || beforeSpaces == Kind.Quote && after == Kind.Open || beforeSpaces == Kind.Close && after == Kind.NoStart)
            return false;
        if (before == Kind.Space)
            return true;
        if (after == Kind.Quote || before == Kind.Quote)
            return false;
        if (after is Kind.After or Kind.Hyphen or Kind.NoStart or Kind.Inseparable || before == Kind.Before)
            return false;
        if (IsNumeric(before) && IsNumeric(after) && !(before == Kind.Close && after is Kind.Letter or Kind.Open))
            return false;
        if (before == Kind.Hyphen)
            return after != Kind.Number;
        if (before is Kind.Letter or Kind.Number && after is Kind.Letter or Kind.Number or Kind.Open || before is Kind.Prefix or Kind.Postfix && after is Kind.Letter
            || before == Kind.Letter && after is Kind.Prefix or Kind.Postfix && before != Kind.Ideograph)
            return false;
        if (before == Kind.Close && after is Kind.Letter or Kind.Number && before == Kind.Close)
            return false;
        if (before == Kind.Infix && after == Kind.Letter)
            return false;
        if (before == Kind.Prefix && after is Kind.Ideograph or Kind.Emoji || before is Kind.Ideograph or Kind.Emoji && after == Kind.Postfix)
            return false;
        if (before == Kind.Flag && after == Kind.Flag)
            return flags % 2 == 0;
        return !(before == Kind.Emoji && after == Kind.EmojiModifier);
    }

    static bool IsNumeric(Kind kind) => kind is Kind.Number or Kind.Prefix or Kind.Postfix or Kind.Infix or Kind.Slash or Kind.Close or Kind.Open;

    static Kind KindOf(int code)
    {
        switch (code)
        {
            case '\n' or '\r' or 0xB or 0xC or 0x85 or 0x2028 or 0x2029:
                return Kind.Break;
            case ' ':
                return Kind.Space;
            case 0x200B:
                return Kind.ZeroSpace;
            case 0x2060 or 0xFEFF:
                return Kind.Joiner;
            case 0xA0 or 0x202F or 0x2007 or 0x2011 or 0x34F:
                return Kind.Glue;
            case 0x200D or 0x200C:
                return Kind.Mark;
            case '\t' or '|' or 0xAD or 0x2010 or 0x2012 or 0x2013 or 0x2014 or (>= 0x2000 and <= 0x200A) or 0x3000 or 0x1361:
                return Kind.After;
            case '-':
                return Kind.Hyphen;
            case '!' or '?' or 0x61B or 0x61E or 0x61F or 0x6D4 or 0xFF01 or 0xFF1F:
                return Kind.Exclaim;
            case '"' or '\'' or 0xAB or 0xBB or (>= 0x2018 and <= 0x201F) or 0x2039 or 0x203A:
                return Kind.Quote;
            case ',' or '.' or ':' or ';' or 0x37E or 0x589 or 0x60C or 0x60D or 0x2044:
                return Kind.Infix;
            case '/':
                return Kind.Slash;
            case 0x2024 or 0x2025 or 0x2026:
                return Kind.Inseparable;
            case '%' or 0xA2 or 0xB0 or 0x2030 or 0x2032 or 0x2033 or 0x2103 or 0xFF05:
                return Kind.Postfix;
            case '$' or '+' or '\\' or (>= 0xA3 and <= 0xA5) or 0xB1 or 0x2116 or 0x2212 or (>= 0x20A0 and <= 0x20CF) or 0xFF04:
                return Kind.Prefix;
            case 0x3001 or 0x3002 or 0xFF0C or 0xFF0E or 0xFF61 or 0xFF64:
                return Kind.Close;
            // Small kana, repetition and length marks don't begin a line.
            case 0x3005 or 0x301C or 0x303B or 0x3041 or 0x3043 or 0x3045 or 0x3047 or 0x3049 or 0x3063 or 0x3083 or 0x3085 or 0x3087 or 0x308E
                or 0x3095 or 0x3096 or (>= 0x309B and <= 0x309E) or 0x30A0 or 0x30A1 or 0x30A3 or 0x30A5 or 0x30A7 or 0x30A9 or 0x30C3 or 0x30E3 or 0x30E5
                or 0x30E7 or 0x30EE or 0x30F5 or 0x30F6 or (>= 0x30FB and <= 0x30FE) or 0xFF1A or 0xFF1B or 0xFF65 or 0xFF70:
                return Kind.NoStart;
            case >= 0x1F1E6 and <= 0x1F1FF:
                return Kind.Flag;
            case >= 0x1F3FB and <= 0x1F3FF:
                return Kind.EmojiModifier;
            case (>= 0x2600 and <= 0x27BF) or (>= 0x1F300 and <= 0x1FAFF):
                return Kind.Emoji;
            case (>= 0x2E80 and <= 0x3000) or (>= 0x3004 and <= 0x4DBF) or (>= 0x4E00 and <= 0xA4CF) or (>= 0xAC00 and <= 0xD7A3) or (>= 0xF900 and <= 0xFAFF)
                or (>= 0xFF02 and <= 0xFF07 and not 0xFF04) or (>= 0xFF10 and <= 0xFF19) or (>= 0xFF21 and <= 0xFF5A) or (>= 0x20000 and <= 0x3FFFD)
                when Brackets.ClosingOf(code) == null && !Brackets.IsClosing(code):
                return Kind.Ideograph;
        }
        if (Brackets.ClosingOf(code) != null)
            return Kind.Open;
        if (Brackets.IsClosing(code))
            return Kind.Close;
        return CharUnicodeInfo.GetUnicodeCategory(code) switch
        {
            UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark or UnicodeCategory.SpacingCombiningMark => Kind.Mark,
            UnicodeCategory.DecimalDigitNumber => Kind.Number,
            UnicodeCategory.OpenPunctuation => Kind.Open,
            UnicodeCategory.ClosePunctuation => Kind.Close,
            _ => Kind.Letter,
        };
    }
}
