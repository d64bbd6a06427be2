namespace Casolet.Content.People;

/// <summary>Gestures for single lines of dialogues. Most lines need no entry here: their speakers just talk ("ani_Stand_Show").</summary>
static class Gestures
{
    // Names of animations without "ani_Stand_", and the lines in which they are played, by their keys in the table Locale without "Talk_".
    static readonly (string Gesture, string Lines)[] gestures =
    [
        // Laughs or is touched, with a hand on the heart.
        ("Laugh", """
            PartnerStand_3_1 PartnerStand_6_1 PartnerBath_1_1 PartnerSit_1_1 PetCalm_3_2 PetPig_1_2 PetPig_3_2 PetDog_1_2 PetCat_3_2
            Eleanor_Hello_2 Eleanor_Hello4_1 Eleanor_Story2_3
            Theo_Hello2_2 Theo_Hello4_2 Theo_Story_2 Theo_Story4_3 Theo_After1_1
            Daisy_Hello2_2 Daisy_Hello3_1 Daisy_Story2_3 Daisy_Story3_2
            Claire_Hello4_2 Claire_Story3_3
            DarkMoon_Hello2_2 DarkMoon_Story2_1
            Skyler_Hello3_2 Skyler_Story_3 Skyler_Story4_2
            Vivia_Hello_1 Vivia_Story3_2
            Tinker_Hello_2 Tinker_Hello2_2 Tinker_Story3_3 Tinker_After2_1 Tinker_Wish2_1
            Naomi_Hello_2 Naomi_Story_2 Naomi_Story2_2 Naomi_After1_1
            Lain_Hello_2 Lain_Story_3 Lain_Story3_2 Lain_Story4_3 Lain_After1_1
            Cocoa_Hello2_2 Cocoa_Hello4_2 Cocoa_Story4_3 Cocoa_After1_1
            Thalia_Hello_1 Thalia_Hello3_2 Thalia_Story3_3
            Offer_Pet_Task_Dachshund_1 Offer_After_1
            """),
        // Wonders or guesses, with a hand at the chin.
        ("Think", """
            Idle_1_1 Idle_2_1 Sigh_1_1 Sigh_3_1 Sit_2_1 Sit_3_2 Book_3_1 PartnerStand_4_1 PartnerBath_3_1
            Eleanor_Story_4 Eleanor_Story2_4 Eleanor_Story3_1 Eleanor_Story4_4
            Theo_Story2_4
            Daisy_Story2_4
            Claire_Hello_1 Claire_Hello3_2 Claire_Story_1 Claire_Story_4 Claire_Story2_4 Claire_Story4_2
            DarkMoon_Hello2_1 DarkMoon_Story_4 DarkMoon_Story2_3 DarkMoon_Story3_4 DarkMoon_Story4_1 DarkMoon_Wish2_1
            Skyler_Hello_2 Skyler_Hello2_2 Skyler_Story_4 Skyler_After2_1 Skyler_Wish2_1
            Vivia_Story2_1
            Tinker_Story2_4 Tinker_Story4_4
            Naomi_Hello4_2 Naomi_Story_4 Naomi_Story3_2 Naomi_After2_1 Naomi_Wish1_1
            Lain_Hello_1 Lain_Story3_4 Lain_Story4_4
            Cocoa_Hello2_1 Cocoa_Story_2 Cocoa_Story2_4
            Thalia_Hello4_2 Thalia_Story_3 Thalia_Story_4 Thalia_Story2_4 Thalia_Story4_4
            """),
        // Jumps for joy.
        ("Happy", "DarkMoon_Story_1 Skyler_Hello_1 Skyler_Story3_1 Vivia_Story3_1 Naomi_Story2_1 Lain_Story2_1"),
        // Raises a hand to answer. Only the player and her partner have this animation and the next one.
        ("Task", """
            Eleanor_Story3_4 Theo_Story_4 Theo_Story3_4 Daisy_Story_4 DarkMoon_Story2_4 DarkMoon_Story4_4 Skyler_Story3_4 Vivia_Story_4 Tinker_Story_4
            Naomi_Hello3_2 Naomi_Story2_4 Naomi_Story3_4 Naomi_Story4_4 Lain_Story_4 Cocoa_Story3_4
            """),
        ("Sing", "Vivia_Hello2_2 Vivia_Story2_4"),
        // Talks in her sleep.
        ("Idle", "Sleep_1_1 Sleep_2_1 PartnerSleep_2_1"),
        // A pet hops.
        ("Show002", "PetPig_2_1 PetDog_1_1 PetDog_2_1"),
        ("Eat", "PetCalm_3_1"),
    ];

    /// <summary>The animations of these lines, by the keys of their texts.</summary>
    public static readonly IReadOnlyDictionary<string, string> Animations = (
        from one in gestures
        from line in one.Lines.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries)
        select (Text: $"Talk_{line}", Animation: $"ani_Stand_{one.Gesture}")).ToDictionary();
}
