/*
 * Sorts code points into line breaking classes, which LineBreaks.Find then combines to decide
 * where a line may begin. A lookup goes through Of, which reads a small table for ASCII and runs
 * Find for anything higher. Find tries explicit code points and ranges first, then the character's
 * Unicode category, and last IsIdeograph, which separates ID from the fallback AL. The table is
 * itself filled by Find, so both paths give the same answer, and it is the only state.
 */
using System.Globalization;

namespace Casolet.Engine;

/// <summary>The Unicode line breaking class of a character (UAX 14), by its short name.</summary>
enum LineBreakClass : byte
{
    /// <summary>
    /// The order of the names carries no meaning, because LineBreaks tests them by equality. CM
    /// takes no part in the pair rules: LineBreaks.Find skips such a character so that it stays
    /// with the one before it, or treats it as AL at the start or after BK, SP or ZW. CL and CP
    /// differ in what may follow: a break is forbidden between ")" (CP) and a letter, but allowed
    /// between "}" (CL) and a letter.
    /// </summary>
    AL, B2, BA, BB, BK, CB, CL, CM, CP, EB, EM, EX, GL, HL, HY, ID, IN, IS, NS, NU, OP, PO, PR, QU, RI, SP, SY, WJ, ZW,
}

/// <summary>
/// A class depends on the code point alone. Rules that need neighbors, such as pairing RI
/// characters or following a number through its separators, belong in LineBreaks, which also calls
/// Of to look one character ahead in texts like "$(5".
/// </summary>
static class LineBreakClasses
{
    /// <summary>
    /// Holds the results for 0 to 127, computed before the table is first read and not changed
    /// afterwards. Find must not use this table or call Of, since the array is still null while it
    /// is being filled.
    /// </summary>
    static readonly LineBreakClass[] ascii = [.. Enumerable.Range(0, 128).Select(Find)];

    /// <summary>
    /// Expects a whole code point, not a UTF-16 unit: 0x1F44D gives EB, but either half of its
    /// surrogate pair would give AL. A negative value throws at the array, and one above 0x10FFFF
    /// throws in the category lookup.
    /// </summary>
    public static LineBreakClass Of(int code) => code < ascii.Length ? ascii[code] : Find(code);

