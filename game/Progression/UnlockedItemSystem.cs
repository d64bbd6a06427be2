using Casolet.State;

namespace Casolet.Progression;

/// <summary>Keeps track of the furniture, clothes and characters that the player owns, and of the items that are marked as new.</summary>
public sealed class UnlockedItemSystem : AbstractSystem
{
    UnlockedItemModel Model => this.GetModel<UnlockedItemModel>();

    UnlockedItemModelBinaryObject Record => Model.SerializerData;

    public bool IsUnlockedHomeDecor(int assetId) => Record.UnlockedHomeDecorItem.Contains(assetId);

    public bool IsUnlockedDressUp(int assetId) => Record.UnlockedDressUpItem.Contains(assetId);

    public bool IsUnlockedCharacter(GameCharacterName characterName) => Record.UnlockedGameCharacters.Contains(characterName);

    public bool IsUnlockedCharacter(string? characterNameStr) =>
        Enum.TryParse<GameCharacterName>(characterNameStr, out var name) && IsUnlockedCharacter(name);

    public bool IsUnlockedPet() => GameConst.PetList.Any(IsUnlockedCharacter);

    public bool IsUnlockedFollower() => IsUnlockedCharacter(GameCharacterName.Follower);

    /// <summary>Returns the pets that can visit the main page and that the player doesn't own yet.</summary>
    public List<GameCharacterName> GetMainRandomEventLockedPet() =>
        [.. this.GetModel<MainRunTimeModel>().MainSceneGetPetList.Where(pet => !IsUnlockedCharacter(pet))];

    /// <summary>Returns how many different gifts are left for the gift box on the main page.</summary>
    public int CountRemainingGifts()
    {
        var possible = this.GetModel<MainRunTimeModel>();
        return possible.MainOnlineGetDressUpItems.Count(row => !IsUnlockedDressUp(row.id))
            + possible.MainOnlineGetHomeDecorItems.Count(row => !IsUnlockedHomeDecor(row.useKey));
    }

    /// <summary>Whether the furniture is still marked as new.</summary>
    public bool ContainsHomeDecorItem(int itemId) => Record.RedDotHomeDecorItem.Contains(itemId);

    public bool ContainsDressUpItem(int itemId) => Record.RedDotDressUpItem.Contains(itemId);

    public void AddHomeDecorItemToRedDot(int itemId, bool saveFile) => Add(Record.RedDotHomeDecorItem, itemId, saveFile);

    public void RemoveHomeDecorItemFromRedDot(int itemId) => Remove(Record.RedDotHomeDecorItem, itemId);

    public void AddDressUpItemToRedDot(int itemId, bool saveFile) => Add(Record.RedDotDressUpItem, itemId, saveFile);

    public void RemoveDressUpItemFromRedDot(int itemId) => Remove(Record.RedDotDressUpItem, itemId);

    void Add(List<int> marked, int itemId, bool saveFile)
    {
        if (marked.Contains(itemId))
            return;
        marked.Add(itemId);
        if (saveFile)
            Model.Save();
    }

    void Remove(List<int> marked, int itemId)
    {
        if (marked.Remove(itemId))
            Model.Save();
    }
}
