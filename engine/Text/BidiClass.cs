/*
 * Maps a code point to its bidirectional class without keeping any state. Of matches the
 * characters it lists first and hands the rest to GetByCategory, which decides by Unicode general
 * category. Two range tests then split letters, and most leftover symbols, by the direction of
 * their script.
 */
using System.Globalization;

namespace Casolet.Engine;

/// <summary>The Unicode bidirectional class of a character (UAX 9), by its short name.</summary>
enum BidiClass : byte
{
    L, R, AL, EN, ES, ET, AN, CS, NSM, BN, B, S, WS, ON,
    /// <summary>
    /// Of gives each of these for exactly one control character, and GetByCategory returns none of
    /// them.
    /// </summary>
    LRE, LRO, RLE, RLO, PDF, LRI, RLI, FSI, PDI,
}

static class BidiClasses
{
    /// <summary>
    /// The listed characters must come before the fallback, which would class many differently:
    /// 0x6F0 is a digit in the Arabic range and would become AL instead of EN, and 0xA0 would
    /// become WS instead of CS. A value outside 0 to 0x10FFFF reaches the fallback, where the
    /// category lookup throws.
    /// </summary>
    public static BidiClass Of(int code) => code switch
    {
        >= 'a' and <= 'z' or >= 'A' and <= 'Z' => BidiClass.L,
        >= '0' and <= '9' or 0xB2 or 0xB3 or 0xB9 or 0x2070 or >= 0x6F0 and <= 0x6F9 or >= 0x2074 and <= 0x2079 or >= 0x2080 and <= 0x2089
            or >= 0xFF10 and <= 0xFF19 => BidiClass.EN,
        '+' or '-' or 0x207A or 0x207B or 0x2212 or 0xFF0B or 0xFF0D => BidiClass.ES,
        '#' or '$' or '%' or >= 0xA2 and <= 0xA5 or 0xB0 or 0xB1 or 0x58F or 0x609 or 0x60A or 0x66A or 0xE3F or >= 0x2030 and <= 0x2034
            or >= 0x20A0 and <= 0x20CF or 0x212E or 0x2213 or >= 0xFF03 and <= 0xFF05 => BidiClass.ET,
        ',' or '.' or '/' or ':' or 0xA0 or 0x60C or 0x202F or 0x2044 or 0xFF0C or 0xFF0E or 0xFF0F or 0xFF1A => BidiClass.CS,
        >= 0x660 and <= 0x669 or 0x66B or 0x66C or 0x6DD or >= 0x600 and <= 0x605 => BidiClass.AN,
        '\n' or '\r' or 0x1C or 0x1D or 0x1E or 0x85 or 0x2029 => BidiClass.B,
        '\t' or 0xB or 0x1F => BidiClass.S,
        0x202A => BidiClass.LRE,
        0x202B => BidiClass.RLE,
        0x202C => BidiClass.PDF,
        0x202D => BidiClass.LRO,
        0x202E => BidiClass.RLO,
        0x2066 => BidiClass.LRI,
        0x2067 => BidiClass.RLI,
        0x2068 => BidiClass.FSI,
        0x2069 => BidiClass.PDI,
        0x200E => BidiClass.L,
        0x200F => BidiClass.R,
        0x61C => BidiClass.AL,
        _ => GetByCategory(code),
    };

    /// <summary>
    /// Marks are tested before scripts, so 0x64B is NSM although it lies in the Arabic range.
    /// Letter 0x5D0 gives R and 0x627 gives AL. The last arm also takes unassigned codes, which get
    /// their range's direction, or ON outside both ranges.
    /// </summary>
    static BidiClass GetByCategory(int code) => CharUnicodeInfo.GetUnicodeCategory(code) switch
    {
        UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark => BidiClass.NSM,
        UnicodeCategory.Control or UnicodeCategory.Format => BidiClass.BN,
        UnicodeCategory.SpaceSeparator or UnicodeCategory.LineSeparator => BidiClass.WS,
        UnicodeCategory.UppercaseLetter or UnicodeCategory.LowercaseLetter or UnicodeCategory.TitlecaseLetter
            or UnicodeCategory.ModifierLetter or UnicodeCategory.OtherLetter or UnicodeCategory.SpacingCombiningMark
            or UnicodeCategory.LetterNumber or UnicodeCategory.DecimalDigitNumber or UnicodeCategory.PrivateUse
            => IsArabic(code) ? BidiClass.AL : IsNonArabicRightToLeft(code) ? BidiClass.R : BidiClass.L,
        _ => IsArabic(code) && CharUnicodeInfo.GetUnicodeCategory(code) != UnicodeCategory.OtherSymbol
            && code is not (0x606 or 0x607 or 0x60E or 0x60F or 0xFD3E or 0xFD3F) ? BidiClass.AL
            : IsNonArabicRightToLeft(code) ? BidiClass.R : BidiClass.ON,
    };

    /// <summary>
    /// Also spans Syriac and Thaana, whose letters share class AL.
    /// </summary>
    static bool IsArabic(int code) => code is >= 0x600 and <= 0x7BF or >= 0x860 and <= 0x8FF or >= 0xFB50 and <= 0xFDFF or >= 0xFE70 and <= 0xFEFC;

    /// <summary>
    /// Shares no code with IsArabic, so the order of the two tests doesn't matter.
    /// </summary>
    static bool IsNonArabicRightToLeft(int code) =>
        code is >= 0x590 and <= 0x5FF or >= 0x7C0 and <= 0x85F or >= 0xFB1D and <= 0xFB4F or >= 0x10800 and <= 0x10FFF;
}
