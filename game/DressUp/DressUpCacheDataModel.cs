using Casolet.State;

namespace Casolet.DressUp;

/// <summary>Data from the configuration tables of clothes, cached for fast access. It is read once, and never changed or saved.</summary>
public sealed class DressUpCacheDataModel : AbstractModel
{
    /// <summary>For each catalogue tab, the ids of all tabs whose clothes can't be worn together with clothes from this tab.</summary>
    public Dictionary<int, List<int>> mutualExclusionData { get; private set; } = [];

    /// <summary>Ids of the catalogue tabs with clothes that can be recolored.</summary>
    public HashSet<int> cacheCanChangeColorTypeData { get; private set; } = [];

    /// <summary>Colors of every garment that can be recolored, by garment id.</summary>
    public Dictionary<int, DressColorChangeData> cacheColorDic { get; private set; } = [];

    public DressUpData dressUpBaseData { get; private set; } = new();
    public DressUpData dressUpPartnerBaseData { get; private set; } = new();

    /// <summary>The player's default clothes, by the id of their catalogue tab.</summary>
    public Dictionary<int, DressUpSystemInfo> playerBaseDressInfoData { get; private set; } = [];
    public Dictionary<int, DressUpSystemInfo> partnerBaseDressInfoData { get; private set; } = [];

    /// <summary>For each catalogue tab or sub-tab, the slots of the character's skeleton that its clothes use.</summary>
    public Dictionary<int, List<string>> cacheDressTypeSlots { get; private set; } = [];

    /// <summary>All slots of a character's skeleton that clothes can use.</summary>
    public HashSet<string> cacheDressType { get; } = [];

    /// <summary>For each slot of a character's skeleton, the folder with its images, with a trailing slash.</summary>
    public Dictionary<string, string> cacheSlotPath { get; private set; } = [];

    /// <summary>Ids of the catalogue tabs for which the player has default clothes.</summary>
    public HashSet<int> baseDressInfoHashSetDataId { get; private set; } = [];

    public HashSet<int> petsIntId { get; private set; } = [];
    public Dictionary<int, string> petAndBlueprintPath { get; private set; } = [];

    /// <summary>An empty outfit for each pet, by pet id.</summary>
    public Dictionary<int, DressUpData> dressUpPetBaseData { get; private set; } = [];

    /// <summary>Path of the material for each hair color.</summary>
    public Dictionary<string, string> hairMaterialPath { get; private set; } = [];

    /// <summary>
    /// Minimum value of each color channel, from 0 to 1, by garment id. It keeps details visible in dark colors. Garments without an entry have no
    /// minimum.
    /// </summary>
    public Dictionary<int, float> colorValues { get; private set; } = [];

    /// <summary>Ids of all garments in each catalogue tab or sub-tab.</summary>
    public Dictionary<int, HashSet<int>> dressUpSlotAssetIdDic { get; private set; } = [];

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
