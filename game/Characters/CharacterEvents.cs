using Casolet.Engine;

namespace Casolet.Characters;

public enum CharacterOnSomethingType { Bed, Chair }

public enum CharacterFsmType { Room, RandomEvent }

public readonly record struct CharacterChangeStateEvent(GameCharacterName CharacterName, CharacterFsmType CharacterFsmType);

public readonly record struct CharacterDegreeChangedEvent(
    GameCharacterName CharacterName, Degree Degree, bool IsBackSpriteDiffWithFrontSprite, CharacterOnSomethingType CharacterOnSomethingType);

public readonly record struct CharacterSitEvent(GameCharacterName CharacterName, int ItemKey);

public readonly record struct CharacterSleepEvent(GameCharacterName CharacterName, int ItemKey);

/// <summary>Whoever walks about stops where they are.</summary>
public readonly record struct CharacterStopWalkEvent(GameCharacterName CharacterName);

/// <summary>The dialogue has come to this node.</summary>
public readonly record struct DialogueContentChangeEvent(BaseDialogueNode CurrentDialogueNode);

/// <summary>The dialogue has ended with this node.</summary>
public readonly record struct DialogueContentEndEvent(BaseDialogueNode CurrentDialogueEvent);

/// <summary>Somebody comes to visit.</summary>
public readonly record struct MainSceneRandomEventCreateEvent(RandomEventData RandomEventData);

public readonly record struct MainSceneRandomEventPetUnlockEvent(GameCharacterName CharacterName);

public readonly record struct RandomEventFinishedEvent(string SelectedTask);

/// <summary>A visit is over: its visitor fades away.</summary>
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
