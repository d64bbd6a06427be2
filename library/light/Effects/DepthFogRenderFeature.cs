using System.Numerics;
using Casolet.Engine;

namespace Casolet.Light;

/// <summary>Mist over what a camera has drawn: thicker with the distance, in hollows, or in clouds that the wind moves.</summary>
public sealed class DepthFogRenderFeature : RenderFeature
{
    const int Boxes = 8;
    const string DEEP_KEY = "_ENABLE_DEEP_FOG", FAR_KEY = "_ENABLE_FAR_FOG", VOLUME_KEY = "_ENABLE_VOLUME_FOG";

    readonly EffectPass _fogPass;
    readonly Vector4[] positions = new Vector4[Boxes], sizes = new Vector4[Boxes];
    RenderTarget? depth, mist;
    Material? m_BlitMaterial, depthMaterial;

    public DepthFogRenderFeature() => _fogPass = new(PassEvent.AfterTransparent, Execute);

    public Color fogColor { get; set => Set(ref field, value); } = Color.White;
    public float fogDensity { get; set => Set(ref field, value); } = .5f;

    /// <summary>Thicker with the depth, the object's z, from the start to the end.</summary>
    public bool enableFarFog { get; set => Set(ref field, value); } = true;
    public float fogStart { get; set => Set(ref field, value); }
    public float fogEnd { get; set => Set(ref field, value); } = 1;

    /// <summary>Thicker towards the ground: none at the start's height, all of it at the end's.</summary>
    public bool enableDeepFog { get; set => Set(ref field, value); } = true;
    public float fogDeepStart { get; set => Set(ref field, value); }
    public float fogDeepEnd { get; set => Set(ref field, value); } = 1;

    /// <summary>Only within the boxes.</summary>
    public bool enableVolumeFog { get; set => Set(ref field, value); } = true;

    /// <summary>What clouds are made of.</summary>
    public Texture? fogMap { get; set => Set(ref field, value); }

    /// <summary>The boxes' middles and sizes in the world. The first eight count.</summary>
    public Vector4[] areaBoxPositions { get; set => Set(ref field, value); } = new Vector4[Boxes];
    public Vector4[] areaBoxSizes { get; set => Set(ref field, value); } = new Vector4[Boxes];

    public Vector3 noiseScale { get; set => Set(ref field, value); } = Vector3.One;

    /// <summary>How far the clouds have drifted, in world units: whoever moves it is the wind.</summary>
    public Vector3 windDirection { get; set => Set(ref field, value); } = Vector3.One;

    protected override void AddRenderPasses(Camera camera)
    {
        if (enableFarFog || enableDeepFog || enableVolumeFog)
            camera.AddPass(_fogPass);
    }

    protected override void Release()
    {
        depth?.Destroy();
        mist?.Destroy();
    }

    void Execute(Camera camera)
    {
        var (width, height) = camera.PixelSize;
        Effects.Fit(ref depth, width / 2, height / 2);
        depthMaterial ??= Effects.New("Hidden/VINTU/VertexColor");
        var (near, far) = (MathF.Min(fogStart, fogEnd), MathF.Max(fogStart, fogEnd));
        // Without far fog, it only matters whether something is there.
        camera.DrawWorn(depthMaterial, uint.MaxValue, depth, near, far, Color.White);
        CreateMaterial();
        var view = camera.DrawnView;
        m_BlitMaterial!.Set("_ClipToWorldMatrix", new Vector4(view.X, view.Y, view.Width, view.Height));
        // Mist is soft: a quarter of its pixels will do.
        Effects.Fit(ref mist, depth.Width, depth.Height);
        mist.Blit(depth, m_BlitMaterial);
        camera.Cover(mist);
    }

    void CreateMaterial()
    {
        var material = m_BlitMaterial ??= Effects.New("Hidden/VINTU/Rendrix/Fog");
        material.Switch(FAR_KEY, enableFarFog);
        material.Switch(DEEP_KEY, enableDeepFog);
        material.Switch(VOLUME_KEY, enableVolumeFog && fogMap.Exists());
        material.Set("_FogColor", fogColor);
        material.Set("_FogDensity", fogDensity);
        material.Set("_FogDeepStart", fogDeepStart);
        material.Set("_FogDeepEnd", fogDeepEnd);
        material.Set("_FogTurned", fogStart > fogEnd ? 1f : 0);
        if (!enableVolumeFog || !fogMap.Exists())
            return;
        for (var i = 0; i < Boxes; i++)
        {
            positions[i] = i < areaBoxPositions.Length ? areaBoxPositions[i] : default;
            sizes[i] = i < areaBoxSizes.Length ? areaBoxSizes[i] : default;
        }
        material.Set("_AreaBoxPositionArray", positions);
        material.Set("_AreaBoxSizeArray", sizes);
        material.Set("_NoiseScale", new Vector4(noiseScale, 0));
        material.Set("_WindDirection", new Vector4(windDirection, 0));
        material.Set("_FogMap", fogMap);
    }
}
