/*
 * Connects the systems that decide about visits and rewards with the objects that show them on the
 * page. Begin registers the places and the handlers, and must run before CreateVisitorsAndBalloon
 * so that the events caused there find both. Visitors are then created and removed by event, and
 * are tracked by event id. When a conversation ends, Finish looks at the currently selected visit
 * and passes it to the handler for its type, which records the outcome in the visit's data.
 * OnUpdate has to be called regularly to drive the reward systems.
 */
using Casolet.Characters;
using Casolet.Config;
using Casolet.Decor;
using Casolet.Friends;
using Casolet.Progression;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.App;

/// <summary>
/// The main page's visitors, balloons and gift box. Handles the result of talking to a visitor: a gift, a new pet, or a match task, in which the
/// player furnishes the visitor's room.
/// </summary>
public sealed class HomeVisitors : BaseStagehandBehaviourController
{
    const float FadeOutSeconds = .5f;

    const int HomeReturnsUntilVisitors = 2, HomeReturnsUntilGiftBalloon = 5;

    /// <summary>
    /// Parent of the places where visitors appear. A child's name is the id of the place. If the child has children itself, they are the points of
    /// a route.
    /// </summary>
    public StageObject mRandomEventPositions = null!;

    /// <summary>Parent of the routes on which balloons with gifts fly over the page. Each child is one route.</summary>
    public StageObject mRewardAdPositions = null!;

    /// <summary>Position and size of the gift box.</summary>
    public StageObject mOnlinePosition = null!;

    /// <summary>
    /// The visitors on the page by event id, so that Remove can find the object for an event.
    /// </summary>
    readonly Dictionary<int, StageObject> mRandomEventNpc = [];

    StageObject? balloon;

    MainRandomEventSystem RandomEventSystem => this.GetSystem<MainRandomEventSystem>();

    /// <summary>Creates the gift box and registers the event handlers. Called while the loading page still covers the main page.</summary>
    public void Begin()
    {
        // A child without children is its own only point. A child with three children becomes a
        // route of three points.
        foreach (var place in mRandomEventPositions.Children)
            this.SendCommand(new RandomEventPositionAddCommand(place.Name, place.Children.Count > 0 ? [.. place.Children] : [place]));
        this.RegisterEvent<MainSceneRandomEventCreateEvent>(e => CreateRandomEvent(e.RandomEventData)).DisposeWith(this);
        this.RegisterEvent<RandomEventFinishedEvent>(e => Finish(e.SelectedTask)).DisposeWith(this);
        this.RegisterEvent<RandomEventRemoveEvent>(e => Remove(e.EventId)).DisposeWith(this);
        this.RegisterEvent<MainSceneAdCreateEvent>(e => CreateBalloon(e.MainSceneAd)).DisposeWith(this);
        // The gift box only appears once the tutorial is finished and there is something to
        // collect.
        if (this.GetSystem<GuideSystem>().IsFinishedMainSceneToCasoletGuide() && this.GetSystem<MainOnlineSystem>().HasMainOnlineGetItem()
            && ResourceUtil.InstantiateDump("Blueprints/MainAd/OnlineRewardBox.blueprint", mOnlinePosition.Parent) is { } box)
            (box.LocalPosition, box.LocalScale) = (mOnlinePosition.LocalPosition, mOnlinePosition.LocalScale);
    }

    public void CreateVisitorsAndBalloon()
    {
        // With a count of 2 to 4, only visitors are requested. From 5 on, a balloon is requested
        // as well.
        var returns = this.GetModel<GameModel>().BackMainSceneCount;
        if (returns >= HomeReturnsUntilVisitors)
            RandomEventSystem.RandomEvent();
        if (returns >= HomeReturnsUntilGiftBalloon)
            this.GetSystem<MainAdSystem>().CreateAdItem();
    }

    public void OnUpdate()
    {
        this.GetSystem<MainAdSystem>().Update();
        this.GetSystem<MainOnlineSystem>().Update();
    }

    void CreateRandomEvent(RandomEventData visit)
    {
        if (!RandomEventSystem.RandomEventCharacterPositions.TryGetValue(visit.PositionID, out var points))
        {
            this.LogError($"找不到位置：{visit.PositionID}");
            return;
        }
        if (ResourceUtil.InstantiateDump(visit.SceneBlueprintPath, mRandomEventPositions.Parent) is not { } visitor)
            return;
        mRandomEventNpc[visit.EventId] = visitor;
        // On a route, the visitor starts at the first point.
        visitor.Position = points[0].Position;
        // Only a single place sets a size of its own; the scale of route points is ignored. With a
        // visitor scale of 2, a place scaled to .5 gives 1, and a route gives 2.
        visitor.LocalScale = (points.Count == 1 ? points[0].LocalScale : Vector3.One) * visit.SceneNpcScale;
    }

    void Remove(int eventId)
    {
        // Taking the entry out first makes a second removal of the same event do nothing. The
        // object may also have been destroyed already.
        if (mRandomEventNpc.Remove(eventId, out var visitor) && visitor.Exists())
            visitor.BoneweaveFadeOut(FadeOutSeconds);
    }

