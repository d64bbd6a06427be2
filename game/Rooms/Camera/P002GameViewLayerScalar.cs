using Casolet.Widgets;

namespace Casolet.Rooms;

/// <summary>Adapts to the size of the interface in every frame.</summary>
public sealed class P002GameViewLayerScalar : GameViewLayerScalar
{
    protected override void LateUpdate() => FitToCanvas();
}
