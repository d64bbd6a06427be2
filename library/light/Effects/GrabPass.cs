namespace Casolet.Light;

public enum GrabTiming { BeforeRendering, BeforeOpaques, AfterOpaques, AfterTransparents, AfterSkybox, AfterRendering }

public static class GrabTimingExtensions
{
    public static int ToRenderPassEvent(this GrabTiming grabTiming) => grabTiming switch
    {
        GrabTiming.BeforeRendering => RenderPassEvents.BeforeAll,
        GrabTiming.BeforeOpaques => 250,
        GrabTiming.AfterOpaques => RenderPassEvents.AfterOpaque,
        GrabTiming.AfterTransparents => RenderPassEvents.AfterTransparent,
        GrabTiming.AfterSkybox => 400,
        GrabTiming.AfterRendering => RenderPassEvents.End,
        _ => throw new ArgumentOutOfRangeException(nameof(grabTiming), grabTiming, null),
    };
}

/// <summary>Copies the colors and depth of everything drawn so far to two global textures, which all shaders can read.</summary>
public sealed class GrabPass : RenderFeature
{
    public const string DefaultGrabbedColorTextureName = "_GrabPassColorTexture", DefaultGrabbedDepthTextureName = "_GrabPassDepthTexture";

    /// <summary>World z at which objects are black (near) or white (far) in the depth texture.</summary>
    const float NearDepth = 0, FarDepth = 100;

    readonly Texture nothing = new(1, 1);
    readonly Material replace = new(Shader.Default) { Blend = Blend.Replace };
    readonly EffectPass _clearColorTexturePass, _clearGrabbedColorTexturePass;
    EffectPass _grabColorTexturePass, _grabDepthTexturePass;
    RenderTarget? color, depth;
    Material? depthMaterial;

    public GrabPass()
    {
        _clearColorTexturePass = new(RenderPassEvents.BeforeAll, camera => camera.Cover(nothing, replace));
        _clearGrabbedColorTexturePass = new(RenderPassEvents.End, _ => color?.Empty());
        _grabColorTexturePass = new(_grabColorTiming.ToRenderPassEvent(), GrabColor);
        _grabDepthTexturePass = new(_grabDepthTiming.ToRenderPassEvent(), GrabDepth);
    }

    public bool enableGrabDepthTexture { get; set => Set(ref field, value); } = true;
    public GrabTiming _grabDepthTiming
    {
        get;
        set
        {
            _grabDepthTexturePass = new(value.ToRenderPassEvent(), GrabDepth);
            Set(ref field, value);
        }
    } = GrabTiming.BeforeOpaques;
    public string _grabbedDepthTextureName { get; set => Set(ref field, value); } = DefaultGrabbedDepthTextureName;

    /// <summary>Bit mask of the view layers that are drawn into the depth texture.</summary>
    public uint layerMask { get; set => Set(ref field, value); }

    /// <summary>Additional shader tags. Materials with one of these tags draw themselves into the depth texture.</summary>
    public string[] otherTags { get; set => Set(ref field, value); } = [];

    public bool enableGrabColorTexture { get; set => Set(ref field, value); } = true;

    /// <summary>Whether the camera that draws first has a transparent background.</summary>
    public bool _clearColorTexture { get; set => Set(ref field, value); } = true;

    /// <summary>Size of the copied screen image relative to the screen. 1 is the full size.</summary>
    public float _renderScale { get; set => Set(ref field, value); } = 1;
    public GrabTiming _grabColorTiming
    {
        get;
        set
        {
            _grabColorTexturePass = new(value.ToRenderPassEvent(), GrabColor);
            Set(ref field, value);
        }
    } = GrabTiming.AfterOpaques;
    public string _grabbedColorTextureName { get; set => Set(ref field, value); } = DefaultGrabbedColorTextureName;

    protected override void AddRenderPasses(Camera camera)
    {
        if (enableGrabColorTexture)
        {
            if (_clearColorTexture && camera == Camera.All[0])
                camera.AddPass(_clearColorTexturePass);
            camera.AddPass(_grabColorTexturePass);
            camera.AddPass(_clearGrabbedColorTexturePass);
        }
        if (enableGrabDepthTexture)
            camera.AddPass(_grabDepthTexturePass);
    }

    protected override void Release()
    {
        color?.Destroy();
        depth?.Destroy();
    }

    void GrabColor(Camera camera)
    {
        var (width, height) = camera.PixelSize;
        EffectResources.EnsureSize(ref color, width * _renderScale, height * _renderScale);
        color.CopyFromScreen();
        Material.SetGlobal(_grabbedColorTextureName, color);
    }

    void GrabDepth(Camera camera)
    {
        var (width, height) = camera.PixelSize;
        EffectResources.EnsureSize(ref depth, width, height);
        depthMaterial ??= EffectResources.New("Hidden/VINTU/VertexColor");
        camera.DrawWithMaterial(depthMaterial, layerMask, depth, NearDepth, FarDepth, Color.White);
        camera.DrawTagged("CustomGrabDepth", depth, keepsContent: true, layers: layerMask);
        foreach (var tag in otherTags)
            if (tag.Length > 0)
                camera.DrawTagged(tag, depth, keepsContent: true, layers: layerMask);
        Material.SetGlobal(_grabbedDepthTextureName, depth);
    }
}

/// <summary>Measures how thick objects are, so that light can shine through thin ones such as leaves.</summary>
public sealed class ThicknessMapRenderFeature : RenderFeature
{
    const string MapName = "_ThicknessMap";

    readonly EffectPass _thicknessMapPass;
    RenderTarget? map;

    public ThicknessMapRenderFeature() => _thicknessMapPass = new(250, Execute);

    /// <summary>Size of the thickness map relative to the screen. 1 is the full size.</summary>
    public float thicknessMapRatio { get; set => Set(ref field, value); } = 1;

    protected override void AddRenderPasses(Camera camera) => camera.AddPass(_thicknessMapPass);

    protected override void Release() => map?.Destroy();

    void Execute(Camera camera)
    {
        var (width, height) = camera.PixelSize;
        EffectResources.EnsureSize(ref map, width * thicknessMapRatio, height * thicknessMapRatio);
        camera.DrawTagged("ThicknessBack", map, background: new Color(1, .92156863f, .015686275f));
        camera.DrawTagged("ThicknessFront", map, keepsContent: true);
        Material.SetGlobal(MapName, map);
    }
}
