using Casolet.Figures;

namespace Casolet.Content.People;

/// <summary>The lists of all clothes, in the order in which the game shows them.</summary>
// Add new entries at the end of a list, because new players get the first ones.
static class Collection
{
    /// <summary>Finds a piece of clothing by its kind and name. A dye of null means its default color.</summary>
    public static (Garment Piece, uint? Dye) Named(this Kind kind, string name, uint? dye = null) =>
        (All.FirstOrDefault(piece => piece.Kind == kind && piece.Name == name)
            ?? throw new ArgumentException($"The wardrobe has no {kind} {name}"), dye);

    public static readonly IReadOnlyList<uint> SkinColors =
        [0xFFDDC8, 0xF3C29E, 0xFFEBE0, 0xFCD5BF, 0xECB58C, 0xD89C74, 0xBE7C54, 0xA0603E, 0x824C34, 0x653C2C];

    public static readonly IReadOnlyList<uint> HairDyes =
        [0xCB7648, 0x8E5636, 0x5A3A34, 0x3C2A2E, 0x4A4560, 0xF3CF7A, 0xE9B868, 0xD9743C, 0xB9AFC9, 0xF0A3B4, 0x8FC4C0, 0xA88CD6];

    /// <summary>The colors in which clothes can be dyed.</summary>
    public static readonly IReadOnlyList<uint> Dyes =
        [0x8FD3C1, 0xF2A2B0, 0xF6C455, 0x8FB8E8, 0xC9B2EC, 0xE98A6B, 0x7DBB76, 0xFFF6E8, 0xA97A58, 0x5F6E94];

    public static readonly IReadOnlyList<Garment> Fringes =
    [
        CreateFringe("Swept", People.HairFringes.Swept),
        CreateFringe("Ruffled", People.HairFringes.Ruffled),
        CreateFringe("Heart", People.HairFringes.Heart),
        CreateFringe("Level", People.HairFringes.Level),
        CreateFringe("Curtain", People.HairFringes.Curtain),
        CreateFringe("Wisps", People.HairFringes.Wisps),
        CreateFringe("Back", People.HairFringes.Back),
        CreateFringe("Parted", People.HairFringes.Parted),
        CreateFringe("Quiff", People.HairFringes.Quiff),
        CreateFringe("Ringlets", People.HairFringes.Ringlets),
    ];

    public static readonly IReadOnlyList<Garment> HairBehind =
    [
        CreateHairBehind("Waves", People.BackHairstyles.Waves),
        CreateHairBehind("Short", People.BackHairstyles.Short),
        CreateHairBehind("Straight", People.BackHairstyles.Straight),
        CreateHairBehind("Bob", People.BackHairstyles.Bob),
        CreateHairBehind("Braids", People.BackHairstyles.Braids),
        CreateHairBehind("Ponytail", People.BackHairstyles.Ponytail),
        CreateHairBehind("Tails", People.BackHairstyles.Tails),
        CreateHairBehind("Knot", People.BackHairstyles.Knot),
        CreateHairBehind("Puffs", People.BackHairstyles.Puffs),
        CreateHairBehind("Cloud", People.BackHairstyles.Cloud),
        CreateHairBehind("Curls", People.BackHairstyles.Curls),
    ];

    /// <summary>Complete hairdos. Each consists of a fringe and the hair behind it.</summary>
    public static readonly IReadOnlyList<Garment> Hairdos =
    [
        CreateHairdo("Breeze", 0xCB7648, "Swept", "Waves"),
        CreateHairdo("Ruffled", 0x5A3A34, "Ruffled", "Short"),
        CreateHairdo("Bob", 0x4A4560, "Level", "Bob"),
        CreateHairdo("Braids", 0xE9B868, "Curtain", "Braids"),
        CreateHairdo("Puffs", 0x3C2A2E, "Back", "Puffs"),
        CreateHairdo("Parted", 0x8E5636, "Parted", "Short"),
        CreateHairdo("Princess", 0xF0A3B4, "Level", "Straight"),
        CreateHairdo("Lamb", 0xD9743C, "Ringlets", "Curls"),
        CreateHairdo("Dancer", 0xB9AFC9, "Wisps", "Knot"),
        CreateHairdo("Quiff", 0xF3CF7A, "Quiff", "Short"),
        CreateHairdo("Swings", 0xA88CD6, "Heart", "Tails"),
        CreateHairdo("Cloud", 0x5A3A34, "Ringlets", "Cloud"),
        CreateHairdo("Aside", 0x8FC4C0, "Wisps", "Ponytail"),
    ];

