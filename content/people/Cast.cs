using Casolet.Figures;

namespace Casolet.Content.People;

/// <summary>The people, each with a body, hair, clothes and a way to stand.</summary>
static class Cast
{
    /// <summary>How clothes hang in the catalogue.</summary>
    public static readonly Dictionary<Bone, float> Hanging = new() { [Bone.ArmL] = 14, [Bone.ArmR] = -14 };

    /// <param name="hand">The one that she holds up.</param>
    public static Doll Heroine(HandShape hand = HandShape.Wave) => new()
    {
        Slots =
        [
            .. Body.Parts(0xFFDDC8, hand), .. Hair.LongWaves(0xCB7648), .. Wardrobe.Daisies.Parts(),
            .. Shoes.StrapShoes(0x9A5238, 0xF3E2CC, 0xFFFBF6), Hats.Beret(0xF6C455), .. new Face { Freckles = true, Iris = 0x3F9E8C }.Parts(), Props.InHand(),
        ],
        Raised = new HashSet<Bone> { Bone.ArmL, Bone.ForearmL, Bone.HandL },
        Pose = new Dictionary<Bone, float>
        {
            [Bone.Hips] = 2,
            [Bone.Chest] = -4,
            [Bone.Head] = -5,
            [Bone.Skirt] = 2,
            [Bone.ArmL] = 104,
            [Bone.ForearmL] = 58,
            [Bone.HandL] = -10,
            [Bone.ArmR] = -60,
            [Bone.ForearmR] = 120,
            [Bone.HandR] = -52,
            [Bone.LegL] = 3,
            [Bone.ShinL] = -4,
            [Bone.LegR] = 2,
            [Bone.ShinR] = -36,
            [Bone.FootR] = 22,
        },
    };

    public static Doll HeroineBehind() => new()
    {
        Slots =
        [
            .. Body.Parts(0xFFDDC8), Hair.LongWavesBehind(0xCB7648), .. Wardrobe.Daisies.Parts(behind: true),
            .. Shoes.StrapShoes(0x9A5238, 0xF3E2CC, 0xFFFBF6, behind: true), Hats.Beret(0xF6C455, behind: true),
        ],
    };

    /// <summary>The heroine's partner.</summary>
    public static Doll Partner() => new()
    {
        Slots =
        [
            .. Body.Parts(0xF3C29E, HandShape.Easy, HandShape.Fist), .. Hair.Ruffled(0x5E4038), .. new Trousers(0x6F8FB5, End: -192).Parts(), .. Shoes.Socks(0xFFF6E8),
            .. new Top { Colour = 0xF3A25F, Print = Patterns.Within(-452, -428, Patterns.FlowerRow(-440, 19, 7, 0xFFF6E8, 0xD9634F, 0xFFF6E8)) }.Parts(),
            .. Shoes.Trainers(0xD9634F), .. new Face { Iris = 0x9A5C34, Brow = 0x4A3028, Lashes = false, Mouth = Mouth.Smile }.Parts(),
        ],
        Pose = new Dictionary<Bone, float> { [Bone.Hips] = -1, [Bone.Chest] = 2, [Bone.Head] = 5, [Bone.ArmL] = 22, [Bone.ForearmL] = -12, [Bone.ArmR] = -102, [Bone.ForearmR] = -112, [Bone.LegL] = 6, [Bone.ShinL] = -3, [Bone.LegR] = -7, [Bone.ShinR] = 4 },
    };

    public static Doll Gardener() => new()
    {
        Slots =
        [
            .. Body.Parts(0xB87450, HandShape.Easy, HandShape.Wave), .. Hair.Puffs(0x553432, 0xF6C455), .. Wardrobe.Lemons.Parts(),
            .. Shoes.Boots(0xF0798D, 0xFFE3D6), .. new Face { Iris = 0x7A4426, Brow = 0x3E2422, Mouth = Mouth.Joy }.Parts(),
        ],
        Raised = new HashSet<Bone> { Bone.ArmR, Bone.ForearmR, Bone.HandR },
        Pose = new Dictionary<Bone, float> { [Bone.Head] = 6, [Bone.ArmR] = -108, [Bone.ForearmR] = -56, [Bone.ArmL] = 30, [Bone.ForearmL] = -16, [Bone.LegL] = 6, [Bone.LegR] = -3 },
    };

