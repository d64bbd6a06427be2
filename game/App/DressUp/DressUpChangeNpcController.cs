/*
 * Turns clicks on the dress-up page's buttons into commands and events, and updates the buttons
 * when events report a new state. Enabled subscribes to those events for as long as the object is
 * enabled, while Start attaches the click handlers and queries the initial selection. The save
 * buttons share SaveBtnClick, which answers with a tip, opens the photo popup or starts the change
 * of scene, depending on where the player came from. Saving clothes and scaling figures happen
 * elsewhere: this controller only sends the events for them. A second, small controller hides its
 * own object if there is no character to choose.
 */
using Casolet.Community;
using Casolet.DressUp;
using Casolet.Progression;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Ui;
using Casolet.Votes;
using Casolet.Widgets;

namespace Casolet.App;

/// <summary>The buttons of the dress-up page: for selecting a character, saving or removing the outfit, taking photos and leaving.</summary>
public sealed class DressUpChangeNpcController : BaseStagehandBehaviourController
{
    /// <summary>
    /// Used for the photo popup if the page has no CaptureBackGroundBodyRect.
    /// </summary>
    const float DefaultPhotoFrameY = 300;

    public StageObject? playerBtn;
    public StageObject? partnerBtn;
    /// <summary>
    /// ChangeSelectedNpc activates one of these two marks and deactivates the other.
    /// </summary>
    public StageObject? playerBtnSelect;
    public StageObject? partnerBtnSelect;
    public DynamicTextureHolder? playerHeadBg;
    public DynamicTextureHolder? partnerHeadBg;
    public StageObject? deleteAllDress;
    public StageObject? saveCurrentDress;
    /// <summary>
    /// The default look of the save button. ChangeSaveImage hides it for every state.
    /// </summary>
    public StageObject? saveBtnObj;
    public StageObject? postObj;
    public StageObject? entryGrayBtnObj;
    public StageObject? entryBtnObj;
    public StageObject? goHome;
    public StageObject? photoBtn;
    /// <summary>Button that puts on a random outfit. Only for developers.</summary>
    public StageObject? randomBtn;
    /// <summary>Button that unlocks all clothes. Only for developers.</summary>
    public StageObject? allUnlockBtn;
    /// <summary>Text field for developers: the id under which outfits are uploaded to the server or downloaded from it.</summary>
    public StageObject? downSaveKeyObj;
    public InputField? downSaveKey;
    public StageObject? getCurrentIdDressUpDataBtn;
    public StageObject? upCurrentDressUpDataBtn;
    /// <summary>Background of the contest's name.</summary>
    public Image? gameNameBg;
    public Text? gameName;

    StageObject? photoArea;

    protected override void Enabled()
    {
        // Deactivates only the children. This object stays active, so its subscriptions, which end
        // when it is disabled, still receive EndPhotoEvent.
        this.RegisterEvent<BeginPhotoEvent>(_ => Object.SetChildrenActive(false)).DisposeWhenDisabled(this);
        this.RegisterEvent<EndPhotoEvent>(_ => Object.SetChildrenActive(true)).DisposeWhenDisabled(this);
        this.RegisterEvent<Tabs.SelectEvent>(selected => ChangeSelectedNpc(selected.selectPlayer)).DisposeWhenDisabled(this);
        this.RegisterEvent<SaveImageChange>(changed => ChangeSaveImage(changed.canPost)).DisposeWhenDisabled(this);
    }

    protected override void Start()
    {
        photoArea = Engine.Pages.Find("CaptureRect");
        // The click only sends the command. The marks move when a Tabs.SelectEvent arrives.
        playerBtn?.OnUpOnceClick((_, _) => this.SendCommand(new DressUpChangeDressSelect(true)), buttonSound: "");
        partnerBtn?.OnUpOnceClick((_, _) => this.SendCommand(new DressUpChangeDressSelect(false)), buttonSound: "");
        deleteAllDress?.OnUpOnceClick((_, _) => this.SendCommand(new DressUpDeleteAllCommand()));
        // The looks of the save button share one handler, so the state chosen by ChangeSaveImage
        // doesn't matter to the click. The gray button reacts too: in a contest, SaveBtnClick
        // explains with a tip that the outfit can't be saved yet.
        foreach (var button in (StageObject?[])[saveCurrentDress, postObj, entryGrayBtnObj, entryBtnObj])
            button?.OnUpOnceClick((_, _) => SaveBtnClick());
        // New players have no home button yet. They leave the page with the save button.
        goHome?.SetActive(this.GetModel<GameModel>().BackMainSceneCount > 0);
        goHome?.OnUpOnceClick((_, _) => GoHome());
        photoBtn?.OnUpOnceClick((_, _) => TakePhoto(), buttonSound: "");
        // The events report only later changes, so the current selection has to be queried once.
        ChangeSelectedNpc(this.SendQuery(new DressUpPlayerDressDataChangeValueQuery()));
        CheckNeedCheatBtn();
    }

    public void ChangeSelectedNpc(bool selectPlayer)
    {
        // If one mark is missing, the head backgrounds stay unchanged as well.
        if (playerBtnSelect == null || partnerBtnSelect == null)
            return;
        playerBtnSelect.SetActive(selectPlayer);
        partnerBtnSelect.SetActive(!selectPlayer);
        playerHeadBg?.spriteName = Background(selectPlayer);
        partnerHeadBg?.spriteName = Background(!selectPlayer);

        static string Background(bool isSelected) => isSelected ? "Icon_Fashion_Role002" : "Icon_Fashion_Role001";
    }