    void Finish(string selectedTask)
    {
        if (RandomEventSystem.CurrentSelectedEvent is not { } visit)
            return;
        switch (visit.EventType)
        {
            case RandomEventType.Atmosphere:
                break;
            case RandomEventType.LongerConversation:
                // The flag is set when the gift is handed over, so talking to the same visitor
                // again gives nothing more.
                if (!visit.IsFinishedLongContent)
                    HandleLongerConversationEvent(visit);
                break;
            case RandomEventType.Task:
                HandleTaskEvent(selectedTask, visit);
                break;
            case RandomEventType.Pet:
                HandlePetEvent(selectedTask, visit);
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(visit), visit.EventType, "Unexpected type of visit");
        }
    }

    void HandleLongerConversationEvent(RandomEventData visit)
    {
        if (Enum.TryParse<GameCharacterName>(visit.CharacterName, out var character))
            this.SendCommand(new RandomEventIconVisibleCommand(character, false));
        Report(visit, CharacterAction.AcceptOffer);
        visit.IsFinishedLongContent = true;
        // Only the first item is given, even if the query returns several. An empty result gives
        // nothing.
        if (this.SendQuery(new MainRandomEventGetItemQuery()) is [var gift, ..])
            Give(gift, RewardResourceSource.NPCgift);
        RandomEventSystem.SwitchToShortDialoguesIfNoGifts();
    }

    void HandleTaskEvent(string selectedTask, RandomEventData visit)
    {
        // Any other answer counts as declining.
        if (selectedTask != "random_event_task")
        {
            Report(visit, CharacterAction.DeclineOffer);
            return;
        }
        // A task id that the visit already has is kept, so a new one is only drawn the first time.
        if (visit.MatchTaskId.Length == 0)
            visit.MatchTaskId = this.GetSystem<MatchTaskSystem>().GetNextMatchTaskId();
        // Both the character and the task are checked before anything is reported or stored, so a
        // failure here leaves no half-started task.
        if (!Enum.TryParse<GameCharacterName>(visit.CharacterName, out var friend) || MatchTaskTemplateByte.Instance?.Tem(visit.MatchTaskId) == null)
        {
            this.LogError($"{visit.CharacterName} can't start the match task {visit.MatchTaskId}");
            // Clearing the id makes the next attempt ask for a task again instead of failing on
            // the same stored one.
            visit.MatchTaskId = "";
            return;
        }
        Report(visit, CharacterAction.AcceptOffer);
        visit.IsGetMatchTask = true;
        // The task, the friend and the visit are handed over before the page change.
        this.SendCommand(new SetMatchTaskDataCommand(true, visit.MatchTaskId));
        this.SendCommand(new MatchGameCharacterNameSetCommand(friend));
        this.SendCommand(new MainSceneMatchTaskRandomEventAddCommand(visit));
        LoadingScene.GotoScene(nameof(PageNumber.P004MatchTask));
    }

    void HandlePetEvent(string selectedTask, RandomEventData visit)
    {
        if (selectedTask != "random_event_getpet")
        {
            Report(visit, CharacterAction.DeclineOffer);
            return;
        }
        // An unknown name throws before the visit is marked as finished.
        if (!Enum.TryParse<GameCharacterName>(visit.CharacterName, out var pet))
            throw new InvalidOperationException($"找不到角色名称：{visit.CharacterName}");
        Report(visit, CharacterAction.AcceptOffer);
        visit.IsFinishedLongContent = true;
        this.SendEvent(new MainSceneRandomEventPetUnlockEvent(pet));
        var possible = this.GetModel<MainRunTimeModel>();
        // Without a configuration for this pet, no gift is shown and no pet is placed.
        if (possible.MainSceneGetPetCasoletConfigs.Find(row => row.useKey == (int)pet) is not { } config)
            return;
        // Save everything in one step, so that a crash can't leave an unlocked pet without a home.
        using (ArchiveManager.BeginCombinedSave())
        {
            // Only the first pet in the list is reported as a plain visitor's gift; the others are
            // reported with the ad source.
            var isFirst = pet == possible.MainSceneGetPetList.FirstOrDefault();
            Give(config.ToItem(), isFirst ? RewardResourceSource.NPCgift : RewardResourceSource.AdNPCgift);
            MoveIn(pet, config);
        }
    }

    void MoveIn(GameCharacterName pet, PutItemTemplate config)
    {
        // If the pet couldn't be placed, its red dot stays and the room isn't saved here.
        if (!this.SendCommand(new CreatePetSkeletonPutItemCommand(pet, config)))
            return;
        this.SendCommand(new RedDotHomeDecorItemOperatorCommand(RedDotItemOperatorType.Remove, DecorTabs.Pets, (int)pet, true));
        this.GetModel<DecorModel>().Save();
    }

    /// <summary>
    /// Reports the gift to analytics and shows it in a popup. Pets are marked separately in the
    /// report.
    /// </summary>
    void Give(GetItemData gift, RewardResourceSource source)
    {
        this.Report(GetResourceBvEvent.Of(gift, source, gift.BelongTab == DecorTabs.Pets));
        this.SendCommand(new PopupShowGetItemListCommand([gift]));
    }

    void CreateBalloon(MainSceneAd kind)
    {
        // There is at most one balloon, so a new one replaces the one still flying.
        if (balloon.Exists())
            balloon.Destroy();
        balloon = ResourceUtil.InstantiateDump($"Blueprints/MainAd/{kind}.blueprint", mRandomEventPositions.Parent);
        // The route is chosen at random. At least one must exist, because Next(0) returns 0 and
        // there would be no child at that index.
        if (balloon?.Get<MainSceneAdController>() is { } flight)
            flight.FlyAlong(mRewardAdPositions.Children[Random.Shared.Next(mRewardAdPositions.Children.Count)]);
        else
            this.SendCommand(new MainSceneAdFinishedCommand());
    }

    /// <summary>
    /// The interaction type is sent as its number in text form, not as its name.
    /// </summary>
    void Report(RandomEventData visit, CharacterAction behavior) => this.Report(new InteractBvEvent(
        Behavior: behavior,
        CharacterName: visit.CharacterName,
        InteractId: $"{(int)RandomEventSystem.GetInteractType(visit)}"));
}
