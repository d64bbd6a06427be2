using Casolet.Content.Things.Candy;
using Casolet.Content.Things.Cottage;
using Casolet.Content.Things.Outdoors;
using Casolet.Figures;

namespace Casolet.Content.People;

/// <summary>The people of the town, by the names that the game has for them.</summary>
static class Neighbours
{
    /// <summary>Each with what one brings when one comes by.</summary>
    public static readonly IReadOnlyList<(Func<IEnumerable<Slot>> Sculpt, Func<Things.Thing> Gift)> All =
    [
        (Naomi, Picnic.Melon), (Cocoa, Trinkets.Cakes), (Theo, Visits.BreadBasket), (Eleanor, Visits.TulipPot), (Daisy, Picnic.PicnicBasket), (Lain, Trinkets.TeaSet),
        (Skyler, Sweets.MintPresent), (Claire, Sweets.RosePresent), (Thalia, Trinkets.Tulips), (DarkMoon, Dreams.PlushRabbit), (Vivia, Moving.PaintPot), (Tinker, Toys.BiscuitTrain),
    ];

    static IEnumerable<Slot> Naomi() =>
    [
        .. Body.Parts(0xB87450), .. Hair.Puffs(0x553432, 0xF6C455), .. Wardrobe.Lemons.Parts(),
        .. Shoes.Boots(0xF0798D, 0xFFE3D6), .. new Face { Iris = 0x7A4426, Brow = 0x3E2422, Mouth = Mouth.Joy }.Parts(),
    ];

    /// <summary>Dressed for a garden party: apricot and white.</summary>
    static IEnumerable<Slot> Cocoa() =>
    [
        .. Body.Parts(0xA9673F), .. Hair.Curly(0x6A4038), Hats.Beret(0xF58C7C),
        .. new Dress
        {
            Colour = 0xFBB08F, Accent = 0xFFF8EA, Trim = 0xFFFAF2, Sleeve = Sleeve.Puff, Collar = Collar.Bow, Buttons = false, Hem = Hem.Flowers, Print = Patterns.Dots(0xFFF2E2, 24, 3.2f),
            Skirt = new() { Hem = -170, Width = 162, Bell = .6f, Folds = 12, Seed = 1.1f },
        }.Parts(),
        .. Shoes.StrapShoes(0xE8705F, 0xFFE9DA, 0xFFFBF4), .. new Face { Iris = 0x6E3D24, Brow = 0x38211F, Mouth = Mouth.Joy }.Parts(),
    ];

    static IEnumerable<Slot> Theo() =>
    [
        .. Body.Parts(0xFFCFAE), .. Hair.WaveAndBeard(0x9A5B3C), .. new Trousers(0x667BA8).Parts(), Aprons.Bib(0xFFF1DF, 0xE98A6B),
        .. new Top { Colour = 0x8FC4B4, Knit = false, Shirt = true, Width = 1.12f, Print = Patterns.Gingham(0xFFFFFF, 13, .5f) }.Parts(),
        .. Shoes.Trainers(0x8A5A3C), .. new Face { Iris = 0x5C8A5A, Brow = 0x7A4630, Lashes = false, Mouth = Mouth.Joy }.Parts(),
    ];

    static IEnumerable<Slot> Eleanor() =>
    [
        .. Body.Parts(0xFFD9C4), .. Hair.Bun(0xDCD3DC), Face.Glasses(0xC98B5A),
        .. new Dress { Colour = 0x9C7BB8, Print = Patterns.Flowers(0xFFE3EA, 0xF6C455, 21, 4.6f), Sleeve = Sleeve.None, Collar = Collar.None, Sash = false, Buttons = false, Hem = Hem.Plain, Skirt = new() { Hem = -150, Width = 104, Bell = .8f } }.Parts(),
        .. new Top { Colour = 0xF7B3B9, Over = 0xFFF6EA, Trim = 0xFFFBF4 }.Parts(),
        .. Shoes.StrapShoes(0x8A5A6E, 0xEBD6C6, 0xFFF6EE), .. new Face { Iris = 0x5E86B0, Brow = 0xA89AA6, Mouth = Mouth.Smile }.Parts(),
    ];

    static IEnumerable<Slot> Daisy() =>
    [
        .. Body.Parts(0xF2C19C), .. Hair.Braids(0x8E5636, 0xF6C455), Hats.StrawHat(0x7CCBB5), .. Wardrobe.Picnic.Parts(),
        .. Shoes.StrapShoes(0x9A5238, 0xF3E2CC, 0xFFFBF6), .. new Face { Iris = 0x6E9A4E, Brow = 0x6A3E28, Freckles = true, Mouth = Mouth.Joy }.Parts(browStrength: 90),
    ];

    static IEnumerable<Slot> Lain() =>
    [
        .. Body.Parts(0xFFE4D4), .. Hair.Straight(0xF0A3B4), .. Wardrobe.Cherry.Parts(), Hats.CatEars(0xFFF6F0),
        .. Shoes.Boots(0xF2788C, 0xFFF1EA), .. new Face { Iris = 0xC8506E, Brow = 0xC46E84, Mouth = Mouth.Cat }.Parts(browStrength: 0),
    ];

