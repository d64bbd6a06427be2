using Casolet.Engine;

namespace Casolet.Ui;

/// <summary>The picture on its object fills the screen: as long as it is shown, nobody sees the page behind it, and that costs nothing.</summary>
public sealed class PageCover : BaseStagehandBehaviourController
{
    protected override void Created() => Get<Renderer>()?.IsCurtain = true;
}