    public static readonly IReadOnlyList<Garment> Faces =
    [
        Face("Clover", People.Faces.Clover),
        Face("Warm", People.Faces.Warm),
        Face("Sunny", People.Faces.Sunny),
        Face("Lake", People.Faces.Lake),
        Face("Honey", People.Faces.Honey),
        Face("Kitten", People.Faces.Kitten),
        Face("Dreamer", People.Faces.Dreamer),
        Face("Calm", People.Faces.Calm),
        Face("Starlet", People.Faces.Starlet),
        Face("Kind", People.Faces.Kind),
        Face("Rascal", People.Faces.Rascal),
        Face("Diva", People.Faces.Diva),
        Face("Joker", People.Faces.Joker),
        Face("Teddy", People.Faces.Teddy),
    ];

    public static readonly IReadOnlyList<Garment> Tops =
    [
        new("Plain", Kind.Top, 0xFFFBF4, People.Tops.Plain),
        new("Marine", Kind.Top, 0xFFF8EC, People.Tops.Marine),
        new("Cardigan", Kind.Top, 0xF7B3B9, People.Tops.Cardigan),
        new("FrogCoat", Kind.Top, 0x8FCB80, People.Tops.FrogCoat),
        new("BowBlouse", Kind.Top, 0xFFF8F0, People.Tops.BowBlouse),
        new("BearHoodie", Kind.Top, 0xC99A6C, People.Tops.BearHoodie),
        new("Rainbow", Kind.Top, 0xFFFDF8, People.Tops.RainbowTee),
        new("Yoke", Kind.Top, 0x86A9C9, People.Tops.Yoke),
        new("Denim", Kind.Top, 0x86A7D6, People.Tops.DenimJacket),
        new("Checked", Kind.Top, 0xE2766A, People.Tops.CheckedShirt),
        new("Team", Kind.Top, 0x6E93CC, People.Tops.TeamJacket),
        new("Sailor", Kind.Top, 0xFFFCF6, People.Tops.SailorBlouse),
        new("Vest", Kind.Top, 0x9CC08A, People.Tops.Vest),
        new("Summer", Kind.Top, 0xF9D36E, People.Tops.SummerTop),
    ];

    public static readonly IReadOnlyList<Garment> Bottoms =
    [
        new("Shorts", Kind.Bottom, 0x7C9CCB, People.Bottoms.Shorts),
        new("HeartJeans", Kind.Bottom, 0x7C9CCB, People.Bottoms.HeartJeans),
        new("Dungarees", Kind.Bottom, 0x86A7D6, People.Bottoms.DaisyDungarees),
        new("Pleats", Kind.Bottom, 0xE2766A, People.Bottoms.Pleats),
        new("Braces", Kind.Bottom, 0xD2A679, People.Bottoms.BraceShorts),
        new("Tutu", Kind.Bottom, 0xC9B2EC, People.Bottoms.Tutu),
        new("Corduroy", Kind.Bottom, 0xE3A14F, People.Bottoms.Corduroy),
        new("Harbour", Kind.Bottom, 0x5F7FB5, People.Bottoms.SailorTrousers),
        new("Pinafore", Kind.Bottom, 0xF08C9A, People.Bottoms.Pinafore),
        new("Joggers", Kind.Bottom, 0x8FCBB8, People.Bottoms.Joggers),
        new("Meadow", Kind.Bottom, 0x5FA79A, People.Bottoms.Meadow),
        new("Pumpkin", Kind.Bottom, 0xF6A25F, People.Bottoms.Pumpkin),
        new("Checks", Kind.Bottom, 0xF0C987, People.Bottoms.Checks),
    ];

    public static readonly IReadOnlyList<Garment> Dresses =
    [
        CreateDress("Daisies", Wardrobe.Daisies),
        CreateDress("Picnic", Wardrobe.Picnic),
        CreateDress("Lemons", Wardrobe.Lemons),
        CreateDress("Sailor", Wardrobe.Sailor),
        CreateDress("Tartan", Wardrobe.Tartan),
        CreateDress("Lilac", Wardrobe.Lilac),
        CreateDress("Kitchen", Wardrobe.Kitchen),
        CreateDress("Cherry", Wardrobe.Cherry),
        new("BallGown", Kind.Dress, 0xB9A2F0, Costumes.BallGown),
        new("Prince", Kind.Dress, 0x5F7FC0, Costumes.Prince),
        new("Fairy", Kind.Dress, 0xF7A3B4, Costumes.Fairy),
        new("WinterCoat", Kind.Dress, 0xE2605F, Costumes.WinterCoat),
        new("Dinosaur", Kind.Dress, 0x8FCB80, Costumes.Dinosaur),
    ];

