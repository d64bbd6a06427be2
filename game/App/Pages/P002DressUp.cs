using Casolet.Catalogue;
using Casolet.Community;
using Casolet.DressUp;
using Casolet.Progression;
using Casolet.State;
using Casolet.Ui;
using Casolet.Wearers;

namespace Casolet.App;

/// <summary>The page on which the player dresses characters and pets.</summary>
public sealed class P002DressUp : PBase
{
    const string Templates = "Blueprints/DressUpBlueprints/";

    public static readonly PageDescription Description = new(PageNumber.P002DressUp)
    {
        Interface = null,
        MusicEvent = "BGM_P003Social",
        Catalogue = PageCatalogue.Clothes,
        HasStore = true,
        Capture = new(CameraCaptureSource.DressUpBackGround, "CaptureBackGroundBodyRect", Screenshots.Outfit),
    };

    public override PageDescription Page => Description;

    protected override void Enabled()
    {
        base.Enabled();
        this.RegisterEvent<BoneweaveAttachmentSwitchOnStart>(_ => RefreshDress()).DisposeWhenDisabled(this);
        this.Report(new DressUpBvEvent(DressUpAction.OpenPage));
    }

    protected override IEnumerator SuperStart()
    {
        yield return base.SuperStart();
        DressUpSwitchController.ResetBoneweaveAttachmentSwitchCount();
        this.SendCommand(new DressUpLoadingFinishCommand());
        this.SendCommand(new DressUpSceneCreatPetCommand(gameViewNode, Templates + "PetParentBlueprint.blueprint"));
        this.SendCommand(new DressUpSceneCreatNpcCommand(gameViewNode, gameUINode, Templates + "PersonShow.blueprint"));
        this.SendCommand(new DressUpSceneCreatTabCommand(gameUINode, "Blueprints/TabBlueprints/DressUpTabBlueprint/DressUpTabTestBlueprint.blueprint",
            this.SendQuery(new GetDressUpTabJumpTabIdQuery())));
    }

    protected override void OnFinishLoading()
    {
        this.StartContestGuideIfNeeded();
        this.SendEvent<FinishLoadingEvent>();
    }

    protected override void OnGuideStepUpdateEvent(GuideStepUpdateEvent e)
    {
        if (e.Type == GuideType.FirstEnterContest)
            this.SendCommand(new GuideUpdateMaskTargetCommand(e.Type));
    }

    protected override void SuperDestroy()
    {
        this.SendCommand(new DressUpLeaveSceneCommand());
        DressUpSwitchController.ResetBoneweaveAttachmentSwitchCount();
    }

    protected override void OnClickHomeBtnEvent()
    {
        // New players can't leave before they have saved an outfit.
        if (this.GetModel<GameModel>().BackMainSceneCount == 0 && !this.GetSystem<GuideSystem>().IsGuideFinished(GuideType.DressUpSave))
            return;
        if (Unsaved is { } question)
        {
            var dialog = PopupFactory.CreateAndPopup<PopupCommonDialog>();
            dialog.SetDescriptionLocale(question);
            dialog.SetCallBack(Leave);
        }
        else
            Leave();
    }

    protected override string? Unsaved => this.GetSystem<DressUpSystem>().dressUpChange ? "Fashion_Back_Tips001" : null;

    // Outfits for a contest are never saved.
    protected override void SaveBeforeShutdown()
    {
        if (this.GetSystem<GameSystem>().EnterSceneSource != EnterSceneSource.Vote)
            this.SendEvent<SaveOutfitsWithoutSkins>();
    }

    void RefreshDress()
    {
        if (DressUpSwitchController.BoneweaveAttachmentSwitchCount != 0)
            return;
        this.SendCommand(new PlayerDressUpSetCommand());
        this.SendCommand(new PartnerDressUpSetCommand());
        this.SendCommand(new DressUpPetSetCommand());
        this.SendCommand(new DressUpRefreshFlipOverCommand());
        this.SendCommand(new DressUpBgRefreshCommand());
    }

    void Leave()
    {
        this.AddExitCompetitionBvEvent();
        this.SendCommand(new GoBackCommand());
    }
}
