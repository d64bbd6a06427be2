using Casolet.Decor;
using Casolet.State;

namespace Casolet.DressUp;

/// <summary>
/// Manages the outfits while the dress-up page is open. The player changes copies of the saved outfits. Events notify the characters, the catalogue
/// and the buttons of each change.
/// </summary>
public sealed partial class DressUpSystem : AbstractSystem
{
    const int ChangesToExceedForContest = 4;

    readonly HashSet<int> petDressUpChangeId = [];
    readonly HashSet<int> dressUpPetHasChangeItem = [];
    IDisposable[] listeners = [];
    bool dressUpHasChange;
    bool dressUpPartnerHasChange;

    /// <summary>Copy of the player's saved outfit, to which the changes are made. Null while the dress-up page isn't open.</summary>
    public DressUpData? dressUpPlayerDataClone { get; private set; }
    public DressUpData? dressUpPartnerDataClone { get; private set; }
    public Dictionary<int, DressUpData>? dressUpPetDataClone { get; private set; }

    /// <summary>True while the player's own character is being dressed, false for the partner.</summary>
    public BindableProperty<bool> playerDressDataChange { get; } = new();

    /// <summary>Whether the character is seen from the front.</summary>
    public BindableProperty<bool> playerFlipOver { get; } = new();

    /// <summary>The character's rotation: 0 for the front, 1 for the mirrored front, 2 for the back, 3 for the mirrored back.</summary>
    public BindableProperty<int> playerFlipClickTimes { get; } = new();

    /// <summary>Id of the displayed pet, or 0 for none.</summary>
    public BindableProperty<int> currentPetId { get; } = new();

    /// <summary>Number of taps in the catalogue since the page was opened.</summary>
    public BindableProperty<int> dressUpChangeTimes { get; } = new();

    /// <summary>Whether there are unsaved changes.</summary>
    public BindableProperty<bool> dressUpChange { get; } = new();

    public DressUpCacheDataModel dressUpCacheDataModel { get; private set; } = new();

    /// <summary>Default clothes of the character that is being dressed, by the id of their catalogue tab.</summary>
    public Dictionary<int, DressUpSystemInfo> currentBaseDressInfoDictionary =>
        playerDressDataChange ? dressUpCacheDataModel.playerBaseDressInfoData : dressUpCacheDataModel.partnerBaseDressInfoData;

    public DressUpData? CurrentOutfit => playerDressDataChange ? dressUpPlayerDataClone : dressUpPartnerDataClone;

    /// <summary>Whether the clothes or the selected pet have changed since they were last saved.</summary>
    public bool HasUnsavedChanges => dressUpChange || currentPetId != this.GetModel<PetModel>().currentPetId;

    bool IsForContest => this.GetSystem<GameSystem>().EnterSceneSource == EnterSceneSource.Vote;

    bool IsInitialized => listeners.Length > 0;

    /// <summary>Whether the player has changed enough clothes to enter the outfit in a contest.</summary>
    public bool CanSave() => dressUpChangeTimes > ChangesToExceedForContest;

    /// <summary>Whether the character has default clothes for a catalogue tab.</summary>
    public bool IsDefaultType(int tab) => currentBaseDressInfoDictionary.ContainsKey(tab);

    /// <summary>Loads the outfits that the player can edit on the dress-up page.</summary>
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
        playerDressDataChange.Value = true;
        playerFlipOver.Value = true;
        playerFlipClickTimes.Value = 0;
        // Forget changes from the last visit. The player may have left the page without saving them.
        dressUpChange.Value = false;
        ResetDressUpChangeData(countTasks: false);
        RefreshDressUpAndBg();
    }

    /// <summary>Discards all unsaved changes to outfits when the dress-up page closes.</summary>
    public void LeaveSceneSetDressUpDataIsNull()
    {
        (dressUpPlayerDataClone, dressUpPartnerDataClone, dressUpPetDataClone) = (null, null, null);
        playerDressDataChange.Value = true;
        petDressUpChangeId.Clear();
    }

    /// <summary>Displays the character that is being dressed, from the front or from behind.</summary>
    public void ShowCurrentCharacter()
    {
        if (IsInitialized)
            this.SendEvent(new NpcFlipShow(playerDressDataChange, playerFlipOver));
    }

    protected override void OnInit()
    {
        playerDressDataChange.Value = true;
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

    // Marks pets whose images must be created again.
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
        if (IsInitialized)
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
