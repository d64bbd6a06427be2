/*
 * Defines a fixed cast of dressed figures for contest pictures, together with the built-in entries
 * of outfit and room contests. When the class is initialized, Make turns a name, a pose, a skin
 * color and a list of pieces into a Guest, and Store supplies the pieces of outfits that are sold
 * as a set. Nothing is painted at that point: a Guest only holds a delegate, which builds and
 * draws the figure when it is called. That delegate fits the drawGuest parameter of
 * ContestPictures.DrawCard, which moves the origin to the feet and scales the canvas first.
 */
using Casolet.Content.People;
using Casolet.Figures;
using SkiaSharp;

namespace Casolet.Content.Contests;

/// <summary>A person who is dressed for a contest.</summary>
/// <param name="Draw">Draws the person. The origin is the point between the feet.</param>
public sealed record Guest(string Name, Action<SKCanvas> Draw);

/// <summary>Characters in complete outfits, for the pictures of contests.</summary>
public static class Guests
{
    /// <summary>
    /// Make translates these values into bone angles. Waving and Leaning have cases of their own in
    /// its switch, while Standing is handled by the default case. A new value would therefore be
    /// drawn like Standing, without an error, until it gets its own case.
    /// </summary>
    enum Pose { Waving, Standing, Leaning }

    /// <summary>
    /// Pieces are listed as plain arguments where each one is named singly. Guests in a store
    /// outfit pass a collection in brackets instead, because a spread is only possible there:
    /// Director gets a face, a hairdo and socks, followed by the pieces of "Circus". These lookups
    /// run while the class is initialized, so an exception in one of them makes the whole class
    /// unusable, including Entries and RoomNames.
    /// </summary>
    public static readonly Guest
        Gardener = Make("Gardener", Pose.Waving, 0xECB58C, Kind.Face.Named("Clover"), Kind.Hairdo.Named("Braids", 0x8E5636),
            Kind.Dress.Named("Picnic"),
            Kind.Socks.Named("Frills"), Kind.Shoes.Named("Straps"), Kind.Hat.Named("SunHat")),
        Dancer = Make("Dancer", Pose.Standing, 0xFFEBE0, Kind.Face.Named("Starlet"), Kind.Hairdo.Named("Breeze", 0xE9B868),
            Kind.Dress.Named("BallGown"),
            Kind.Socks.Named("Short"), Kind.Shoes.Named("Ballet"), Kind.Hat.Named("Crown")),
        PuddleJumper = Make("PuddleJumper", Pose.Waving, 0xA0603E, Kind.Face.Named("Honey"), Kind.Hairdo.Named("Braids", 0x3C2A2E),
            Kind.Top.Named("FrogCoat", 0xF9CB4E), Kind.Bottom.Named("Shorts"),
            Kind.Socks.Named("Rings"), Kind.Shoes.Named("Wellingtons", 0xE98A6B), Kind.Hat.Named("Frog")),
        SnowChild = Make("SnowChild", Pose.Leaning, 0xFFDDC8, Kind.Face.Named("Rascal"), Kind.Hairdo.Named("Ruffled", 0xD9743C),
            Kind.Dress.Named("WinterCoat"),
            Kind.Socks.Named("Warmers"), Kind.Shoes.Named("LacedBoots"), Kind.Hat.Named("Bobble")),
        Fairy = Make("Fairy", Pose.Waving, 0xBE7C54, Kind.Face.Named("Sunny"), Kind.Hairdo.Named("Cloud", 0x3C2A2E),
            Kind.Dress.Named("Fairy"), Kind.Socks.Named("Tights", 0xFBD3D6),
            Kind.Shoes.Named("Ballet"), Kind.Hat.Named("FlowerCrown"), Kind.Sticker.Named("Sparkles")),
        Director = Make("Director", Pose.Waving, 0x824C34,
            [Kind.Face.Named("Joker"), Kind.Hairdo.Named("Quiff", 0x3C2A2E), Kind.Socks.Named("Short"), .. Store("Circus")]),
        Sailor = Make("Sailor", Pose.Leaning, 0xFCD5BF, Kind.Face.Named("Lake"), Kind.Hairdo.Named("Ruffled", 0xF3CF7A),
            Kind.Top.Named("Sailor"), Kind.Bottom.Named("Harbour"),
            Kind.Socks.Named("Sport"), Kind.Shoes.Named("Plimsolls"), Kind.Hat.Named("Sailor")),
        TeaGuest = Make("TeaGuest", Pose.Standing, 0xFFEBE0,
            [Kind.Face.Named("Calm"), Kind.Hairdo.Named("Dancer", 0x3C2A2E), .. Store("TeaGarden")]),
        Pupil = Make("Pupil", Pose.Waving, 0xF3C29E, Kind.Face.Named("Dreamer"), Kind.Hairdo.Named("Bob", 0x5A3A34), Kind.Glasses.Named("Round"),
            Kind.Top.Named("Vest"), Kind.Bottom.Named("Pleats"),
            Kind.Socks.Named("Bows"), Kind.Shoes.Named("Loafers"), Kind.Hat.Named("Beret")),
        Cook = Make("Cook", Pose.Leaning, 0xD89C74, Kind.Face.Named("Kind"), Kind.Hairdo.Named("Puffs", 0x3C2A2E),
            Kind.Dress.Named("Kitchen"),
            Kind.Socks.Named("Frills"), Kind.Shoes.Named("Straps"), Kind.Hat.Named("Cup")),
        Dinosaur = Make("Dinosaur", Pose.Waving, 0xFFDDC8, Kind.Face.Named("Kitten"), Kind.Hairdo.Named("Parted", 0x8E5636),
            Kind.Dress.Named("Dinosaur"),
            Kind.Socks.Named("Short"), Kind.Shoes.Named("Slippers", 0x8FCB80), Kind.Hat.Named("Dinosaur")),
        Astronaut = Make("Astronaut", Pose.Waving, 0xF3C29E,
            [Kind.Face.Named("Rascal"), Kind.Hairdo.Named("Ruffled", 0x8E5636), Kind.Socks.Named("Short"), .. Store("StarGazer")]);

