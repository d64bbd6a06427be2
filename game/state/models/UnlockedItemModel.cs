/*
 * Notes owned items by kind in the serializable record and answers whether one is owned.
 * UnlockItem changes just the record in memory; it doesn't save.
 */
namespace Casolet.State;

/// <summary>What the player owns, and what of it is still new.</summary>
public sealed class UnlockedItemModel : AdvanceManagedModel<UnlockedItemModelBinaryObject>
{
    public override string GetModelName() => "unlocked_item";

    /// <param name="assetType">"Decor", "Dress" or "Character".</param>
    public void UnlockItem(string assetType, int assetId)
    {
        switch (assetType)
        {
            case "Decor":
                SerializerData.UnlockedHomeDecorItem.Add(assetId);
                break;
            case "Dress":
                SerializerData.UnlockedDressUpItem.Add(assetId);
                break;
            // A number outside the enum matches no case and is dropped silently, as is an unknown
            // assetType.
            case "Character" when Enum.IsDefined((GameCharacterName)assetId):
                SerializerData.UnlockedGameCharacters.Add((GameCharacterName)assetId);
                break;
        }
    }

    /// <summary>
    /// An unknown kind counts as locked, and so does a stored character number that the enum
    /// doesn't define.
    /// </summary>
    public bool IsUnlock(string assetType, int assetId) => assetType switch
    {
        "Decor" => SerializerData.UnlockedHomeDecorItem.Contains(assetId),
        "Dress" => SerializerData.UnlockedDressUpItem.Contains(assetId),
        "Character" => SerializerData.UnlockedGameCharacters.Contains((GameCharacterName)assetId) && Enum.IsDefined((GameCharacterName)assetId),
        _ => false,
    };
}
