using Casolet.Engine;

namespace Casolet.Ui;

/// <summary>The page stands; its catalogue and its buttons come in.</summary>
public readonly record struct FinishLoadingEvent;

/// <summary>A window with a tune of its own has closed: the page's goes on.</summary>
public readonly record struct ResumeSceneMusicEvent;

public readonly record struct MainUIVisibleEvent(IReadOnlyList<StageObject>? StageObjects, bool Visible);

public readonly record struct MainUiIconRefreshVisibleEvent;

/// <summary>Asks the main page to show the rooms that have opened.</summary>
public readonly record struct MainSceneUnlockRoomCheckEvent;

public sealed class MainUIVisibleCommand(IReadOnlyList<StageObject>? stageObjects, bool visible) : Command
{
    protected override void OnExecute() => this.SendEvent(new MainUIVisibleEvent(stageObjects, visible));
}
