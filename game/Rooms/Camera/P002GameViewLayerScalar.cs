using Casolet.Widgets;

namespace Casolet.Rooms;

/// <summary>Scales a layer of world objects to the size of the UI canvas, and adapts the scale when the window is resized.</summary>
public sealed class P002GameViewLayerScalar : GameViewLayerScalar
{
    protected override void LateUpdate() => FitToCanvas();
}
