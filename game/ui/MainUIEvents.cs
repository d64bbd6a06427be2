/*
 * Defines signals of the main page; executing MainUIVisibleCommand sends a MainUIVisibleEvent with
 * the same objects and flag, so callers can use a command instead of the event.
 */
using Casolet.Engine;

namespace Casolet.Ui;

/// <summary>The page stands; its catalogue and its buttons come in.</summary>
public readonly record struct FinishLoadingEvent;

public readonly record struct MainUIVisibleEvent(IReadOnlyList<StageObject>? StageObjects, bool Visible);

public readonly record struct MainUiIconRefreshVisibleEvent;

public sealed class MainUIVisibleCommand(IReadOnlyList<StageObject>? stageObjects, bool visible) : Command
{
    protected override void OnExecute() => this.SendEvent(new MainUIVisibleEvent(stageObjects, visible));
}
