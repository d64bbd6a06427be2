using Casolet.DressUp;
using Casolet.Progression;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.App;

/// <summary>Asks the player to confirm, and then takes all clothes off the character and the pet. The character keeps the base outfit.</summary>
public sealed class DressUpDeleteAllCommand : Command
{
    protected override void OnExecute()
    {
        if (this.SendQuery(new DressUpDeleteChangeQuery()))
            PopupCommonSure.Ask("Dress_Cleanup_Tips", RemoveAllClothes);
    }

    void RemoveAllClothes()
    {
        this.Report(new DressUpBvEvent(DressUpAction.DeleteAll));
        this.GetSystem<DressUpSystem>().DressUpDeleteCurrentPerson();
        this.SendCommand(new DressUpSetAndClearUnSlotCommand());
        // Show the selected pet without clothes.
        this.SendCommand(new DressUpPetSetDressUpCommand());
        this.SendCommand(new DressUpChangeValueCommand());
        this.SendEvent<DressUpTabRefreshDelete>();
        SoundManager.ExecuteEvent("SFX_Common_UI_Delate");
    }
}

/// <summary>Saves the outfits of the player, the partner and the pets, and reports them to analytics.</summary>
/// <param name="bvId">The action that caused the save, for analytics.</param>
public sealed class DressUpSaveClothDataCommand(DressUpAction bvId) : Command
{
    protected override void OnExecute()
    {
        // Save all changes in one step, so that a crash can't leave only some of them saved.
        using var saving = ArchiveManager.BeginCombinedSave();
        var dressing = this.GetSystem<DressUpSystem>();
        dressing.DressUpSaveClothData();
        this.LogInformation($"DressUpSaveClothDataCommand change needSaveOnChangeScene value{LoadingScene.needSaveOnChangeScene}");
        Report(0, "", Clothes("0", dressing.dressUpPlayerDataClone));
        Report(1, "", Clothes("1", dressing.dressUpPartnerDataClone));
        var person = this.SendQuery(new DressUpBvEventGetCurrentChangePerson());
        if (Pets($"{person}", dressing).ToList() is { Count: > 0 } pets)
            Report(person, $"{DressUpTabs.PetsAndPetOutfits}", pets);
        var model = this.GetModel<PetModel>();
        model.onLeaveDressUpScenePetName = "";
        model.Save();
    }

    static IEnumerable<DressUpBvJsonData> Clothes(string person, DressUpData? outfit) =>
        (outfit?.dressAsset ?? []).Select(item => new DressUpBvJsonData(person, $"{item.belongTabId}", $"{item.assetId}", item.color, ""));

    IEnumerable<DressUpBvJsonData> Pets(string person, DressUpSystem dressing)
    {
        var unlocked = this.GetSystem<UnlockedItemSystem>();
        return (dressing.dressUpPetDataClone ?? []).Where(pet => unlocked.IsUnlockedCharacter((GameCharacterName)pet.Key)).Select(pet =>
            pet.Value.dressAsset is [var worn, ..]
                ? new DressUpBvJsonData(person, $"{DressUpTabs.PetOutfits}", $"{worn.assetId}", "", $"{pet.Key}")
                : new DressUpBvJsonData(person, "", "", "", $"{pet.Key}"));
    }

    void Report(int person, string tab, IEnumerable<DressUpBvJsonData> worn) => this.Report(new DressUpBvEvent(bvId)
    {
        personId = person,
        dressTypeId = tab,
        dressAssetId = "",
        dressupColorId = "",
        petId = "",
        jsonData = DressUpBvJsonData.Write(worn),
    });
}

/// <summary>Handles the save button. Leaves the page; unsaved outfits are saved during the page change.</summary>
public sealed class ClickSaveToChangeSceneCommand : Command
{
    protected override void OnExecute()
    {
        this.SendEvent(new EventSystemControlEvent(false));
        this.SendCommand(new GuideFinishedDressUpCommand(GuideType.DressUpClickDress));
        this.SendCommand(new GuideFinishedDressUpCommand(GuideType.DressUpSave));
        var dressing = this.GetSystem<DressUpSystem>();
        if (dressing.HasUnsavedChanges)
            LoadingScene.needSaveOnChangeScene = true;
        this.SendCommand(new NpcScaleAndFlipChange());
        dressing.dressUpChange.Value = false;
        this.SendEvent<HomeBtnClickEvent>();
    }
}
