using System.Numerics;
using Casolet.Engine;

namespace Casolet.Light;

/// <summary>Draws all things once more in one material: a line that runs over them from where it was let loose.</summary>
public sealed class ScaningLineRender : RenderFeature
{
    /// <summary>Never scanned.</summary>
    const int Spared = 1;

    readonly EffectPass pass;
    readonly Material add = new(Shader.Default) { Blend = Blend.Add };
    RenderTarget? lines;

    public ScaningLineRender()
    {
        pass = new(PassEvent.AfterTransparent, Execute);
        instance = this;
    }

    /// <summary>The last one that was made.</summary>
    public static ScaningLineRender? instance { get; private set; }

    /// <summary>Without it there is nothing to see.</summary>
    public Material? mat { get; set => Set(ref field, value); }

    public void TriggerShot(Vector3 position) => mat!.Set("_Pos", new Vector4(position, 0));

    /// <param name="value">How far the line has come, in world units.</param>
    public void TriggerScan(float value) => mat!.Set("_Destnation", value);

    // Apart from the view, so that near things hide the line on those behind them.
    void Execute(Camera camera)
    {
        var (width, height) = camera.PixelSize;
        Effects.Fit(ref lines, width, height);
        camera.DrawWorn(mat!, ~(1u << Spared), lines);
        camera.Cover(lines, add);
    }

    protected override void Release() => lines?.Destroy();

    protected override void AddRenderPasses(Camera camera)
    {
        if (mat.Exists())
            camera.AddPass(pass);
    }
}
