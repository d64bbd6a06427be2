using Casolet.Community;
using Casolet.Decor;
using Casolet.Progression;
using Casolet.State;
using Casolet.Ui;
using Casolet.Widgets;

namespace Casolet.App;

/// <summary>The in-game phone: a popup with the posts of other players and the player's own posts.</summary>
public sealed class CommunityView : BasePopup
{
    const string MusicEvent = "BGM_P003Social", PhoneCloseSound = "SFX_Common_UI_PhoneOff";

    /// <summary>Index of the first tutorial step that takes place on the in-game phone. The earlier steps take place on the main page.</summary>
    const int FirstGuideStep = 2;

    public StageObject? otherPostView;
    public StageObject? myPostView;
    public SelectButton? otherPostBtn;
    public SelectButton? myPostBtn;
    public PostScrollAdaptor? otherPostScroll;
    public PostScrollAdaptor? myPostScroll;
    public StageObject? addDressPostBtn;
    public StageObject? addHomePostBtn;
    public Text? playerName;
    public Text? playerLevel;
    public StageObject? otherNoPost;
    public StageObject? myNoPost;
    public ScrollBounceAnim? otherPostScrollAni;

    EPostPlayerType tab;
    bool areOtherPostsLoaded;

    CommunityModel Model => this.GetModel<CommunityModel>();

    CommunitySystem Community => this.GetSystem<CommunitySystem>();

    /// <summary>Opens the in-game phone.</summary>
    /// <param name="source">
    /// Where the player opens the in-game phone, for analytics: 1 main page, 2 town map, 3 return from another page, 4 daily task.
    /// </param>
    public static void Open(int source)
    {
        Architecture.Current.Report(new PhoneBvEvent(Behavior: PhoneAction.Open, EnterSource: source));
        PopupFactory.CreateAndPopup<CommunityView>();
    }

    /// <summary>Reopens the in-game phone if the player returns from a page that was opened there, such as another player's home.</summary>
    public static bool TryReopen()
    {
        if (Architecture.Current.GetSystem<GameSystem>().LastEnterSceneSource != EnterSceneSource.Community)
            return false;
        PopupFactory.CreateAndPopup<CommunityView>().UseLastPostPlayerType();
        Architecture.Current.Report(new PhoneBvEvent(Behavior: PhoneAction.Open, EnterSource: 3));
        return true;
    }

    public void UseLastPostPlayerType() => tab = Community.GetPostPlayerType();

    /// <summary>Makes the in-game phone open with the player's own posts.</summary>
    public void SetMyPost() => tab = EPostPlayerType.MyPost;

    public override void Show(string soundEvent) => base.Show("");

    public override void Close(string soundEvent) => base.Close(PhoneCloseSound);

    public override bool CanCloseByEscapeButton() => !this.GetSystem<GuideSystem>().IsInGuide && base.CanCloseByEscapeButton();

    protected override void Start()
    {
        otherPostScroll?.noPost = otherNoPost;
        myPostScroll?.noPost = myNoPost;
        otherPostBtn?.Object.OnUpOnceClick((_, _) => Turn(EPostPlayerType.OtherPost), doScale: false);
        myPostBtn?.Object.OnUpOnceClick((_, _) => Turn(EPostPlayerType.MyPost), doScale: false);
        addDressPostBtn?.OnUpOnceClick((_, _) => Make(PhoneAction.CreateOutfitPost, PageNumber.P002DressUp));
        addHomePostBtn?.OnUpOnceClick((_, _) => Make(PhoneAction.CreateHomePost, PageNumber.P003Casolet));
        this.RegisterEvent<PostRequestSuccessEvent>(e => areOtherPostsLoaded |= e.PostPlayerType == EPostPlayerType.OtherPost).DisposeWith(this);
        if (tab == EPostPlayerType.None)
            tab = EPostPlayerType.OtherPost;
        ShowTab();
        playerName?.Value = this.GetModel<PlayerModel>().MainPlayerName.Value ?? "";
        playerLevel?.Value = this.GetSystem<LocaleSystem>().FormatLevel(this.GetModel<GameModel>().Level);
        if (tab == EPostPlayerType.OtherPost)
            otherPostScrollAni?.PlayBounceAnimation();
    }

