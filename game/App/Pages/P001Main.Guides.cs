using Casolet.Progression;
using Casolet.State;
using Casolet.Ui;
using Casolet.Votes;

namespace Casolet.App;

// The tutorials of the main page.
public sealed partial class P001Main
{
    const int HomeReturnsBeforeButtons = 1;

    GuideSystem Guides => this.GetSystem<GuideSystem>();

    /// <summary>Starts the next tutorial of the main page, or shows the hint for the phone. Returns false if no tutorial was started.</summary>
    public bool CheckGuide()
    {
        var visits = this.GetModel<GameModel>().BackMainSceneCount;
        if (visits == 5 && !Guides.IsGuideFinished(GuideType.ClickCommunity))
            this.SendEvent<ShowCommunityWeekGuideEvent>();
        if (visits > HomeReturnsBeforeButtons || Guides.IsFinishedMainSceneToCasoletGuide())
            return visits switch
            {
                2 => Begin(GuideType.MainSceneToMatchTask, "MatchTaskGuidePosition"),
                3 => Begin(GuideType.DailyTaskIcon, "DailyTaskBtn"),
                4 => Begin(GuideType.LikesVote, "VotingBtn"),
                _ => false,
            };
        // Count the first visit. From then on, the game always starts on this page.
        if (visits == 0)
            this.SendCommand(new MainSceneBackCountAddCommand());
        if (Begin(GuideType.MainSceneToCasolet, "MainBubbleIcon", "MainGuidePosition", "DecorBtn", "DecorBtnGuidePos"))
            return true;
        this.SendCommand(new GuideFinishedCommand(GuideType.MainSceneToCasolet));
        return false;
    }

    protected override void OnGuideStepUpdateEvent(GuideStepUpdateEvent e)
    {
        switch (e.Type, e.StepId)
        {
            case (GuideType.MainSceneToCasolet, 1):
                Guides.GetGuideTarget("MainBubbleIcon")?.SetActive(true);
                PointAt(e.Type, Guides.GetGuideTarget("MainGuidePosition"), 1.5f);
                break;
            case (GuideType.MainSceneToCasolet, 4):
                if (Guides.GetGuideTarget("DecorBtn") is { } button)
                    this.SendCommand(new MainUIVisibleCommand([button], true));
                PointAt(e.Type, Guides.GetGuideTarget("DecorBtnGuidePos"), 1.125f);
                break;
            case (GuideType.PhoneCommunity, 2):
                PointAt(e.Type, Guides.GetGuideTarget("SocialBtn"), 1);
                break;
            case (GuideType.LikesVote, 2):
                PointAt(e.Type, Guides.GetGuideTarget("VotingBtn"), 1);
                break;
            case (GuideType.DailyTaskIcon, 2):
                PointAt(e.Type, Guides.GetGuideTarget("DailyTaskBtn"), 1);
                break;
            case (GuideType.MainSceneToMatchTask, 2):
                PointAt(e.Type, Guides.GetGuideTarget("MatchTaskGuidePosition"), 1.7f);
                break;
            case (GuideType.MainSceneToMatchTask, 3):
                // Nothing to highlight: the dialogue has its own buttons.
                break;
            // This page only handles steps 1 and 2 of the tutorial for the in-game phone. CommunityView handles the other steps.
            case (GuideType.PhoneCommunity, 1):
            case (GuideType.MainSceneToCasolet or GuideType.LikesVote or GuideType.DailyTaskIcon or GuideType.MainSceneToMatchTask, _):
                Guides.GetGuideTarget("MainBubbleIcon")?.SetActive(false);
                this.SendCommand(new GuideUpdateMaskTargetCommand(e.Type));
                break;
        }
    }

    protected override void OnGuideClickEvent(GuideClickEvent e)
    {
        switch (e.Type, e.StepId)
        {
            case (GuideType.PhoneCommunity, 2):
                CommunityView.Open(source: 1);
                break;
            case (GuideType.LikesVote, 2):
                this.GetSystem<VoteSystem>().JoinContestId = 0;
                LoadingScene.GotoScene(nameof(PageNumber.P006LikesVote));
                break;
            case (GuideType.DailyTaskIcon, 2):
                OpenDailyTasks();
                break;
            case (GuideType.MainSceneToMatchTask, 2):
                this.SendEvent(new MatchTaskDialogShowEvent(IsNewGuide: true));
                break;
        }
    }

    protected override void OnGuideEndEvent(GuideEndEvent e)
    {
        if (e.Type == GuideType.MainSceneToCasolet)
            LoadingScene.GotoScene(nameof(PageNumber.P003Casolet));
    }

    // Starts a tutorial if it isn't finished and all objects that it highlights exist.
    bool Begin(GuideType guide, params ReadOnlySpan<string> targets)
    {
        if (Guides.IsGuideFinished(guide))
            return false;
        foreach (var target in targets)
            if (!Guides.GetGuideTarget(target).Exists())
                return false;
        if (!this.SendCommand(new GuideStartCommand(guide, 0)))
            return false;
        var run = this.GetSystem<GameSystem>();
        run.MainUIState.Value = run.MainLeftTopUIState.Value = UIState.MoveIn;
        if (guide == GuideType.MainSceneToCasolet)
            this.SendCommand(new MainUIVisibleCommand(null, false));
        return true;
    }

    // Opens the daily tasks as a step of the tutorial.
    void OpenDailyTasks()
    {
        using (ArchiveManager.BeginCombinedSave())
        {
            var progress = this.GetModel<GameModel>();
            progress.BackMainSceneCount++;
            progress.Save();
            this.SendCommand(new GuideNextCommand());
            this.SendCommand(new DailyTaskGuidDataCommand());
        }
        this.Report(new MainButtonBvEvent(ButtonId: MainButton.DailyTasks));
        PopupFactory.CreateAndPopup<PopUpDailyTaskMainUIController>();
    }

    void OnGuideAborted(GuideType guide)
    {
        if (guide != GuideType.MainSceneToCasolet || LoadingScene.IsLoading)
            return;
        Guides.GetGuideTarget("MainBubbleIcon")?.SetActive(false);
        this.SendCommand(new MainUIVisibleCommand(null, true));
    }
}
