namespace Casolet.Ui;

public readonly record struct ScrollViewVisibleEvent(bool Visible);

public sealed class ScrollViewVisibleController : AbstractDataStagehandBehaviourController
{
    protected override void Created() => this.RegisterEvent<ScrollViewVisibleEvent>(e => Object.SetActive(e.Visible)).DisposeWith(this);
}
