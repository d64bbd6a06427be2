using Casolet.Figures;
using SkiaSharp;

namespace Casolet.Content.People;

/// <summary>Draws the pictures of the style store, in which people wear the store's outfits.</summary>
public static class Mannequins
{
    public const int Wide = 440, High = 720;

    /// <summary>The distance between the feet and the lower edge of the picture, in pixels.</summary>
    const int Floor = 24;

    const float Size = .575f;

    /// <summary>For each outfit of the style store, a method that draws a person who wears it.</summary>
    public static IReadOnlyList<(string Outfit, Action<SKCanvas> Draw)> All { get; } =
    [
        ("CoffeeHouse", Draw("CoffeeHouse", waves: false, 0xECB58C,
            Kind.Face.Named("Kind"), Kind.Hairdo.Named("Parted", 0x5A3A34), Kind.Sticker.Named("Moustache"), Kind.Socks.Named("Short"))),
        ("FortuneTeller", Draw("FortuneTeller", waves: true, 0xBE7C54,
            Kind.Face.Named("Diva"), Kind.Hairdo.Named("Cloud", 0x3C2A2E), Kind.Socks.Named("Short"))),
        ("WinterTraveller", Draw("WinterTraveller", waves: false, 0xFFDDC8,
            Kind.Face.Named("Sunny"), Kind.Hairdo.Named("Braids", 0xE9B868), Kind.Socks.Named("Short"))),
        ("Botanist", Draw("Botanist", waves: true, 0xF3C29E,
            Kind.Face.Named("Clover"), Kind.Hairdo.Named("Lamb", 0xD9743C), Kind.Shoes.Named("LacedBoots"))),
        ("DarkRose", Draw("DarkRose", waves: false, 0xFFEBE0,
            Kind.Face.Named("Dreamer"), Kind.Hairdo.Named("Princess", 0x4A4560))),
        ("StarGazer", Draw("StarGazer", waves: true, 0xFCD5BF,
            Kind.Face.Named("Rascal"), Kind.Hairdo.Named("Ruffled", 0x8E5636), Kind.Socks.Named("Short"))),
        ("TeaGarden", Draw("TeaGarden", waves: false, 0xFFEBE0,
            Kind.Face.Named("Calm"), Kind.Hairdo.Named("Dancer", 0x3C2A2E))),
        ("Circus", Draw("Circus", waves: true, 0x824C34,
            Kind.Face.Named("Joker"), Kind.Hairdo.Named("Quiff", 0x3C2A2E), Kind.Socks.Named("Short"))),
        ("BeeKeeper", Draw("BeeKeeper", waves: false, 0xA0603E,
            Kind.Face.Named("Kitten"), Kind.Hairdo.Named("Braids", 0x3C2A2E), Kind.Socks.Named("Short", 0xF6C455))),
        ("DeepDiver", Draw("DeepDiver", waves: false, 0xFFDDC8,
            Kind.Face.Named("Lake"), Kind.Hairdo.Named("Swings", 0xF3CF7A), Kind.Socks.Named("Short", 0xA97A58))),
        ("MusicBoxDancer", Draw("MusicBoxDancer", waves: false, 0xFFEBE0,
            Kind.Face.Named("Starlet"), Kind.Hairdo.Named("Dancer", 0x5A3A34))),
        ("NightGhost", Draw("NightGhost", waves: true, 0xD89C74,
            Kind.Face.Named("Sunny"), Kind.Hairdo.Named("Ruffled", 0x5A3A34), Kind.Socks.Named("Short"))),
    ];

    static Action<SKCanvas> Draw(string name, bool waves, uint skin, params (Garment, uint?)[] own) => canvas =>
    {
        var pieces = Collection.Store.First(outfit => outfit.Outfit == name).Pieces;
        var model = new Outfit { Skin = skin, Pieces = [.. own, .. pieces.Select(static piece => (piece, (uint?)null))] };
        using var sampled = Part.UseSamplesPerUnit(2.5f);
        canvas.Translate(Wide / 2f, High - Floor);
        canvas.Scale(Size);
        // Use the pose of the player's character, who waves. For people who don't wave, lower the waving arm.
        var like = Cast.Heroine();
        if (waves)
            model.ToFigureModel(pose: like.Pose, raised: like.Raised, left: HandShape.Wave).Draw(canvas);
        else
            model.ToFigureModel(pose: new Dictionary<Bone, float>(like.Pose) { [Bone.ArmL] = 14, [Bone.ForearmL] = -6, [Bone.HandL] = 0 })
                .Draw(canvas);
    };
}
