namespace Casolet.Characters;

public enum CharacterOnSomethingType { Bed, Chair }

public enum CharacterFsmType { Room, RandomEvent }

public readonly record struct CharacterChangeStateEvent(GameCharacterName CharacterName, CharacterFsmType CharacterFsmType);

public readonly record struct CharacterDegreeChangedEvent(
    GameCharacterName CharacterName, Degree Degree, bool IsBackSpriteDiffWithFrontSprite, CharacterOnSomethingType CharacterOnSomethingType);

public readonly record struct CharacterSitEvent(GameCharacterName CharacterName, int ItemKey);

public readonly record struct CharacterSleepEvent(GameCharacterName CharacterName, int ItemKey);

public readonly record struct CharacterStopWalkEvent(GameCharacterName CharacterName);

/// <summary>Raised when the dialogue reaches its next step, such as a line of text or a choice.</summary>
public readonly record struct DialogueContentChangeEvent(BaseDialogueNode CurrentDialogueNode);

/// <summary>Raised when a dialogue ends. Contains the last step of the dialogue.</summary>
public readonly record struct DialogueContentEndEvent(BaseDialogueNode CurrentDialogueEvent);

/// <summary>Raised for each visitor that appears on the main page.</summary>
public readonly record struct MainSceneRandomEventCreateEvent(RandomEventData RandomEventData);

public readonly record struct MainSceneRandomEventPetUnlockEvent(GameCharacterName CharacterName);

public readonly record struct RandomEventFinishedEvent(string SelectedTask);

/// <summary>Makes the visitor with this id fade out.</summary>
public readonly record struct RandomEventRemoveEvent(int EventId);

public readonly record struct RandomEventIconVisibleEvent(GameCharacterName GameCharacterName, bool Visible);

public sealed class RandomEventFinishedCommand(string selectedTask) : Command
{
    protected override void OnExecute() => this.SendEvent(new RandomEventFinishedEvent(selectedTask));
}

public sealed class RandomEventIconVisibleCommand(GameCharacterName characterName, bool visible) : Command
{
    protected override void OnExecute() => this.SendEvent(new RandomEventIconVisibleEvent(characterName, visible));
}
