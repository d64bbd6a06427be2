using Casolet.Config;
using Casolet.State;

namespace Casolet.Characters;

/// <summary>What decides who may come when the player comes home.</summary>
/// <param name="EnteredTasks">Places whose visitor has been promised help.</param>
/// <param name="IsFirstRequest">The player is to meet the first neighbour who needs a room.</param>
/// <param name="CanPetCome">A pet without a home may be brought along.</param>
public sealed record VisitCircumstances(
    IReadOnlyCollection<string> EnteredTasks, bool IsFirstRequest, bool CanPetCome, Func<string, bool> IsPetLocked);

/// <summary>
/// Decides who comes home to visit, where they stand and what they want. It depends on its arguments alone: the same tables,
/// circumstances and chance always bring the same visitors.
/// </summary>
/// <param name="here">Who is there already; the newcomers are added.</param>
/// <param name="nextId">A new number for each visit.</param>
public sealed class VisitPlan(
    IReadOnlyList<EventConfigTemplate> rows, Func<string, EventCharacterConfigTemplate?> characterOf, VisitCircumstances now,
    List<RandomEventData> here, Func<int> nextId, Random chance)
{
    const string FirstPlace = "101", TaskPlace = "102", FirstNeighbour = "1";

    // Each of them always has a visitor; nobody else ever stands there.
    static readonly string[] specialPlaces = ["103", "107", FirstPlace, TaskPlace];

    /// <summary>What went wrong, as the log says it.</summary>
    public List<string> Complaints { get; } = [];

    public void Fill()
    {
        foreach (var place in (string[])[FirstPlace, "103", "107"])
            if (!now.EnteredTasks.Contains(place))
                AddSpecial(place, canAsk: true);
        var promised = here.Find(visit => visit.PositionID is not (FirstPlace or TaskPlace) && now.EnteredTasks.Contains(visit.PositionID));
        var atTaskPlace = now.EnteredTasks.Contains(TaskPlace)
            ? here.Find(static visit => visit.PositionID == TaskPlace)?.EventType
            : AddSpecial(TaskPlace, canAsk: promised == null);
        var canPetCome = now.CanPetCome && !here.Exists(static visit => GameSystem.IsPet(visit.CharacterName));
        if (canPetCome)
            AddPet();

        List<RandomEventType> types =
            [RandomEventType.Task, RandomEventType.LongerConversation, RandomEventType.LongerConversation, RandomEventType.Atmosphere];
        if (!canPetCome)
            types.Add(RandomEventType.Atmosphere);
        if (atTaskPlace is { } taken)
            types.Remove(taken);
        List<bool> pots = canPetCome ? [true, false, false] : [true, true, false, false];
        if (promised != null)
        {
            types.Remove(promised.EventType);
            pots.Remove(promised.IsPot);
        }
        AddRegular(types, pots);
    }

    /// <returns>What the visitor wants; null when nobody can come there.</returns>
    RandomEventType? AddSpecial(string place, bool canAsk)
    {
        var possible = rows.Where(row => row.PositionID.Contains(place)
            && !AreAllHere(row) && (canAsk || row.Type != (int)RandomEventType.Task)).ToArray();
        var isFirst = now.IsFirstRequest && place == FirstPlace;
        if (isFirst)
            possible = [.. possible.Where(static row => row.NpcId.Contains(FirstNeighbour)).Take(1)];
        if (possible.Length == 0)
        {
            Complaints.Add($"Nobody can come to {place}");
            return null;
        }
        var row = Pick(possible);
        Add(row, place, isFirst ? FirstNeighbour : PickCharacter(row));
        return (RandomEventType)row.Type;
    }

    void AddPet()
    {
        var next = rows
            .Where(row => row.Type == (int)RandomEventType.Pet && !AreAllHere(row) && !IsFull(row)
                && row.NpcId is [var pet, ..] && characterOf(pet) is { } character && now.IsPetLocked(character.CharacterName))
            .MinBy(static row => row.Order);
        if (next == null)
            Complaints.Add("GetRandomPetEvent eventConfigs count is 0");
        else
            Add(next, PickPlace(next), PickCharacter(next));
    }

    void AddRegular(List<RandomEventType> types, List<bool> potFlags)
    {
        var shuffled = potFlags.ToArray();
        chance.Shuffle(shuffled);
        var pots = new Queue<bool>(shuffled);
        foreach (var type in types)
        {
            if (pots.Count == 0)
                return;
            if (FindRegular(type, pots) is not { } row)
            {
                Complaints.Add("CreateRandomEvent：随机事件为空");
                return;
            }
            Add(row, PickPlace(row), PickCharacter(row));
        }
    }

    // Where nobody of that kind can stay in place, somebody who walks may come, and the other way round.
    EventConfigTemplate? FindRegular(RandomEventType type, Queue<bool> pots)
    {
        for (var tries = pots.Count; tries > 0; tries--)
        {
            var isPot = pots.Dequeue();
            var possible = rows.Where(row => row.Type == (int)type && row.IfPot == isPot
                && !AreAllHere(row) && !IsFull(row) && !row.PositionID.Intersect(specialPlaces).Any()).ToArray();
            if (possible.Length > 0)
                return PickByWeight(possible);
            pots.Enqueue(isPot);
        }
        Complaints.Add("GetRandomEvent eventConfigs count is 0");
        return null;
    }

    EventConfigTemplate? PickByWeight(EventConfigTemplate[] possible)
    {
        var roll = chance.NextDouble() * possible.Sum(static row => row.WeightEvent);
        foreach (var row in possible)
        {
            if (roll < row.WeightEvent)
                return row;
            roll -= row.WeightEvent;
        }
        Complaints.Add("GetRandomEvent eventConfig is null");
        return null;
    }

    void Add(EventConfigTemplate row, string place, string characterKey)
    {
        if (characterOf(characterKey) is { } character)
            here.Add(new(nextId(), place, character, row));
        else
            Complaints.Add($"Visitor {characterKey} isn't in the table");
    }

    string PickPlace(EventConfigTemplate row) => Pick(row.PositionID.Where(place => !IsTaken(place)).ToArray());

    string PickCharacter(EventConfigTemplate row) => Pick(row.NpcId.Where(key => !IsHere(key)).ToArray());

    T Pick<T>(T[] possible) => possible[chance.Next(possible.Length)];

    bool AreAllHere(EventConfigTemplate row) => row.NpcId.All(IsHere);

    bool IsFull(EventConfigTemplate row) => row.PositionID.All(IsTaken);

    bool IsTaken(string place) => here.Exists(visit => visit.PositionID == place);

    bool IsHere(string characterKey) =>
        characterOf(characterKey) is { } character && here.Exists(visit => visit.CharacterName == character.CharacterName);
}
