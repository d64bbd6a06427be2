using Casolet.Engine;

namespace Casolet.Rooms;

/// <summary>Somebody sits or lies on a thing of that tab now.</summary>
public readonly record struct CharacterCollider2DRefreshEvent(GameCharacterName CharacterName, string BelongTab);

public sealed class CharacterCollider2DRefreshCommand(GameCharacterName characterName, string belongTab) : Command
{
    protected override void OnExecute() => this.SendEvent(new CharacterCollider2DRefreshEvent(characterName, belongTab));
}