    /// <summary>
    /// The first matching arm wins, so order matters where arms overlap. 0x20A7 must be listed
    /// under PO before the range 0x20A0 to 0x20CF makes it PR, and tab and 0xAD must become BA
    /// before their categories, Control and Format, make them CM. Characters not listed fall
    /// through to the category: "(" becomes OP there. The digits 0xFF10 to 0xFF19 are kept out of
    /// NU, so they reach IsIdeograph and become ID, which allows a break between two of them.
    /// Korean syllables such as 0xAC00 end as AL, as do unassigned code points outside the ranges
    /// above and in IsIdeograph.
    /// </summary>
    static LineBreakClass Find(int code) => code switch
    {
        >= '\n' and <= '\r' or 0x85 or 0x2028 or 0x2029 => LineBreakClass.BK,
        ' ' => LineBreakClass.SP,
        0x200B => LineBreakClass.ZW,
        0x2060 or 0xFEFF => LineBreakClass.WJ,
        0xA0 or 0x34F or >= 0x35C and <= 0x362 or 0x180E or 0x2007 or 0x2011 or 0x202F => LineBreakClass.GL,
        0xFFFC => LineBreakClass.CB,
        '-' => LineBreakClass.HY,
        '/' => LineBreakClass.SY,
        ')' or ']' => LineBreakClass.CP,
        '"' or '\'' or >= 0x275B and <= 0x2760 or >= 0x2E00 and <= 0x2E0D => LineBreakClass.QU,
        '!' or '?' or 0x5C6 or 0x61B or >= 0x61D and <= 0x61F or 0x6D4 or 0xE46 or 0x2762 or 0x2763
            or 0x2E2E or 0xFE15 or 0xFE16 or 0xFE56 or 0xFE57 or 0xFF01 or 0xFF1F => LineBreakClass.EX,
        ',' or '.' or ':' or ';' or 0x37E or 0x589 or 0x60C or 0x60D or 0x2044 or 0xFE10 or 0xFE13 or 0xFE14 => LineBreakClass.IS,
        >= 0x2024 and <= 0x2026 or 0x22EF or 0xFE19 => LineBreakClass.IN,
        0x2014 or 0x2E3A or 0x2E3B => LineBreakClass.B2,
        0xB4 or 0x2C8 or 0x2CC or 0x2DF or 0x1FFD => LineBreakClass.BB,
        '\t' or '|' or 0xAD or 0x58A or 0x5BE or 0xE5A or 0xE5B or >= 0x2000 and <= 0x200A or 0x2010 or 0x2012 or 0x2013 or 0x2027 or 0x2056
            or >= 0x2058 and <= 0x205B or >= 0x205D and <= 0x205F or 0x3000 => LineBreakClass.BA,
        '%' or 0xA2 or 0xB0 or >= 0x609 and <= 0x60B or 0x66A or >= 0x2030 and <= 0x2037 or 0x20A7 or 0x20B6 or 0x20BB
            or 0x20BE or 0x20C0 or 0x2103 or 0x2109 or 0xFDFC or 0xFE6A or 0xFF05 or 0xFFE0 => LineBreakClass.PO,
        '$' or '+' or '\\' or >= 0xA3 and <= 0xA5 or 0xB1 or 0x58F or 0xE3F or >= 0x20A0 and <= 0x20CF or 0x2116
            or 0x2212 or 0x2213 or 0xFE69 or 0xFF04 or 0xFFE1 or 0xFFE5 or 0xFFE6 => LineBreakClass.PR,
        0xA1 or 0xBF or 0x2E18 => LineBreakClass.OP,
        0x3001 or 0x3002 or 0xFE11 or 0xFE12 or 0xFE50 or 0xFE52 or 0xFF0C or 0xFF0E or 0xFF61 or 0xFF64 => LineBreakClass.CL,
        // Small kana, iteration marks and length marks can't begin a line.
        0x203C or 0x203D or >= 0x2047 and <= 0x2049 or 0x3005 or 0x301C or 0x303B or 0x303C or 0x3041 or 0x3043 or 0x3045
            or 0x3047 or 0x3049 or 0x3063 or 0x3083 or 0x3085 or 0x3087 or 0x308E or 0x3095 or 0x3096
            or >= 0x309B and <= 0x309E or 0x30A0 or 0x30A1 or 0x30A3 or 0x30A5 or 0x30A7 or 0x30A9 or 0x30C3 or 0x30E3
            or 0x30E5 or 0x30E7 or 0x30EE or 0x30F5 or 0x30F6 or >= 0x30FB and <= 0x30FE or >= 0x31F0 and <= 0x31FF or 0xFE54
            or 0xFE55 or 0xFF1A or 0xFF1B or 0xFF65 or >= 0xFF67 and <= 0xFF70 or 0xFF9E or 0xFF9F => LineBreakClass.NS,
        0x66B or 0x66C => LineBreakClass.NU,
        >= 0x5D0 and <= 0x5F2 or >= 0xFB1D and <= 0xFB4F and not (0xFB1E or 0xFB29) => LineBreakClass.HL,
        >= 0x1F1E6 and <= 0x1F1FF => LineBreakClass.RI,
        >= 0x1F3FB and <= 0x1F3FF => LineBreakClass.EM,
        0x261D or 0x26F9 or >= 0x270A and <= 0x270D or 0x1F385 or >= 0x1F3C2 and <= 0x1F3C4 or 0x1F3C7 or >= 0x1F3CA and <= 0x1F3CC
            or 0x1F442 or 0x1F443 or >= 0x1F446 and <= 0x1F450 or >= 0x1F466 and <= 0x1F478 or 0x1F47C or >= 0x1F481 and <= 0x1F483
            or >= 0x1F485 and <= 0x1F487 or 0x1F48F or 0x1F491 or 0x1F4AA or 0x1F574 or 0x1F575 or 0x1F57A or 0x1F590 or 0x1F595
            or 0x1F596 or >= 0x1F645 and <= 0x1F647 or >= 0x1F64B and <= 0x1F64F or 0x1F6A3 or >= 0x1F6B4 and <= 0x1F6B6 or 0x1F6C0
            or 0x1F6CC or 0x1F90C or 0x1F90F or >= 0x1F918 and <= 0x1F91F or 0x1F926 or >= 0x1F930 and <= 0x1F939
            or >= 0x1F93C and <= 0x1F93E or 0x1F977 or >= 0x1F9B5 and <= 0x1F9BB and not (0x1F9B7 or 0x1F9BA)
            or >= 0x1F9CD and <= 0x1F9DD and not 0x1F9D0 or >= 0x1FAC3 and <= 0x1FAC5 or >= 0x1FAF0 and <= 0x1FAF8 => LineBreakClass.EB,
        // Korean and Japanese characters that must stay on the same line as the character before them.
        >= 0x1160 and <= 0x11FF or >= 0xD7B0 and <= 0xD7FB or 0x3035 => LineBreakClass.CM,
        _ => CharUnicodeInfo.GetUnicodeCategory(code) switch
        {
            UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark or UnicodeCategory.SpacingCombiningMark
                or UnicodeCategory.Control or UnicodeCategory.Format => LineBreakClass.CM,
            UnicodeCategory.OpenPunctuation => LineBreakClass.OP,
            UnicodeCategory.ClosePunctuation => LineBreakClass.CL,
            UnicodeCategory.InitialQuotePunctuation or UnicodeCategory.FinalQuotePunctuation => LineBreakClass.QU,
            UnicodeCategory.DecimalDigitNumber when code is < 0xFF10 or > 0xFF19 => LineBreakClass.NU,
            _ => IsIdeograph(code) ? LineBreakClass.ID : LineBreakClass.AL,
        },
    };

