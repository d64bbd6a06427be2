using System.Text;

namespace Casolet.Content.People;

/// <summary>
/// Generates the game's data tables of dialogues, and of the visitors who start them. The lines of a dialogue are texts in the table Locale. Their
/// keys end in consecutive numbers, as in "Talk_Theo_Story_1". Keys that end in "_A" and "_B" are answers between which the player can choose.
/// </summary>
/// <param name="texts">The keys of all texts in the table Locale.</param>
public sealed class Talks(IReadOnlySet<string> texts)
{
    const string Player = "MainPlayerName, Blueprints/DialogueNpc/Main.blueprint, 1.47", NoCharacter = ", , 1.47";
    const string Gift = "random_event_gift", Pet = "random_event_getpet", TaskEventKey = "random_event_task", Nothing = "random_event_later";

    // Ids of the places on the main page that always have a visitor.
    static readonly string[] special = ["101", "102", "103", "107"];
    const string VisitorSpotIds = "104; 105; 106", VisitorRouteIds = "109; 110", PetSpotId = "112";

    static readonly string[] neighbours =
        ["Eleanor", "Theo", "Daisy", "Claire", "DarkMoon", "Skyler", "Vivia", "Tinker", "Naomi", "Lain", "Cocoa", "Thalia"];

    /// <summary>Pets that the player can adopt, in the order in which they are offered.</summary>
    static readonly string[] petsForAdoption =
        ["Pet_Free_Dog", "Pet_Task_Rabbit02", "Pet_Task_Pig", "Pet_Task_Labrador", "Pet_Task_Dalmatian", "Pet_Task_Dachshund"];

    static readonly string[] otherPetNames =
    [
        "Pet_Coffee_Capybara", "Pet_Divin_Cat", "Pet_Pink_Poodle", "Pet_Garden_Rabbit01",
        "Pet_Garden_GingeCat", "Pet_Winter_Alaska", "Pet_DarkRose_SiameseKitten",
    ];

    /// <summary>The dialogues that start when the player taps a person or a pet at home.</summary>
    static readonly (string Situation, string Subject)[] homeSituations =
    [
        ("Main_Role_Stand_Idle", "Idle"), ("Main_Role_Stand_Walk", "Walk"), ("Main_Role_Stand_Sing", "Sing"), ("Main_Role_Stand_Happy", "Happy"),
        ("Main_Role_Stand_Dance", "Dance"), ("Main_Role_Stand_Sign", "Sigh"), ("Main_Role_Stand_Sweety", "Sweety"), ("Main_Role_Stand_Task", "Task"),
        ("Main_Role_Bed_Sleep", "Sleep"), ("Main_Role_Shower", "Bath"),
        ("Main_Role_Sit_Play", "Play"), ("Main_Role_Sit_Idle", "Sit"), ("Main_Role_Sit_Book", "Book"),
        ("Main_RoleB_Stand", "PartnerStand"), ("Main_RoleB_Bed_Sleep", "PartnerSleep"),
        ("Main_RoleB_Shower", "PartnerBath"), ("Main_RoleB_Sit", "PartnerSit"),
        ("Main_Pet_Talk_Group001_001", "PetCalm"), ("Main_Pet_Talk_Group002_001", "PetPig"),
        ("Main_Pet_Talk_Group003_001", "PetDog"), ("Main_Pet_Talk_Group004_001", "PetCat"),
    ];

    /// <summary>Subjects whose dialogues use the animation with the same name instead of a speaker's usual gestures.</summary>
    static readonly string[] activities = ["Sing", "Happy", "Dance", "Sweety", "Task"];

    readonly StringBuilder situations = new("key, GroupId, IsRandom\n");
    readonly StringBuilder groups = new(
        "key, StartContentId, LeftCharacterName, LeftCharacterBlueprint, LeftCharacterScale, RightCharacterName, RightCharacterBlueprint, RightCharacterScale\n");
    readonly StringBuilder contents = new("key, TextKey, AniName, NextContentId\n");
    readonly StringBuilder visits = new("key, Type, GroupId, ShortGroupId, IsRandom, NpcId, Order, IfPot, PositionID, WeightEvent\n");
    readonly StringBuilder visitors = new(
        "key, CharacterNameTextKey, CharacterName, SceneBlueprintPath, SceneCharacterScale, DialogueBlueprintPath, DialogueCharacterScale\n");

