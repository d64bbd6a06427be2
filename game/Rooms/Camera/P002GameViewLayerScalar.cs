using Casolet.Widgets;

namespace Casolet.Rooms;

/// <summary>Adapts the scale of the layer to the UI canvas in every frame, not only at the start.</summary>
public sealed class P002GameViewLayerScalar : GameViewLayerScalar
{
    protected override void LateUpdate() => FitToCanvas();
}
