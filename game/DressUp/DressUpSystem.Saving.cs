using Casolet.Engine;
using Casolet.Progression;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Tabs;

namespace Casolet.DressUp;

// Dyeing, taking everything off, and keeping it.
public sealed partial class DressUpSystem
{
    /// <summary>Shows the color that a worn piece has got. One that only seems to be worn is put on.</summary>
    public void ChangeColor(DressUpSystemInfo item)
    {
        if (CurrentOutfit is not { } outfit)
            return;
        if (outfit.dressAsset.Find(other => other.assetId == item.assetId) is not { } worn)
        {
            TryChangeDressAssetsData(outfit, item);
            return;
        }
        worn.color = item.color;
        var changes = this.SendQuery(new DressUpConversionDataQuery(item, playerDressDataChange));
        if (changes.Count == 0)
            return;
        foreach (var change in changes)
            this.SendEvent(new DressUpColorChange(change.isPlayer, change.slot, change.hex, change.colorValue));
        dressUpChange.Value = true;
        MarkFirstHairdo();
        this.SendEvent(new SelectColorId(changes[0].uiHex));
    }

    /// <summary>Whether the person, or the pet that is shown, wears more than at least.</summary>
    public bool CanDelete() =>
        currentPetId != 0 && OutfitOfPet?.dressAsset.Count > 0
        || CurrentOutfit?.dressAsset.Exists(item =>
            currentBaseDressInfoDictionary.GetValueOrDefault(item.belongTabId)?.assetId != item.assetId) == true;

    /// <summary>Gives the person who is being dressed the base outfit, and the pet nothing. Whoever calls it shows that.</summary>
    public void DressUpDeleteCurrentPerson()
    {
        Mark(CurrentOutfit, false);
        if (playerDressDataChange)
            dressUpPlayerDataClone = dressUpCacheDataModel.dressUpBaseData.DeepClone();
        else
            dressUpPartnerDataClone = dressUpCacheDataModel.dressUpPartnerBaseData.DeepClone();
        Mark(CurrentOutfit, true);
        MarkFirstHairdo();
        if (OutfitOfPet is not { dressAsset.Count: > 0 } ofPet)
            return;
        Mark(ofPet, false);
        ofPet.dressAsset.Clear();
        KeepSkin();

        void Mark(DressUpData? outfit, bool isWorn)
        {
            foreach (var item in outfit?.dressAsset ?? [])
                this.SendEvent(new ChangeSelectIcon(isWorn, item.assetId));
        }
    }

    /// <summary>Saves what everybody wears.</summary>
    public void DressUpSaveClothData()
    {
        if (dressUpPlayerDataClone == null)
            return;
        dressUpChange.Value = false;
        ResetDressUpChangeData(countTasks: true);
        KeepOutfits();
        this.SendCommand(new NpcScaleAndFlipChange());
        // Also the first outfit, though it is sent only once the player has seen home.
        if (this.GetSystem<GameSystem>().EnterSceneSource != EnterSceneSource.Community)
            this.SendEvent(new CameraBackgroundCaptureEvent(CameraCaptureSource.DressUpBackGround));
    }

    /// <summary>Writes everybody's outfits, as they are on the page, into one save.</summary>
    internal void KeepOutfits()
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

    /// <summary>Forgets who was changed.</summary>
    /// <param name="countTasks">Tells it the daily tasks first.</param>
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
