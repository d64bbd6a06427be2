using System.Collections;
using Casolet.Community;
using Casolet.Decor;
using Casolet.Engine;
using Casolet.Progression;
using Casolet.State;
using Casolet.Ui;
using Casolet.Widgets;

namespace Casolet.App;

/// <summary>The phone: what others have posted, and what the player has.</summary>
public sealed class CommunityView : BasePopup
{
    const string Tune = "BGM_P003Social", PutAway = "SFX_Common_UI_PhoneOff";

    /// <summary>The step of the phone's guide that is shown here. Nobody needs those before it any more.</summary>
    const int Welcome = 2;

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
    bool hasOthers;

    CommunityModel Posts => this.GetModel<CommunityModel>();

    CommunitySystem Community => this.GetSystem<CommunitySystem>();

    /// <summary>Opens the phone.</summary>
    /// <param name="source">From where, for analytics: 1 home, 2 the town, 3 on the way back, 4 a daily task.</param>
    public static void Open(int source)
    {
        Architecture.Current.Report(new PhoneBvEvent { Behavior = 1, EnterSource = source });
        PopupFactory.CreateAndPopup<CommunityView>();
    }

    /// <summary>Whoever left the phone for another page finds it again as it was.</summary>
    /// <returns>False for those who come from elsewhere.</returns>
    public static bool OpenAgain()
    {
        if (Architecture.Current.GetSystem<GameSystem>().LastEnterSceneSource != EnterSceneSource.Community)
            return false;
        PopupFactory.CreateAndPopup<CommunityView>().UseLastPostPlayerType();
        Architecture.Current.Report(new PhoneBvEvent { Behavior = 1, EnterSource = 3 });
        return true;
    }

    public void UseLastPostPlayerType() => tab = Community.GetPostPlayerType();

    /// <summary>The phone begins with the player's own posts.</summary>
    public void SetMyPost() => tab = EPostPlayerType.MyPost;

    public override void Show(string soundEvent) => base.Show("");

    // Who has put it away doesn't want to see it again, even if the way to the next page fails.
    public override void Close(string soundEvent)
    {
        this.GetSystem<GameSystem>().ForgetLastSource();
        base.Close(PutAway);
    }

    public override bool CanCloseByEscapeButton() => !this.GetSystem<GuideSystem>().IsInGuide && base.CanCloseByEscapeButton();

    protected override IEnumerator? Start()
    {
        otherPostScroll?.noPost = otherNoPost;
        myPostScroll?.noPost = myNoPost;
        otherPostBtn?.Object.OnUpOnceClick((_, _) => Turn(EPostPlayerType.OtherPost), doScale: false);
        myPostBtn?.Object.OnUpOnceClick((_, _) => Turn(EPostPlayerType.MyPost), doScale: false);
        addDressPostBtn?.OnUpOnceClick((_, _) => Make(9, PageNumber.P002DressUp));
        addHomePostBtn?.OnUpOnceClick((_, _) => Make(10, PageNumber.P003Casolet));
        this.RegisterEvent<PostRequestSuccessEvent>(e => hasOthers |= e.PostPlayerType == EPostPlayerType.OtherPost).EndWith(this);
        if (tab == EPostPlayerType.None)
            tab = EPostPlayerType.OtherPost;
        ShowTab();
        playerName?.Value = this.GetModel<PlayerModel>().MainPlayerName.Value ?? "";
        playerLevel?.Value = $"{this.GetSystem<LocaleSystem>().GetLocaleContent("Common_Level")}{this.GetModel<GameModel>().Level.Value}";
        if (tab == EPostPlayerType.OtherPost)
            otherPostScrollAni?.PlayBounceAnimation();
        return null;
    }

    protected override void OnShowComplete()
    {
        base.OnShowComplete();
        SoundManager.ExecuteEvent(Tune);
        if (this.GetSystem<GuideSystem>().IsGuideFinished(GuideType.PhoneCommunity))
            return;
        this.RegisterEvent<GuideStepUpdateEvent>(e =>
        {
            if (e.Type == GuideType.PhoneCommunity)
                this.SendCommand(new GuideUpdateMaskTargetCommand(e.Type));
        }).EndWith(this);
        this.SendCommand(new GuideStartCommand(GuideType.PhoneCommunity, Welcome));
    }

    // Who leaves for another page comes back to the same posts: only putting the phone away forgets them.
    protected override void OnHideComplete()
    {
        base.OnHideComplete();
        Posts.ClearOtherPostDic();
        var pictures = this.GetSystem<ImageCacheSystem>();
        pictures.ClearDownloadingList();
        // Over the roofs of the town one sees some of them.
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
        else if (!hasOthers)
            otherPostScroll?.ResetView(EPostPlayerType.OtherPost);
        this.Report(new PhoneBvEvent { Behavior = isOthers ? 2 : 3 });
        Community.EnterPostPage(tab);
    }

    void Make(int behavior, PageNumber page)
    {
        if (Posts.IsPostFull)
        {
            this.SendCommand(new CommonTipCommand("Common_Tips003"));
            return;
        }
        this.Report(new PhoneBvEvent { Behavior = behavior });
        Community.SetPostPlayerType(tab);
        LoadingScene.GotoScene($"{page}", enterSceneSource: EnterSceneSource.Community);
        if (page == PageNumber.P003Casolet)
            this.GetSystem<DecorSystem>().BvSource = 3;
    }
}

/// <summary>A tab's button, which looks different while the tab is open.</summary>
public sealed class SelectButton : BaseStagehandBehaviourController
{
    public StageObject? normalView;
    public StageObject? selectedView;

    bool selected;

    [NotWired]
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
