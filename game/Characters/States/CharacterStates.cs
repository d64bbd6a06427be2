using Casolet.Engine;

namespace Casolet.Characters;

/// <summary>What one character can do, and what it does now.</summary>
/// <param name="onGround">What it may begin by itself while it stands on the floor.</param>
public abstract class AbstractCharacterState(params CharacterState[] onGround)
{
    public StateMachine<CharacterState> Fsm { get; } = new();

    /// <summary>What it last began by itself.</summary>
    public CharacterState LastCharacterStatesOnGround { get; set; } = CharacterState.Idle;

    /// <summary>The caller may change the list.</summary>
    public List<CharacterState> GetCharacterStatesOnGround() => [.. onGround];
}

/// <summary>The player and the partner.</summary>
public sealed class MainCharacterState() : AbstractCharacterState(
    CharacterState.Idle, CharacterState.Walk, CharacterState.Singing, CharacterState.Happy, CharacterState.Dancing,
    CharacterState.Sweety, CharacterState.Task, CharacterState.Fashion, CharacterState.Loading);

public sealed class PetCharacterState() : AbstractCharacterState(
    CharacterState.Idle, CharacterState.Happy, CharacterState.Show001, CharacterState.Show002);

public sealed class PetVolunteerCharacterState() : AbstractCharacterState(CharacterState.Idle, CharacterState.Show);

/// <summary>Visitors, and the pets that they bring.</summary>
public sealed class RandomEventCharacterState() : AbstractCharacterState(CharacterState.Idle, CharacterState.Show, CharacterState.Walk);
