/*
 * Shows the selected pet, and saves the pet it replaces before destroying it. On a new selection,
 * DressUpPetsController hides the old figure and queues it with the routine from
 * DressUpPetItemController.SaveDyn, then creates the new figure. A single routine works through
 * the queue, one pet at a time. Meanwhile the static IsSaving is true, and
 * DressUpSkinSaveController waits for it before it writes its own skins. The pet that is still
 * selected at that point isn't queued: PetSaveDny hands its figure to DressUpSkinSaveController,
 * which saves it with the characters.
 */
using Casolet.DressUp;
using Casolet.State;
using Casolet.Wearers;

namespace Casolet.App;

/// <summary>Position and size of a pet on the dress-up page.</summary>
[DataInclude]
public sealed class PetScaleData
{
    /// <summary>Path of the pet's blueprint, relative to "Blueprints/DressUpBlueprints/".</summary>
    public string petName = "";
    public float scale = .6f;
    public Vector2 petPos = new(0, 3.5f);
}

/// <summary>Shows the selected pet next to the character.</summary>
public sealed class DressUpPetsController : BaseStagehandBehaviourController
{
    public StageObject? petParentPos;
    /// <summary>
    /// Position and, below, scale for pets without an entry in petScaleDataList.
    /// </summary>
    public Vector2 petPos = new(0, 3.5f);
    public float baseScale = .6f;
    public List<PetScaleData> petScaleDataList = [];

    /// <summary>
    /// Hidden pets waiting to be saved and destroyed. Saving is null if there is nothing to save,
    /// and the pet is then only destroyed.
    /// </summary>
    readonly Queue<(StageObject Pet, IEnumerator? Saving)> _petQueue = [];
    StageObject? currentPet;
    int currentPetId;
    /// <summary>
    /// Last requested X scale, kept so that the next pet faces the same way. A negative value
    /// mirrors the pet.
    /// </summary>
    float xFilp = 1;
    Routine? _currentStepwork;

    /// <summary>True after the player has selected another pet, until the changes to the previous pet are saved.</summary>
    public static bool IsSaving { get; private set; }

    protected override void Enabled()
    {
        this.RegisterEvent<ChangePetAnimShow>(wanted => RefreshPetShowState(wanted.petIntId)).DisposeWhenDisabled(this);
        this.RegisterEvent<DressUpChangePetRotation>(turned => RefreshRotation(turned.rotation)).DisposeWhenDisabled(this);
        this.RegisterEvent<PetBoneweaveAttachmentSwitchOnStart>(_ => this.SendCommand(new DressUpPetSetDressUpCommand())).DisposeWhenDisabled(this);
        this.RegisterEvent<CheckSetPetController>(_ => PetSaveDny()).DisposeWhenDisabled(this);
    }

    protected override void Disabled()
    {
        if (_currentStepwork is { IsDone: false } saving)
            saving.Stop();
    }

    void RefreshPetShowState(int pet)
    {
        // The id alone isn't enough: it starts at 0, so a first request for pet 0 would be ignored
        // without the check for an existing figure.
        if (pet == currentPetId && currentPet.Exists())
            return;
        // Must run before currentPet is replaced, because it takes the old figure from there. It
        // also runs if the new id has no blueprint, so the old pet disappears in that case too.
        SavePetDyn();
        currentPetId = pet;
        var path = this.SendQuery(new PetBlueprintPathByIdQuery(pet));
        if (path.Length == 0)
            return;
        currentPet = ResourceUtil.InstantiateDump("Blueprints/DressUpBlueprints/" + path, petParentPos);
        if (currentPet == null)
            return;
        var place = petScaleDataList.Find(place => place.petName == path);
        // The position applies to the pet, but the scale to this controller's object. The pet's
        // own scale is left to RefreshRotation, which changes only X.
        currentPet.LocalPosition = new Vector3(place?.petPos ?? petPos, 0);
        Object.LocalScale = new Vector3(place?.scale ?? baseScale);
        RefreshRotation(xFilp);
    }

    void RefreshRotation(float rotation)
    {
        xFilp = rotation;
        if (currentPet.Exists())
            currentPet.LocalScale = currentPet.LocalScale with { X = rotation };
    }

    void PetSaveDny()
    {
        // Without a pet no event is sent, and DressUpSkinSaveController keeps the figure it
        // received before.
        if (currentPet.Exists() && currentPet.Get<DressUpPetItemController>()?.dressUpPetSwitchController is { } figure)
            this.SendEvent(new SetPetSwitch(figure));
    }

