/*
 * Generates the text files that describe people, pets and the characters of dialogues, as
 * BuiltFile records in memory. Make passes character names from the game's own lists to helpers,
 * which compose an indented tree of objects and their components. MakeTemplate wraps such a text
 * as a blueprint, while character sizes go to a separate asset in another bundle. Skeleton paths
 * and outfit components come from shared formatters, so that a character's templates agree with
 * each other. Nothing is stored between calls.
 */
using System.Text;
using Casolet.Content.People;
using Casolet.Core;

namespace Casolet.Build;

/// <summary>Creates the template files from which the game creates people and pets.</summary>
static class CharacterTemplates
{
    /// <summary>
    /// Serves as both the skeleton name and the CharacterName of the volunteer in each pet's garden
    /// template, so the two can't diverge.
    /// </summary>
    const string Volunteer = nameof(GameCharacterName.Npc_PetVolunteer);

    /// <summary>
    /// This is an iterator, so texts are only created while the caller enumerates it, and again on
    /// each new enumeration.
    /// </summary>
    public static IEnumerable<BuiltFile> Make()
    {
        foreach (var product in MakePersonFiles(nameof(GameCharacterName.Main), "Player")
            .Concat(MakePersonFiles(nameof(GameCharacterName.Follower), "Partner")))
            yield return product;
        // The empty wearer selects the Host template without outfit components. MainSelf becomes a
        // Guest whose front wears the clothes of PlayerHead.
        foreach (var (name, wearer) in new[] { (GameCharacterName.Main, ""), (GameCharacterName.MainSelf, "PlayerHead") })
            foreach (var product in MakeVisitorFiles($"{name}{GameConst.VisitAssetSuffix}", wearer))
                yield return product;
        foreach (var pet in GameConst.PetList.Select(static pet => $"{pet}"))
            foreach (var product in MakePetFiles(pet))
                yield return product;
        foreach (var npc in GameConst.NpcList)
        {
            yield return MakeDialogueCharacter($"{npc}", $"{npc}");
            // The volunteer gets no garden template of its own, because MakePetFiles places it as
            // a child object beside each pet.
            if (npc != GameCharacterName.Npc_PetVolunteer)
                yield return MakeTemplate($"MainNpc/{npc}", $"{npc} = Blueprints/People/Visitor {FormatSkeletonPaths($"{npc}")}\n"
                    + $"  + RandomEventCharacterController CharacterName={npc} front=Front back=Back "
                    + "mTalkIcon=Talk mBubbleIcon=Bubble mMatchTaskGuidePosition=Guide\n");
        }
    }

    /// <summary>
    /// The wearer is a prefix: "Player" becomes PlayerHead for the front, lying and dialogue
    /// figures, and PlayerBack for the back. Both people share one dressable skeleton, so only the
    /// names and wearers distinguish their files.
    /// </summary>
    static IEnumerable<BuiltFile> MakePersonFiles(string name, string wearer) =>
    [
        MakeTemplate($"Casolet/{name}", $"{name} = Blueprints/People/Resident {FormatSkeletonPaths(FigureList.DressableFigureName)}\n"
            + "  + MainCharacterController front=Front back=Back lying=Lying\n  Scale\n"
            + FormatOutfitComponents("Front", wearer + "Head") + FormatOutfitComponents("Back", wearer + "Back")
            + FormatOutfitComponents("Lying", wearer + "Head")),
        MakeDialogueCharacter(name, FigureList.DressableFigureName, wearer + "Head"),
        MakeCharacterSizeAsset(name, "8,8,32", .215f),
    ];

    /// <summary>Creates the files of one character for visits to another player's home.</summary>
    static IEnumerable<BuiltFile> MakeVisitorFiles(string name, string wearer) =>
    [
        MakeTemplate($"Casolet/{name}", wearer.Length == 0
            ? $"{name} = Blueprints/People/Host\n"
            : $"{name} = Blueprints/People/Guest\n  Scale\n{FormatOutfitComponents("Front", wearer)}"),
        MakeCharacterSizeAsset(name, "8,8,32", .215f),
    ];