    /// <summary>The built-in entries of outfit contests: dressed people, each with a background from the dress-up page.</summary>
    public static IReadOnlyList<(Guest Guest, string Place)> Entries { get; } =
    [
        (Make("Lilac", Pose.Waving, 0xFFEBE0, Kind.Face.Named("Dreamer"), Kind.Hairdo.Named("Breeze", 0xE9B868),
            Kind.Dress.Named("Lilac"),
            Kind.Socks.Named("Lace"), Kind.Shoes.Named("Ballet", 0xC9B2EC), Kind.Hat.Named("FlowerCrown")), "Meadow"),
        (Make("Dots", Pose.Leaning, 0x824C34, Kind.Face.Named("Sunny"), Kind.Hairdo.Named("Puffs", 0x3C2A2E),
            Kind.Top.Named("BowBlouse"), Kind.Bottom.Named("Pinafore", 0xE98A6B),
            Kind.Socks.Named("Frills"), Kind.Shoes.Named("Straps", 0xE4576A)), "DressingRoom"),
        (Make("Bear", Pose.Leaning, 0xF3C29E, Kind.Face.Named("Teddy"), Kind.Hairdo.Named("Lamb", 0x8E5636),
            Kind.Top.Named("BearHoodie"), Kind.Bottom.Named("Corduroy"),
            Kind.Socks.Named("Argyle"), Kind.Shoes.Named("LacedBoots")), "FirstSnow"),
        (Make("Lemon", Pose.Waving, 0xBE7C54, Kind.Face.Named("Starlet"), Kind.Hairdo.Named("Aside", 0x5A3A34),
            Kind.Dress.Named("Lemons"),
            Kind.Socks.Named("Short"), Kind.Shoes.Named("Sandals"), Kind.Hat.Named("SunHat"), Kind.Glasses.Named("Hearts")), "Seaside"),
        (Make("Prince", Pose.Leaning, 0xFCD5BF, Kind.Face.Named("Calm"), Kind.Hairdo.Named("Parted", 0x3C2A2E),
            Kind.Dress.Named("Prince"),
            Kind.Socks.Named("Short"), Kind.Shoes.Named("LacedBoots", 0x5F6E94), Kind.Hat.Named("Crown")), "RoseSalon"),
        (Make("Witch", Pose.Waving, 0xECB58C,
            [Kind.Face.Named("Diva"), Kind.Hairdo.Named("Cloud", 0xA88CD6), Kind.Socks.Named("Short"), .. Store("FortuneTeller")]), "StarTower"),
        (Make("Skater", Pose.Leaning, 0xA0603E, Kind.Face.Named("Joker"), Kind.Hairdo.Named("Swings", 0xF0A3B4),
            Kind.Top.Named("Rainbow"), Kind.Bottom.Named("Tutu"),
            Kind.Socks.Named("Rings"), Kind.Shoes.Named("Skates", 0x8FD3C1), Kind.Hat.Named("Headphones")), "CloudCastle"),
        (Make("Scholar", Pose.Standing, 0xFFDDC8, Kind.Face.Named("Clover"), Kind.Hairdo.Named("Bob", 0xD9743C), Kind.Glasses.Named("Square"),
            Kind.Dress.Named("Tartan"), Kind.Socks.Named("Tights", 0x5F6E94),
            Kind.Shoes.Named("Loafers"), Kind.Hat.Named("Beret")), "TeaPavilion"),
        (Make("Botanist", Pose.Waving, 0xD89C74,
            [Kind.Face.Named("Honey"), Kind.Hairdo.Named("Ruffled", 0x5A3A34), Kind.Shoes.Named("Wellingtons", 0x7DBB76), .. Store("Botanist")]),
            "Meadow"),
        (Make("Clown", Pose.Leaning, 0xFFEBE0, Kind.Face.Named("Joker"), Kind.Hairdo.Named("Cloud", 0xF6A25F),
            Kind.Top.Named("Checked", 0x8FD3C1), Kind.Bottom.Named("Dungarees", 0xF6C455),
            Kind.Socks.Named("Odd"), Kind.Shoes.Named("HighTops", 0xE98A6B), Kind.Sticker.Named("RedNose"), Kind.Hat.Named("Paper")), "BigTop"),
    ];

