using Casolet.Widgets;

namespace Casolet.Rooms;

/// <summary>Follows the interface's size in every frame.</summary>
public sealed class P002GameViewLayerScalar : GameViewLayerScalar
{
    protected override void LateUpdate() => Fit();
}
