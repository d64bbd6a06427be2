using Casolet.Progression;

namespace Casolet.Characters;

/// <summary>Changes a character's state. Ignored if no <see cref="CharacterStartStateCommand"/> was sent for this character before.</summary>
public sealed class CharacterChangeStateCommand(CharacterFsmType characterFsmType, GameCharacterName characterName, CharacterState state) : Command
{
    protected override void OnExecute()
    {
        if (this.GetSystem<CharacterFsmSystem>().GetCharacterState(characterFsmType, characterName) is { } character)
            character.Fsm.Change(state);
        else
            this.LogError($"mCharacterFsmType:{characterFsmType},mCharacterName:{characterName}");
    }
}

/// <summary>Starts a character's state machine. Sent when the character has appeared in the scene.</summary>
public sealed class CharacterStartStateCommand(CharacterFsmType characterFsmType, GameCharacterName characterName, CharacterState state) : Command
{
    protected override void OnExecute() => this.GetSystem<CharacterFsmSystem>().GetCharacterState(characterFsmType, characterName)?.Fsm.Start(state);
}

/// <summary>Stops a character's state machine. Sent when the character is removed from the scene.</summary>
public sealed class CharacterFsmStateClearCommand(CharacterFsmType characterFsmType, GameCharacterName characterName) : Command
{
    protected override void OnExecute()
    {
        if (this.GetSystem<CharacterFsmSystem>().GetCharacterState(characterFsmType, characterName) is { } character)
            character.Fsm.Clear();
        else
            this.LogError($"mCharacterFsmType:{characterFsmType},mCharacterName:{characterName}");
    }
}

/// <summary>Restarts the timer of a character's current state. Sent when the player has touched the character.</summary>
public sealed class CharacterMainSceneAdvanceTimeResetCommand(GameCharacterName characterName) : Command
{
    protected override void OnExecute() =>
        this.GetSystem<CharacterFsmSystem>().MainSceneCharacterTimeStampDic.GetValueOrDefault(characterName)?.Reset();
}

/// <summary>Puts a character into a new random state. The player's character and the partner don't get the same state.</summary>
public sealed class CharacterRandomStateOnGroundCommand(CharacterFsmType characterFsmType, GameCharacterName characterName) : Command
{
    protected override void OnExecute()
    {
        var all = this.GetSystem<CharacterFsmSystem>();
        if (all.GetCharacterState(characterFsmType, characterName) is not { } character)
            return;
        var possible = character.GetCharacterStatesOnGround();
        possible.Remove(character.Fsm.Current);
        possible.Remove(CharacterState.Idle);
        possible.Remove(character.LastCharacterStatesOnGround);
        if (!this.GetSystem<GuideSystem>().IsFinishedMainSceneToCasoletGuide())
            possible.Remove(CharacterState.Walk);
        if (Other(characterName) is { } other && all.GetCharacterState(characterFsmType, other) is { } companion)
            possible.Remove(companion.Fsm.Current);
        if (possible.Count == 0)
            return;
        var next = character.LastCharacterStatesOnGround = possible[Random.Shared.Next(possible.Count)];
        this.SendCommand(new CharacterChangeStateCommand(characterFsmType, characterName, next));
    }

    static GameCharacterName? Other(GameCharacterName name) => name switch
    {
        GameCharacterName.Main => GameCharacterName.Follower,
        GameCharacterName.Follower => GameCharacterName.Main,
        _ => null,
    };
}

public sealed class CharacterSitCommand(GameCharacterName characterName, int itemKey) : Command
{
    protected override void OnExecute() => this.SendEvent(new CharacterSitEvent(characterName, itemKey));
}

public sealed class CharacterSleepCommand(GameCharacterName characterName, int itemKey) : Command
{
    protected override void OnExecute() => this.SendEvent(new CharacterSleepEvent(characterName, itemKey));
}

/// <summary>Notifies a character of the rotation of the furniture that it sits or lies on.</summary>
public sealed class CharacterDegreeChangedCommand(
    GameCharacterName characterName, Degree degree, bool isBackSpriteDiffWithFrontSprite, CharacterOnSomethingType characterOnSomethingType) : Command
{
    protected override void OnExecute() =>
        this.SendEvent(new CharacterDegreeChangedEvent(characterName, degree, isBackSpriteDiffWithFrontSprite, characterOnSomethingType));
}
