using static Casolet.Engine.LineBreakClass;

namespace Casolet.Engine;

/// <summary>Finds possible line breaks with the Unicode algorithm (UAX 14). Thai texts must contain a zero-width space between words.</summary>
static class LineBreaks
{
    const int ZeroWidthJoiner = 0x200D;

    enum Number : byte { None, Digits, Closed }

    /// <summary>Returns for each character whether a new line can begin with it.</summary>
    public static bool[] Find(ReadOnlySpan<int> codes)
    {
        var may = new bool[codes.Length];
        // Line breaking classes of the last two characters, the older one first.
        var (earlier, before) = (BK, BK);
        var beforeSpaces = BK;
        var number = Number.None;
        var flags = 0;
        for (var i = 0; i < codes.Length; i++)
        {
            var one = LineBreakClasses.Of(codes[i]);
            if (one == CM)
            {
                if (before is not (BK or SP or ZW))
                    continue;
                one = AL;
            }
            if (i > 0)
                may[i] = before == BK ? codes[i] != '\n' || codes[i - 1] != '\r'
                    : one is not (BK or SP or ZW) && (beforeSpaces == ZW
                        || codes[i - 1] != ZeroWidthJoiner
                        && !IsBreakProhibited(earlier, before, beforeSpaces, one)
                        && !IsInNumber(number, before, one, codes[(i + 1)..]) && !(before == RI && one == RI && flags % 2 == 1)
                        && !(one == OP && before is AL or HL or NU && IsNarrow(codes[i])));

            flags = one == RI ? flags + 1 : 0;
            number = one switch
            {
                NU => Number.Digits,
                SY or IS when number == Number.Digits => Number.Digits,
                CL or CP when number == Number.Digits => Number.Closed,
                _ => Number.None,
            };
            (earlier, before) = (before, one);
            if (one != SP)
                beforeSpaces = one;
        }
        return may;
    }

    /// <summary>Whether a line break before <paramref name="after"/> is forbidden. The first matching rule decides.</summary>
    static bool IsBreakProhibited(LineBreakClass earlier, LineBreakClass before, LineBreakClass beforeSpaces, LineBreakClass after)
    {
        if (after == WJ || before is WJ or GL || after == GL && before is not (SP or BA or HY))
            return true;
        // These rules forbid a line break even if there are spaces between the characters.
        if (after is CL or CP or EX or IS or SY || beforeSpaces == OP || beforeSpaces == QU && after == OP
            || beforeSpaces is CL or CP && after == NS || beforeSpaces == B2 && after == B2)
            return true;
        if (before == SP)
            return false;
        if (before == QU || after == QU)
            return true;
        if (before == CB || after == CB)
            return false;
        if (after is BA or HY or NS or IN || before == BB || earlier == HL && before is HY or BA)
            return true;
        return (before, after) switch
        {
            (SY, HL) or (EB, EM) or (IS, AL or HL) or (CP, AL or HL or NU) => true,
            (AL or HL, AL or HL or NU or PR or PO) or (NU or PR or PO, AL or HL) => true,
            (PR, ID or EB or EM) or (ID or EB or EM, PO) => true,
            _ => false,
        };
    }

    static bool IsInNumber(Number number, LineBreakClass before, LineBreakClass after, ReadOnlySpan<int> next) => after switch
    {
        NU => number == Number.Digits || before is PO or PR or OP or HY or IS,
        PO or PR => number != Number.None,
        OP => before is PO or PR && next.Length > 0 && LineBreakClasses.Of(next[0]) == NU,
        _ => false,
    };

    static bool IsNarrow(int code) => code < 0x2E80;
}
