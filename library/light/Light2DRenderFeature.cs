namespace Casolet.Light;

/// <summary>
/// Lights everything that a camera draws: with white light by day, and in the evening with a darker color and the light of all lamps.
/// </summary>
public sealed class Light2DRenderFeature : RenderFeature
{
    /// <summary>Shader tag of the materials that draw lights.</summary>
    public const string ShaderTag = "VintuLightObject";

    const int DarknessSteps = 48;

    /// <summary>How much darker than white the global light color must be for <see cref="Darkness"/> to reach 1.</summary>
    const float Night = .33f;

    static Light2DRenderFeature? instance;

    readonly RenderObjectPass m_RenderObjectPass;
    Color m_globalLightColor = Color.White;

    public Light2DRenderFeature()
    {
        m_RenderObjectPass = new RenderObjectPass(this);
        (instance, Light2DSettings.Instance) = (this, light2DSettings);
    }

    /// <summary>The render feature that <see cref="Light2DCamera"/> adds to cameras. Never null.</summary>
    public static Light2DRenderFeature Instance => instance ?? Resources.Load<Light2DRenderFeature>("Light2D") ?? new();

    /// <summary>If null, no lamps are drawn.</summary>
    public Light2DSettings? light2DSettings
    {
        get;
        set => Set(ref field, Light2DSettings.Instance = value);
    } = new();

    /// <summary>All colors of the scene are multiplied by this color. White leaves them unchanged.</summary>
    public Color globalLightColor
    {
        get => m_globalLightColor;
        set
        {
            Set(ref m_globalLightColor, value);
            Material.SetGlobal("_GlobalColor", value);
        }
    }

    /// <summary>How dark the scene is, from 0 to 1. Changes in small steps, because some images must be redrawn when it changes.</summary>
    public float Darkness => GetDarkness(m_globalLightColor);

    /// <summary>Strength of the lamps' light, from 0 to 1.</summary>
    public float lightDensity { get; set => Set(ref field, value); } = .8f;

    /// <summary>Resolution of the light texture relative to the camera's image. It can be low, because light is blurry.</summary>
    public float lightScale { get; set => Set(ref field, Math.Clamp(value, 1 / 16f, 1)); } = .25f;

    public bool enableBloom { get; set => Set(ref field, value); }

    /// <summary>Number of bloom levels, from 1 to 16. Each level has half the resolution of the one before.</summary>
    public int iterations { get; set => Set(ref field, Math.Clamp(value, 1, 16)); } = 4;

    public float intensity { get; set => Set(ref field, value); } = 4;
    public float threshold { get; set => Set(ref field, value); } = 1;

    /// <summary>Width of the gradual transition below the bloom threshold, relative to the threshold.</summary>
    public float softThreshold { get; set => Set(ref field, value); } = .5f;

    /// <summary>Whether lighting is on. It is off by day, when the global light color is white.</summary>
    public bool IsOn => m_globalLightColor != Color.White;

    /// <summary>Returns how dark a global light color is, from 0 to 1, in steps that are too small to be seen.</summary>
    public static float GetDarkness(Color light) =>
        MathF.Round(Math.Clamp((1 - (light.R + light.G + light.B) / 3) / Night, 0, 1) * DarknessSteps) / DarknessSteps;

    protected override void AddRenderPasses(Camera camera)
    {
        if (IsOn)
            camera.AddPass(m_RenderObjectPass);
    }

    protected override void Release() => m_RenderObjectPass.Dispose();
}
