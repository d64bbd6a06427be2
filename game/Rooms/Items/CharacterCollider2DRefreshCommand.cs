using Casolet.Engine;

namespace Casolet.Rooms;

/// <summary>Raised when a character has sat or lain down on an item. Contains the item's sub-tab in the catalogue.</summary>
public readonly record struct CharacterCollider2DRefreshEvent(GameCharacterName CharacterName, string BelongTab);

public sealed class CharacterCollider2DRefreshCommand(GameCharacterName characterName, string belongTab) : Command
{
    protected override void OnExecute() => this.SendEvent(new CharacterCollider2DRefreshEvent(characterName, belongTab));
}