    /// <summary>
    /// A pet is its own wearer. Its back gets no outfit components, since Clothes creates no rear
    /// images for pet outfits.
    /// </summary>
    static IEnumerable<BuiltFile> MakePetFiles(string name) =>
    [
        MakeTemplate($"Casolet/{name}", $"{name} = Blueprints/People/Resident {FormatSkeletonPaths(name)} "
            + "size=.3 held=.9 shadow=1 outline=[-.4,0 .4,0 .45,.5 .35,.95 -.35,.95 -.45,.5]\n"
            + "  + PetCharacterController front=Front back=Back lying=Lying\n  Scale\n"
            + FormatOutfitComponents("Front", name) + FormatOutfitComponents("Lying", name)),
        MakeDialogueCharacter(name, name, name, size: "1.5"),
        MakeCharacterSizeAsset(name, "8,9,17", .23f),
        // In the garden, a pet is shown next to a volunteer, who is looking for a home for it.
        MakeTemplate($"MainNpc/{name}", $"""
            {name}
              + RandomEventCharacterController CharacterName={name} front=Pet/Front back=Pet/Back
              + MainSceneRandomEventPetController mPet=Pet mPetName={name} mBubbleIcon=Pet/Bubble mTalkIcon=Pet/Talk
              Pet = Blueprints/People/Visitor {FormatSkeletonPaths(name)} size=.3 head=0,1.25
              Volunteer = Blueprints/People/Visitor {FormatSkeletonPaths(Volunteer)} at=-.9,.2
                + PetVolunteerCharacterController CharacterName={Volunteer} front=Front back=Back mBubbleIcon=Bubble mTalkIcon=Talk

            """),
    ];

    static BuiltFile MakeDialogueCharacter(string name, string figure, string? wearer = null, string size = "1")
    {
        var text = $"{name} = Blueprints/People/Speaker figure={SkeletonPathOf(figure)} size={size}\n";
        // Without a wearer, as for NPCs, the figure keeps the look of its skeleton. The
        // indentation of 2 that remains makes Figure a child of the root line.
        if (wearer != null)
            text += $"""
                  Figure
                    + DressUpSkeletonGraphicDynamicAtlasLoader skeletonGraphic=Figure
                    + DressUpHeadController npcSaveType={wearer} skeletonGraphic=Figure skeletonGraphicDynamicAtlasLoader=Figure

                """;
        return MakeTemplate($"DialogueNpc/{name}", text);
    }

    /// <summary>
    /// The text keeps an indentation of 4, which nests the object under the Scale line with its 2.
    /// The blank line at the end supplies the final line break. Without it, the next block would
    /// continue on the same line.
    /// </summary>
    static string FormatOutfitComponents(string objectName, string wearer) => $"""
            {objectName}
              + DressUpSkeletonRendererDynamicAtlasLoader skeletonRenderer={objectName}
              + DressUpShowSceneController npcSaveType={wearer} skeletonRendererDynamicAtlasLoader={objectName}

        """;

    /// <summary>
    /// Creates the asset with a character's size in cells: width, depth and height. The game uses it to determine which furniture
    /// hides the character.
    /// </summary>
    static BuiltFile MakeCharacterSizeAsset(string name, string size, float middle)
    {
        var text = new StringBuilder("IsoObjectAsset {\n");
        // All four turns get the same values. Invariant formatting matters because commas separate
        // the numbers: .215 must give "0,-0.215", not "0,-0,215".
        foreach (var turn in (string[])["zeroDegree", "ninetyDegree", "oneEightyDegree", "twoSeventyDegree"])
            text.Append(FormattableString.Invariant($"  {turn}={{ size={size} localBottom=0,{-middle} }}\n"));
        return new("things", $"IsoAssets/{name}.asset", Encoding.UTF8.GetBytes(text.Append("}\n").ToString()));
    }

    /// <summary>
    /// The suffix changes both folder and file, so the back of Npc_PetVolunteer is
    /// Boneweave/Npc_PetVolunteer_B/Npc_PetVolunteer_B.skeleton.
    /// </summary>
    static string FormatSkeletonPaths(string figure) => $"front={SkeletonPathOf(figure)} back={SkeletonPathOf(figure + "_B")}";

    static string SkeletonPathOf(string figure) => $"Boneweave/{figure}/{figure}.skeleton";

    /// <summary>
    /// The name includes its subfolder and must be unique even without regard to case, because
    /// BuiltAssets keeps only the first file of each path.
    /// </summary>
    static BuiltFile MakeTemplate(string name, string text) => new("blueprints", $"Blueprints/{name}.blueprint", Encoding.UTF8.GetBytes(text));
}