    /// <summary>The built-in entries of room contests: names of furnished rooms.</summary>
    public static IReadOnlyList<string> RoomNames { get; } =
    [
        "SunnyKitchen", "HarbourKitchen", "SundayBakery", "PianoAfternoon", "WinterGarden",
        "TeaPavilion", "GingerbreadNight", "FortuneTent", "BigTopEvening", "CoffeeHouse",
    ];

    /// <summary>
    /// Looks up the first store entry with this outfit name and pairs each of its pieces with null
    /// in place of a color, so that they fit into the same list as the results of Named. First
    /// throws an exception if no entry matches, so renaming an outfit in the store means changing
    /// the name here, too.
    /// </summary>
    static IEnumerable<(Garment, uint?)> Store(string outfit) =>
        Collection.Store.First(sold => sold.Outfit == outfit).Pieces.Select(static piece => (piece, (uint?)null));

    /// <summary>
    /// Only captures its arguments in the delegate, so creating a guest is cheap and a mistake in a
    /// pose shows up when the guest is drawn. Waving borrows the pose and the raised parts of
    /// Cast.Heroine and adds a waving left hand, so changes to the heroine also change these
    /// guests. The other two poses list their own angles. In Standing, left and right limbs mirror
    /// each other with opposite signs, such as 16 and -16 for the arms; Leaning keeps that left arm
    /// but bends the right one, with 120 at the forearm.
    /// </summary>
    static Guest Make(string name, Pose pose, uint skin, params (Garment, uint?)[] pieces) => new(name, canvas =>
    {
        // The sampling setting has to be in place before the figure is built and drawn. As a using
        // declaration, it lasts until the end of the delegate and is disposed even if drawing
        // throws an exception.
        using var sampled = Part.UseSamplesPerUnit(2.5f);
        // A new outfit and figure model are created on each call, so a guest can be drawn
        // repeatedly and on different canvases. The pose isn't part of the outfit: it is passed to
        // ToFigureModel below, which lets the same skin and pieces work with any of the three
        // poses.
        var model = new Outfit { Skin = skin, Pieces = pieces };
        (pose switch
        {
            Pose.Waving => model.ToFigureModel(pose: Cast.Heroine().Pose, raised: Cast.Heroine().Raised, left: HandShape.Wave),
            Pose.Leaning => model.ToFigureModel(pose: new Dictionary<Bone, float>
            {
                [Bone.Hips] = -1,
                [Bone.Chest] = 2,
                [Bone.Head] = 5,
                [Bone.ArmL] = 16,
                [Bone.ForearmL] = -8,
                [Bone.ArmR] = -60,
                [Bone.ForearmR] = 120,
                [Bone.HandR] = -52,
                [Bone.LegL] = 4,
                [Bone.LegR] = -4,
            }),
            _ => model.ToFigureModel(pose: new Dictionary<Bone, float>
            {
                [Bone.Head] = 3,
                [Bone.ArmL] = 16,
                [Bone.ForearmL] = -8,
                [Bone.ArmR] = -16,
                [Bone.ForearmR] = 8,
                [Bone.LegL] = 3,
                [Bone.LegR] = -3,
            }),
        }).Draw(canvas);
    });
}