    void SavePetDyn()
    {
        if (!currentPet.Exists())
            return;
        // The figure is only hidden, because its skin is still to be packed from it. Being
        // disabled, it no longer receives PetDress events, so clothes for the next pet don't
        // change it.
        currentPet.SetActive(false);
        _petQueue.Enqueue((currentPet, currentPet.Get<DressUpPetItemController>()?.SaveDyn()));
        currentPet = null;
        // A running routine also picks up pets queued later. If the player goes from A to B to C
        // while A is being saved, the same routine saves B after A.
        if (_currentStepwork is not { IsDone: false })
            _currentStepwork = Run(ProcessQueueStepwork());
    }

    IEnumerator ProcessQueueStepwork()
    {
        LoadingScene.SetPageChangeWaitFlag(nameof(ProcessQueueStepwork), PageChangeState.Waiting);
        IsSaving = true;
        try
        {
            while (_petQueue.TryDequeue(out var next))
            {
                // The figure may have been destroyed while it waited in the queue.
                if (!next.Pet.Exists())
                    continue;
                yield return next.Saving;
                next.Pet.Destroy();
            }
        }
        finally
        {
            // Reset in the finally block, so that a failed save doesn't keep
            // DressUpSkinSaveController and the page change waiting.
            IsSaving = false;
            // Let the page change continue. If the characters' skins are still being saved, DressUpSkinSaveController does this later.
            if (!DressUpFlipOverController.AtSaveStage)
                LoadingScene.SetPageChangeWaitFlag($"{nameof(ProcessQueueStepwork)} done", PageChangeState.Ready);
        }
    }
}

/// <summary>Displays a pet on the dress-up page, and saves its outfit and its skin.</summary>
public sealed class DressUpPetItemController : BaseStagehandBehaviourController
{
    public DressUpPetSwitchController? dressUpPetSwitchController;

    readonly IdleAnimator motion = new(GameConst.petFrontAnimations);

    protected override void Enabled()
    {
        this.RegisterEvent<PetDress>(RefreshSlotData).DisposeWhenDisabled(this);
        this.RegisterEvent<PetChangeCurrentShowNpcAnim>(_ => motion.Show()).DisposeWhenDisabled(this);
    }

    protected override void Start()
    {
        motion.Figure = dressUpPetSwitchController?.Skeleton;
        motion.PlayIdle();
    }

    protected override void Destroyed() => motion.Figure = null;

    /// <summary>
    /// Returns a routine that saves the pet's current outfit and skin, or null if the outfit hasn't changed. The outfit is copied now, because the
    /// player may change it before the routine runs.
    /// </summary>
    public IEnumerator? SaveDyn()
    {
        if (dressUpPetSwitchController is not { } figure || !this.SendQuery(new CheckPetNeedSaveDynQuery((int)figure.npcSaveType)))
            return null;
        // The save type is the pet's id plus an offset. The outfits are stored under the plain id,
        // while the query above and RemoveGpuDynDataPetIdCommand take the save type.
        var pet = (int)figure.npcSaveType - DressUpSystem.PetIdToSaveTypeOffset;
        // The copy is made here and not in the overload below, because the body of an iterator
        // doesn't run until its first step, which may be much later.
        return this.GetSystem<DressUpSystem>().dressUpPetDataClone?.GetValueOrDefault(pet)?.DeepClone() is { } outfit
            ? SaveDyn(figure, pet, outfit)
            : null;
    }

    IEnumerator SaveDyn(DressUpSwitchController figure, int pet, DressUpData outfit)
    {
        // The outfit is stored through the callback, so that it changes together with the images
        // and the two keep matching.
        yield return DressUpSkinSaveController.SaveSkin(figure, () => this.GetSystem<DressUpSystem>().SetPetDressUpData(pet, outfit));
        this.SendCommand(new RemoveGpuDynDataPetIdCommand((int)figure.npcSaveType));
    }

    void RefreshSlotData(PetDress dress)
    {
        if (dressUpPetSwitchController is not { } figure)
            return;
        figure.ChangeTexture(dress.slot, GarmentSprites.Load(dress.imagePath), Color.White, MaskUse.None, false, 1);
        // Clears the material of all slots, not only of the one that was just dressed.
        foreach (var slot in figure.Skeleton?.Slots ?? [])
            slot.Material = null;
    }
}