    // Excludes Korean, because Korean text is wrapped at spaces.
    static bool IsIdeograph(int code) => code switch
    {
        >= 0x2E80 and <= 0x4DBF => code is not (>= 0x3131 and <= 0x318E or >= 0x3248 and <= 0x324F),
        >= 0x4E00 and <= 0xA4CF or >= 0xF900 and <= 0xFAFF or >= 0xFE30 and <= 0xFE4F or >= 0xFE51 and <= 0xFE6B or >= 0xFF02 and <= 0xFFE6 => true,
        0x231A or 0x231B or >= 0x23F0 and <= 0x23F3 or >= 0x2600 and <= 0x2603 or 0x2614 or 0x2615 or 0x2618
            or >= 0x261A and <= 0x261F or >= 0x2639 and <= 0x263B or 0x2668 or 0x267F or >= 0x26BD and <= 0x26C8 or 0x26CD
            or >= 0x26CF and <= 0x26D4 and not 0x26D2 or 0x26D8 or 0x26D9 or 0x26DC or >= 0x26DF and <= 0x26E1 or 0x26EA
            or >= 0x26F1 and <= 0x26FA and not 0x26F6 or >= 0x26FD and <= 0x2704 or 0x2708 or 0x2709 or 0x2764 => true,
        >= 0x1F000 and <= 0x1F0FF or >= 0x1F16D and <= 0x1F16F or >= 0x1F1AD and <= 0x1F4FF
            => code is not (0x1F39C or 0x1F39D or 0x1F3B5 or 0x1F3B6 or 0x1F3BC or 0x1F4A0 or 0x1F4A2 or 0x1F4A4 or 0x1F4AF or 0x1F4B1 or 0x1F4B2),
        >= 0x1F507 and <= 0x1F516 or >= 0x1F525 and <= 0x1F531 or >= 0x1F54A and <= 0x1F5D3 or >= 0x1F5DC and <= 0x1F5F3
            or >= 0x1F5FA and <= 0x1F64F or >= 0x1F680 and <= 0x1F6FF or >= 0x1F7D5 and <= 0x1F7FF
            or >= 0x1F90C and <= 0x1F9FF or >= 0x1FA54 and <= 0x1FAFF or >= 0x20000 and <= 0x3FFFD => true,
        _ => false,
    };
}
