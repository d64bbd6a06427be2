namespace Casolet.State;

/// <summary>The daily tasks and the player's progress on them.</summary>
public sealed partial class DailyTaskModel : AdvanceManagedModel<DailyTaskModelBinaryObject>
{
    public override string GetModelName() => "dailyTask";

    protected override void OnLoaded() => tasksData ??= [];
}
