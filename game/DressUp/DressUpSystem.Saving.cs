using Casolet.Progression;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Tabs;

namespace Casolet.DressUp;

// The part of DressUpSystem that recolors clothes, removes all clothes, and saves outfits.
public sealed partial class DressUpSystem
{
    /// <summary>Displays the new color of a worn garment.</summary>
    public void ChangeColor(DressUpSystemInfo item)
    {
        var changes = this.SendQuery(new DressUpConversionDataQuery(item, playerDressDataChange));
        if (changes.Count == 0)
            return;
        foreach (var change in changes)
            this.SendEvent(new DressUpColorChange(change.isPlayer, change.slot, change.hex, change.colorValue));
        dressUpChange.Value = true;
        this.SendEvent(new SelectColorId(changes[0].uiHex));
    }

    /// <summary>Whether the character or the displayed pet wears anything other than default clothes.</summary>
    public bool CanDelete() =>
        currentPetId != 0 && CurrentPetOutfit?.dressAsset.Count > 0
        || CurrentOutfit?.dressAsset.Exists(item =>
            currentBaseDressInfoDictionary.GetValueOrDefault(item.belongTabId)?.assetId != item.assetId) == true;

    /// <summary>
    /// Dresses the current character in its default clothes, and undresses the displayed pet. The caller has to update the display.
    /// </summary>
    public void DressUpDeleteCurrentPerson()
    {
        Mark(CurrentOutfit, false);
        if (playerDressDataChange)
            dressUpPlayerDataClone = dressUpCacheDataModel.dressUpBaseData.DeepClone();
        else
            dressUpPartnerDataClone = dressUpCacheDataModel.dressUpPartnerBaseData.DeepClone();
        Mark(CurrentOutfit, true);
        if (CurrentPetOutfit is not { dressAsset.Count: > 0 } ofPet)
            return;
        Mark(ofPet, false);
        ofPet.dressAsset.Clear();
        MarkPetSkinForSaving();

        void Mark(DressUpData? outfit, bool isWorn)
        {
            foreach (var item in outfit?.dressAsset ?? [])
                this.SendEvent(new ChangeSelectIcon(isWorn, item.assetId));
        }
    }

    /// <summary>Saves the edited outfits, and counts the changes towards the daily tasks.</summary>
    public void DressUpSaveClothData()
    {
        if (dressUpPlayerDataClone == null)
            return;
        dressUpChange.Value = false;
        ResetDressUpChangeData(countTasks: true);
        SaveOutfits();
        this.SendCommand(new NpcScaleAndFlipChange());
        // The screenshot must be taken while the dress-up page is visible.
        if (this.GetSystem<GameSystem>().EnterSceneSource != EnterSceneSource.Community && this.SendQuery(new DressCanUpDataQuery()))
            this.SendEvent(new CameraBackgroundCaptureEvent(CameraCaptureSource.DressUpBackGround));
    }

    internal void SaveOutfits()
    {
        if (dressUpPlayerDataClone == null || dressUpPartnerDataClone == null)
            return;
        SetPlayerDressUpData(dressUpPlayerDataClone);
        SetPartnerDressUpData(dressUpPartnerDataClone);
        SetPetDressUpData(dressUpPetDataClone);
        var people = this.GetModel<PlayerModel>();
        people.Save([people, this.GetModel<PetModel>()]);
    }

    public void SetPlayerDressUpData(DressUpData outfit) => this.GetModel<PlayerModel>().PlayerDressUpData = outfit;

    public void SetPartnerDressUpData(DressUpData outfit) => this.GetModel<PlayerModel>().PartnerDressUpData = outfit;

    public void SetPetDressUpData(Dictionary<int, DressUpData>? outfits)
    {
        if (outfits == null)
            return;
        var pets = this.GetModel<PetModel>();
        (pets.PetsDressUpData, pets.currentPetId) = (outfits, currentPetId);
    }

    /// <summary>Resets the flags that record whose clothes were changed.</summary>
    /// <param name="countTasks">Whether to count the changes towards the daily tasks first.</param>
    public void ResetDressUpChangeData(bool countTasks)
    {
        if (countTasks)
        {
            if (dressUpHasChange)
                this.SendCommand(new DailyTaskCommand(TaskType.PlayerChangeDressUp));
            if (dressUpPartnerHasChange)
                this.SendCommand(new DailyTaskCommand(TaskType.PartnerChangeDressUp));
            foreach (var _ in dressUpPetHasChangeItem)
                this.SendCommand(new DailyTaskCommand(TaskType.PetChangeDressUp));
        }
        (dressUpHasChange, dressUpPartnerHasChange) = (false, false);
        dressUpPetHasChangeItem.Clear();
    }
}
