namespace Casolet.Rooms;

/// <summary>Raised when the player has put a character on a seat.</summary>
public readonly record struct CharacterCollider2DRefreshEvent(GameCharacterName CharacterName, string BelongTab);

public sealed class CharacterCollider2DRefreshCommand(GameCharacterName characterName, string belongTab) : Command
{
    protected override void OnExecute() => this.SendEvent(new CharacterCollider2DRefreshEvent(characterName, belongTab));
}
