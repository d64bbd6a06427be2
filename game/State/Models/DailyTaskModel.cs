namespace Casolet.State;

/// <summary>The day's tasks and how far the player is with them.</summary>
public sealed partial class DailyTaskModel : AdvanceManagedModel<DailyTaskModelBinaryObject>
{
    public override string GetModelName() => "dailyTask";

    protected override void OnLoaded() => tasksData ??= [];
}
