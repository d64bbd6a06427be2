using System.Numerics;

namespace Casolet.Light;

/// <summary>Draws fog over everything that a camera has drawn. It can depend on depth and on height, and can form clouds in some areas.</summary>
public sealed class DepthFogRenderFeature : RenderFeature
{
    const int MaxBoxes = 8;
    const string DEEP_KEY = "_ENABLE_DEEP_FOG", FAR_KEY = "_ENABLE_FAR_FOG", VOLUME_KEY = "_ENABLE_VOLUME_FOG";

    readonly EffectPass _fogPass;
    readonly Vector4[] positions = new Vector4[MaxBoxes], sizes = new Vector4[MaxBoxes];
    RenderTarget? depth, fog;
    Material? m_BlitMaterial, depthMaterial;

    public DepthFogRenderFeature() => _fogPass = new(RenderPassEvents.AfterTransparent, Execute);

    public Color fogColor { get; set => Set(ref field, value); } = Color.White;
    public float fogDensity { get; set => Set(ref field, value); } = .5f;

    /// <summary>Whether fog gets denser with the depth of objects: none at z = fogStart, full density at z = fogEnd.</summary>
    public bool enableFarFog { get; set => Set(ref field, value); } = true;
    public float fogStart { get; set => Set(ref field, value); }
    public float fogEnd { get; set => Set(ref field, value); } = 1;

    /// <summary>Whether fog depends on the height: none at y = fogDeepStart, full density at y = fogDeepEnd, in world coordinates.</summary>
    public bool enableDeepFog { get; set => Set(ref field, value); } = true;
    public float fogDeepStart { get; set => Set(ref field, value); }
    public float fogDeepEnd { get; set => Set(ref field, value); } = 1;

    /// <summary>Whether clouds are drawn inside the boxes that <see cref="areaBoxPositions"/> and <see cref="areaBoxSizes"/> define.</summary>
    public bool enableVolumeFog { get; set => Set(ref field, value); } = true;

    /// <summary>Texture of the clouds. Its alpha is their density. If null, no clouds are drawn.</summary>
    public Texture? fogMap { get; set => Set(ref field, value); }

    /// <summary>Centers and sizes of the boxes that contain clouds, in world coordinates. Only the first eight are used.</summary>
    public Vector4[] areaBoxPositions { get; set => Set(ref field, value); } = new Vector4[MaxBoxes];
    public Vector4[] areaBoxSizes { get; set => Set(ref field, value); } = new Vector4[MaxBoxes];

    public Vector3 noiseScale { get; set => Set(ref field, value); } = Vector3.One;

    /// <summary>Offset of the clouds, in world units. Change it over time to simulate wind.</summary>
    public Vector3 windDirection { get; set => Set(ref field, value); } = Vector3.One;

    protected override void AddRenderPasses(Camera camera)
    {
        if (enableFarFog || enableDeepFog || enableVolumeFog)
            camera.AddPass(_fogPass);
    }

    protected override void Release()
    {
        depth?.Destroy();
        fog?.Destroy();
    }

    void Execute(Camera camera)
    {
        var (width, height) = camera.PixelSize;
        EffectResources.EnsureSize(ref depth, width / 2, height / 2);
        depthMaterial ??= EffectResources.New("Hidden/VINTU/VertexColor");
        var (near, far) = (MathF.Min(fogStart, fogEnd), MathF.Max(fogStart, fogEnd));
        // Draw how far each object is from the camera: black is near, white is far.
        camera.DrawWithMaterial(depthMaterial, uint.MaxValue, depth, near, far, Color.White);
        CreateMaterial();
        var view = camera.DrawnWorldRect;
        m_BlitMaterial!.Set("_ClipToWorldMatrix", new Vector4(view.X, view.Y, view.Width, view.Height));
        // Fog is blurry, so half the resolution is enough.
        EffectResources.EnsureSize(ref fog, depth.Width, depth.Height);
        fog.Blit(depth, m_BlitMaterial);
        camera.Cover(fog);
    }

    void CreateMaterial()
    {
        var material = m_BlitMaterial ??= EffectResources.New("Hidden/VINTU/Rendrix/Fog");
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
        for (var i = 0; i < MaxBoxes; i++)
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