    /// <summary>Returns the names of the tables, and their content as CSV text.</summary>
    public IEnumerable<(string Table, string Rows)> Tables()
    {
        if (Gestures.Animations.Keys.FirstOrDefault(text => !texts.Contains(text)) is { } unknown)
            throw new InvalidDataException($"content/people/Gestures.cs: no text has the key {unknown}");
        foreach (var end in (string[])[Gift, Pet, TaskEventKey, Nothing])
            contents.Append($"{end}, , , \n");
        foreach (var (situation, subject) in homeSituations)
            AddSituationDialogues(situation, subject);
        foreach (var (number, name) in neighbours.Index())
            AddNeighbourDialogues($"{number + 1}", name);
        foreach (var (number, pet) in petsForAdoption.Index())
            AddPetForAdoption($"{neighbours.Length + number + 1}", pet, number + 1);
        foreach (var (number, pet) in otherPetNames.Index())
            AddVisitor($"{neighbours.Length + petsForAdoption.Length + number + 1}", pet, "");
        AddClosingDialogues();
        return
        [
            ("DialogueConfig", $"{situations}"), ("DialogueGroupsConfig", $"{groups}"), ("DialogueContentsConfig", $"{contents}"),
            ("EventConfig", $"{visits}"), ("EventCharacterConfig", $"{visitors}"),
        ];
    }

    void AddSituationDialogues(string situation, string subject)
    {
        var talks = FindDialogues(subject).ToArray();
        foreach (var talk in talks)
        {
            // For dialogues with pets, the right side stays empty, because the game adds the tapped pet.
            var (left, right) = subject.StartsWith("Pet", StringComparison.Ordinal) ? (Player, NoCharacter)
                : subject.StartsWith("Partner", StringComparison.Ordinal) ? (NoCharacter, FormatCharacterColumns("Follower"))
                : Has($"{talk}_2") ? (Player, FormatCharacterColumns("Follower")) : (Player, NoCharacter);
            AddGroup(talk, left, right);
            AddLines(talk, "", activities.Contains(subject) ? $"ani_Stand_{subject}" : "ani_Stand_Show");
        }
        situations.Append($"{situation}, {string.Join("; ", talks)}, yes\n");
    }

    void AddNeighbourDialogues(string key, string name)
    {
        var figure = $"Npc_{name}";
        AddVisitor(key, figure, $"Blueprints/MainNpc/{figure}.blueprint");
        string[] greetings = [$"{name}_Hello", $"{name}_Hello2", $"{name}_Hello3", $"{name}_Hello4"];
        foreach (var talk in (string[])[.. greetings, $"{name}_After1", $"{name}_After2"])
        {
            AddGroup(talk, Player, FormatCharacterColumns(figure));
            AddLines(talk, "");
        }
        string[] stories = ["", "2", "3", "4"];
        foreach (var number in stories)
        {
            var (story, retold) = ($"{name}_Story{number}", $"{name}_Retold{number}");
            AddGroup(story, Player, FormatCharacterColumns(figure));
            AddLines(story, Gift);
            AddGroup(retold, Player, FormatCharacterColumns(figure));
            AddStoryWithoutGift(retold, story, $"Talk_Laugh{number}");
        }
        foreach (var request in (string[])[$"{name}_Wish1", $"{name}_Wish2"])
        {
            AddGroup(request, NoCharacter, NoCharacter);
            AddYesNoDialogue(request, "Wish_Go", TaskEventKey, "Wish_Later");
        }
        // Add the visits with requests for help first, because the tutorial uses the first row of the table.
        foreach (var (place, places) in ((string, string)[])[("Special", string.Join("; ", special)), ("Spot", VisitorSpotIds)])
            visits.Append($"{name}_Wish_{place}, 2, {name}_Wish1; {name}_Wish2, {name}_After1; {name}_After2, yes, {key}, 0, yes, {places}, 10\n");
        // Use each greeting at only one of the special places. Otherwise, visitors there would rarely ask for help.
        foreach (var (number, (greeting, specialPlace)) in greetings.Zip(special).Index())
        {
            (string, string, string)[] kinds = [("Special", specialPlace, "yes"), ("Spot", VisitorSpotIds, "yes"), ("Route", VisitorRouteIds, "no")];
            foreach (var (kind, (place, places, stays)) in kinds.Index())
            {
                var talks = $"{greeting}; {name}_After1; {name}_After2";
                visits.Append($"{greeting}_{place}, 0, {talks}, , no, {key}, 0, {stays}, {places}, 10\n");
                // In this visit, the neighbour tells a story and gives the player a gift. If no gifts are left, the game uses the short dialogues,
                // which begin with the same story.
                var story = stories[(number + kind) % stories.Length];
                visits.Append(
                    $"{greeting}_Story_{place}, 1, {name}_Story{story}, {name}_Retold{story}; {talks}, no, {key}, 0, {stays}, {places}, 10\n");
            }
        }
    }

