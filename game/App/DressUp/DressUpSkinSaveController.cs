using System.Collections;
using Casolet.DressUp;
using Casolet.Engine;
using Casolet.Platform;
using Casolet.State;
using Casolet.Wearers;

namespace Casolet.App;

/// <summary>Saves the skins of everybody on the dress-up page.</summary>
public readonly record struct NpcSaveDny;

/// <summary>The outfits themselves are saved with the skins.</summary>
public readonly record struct NeedSaveClothData;

/// <summary>Asks for the pet on show.</summary>
public readonly record struct CheckSetPetController;

/// <summary>The pet on show.</summary>
public readonly record struct SetPetSwitch(DressUpPetSwitchController dressUpPetSwitchController);

/// <summary>
/// Bakes what the four figures and the pet wear, and puts the files in the place of the old ones, all or none: see
/// <see cref="SkinFiles"/>. The page change waits for that.
/// </summary>
public sealed class DressUpSkinSaveController : BaseStagehandBehaviourController
{
    const int MostPixelsASide = 4096;
    const int SavedOnLeaving = 8;
    const double LongestSave = 60;

    static Routine? leaving;

    public DressUpSwitchController? headNpc;
    public DressUpSwitchController? headPartnerNpc;
    public DressUpSwitchController? backNpc;
    public DressUpSwitchController? backPartnerNpc;

    DressUpPetSwitchController? dressUpPetSwitchController;
    bool canSave;
    Routine? saveRoutine;

    // From the tap on the save button on; and pets that were sent away.
    static bool IsSaving => LoadingScene.needSaveOnChangeScene || DressUpFlipOverController.AtSaveStage || DressUpPetsController.IsSaving;

    /// <summary>
    /// Whoever wants to go while something is being saved does so once it is written, or after a minute, unless the game is
    /// started again before. False if nothing is being saved.
    /// </summary>
    public static bool LeaveWhenSaved(Action leave)
    {
        if (!IsSaving)
            return false;
        Window.IsWanted = false;
        if (leaving is not { IsDone: false })
            leaving = Routines.Run(Leave(leave));
        return true;
    }

    static IEnumerator Leave(Action leave)
    {
        var latest = Clock.RealTime + LongestSave;
        yield return Wait.Until(() => !IsSaving || Clock.RealTime > latest);
        if (!Window.IsWanted)
            leave();
    }

    protected override void Enabled()
    {
        this.RegisterEvent<NpcSaveDny>(_ => Save()).EndWhenDisabled(this);
        this.RegisterEvent<NeedSaveClothData>(_ => canSave = true).EndWhenDisabled(this);
        this.RegisterEvent<SetPetSwitch>(KeepPet).EndWhenDisabled(this);
    }

    void Save()
    {
        saveRoutine?.Stop();
        saveRoutine = Run(SaveAllSkins());
    }

    void KeepPet(SetPetSwitch e)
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
            SaveOnlyOutfits(ids);
            yield break;
        }
        LoadingScene.SetWaitFlag("SaveSkins1", 0);
        DressUpFlipOverController.AtSaveStage = true;
        try
        {
            // Pets that were sent away write to the same folder, and nobody may leave before they are done.
            yield return Wait.Until(static () => !DressUpPetsController.IsSaving);
            files.Begin();
            foreach (var figure in Wearers())
                yield return SaveCharacter(figure, $"{figure.npcSaveType}", figure == dressUpPetSwitchController);
            // One skin that is missing would leave an old one beside the new.
            if (!ids.All(files.IsWritten))
                yield break;
            if (canSave)
                yield return files.Commit(ids, SaveOutfits);
            else
                files.Commit(ids);
        }
        finally
        {
            // First of all, so that nobody waits for ever if something throws here. They look in the next frame.
            this.GetSystem<GameSystem>().LoadingSceneWaitFlag = 1;
            DressUpFlipOverController.AtSaveStage = false;
            try
            {
                if (files.End(ids))
                    this.SendCommand(new DressUpDynIsCpuCommand());
            }
            finally
            {
                SaveOnlyOutfits(ids);
            }
            if (this.SendQuery(new DressCanUpDataQuery()))
                MoveToTownCommand.SendOutfit(showTips: false);
        }
        this.LogInformation("SaveAllSkins end");
    }

    /// <summary>Whose skins a save writes, in that order.</summary>
    public string[] NeedSaveDynId() => [.. Wearers().Select(static figure => $"{figure.npcSaveType}")];

    /// <summary>Bakes what one figure wears and writes it. It counts once everybody's skin is written.</summary>
    /// <param name="needRemoveDirtyPetId">The figure is a pet: its skin is of today's kind then.</param>
    public IEnumerator SaveCharacter(DressUpSwitchController figure, string id, bool needRemoveDirtyPetId)
    {
        this.LogInformation($"SaveCharacter start:{id}");
        yield return GenerateTempFiles(figure, id);
        if (!needRemoveDirtyPetId)
            yield break;
        this.SendCommand(new RemoveGpuDynDataPetIdCommand((int)figure.npcSaveType));
        this.LogInformation($"SaveCharacter end:{id}");
    }

    /// <summary>Bakes what one figure wears and writes it beside the skin that counts.</summary>
    public IEnumerator GenerateTempFiles(DressUpSwitchController figure, string id)
    {
        this.LogInformation($"GenerateTempFiles start:{id}");
        yield return BoneweaveDynamicAtlas.PackSkin(figure, id, MostPixelsASide, true, TextureFormat.Astc4x4);
        SkinFiles.Own.Write(id);
        this.LogInformation($"GenerateTempFiles end:{id}");
    }

    // They are small and wait for room on the disk. Skins that are missing are made anew from them; the old ones would show something else.
    void SaveOnlyOutfits(string[] ids)
    {
        if (!canSave)
            return;
        SkinFiles.Own.Forget(ids);
        SaveOutfits();
    }

    void SaveOutfits()
    {
        canSave = false;
        this.SendCommand(new DressUpSaveClothDataCommand(SavedOnLeaving));
    }

    /// <summary>Bakes what one figure wears and puts it in the place of the old skin, together with the outfit.</summary>
    public static IEnumerator SaveSkin(DressUpSwitchController figure, Action saveOutfits)
    {
        var (id, files) = ($"{figure.npcSaveType}", SkinFiles.Own);
        yield return BoneweaveDynamicAtlas.PackSkin(figure, id, MostPixelsASide, true, TextureFormat.Astc4x4);
        if (files.Write(id))
            yield return files.Commit([id], saveOutfits);
        else
            saveOutfits();
    }

    IEnumerable<DressUpSwitchController> Wearers() =>
        new[] { headPartnerNpc, backNpc, backPartnerNpc, headNpc, dressUpPetSwitchController }
            .OfType<DressUpSwitchController>().Where(static figure => figure.Exists());
}
