/*
 * Keeps the player's progress twice: in a serializable record and in bindable properties that
 * pages can watch. FromBytes swaps in the stored record and copies its values to the properties;
 * ToBytes copies them back into that same record before serializing it. In between, the properties
 * hold the current values and the record's copies may lag behind. OnLoaded sorts the match tasks
 * and fills in a starting level and task.
 */
using Casolet.Config;
using Casolet.Engine;

namespace Casolet.State;

/// <summary>The player's progress. What pages show is bindable; the rest is read and changed in the record.</summary>
public sealed class GameModel : AdvanceManagedModel<GameModelBinaryObject>
{
    public BindableProperty<int> Diamond { get; } = new();
    public BindableProperty<int> Ticket { get; } = new();
    public BindableProperty<int> SignDays { get; } = new();
    public BindableProperty<string?> LastSignTime { get; } = new();
    public BindableProperty<int> Level { get; } = new();
    public BindableProperty<int> Experience { get; } = new();
    public BindableProperty<int> MarchTaskGetAwardKey { get; } = new();
    public BindableProperty<string?> MarchTaskKey { get; } = new();
    public BindableProperty<int> MatchTaskCompletedRounds { get; } = new();

    /// <summary>The match tasks as the first pass offers them.</summary>
    public List<MatchTaskTemplate> MatchTasks { get; private set; } = [];

    /// <summary>The same as later passes do.</summary>
    public List<MatchTaskTemplate> MatchTasks2 { get; private set; } = [];

    public override string GetModelName() => "game";

    protected override void OnLoaded()
    {
        var tasks = MatchTaskTemplateByte.Instance?.Lis("") ?? [];
        // OrderBy is stable, so tasks with equal order keep the table's sequence. Both lists hold
        // the same template objects; only the sequence differs.
        MatchTasks = [.. tasks.OrderBy(static task => task.order)];
        MatchTasks2 = [.. tasks.OrderBy(static task => task.order02)];
        // A level of 0 or less becomes 1; the record itself gets it with the next ToBytes.
        if (Level < 1)
            Level.Value = 1;
        var record = SerializerData;
        // The first task by order is chosen, so orders 3, 1, 2 start with the task of 1. With no
        // tasks the key stays empty.
        if (string.IsNullOrEmpty(record.MarchTaskKey) && MatchTasks is [var first, ..])
            MarchTaskKey.Value = record.MarchTaskKey = first.key;
    }

    public override byte[] ToBytes()
    {
        var record = SerializerData;
        record.Diamond = Diamond;
        record.Ticket = Ticket;
        record.SignDays = SignDays;
        record.LastSignTime = LastSignTime;
        record.Level = Level;
        record.Experience = Experience;
        record.MarchTaskGetAwardKey = MarchTaskGetAwardKey;
        record.MarchTaskKey = MarchTaskKey;
        record.MatchTaskCompletedRounds = MatchTaskCompletedRounds;
        return record.SerializeFast();
    }

    public override void FromBytes(byte[] bytes)
    {
        // A property needs its line here and in ToBytes: left out here, its default would
        // overwrite the stored value at the next save.
        var record = serializer = bytes.DeserializeToGameModelBinaryObject();
        Diamond.Value = record.Diamond;
        Ticket.Value = record.Ticket;
        SignDays.Value = record.SignDays;
        LastSignTime.Value = record.LastSignTime;
        Level.Value = record.Level;
        Experience.Value = record.Experience;
        MarchTaskGetAwardKey.Value = record.MarchTaskGetAwardKey;
        MarchTaskKey.Value = record.MarchTaskKey;
        MatchTaskCompletedRounds.Value = record.MatchTaskCompletedRounds;
    }
}
