namespace Casolet.State;

/// <summary>The day's tasks and how far the player is with them.</summary>
public sealed class DailyTaskModel : AdvanceManagedModel<DailyTaskModelBinaryObject>
{
    public override string GetModelName() => "dailyTask";

    protected override void OnLoaded() => SerializerData.tasksData ??= [];
}
