using Casolet.Figures;

namespace Casolet.Content.People;

/// <summary>Dresses whose shapes can be described with the properties of <see cref="Dress"/>.</summary>
static class Wardrobe
{
    public static readonly Dress Daisies = new() { Hem = Hem.Flowers, Print = ClothPatterns.Dots(0xE9FFF8, 23, 1.9f) };

    public static readonly Dress Picnic = new()
    {
        Color = 0xFFF3EE,
        Accent = 0xEE7F92,
        Print = ClothPatterns.Gingham(0xF0798D, 15, .8f),
        Collar = Collar.Bow,
        Buttons = false,
        Hem = Hem.Lace,
        Skirt = new() { FoldSeed = 1.7f, HemY = -226, Width = 140, FlareExponent = .58f },
    };

    public static readonly Dress Lemons = new()
    {
        Color = 0xF9D36E,
        Accent = 0xFF9F7A,
        Print = ClothPatterns.Dots(0xFFF6DC, 21, 4),
        Sleeve = Sleeve.Straps,
        Collar = Collar.None,
        Buttons = false,
        Tiers = 3,
        Hem = Hem.Plain,
        Skirt = new() { FoldSeed = 2.9f, Width = 128, FlareExponent = .85f },
    };

    public static readonly Dress Sailor = new()
    {
        Color = 0x86B4E8,
        Accent = 0xF0798D,
        Collar = Collar.Sailor,
        Buttons = false,
        Hem = Hem.Band,
        HasWhiteSleeves = true,
        Skirt = new() { Folds = 24, FoldDepth = 17, FlareExponent = .75f, FoldSeed = .3f, HemY = -232, Width = 126 },
    };

    public static readonly Dress Tartan = new()
    {
        Color = 0xE2766A,
        Accent = 0x8A4B3A,
        Print = ClothPatterns.Tartan(0x9E3340, 0xFFE6B8, 36),
        HasWhiteSleeves = true,
        Hem = Hem.Plain,
        Skirt = new() { Folds = 9, FoldSeed = .9f, Width = 112, FlareExponent = .9f, HemY = -204 },
    };

    public static readonly Dress Lilac = new()
    {
        Color = 0xC9B2EC,
        Accent = 0xFFF6E4,
        Sleeve = Sleeve.Flutter,
        Collar = Collar.Ruffle,
        Buttons = false,
        Tiers = 3,
        Hem = Hem.Plain,
        Skirt = new() { FoldSeed = 3.7f, Width = 142, Folds = 12, HemY = -212, FlareExponent = .8f },
    };

    public static readonly Dress Kitchen = new()
    {
        Color = 0x7FA7C9,
        Accent = 0xF6C455,
        Print = ClothPatterns.Flowers(0xFFFFFF, 0xF6C455, 22, 5),
        HasApron = true,
        Hem = Hem.Plain,
        Buttons = false,
        Skirt = new() { FoldSeed = 1.2f },
    };

    public static readonly Dress Cherry = new()
    {
        Color = 0xFFF4E6,
        Accent = 0xE4576A,
        Trim = 0xF6A0AC,
        Print = ClothPatterns.Cherries(34),
        Hem = Hem.Lace,
        Skirt = new() { FoldSeed = 2.2f },
    };
}
