namespace Casolet.Characters;

/// <summary>The state machine of one character, and the states that it can enter on its own.</summary>
/// <param name="onGround">States that can be chosen at random while the character stands on the floor.</param>
public abstract class AbstractCharacterState(params CharacterState[] onGround)
{
    public StateMachine<CharacterState> Fsm { get; } = new();

    /// <summary>The state that was last chosen at random.</summary>
    public CharacterState LastCharacterStatesOnGround { get; set; } = CharacterState.Idle;

    /// <summary>Returns the states that can be chosen at random while the character stands on the floor. The caller may change the list.</summary>
    public List<CharacterState> GetCharacterStatesOnGround() => [.. onGround];
}

/// <summary>The state machine of one of the player's two characters.</summary>
public sealed class MainCharacterState() : AbstractCharacterState(
    CharacterState.Idle, CharacterState.Walk, CharacterState.Singing, CharacterState.Happy, CharacterState.Dancing,
    CharacterState.Sweety, CharacterState.Task, CharacterState.Fashion, CharacterState.Loading);

public sealed class PetCharacterState() : AbstractCharacterState(
    CharacterState.Idle, CharacterState.Happy, CharacterState.Show001, CharacterState.Show002);

public sealed class PetVolunteerCharacterState() : AbstractCharacterState(CharacterState.Idle, CharacterState.Show);

/// <summary>The state machine of a visitor, or of a pet that a visitor has brought.</summary>
public sealed class RandomEventCharacterState() : AbstractCharacterState(CharacterState.Idle, CharacterState.Show, CharacterState.Walk);