    void AddPetForAdoption(string key, string pet, int order)
    {
        AddVisitor(key, pet, $"Blueprints/MainNpc/{pet}.blueprint");
        var offer = $"Offer_{pet}";
        AddGroup(offer, NoCharacter, FormatCharacterColumns("Npc_PetVolunteer"));
        AddYesNoDialogue(offer, "Offer_Take", Pet, "Offer_Later");
        visits.Append($"{offer}, 3, {offer}, Offer_After, no, {key}, {order}, yes, {PetSpotId}, 10\n");
    }

    // Adds what characters say at the end of a visit, or after the player has furnished their room.
    void AddClosingDialogues()
    {
        AddGroup("Offer_After", NoCharacter, FormatCharacterColumns("Npc_PetVolunteer"));
        AddLines("Offer_After", "");
        foreach (var (group, talk) in Enumerable.Range(1, 4).Select(static number => ($"Match_Task_End00{number}", $"Thanks_Special{number}"))
            .Concat(Enumerable.Range(1, 3).Select(static number => ($"Match_Task_EndNormal00{number}", $"Thanks{number}"))))
        {
            AddGroup(group, NoCharacter, NoCharacter, talk);
            AddLines(talk, "");
        }
    }

    void AddVisitor(string key, string name, string template) =>
        visitors.Append($"{key}, {name}, {name}, {template}, 1, Blueprints/DialogueNpc/{name}.blueprint, 1.47\n");

    void AddGroup(string name, string left, string right, string? talk = null) => groups.Append($"{name}, Talk_{talk ?? name}_1, {left}, {right}\n");

    /// <summary>Adds the lines of a dialogue. If the player can choose between two answers, both lead to the last line.</summary>
    /// <param name="end">The key of the event after the last line, such as a gift. Empty if the dialogue just ends.</param>
    void AddLines(string talk, string end, string motion = "ani_Stand_Show")
    {
        var count = CountLines(talk);
        var chooses = Has($"{talk}_A");
        for (var line = 1; line <= count; line++)
        {
            var next = line == count ? end : chooses && line == count - 1 ? $"branch_{talk}" : $"Talk_{talk}_{line + 1}";
            AddLine($"Talk_{talk}_{line}", next, line == count && end == Gift ? "ani_Stand_Bring" : motion);
        }
        if (chooses)
            AddChoice(talk, ($"Talk_{talk}_A", $"Talk_{talk}_{count}"), ($"Talk_{talk}_B", $"Talk_{talk}_{count}"));
    }

    /// <summary>Adds a copy of a story without its last line, which announces a gift. The neighbour laughs at the player's answer instead.</summary>
    /// <param name="laugh">Key of the text that replaces the last line.</param>
    void AddStoryWithoutGift(string name, string story, string laugh)
    {
        var last = CountLines(story);
        for (var line = 1; line < last; line++)
            AddLine($"Talk_{name}_{line}", line == last - 1 ? $"branch_{name}" : $"Talk_{name}_{line + 1}", "ani_Stand_Show", $"Talk_{story}_{line}");
        AddChoice(name, ($"Talk_{story}_A", $"Talk_{name}_{last}"), ($"Talk_{story}_B", $"Talk_{name}_{last}"));
        AddLine($"Talk_{name}_{last}", "", "ani_Stand_Laugh", laugh);
    }

    /// <summary>Adds a dialogue that ends with a yes-or-no question to the player.</summary>
    /// <param name="end">The name of the event that starts if the player answers yes.</param>
    void AddYesNoDialogue(string talk, string yes, string end, string no)
    {
        AddLine($"Talk_{talk}_1", $"Talk_{talk}_2", "ani_Stand_Show");
        AddLine($"Talk_{talk}_2", $"branch_{talk}", "ani_Stand_Show");
        AddChoice(talk, ($"Talk_{yes}", end), ($"Talk_{no}", Nothing));
    }

    void AddChoice(string talk, params (string Text, string Next)[] answers)
    {
        contents.Append($"branch_{talk}, , , {string.Join("; ", answers.Select((_, i) => $"button_event_{talk}_{i + 1}"))}\n");
        foreach (var (number, (text, next)) in answers.Index())
            contents.Append($"button_event_{talk}_{number + 1}, {text}, , {next}\n");
    }

    void AddLine(string key, string next, string motion, string? text = null) =>
        contents.Append($"{key}, {text ?? key}, {Gestures.Animations.GetValueOrDefault(text ?? key, motion)}, {next}\n");

    int CountLines(string talk)
    {
        var count = 1;
        while (Has($"{talk}_{count + 1}"))
            count++;
        return count;
    }

    IEnumerable<string> FindDialogues(string subject)
    {
        for (var number = 1; Has($"{subject}_{number}_1"); number++)
            yield return $"{subject}_{number}";
    }

    bool Has(string text) => texts.Contains($"Talk_{text}");

    static string FormatCharacterColumns(string name) => $"{name}, Blueprints/DialogueNpc/{name}.blueprint, 1.47";
}
