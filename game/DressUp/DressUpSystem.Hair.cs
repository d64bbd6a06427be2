using Casolet.Engine;
using Casolet.State;
using Casolet.Tabs;

namespace Casolet.DressUp;

// Handles the default hair, which has two parts but appears as one hairstyle in the catalogue.
public sealed partial class DressUpSystem
{
    const int PlayerDefaultHairdo = 200161, PartnerDefaultHairdo = 200162;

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
