using Casolet.Widgets;

namespace Casolet.Rooms;

/// <summary>Keeps the scale of a layer in the world equal to that of the UI canvas, even if the size of the window changes.</summary>
public sealed class P002GameViewLayerScalar : GameViewLayerScalar
{
    protected override void LateUpdate() => FitToCanvas();
}
