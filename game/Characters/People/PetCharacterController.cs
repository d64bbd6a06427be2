using Casolet.Progression;

namespace Casolet.Characters;

/// <summary>Controls a pet on the main page. Pets don't walk, but the player can drag them onto furniture.</summary>
public sealed class PetCharacterController : ResidentController
{
    protected override string? DialogueKey => CharacterName switch
    {
        GameCharacterName.Pet_Coffee_Capybara or GameCharacterName.Pet_Garden_Rabbit01 or GameCharacterName.Pet_Task_Rabbit02 =>
            "Main_Pet_Talk_Group001_001",
        GameCharacterName.Pet_Task_Pig => "Main_Pet_Talk_Group002_001",
        GameCharacterName.Pet_Divin_Cat or GameCharacterName.Pet_Garden_GingeCat or GameCharacterName.Pet_DarkRose_SiameseKitten =>
            "Main_Pet_Talk_Group004_001",
        _ => "Main_Pet_Talk_Group003_001",
    };

    protected override void RegisterStates(Action<CharacterState, Action> onEnter)
    {
        foreach (var (state, motion) in ((CharacterState, string)[])[
            (CharacterState.Idle, "ani_Stand_Idle"), (CharacterState.Dragged, "ani_Drag"), (CharacterState.Happy, "ani_Stand_Happy"),
            (CharacterState.Sitting, "ani_Sit_Play"), (CharacterState.Show001, "ani_Stand_Show001"), (CharacterState.Show002, "ani_Stand_Show002")])
            onEnter(state, () => PlayAnimation(NpcState.Stand_F, motion));
        onEnter(CharacterState.Sleeping, () => PlayAnimation(NpcState.Sleep, "ani_Sit_Sleep"));
    }

    protected override CharacterState GetSeatState(string? belongTab) =>
        belongTab is "Sofa" or "Chair" or "Stool" ? CharacterState.Sitting : CharacterState.Sleeping;

    // For pets, not only the end of a drag is reported to analytics, but also its start.
    protected override void OnBeginDrag()
    {
        Report(CharacterAction.Interact, InteractType.Drag);
        base.OnBeginDrag();
    }

    protected override void Talk(string groupKey)
    {
        Report(CharacterAction.Interact, InteractType.Click);
        this.SendCommand(new DailyTaskCommand(TaskType.ResidentDialogue));
        this.SendCommand(new DialoguePetShowCommand(groupKey, CharacterName));
    }
}
