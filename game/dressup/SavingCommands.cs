/*
 * Clears, saves and leaves the dressing room, and looks after the state of the saved skins. The
 * save button writes no outfits itself: it raises a flag on LoadingScene when something is unsaved
 * and then asks for home. DressUpSaveClothDataCommand does the writing and reports the outfits
 * from the clones in DressUpSystem. The two commands for skin data clear marks in the player and
 * pet models and save only when a mark was there.
 */
using Casolet.App;
using Casolet.Catalogue;
using Casolet.Characters;
using Casolet.Engine;
using Casolet.Progression;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.DressUp;

/// <summary>Asks, then leaves the person in the base outfit and the pet in nothing.</summary>
public sealed class DressUpDeleteAllCommand : Command
{
    protected override void OnExecute()
    {
        if (!this.SendQuery(new DressUpDeleteChangeQuery()))
            return;
        var texts = this.GetSystem<LocaleSystem>();
        // Only hands TakeAllOff over; nothing is taken off before the popup calls it.
        PopupFactory.CreateAndPopup<PopupCommonSure>().InitPopup(TakeAllOff, texts.GetLocaleContent("Common_Tips_Title"), texts.GetLocaleContent("Dress_Cleanup_Tips"));
    }

    void TakeAllOff()
    {
        this.SendEvent<IClBvEvent>(new DressUpBvEvent(7));
        this.GetSystem<DressUpSystem>().DressUpDeleteCurrentPerson();
        this.SendCommand(new DressUpSetAndClearUnSlotCommand());
        // The pet itself stays: it only takes its outfit off.
        this.SendCommand(new DressUpPetSetDressUpCommand());
        this.SendCommand(new DressUpChangeValueCommand());
        // Follows the commands that undress, so the tabs are refreshed after them.
        this.SendEvent<DressUpTabRefreshDelete>();
        SoundManager.ExecuteEvent("SFX_Common_UI_Delate");
    }
}

/// <summary>Saves what everybody wears, and tells analytics about it.</summary>
/// <param name="bvId">Why.</param>
public sealed class DressUpSaveClothDataCommand(int bvId) : Command
{
    /// <summary>
    /// Saves first, then sends one report each for player (0) and partner (1), even when they wear
    /// nothing. Pets get a third report under the person being changed, but only if at least one is
    /// unlocked.
    /// </summary>
    protected override void OnExecute()
    {
        var dressing = this.GetSystem<DressUpSystem>();
        dressing.DressUpSaveClothData();
        Report(0, "", Clothes("0", dressing.dressUpPlayerDataClone));
        Report(1, "", Clothes("1", dressing.dressUpPartnerDataClone));
        var person = this.SendQuery(new DressUpBvEventGetCurrentChangePerson());
        if (Pets($"{person}", dressing).ToList() is { Count: > 0 } pets)
            Report(person, $"{DressUpTabs.PetSummary}", pets);
        var model = this.GetModel<PetModel>();
        model.onLeaveDressUpScenePetName = "";
        model.Save();
    }

    /// <summary>
    /// A missing outfit gives an empty list, so its report still goes out.
    /// </summary>
    static IEnumerable<DressUpBvJsonData> Clothes(string person, DressUpData? outfit) =>
        (outfit?.dressAsset ?? []).Select(item => new DressUpBvJsonData(person, $"{item.belongTabId}", $"{item.assetId}", item.color, ""));

    /// <summary>
    /// One entry for each unlocked pet, with only the first thing it wears. Pet 5 in item 12 gives
    /// the pets' outfit tab, "12" and "5"; without an outfit only the person and "5" are filled.
    /// </summary>
    IEnumerable<DressUpBvJsonData> Pets(string person, DressUpSystem dressing)
    {
        var unlocked = this.GetSystem<UnlockedItemSystem>();
        return (dressing.dressUpPetDataClone ?? []).Where(pet => unlocked.IsUnlockedCharacter((GameCharacterName)pet.Key)).Select(pet =>
            pet.Value.dressAsset is [var worn, ..]
                ? new DressUpBvJsonData(person, $"{DressUpTabs.PetOutfits}", $"{worn.assetId}", "", $"{pet.Key}")
                : new DressUpBvJsonData(person, "", "", "", $"{pet.Key}"));
    }

    /// <summary>
    /// The single fields stay empty because the details travel in jsonData; tab is empty for people
    /// and set for the pets' report.
    /// </summary>
    void Report(int person, string tab, IEnumerable<DressUpBvJsonData> worn) => this.SendEvent<IClBvEvent>(new DressUpBvEvent(bvId)
    {
        personId = person,
        dressTypeId = tab,
        dressAssetId = "",
        dressupColorId = "",
        petId = "",
        jsonData = DressUpBvJsonData.Write(worn),
    });
}

/// <summary>The save button: it leads home, and on the way everything is saved.</summary>
public sealed class ClickSaveToChangeSceneCommand : Command
{
    protected override void OnExecute()
    {
        this.SendEvent(new EventSystemControlEvent(false));
        this.SendCommand(new GuideFinishedDressUpCommand(GuideType.DressUpClickDress));
        this.SendCommand(new GuideFinishedDressUpCommand(GuideType.DressUpSave));
        var dressing = this.GetSystem<DressUpSystem>();
        // Read before dressUpChange is lowered, so that can't affect the answer. The flag is only
        // raised here: if it is already true, it stays so.
        if (dressing.HasUnsaved)
            LoadingScene.needSaveOnChangeScene = true;
        this.SendCommand(new NpcScaleAndFlipChange());
        dressing.dressUpChange.Value = false;
        // Last, so that whoever leads home finds the flag set.
        this.SendEvent<HomeBtnClickEvent>();
    }
}

/// <summary>The people's saved skins are of today's kind.</summary>
public sealed class DressUpDynIsCpuCommand : Command
{
    protected override void OnExecute()
    {
        var people = this.GetModel<PlayerModel>();
        if (!people.dirtyDynData)
            return;
        people.dirtyDynData = false;
        people.Save();
    }
}

/// <summary>A pet's saved skin is of today's kind.</summary>
/// <param name="wearerId">The pet's number among those whose skins are kept.</param>
public sealed class RemoveGpuDynDataPetIdCommand(int wearerId) : Command
{
    protected override void OnExecute()
    {
        var pets = this.GetModel<PetModel>();
        // Pet wearers are numbered from FirstPetWearer, so that number itself looks for 0. Without
        // a record, or when the number isn't in it, nothing is saved.
        if (pets.dirtyPetDynData?.Remove(wearerId - DressUpSystem.FirstPetWearer) == true)
            pets.Save();
    }
}

/// <summary>The player's saved skin, for those who visit. What isn't there is left out.</summary>
public sealed class LoadDressUpDynDataQuery : Query<Dictionary<string, byte[]>>
{
    /// <summary>
    /// Gives up to two entries, "PlayerHead" and "PlayerHead_Skin"; callers must expect either to
    /// be absent.
    /// </summary>
    protected override Dictionary<string, byte[]> OnDo()
    {
        var files = new Dictionary<string, byte[]>();
        Add("", ".bytes");
        Add("_Skin", "_skin.bytes");
        return files;

        void Add(string entry, string file)
        {
            const string player = "PlayerHead";
            // An empty file counts as absent. Exists is tested before Length, which throws for a
            // missing file.
            if (new FileInfo(Path.Combine(Application.PersistentDataPath, player + file)) is { Exists: true, Length: > 0 } found)
                files[player + entry] = File.ReadAllBytes(found.FullName);
        }
    }
}
