namespace Casolet.State;

/// <summary>The furniture, clothes and characters that the player owns, and which of them are still marked as new.</summary>
public sealed partial class UnlockedItemModel : AdvanceManagedModel<UnlockedItemModelBinaryObject>
{
    public override string GetModelName() => "unlocked_item";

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
