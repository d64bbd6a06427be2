namespace Casolet.Widgets;

/// <summary>Scales a layer of world objects to the size of the UI canvas, for any window size.</summary>
public class GameViewLayerScalar : UpdatableComponent
{
    const float CanvasUnitsPerWorldUnit = 100;

    public Canvas? referenceCanvas;

    protected override void Created() => FitToCanvas();

    protected override void Start() => FitToCanvas();

    protected void FitToCanvas()
    {
        if (referenceCanvas.Exists())
            Object.LocalScale = referenceCanvas.Object.LocalScale * CanvasUnitsPerWorldUnit;
    }
}
