using Casolet.Figures;

namespace Casolet.Content.People;

/// <summary>The player's people, each with a body, hair, clothes and a way to stand.</summary>
static class Cast
{
    /// <param name="hand">The one that she holds up.</param>
    public static Doll Heroine(HandShape hand = HandShape.Wave, Dress? dress = null) => new()
    {
        Slots =
        [
            .. Body.Parts(0xFFDDC8, hand), .. Hair.LongWaves(0xCB7648), .. (dress ?? Wardrobe.Daisies).Parts(),
            .. Shoes.StrapShoes(0x9A5238, 0xF3E2CC, 0xFFFBF6), Hats.Beret(0xF6C455), .. new Face { Freckles = true, Iris = 0x3F9E8C }.Parts(),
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

    public static Doll HeroineBehind(Dress? dress = null) => new()
    {
        Slots =
        [
            .. Body.Parts(0xFFDDC8), Hair.LongWavesBehind(0xCB7648), .. (dress ?? Wardrobe.Daisies).Parts(behind: true),
            .. Shoes.StrapShoes(0x9A5238, 0xF3E2CC, 0xFFFBF6, behind: true), Hats.Beret(0xF6C455, behind: true),
        ],
    };

    /// <summary>The heroine's partner.</summary>
    /// <param name="hand">The one that he holds up.</param>
    public static Doll Partner(HandShape hand = HandShape.Fist) => new()
    {
        Slots =
        [
            .. Body.Parts(0xF3C29E, HandShape.Easy, hand), .. Hair.Ruffled(0x5E4038), .. new Trousers(0x6F8FB5, End: -192).Parts(), .. Shoes.Socks(0xFFF6E8),
            .. new Top { Colour = 0xF3A25F, Print = Patterns.Within(-452, -428, Patterns.FlowerRow(-440, 19, 7, 0xFFF6E8, 0xD9634F, 0xFFF6E8)) }.Parts(),
            .. Shoes.Trainers(0xD9634F), .. new Face { Iris = 0x9A5C34, Brow = 0x4A3028, Lashes = false, Mouth = Mouth.Smile }.Parts(),
        ],
        Pose = new Dictionary<Bone, float> { [Bone.Hips] = -1, [Bone.Chest] = 2, [Bone.Head] = 5, [Bone.ArmL] = 22, [Bone.ForearmL] = -12, [Bone.ArmR] = -102, [Bone.ForearmR] = -112, [Bone.LegL] = 6, [Bone.ShinL] = -3, [Bone.LegR] = -7, [Bone.ShinR] = 4 },
    };
}
