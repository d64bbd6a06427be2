using Casolet.Engine;
using Casolet.State;
using Casolet.Tabs;

namespace Casolet.DressUp;

// Handles the default hair, which has two parts but appears as one hairstyle in the catalogue.
public sealed partial class DressUpSystem
{
    const int PlayerDefaultHairdo = 200161, PartnerDefaultHairdo = 200162;

    // The part of the hair (fringe or back) that keeps its color when the player dyes the other part. Null if the player hasn't dyed any.
    DressUpSystemInfo? separatelyDyedHair;

    /// <summary>
    /// Returns the other part of the hair (fringe or back) if it has to get the same color, or null. If both parts have the same color, dyeing one
    /// also dyes the other. If the player then chooses a color for the other part, only that part changes.
    /// </summary>
    /// <param name="dyed">The worn part for which the player has chosen a color. It still has its old color.</param>
    internal DressUpSystemInfo? FindHairToDyeToo(DressUpSystemInfo dyed, string color)
    {
        if (!IsPartOfHairdo(dyed.belongTabId) || dyed.color == color
            || CurrentOutfit?.dressAsset.Find(worn => IsPartOfHairdo(worn.belongTabId) && worn.belongTabId != dyed.belongTabId) is not { } other)
            return null;
        var hasToMatch = other != separatelyDyedHair && other.color == dyed.color
            && GetColors(other.belongTabId, other.assetId)?.canSelectColor.Contains(color) == true;
        // If the new color happens to match the other part, the player may still be trying colors, so the other part keeps its own.
        separatelyDyedHair = other.color == color ? other : dyed;
        return hasToMatch ? other : null;
    }

    /// <summary>Returns the catalogue item for the default hair, or null if the character wears different hair.</summary>
    internal DressUpSystemInfo? FindWornDefaultHairdo(bool isPlayer)
    {
        var (outfit, atFirst, hairdo) = isPlayer
            ? (dressUpPlayerDataClone, dressUpCacheDataModel.playerBaseDressInfoData, PlayerDefaultHairdo)
            : (dressUpPartnerDataClone, dressUpCacheDataModel.partnerBaseDressInfoData, PartnerDefaultHairdo);
        return Worn(DressUpTabs.Fringes) is { } fringe && Worn(DressUpTabs.HairBehind) is { } behind && fringe.color == behind.color
            ? new(DressUpTabs.Hairdos, hairdo, fringe.color)
            : null;

        DressUpSystemInfo? Worn(int tab) =>
            outfit?.dressAsset.Find(item => item.belongTabId == tab && item.assetId == atFirst.GetValueOrDefault(tab)?.assetId);
    }

    void RefreshDefaultHairdoMark()
    {
        var hairdo = playerDressDataChange ? PlayerDefaultHairdo : PartnerDefaultHairdo;
        var wornDefault = FindWornDefaultHairdo(playerDressDataChange);
        this.SendEvent(new ChangeSelectIcon(wornDefault != null || CurrentOutfit?.dressAsset.Exists(item => item.assetId == hairdo) == true, hairdo));
        if (wornDefault != null)
            this.SendEvent(new DressUpClothTabType(wornDefault, true));
    }
}
