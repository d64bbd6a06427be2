using System.Text;

namespace Casolet.Build;

/// <summary>The game's fonts with the signs that its texts can need, those that players may type included.</summary>
static class Fonts
{
    // Small ones come whole: Arabic and Thai signs change their shape with their neighbours.
    static readonly (string Package, string File, string Name, bool IsWhole)[] all =
    [
        ("quicksand/700Bold", "Quicksand_700Bold.ttf", "Quicksand-Bold", true),
        ("noto-sans-arabic/700Bold", "NotoSansArabic_700Bold.ttf", "NotoSansArabic-Bold", true),
        ("noto-sans-thai/700Bold", "NotoSansThai_700Bold.ttf", "NotoSansThai-Bold", true),
        ("noto-sans-sc/700Bold", "NotoSansSC_700Bold.ttf", "SourceHanSansSC-Bold", false),
        ("noto-sans-kr/700Bold", "NotoSansKR_700Bold.ttf", "NotoSansKR-Bold", false),
    ];

    // Latin letters look the same everywhere; where two fonts have a sign, the language's own comes first.
    static readonly (string Name, string[] Order)[] chains =
    [
        ("SourceHanSansSC-Bold", ["Quicksand-Bold", "SourceHanSansSC-Bold", "NotoSansKR-Bold", "NotoSansArabic-Bold", "NotoSansThai-Bold"]),
        ("NotoSansArabic-Bold", ["Quicksand-Bold", "NotoSansArabic-Bold", "SourceHanSansSC-Bold", "NotoSansKR-Bold", "NotoSansThai-Bold"]),
        ("NotoSansThai-Bold", ["Quicksand-Bold", "NotoSansThai-Bold", "SourceHanSansSC-Bold", "NotoSansKR-Bold", "NotoSansArabic-Bold"]),
    ];

    static readonly (string Name, string Color)[] rims =
    [
        ("Pink", "#BE4F69"), ("Sand", "#A98468"), ("Butter", "#B87718"), ("Mint", "#35836D"),
        ("Coral", "#B5503F"), ("Violet", "#5D4AA6"), ("Sky", "#3D78B4"), ("Cocoa", "#9A5A4C"),
    ];

    public static IEnumerable<Func<IEnumerable<Product>>> Work(string packages, string texts, Workshop workshop)
    {
        var signs = new SortedSet<int>(texts.EnumerateRunes().Select(static rune => rune.Value));
        signs.UnionWith(Typed());
        return all.Each(font => [Make(font, packages, signs, workshop)]).Append(Describe);
    }

    /// <summary>One chain for each group of languages, and in each the same rims for letters on buttons.</summary>
    static IEnumerable<Product> Describe()
    {
        foreach (var (name, order) in chains)
        {
            var fonts = string.Join(' ', order.Select(static font => $"Fonts/{font}.ttf"));
            yield return Text($"{name} SDF.asset", $"FontData {{ fonts=[{fonts}] boldness=.035 }}");
            foreach (var (rim, color) in rims)
                yield return Text($"{name} SDF {rim}.mat", $"TextMaterial {{ outlineColor={color} outlineWidth=.075 }}");
        }

        static Product Text(string file, string text) => new("fonts", $"Fonts/{file}", Encoding.UTF8.GetBytes(text + "\n"));
    }

    static Product Make((string Package, string File, string Name, bool IsWhole) font, string packages, SortedSet<int> signs, Workshop workshop)
    {
        var path = Path.Combine(packages, "node_modules/@expo-google-fonts", font.Package, font.File);
        if (!File.Exists(path))
            throw new FileNotFoundException($"{path} is missing: npm ci --prefix content/fonts fetches the fonts");
        var whole = File.ReadAllBytes(path);
        return new("fonts", $"Fonts/{font.Name}.ttf", font.IsWhole ? whole
            : workshop.Get("font", Workshop.Digest(whole) + string.Join(' ', signs), () => FontSubset.Make(whole, signs)));
    }

    /// <summary>What names are made of: Latin and Cyrillic, kana, and the everyday signs of Chinese and Korean.</summary>
    static IEnumerable<int> Typed()
    {
        Encoding.RegisterProvider(CodePagesEncodingProvider.Instance);
        return Enumerable.Range(0x20, 0x500).Concat(Enumerable.Range(0x2000, 0x70)).Concat(Enumerable.Range(0x2190, 0x10))
            .Concat(Enumerable.Range(0x3000, 0x100)).Concat(Enumerable.Range(0xFF00, 0x60))
            .Concat(Signs("gb2312", 0xB0, 0xD7)).Concat(Signs("euc-kr", 0xB0, 0xC8));
    }

    static IEnumerable<int> Signs(string encoding, int firstRow, int lastRow)
    {
        var page = Encoding.GetEncoding(encoding);
        for (var row = firstRow; row <= lastRow; row++)
            for (var column = 0xA1; column <= 0xFE; column++)
                if (page.GetString([(byte)row, (byte)column]) is [var sign] && sign != '\uFFFD')
                    yield return sign;
    }
}
