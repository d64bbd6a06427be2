namespace Casolet.Characters;

/// <summary>Query for the name of the sprite that shows a neighbour's head. Empty for all other characters.</summary>
public sealed class NpcHeadIconNameQuery(int characterName) : Query<string>
{
    // Sprite numbers of Npc_Naomi and the characters after her in GameCharacterName. 0 for the volunteer, who has no sprite.
    static readonly int[] heads = [8, 1, 2, 3, 4, 5, 9, 6, 10, 11, 7, 12, 0];

    protected override string OnDo() =>
        heads.ElementAtOrDefault(characterName - (int)GameCharacterName.Npc_Naomi) is > 0 and var head ? $"Img_TownMap_Bg004_{head}" : "";
}
