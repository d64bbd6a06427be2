using Casolet.Config;
using Casolet.Progression;
using Casolet.State;

namespace Casolet.Characters;

/// <summary>
/// The visitors on the main page. New ones come each time the player returns. Visitors whose room the player has promised to furnish stay until the
/// room is finished.
/// </summary>
public sealed class MainRandomEventSystem : AbstractSystem
{
    const int HomeReturnsUntilVisitors = 2, HomeReturnsBeforePets = 4;

    readonly List<RandomEventData> mEvents = [];
    int mEventId;

    /// <summary>The visitor whose dialogue was opened last.</summary>
    public RandomEventData? CurrentSelectedEvent { get; set; }

    /// <summary>Points where visitors stand, by position id. A visitor with several points walks from one to the next.</summary>
    public Dictionary<string, List<StageObject>> RandomEventCharacterPositions { get; } = [];

    /// <summary>Visitors whose room the player will furnish, by <see cref="RandomEventData.PositionID"/>.</summary>
    public List<string> MainSceneEnterMatchTaskList { get; } = [];

    UnlockedItemSystem Owned => this.GetSystem<UnlockedItemSystem>();

    /// <summary>Chooses who visits the player on the main page.</summary>
    public void RandomEvent()
    {
        CurrentSelectedEvent = null;
        mEvents.RemoveAll(visit => !MainSceneEnterMatchTaskList.Contains(visit.PositionID));
        var plan = new VisitPlanner(
            this.GetModel<MainRunTimeModel>().MainRandomEventConfigs, FindCharacter, GetCircumstances(), mEvents, () => mEventId++, Random.Shared);
        plan.Fill();
        foreach (var complaint in plan.Errors)
            this.LogError(complaint);
        SwitchToShortDialoguesIfNoGifts();
        foreach (var visit in mEvents.ToArray())
        {
            this.LogInformation($"positionId:{visit.PositionID}");
            this.SendEvent(new MainSceneRandomEventCreateEvent(visit));
        }
    }

    /// <summary>Stops visitors from offering gifts if the player already owns all gifts.</summary>
    public void SwitchToShortDialoguesIfNoGifts()
    {
        if (this.SendQuery(new MainRandomEventGetItemQuery()).Count > 0)
            return;
        foreach (var visit in mEvents.Where(static visit => visit is { EventType: RandomEventType.LongerConversation, IsFinishedLongContent: false }))
        {
            visit.IsFinishedLongContent = true;
            if (Enum.TryParse<GameCharacterName>(visit.CharacterName, out var visitor))
                this.SendEvent(new RandomEventIconVisibleEvent(visitor, false));
        }
    }

    /// <summary>Clears the points where visitors can stand.</summary>
    public void ResetData() => RandomEventCharacterPositions.Clear();

    public RandomEventData? GetEventByNpcName(string characterName) => Find(visit => visit.CharacterName == characterName, characterName);

    public RandomEventData? GetEventByMatchTaskKey(string matchTaskKey) => Find(visit => visit.MatchTaskId == matchTaskKey, matchTaskKey);

    public bool IsMatchTaskInScene(string matchTaskId) => mEvents.Exists(visit => visit.MatchTaskId == matchTaskId);

    public bool IsNpcInScene(string characterName) => mEvents.Exists(visit => visit.CharacterName == characterName);

    public bool IsPositionIdUsed(string positionId) => mEvents.Exists(visit => visit.PositionID == positionId);

    public void SetEventOpenDialogueState(int eventId, bool isOpen) => mEvents.Find(visit => visit.EventId == eventId)?.IsOpenDialogue = isOpen;

    public InteractType GetInteractType(RandomEventData? visit) => visit switch
    {
        { EventType: RandomEventType.Atmosphere } => IsResident(visit.CharacterName) ? InteractType.Click : InteractType.DialogueAfterAward,
        { EventType: RandomEventType.LongerConversation } =>
            visit.IsFinishedLongContent ? InteractType.DialogueAfterAward : InteractType.DialogueAward,
        { EventType: RandomEventType.Task } => visit.IsGetMatchTask ? InteractType.DialogueAfterAward : InteractType.Task,
        { EventType: RandomEventType.Pet } => Owned.IsUnlockedCharacter(visit.CharacterName) ? InteractType.DialogueAfterAward : InteractType.GetPet,
        _ => InteractType.Click,
    };

    VisitCircumstances GetCircumstances()
    {
        var returns = this.GetModel<GameModel>().BackMainSceneCount;
        return new(
            MainSceneEnterMatchTaskList,
            IsFirstRequest: returns == HomeReturnsUntilVisitors && !this.GetSystem<GuideSystem>().IsGuideFinished(GuideType.MainSceneToMatchTask),
            CanPetCome: returns > HomeReturnsBeforePets && Owned.GetMainRandomEventLockedPet().Count > 0,
            IsPetLocked: name => Enum.TryParse<GameCharacterName>(name, out var pet) && !Owned.IsUnlockedCharacter(pet));
    }

    RandomEventData? Find(Predicate<RandomEventData> isMeant, string name)
    {
        var found = mEvents.Find(isMeant);
        if (found == null)
            this.LogError($"not found data : {name}");
        return found;
    }

    static EventCharacterConfigTemplate? FindCharacter(string key) => EventCharacterConfigTemplateByte.Instance?.Tem(key);

    static bool IsResident(string name) => name is nameof(GameCharacterName.Main) or nameof(GameCharacterName.Follower) || GameSystem.IsPet(name);
}

public sealed class RandomEventPositionAddCommand(string positionId, List<StageObject> positionObjects) : Command
{
    protected override void OnExecute() => this.GetSystem<MainRandomEventSystem>().RandomEventCharacterPositions[positionId] = positionObjects;
}

/// <summary>Records that the player has promised to furnish a visitor's room.</summary>
public sealed class MainSceneMatchTaskRandomEventAddCommand(RandomEventData randomEventData) : Command
{
    protected override void OnExecute()
    {
        var places = this.GetSystem<MainRandomEventSystem>().MainSceneEnterMatchTaskList;
        if (!places.Contains(randomEventData.PositionID))
            places.Add(randomEventData.PositionID);
        var progress = this.GetModel<GameModel>();
        if (!progress.MatchingTasks.Contains(randomEventData.MatchTaskId))
            progress.MatchingTasks.Add(randomEventData.MatchTaskId);
        progress.Save();
    }
}

/// <summary>Records that the player has furnished a visitor's room as promised.</summary>
public sealed class MainSceneMatchTaskRandomEventRemoveCommand(string matchTaskKey) : Command
{
    protected override void OnExecute()
    {
        var visits = this.GetSystem<MainRandomEventSystem>();
        if (visits.GetEventByMatchTaskKey(matchTaskKey) is { } visit)
            visits.MainSceneEnterMatchTaskList.Remove(visit.PositionID);
        var progress = this.GetModel<GameModel>();
        progress.MatchingTasks.Remove(matchTaskKey);
        progress.Save();
    }
}
