using Casolet.Engine;
using Casolet.State;

namespace Casolet.DressUp;

/// <summary>What the tables say about clothes, in the form in which every tap asks for it. Never saved, only read once it stands.</summary>
public sealed class DressUpCacheDataModel : AbstractModel
{
    /// <summary>The tabs whose pieces are taken off when one of this tab is put on.</summary>
    public Dictionary<int, List<int>> mutualExclusionData { get; private set; } = [];

    /// <summary>Tabs whose pieces can be dyed.</summary>
    public HashSet<int> cacheCanChangeColorTypeData { get; private set; } = [];

    /// <summary>The colors of each piece that can be dyed.</summary>
    public Dictionary<int, DressColorChangeData> cacheColorDic { get; private set; } = [];

    public DressUpData dressUpBaseData { get; private set; } = new();
    public DressUpData dressUpPartnerBaseData { get; private set; } = new();

    /// <summary>The player's base pieces by tab.</summary>
    public Dictionary<int, DressUpSystemInfo> playerBaseDressInfoData { get; private set; } = [];
    public Dictionary<int, DressUpSystemInfo> partnerBaseDressInfoData { get; private set; } = [];

    /// <summary>The places in the figure that pieces of a tab or sub-tab take.</summary>
    public Dictionary<int, List<string>> cacheDressTypeSlots { get; private set; } = [];

    /// <summary>All those places.</summary>
    public HashSet<string> cacheDressType { get; } = [];

    /// <summary>The folder of each place's pictures. It ends in a slash.</summary>
    public Dictionary<string, string> cacheSlotPath { get; private set; } = [];

    /// <summary>Tabs for which the player has a base piece.</summary>
    public HashSet<int> baseDressInfoHashSetDataId { get; private set; } = [];

    public HashSet<int> petsIntId { get; private set; } = [];
    public Dictionary<int, string> petAndBlueprintPath { get; private set; } = [];

    /// <summary>Every pet, in nothing.</summary>
    public Dictionary<int, DressUpData> dressUpPetBaseData { get; private set; } = [];

    /// <summary>The material of each hair color.</summary>
    public Dictionary<string, string> hairMaterialPath { get; private set; } = [];

    /// <summary>How strongly a piece takes its dye; those without a number aren't listed.</summary>
    public Dictionary<int, float> colorValues { get; private set; } = [];

    /// <summary>Everything that each tab or sub-tab lists.</summary>
    public Dictionary<int, HashSet<int>> dressUpSlotAssetIdDic { get; private set; } = [];

    // Base pieces look up their colors here: these must stand before them.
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
