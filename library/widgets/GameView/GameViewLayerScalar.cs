using System.Collections;
using Casolet.Engine;

namespace Casolet.Widgets;

/// <summary>Makes a layer of the world as large as the interface, whatever the window's shape.</summary>
public class GameViewLayerScalar : Stagehand
{
    const float UnitsPerCanvas = 100;

    public Canvas? referenceCanvas;

    protected override void Created() => Fit();

    protected override IEnumerator? Start()
    {
        Fit();
        return null;
    }

    protected void Fit()
    {
        if (referenceCanvas.Exists())
            Object.LocalScale = referenceCanvas.Object.LocalScale * UnitsPerCanvas;
    }
}