    public static readonly IReadOnlyList<Garment> Socks =
    [
        new("Short", Kind.Socks, 0xFFF8EE, SocksAndTights.Short),
        new("Frills", Kind.Socks, 0xFFF8F0, SocksAndTights.Frills),
        new("Sport", Kind.Socks, 0xFFF8EE, SocksAndTights.Sport),
        new("Bows", Kind.Socks, 0xFFF0E8, SocksAndTights.Bows),
        new("Lace", Kind.Socks, 0xFBE6EE, SocksAndTights.Lace),
        new("Rings", Kind.Socks, 0xFFF6E8, SocksAndTights.Rings),
        new("Tights", Kind.Socks, 0xF2A2B0, SocksAndTights.Tights),
        new("Warmers", Kind.Socks, 0xC9A4E0, SocksAndTights.LegWarmers),
        new("Argyle", Kind.Socks, 0x7FA98E, SocksAndTights.Argyle),
        new("Cats", Kind.Socks, 0xF6A24A, SocksAndTights.Cats),
    ];

    public static readonly IReadOnlyList<Garment> Shoes =
    [
        new("Plimsolls", Kind.Shoes, 0x8FBCEB, Footwear.Plimsolls),
        new("Straps", Kind.Shoes, 0x9A5238, Footwear.Straps),
        new("Trainers", Kind.Shoes, 0xE9705F, Footwear.Trainers),
        new("Wellingtons", Kind.Shoes, 0xF9CB4E, Footwear.Wellingtons),
        new("HighTops", Kind.Shoes, 0x7FA7D9, Footwear.HighTops),
        new("Ballet", Kind.Shoes, 0xF7B3B9, Footwear.Ballet),
        new("Slippers", Kind.Shoes, 0xCFE6FA, Footwear.Slippers),
        new("Sandals", Kind.Shoes, 0x7CCBB5, Footwear.Sandals),
        new("LacedBoots", Kind.Shoes, 0xB07A50, Footwear.LacedBoots),
        new("Bunnies", Kind.Shoes, 0xF2D9E4, Footwear.Bunnies),
        new("Loafers", Kind.Shoes, 0xB87447, Footwear.Loafers),
        new("Skates", Kind.Shoes, 0xC9B2EC, Footwear.Skates),
    ];

    public static readonly IReadOnlyList<Garment> Hats =
    [
        Hat("Beret", People.Hats.Beret),
        Hat("SunHat", People.Hats.SunHat),
        Hat("FlowerCrown", People.Hats.FlowerCrown),
        Hat("Frog", People.Hats.Frog),
        Hat("Dinosaur", People.Hats.Dinosaur),
        Hat("CatEars", People.Hats.CatEars),
        Hat("Bobble", People.Hats.Bobble),
        Hat("Cap", People.Hats.Cap),
        Hat("Bow", People.Hats.Bow),
        Hat("Crown", People.Hats.Crown),
        Hat("Wizard", People.Hats.Wizard),
        Hat("Toadstool", People.Hats.Toadstool),
        Hat("Headphones", People.Hats.Headphones),
        Hat("Sailor", People.Hats.Sailor),
    ];

    public static readonly IReadOnlyList<Garment> Glasses =
    [
        CreateFaceAccessory("Round", Kind.Glasses, GlassesAndStickers.Round),
        CreateFaceAccessory("Stars", Kind.Glasses, GlassesAndStickers.Stars),
        CreateFaceAccessory("Hearts", Kind.Glasses, GlassesAndStickers.Hearts),
        CreateFaceAccessory("Wings", Kind.Glasses, GlassesAndStickers.Wings),
        CreateFaceAccessory("Square", Kind.Glasses, GlassesAndStickers.Square),
        CreateFaceAccessory("Daisies", Kind.Glasses, GlassesAndStickers.Daisies),
        CreateFaceAccessory("Monocle", Kind.Glasses, GlassesAndStickers.Monocle),
    ];

