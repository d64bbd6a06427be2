using Casolet.Content.Things.Candy;

namespace Casolet.Content.People;

/// <summary>The neighbours who visit the player. Each has the name of a character in the game, without the prefix "Npc_".</summary>
static class Neighbours
{
    public static readonly IReadOnlyList<(string Name, Outfit Outfit)> All =
    [
        ("Naomi", Dressed(0x94583C, Kind.Face.Named("Honey"), Kind.Hairdo.Named("Puffs"),
            Kind.Top.Named("BowBlouse"), Kind.Bottom.Named("Pinafore"),
            Kind.Socks.Named("Frills"), Kind.Shoes.Named("Straps", 0xE4576A))),
        ("Cocoa", Dressed(0xB87450, Kind.Face.Named("Kind"), Kind.Hairdo.Named("Cloud", 0x8E5636),
            Kind.Dress.Named("Fairy"), Kind.Socks.Named("Tights", 0xFBD3D6),
            Kind.Shoes.Named("Ballet"), Kind.Hat.Named("FlowerCrown"), Kind.Sticker.Named("Sparkles"))),
        ("Theo", Dressed(0xFFCFAE, Kind.Face.Named("Sunny"), Kind.Hairdo.Named("Quiff", 0x8E5636), Kind.Sticker.Named("Beard", 0x8E5636),
            Kind.Top.Named("Checked", 0x8FC4B4), Kind.Bottom.Named("Dungarees"),
            Kind.Socks.Named("Short"), Kind.Shoes.Named("LacedBoots"))),
        ("Eleanor", Dressed(0xFFD9C4, Kind.Face.Named("Kind"), Kind.Hairdo.Named("Dancer", 0xDCD3DC), Kind.Glasses.Named("Round"),
            Kind.Top.Named("Cardigan"), Kind.Bottom.Named("Meadow", 0x9C7BB8),
            Kind.Socks.Named("Short"), Kind.Shoes.Named("Loafers"))),
        ("Daisy", Dressed(0xF2C19C, Kind.Face.Named("Clover"), Kind.Hairdo.Named("Braids", 0x8E5636),
            Kind.Dress.Named("Picnic"),
            Kind.Socks.Named("Frills"), Kind.Shoes.Named("Straps"), Kind.Hat.Named("SunHat"))),
        ("Lain", Dressed(0xFFE4D4, Kind.Face.Named("Kitten"), Kind.Hairdo.Named("Princess"),
            Kind.Dress.Named("Cherry"),
            Kind.Socks.Named("Cats"), Kind.Shoes.Named("Bunnies"), Kind.Hat.Named("CatEars"))),
        ("Skyler", Dressed(0xFFDCC2, Kind.Face.Named("Lake"), Kind.Hairdo.Named("Ruffled", 0xF3CF7A),
            Kind.Top.Named("Marine"), Kind.Bottom.Named("Braces"),
            Kind.Socks.Named("Sport"), Kind.Shoes.Named("Plimsolls"), Kind.Hat.Named("Sailor"))),
        ("Claire", Dressed(0xFFE8DC, Kind.Face.Named("Dreamer"), Kind.Hairdo.Named("Bob"), Kind.Glasses.Named("Square"),
            Kind.Top.Named("Vest"), Kind.Bottom.Named("Pleats"),
            Kind.Socks.Named("Bows"), Kind.Shoes.Named("Loafers"))),
        ("Thalia", Dressed(0xFFE8DC, Kind.Face.Named("Starlet"), Kind.Hairdo.Named("Breeze", 0xE9B868),
            Kind.Dress.Named("BallGown"),
            Kind.Socks.Named("Short"), Kind.Shoes.Named("Ballet"), Kind.Hat.Named("Crown"))),
        ("DarkMoon", Dressed(0xE0A27A, Kind.Face.Named("Diva"), Kind.Hairdo.Named("Aside", 0x4A4560),
            Kind.Dress.Named("WinterCoat", 0x6A6FC0),
            Kind.Socks.Named("Short"), Kind.Shoes.Named("HighTops", 0xF6C455), Kind.Hat.Named("Wizard"))),
        ("Vivia", Dressed(0xEDB78F, Kind.Face.Named("Joker"), Kind.Hairdo.Named("Swings", 0xF0A3B4),
            Kind.Top.Named("Rainbow"), Kind.Bottom.Named("Tutu"),
            Kind.Socks.Named("Rings"), Kind.Shoes.Named("Skates", 0x8FD3C1), Kind.Hat.Named("Headphones"))),
        ("Tinker", Dressed(0xF9CDAC, Kind.Face.Named("Rascal"), Kind.Hairdo.Named("Lamb"),
            Kind.Top.Named("Team"), Kind.Bottom.Named("Corduroy"),
            Kind.Socks.Named("Argyle"), Kind.Shoes.Named("HighTops"), Kind.Sticker.Named("Plaster"))),
        ("PetVolunteer", Dressed(0x6F4230, Kind.Face.Named("Calm"), Kind.Hairdo.Named("Lamb", 0x3C2A2E),
            Kind.Top.Named("BearHoodie"), Kind.Bottom.Named("Joggers"),
            Kind.Socks.Named("Short"), Kind.Shoes.Named("Trainers"), Kind.Hat.Named("Cap"))),
    ];

    /// <summary>The gift that each neighbour brings. It is wrapped, because the game chooses what is inside.</summary>
    public static Things.Model3D Gift() => Sweets.RosePresent();

    static Outfit Dressed(uint skin, params (Garment, uint?)[] pieces) => new() { Skin = skin, Pieces = pieces };
}