    protected override void OnShowComplete()
    {
        base.OnShowComplete();
        SoundManager.ExecuteEvent(MusicEvent);
        if (this.GetSystem<GuideSystem>().IsGuideFinished(GuideType.PhoneCommunity))
            return;
        this.RegisterEvent<GuideStepUpdateEvent>(e =>
        {
            if (e.Type == GuideType.PhoneCommunity)
                this.SendCommand(new GuideUpdateMaskTargetCommand(e.Type));
        }).DisposeWith(this);
        this.SendCommand(new GuideStartCommand(GuideType.PhoneCommunity, FirstGuideStep));
    }

    // Discards the loaded posts when the player closes the in-game phone.
    protected override void OnHideComplete()
    {
        base.OnHideComplete();
        Model.ClearOtherPostDic();
        var pictures = this.GetSystem<ImageCacheSystem>();
        pictures.ClearDownloadingList();
        // The town map shows the images of some players. Keep these images in the cache while the town map is open.
        var isInTown = this.GetSystem<GameSystem>().CurRunGameNumber == PageNumber.P005TownMap;
        pictures.ClearTextureCacheByIgnoreList(
            isInTown ? this.GetModel<TownMapModel>().GetNonTaskNpcDatas().Select(static npc => npc.headUrl ?? "") : []);
        this.SendEvent<PhoneClosedEvent>();
        this.SendEvent<ResumeSceneMusicEvent>();
        Community.SendStayTimeBv(tab);
        Community.ClearPostRandomCount();
        this.GetSystem<PostCacheSystem>().OnlyShowPlayer = false;
    }

    void Turn(EPostPlayerType type)
    {
        if (tab == type)
            return;
        this.SendCommand(new InterstitialPlayCommand(InterstitialSource.PhoneCommunitySwitchDiscoverAndMine));
        tab = type;
        ShowTab();
    }

    void ShowTab()
    {
        var isOthers = tab == EPostPlayerType.OtherPost;
        otherPostBtn?.Selected = isOthers;
        myPostBtn?.Selected = !isOthers;
        otherPostView?.SetActive(isOthers);
        myPostView?.SetActive(!isOthers);
        if (!isOthers)
            myPostScroll?.ResetView(EPostPlayerType.MyPost);
        else if (!areOtherPostsLoaded)
            otherPostScroll?.ResetView(EPostPlayerType.OtherPost);
        this.Report(new PhoneBvEvent(Behavior: isOthers ? PhoneAction.ShowOtherPosts : PhoneAction.ShowOwnPosts));
        Community.EnterPostPage(tab);
    }

    void Make(PhoneAction behavior, PageNumber page)
    {
        if (Model.IsPostFull)
        {
            this.SendCommand(new CommonTipCommand("Common_Tips003"));
            return;
        }
        this.Report(new PhoneBvEvent(Behavior: behavior));
        Community.SetPostPlayerType(tab);
        LoadingScene.GotoScene($"{page}", enterSceneSource: EnterSceneSource.Community);
        if (page == PageNumber.P003Casolet)
            this.GetSystem<DecorSystem>().BvSource = 3;
    }
}

/// <summary>A tab button that looks different while its tab is selected.</summary>
public sealed class SelectButton : BaseStagehandBehaviourController
{
    public StageObject? normalView;
    public StageObject? selectedView;

    bool selected;

    [DataIgnore]
    public bool Selected { get => selected; set => SetSelected(value); }

    public void SetSelected(bool value)
    {
        if (value == selected)
            return;
        selected = value;
        normalView?.SetActive(!value);
        selectedView?.SetActive(value);
    }
}