    public static readonly IReadOnlyList<Garment> Stickers =
    [
        CreateFaceAccessory("Plaster", Kind.Sticker, GlassesAndStickers.Plaster),
        CreateFaceAccessory("Sparkles", Kind.Sticker, GlassesAndStickers.Sparkles),
        CreateFaceAccessory("Butterfly", Kind.Sticker, GlassesAndStickers.Butterfly),
        CreateFaceAccessory("Whiskers", Kind.Sticker, GlassesAndStickers.Whiskers),
        CreateFaceAccessory("Moustache", Kind.Sticker, GlassesAndStickers.Moustache),
        CreateFaceAccessory("Mask", Kind.Sticker, GlassesAndStickers.Mask),
        CreateFaceAccessory("RedNose", Kind.Sticker, GlassesAndStickers.RedNose),
        new("Beard", Kind.Sticker, 0x3C2A2E, GlassesAndStickers.Beard),
    ];

    /// <summary>The outfits that the style store sells. Each has a name and four pieces.</summary>
    public static readonly IReadOnlyList<(string Outfit, IReadOnlyList<Garment> Pieces)> Store =
    [
        ("CoffeeHouse",
        [
            new("Waistcoat", Kind.Top, 0x8A5A48, CoffeeHouse.Waistcoat),
            new("LongApron", Kind.Bottom, 0x6A5566, CoffeeHouse.LongApron),
            new("Gaiters", Kind.Shoes, 0x8A4F3C, CoffeeHouse.Gaiters),
            Hat("Cup", CoffeeHouse.Cup),
        ]),
        ("FortuneTeller",
        [
            new("Shawls", Kind.Dress, 0x8D6CC4, FortuneTeller.Shawls),
            new("CurledSlippers", Kind.Shoes, 0x3FA39A, FortuneTeller.CurledSlippers),
            Hat("Turban", FortuneTeller.Turban),
            CreateFaceAccessory("Moonlight", Kind.Sticker, FortuneTeller.Moonlight),
        ]),
        ("WinterTraveller",
        [
            new("Expedition", Kind.Dress, 0x6F8FC4, WinterTraveller.Expedition),
            new("SnowBoots", Kind.Shoes, 0xE9A25F, WinterTraveller.SnowBoots),
            Hat("FurFlaps", WinterTraveller.FurFlaps),
            CreateFaceAccessory("SnowGoggles", Kind.Glasses, WinterTraveller.SnowGoggles),
        ]),
        ("Botanist",
        [
            new("FieldJacket", Kind.Dress, 0x9CBF86, Botanist.FieldJacket),
            new("Ivy", Kind.Socks, 0xFFF6E4, Botanist.Ivy),
            Hat("Flowerpot", Botanist.Flowerpot),
            CreateFaceAccessory("Leaves", Kind.Glasses, Botanist.LeafGlasses),
        ]),
        ("DarkRose",
        [
            new("DarkRose", Kind.Dress, 0x9A2F55, DarkRose.Gown),
            new("Thorns", Kind.Socks, 0x6A4A70, DarkRose.ThornStockings),
            new("RoseHeels", Kind.Shoes, 0x6A4A70, DarkRose.RoseHeels),
            Hat("RoseVeil", DarkRose.RoseVeil),
        ]),
        ("StarGazer",
        [
            new("SpaceSuit", Kind.Dress, 0xFFFBF6, StarGazer.SpaceSuit),
            new("MoonBoots", Kind.Shoes, 0xF4F1FA, StarGazer.MoonBoots),
            Hat("Helmet", StarGazer.Helmet),
            CreateFaceAccessory("Planets", Kind.Glasses, StarGazer.Planets),
        ]),
        ("TeaGarden",
        [
            new("Robe", Kind.Dress, 0x7FC0B4, TeaGarden.Robe),
            new("Carp", Kind.Socks, 0xFFF8F0, TeaGarden.Carp),
            new("WoodenSandals", Kind.Shoes, 0xE4646A, TeaGarden.WoodenSandals),
            Hat("Camellia", TeaGarden.Camellia),
        ]),
        ("Circus",
        [
            new("Director", Kind.Dress, 0xE2554F, Circus.Director),
            new("RidingBoots", Kind.Shoes, 0x5A4458, Circus.RidingBoots),
            Hat("TopHat", Circus.TopHat),
            CreateFaceAccessory("Diamonds", Kind.Sticker, Circus.Diamonds),
        ]),
        ("BeeKeeper",
        [
            new("Honeycomb", Kind.Dress, 0xFFFBF2, BeeKeeper.Honeycomb),
            new("HoneyBoots", Kind.Shoes, 0xFFE06A, BeeKeeper.HoneyBoots),
            Hat("BeeVeil", BeeKeeper.BeeVeil),
            CreateFaceAccessory("Combs", Kind.Glasses, BeeKeeper.Combs),
        ]),
        ("DeepDiver",
        [
            new("Diver", Kind.Dress, 0x4FB6BE, DeepDiver.Diver),
            new("Lead", Kind.Shoes, 0xB56A4C, DeepDiver.Lead),
            Hat("Porthole", DeepDiver.Porthole),
            CreateFaceAccessory("Starfish", Kind.Sticker, DeepDiver.Starfish),
        ]),
        ("MusicBoxDancer",
        [
            new("Clockwork", Kind.Dress, 0xE75A7E, MusicBoxDancer.Clockwork),
            new("Minutes", Kind.Socks, 0xFFF6E4, MusicBoxDancer.Minutes),
            new("Pivot", Kind.Shoes, 0xE75A7E, MusicBoxDancer.Pivot),
            Hat("Cuckoo", MusicBoxDancer.Cuckoo),
        ]),
        ("NightGhost",
        [
            new("Bedsheet", Kind.Dress, 0xFFFDFA, NightGhost.Bedsheet),
            new("Candlelight", Kind.Shoes, 0x8C8FDC, NightGhost.Candlelight),
            Hat("MoonCap", NightGhost.MoonCap),
            CreateFaceAccessory("Ghost", Kind.Glasses, NightGhost.Ghost),
        ]),
    ];

