using Casolet.Figures;

namespace Casolet.Content.People;

/// <summary>Outfits and poses of the player's character and her partner, for generated pictures.</summary>
static class Cast
{
    public static readonly Outfit HeroineOutfit = new()
    {
        Skin = 0xFFDDC8,
        Pieces =
        [
            Kind.Face.Named("Clover"), Kind.Hairdo.Named("Breeze"), Kind.Dress.Named("Daisies"),
            Kind.Socks.Named("Frills"), Kind.Shoes.Named("Straps"), Kind.Hat.Named("Beret"),
        ],
    };

    public static readonly Outfit PartnerOutfit = new()
    {
        Skin = 0xF3C29E,
        Pieces =
        [
            Kind.Face.Named("Warm"), Kind.Hairdo.Named("Ruffled"), Kind.Top.Named("Yoke", 0xF3A25F), Kind.Bottom.Named("Shorts"),
            Kind.Socks.Named("Short"), Kind.Shoes.Named("Trainers"),
        ],
    };

    /// <summary>The player's character, waving.</summary>
    public static FigureModel Heroine() => HeroineOutfit.ToFigureModel(left: HandShape.Wave,
        raised: new HashSet<Bone> { Bone.ArmL, Bone.ForearmL, Bone.HandL }, pose: new Dictionary<Bone, float>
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
        });

    /// <summary>The partner of the player's character, with a hand on his hip.</summary>
    public static FigureModel Partner() => PartnerOutfit.ToFigureModel(right: HandShape.Fist, pose: new Dictionary<Bone, float>
    {
        [Bone.Hips] = -1,
        [Bone.Chest] = 2,
        [Bone.Head] = 5,
        [Bone.ArmL] = 22,
        [Bone.ForearmL] = -12,
        [Bone.ArmR] = -102,
        [Bone.ForearmR] = -112,
        [Bone.LegL] = 6,
        [Bone.ShinL] = -3,
        [Bone.LegR] = -7,
        [Bone.ShinR] = 4,
    });
}
