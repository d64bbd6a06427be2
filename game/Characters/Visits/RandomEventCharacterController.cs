using Casolet.Progression;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.Characters;

/// <summary>Controls a visitor in the garden, who stands in one place or walks along a route. A tap opens the visitor's dialogue.</summary>
public sealed class RandomEventCharacterController : CharacterController
{
    const string ShowAnimation = "ani_Stand_Show";

    /// <summary>The object that the tutorial's hand points at.</summary>
    public StageObject? mMatchTaskGuidePosition;

    RandomEventData? mRandomEventData;
    bool mCanWalk;
    bool mPlayingShow;
    bool mMatchTaskDialogEnabled;
    float mSumTime;
    int mStandTime;

    protected override CharacterFsmType FsmType => CharacterFsmType.RandomEvent;

    MainRandomEventSystem RandomEventSystem => this.GetSystem<MainRandomEventSystem>();

    bool IsPet => GameSystem.IsPet(CharacterName);

    protected override void OnStart()
    {
        base.OnStart();
        mRandomEventData = RandomEventSystem.GetEventByNpcName($"{CharacterName}");
        mCanWalk = mRandomEventData is { IsPot: false, EventType: not RandomEventType.Pet };
        mStandTime = GetRandomPauseSeconds();
        if (mRandomEventData is { PositionID: "101" } && !this.GetSystem<GuideSystem>().IsGuideFinished(GuideType.MainSceneToMatchTask))
        {
            mMatchTaskDialogEnabled = true;
            if (mMatchTaskGuidePosition.Exists())
                this.GetSystem<GuideSystem>().RegisterGuideTarget("MatchTaskGuidePosition", mMatchTaskGuidePosition);
        }
        mBubbleIcon?.SetActive(mRandomEventData is { EventType: RandomEventType.LongerConversation, IsFinishedLongContent: false });
        mTalkIcon?.SetActive(mRandomEventData?.EventType == RandomEventType.Task);
        EffectUtil.PlayDotAnim(mTalkIcon, 4, GetRandomPauseSeconds());
        // A tap on a pet that the visitor has brought also opens the dialogue.
        this.RegisterEvent<Collider2dClickEvent>(e =>
        {
            if (e.stageObject.GetInParents<RandomEventCharacterController>() == this)
                ShowDialogue(isNewGuide: false);
        }).DisposeWith(this);
        this.RegisterEvent<MatchTaskDialogShowEvent>(e =>
        {
            if (mMatchTaskDialogEnabled)
                ShowDialogue(e.IsNewGuide);
        }).DisposeWith(this);
        this.RegisterEvent<RandomEventIconVisibleEvent>(e =>
        {
            if (e.GameCharacterName == CharacterName)
                HideIcons();
        }).DisposeWith(this);
        RefreshSortingOrder();
        this.SendCommand(new CharacterStartStateCommand(FsmType, CharacterName, CharacterState.None));
        Do(GetPath().Count > 1 && mCanWalk ? CharacterState.Walk : CharacterState.Idle);
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        this.GetSystem<GuideSystem>().UnRegisterGuideTarget("MatchTaskGuidePosition");
    }

    protected override void OnUpdate()
    {
        if (mCanWalk)
            PlayRandomShowAnimation();
    }

    protected override void RegisterStates(Action<CharacterState, Action> onEnter)
    {
        onEnter(CharacterState.Walk, StartWalk);
        onEnter(CharacterState.Idle, () =>
        {
            var seconds = PlayAnimation(NpcState.Stand_F, "ani_Stand_Idle");
            if (!mCanWalk)
                Object.DelayAction(seconds, () => Do(CharacterState.Show));
        });
        onEnter(CharacterState.Show, () =>
        {
            var motion = IsPet ? Random.Shared.Next(2) == 0 ? "ani_Stand_Show001" : "ani_Stand_Show002" : ShowAnimation;
            Object.DelayAction(PlayAnimation(NpcState.Stand_F, motion, isLooping: false), () => Do(CharacterState.Idle));
        });
    }

    /// <summary>
    /// Returns the points of the visitor's route, or the single point where the visitor stands. The visitor appears at the first point.
    /// </summary>
    List<PathInfo> GetPath()
    {
        if (mRandomEventData != null && RandomEventSystem.RandomEventCharacterPositions.TryGetValue(mRandomEventData.PositionID, out var points))
            return [.. points.Select(static point => new PathInfo(point.Position, IsShowTalkIcon: point.Get<ShowTalkController>() != null))];
        this.LogError($"没有路径:{CharacterName}");
        return [];
    }

    void StartWalk()
    {
        var way = GetPath();
        if (way.Count < 2)
        {
            Do(CharacterState.Idle);
            return;
        }
        ChangeWalkCharacterState(way[0].pos, way[1].pos);
        mPathFollower!.mOnWalkingAction = () =>
        {
            RefreshSortingOrder();
            PlayRandomShowAnimation();
            return !mPlayingShow;
        };
        mPathFollower.mOnGridChangedAction = (current, next) =>
        {
            ChangeWalkCharacterState(current.pos, next.pos);
            return true;
        };
        // From the end of the route, the visitor returns to its first point.
        mPathFollower.mOnPathCompleteAction = _ => mPathFollower.SetPath(GetPath());
        mPathFollower.SetPath(way[1..]);
    }

    // Makes the visitor stop and play a short animation every few seconds. Called twice per frame during a walk, so that walkers stop more often.
    void PlayRandomShowAnimation()
    {
        mSumTime += Clock.Delta;
        if (mSumTime < mStandTime || mNpcState != NpcState.Stand_F || mPlayingShow)
            return;
        (mPlayingShow, mStandTime) = (true, GetRandomPauseSeconds());
        mPathFollower?.SetMoving(false);
        Object.DelayAction(PlayAnimation(NpcState.Stand_F, ShowAnimation), () =>
        {
            (mPlayingShow, mSumTime) = (false, 0);
            mPathFollower?.SetMoving(true);
            PlayAnimation(NpcState.Stand_F, "ani_Stand_Walk", isMirrored: mIsXFlip);
        });
    }

    void ShowDialogue(bool isNewGuide)
    {
        Report(CharacterAction.Tap);
        if (RandomEventSystem.GetEventByNpcName($"{CharacterName}") is not { } visit)
            return;
        if (visit.EventType == RandomEventType.LongerConversation)
            HideIcons();
        SoundManager.ExecuteEvent("SFX_Common_UI_Bounce");
        if (!IsPet)
            this.SendCommand(new DailyTaskCommand(TaskType.ResidentDialogue));
        this.SendCommand(new DialogueCustomShowCommand(visit, isNewGuide));
    }

    void HideIcons()
    {
        mTalkIcon?.SetActive(false);
        mBubbleIcon?.SetActive(false);
    }

    // Visitors further down on the screen are drawn in front of the others.
    void RefreshSortingOrder() => Object.SortingLayer("MainScene", (int)(-Object.LocalPosition.Y * 1000), false);

    static int GetRandomPauseSeconds() => Random.Shared.Next(5, 8);
}
