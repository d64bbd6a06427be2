namespace Casolet.Ui;

/// <summary>Marks an opaque image that fills the screen, so that the engine doesn't draw the page behind it.</summary>
public sealed class PageCover : BaseStagehandBehaviourController
{
    protected override void Created() => Get<Renderer>()?.IsOccluder = true;
}
