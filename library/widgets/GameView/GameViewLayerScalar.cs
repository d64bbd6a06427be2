using System.Collections;
using Casolet.Engine;

namespace Casolet.Widgets;

/// <summary>Scales a layer of world objects to the size of the UI canvas, for any window size.</summary>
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
