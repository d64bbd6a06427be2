using Casolet.Engine;

namespace Casolet.Ui;

/// <summary>Marks the renderer of its object as covering the whole screen, so that the page behind it isn't drawn.</summary>
public sealed class PageCover : BaseStagehandBehaviourController
{
    protected override void Created() => Get<Renderer>()?.IsOccluder = true;
}
