using Casolet.Config;
using Casolet.State;

namespace Casolet.Characters;

/// <summary>The parts of the player's progress that determine who can visit.</summary>
/// <param name="AcceptedTaskPositionIds">Position ids of the visitors whom the player has promised to help.</param>
/// <param name="IsFirstRequest">Whether the tutorial about furnishing a friend's room is next.</param>
/// <param name="CanPetCome">Whether a pet that the player can adopt may come.</param>
public sealed record VisitCircumstances(
    IReadOnlyCollection<string> AcceptedTaskPositionIds, bool IsFirstRequest, bool CanPetCome, Func<string, bool> IsPetLocked);

/// <summary>
/// Decides who visits the main page, where the visitors stand and what they want. The same arguments and random numbers give the same visitors.
/// </summary>
/// <param name="visitors">Current visitors. New ones are added to this list.</param>
/// <param name="nextId">Returns a new id for each visit.</param>
public sealed class VisitPlanner(
    IReadOnlyList<EventConfigTemplate> rows, Func<string, EventCharacterConfigTemplate?> characterOf, VisitCircumstances circumstances,
    List<RandomEventData> visitors, Func<int> nextId, Random random)
{
    const string FirstPositionId = "101", TaskVisitorPositionId = "102", FirstNeighbourId = "1";

    // Positions that are reserved for certain visitors. Regular visitors never stand there.
    static readonly string[] reservedPositionIds = ["103", "107", FirstPositionId, TaskVisitorPositionId];

    /// <summary>Errors that were found in <see cref="Fill"/>. The caller logs them.</summary>
    public List<string> Errors { get; } = [];

    public void Fill()
    {
        foreach (var place in (string[])[FirstPositionId, "103", "107"])
            if (!circumstances.AcceptedTaskPositionIds.Contains(place))
                AddAtReservedPosition(place, canAsk: true);
        var promised = visitors.Find(visit => visit.PositionID is not (FirstPositionId or TaskVisitorPositionId)
            && circumstances.AcceptedTaskPositionIds.Contains(visit.PositionID));
        var atTaskPlace = circumstances.AcceptedTaskPositionIds.Contains(TaskVisitorPositionId)
            ? visitors.Find(static visit => visit.PositionID == TaskVisitorPositionId)?.EventType
            : AddAtReservedPosition(TaskVisitorPositionId, canAsk: promised == null);
        var canPetCome = circumstances.CanPetCome && !visitors.Exists(static visit => GameSystem.IsPet(visit.CharacterName));
        if (canPetCome)
            AddPet();

        List<RandomEventType> types =
            [RandomEventType.Task, RandomEventType.LongerConversation, RandomEventType.LongerConversation, RandomEventType.Atmosphere];
        if (!canPetCome)
            types.Add(RandomEventType.Atmosphere);
        if (atTaskPlace is { } taken)
            types.Remove(taken);
        List<bool> standingFlags = canPetCome ? [true, false, false] : [true, true, false, false];
        if (promised != null)
        {
            types.Remove(promised.EventType);
            standingFlags.Remove(promised.IsPot);
        }
        AddRegularVisitors(types, standingFlags);
    }

    /// <returns>What the new visitor wants; null if no visitor is available for this position.</returns>
    RandomEventType? AddAtReservedPosition(string place, bool canAsk)
    {
        var possible = rows.Where(row => row.PositionID.Contains(place)
            && !AreAllCharactersVisiting(row) && (canAsk || row.Type != (int)RandomEventType.Task)).ToArray();
        var isFirst = circumstances.IsFirstRequest && place == FirstPositionId;
        if (isFirst)
            possible = [.. possible.Where(static row => row.NpcId.Contains(FirstNeighbourId)).Take(1)];
        if (possible.Length == 0)
        {
            Errors.Add($"No visitor is available for position {place}");
            return null;
        }
        var row = Pick(possible);
        Add(row, place, isFirst ? FirstNeighbourId : PickAbsentCharacter(row));
        return (RandomEventType)row.Type;
    }

    void AddPet()
    {
        var next = rows
            .Where(row => row.Type == (int)RandomEventType.Pet && !AreAllCharactersVisiting(row) && !AreAllPositionsTaken(row)
                && row.NpcId is [var pet, ..] && characterOf(pet) is { } character && circumstances.IsPetLocked(character.CharacterName))
            .MinBy(static row => row.Order);
        if (next == null)
            Errors.Add("GetRandomPetEvent eventConfigs count is 0");
        else
            Add(next, PickFreePosition(next), PickAbsentCharacter(next));
    }

    void AddRegularVisitors(List<RandomEventType> types, List<bool> standingFlags)
    {
        var shuffled = standingFlags.ToArray();
        random.Shuffle(shuffled);
        var remainingFlags = new Queue<bool>(shuffled);
        foreach (var type in types)
        {
            if (remainingFlags.Count == 0)
                return;
            if (FindRegularVisitor(type, remainingFlags) is not { } row)
            {
                Errors.Add("CreateRandomEvent：随机事件为空");
                return;
            }
            Add(row, PickFreePosition(row), PickAbsentCharacter(row));
        }
    }

    // Chooses a visitor. The queue says whether the next visitors should stand (true) or walk (false).
    EventConfigTemplate? FindRegularVisitor(RandomEventType type, Queue<bool> standingFlags)
    {
        for (var tries = standingFlags.Count; tries > 0; tries--)
        {
            var isStanding = standingFlags.Dequeue();
            var possible = rows.Where(row => row.Type == (int)type && row.IfPot == isStanding
                && !AreAllCharactersVisiting(row) && !AreAllPositionsTaken(row) && !row.PositionID.Intersect(reservedPositionIds).Any()).ToArray();
            if (possible.Length > 0)
                return PickByWeight(possible);
            standingFlags.Enqueue(isStanding);
        }
        Errors.Add("GetRandomEvent eventConfigs count is 0");
        return null;
    }

    EventConfigTemplate? PickByWeight(EventConfigTemplate[] possible)
    {
        var roll = random.NextDouble() * possible.Sum(static row => row.WeightEvent);
        foreach (var row in possible)
        {
            if (roll < row.WeightEvent)
                return row;
            roll -= row.WeightEvent;
        }
        Errors.Add("GetRandomEvent eventConfig is null");
        return null;
    }

    void Add(EventConfigTemplate row, string place, string characterKey)
    {
        if (characterOf(characterKey) is { } character)
            visitors.Add(new(nextId(), place, character, row));
        else
            Errors.Add($"Visitor {characterKey} isn't in the table");
    }

    string PickFreePosition(EventConfigTemplate row) => Pick(row.PositionID.Where(place => !IsPositionTaken(place)).ToArray());

    string PickAbsentCharacter(EventConfigTemplate row) => Pick(row.NpcId.Where(key => !IsCharacterVisiting(key)).ToArray());

    T Pick<T>(T[] possible) => possible[random.Next(possible.Length)];

    bool AreAllCharactersVisiting(EventConfigTemplate row) => row.NpcId.All(IsCharacterVisiting);

    bool AreAllPositionsTaken(EventConfigTemplate row) => row.PositionID.All(IsPositionTaken);

    bool IsPositionTaken(string place) => visitors.Exists(visit => visit.PositionID == place);

    bool IsCharacterVisiting(string characterKey) =>
        characterOf(characterKey) is { } character && visitors.Exists(visit => visit.CharacterName == character.CharacterName);
}
