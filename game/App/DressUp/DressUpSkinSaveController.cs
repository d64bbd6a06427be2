using Casolet.DressUp;
using Casolet.Platform;
using Casolet.State;
using Casolet.Wearers;

namespace Casolet.App;

/// <summary>Tells the dress-up page to generate and save the characters' skins, which are textures of their current outfits.</summary>
public readonly record struct NpcSaveDny;

/// <summary>Makes the next save of the characters' skins also save the chosen clothes. See <see cref="NpcSaveDny"/>.</summary>
public readonly record struct NeedSaveClothData;

/// <summary>Saves the chosen clothes immediately. The characters' skins are generated after the next start of the game.</summary>
public readonly record struct SaveOutfitsWithoutSkins;

/// <summary>Requests the controller of the selected pet. The answer is a <see cref="SetPetSwitch"/> event.</summary>
public readonly record struct CheckSetPetController;

/// <summary>Answers a <see cref="CheckSetPetController"/> event with the controller of the selected pet.</summary>
public readonly record struct SetPetSwitch(DressUpPetSwitchController dressUpPetSwitchController);

/// <summary>
/// Generates new skins for the characters and the pet from their current outfits, and saves them. Either all skin files are replaced or none,
/// see <see cref="SkinFiles"/>. The change to the next page waits until the save is complete.
/// </summary>
public sealed class DressUpSkinSaveController : BaseStagehandBehaviourController
{
    const int MaxAtlasSize = 4096;
    const double SaveTimeoutSeconds = 60;

    static Routine? leaving;

    public DressUpSwitchController? headNpc;
    public DressUpSwitchController? headPartnerNpc;
    public DressUpSwitchController? backNpc;
    public DressUpSwitchController? backPartnerNpc;

    DressUpPetSwitchController? dressUpPetSwitchController;
    bool canSave;
    Routine? saveRoutine;

    // Whether textures of dressed characters or pets are being saved, or still have to be saved.
    static bool IsSaving => LoadingScene.needSaveOnChangeScene || DressUpFlipOverController.AtSaveStage || DressUpPetsController.IsSaving;

    /// <summary>If outfits are being saved, calls <paramref name="leave"/> afterwards. Returns false if nothing is being saved.</summary>
    /// <param name="leave">Quits the game. Not called if the player starts the game again before everything is saved.</param>
    public static bool DelayLeavingIfSaving(Action leave)
    {
        if (!IsSaving)
            return false;
        Window.WasBroughtToFront = false;
        if (leaving is not { IsDone: false })
            leaving = Coroutines.Run(WaitForSaveAndLeave(leave));
        return true;
    }

    static IEnumerator WaitForSaveAndLeave(Action leave)
    {
        var latest = Clock.RealTime + SaveTimeoutSeconds;
        yield return Wait.Until(() => !IsSaving || Clock.RealTime > latest);
        if (!Window.WasBroughtToFront)
            leave();
    }

    protected override void Enabled()
    {
        this.RegisterEvent<NpcSaveDny>(_ => Save()).DisposeWhenDisabled(this);
        this.RegisterEvent<NeedSaveClothData>(_ => canSave = true).DisposeWhenDisabled(this);
        this.RegisterEvent<SaveOutfitsWithoutSkins>(_ => SaveWithoutSkins()).DisposeWhenDisabled(this);
        this.RegisterEvent<SetPetSwitch>(SaveSelectedPet).DisposeWhenDisabled(this);
    }

    // If the program loses its window, it quits without waiting for the skins.
    protected override void OnApplicationQuit()
    {
        if (IsSaving && canSave)
            SaveWithoutSkins();
    }

    void Save()
    {
        saveRoutine?.Stop();
        saveRoutine = Run(SaveAllSkins());
    }

    void SaveWithoutSkins()
    {
        this.SendEvent<CheckSetPetController>();
        canSave = true;
        SaveOutfitsAndDeleteSkins(NeedSaveDynId());
    }

    void SaveSelectedPet(SetPetSwitch e)
    {
        dressUpPetSwitchController = e.dressUpPetSwitchController;
        var pets = this.GetModel<PetModel>();
        pets.onLeaveDressUpScenePetName = $"{dressUpPetSwitchController.npcSaveType}";
        pets.Save();
    }

