namespace Casolet.Progression;

/// <summary>The red dot on the main page's button for the daily tasks. Updated each time the button reappears.</summary>
public sealed class DailyTaskIconRedGreenController : BaseStagehandBehaviourController
{
    public CanvasGroup? redCanvasGroup;
    public CanvasGroup? greenCanvasGroup;

    protected override void Enabled()
    {
        this.RegisterEvent<DailyTaskRefreshIconRedGreenEvent>(_ => Refresh()).DisposeWhenDisabled(this);
        Refresh();
    }

    void Refresh()
    {
        redCanvasGroup?.CanvasGroupSetVisibility(this.SendQuery(new DailyTaskIconStateQuery()) != DailyTaskIconShowState.None);
        greenCanvasGroup?.CanvasGroupSetVisibility(false);
    }
}
