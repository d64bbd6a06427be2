using Casolet.Config;
using Casolet.Engine;
using Casolet.State;
using Casolet.Tabs;

namespace Casolet.Progression;

/// <summary>Makes things the player's: in the save, and in the catalogues, which mark them as new.</summary>
static class Unlocking
{
    /// <summary>Whether it wasn't the player's before. Saving is left to the caller.</summary>
    /// <param name="item">Furniture, clothes or a pet.</param>
    public static bool Unlock(this IArchitectureMember member, GetItemData item) =>
        item is { AssetType: "Decor", BelongTab: DecorTabs.Pets } ? member.UnlockPet(item.AssetId) : member.UnlockThing(item);

    /// <summary>The same for what is nothing but a thing.</summary>
    /// <param name="saveMark">Whether the mark is saved at once that tells that it is new, and the thing with it.</param>
    public static bool UnlockThing(this IArchitectureMember member, GetItemData item, bool saveMark = true)
    {
        var owned = member.GetModel<UnlockedItemModel>();
        var isDecor = item.AssetType == "Decor";
        if (owned.IsUnlock(item.AssetType, item.AssetId))
            return false;
        member.SendEvent(new ThingUnlocked(isDecor ? "Decor" : "Dress", item.BelongTab, item.AssetId));
        owned.UnlockItem(item.AssetType, item.AssetId);
        member.SendCommand(isDecor
            ? new RedDotHomeDecorItemOperatorCommand(RedDotItemOperatorType.Add, item.BelongTab, item.AssetId, saveMark)
            : new RedDotDressUpItemOperatorCommand(RedDotItemOperatorType.Add, item.BelongTab, item.AssetId, saveMark));
        return true;
    }

    /// <summary>A pet is somebody who lives here, furniture that can be put into rooms, and somebody to dress.</summary>
    public static bool UnlockPet(this IArchitectureMember member, int pet)
    {
        var owned = member.GetModel<UnlockedItemModel>();
        if (owned.IsUnlock("Character", pet))
            return false;
        member.SendEvent(new ThingUnlocked("Decor", DecorTabs.Pets, pet));
        owned.UnlockItem("Decor", pet);
        member.SendEvent(new ThingUnlocked("Dress", DressUpTabs.Pets, pet));
        owned.UnlockItem("Character", pet);
        owned.Save();
        member.SendCommand(new RedDotDressUpItemOperatorCommand(RedDotItemOperatorType.Add, DressUpTabs.Pets, pet, true));
        member.SendCommand(new RedDotHomeDecorItemOperatorCommand(RedDotItemOperatorType.Add, DecorTabs.Pets, pet, true));
        member.SendEvent(new RefreshPetTextShow(false));
        return true;
    }
}

/// <summary>All pets of the pet table are the player's.</summary>
public sealed class UnlockAllPetCommand : Command
{
    protected override void OnExecute()
    {
        using (ArchiveManager.SaveAsOne())
        {
            foreach (var pet in (PetDataConfigTemplateByte.Instance?.Lis("") ?? []).Select(static row => row.id).Distinct())
                this.UnlockPet(pet);
            this.GetModel<UnlockedItemModel>().Save();
        }
    }
}