    public static Doll Grandmother() => new()
    {
        Slots =
        [
            .. Body.Parts(0xFFD9C4), .. Hair.Bun(0xDCD3DC), Face.Glasses(0xC98B5A),
            .. new Dress { Colour = 0x9C7BB8, Print = Patterns.Flowers(0xFFE3EA, 0xF6C455, 21, 4.6f), Sleeve = Sleeve.None, Collar = Collar.None, Sash = false, Buttons = false, Hem = Hem.Plain, Skirt = new() { Hem = -150, Width = 104, Bell = .8f } }.Parts(),
            .. new Top { Colour = 0xF7B3B9, Over = 0xFFF6EA, Trim = 0xFFFBF4 }.Parts(),
            .. Shoes.StrapShoes(0x8A5A6E, 0xEBD6C6, 0xFFF6EE), .. new Face { Iris = 0x5E86B0, Brow = 0xA89AA6, Mouth = Mouth.Smile }.Parts(),
        ],
        Pose = new Dictionary<Bone, float> { [Bone.Head] = -4, [Bone.ArmL] = 16, [Bone.ForearmL] = -52, [Bone.ArmR] = -16, [Bone.ForearmR] = 52 },
    };

    public static Doll Baker() => new()
    {
        Slots =
        [
            .. Body.Parts(0xFFCFAE, HandShape.Fist), .. Hair.WaveAndBeard(0x9A5B3C), .. new Trousers(0x667BA8).Parts(), Aprons.Bib(0xFFF1DF, 0xE98A6B),
            .. new Top { Colour = 0x8FC4B4, Knit = false, Shirt = true, Width = 1.12f, Print = Patterns.Gingham(0xFFFFFF, 13, .5f) }.Parts(),
            .. Shoes.Trainers(0x8A5A3C), .. new Face { Iris = 0x5C8A5A, Brow = 0x7A4630, Lashes = false, Mouth = Mouth.Joy }.Parts(),
        ],
        Pose = new Dictionary<Bone, float> { [Bone.Head] = 3, [Bone.ArmL] = 46, [Bone.ForearmL] = -112, [Bone.HandL] = 40, [Bone.ArmR] = -20, [Bone.ForearmR] = -8, [Bone.LegL] = 4, [Bone.LegR] = -6 },
    };

    public static Doll Reader() => new()
    {
        Slots =
        [
            .. Body.Parts(0xFFE0C6, HandShape.Easy, HandShape.Easy), .. Hair.Bob(0x4A4560),
            .. new Dress { Colour = 0xF2A2B0, Print = Patterns.Tartan(0xD96A82, 0xFFF6E8, 30), Sleeve = Sleeve.None, Collar = Collar.None, Sash = false, Buttons = false, Hem = Hem.Plain, Skirt = new() { Folds = 20, FoldDepth = 18, Hem = -236, Width = 112 } }.Parts(),
            .. new Top { Colour = 0xBFDCF5, Trim = 0xFFFBF4, Print = Patterns.Within(-470, -410, Patterns.Stripes(0xFFFBF4, 20, .45f)) }.Parts(),
            .. Shoes.Trainers(0x8E7CD0), .. new Face { Iris = 0x6A5A9E, Brow = 0x3C384C, Mouth = Mouth.Cat }.Parts(browStrength: 0),
        ],
        Pose = new Dictionary<Bone, float> { [Bone.Head] = -6, [Bone.ArmL] = 26, [Bone.ForearmL] = -20, [Bone.ArmR] = -20, [Bone.ForearmR] = 12, [Bone.LegL] = -2, [Bone.ShinL] = 6, [Bone.LegR] = 2, [Bone.ShinR] = -6 },
    };
}