    IEnumerator SaveAllSkins()
    {
        this.LogInformation("SaveAllSkins start");
        this.SendEvent<CheckSetPetController>();
        var files = SkinFiles.Own;
        var ids = NeedSaveDynId();
        if (!this.GetSystem<IOSystem>().IsDiskEnough())
        {
            SaveOutfitsAndDeleteSkins(ids);
            yield break;
        }
        LoadingScene.SetPageChangeWaitFlag("SaveSkins1", PageChangeState.Waiting);
        DressUpFlipOverController.AtSaveStage = true;
        var saves = new List<Routine>();
        try
        {
            // Wait until the skins of previously selected pets are saved, because they are written to the same folder.
            while (DressUpPetsController.IsSaving)
                yield return null;
            files.Begin();
            // Start one character per frame, to keep the frames short. The slowest part of the work runs on background threads.
            foreach (var figure in Wearers())
            {
                saves.Add(Run(SaveCharacter(figure, $"{figure.npcSaveType}", figure == dressUpPetSwitchController)));
                yield return null;
            }
            foreach (var save in saves)
                yield return save;
            // If a skin is missing, replace none of them, so that old and new skins aren't mixed.
            if (!ids.All(files.IsWritten))
                yield break;
            if (canSave)
                yield return files.CommitNewSkins(ids, SaveOutfits);
            else
                files.CommitNewSkins(ids);
        }
        finally
        {
            saves.ForEach(static save => save.Stop());
            // Let the page change continue, even if the code below fails.
            LoadingScene.SetPageChangeWaitFlag(nameof(SaveAllSkins), PageChangeState.Ready);
            DressUpFlipOverController.AtSaveStage = false;
            try
            {
                if (files.End(ids))
                    this.SendCommand(new DressUpDynIsCpuCommand());
            }
            finally
            {
                SaveOutfitsAndDeleteSkins(ids);
            }
            if (this.SendQuery(new DressCanUpDataQuery()))
                UploadMissingDataCommand.UploadOutfit();
        }
        this.LogInformation("SaveAllSkins end");
    }

    /// <summary>Returns the ids of all skins to save.</summary>
    public string[] NeedSaveDynId() => [.. Wearers().Select(static figure => $"{figure.npcSaveType}")];

    /// <summary>Saves the images of a dressed character to temporary files.</summary>
    public IEnumerator SaveCharacter(DressUpSwitchController figure, string id, bool needRemoveDirtyPetId)
    {
        this.LogInformation($"SaveCharacter start:{id}");
        yield return GenerateTempFiles(figure, id);
        if (!needRemoveDirtyPetId)
            yield break;
        this.SendCommand(new RemoveGpuDynDataPetIdCommand((int)figure.npcSaveType));
        this.LogInformation($"SaveCharacter end:{id}");
    }

    /// <summary>Creates temporary files with the images of a dressed character.</summary>
    public IEnumerator GenerateTempFiles(DressUpSwitchController figure, string id)
    {
        this.LogInformation($"GenerateTempFiles start:{id}");
        yield return BoneweaveDynamicAtlas.PackSkin(figure, id, MaxAtlasSize, true, TextureFormat.Astc4x4);
        SkinFiles.Own.Write(id);
        this.LogInformation($"GenerateTempFiles end:{id}");
    }

    // Saves the outfits, and deletes the old character textures, which don't match the outfits.
    void SaveOutfitsAndDeleteSkins(string[] ids)
    {
        if (!canSave)
            return;
        SkinFiles.Own.Forget(ids);
        SaveOutfits();
    }

    void SaveOutfits()
    {
        canSave = false;
        this.SendCommand(new DressUpSaveClothDataCommand(DressUpAction.SaveOutfits));
    }

    /// <summary>
    /// Saves the images of a dressed character. Calls <paramref name="saveOutfits"/> to save the clothes, even if the images can't be written.
    /// </summary>
    public static IEnumerator SaveSkin(DressUpSwitchController figure, Action saveOutfits)
    {
        var (id, files) = ($"{figure.npcSaveType}", SkinFiles.Own);
        yield return BoneweaveDynamicAtlas.PackSkin(figure, id, MaxAtlasSize, true, TextureFormat.Astc4x4);
        var isSaved = false;
        try
        {
            if (files.Write(id))
                yield return files.CommitNewSkins([id], () =>
                {
                    isSaved = true;
                    saveOutfits();
                });
        }
        finally
        {
            if (!isSaved)
            {
                // The game recreates these images from the outfit. Without their backups, the next start can't restore the old ones.
                files.Forget([id]);
                files.CleanRollbackFiles();
                saveOutfits();
            }
        }
    }

    IEnumerable<DressUpSwitchController> Wearers() =>
        new[] { headPartnerNpc, backNpc, backPartnerNpc, headNpc, dressUpPetSwitchController }
            .OfType<DressUpSwitchController>().Where(static figure => figure.Exists());
}
