using System.Numerics;

namespace Casolet.Light;

/// <summary>
/// Softens the colors of objects, as light does below the skin: red, green and blue each spread over their own distance.
/// The cost depends on the screen area of these objects.
/// </summary>
public sealed class SeparableSubsurfaceScattering : RenderFeature
{
    const int MaxSamples = 32;

    readonly EffectPass _screenSpaceSSSSPass;
    readonly Vector4[] kernel = new Vector4[MaxSamples];
    RenderTarget? mask, copy, marked, half;
    Material? purecolorMaterial, scatterMat;
    bool isKernelCalculated;

    public SeparableSubsurfaceScattering() => _screenSpaceSSSSPass = new(RenderPassEvents.AfterTransparent, Execute);

    public uint layerMask { get; set => Set(ref field, value); }

    /// <summary>Number of blur samples per direction, from 2 to 32.</summary>
    public int nSamples { get; set => Count(ref field, Math.Clamp(value, 2, MaxSamples)); } = 25;

    /// <summary>Size of the blur that makes skin look soft. With a value of 1, its radius is about 30% of the view's height.</summary>
    public float scaler { get; set => Set(ref field, value); } = .1f;

    /// <summary>How much red, green and blue are blurred, relative to each other.</summary>
    public Color strength { get; set => Count(ref field, value); } = Color.Clear;
    public Color falloff { get; set => Count(ref field, value); } = Color.Clear;

    protected override void AddRenderPasses(Camera camera)
    {
        if (layerMask != 0)
            camera.AddPass(_screenSpaceSSSSPass);
    }

    protected override void Release()
    {
        mask?.Destroy();
        copy?.Destroy();
        marked?.Destroy();
        half?.Destroy();
    }

    void Count<T>(ref T field, T value)
    {
        isKernelCalculated = false;
        Set(ref field, value);
    }

    void Execute(Camera camera)
    {
        var area = EffectResources.ToViewCoordinates(camera.DrawnWorldRect, camera.GetLayerBounds(layerMask));
        if (area.Width <= 0 || area.Height <= 0)
            return;
        var (width, height) = camera.PixelSize;
        purecolorMaterial ??= EffectResources.New("Hidden/VINTU/VertexColor");
        scatterMat ??= EffectResources.New("Hidden/VINTU/Separable SSS");
        if (!isKernelCalculated)
        {
            isKernelCalculated = true;
            KernelCalculator.CalculateKernel(nSamples, Normal(strength), Normal(falloff)).CopyTo(kernel);
            scatterMat.Set("_Kernel", kernel);
            scatterMat.Set("_Samples", (float)nSamples);
        }
        scatterMat.Set("_SSSScaler", new Vector4(scaler * height / width, scaler, 0, 0) * .1f);
        EffectResources.EnsureSize(ref mask, width, height);
        EffectResources.EnsureSize(ref copy, width, height);
        EffectResources.EnsureSize(ref marked, width, height);
        EffectResources.EnsureSize(ref half, width, height);
        camera.DrawWithMaterial(purecolorMaterial, layerMask, mask, 0, 0);
        scatterMat.Set("_MaskTex", mask);
        copy.CopyFromScreen();
        // Store the mask in the alpha channel, so that the next two passes read only one texture per sample.
        marked.Blit(copy, scatterMat, 2, part: area);
        half.Blit(marked, scatterMat, 0, part: area);
        camera.Cover(half, scatterMat, 1, area, area);
    }

    static Vector3 Normal(Color color)
    {
        var parts = new Vector3(color.R, color.G, color.B);
        return parts.Length() > .00001f ? Vector3.Normalize(parts) : Vector3.Zero;
    }
}
