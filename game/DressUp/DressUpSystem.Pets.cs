using Casolet.State;
using Casolet.Tabs;

namespace Casolet.DressUp;

// The part of DressUpSystem that manages the displayed pet and its clothes. A pet wears at most one garment.
public sealed partial class DressUpSystem
{
    // The id of a pet plus this offset is the pet's value in the enum NpcSaveType, which identifies its saved texture.
    internal const int PetIdToSaveTypeOffset = 3;

    /// <summary>Outfits of the pets in the home that the player visits, by pet id. Null on pages without such a home.</summary>
    public IReadOnlyDictionary<int, DressUpData>? VisitedPetOutfits { get; set; }

    /// <summary>Returns the outfit of a pet in the visited home. Null for people, and for the player's own pets.</summary>
    /// <param name="wearerId">The pet's value in the enum NpcSaveType.</param>
    public DressUpData? FindVisitedPetOutfit(int wearerId) =>
        VisitedPetOutfits != null && dressUpCacheDataModel.petsIntId.Contains(wearerId - PetIdToSaveTypeOffset)
            ? VisitedPetOutfits.GetValueOrDefault(wearerId - PetIdToSaveTypeOffset) ?? new()
            : null;

    /// <summary>Returns a new empty outfit for each pet, by pet id.</summary>
    public Dictionary<int, DressUpData> GetClonePetDataBase() =>
        dressUpCacheDataModel.dressUpPetBaseData.ToDictionary(static pet => pet.Key, static pet => pet.Value.DeepClone());

    /// <summary>Displays the selected pet. If none is selected, hides the current one.</summary>
    public void DressUpSetPet() => this.SendEvent(new ChangePetAnimShow(currentPetId));

    /// <summary>Updates the clothes of the displayed pet.</summary>
    public void DressUpPetSetDressUp()
    {
        if (CurrentPetOutfit is not { } outfit)
            return;
        var changes = outfit.dressAsset is [var worn, ..]
            ? ConversionDressUpData(new(worn.belongTabId, worn.assetId, ""), isPlayer: true)
            : UnDressUpChangeInfos(new(DressUpTabs.PetOutfits, 0, ""));
        SendChangesToPet(changes);
    }

    public List<PetDress> ConversionDressUpChangeDataToPetDress(List<DressUpChangeData>? changes) =>
        changes?.ConvertAll(static change => new PetDress(change.slot, change.imagePath)) ?? [];

    /// <summary>Returns whether the texture of a pet has to be saved. The caller must then save it, because the next call returns false.</summary>
    /// <param name="wearerId">The pet's value in the enum NpcSaveType.</param>
    public bool CheckPetIdNeedSaveDyn(int wearerId) => petDressUpChangeId.Remove(wearerId - PetIdToSaveTypeOffset);

    /// <summary>Saves the clothes of one pet. Changes to other pets are not saved.</summary>
    public void SetPetDressUpData(int pet, DressUpData outfit)
    {
        var pets = this.GetModel<PetModel>();
        pets.PetsDressUpData[pet] = outfit;
        pets.Save();
    }

    DressUpData? CurrentPetOutfit => dressUpPetDataClone?.GetValueOrDefault(currentPetId);

    void TryChangePetDressUpData(DressUpSystemInfo item)
    {
        if (item.belongTabId == DressUpTabs.Pets ? ChangePet(item.assetId) : ChangePetDress(item))
            Report(item, "", $"{currentPetId}");
        this.SendEvent<RefreshSelectItemInfo>();
    }

    bool ChangePet(int pet)
    {
        var before = currentPetId.Value;
        if (pet == before)
        {
            currentPetId.Value = 0;
            this.SendEvent<RefreshSelectItemInfo>();
            SetPetSelected(pet, false);
            return true;
        }
        if (dressUpPetDataClone?.ContainsKey(pet) != true)
            return false;
        SetPetSelected(before, false);
        currentPetId.Value = pet;
        SetPetSelected(pet, true);
        dressUpChange.Value = true;
        this.SendEvent<ChangePetEffect>();
        return true;
    }

    // Marks a pet and its clothes as selected in the catalogue, or removes these marks.
    void SetPetSelected(int pet, bool isSelected)
    {
        this.SendEvent(new ChangeSelectIcon(isSelected, pet));
        foreach (var worn in dressUpPetDataClone?.GetValueOrDefault(pet)?.dressAsset ?? [])
            this.SendEvent(new ChangeSelectIcon(isSelected, worn.assetId));
    }

    bool ChangePetDress(DressUpSystemInfo item)
    {
        if (currentPetId == 0 || CurrentPetOutfit is not { } outfit)
            return false;
        var worn = outfit.dressAsset;
        var isPutOn = worn is not [var before, ..] || before.assetId != item.assetId;
        if (!isPutOn)
            SendChangesToPet(UnDressUpChangeInfos(worn[0]));
        else if (worn.Count > 0)
            this.SendEvent(new ChangeSelectIcon(false, worn[0].assetId));
        worn.Clear();
        if (isPutOn)
        {
            worn.Add(new(item.belongTabId, item.assetId, ""));
            SendChangesToPet(ConversionDressUpData(worn[0], isPlayer: true));
        }
        this.SendEvent<PetChangeCurrentShowNpcAnim>();
        this.SendEvent(new ChangeSelectIcon(isPutOn, item.assetId));
        dressUpPetHasChangeItem.Add(currentPetId);
        MarkPetSkinForSaving();
        this.SendEvent<ChangePetEffect>();
        dressUpChange.Value = true;
        return true;
    }

    // Marks the pet's texture for saving, because other pages display the saved texture. Outfits for a contest aren't saved.
    void MarkPetSkinForSaving()
    {
        if (!IsForContest)
            petDressUpChangeId.Add(currentPetId);
    }

    void SendChangesToPet(List<DressUpChangeData> changes) => ConversionDressUpChangeDataToPetDress(changes).ForEach(this.SendEvent);
}
