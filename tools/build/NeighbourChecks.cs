using Casolet.Characters;
using Casolet.Content.Interface;
using Casolet.Content.People;
using Casolet.Core;
using Casolet.Engine;
using Casolet.Tables;
using Casolet.Wearers;

namespace Casolet.Build;

/// <summary>
/// Checks that each neighbor is defined in all necessary files. A neighbor that is missing in one of them would never appear, or have no portrait.
/// </summary>
static class NeighbourChecks
{
    const string PortraitAtlas = "Atlas/TownMap/UITexture/TownMapAtlas";

    public static IEnumerable<string> FindFaults(TableBuilder tables)
    {
        var signs = UiSprites.Atlases.Single(static atlas => atlas.Path == PortraitAtlas).Sprites().Select(static sign => sign.Name).ToHashSet();
        (string File, IEnumerable<string> Names)[] places =
        [
            ("content/people/Neighbours.cs", FigureList.All.Select(static figure => figure.Name)),
            ("game/Core/Vocabulary/GameCharacterName.cs", GameConst.NpcList.Select(static npc => $"{npc}")),
            ("content/people/Talks.cs", tables.Rows("EventCharacterConfig").Select(static row => row["CharacterName"])),
            ("game/Characters/NpcHeadIconNameQuery.cs", GameConst.NpcList.Where(static npc => PortraitOf(npc) != "").Select(static npc => $"{npc}")),
            ("content/interface/TownSigns.cs",
                GameConst.NpcList.Where(npc => PortraitOf(npc) is "" || signs.Contains(PortraitOf(npc))).Select(static npc => $"{npc}")),
        ];
        return from place in places
               from name in place.Names
               where IsNeighbour(name)
               group place.File by name into files
               let others = places.Select(static place => place.File).Except(files).ToArray()
               where others.Length > 0
               select $"{files.First()}: {files.Key} must also be added to {string.Join(", ", others)}";
    }

    /// <summary>Finds pets whose clothes wouldn't be saved, because their values in the two enums don't match.</summary>
    public static IEnumerable<string> FindPetFaults()
    {
        const int offset = (int)NpcSaveType.Pet_Coffee_Capybara - (int)GameCharacterName.Pet_Coffee_Capybara;
        return GameConst.PetList.Where(static pet => $"{(NpcSaveType)(pet + offset)}" != $"{pet}")
            .Select(static pet => $"game/Wearers/NpcSaveType.cs: {pet} must have the value {(int)pet + offset}");
    }

    static string PortraitOf(GameCharacterName npc) => Architecture.Current.SendQuery(new NpcHeadIconNameQuery((int)npc));

    // Excludes figures seen from behind, whose names end with _B, and the volunteer who looks for homes for pets.
    static bool IsNeighbour(string name) =>
        name.StartsWith("Npc_", StringComparison.Ordinal) && !name.EndsWith("_B", StringComparison.Ordinal)
        && name != nameof(GameCharacterName.Npc_PetVolunteer);
}
