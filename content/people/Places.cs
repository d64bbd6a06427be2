using Casolet.Figures;

namespace Casolet.Content.People;

/// <summary>
/// The slots of the game's animated figures, in drawing order from back to front. A slot shows one part of the body or of the clothes, or nothing.
/// </summary>
static class Places
{
    const string HairBones = "head faHL faHL2 faHL3 faHR faHR2 faHR3";
    const string SkirtBones =
        "skirtL skirtL2 skirtL3 skirtL4 skirtL5 skirtL6 skirtL7 skirtL8 skirtR skirtR2 skirtR3 skirtR4 skirtR5 skirtR6 skirtR7 skirtR8";

    public static readonly IReadOnlyList<SkeletonPlace> Person =
    [
        new("hatH", "head"),
        new("faH", "head") { ShownParts = [(Layer.BackHair, Bone.Head)] },
        new("faHD", "head"),
        new("faHL", "faHL", "columns=3 rows=8 bones=[head faHL faHL2 faHL3]"),
        new("faHR", "faHR", "columns=3 rows=8 bones=[head faHR faHR2 faHR3]"),
        .. Body,
        .. Head,
        new("sticker", "look"),
        new("beard", "look") { ShownParts = [(Layer.Beard, Bone.Head)] },
        new("faL", "head", "columns=6 rows=8 bones=[head faHL faHL2 faHL3 faHR faHR2 faHR3]"),
        new("faM", "head"),
        new("faQ", "head", $"columns=6 rows=8 bones=[{HairBones}]") { ShownParts = [(Layer.Fringe, Bone.Head)] },
        new("eyebrowL", "look"), new("eyebrowR", "look"),
        new("glasses", "look") { ShownParts = [(Layer.Glasses, Bone.Head)] },
        .. HatPlaces,
    ];

    /// <summary>The parts of a person who is seen from behind, in drawing order.</summary>
    public static readonly IReadOnlyList<SkeletonPlace> PersonFromBehind =
    [
        .. Head,
        new("eyebrowL", "look"), new("eyebrowR", "look"),
        new("faQ", "head"), new("faL", "head"), new("faM", "head"),
        .. Body,
        new("faHL", "faHL"), new("faHR", "faHR"),
        new("faH", "head", $"columns=6 rows=10 bones=[{HairBones}]") { ShownParts = [(Layer.BackHair, Bone.Head), (Layer.Fringe, Bone.Head)] },
        new("faHD", "head"),
        new("hatH", "head"),
        .. HatPlaces,
    ];

    /// <summary>
    /// The slots of a pet. Its legs are only visible while it stands. Clothes on its body look different when it sits, stands or lies, so they have a
    /// slot for each pose.
    /// </summary>
    public static readonly IReadOnlyList<SkeletonPlace> Pet =
    [
        new("back", "neck") { CenterCoordinates = "0,86" },
        new("tail", "tail", "columns=4 rows=4 bones=[tail tail2 tail3]") { ShownParts = [(Layer.Tail, Bone.Tail)] },
        new("foreR", "foreR"), new("hindR", "hindR"),
        new("trunk", "trunk") { ShownParts = [(Layer.Torso, Bone.Trunk)] },
        new("hindL", "hindL"), new("foreL", "foreL"),
        .. Pair("paw{0}", "paw{0}", Layer.Paw, Bone.PawL, Bone.PawR),
        .. GetPetClothesPlaces(1),
        .. PetHeadPlaces,
    ];

    public static readonly IReadOnlyList<SkeletonPlace> PetFromBehind =
    [
        new("foreR", "foreR"), new("foreL", "foreL"), new("hindR", "hindR"),
        new("trunk", "trunk") { ShownParts = [(Layer.Torso, Bone.Trunk)] },
        new("hindL", "hindL"),
        .. GetPetClothesPlaces(-1),
        .. PetHeadPlaces,
        new("back", "neck") { CenterCoordinates = "0,86" },
        new("tail", "tail", "columns=4 rows=4 bones=[tail tail2 tail3]") { ShownParts = [(Layer.Tail, Bone.Tail)] },
    ];

