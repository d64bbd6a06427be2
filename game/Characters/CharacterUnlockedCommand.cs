using Casolet.State;

namespace Casolet.Characters;

/// <summary>Unlocks a character, which then lives in the player's home.</summary>
public sealed class CharacterUnlockedCommand(GameCharacterName characterName) : Command
{
    protected override void OnExecute()
    {
        var owned = this.GetModel<UnlockedItemModel>();
        if (owned.UnlockedGameCharacters.Contains(characterName))
            return;
        owned.UnlockedGameCharacters.Add(characterName);
        owned.Save();
    }
}
