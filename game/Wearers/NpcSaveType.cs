namespace Casolet.Wearers;

/// <summary>
/// Identifies the saved skin of a character. People have one skin for the front view (Head) and one for the back view (Back). The names are also
/// file names, so they must not change. The value of a pet is that in <see cref="GameCharacterName"/> plus 3.
/// </summary>
public enum NpcSaveType
{
    PlayerHead = 0,
    PartnerHead = 1,
    PlayerBack = 2,
    PartnerBack = 3,
    OtherPerson = 4,
    Pet_Coffee_Capybara = 5,
    Pet_Divin_Cat = 6,
    Pet_Pink_Poodle = 7,
    Pet_Garden_Rabbit01 = 8,
    Pet_Task_Rabbit02 = 9,
    Pet_Task_Pig = 10,
    Pet_Free_Dog = 11,
    Pet_Task_Labrador = 12,
    Pet_Garden_GingeCat = 13,
    Pet_Winter_Alaska = 14,
    Pet_DarkRose_SiameseKitten = 15,
    Pet_Task_Dalmatian = 16,
    Pet_Task_Dachshund = 17,
    SpecialPackNpc = 18,
}