    static IReadOnlyList<SkeletonPlace> Body =>
    [
        // Capes hang behind the body and move with the skirt.
        new("neckline", "chest", "columns=4 rows=10 bones=[chest skirtL5 skirtL6 skirtL7 skirtL8 skirtR5 skirtR6 skirtR7 skirtR8]")
        {
            ShownParts = [(Layer.Inside, Bone.Chest)],
        },
        .. Pair("tui{0}S", "leg{0}", Layer.Leg, Bone.LegL, Bone.LegR),
        new("tuiLX", "shinL", "columns=1 rows=8 bones=[shinL footL]") { ShownParts = [(Layer.Leg, Bone.ShinL), (Layer.Leg, Bone.FootL)] },
        new("tuiRX", "shinR", "columns=1 rows=8 bones=[shinR footR]") { ShownParts = [(Layer.Leg, Bone.ShinR), (Layer.Leg, Bone.FootR)] },
        .. Pair("stocking{0}", "leg{0}", Layer.Sock, Bone.LegL, Bone.LegR),
        .. Pair("sock{0}", "shin{0}", Layer.Sock, Bone.ShinL, Bone.ShinR),
        .. Pair("toe{0}", "foot{0}", Layer.Sock, Bone.FootL, Bone.FootR),
        new("shoeL", "footL", "columns=1 rows=8 bones=[shinL footL]") { ShownParts = [(Layer.Shoe, Bone.FootL)] },
        new("shoeR", "footR", "columns=1 rows=8 bones=[shinR footR]") { ShownParts = [(Layer.Shoe, Bone.FootR)] },
        new("shenti", "chest") { ShownParts = [(Layer.Torso, Bone.Chest)] },
        new("shirt", "chest", "columns=1 rows=4 bones=[hips chest]"),
        .. Pair("trousers{0}S", "leg{0}", Layer.Trousers, Bone.LegL, Bone.LegR),
        .. Pair("trousers{0}X", "shin{0}", Layer.Trousers, Bone.ShinL, Bone.ShinR),
        new("trousers", "hips") { ShownParts = [(Layer.Trousers, Bone.Hips)] },
        new("skirt", "skirt", $"columns=8 rows=6 bones=[skirt {SkirtBones}]") { ShownParts = [(Layer.Skirt, Bone.Skirt)] },
        new("bodice", "chest", "columns=1 rows=4 bones=[hips chest]") { ShownParts = [(Layer.Bodice, Bone.Chest)] },
        new("apron", "chest", "columns=1 rows=4 bones=[hips chest]") { ShownParts = [(Layer.Apron, Bone.Chest)] },
        new("coat", "chest", $"columns=6 rows=8 bones=[hips chest {SkirtBones}]"),
        new("prop", "prop"),
        .. Pair("sb{0}S", "arm{0}", Layer.Arm, Bone.ArmL, Bone.ArmR),
        new("sbLX", "forearmL", "columns=1 rows=6 bones=[forearmL handL]") { ShownParts = [(Layer.Forearm, Bone.ForearmL), (Layer.Hand, Bone.HandL)] },
        new("sbRX", "forearmR", "columns=1 rows=6 bones=[forearmR handR]") { ShownParts = [(Layer.Forearm, Bone.ForearmR), (Layer.Hand, Bone.HandR)] },
        .. Pair("sleeve{0}S", "arm{0}", Layer.Sleeve, Bone.ArmL, Bone.ArmR),
        .. Pair("sleeve{0}X", "forearm{0}", Layer.Cuff, Bone.ForearmL, Bone.ForearmR),
        new("collar", "chest") { ShownParts = [(Layer.Collar, Bone.Chest)] },
    ];

    static IReadOnlyList<SkeletonPlace> Head =>
    [
        new("er", "head") { ShownParts = [(Layer.BackEar, Bone.Head)] },
        new("tou", "head") { ShownParts = [(Layer.Head, Bone.Head)] },
        new("face", "look"), new("eye", "look"), new("mouth", "look"),
    ];

    static IReadOnlyList<SkeletonPlace> HatPlaces =>
    [
        // Ribbons can be tied to braids, so they bend like the hair.
        new("hatL", "head", $"columns=6 rows=8 bones=[{HairBones}]"),
        new("hatR", "head"), new("hat", "head") { ShownParts = [(Layer.Hat, Bone.Head)] }, new("hatQ", "head"),
    ];

    /// <param name="side">1 if the pet's body is to the right of the head, -1 if it is to the left.</param>
    static IReadOnlyList<SkeletonPlace> GetPetClothesPlaces(int side) =>
    [
        new("coat", "trunk") { CenterCoordinates = "0,80" }, new("coatStanding", "saddle") { CenterCoordinates = "0,72" },
        new("coatLying", "trunk") { CenterCoordinates = "0,52" },
        new("backStanding", "saddle") { CenterCoordinates = $"{60 * side},103" }, new("backLying", "trunk") { CenterCoordinates = $"{64 * side},83" },
        new("collar", "neck") { ShownParts = [(Layer.Collar, Bone.Trunk)] },
        new("kerchief", "neck") { CenterCoordinates = "0,104" },
    ];

    static IReadOnlyList<SkeletonPlace> PetHeadPlaces =>
    [
        .. Pair("ear{0}", "ear{0}", Layer.BackEar, Bone.EarL, Bone.EarR),
        new("head", "face") { ShownParts = [(Layer.Head, Bone.Face)] },
        new("face", "look") { ShownParts = [(Layer.Face, Bone.Face)] },
        new("yanl", "look"), new("yanr", "look"),
        .. Pair("flap{0}", "ear{0}", Layer.Ear, Bone.EarL, Bone.EarR),
        new("hat", "face") { CenterCoordinates = "0,240", ShownParts = [(Layer.Hat, Bone.Face)] },
    ];

    static IReadOnlyList<SkeletonPlace> Pair(string name, string bone, Layer layer, Bone left, Bone right) =>
    [
        new(string.Format(name, "L"), string.Format(bone, "L")) { ShownParts = [(layer, left)] },
        new(string.Format(name, "R"), string.Format(bone, "R")) { ShownParts = [(layer, right)] },
    ];
}
