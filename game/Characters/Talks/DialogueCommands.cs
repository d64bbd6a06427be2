using Casolet.Progression;
using Casolet.Ui;

namespace Casolet.Characters;

public sealed class DialogueNextContentCommand : Command
{
    protected override void OnExecute() => this.GetSystem<DialogueSystem>().Next();
}

public sealed class DialogueLastContentCommand : Command
{
    protected override void OnExecute() => this.GetSystem<DialogueSystem>().LastContent();
}

/// <summary>Opens a dialogue with one or both of the player's characters.</summary>
/// <param name="lastSpeaker">The side that counts as the last speaker. The other side speaks first.</param>
public sealed class DialogueShowCommand(string groupKey, DialoguePositionType lastSpeaker = DialoguePositionType.Left) : Command
{
    protected override void OnExecute()
    {
        if (this.GetSystem<DialogueSystem>().Initialize(groupKey, isImmediatelyShow: false, (int)lastSpeaker))
            PopupFactory.CreateAndPopup<PopupDialogue>();
    }
}

public sealed class DialoguePetShowCommand(string groupKey, GameCharacterName petName) : Command
{
    protected override void OnExecute()
    {
        var talks = this.GetSystem<DialogueSystem>();
        if (!talks.Initialize(groupKey, isImmediatelyShow: false, (int)DialoguePositionType.Left)
            || this.GetModel<MainRunTimeModel>().MainEventCharacterConfigs.Find(row => row.CharacterName == $"{petName}") is not { } pet)
            return;
        talks.SetCustomNpcData(pet.DialogueBlueprintPath, 1, pet.CharacterNameTextKey);
        PopupFactory.CreateAndPopup<PopupDialogue>();
    }
}

/// <summary>Opens the dialogue of a visitor.</summary>
/// <param name="isNewGuide">Whether the tutorial guides the player through the dialogue.</param>
public sealed class DialogueCustomShowCommand(RandomEventData randomEventData, bool isNewGuide) : Command
{
    protected override void OnExecute()
    {
        var (visits, talks, owned) =
            (this.GetSystem<MainRandomEventSystem>(), this.GetSystem<DialogueSystem>(), this.GetSystem<UnlockedItemSystem>());
        visits.SetEventOpenDialogueState(randomEventData.EventId, true);
        visits.CurrentSelectedEvent = randomEventData;
        var petIsFree = randomEventData.IsPetDialogue()
            && Enum.TryParse<GameCharacterName>(randomEventData.CharacterName, out var pet) && !owned.IsUnlockedCharacter(pet);
        var group = randomEventData.GetShortGroupId();
        var isShort = randomEventData.IsFinishedLongContent && group.Length > 0;
        this.Report(new InteractBvEvent(
            Behavior: CharacterAction.Interact,
            CharacterName: randomEventData.CharacterName,
            InteractId: $"{(int)visits.GetInteractType(randomEventData)}"));
        var isImmediatelyShow = isShort && randomEventData.IsPetDialogue() ? petIsFree : randomEventData.IsShowContentEnded;
        if (!talks.Initialize(isShort ? group : randomEventData.GetGroupId(), isImmediatelyShow, (int)DialoguePositionType.Left))
            return;
        if (randomEventData.EventType == RandomEventType.Task)
            talks.SetCustomNpcData(randomEventData.DialogueBlueprintPath, randomEventData.DialogueSpeakerScale, randomEventData.CharacterName);
        var window = PopupFactory.Create<PopupDialogue>();
        if (randomEventData.EventType == RandomEventType.Task)
        {
            window.IsNewGuide = isNewGuide;
            window.ShowIcon("Atlas/Common/Common.dyn", "Icon_Common_Go");
        }
        if (petIsFree)
        {
            window.ShowIcon("Atlas/Common/Common.dyn", "Icon_Common_Pet");
            // The first pet is free. For every other pet, the player has to watch a video.
            if ($"{this.GetModel<MainRunTimeModel>().MainSceneGetPetList.FirstOrDefault()}" != randomEventData.CharacterName)
            {
                window.mRewardedVideoSource = (int)RewardedVideoSource.PetGet;
                window.ShowGetFreeIcon();
            }
            window.CreateGetPet($"Blueprints/DialogueNpc/{randomEventData.CharacterName}.blueprint");
        }
        window.Show(PopupFactory.OpenSound);
    }
}