    /// <summary>Clothes that players can only get from the gift box.</summary>
    public static readonly IReadOnlyList<Garment> Box =
    [
        new("Hero", Kind.Top, 0x6C9BE0, GiftBoxClothes.Hero),
        new("Odd", Kind.Socks, 0xFFF3DC, GiftBoxClothes.MismatchedSocks),
        new("Ducklings", Kind.Shoes, 0xFBD867, GiftBoxClothes.Ducklings),
        Hat("Paper", GiftBoxClothes.PaperCrown),
        CreateFaceAccessory("Disguise", Kind.Glasses, GiftBoxClothes.Disguise),
        CreateFaceAccessory("Milk", Kind.Sticker, GiftBoxClothes.Milk),
    ];

    public static readonly IReadOnlyList<Garment> All =
    [
        .. Faces, .. Hairdos, .. Fringes, .. HairBehind, .. Tops, .. Bottoms, .. Dresses, .. Socks, .. Shoes, .. Hats, .. Glasses, .. Stickers,
        .. Store.SelectMany(static outfit => outfit.Pieces), .. Box,
    ];

    public static IReadOnlyList<Garment> Of(Kind kind) => [.. All.Where(piece => piece.Kind == kind)];

    /// <summary>The gifts for a player's first seven days: an outfit for a ball. The last one is the gown.</summary>
    public static readonly IReadOnlyList<Garment> SignInRewards =
    [
        .. new[]
        {
            Kind.Socks.Named("Lace"), Kind.Sticker.Named("Butterfly"), Kind.Glasses.Named("Monocle"), Kind.Shoes.Named("Slippers"),
            Kind.Hairdo.Named("Princess"), Kind.Hat.Named("Crown"), Kind.Dress.Named("BallGown"),
        }.Select(static gift => gift.Piece),
    ];

    static Garment CreateFringe(string name, Func<IEnumerable<Slot>> sew) => new(name, Kind.Fringe, HairDyes[0], behind => behind ? [] : sew());

    static Garment CreateHairBehind(string name, Func<bool, IEnumerable<Slot>> sew) => new(name, Kind.HairBehind, HairDyes[0], sew);

    static Garment CreateHairdo(string name, uint color, string fringe, string back) => new(name, Kind.Hairdo, color, behind =>
        [.. Kind.Fringe.Named(fringe).Piece.Parts(behind), .. Kind.HairBehind.Named(back).Piece.Parts(behind)]);

    public static Garment Face(string name, Face face) => new(name, Kind.Face, FigurePart.White, behind => behind ? [] : face.Parts());

    static Garment CreateDress(string name, Dress dress) => new(name, Kind.Dress, dress.Color, dress.Parts);

    static Garment Hat(string name, Func<bool, IEnumerable<Slot>> sew) => new(name, Kind.Hat, FigurePart.White, sew);

    static Garment CreateFaceAccessory(string name, Kind kind, Func<bool, IEnumerable<Slot>> sew) => new(name, kind, FigurePart.White, sew);
}