    public void ChangeSaveImage(BtnState state)
    {
        // None shows nothing in place of the hidden button. NotEntry and Entry set both entry
        // buttons, so that exactly one of the pair is active: NotEntry gives gray on and normal
        // off, Entry the reverse.
        saveBtnObj?.SetActive(false);
        if (state == BtnState.Post)
            postObj?.SetActive(true);
        else if (state != BtnState.None)
        {
            entryGrayBtnObj?.SetActive(state == BtnState.NotEntry);
            entryBtnObj?.SetActive(state == BtnState.Entry);
        }
    }

    /// <summary>Shows the name of the contest for which the outfit is made.</summary>
    public void SetGameName() => ContestRibbon.Show(gameNameBg, gameName, this.GetSystem<VoteSystem>().JoinContestId);

    public void SaveBtnClick()
    {
        // Comes before the checks, so the guides are finished even if the click ends with a tip.
        FinishGuides();
        var source = this.GetSystem<GameSystem>().EnterSceneSource;
        // The two refusals must come before the general case for community and contests. For
        // example, a community player whose posts aren't full fails both conditions and gets the
        // photo popup in the third branch.
        if (source == EnterSceneSource.Community && this.GetModel<CommunityModel>().IsPostFull)
            this.SendCommand(new CommonTipCommand("Common_Tips003"));
        else if (source == EnterSceneSource.Vote && !this.GetSystem<DressUpSystem>().CanSave())
            this.SendCommand(new CommonTipCommand("LikesVote_Tips009"));
        else if (source is EnterSceneSource.Community or EnterSceneSource.Vote)
        {
            var area = Engine.Pages.Find("CaptureBackGroundBodyRect");
            // The capture event is passed as a callback, so it is sent when the popup calls it,
            // not here. Without the area, the popup gets the default height of 300 and no size.
            PopupFactory.CreateAndPopup<PopupTakePhoto>().SetCaptureData(
                () => this.SendEvent(new CameraBackgroundCaptureEvent(CameraCaptureSource.DressUpBackGround)),
                true, area?.LocalPosition.Y ?? DefaultPhotoFrameY, area?.Size);
        }
        else
        {
            this.SendCommand(new ClickSaveToChangeSceneCommand());
            // Sets canSave in DressUpSkinSaveController. Without this event, the next save of the
            // skins would leave out the chosen clothes.
            this.SendEvent<NeedSaveClothData>();
        }
    }

    void GoHome()
    {
        FinishGuides();
        this.SendEvent<HomeBtnClickEvent>();
    }

    /// <summary>
    /// Runs on every click on save or home, so the guide commands are sent repeatedly, not just the
    /// first time. The character tutorial is finished only once the follower is unlocked.
    /// </summary>
    void FinishGuides()
    {
        if (this.GetSystem<UnlockedItemSystem>().IsUnlockedFollower())
            this.SendCommand(new FinishCharacterTutorialCommand());
        this.SendCommand(new GuideFinishedDressUpCommand(GuideType.DressUpClickDress));
        this.SendCommand(new GuideFinishedDressUpCommand(GuideType.DressUpSave));
    }

    void TakePhoto()
    {
        this.SendCommand(new DailyTaskCommand(TaskType.Picture));
        // DressUpFlipOverController gives the front figures their photo scale on this event and
        // their base scale on NpcScaleReset, so the capture has to stay between the two. If the
        // page has no CaptureRect, only the capture is skipped.
        this.SendEvent<NpcScaleChange>();
        if (photoArea.Exists())
            this.SendCommand(new Rooms.CameraCaptureCommand(CameraCaptureSource.DressUp, photoArea, isVibrate: true));
        this.SendEvent<NpcScaleReset>();
        this.SendCommand(new InterstitialPlayCommand(InterstitialSource.AfterClickTakePhotoPopup));
        this.Report(new DressUpBvEvent(DressUpAction.TakePhoto));
        SoundManager.ExecuteEvent("SFX_Common_UI_TakePhoto");
    }

    void CheckNeedCheatBtn()
    {
        // The developer mode is read once, at the start. Switching it later doesn't show or hide
        // these tools until the page is created again.
        foreach (var tool in (StageObject?[])[randomBtn, allUnlockBtn, downSaveKeyObj, getCurrentIdDressUpDataBtn, upCurrentDressUpDataBtn])
            tool?.SetActive(DeveloperPanel.IsOn);
        randomBtn?.OnUpOnceClick((_, _) => this.SendCommand(new DressUpRandomCommand()));
        allUnlockBtn?.OnUpOnceClick((_, _) => this.SendCommand(new DressUpTabItemAllUnLockCommand()));
        // The id is read at the time of the click, so it is the text entered last. A missing field
        // gives an empty id, for which the download and upload commands do nothing.
        getCurrentIdDressUpDataBtn?.OnUpOnceClick((_, _) => this.SendCommand(new DressUpGetIdDressUpDataCommand(downSaveKey?.Value ?? "")));
        upCurrentDressUpDataBtn?.OnUpOnceClick((_, _) => this.SendCommand(new DressUpCheatUpCurrentDataCommand(downSaveKey?.Value ?? "")));
    }
}

/// <summary>Hides the buttons for selecting a character if there is no choice, for example in contests.</summary>
public sealed class DressUpChangeSelectActivityController : BaseStagehandBehaviourController
{
    /// <summary>
    /// Asked each time the object is enabled. If the answer is false, the object deactivates
    /// itself, and other code must activate it before the query runs again.
    /// </summary>
    protected override void Enabled() => Object.SetActive(this.SendQuery(new DressUpSelectShowQuery()));
}
