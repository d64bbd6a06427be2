using Casolet.Config;
using Casolet.State;
using Casolet.Tabs;

namespace Casolet.Progression;

/// <summary>Gives the player new items: adds them to the saved data and to the catalogues, which mark them as new.</summary>
static class Unlocking
{
    /// <summary>Gives the player an item. Returns false if the player already owns it.</summary>
    /// <param name="item">Furniture, clothes or a pet.</param>
    public static bool Unlock(this IModelAndSystemUser member, GetItemData item) =>
        item is { AssetType: "Decor", BelongTab: DecorTabs.Pets } ? member.UnlockPet(item.AssetId) : member.UnlockCatalogueItem(item);

    /// <summary>Gives the player furniture or clothes, but not pets. Returns false if the player already owns the item.</summary>
    /// <param name="saveMark">Whether to save immediately. Otherwise, the caller must save.</param>
    public static bool UnlockCatalogueItem(this IModelAndSystemUser member, GetItemData item, bool saveMark = true)
    {
        var owned = member.GetModel<UnlockedItemModel>();
        var isDecor = item.AssetType == "Decor";
        if (owned.IsUnlock(item.AssetType, item.AssetId))
            return false;
        member.SendEvent(new ItemUnlockedEvent(isDecor ? "Decor" : "Dress", item.BelongTab, item.AssetId));
        owned.UnlockItem(item.AssetType, item.AssetId);
        member.SendCommand(isDecor
            ? new RedDotHomeDecorItemOperatorCommand(RedDotItemOperatorType.Add, item.BelongTab, item.AssetId, saveMark)
            : new RedDotDressUpItemOperatorCommand(RedDotItemOperatorType.Add, item.BelongTab, item.AssetId, saveMark));
        return true;
    }

    /// <summary>Gives the player a pet, and adds it to the furniture and clothes catalogues. Returns false if the player already owns it.</summary>
    public static bool UnlockPet(this IModelAndSystemUser member, int pet)
    {
        var owned = member.GetModel<UnlockedItemModel>();
        if (owned.IsUnlock("Character", pet))
            return false;
        member.SendEvent(new ItemUnlockedEvent("Decor", DecorTabs.Pets, pet));
        owned.UnlockItem("Decor", pet);
        member.SendEvent(new ItemUnlockedEvent("Dress", DressUpTabs.Pets, pet));
        owned.UnlockItem("Character", pet);
        owned.Save();
        member.SendCommand(new RedDotDressUpItemOperatorCommand(RedDotItemOperatorType.Add, DressUpTabs.Pets, pet, true));
        member.SendCommand(new RedDotHomeDecorItemOperatorCommand(RedDotItemOperatorType.Add, DecorTabs.Pets, pet, true));
        member.SendEvent(new RefreshPetTextShow(false));
        return true;
    }
}

/// <summary>For developers: gives the player all pets of the pet table.</summary>
public sealed class UnlockAllPetCommand : Command
{
    protected override void OnExecute()
    {
        using (ArchiveManager.BeginCombinedSave())
        {
            foreach (var pet in (PetDataConfigTemplateByte.Instance?.Lis("") ?? []).Select(static row => row.id).Distinct())
                this.UnlockPet(pet);
            this.GetModel<UnlockedItemModel>().Save();
        }
    }
}
