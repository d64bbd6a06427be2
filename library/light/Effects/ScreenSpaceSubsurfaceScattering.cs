namespace Casolet.Light;

/// <summary>Makes objects look lit from inside, like a paper lantern, by mixing a blurred copy into them.</summary>
public sealed class ScreenSpaceSubsurfaceScattering : RenderFeature
{
    readonly EffectPass _screenSpaceSSSPass;
    RenderTarget? mask, copy, blurred, other;
    Material? purecolorMaterial, _material;

    public ScreenSpaceSubsurfaceScattering() => _screenSpaceSSSPass = new(RenderPassEvents.AfterTransparent, Execute);

    public uint layerMask { get; set => Set(ref field, value); }
    public Color sssColor { get; set => Set(ref field, value); } = new(1, .2f, 0, 0);
    public float scatteringStrength { get; set => Set(ref field, value); } = 1;
    public float blurRadius { get; set => Set(ref field, value); } = 1;

    /// <summary>How many times the image's size is halved before it is blurred.</summary>
    public int downSample { get; set => Set(ref field, Math.Clamp(value, 0, 8)); } = 2;
    public int iteration { get; set => Set(ref field, value); } = 1;

    protected override void AddRenderPasses(Camera camera)
    {
        if (layerMask != 0)
            camera.AddPass(_screenSpaceSSSPass);
    }

    protected override void Release()
    {
        foreach (var target in (RenderTarget?[])[mask, copy, blurred, other])
            target?.Destroy();
    }

    void Execute(Camera camera)
    {
        var (width, height) = camera.PixelSize;
        purecolorMaterial ??= EffectResources.New("Hidden/VINTU/VertexColor");
        _material ??= EffectResources.New("Hidden/VINTU/Rendrix/ScreenSpaceSSS");
        EffectResources.EnsureSize(ref mask, width, height);
        EffectResources.EnsureSize(ref copy, width, height);
        EffectResources.EnsureSize(ref blurred, width >> downSample, height >> downSample);
        EffectResources.EnsureSize(ref other, width >> downSample, height >> downSample);
        camera.DrawWithMaterial(purecolorMaterial, layerMask, mask, 0, 0);
        copy.CopyFromScreen();
        blurred.Blit(copy);
        for (var i = 0; i < iteration; i++)
        {
            _material.Set("_BlurSize", new System.Numerics.Vector4(1f / blurred.Width, 1f / blurred.Height, blurRadius * i + 1, 0));
            other.Blit(blurred, _material);
            blurred.Blit(other, _material, 1);
        }
        _material.Set("_MaskTex", mask);
        _material.Set("_BlurTex", blurred);
        _material.Set("_ScatteringStrength", scatteringStrength);
        _material.Set("_SSSColor", sssColor);
        camera.Cover(copy, _material, 2);
    }
}
