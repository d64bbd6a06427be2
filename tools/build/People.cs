using System.Text;

namespace Casolet.Build;

/// <summary>What people and pets are for the game beside their figures: somebody at home, in the garden, in a talk, and the cells they stand on.</summary>
static class People
{
    const string Volunteer = "Npc_PetVolunteer";

    public static IEnumerable<Product> Make()
    {
        foreach (var figure in Content.People.FigureList.All.Select(static figure => figure.Name).Where(static name => !name.EndsWith("_B", StringComparison.Ordinal)))
        {
            var isPet = figure.StartsWith("Pet_", StringComparison.Ordinal);
            yield return Template($"DialogueNpc/{figure}", $"{figure} = Blueprints/People/Speaker figure={Bones(figure)}");
            if (!figure.StartsWith("Npc_", StringComparison.Ordinal))
            {
                yield return Template($"Casolet/{figure}", isPet ? Resident(figure, "PetCharacterController", "size=.3 held=.9 shadow=1 outline=[-.4,0 .4,0 .45,.5 .35,.95 -.35,.95 -.45,.5]") : Resident(figure, "MainCharacterController", ""));
                yield return new("things", $"IsoAssets/{figure}.asset", Encoding.UTF8.GetBytes(Cells(isPet)));
            }
            if (isPet)
                yield return Template($"MainNpc/{figure}", PetForAdoption(figure));
            else if (figure.StartsWith("Npc_", StringComparison.Ordinal) && figure != Volunteer)
                yield return Template($"MainNpc/{figure}", $"{figure} = Blueprints/People/Visitor {Sides(figure)}\n"
                    + $"  + RandomEventCharacterController CharacterName={figure} front=Front back=Back mTalkIcon=Talk mBubbleIcon=Bubble mMatchTaskGuidePosition=Guide\n");
        }
    }

    static string Resident(string figure, string controller, string more) =>
        $"{figure} = Blueprints/People/Resident {Sides(figure)} {more}\n  + {controller} front=Front back=Back lying=Lying\n";

    static string PetForAdoption(string pet) => $"""
        {pet}
          + RandomEventCharacterController CharacterName={pet} front=Pet/Front back=Pet/Back mBubbleIcon=Pet/Bubble mTalkIcon=Pet/Talk
          + MainSceneRandomEventPetController mPet=Pet mPetName={pet} mBubbleIcon=Pet/Bubble mTalkIcon=Pet/Talk
          Pet = Blueprints/People/Visitor {Sides(pet)} size=.3 head=0,1.25
          Volunteer = Blueprints/People/Visitor {Sides(Volunteer)} at=-.9,.2
            + PetVolunteerCharacterController CharacterName={Volunteer} front=Front back=Back mBubbleIcon=Bubble mTalkIcon=Talk

        """;

    // Cells from left to right and from back to front, and of height: whoever stands behind a table is hidden by it up to there.
    static string Cells(bool isPet)
    {
        var (size, middle) = isPet ? ("8,9,17", .23f) : ("8,8,32", .215f);
        var text = new StringBuilder("IsoObjectAsset {\n");
        foreach (var turn in (string[])["zeroDegree", "ninetyDegree", "oneEightyDegree", "twoSeventyDegree"])
            text.Append(FormattableString.Invariant($"  {turn}={{ size={size} localBottom=0,{-middle} }}\n"));
        return text.Append("}\n").ToString();
    }

    static string Sides(string figure) => $"front={Bones(figure)} back={Bones(figure + "_B")}";

    static string Bones(string figure) => $"Boneweave/{figure}/{figure}.skeleton";

    static Product Template(string name, string text) => new("blueprints", $"Blueprints/{name}.blueprint", Encoding.UTF8.GetBytes(text));
}
