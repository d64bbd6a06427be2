namespace Casolet.State;

/// <summary>The furniture, clothes and characters that the player owns, and which of them are still marked as new.</summary>
public sealed partial class UnlockedItemModel : AdvanceManagedModel<UnlockedItemModelBinaryObject>
{
    static readonly GameCharacterName[] starterPets =
    [
        GameCharacterName.Pet_Garden_GingeCat, GameCharacterName.Pet_Garden_Rabbit01,
        GameCharacterName.Pet_Coffee_Capybara, GameCharacterName.Pet_Pink_Poodle,
    ];

    public override string GetModelName() => "unlocked_item";

    /// <summary>Adds the four pets that every player owns from the start. Saves from versions without pets don't contain them.</summary>
    public void AddStarterPets() => UnlockedGameCharacters.AddRange(starterPets.Except(UnlockedGameCharacters).ToArray());

    /// <param name="assetType">"Decor", "Dress" or "Character".</param>
    public void UnlockItem(string assetType, int assetId)
    {
        switch (assetType)
        {
            case "Decor":
                UnlockedHomeDecorItem.Add(assetId);
                break;
            case "Dress":
                UnlockedDressUpItem.Add(assetId);
                break;
            case "Character" when Enum.IsDefined((GameCharacterName)assetId):
                UnlockedGameCharacters.Add((GameCharacterName)assetId);
                break;
        }
    }

    public bool IsUnlock(string assetType, int assetId) => assetType switch
    {
        "Decor" => UnlockedHomeDecorItem.Contains(assetId),
        "Dress" => UnlockedDressUpItem.Contains(assetId),
        "Character" => UnlockedGameCharacters.Contains((GameCharacterName)assetId) && Enum.IsDefined((GameCharacterName)assetId),
        _ => false,
    };
}
