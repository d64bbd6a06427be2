using System.Numerics;

namespace Casolet.Light;

/// <summary>Draws a line of light that moves across the scene.</summary>
public sealed class ScaningLineRender : RenderFeature
{
    /// <summary>Objects in this view layer are skipped by the line of light that sweeps over the scene.</summary>
    const int UnscannedViewLayer = 1;

    readonly EffectPass pass;
    readonly Material add = new(Shader.Default) { Blend = Blend.Add };
    RenderTarget? lines;

    public ScaningLineRender()
    {
        pass = new(RenderPassEvents.AfterTransparent, Execute);
        instance = this;
    }

    /// <summary>The instance that was created last.</summary>
    public static ScaningLineRender? instance { get; private set; }

    /// <summary>Material for a line of light that sweeps over all objects. If null, no line is drawn.</summary>
    public Material? mat { get; set => Set(ref field, value); }

    public void TriggerShot(Vector3 position) => mat!.Set("_Pos", new Vector4(position, 0));

    /// <param name="value">Distance of the line of light from its starting point, in world units.</param>
    public void TriggerScan(float value) => mat!.Set("_Destnation", value);

    // Draws the line of light into a separate texture first, so that objects in front cover the line on objects behind them.
    void Execute(Camera camera)
    {
        var (width, height) = camera.PixelSize;
        EffectResources.EnsureSize(ref lines, width, height);
        camera.DrawWithMaterial(mat!, ~(1u << UnscannedViewLayer), lines);
        camera.Cover(lines, add);
    }

    protected override void Release() => lines?.Destroy();

    protected override void AddRenderPasses(Camera camera)
    {
        if (mat.Exists())
            camera.AddPass(pass);
    }
}
