using Casolet.Engine;
using Casolet.State;
using Casolet.Tabs;

namespace Casolet.DressUp;

// The displayed pet and its clothes. A pet wears one garment at most.
public sealed partial class DressUpSystem
{
    // Difference between the number of a pet's saved texture (NpcSaveType) and the id of the pet.
    internal const int PetSaveTypeOffset = 3;

    /// <summary>Returns all pets, without clothes.</summary>
    public Dictionary<int, DressUpData> GetClonePetDataBase() =>
        dressUpCacheDataModel.dressUpPetBaseData.ToDictionary(static pet => pet.Key, static pet => pet.Value.DeepClone());

    /// <summary>Displays the selected pet, or none.</summary>
    public void DressUpSetPet() => this.SendEvent(new ChangePetAnimShow(currentPetId));

    /// <summary>Dresses the displayed pet in its clothes.</summary>
    public void DressUpPetSetDressUp()
    {
        if (CurrentPetOutfit is not { } outfit)
            return;
        var changes = outfit.dressAsset is [var worn, ..]
            ? ConversionDressUpData(new(worn.belongTabId, worn.assetId, ""), isPlayer: true)
            : UnDressUpChangeInfos(new(DressUpTabs.PetOutfits, 0, ""));
        SendToPet(changes);
    }

    /// <summary>Converts changes for a pet, which is only seen from the front.</summary>
    public List<PetDress> ConversionDressUpChangeDataToPetDress(List<DressUpChangeData>? changes) =>
        changes?.ConvertAll(static change => new PetDress(change.slot, change.imagePath)) ?? [];

    /// <summary>Returns whether the texture of a pet has to be saved. After this call, it counts as saved.</summary>
    /// <param name="wearerId">Number of the pet's saved texture (NpcSaveType).</param>
    public bool CheckPetIdNeedSaveDyn(int wearerId) => petDressUpChangeId.Remove(wearerId - PetSaveTypeOffset);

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

    // Marks a pet and its clothes in the catalogue, or removes these marks.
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
            SendToPet(UnDressUpChangeInfos(worn[0]));
        else if (worn.Count > 0)
            this.SendEvent(new ChangeSelectIcon(false, worn[0].assetId));
        worn.Clear();
        if (isPutOn)
        {
            worn.Add(new(item.belongTabId, item.assetId, ""));
            SendToPet(ConversionDressUpData(worn[0], isPlayer: true));
        }
        this.SendEvent<PetChangeCurrentShowNpcAnim>();
        this.SendEvent(new ChangeSelectIcon(isPutOn, item.assetId));
        dressUpPetHasChangeItem.Add(currentPetId);
        MarkPetSkinForSaving();
        this.SendEvent<ChangePetEffect>();
        dressUpChange.Value = true;
        return true;
    }

    // Records that the pet's texture has to be saved, because other pages show the saved one. Clothes for a contest aren't kept.
    void MarkPetSkinForSaving()
    {
        if (!IsForContest)
            petDressUpChangeId.Add(currentPetId);
    }

    void SendToPet(List<DressUpChangeData> changes) => ConversionDressUpChangeDataToPetDress(changes).ForEach(this.SendEvent);
}
