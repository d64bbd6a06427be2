namespace Casolet.Content.Contests;

/// <summary>
/// The picture of a contest: a furnished room, or a dressed-up guest in front of a background.
/// The left half has little detail, because the contest's name and buttons are on top of it.
/// </summary>
/// <param name="ColorName">A color name in <see cref="ContestCards.RibbonColors"/>, for the ribbon and for the outline of its text.</param>
/// <param name="OverlayColor">The color that covers the left half.</param>
/// <param name="Room">The name of a furnished room. Null for outfit contests.</param>
/// <param name="Place">The name of a background from the dress-up page. Null for room contests.</param>
/// <param name="Guest">The person who shows an outfit. Null for room contests.</param>
/// <param name="IsRaining">Whether it rains in the picture.</param>
public sealed record ContestCard(string Name, string ColorName, uint OverlayColor,
    string? Room = null, string? Place = null, Guest? Guest = null, bool IsRaining = false);

public static class ContestCards
{
    /// <summary>The colors of ribbons and of their folded ends, by color name.</summary>
    public static IReadOnlyDictionary<string, (uint Silk, uint Fold)> RibbonColors { get; } = new Dictionary<string, (uint, uint)>
    {
        ["Mint"] = (0x6DB98F, 0x4A9470),
        ["Violet"] = (0x8D97E2, 0x6A73C2),
        ["Sky"] = (0x5FAEDD, 0x3E88B8),
        ["Coral"] = (0xF2917F, 0xC96552),
        ["Pink"] = (0xF48FA3, 0xD96A82),
        ["Butter"] = (0xF2B84E, 0xC98A28),
    };

    /// <summary>The cards of all contests, in the order of the game's data table ContestConfig.</summary>
    public static IReadOnlyList<ContestCard> All { get; } =
    [
        new("SweetDreams", "Violet", 0xD3D6F8, Room: "DreamRoom"),
        new("StarTower", "Violet", 0xD9CFF4, Room: "StarTower"),
        new("LittleCafe", "Coral", 0xFDE9CF, Room: "TeaRoom"),
        new("SweetTooth", "Pink", 0xFDDDE3, Room: "SugarParlour"),
        new("SeaBreeze", "Sky", 0xCDEBF4, Room: "BeachHouse"),
        new("CaptainsCabin", "Sky", 0xCFE0F2, Room: "CaptainsCabin"),
        new("IndoorJungle", "Mint", 0xD9F0D6, Room: "GlassGarden"),
        new("Burrow", "Butter", 0xF6E6C8, Room: "Burrow"),
        new("SnowedIn", "Sky", 0xDCE8F6, Room: "MountainLodge"),
        new("RoseSalon", "Pink", 0xF8D6DE, Room: "RoseSalon"),
        new("Studio", "Butter", 0xFBEBCB, Room: "PaintersRoom"),
        new("BandPractice", "Coral", 0xFADCCB, Room: "Rehearsal"),
        new("GardenParty", "Mint", 0xD9F0D6, Place: "Meadow", Guest: Guests.Gardener),
        new("NightAtTheBall", "Pink", 0xF3CFD9, Place: "RoseSalon", Guest: Guests.Dancer),
        new("PuddleJumpers", "Sky", 0xC4E2F4, Place: "Meadow", Guest: Guests.PuddleJumper, IsRaining: true),
        new("SnowballSeason", "Sky", 0xDCE8F6, Place: "FirstSnow", Guest: Guests.SnowChild),
        new("OnceUponATime", "Violet", 0xE3D8F6, Place: "CloudCastle", Guest: Guests.Fairy),
        new("CircusInTown", "Coral", 0xFBDCC6, Place: "BigTop", Guest: Guests.Director),
        new("BeachDay", "Sky", 0xCDEBF4, Place: "Seaside", Guest: Guests.Sailor),
        new("BlossomTea", "Coral", 0xFCE0D6, Place: "TeaPavilion", Guest: Guests.TeaGuest),
        new("FirstSchoolDay", "Butter", 0xFBEBCB, Place: "DressingRoom", Guest: Guests.Pupil),
        new("LittleChefs", "Coral", 0xFDE9CF, Place: "DressingRoom", Guest: Guests.Cook),
        new("WildAnimals", "Mint", 0xD9F0D6, Place: "Meadow", Guest: Guests.Dinosaur),
        new("AmongTheStars", "Violet", 0xCDC6EE, Place: "StarTower", Guest: Guests.Astronaut),
    ];
}
