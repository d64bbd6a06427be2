using System.Collections;
using Casolet.Engine;

namespace Casolet.Rooms;

/// <summary>Keeps a layer of the world as large as the interface, whatever the window's shape.</summary>
public sealed class P002GameViewLayerScalar : Stagehand
{
    const float UnitsPerCanvas = 100;

    public Canvas? referenceCanvas;

    protected override void Created() => Fit();

    protected override IEnumerator? Start()
    {
        Fit();
        return null;
    }

    protected override void LateUpdate() => Fit();

    void Fit()
    {
        if (referenceCanvas.Exists())
            Object.LocalScale = referenceCanvas.Object.LocalScale * UnitsPerCanvas;
    }
}