    static IEnumerable<Slot> Skyler() =>
    [
        .. Body.Parts(0xFFDCC2), .. Hair.Ruffled(0xE3B062), .. new Trousers(0xC99A6C, End: -192).Parts(), .. Shoes.Socks(0x8FD3C1),
        .. new Top { Colour = 0x8FBCEB, Trim = 0xFFFBF4, Print = Patterns.Within(-470, -420, Patterns.Stripes(0xFFFBF4, 25, .5f)) }.Parts(),
        .. Shoes.Trainers(0x6DB39E), .. new Face { Iris = 0x3F86B0, Brow = 0xA8783C, Lashes = false, Mouth = Mouth.Smile }.Parts(),
    ];

    static IEnumerable<Slot> Claire() =>
    [
        .. Body.Parts(0xFFE0C6), .. Hair.Bob(0x4A4560),
        .. new Dress { Colour = 0xF2A2B0, Print = Patterns.Tartan(0xD96A82, 0xFFF6E8, 30), Sleeve = Sleeve.None, Collar = Collar.None, Sash = false, Buttons = false, Hem = Hem.Plain, Skirt = new() { Folds = 20, FoldDepth = 18, Hem = -236, Width = 112 } }.Parts(),
        .. new Top { Colour = 0xBFDCF5, Trim = 0xFFFBF4, Print = Patterns.Within(-470, -410, Patterns.Stripes(0xFFFBF4, 20, .45f)) }.Parts(),
        .. Shoes.Trainers(0x8E7CD0), .. new Face { Iris = 0x6A5A9E, Brow = 0x3C384C, Mouth = Mouth.Cat }.Parts(browStrength: 0),
    ];

    /// <summary>Dressed for the same party: lilac tiers, a crown of flowers.</summary>
    static IEnumerable<Slot> Thalia() =>
    [
        .. Body.Parts(0xFFDFCB), .. Hair.LongWaves(0xE9B868),
        .. new Dress
        {
            Colour = 0xC6B0EE, Accent = 0xFFF3DC, Sleeve = Sleeve.Flutter, Collar = Collar.Ruffle, Buttons = false, Tiers = 4, Hem = Hem.Plain, Print = Patterns.Flowers(0xFFF8F2, 0xF6C455, 30, 5.5f),
            Skirt = new() { Hem = -92, Width = 166, Bell = .74f, Folds = 13, Seed = 3.1f },
        }.Parts(),
        .. Shoes.StrapShoes(0xF3E2F0, 0xFFFFFF, 0xFFFBF6), Hats.FlowerCrown(0x83BF86, 0xF7A3B4, 0xFFF8EE, 0xF9C877, 0xFFF8EE),
        .. new Face { Iris = 0x7A68C4, Brow = 0xB98348, Mouth = Mouth.Smile }.Parts(),
    ];

    /// <summary>Out in any weather, but best at night.</summary>
    static IEnumerable<Slot> DarkMoon() =>
    [
        .. Body.Parts(0xE0A27A), .. Hair.Braids(0x4A3440, 0xF2788C),
        .. new Dress
        {
            Colour = 0x7C86CE, Cloth = Clay.Cloth with { Gloss = .10f, GlossPower = 20 }, Sleeve = Sleeve.None, Collar = Collar.None, Sash = false, Hem = Hem.Plain, Accent = 0xFFF8EA,
            Skirt = new() { Hem = -190, Width = 122, Bell = .9f, Folds = 6, FoldDepth = 20 },
        }.Parts(),
        .. new Top { Colour = 0x7C86CE, Trim = 0xFFF8EA, Knit = false, Shirt = true }.Parts(),
        .. Shoes.Boots(0xF6C455, 0xFFE3D6), Hats.RainHat(0x7C86CE), .. new Face { Iris = 0x7A4A2C, Brow = 0x3A2830, Mouth = Mouth.Joy }.Parts(browStrength: 0),
    ];

    /// <summary>Paints all day; the brushes live in her bun.</summary>
    static IEnumerable<Slot> Vivia() =>
    [
        Hats.Brushes(0x7CCBB5, 0xF58C9C), .. Body.Parts(0xFFD7BE), .. Hair.Bun(0xB394D6), .. Wardrobe.Kitchen.Parts(),
        .. Shoes.StrapShoes(0x8A5A4A, 0xEBD6C6, 0xFFFBF6), .. new Face { Iris = 0x4F8E6A, Brow = 0x7E5FA0, Freckles = true, Mouth = Mouth.Joy }.Parts(),
    ];

    static IEnumerable<Slot> Tinker() =>
    [
        .. Body.Parts(0xFFD9C2), .. Hair.Curly(0xD9743C), Face.Glasses(0x5A86B8), .. new Trousers(0x86B889, End: -60, Stitch: 0xFFF3D6).Parts(),
        .. new Top { Colour = 0xFFF3E2, Trim = 0xFFF8F0, Print = Patterns.Stripes(0xF08A78, 22, .42f) }.Parts(),
        .. Shoes.Trainers(0xF3BE58), .. new Face { Iris = 0x4A8CB0, Brow = 0xA85A30, Freckles = true, Lashes = false, Mouth = Mouth.Joy }.Parts(),
    ];
}
