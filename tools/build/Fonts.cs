using System.Text;

namespace Casolet.Build;

/// <summary>Creates the game's fonts. They contain all characters that the game's texts use or that players can type.</summary>
static class Fonts
{
    // The only font with the rare Chinese and Japanese characters, to keep the others small. All languages fall back to it.
    const string FontWithRareCharacters = "SourceHanSansSC-Bold";

    // If IsWhole is false, the font only keeps the characters that the game needs. Arabic, Thai and Hindi fonts must stay whole, because their
    // characters change their shape next to others.
    static readonly (string Package, string File, string Name, bool IsWhole)[] all =
    [
        ("quicksand/700Bold", "Quicksand_700Bold.ttf", "Quicksand-Bold", true),
        ("noto-sans-arabic/700Bold", "NotoSansArabic_700Bold.ttf", "NotoSansArabic-Bold", true),
        ("noto-sans-thai/700Bold", "NotoSansThai_700Bold.ttf", "NotoSansThai-Bold", true),
        ("noto-sans-sc/700Bold", "NotoSansSC_700Bold.ttf", "SourceHanSansSC-Bold", false),
        ("noto-sans-jp/700Bold", "NotoSansJP_700Bold.ttf", "NotoSansJP-Bold", false),
        ("noto-sans-kr/700Bold", "NotoSansKR_700Bold.ttf", "NotoSansKR-Bold", false),
        ("noto-sans/700Bold", "NotoSans_700Bold.ttf", "NotoSans-Bold", true),
        ("noto-sans-hebrew/700Bold", "NotoSansHebrew_700Bold.ttf", "NotoSansHebrew-Bold", true),
    ];

    // Each of these fonts gets a font data asset that prefers it to the fallback fonts.
    static readonly string[] preferredFonts = ["SourceHanSansSC-Bold", "NotoSansArabic-Bold", "NotoSansThai-Bold"];

    // Searched before all other fonts. The East Asian fonts lack some Greek and Cyrillic letters, so that some names would be drawn in two fonts.
    static readonly string[] fontsForAlphabets = ["Quicksand-Bold", "NotoSans-Bold"];

    static readonly string[] fallbackFonts =
        ["SourceHanSansSC-Bold", "NotoSansKR-Bold", "NotoSansArabic-Bold", "NotoSansThai-Bold", "NotoSansHebrew-Bold", "NotoSansJP-Bold"];

    // Includes rare Chinese and Japanese characters, which appear in many names.
    static readonly IEnumerable<int> rareCharacters = Enumerable.Range(0x4E00, 0x5200);

    // Variants of characters that Japanese names contain, such as 塚本, 山﨑 and 𠮷田.
    static readonly IEnumerable<int> variantsInJapaneseNames = Enumerable.Range(0xFA0E, 0x20).Append(0x20BB7);

    static readonly (string Name, string Color)[] outlines =
    [
        ("Pink", "#BE4F69"), ("Sand", "#8F6A50"), ("Butter", "#A06410"), ("Mint", "#35836D"),
        ("Coral", "#B5503F"), ("Violet", "#5D4AA6"), ("Sky", "#3D78B4"), ("Cocoa", "#9A5A4C"),
    ];

    public static IEnumerable<Func<IEnumerable<BuiltFile>>> Work(string packages, string texts, BuildCache cache)
    {
        var characters = new SortedSet<int>(texts.EnumerateRunes().Select(static rune => rune.Value));
        characters.UnionWith(GetTypeableCharacters());
        var allCharacters = new SortedSet<int>(characters.Concat(rareCharacters));
        return all.ToSteps(font => [Make(font, packages, font.Name == FontWithRareCharacters ? allCharacters : characters, cache)])
            .Append(MakeFontData);
    }

    /// <summary>Creates the font data for each group of languages, and materials for outlined text on buttons.</summary>
    static IEnumerable<BuiltFile> MakeFontData()
    {
        foreach (var name in preferredFonts)
        {
            var fonts = string.Join(' ', fontsForAlphabets.Append(name).Union(fallbackFonts).Select(static font => $"Fonts/{font}.ttf"));
            yield return Text($"{name} SDF.asset", $"FontData {{ fonts=[{fonts}] boldness=.035 }}");
            foreach (var (rim, color) in outlines)
                yield return Text($"{name} SDF {rim}.mat", $"TextMaterial {{ outlineColor={color} outlineWidth=.075 }}");
        }

        static BuiltFile Text(string file, string text) => new("fonts", $"Fonts/{file}", Encoding.UTF8.GetBytes(text + "\n"));
    }

    static BuiltFile Make((string Package, string File, string Name, bool IsWhole) font, string packages, SortedSet<int> characters, BuildCache cache)
    {
        var path = Path.Combine(packages, "node_modules/@expo-google-fonts", font.Package, font.File);
        if (!File.Exists(path))
            throw new FileNotFoundException($"{path} is missing. Install Node.js, and then run: npm ci --prefix content/fonts");
        var whole = File.ReadAllBytes(path);
        return new("fonts", $"Fonts/{font.Name}.ttf", font.IsWhole ? whole
            : cache.Get("font", BuildCache.Digest(whole) + string.Join(' ', characters), () => FontSubset.Make(whole, characters)));
    }

    /// <summary>Returns the characters that names can contain, except those of the fonts that stay whole.</summary>
    static IEnumerable<int> GetTypeableCharacters()
    {
        Encoding.RegisterProvider(CodePagesEncodingProvider.Instance);
        return
        [
            // Latin, Greek and Cyrillic letters, punctuation marks and arrows.
            .. Enumerable.Range(0x20, 0x500), .. Enumerable.Range(0x2000, 0x70), .. Enumerable.Range(0x2190, 0x10),
            // Kana, and full-width characters.
            .. Enumerable.Range(0x3000, 0x100), .. Enumerable.Range(0xFF00, 0x60),
            // Common characters of Simplified Chinese, Traditional Chinese and Japanese.
            .. GetCharacters("gb2312", 0xB0, 0xD7), .. GetCharacters("big5", 0xA4, 0xC6, firstColumn: 0x40), .. GetCharacters("euc-jp", 0xB0, 0xCF),
            .. variantsInJapaneseNames,
            // All Korean letters and syllables, because rare syllables appear while the player types common ones.
            .. Enumerable.Range(0x3131, 51), .. Enumerable.Range(0xAC00, 11172),
        ];
    }

    static IEnumerable<int> GetCharacters(string encoding, int firstRow, int lastRow, int firstColumn = 0xA1)
    {
        var page = Encoding.GetEncoding(encoding);
        for (var row = firstRow; row <= lastRow; row++)
            for (var column = firstColumn; column <= 0xFE; column++)
                if (page.GetString([(byte)row, (byte)column]) is [var character] && character != '\uFFFD')
                    yield return character;
    }
}
