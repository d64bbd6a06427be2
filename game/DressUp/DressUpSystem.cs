using Casolet.Decor;
using Casolet.Engine;
using Casolet.State;

namespace Casolet.DressUp;

/// <summary>
/// Manages the outfits while the dress-up page is open: it holds copies of them, and knows which character is being dressed and from which side it
/// is seen. All changes of outfits are made here, and raise events for the characters, the catalogue and the buttons.
/// </summary>
public sealed partial class DressUpSystem : AbstractSystem
{
    const int ContestChangeThreshold = 4;

    readonly HashSet<int> petDressUpChangeId = [];
    readonly HashSet<int> dressUpPetHasChangeItem = [];
    IDisposable[] listeners = [];
    bool dressUpHasChange;
    bool dressUpPartnerHasChange;

    /// <summary>Copy of the player's outfit. All copies are null while the page isn't open.</summary>
    public DressUpData? dressUpPlayerDataClone { get; private set; }
    public DressUpData? dressUpPartnerDataClone { get; private set; }
    public Dictionary<int, DressUpData>? dressUpPetDataClone { get; private set; }

    /// <summary>Whether the player's character is being dressed, and not the partner.</summary>
    public BindableProperty<bool> playerDressDataChange { get; } = new();

    /// <summary>Whether the page shows the partner first when it opens the next time.</summary>
    public bool BeginsWithPartner { get; set; }

    /// <summary>Whether the character's face is visible.</summary>
    public BindableProperty<bool> playerFlipOver { get; } = new();

    /// <summary>The character's rotation: 0 for the front, 1 for the mirrored front, 2 for the back, 3 for the mirrored back.</summary>
    public BindableProperty<int> playerFlipClickTimes { get; } = new();

    /// <summary>Id of the displayed pet; 0 for none.</summary>
    public BindableProperty<int> currentPetId { get; } = new();

    /// <summary>Number of taps in the catalogue since the page was opened.</summary>
    public BindableProperty<int> dressUpChangeTimes { get; } = new();

    /// <summary>Whether there are unsaved changes.</summary>
    public BindableProperty<bool> dressUpChange { get; } = new();

    public DressUpCacheDataModel dressUpCacheDataModel { get; private set; } = new();

    /// <summary>Default clothes of the character that is being dressed, by tab.</summary>
    public Dictionary<int, DressUpSystemInfo> currentBaseDressInfoDictionary =>
        playerDressDataChange ? dressUpCacheDataModel.playerBaseDressInfoData : dressUpCacheDataModel.partnerBaseDressInfoData;

    public DressUpData? CurrentOutfit => playerDressDataChange ? dressUpPlayerDataClone : dressUpPartnerDataClone;

    /// <summary>
    /// Whether there is something to save. Includes the removal of a pet, although the player isn't asked about it when leaving the page.
    /// </summary>
    public bool HasUnsavedChanges => dressUpChange || currentPetId != this.GetModel<PetModel>().currentPetId;

    bool IsForContest => this.GetSystem<GameSystem>().EnterSceneSource == EnterSceneSource.Vote;

    bool IsListening => listeners.Length > 0;

    /// <summary>Whether enough has been changed for a contest.</summary>
    public bool CanSave() => dressUpChangeTimes > ContestChangeThreshold;

    /// <summary>Whether the character always wears something of this tab.</summary>
    public bool IsDefaultType(int tab) => currentBaseDressInfoDictionary.ContainsKey(tab);

    /// <summary>Copies the saved outfits when the page opens. For a contest, all characters start in their default clothes.</summary>
    public void DressUpAtSceneLoadingFinish()
    {
        if (this.FindModel<PlayerModel>() is not { } people)
            return;
        if (IsForContest)
        {
            dressUpPlayerDataClone = dressUpCacheDataModel.dressUpBaseData.DeepClone();
            dressUpPartnerDataClone = dressUpCacheDataModel.dressUpPartnerBaseData.DeepClone();
            dressUpPetDataClone = GetClonePetDataBase();
            currentPetId.Value = 0;
        }
        else
        {
            dressUpPlayerDataClone = people.GetPlayerDressUpData().DeepClone();
            dressUpPartnerDataClone = people.GetPartnerDressUpData().DeepClone();
            if (this.FindModel<PetModel>() is { } pets)
                (dressUpPetDataClone, currentPetId.Value) = (pets.GetPetsDressUpData(), pets.currentPetId);
        }
        dressUpChangeTimes.Value = 0;
        playerDressDataChange.Value = !BeginsWithPartner;
        BeginsWithPartner = false;
        playerFlipOver.Value = true;
        playerFlipClickTimes.Value = 0;
        // The player may have left the page without saving last time.
        dressUpChange.Value = false;
        ResetDressUpChangeData(countTasks: false);
        RefreshDressUpAndBg();
    }

    /// <summary>Discards the copies of the outfits when the page closes.</summary>
    public void LeaveSceneSetDressUpDataIsNull()
    {
        (dressUpPlayerDataClone, dressUpPartnerDataClone, dressUpPetDataClone) = (null, null, null);
        playerDressDataChange.Value = true;
        petDressUpChangeId.Clear();
    }

    /// <summary>Displays the character that is being dressed, from the selected side.</summary>
    public void ShowCurrentCharacter()
    {
        if (IsListening)
            this.SendEvent(new NpcFlipShow(playerDressDataChange, playerFlipOver));
    }

    protected override void OnInit()
    {
        playerDressDataChange.Value = true;
        // This model may not be complete yet, because its own initialization can create this system.
        dressUpCacheDataModel = this.GetModel<DressUpCacheDataModel>();
        listeners =
        [
            playerDressDataChange.Register(OnCharacterSelected),
            playerFlipOver.Register(_ => ShowCurrentCharacter()),
            playerFlipClickTimes.Register(Turn),
            currentPetId.Register(_ => this.SendCommand(new DressUpPetSetCommand())),
            dressUpChangeTimes.Register(_ =>
            {
                if (IsForContest && CanSave())
                    this.SendEvent(new SaveImageChange(BtnState.Entry));
            }),
        ];
        MarkOutdatedPetSkins();
    }

    protected override void OnReset()
    {
        foreach (var listener in listeners)
            listener.Dispose();
        listeners = [];
    }

    // Marks pets whose saved textures may have the format of an earlier version.
    void MarkOutdatedPetSkins()
    {
        if (this.FindModel<PlayerModel>() is not { dirtyDynData: true } || this.FindModel<PetModel>() is not { isDirtyDataInitialize: false } pets)
            return;
        pets.dirtyPetDynData = [.. this.GetSystem<DecorSystem>().GetAllRoomCreatedPet()];
        pets.isDirtyDataInitialize = true;
        pets.Save();
    }

    void OnCharacterSelected(bool isPlayer)
    {
        if (IsListening)
        {
            this.SendEvent<RefreshDressUpTabItemRefreshSelectState>();
            this.SendEvent(new Tabs.SelectEvent(isPlayer));
            ShowCurrentCharacter();
            this.SendEvent<ChangePersonEffect>();
            this.SendEvent<DressUpTabRefreshDelete>();
        }
        RefreshDressUpAndBg();
    }

    void Turn(int step)
    {
        if (step is < 0 or > 3)
        {
            playerFlipClickTimes.Value = 0;
            return;
        }
        var isMirrored = step is 1 or 3;
        this.SendEvent(new DressUpChangeRotation(isMirrored ? 180 : 0));
        this.SendEvent(new DressUpChangePetRotation(isMirrored ? -1 : 1));
        playerFlipOver.Value = step < 2;
    }
}
