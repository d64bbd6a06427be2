using Casolet.Decor;
using Casolet.Engine;
using Casolet.State;

namespace Casolet.DressUp;

/// <summary>
/// The wardrobe while its page is open: copies of everybody's outfits, who is being dressed, and from which side one looks.
/// Nobody else changes an outfit. Each change goes out as events that the figures, the catalogue and the buttons hear.
/// </summary>
public sealed partial class DressUpSystem : AbstractSystem
{
    const int ChangesForContest = 4;

    readonly HashSet<int> petDressUpChangeId = [];
    readonly HashSet<int> dressUpPetHasChangeItem = [];
    IDisposable[] listeners = [];
    bool dressUpHasChange;
    bool dressUpPartnerHasChange;

    /// <summary>Null while the page isn't open, as the other copies.</summary>
    public DressUpData? dressUpPlayerDataClone { get; private set; }
    public DressUpData? dressUpPartnerDataClone { get; private set; }
    public Dictionary<int, DressUpData>? dressUpPetDataClone { get; private set; }

    /// <summary>The player is being dressed, not the partner.</summary>
    public BindableProperty<bool> playerDressDataChange { get; } = new();

    /// <summary>The next visit to the page is for the partner.</summary>
    public bool BeginsWithPartner { get; set; }

    /// <summary>One sees the face.</summary>
    public BindableProperty<bool> playerFlipOver { get; } = new();

    /// <summary>Quarters of a whole turn: the front, the front in the mirror, the back, the back in the mirror.</summary>
    public BindableProperty<int> playerFlipClickTimes { get; } = new();

    /// <summary>0 while no pet is shown.</summary>
    public BindableProperty<int> currentPetId { get; } = new();

    /// <summary>Taps in the catalogue since the page was opened.</summary>
    public BindableProperty<int> dressUpChangeTimes { get; } = new();

    /// <summary>Something isn't saved yet.</summary>
    public BindableProperty<bool> dressUpChange { get; } = new();

    public DressUpCacheDataModel dressUpCacheDataModel { get; private set; } = new();

    /// <summary>What the person who is being dressed wears wherever nothing else is worn, by tab.</summary>
    public Dictionary<int, DressUpSystemInfo> currentBaseDressInfoDictionary =>
        playerDressDataChange ? dressUpCacheDataModel.playerBaseDressInfoData : dressUpCacheDataModel.partnerBaseDressInfoData;

    public DressUpData? CurrentOutfit => playerDressDataChange ? dressUpPlayerDataClone : dressUpPartnerDataClone;

    /// <summary>Sending a pet away counts too, though leaving the page then asks nothing.</summary>
    public bool HasUnsaved => dressUpChange || currentPetId != this.GetModel<PetModel>().currentPetId;

    bool IsForContest => this.GetSystem<GameSystem>().EnterSceneSource == EnterSceneSource.Vote;

    bool IsListening => listeners.Length > 0;

    /// <summary>Enough has been changed for a contest.</summary>
    public bool CanSave() => dressUpChangeTimes > ChangesForContest;

    /// <summary>Whether the person never goes without a piece of that tab.</summary>
    public bool IsDefaultType(int tab) => currentBaseDressInfoDictionary.ContainsKey(tab);

    /// <summary>The page begins.</summary>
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
        // The visit before may have ended without saving.
        dressUpChange.Value = false;
        ResetDressUpChangeData(countTasks: false);
        RefreshDressUpAndBg();
    }

    /// <summary>The page ends.</summary>
    public void LeaveSceneSetDressUpDataIsNull()
    {
        (dressUpPlayerDataClone, dressUpPartnerDataClone, dressUpPetDataClone) = (null, null, null);
        playerDressDataChange.Value = true;
        petDressUpChangeId.Clear();
    }

    /// <summary>Shows the person who is being dressed, from the side that was chosen.</summary>
    public void ShowPerson()
    {
        if (IsListening)
            this.SendEvent(new NpcFlipShow(playerDressDataChange, playerFlipOver));
    }

    protected override void OnInit()
    {
        playerDressDataChange.Value = true;
        // It may be this model that has brought the system into being: it is still being built then.
        dressUpCacheDataModel = this.GetModel<DressUpCacheDataModel>();
        listeners =
        [
            playerDressDataChange.Register(ChangePerson),
            playerFlipOver.Register(_ => ShowPerson()),
            playerFlipClickTimes.Register(Turn),
            currentPetId.Register(_ => this.SendCommand(new DressUpPetSetCommand())),
            dressUpChangeTimes.Register(_ =>
            {
                if (IsForContest && CanSave())
                    this.SendEvent(new SaveImageChange(BtnState.Entry));
            }),
        ];
        MarkOldPetSkins();
    }

    protected override void OnReset()
    {
        foreach (var listener in listeners)
            listener.Dispose();
        listeners = [];
    }

    // Pets in the rooms may still show skins that an earlier program packed.
    void MarkOldPetSkins()
    {
        if (this.FindModel<PlayerModel>() is not { dirtyDynData: true } || this.FindModel<PetModel>() is not { isDirtyDataInitialize: false } pets)
            return;
        pets.dirtyPetDynData = [.. this.GetSystem<DecorSystem>().GetAllRoomCreatedPet()];
        pets.isDirtyDataInitialize = true;
        pets.Save();
    }

    void ChangePerson(bool isPlayer)
    {
        if (IsListening)
        {
            this.SendEvent<RefreshDressUpTabItemRefreshSelectState>();
            this.SendEvent(new Tabs.SelectEvent(isPlayer));
            ShowPerson();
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
