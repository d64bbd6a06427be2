namespace Casolet.Ui;

/// <summary>Raised when a page has finished loading, so that its catalogue and buttons slide in.</summary>
public readonly record struct FinishLoadingEvent;

/// <summary>Raised when a popup with its own music has closed, so that the page's music starts again.</summary>
public readonly record struct ResumeSceneMusicEvent;

public readonly record struct MainUIVisibleEvent(IReadOnlyList<StageObject>? StageObjects, bool Visible);

public readonly record struct MainUiIconRefreshVisibleEvent;

/// <summary>Tells the main page to show newly unlocked rooms.</summary>
public readonly record struct MainSceneUnlockRoomCheckEvent;

public sealed class MainUIVisibleCommand(IReadOnlyList<StageObject>? stageObjects, bool visible) : Command
{
    protected override void OnExecute() => this.SendEvent(new MainUIVisibleEvent(stageObjects, visible));
}
