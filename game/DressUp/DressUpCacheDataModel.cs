using Casolet.Engine;
using Casolet.State;

namespace Casolet.DressUp;

/// <summary>
/// Data from the configuration tables of clothes, prepared for quick access. Never saved, and never changed after the initialization.
/// </summary>
public sealed class DressUpCacheDataModel : AbstractModel
{
    /// <summary>For each tab, the tabs whose clothes are taken off when one of its own is put on.</summary>
    public Dictionary<int, List<int>> mutualExclusionData { get; private set; } = [];

    /// <summary>Tabs with clothes that can be recolored.</summary>
    public HashSet<int> cacheCanChangeColorTypeData { get; private set; } = [];

    /// <summary>Colors of every garment that can be recolored, by its id.</summary>
    public Dictionary<int, DressColorChangeData> cacheColorDic { get; private set; } = [];

    public DressUpData dressUpBaseData { get; private set; } = new();
    public DressUpData dressUpPartnerBaseData { get; private set; } = new();

    /// <summary>The player's default clothes, by tab.</summary>
    public Dictionary<int, DressUpSystemInfo> playerBaseDressInfoData { get; private set; } = [];
    public Dictionary<int, DressUpSystemInfo> partnerBaseDressInfoData { get; private set; } = [];

    /// <summary>For each tab or sub-tab, the slots of the character's skeleton that its clothes use.</summary>
    public Dictionary<int, List<string>> cacheDressTypeSlots { get; private set; } = [];

    /// <summary>All slots that clothes can use.</summary>
    public HashSet<string> cacheDressType { get; } = [];

    /// <summary>Folder with the images for each slot. Ends with a slash.</summary>
    public Dictionary<string, string> cacheSlotPath { get; private set; } = [];

    /// <summary>Tabs for which the player has default clothes.</summary>
    public HashSet<int> baseDressInfoHashSetDataId { get; private set; } = [];

    public HashSet<int> petsIntId { get; private set; } = [];
    public Dictionary<int, string> petAndBlueprintPath { get; private set; } = [];

    /// <summary>All pets, without clothes.</summary>
    public Dictionary<int, DressUpData> dressUpPetBaseData { get; private set; } = [];

    /// <summary>Path of the material for each hair color.</summary>
    public Dictionary<string, string> hairMaterialPath { get; private set; } = [];

    /// <summary>How strongly a color tints each garment. Garments without a value are missing here.</summary>
    public Dictionary<int, float> colorValues { get; private set; } = [];

    /// <summary>Ids of all garments in each tab or sub-tab.</summary>
    public Dictionary<int, HashSet<int>> dressUpSlotAssetIdDic { get; private set; } = [];

    // The order matters: the default clothes need the colors.
    protected override void OnInit()
    {
        mutualExclusionData = this.SendQuery(new DressUpMutualExclusionQuery());
        cacheCanChangeColorTypeData = this.SendQuery(new DressUpCanChangeColorTabTypeQuery());
        cacheColorDic = this.SendQuery(new DressUpCanChangeColorAssetDicQuery());
        dressUpBaseData = this.SendQuery(new DressUpBaseDataQuery());
        dressUpPartnerBaseData = this.SendQuery(new DressUpPartnerBaseDataQuery());
        playerBaseDressInfoData = this.SendQuery(new DressUpBaseDicDataQuery());
        partnerBaseDressInfoData = this.SendQuery(new DressUpPartnerBaseDicDataQuery());
        cacheDressTypeSlots = this.SendQuery(new DressUpDressTypeSlots());
        foreach (var slots in cacheDressTypeSlots.Values)
            cacheDressType.UnionWith(slots);
        cacheSlotPath = this.SendQuery(new DressUpSlotPathQuery());
        baseDressInfoHashSetDataId = this.SendQuery(new DressUpBaseDataHasSetQuery());
        petsIntId = [.. this.SendQuery(new DressUpPetsIntIdQuery())];
        petAndBlueprintPath = this.SendQuery(new PetBlueprintPathQuery());
        dressUpPetBaseData = this.SendQuery(new DressUpPetsDressUpQuery());
        hairMaterialPath = this.SendQuery(new DressUpHairMaterialPathQuery());
        colorValues = this.SendQuery(new DressUpColorValuesQuery());
        dressUpSlotAssetIdDic = this.SendQuery(new DressUpSlotAssetIdDicQuery());
    }
}
