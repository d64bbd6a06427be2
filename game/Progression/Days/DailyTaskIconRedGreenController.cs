using Casolet.Engine;

namespace Casolet.Progression;

/// <summary>The mark on home's clipboard. It looks again whenever home's buttons come back.</summary>
public sealed class DailyTaskIconRedGreenController : BaseStagehandBehaviourController
{
    public CanvasGroup? redCanvasGroup;
    public CanvasGroup? greenCanvasGroup;

    protected override void Enabled()
    {
        this.RegisterEvent<DailyTaskRefreshIconRedGreenEvent>(_ => Refresh()).EndWhenDisabled(this);
        Refresh();
    }

    void Refresh()
    {
        redCanvasGroup?.CanvasGroupSetVisibility(this.SendQuery(new DailyTaskIconStateQuery()) != DailyTaskIconShowState.None);
        greenCanvasGroup?.CanvasGroupSetVisibility(false);
    }
}
