using Casolet.Engine;

namespace Casolet.Light;

/// <summary>The light that falls on all that a camera draws: white by day, and in the evening the color of the hour with all lamps in it.</summary>
public sealed class Light2DRenderFeature : RenderFeature
{
    /// <summary>What lights wear.</summary>
    public const string Tag = "VintuLightObject";

    const int Steps = 12;

    /// <summary>So much less light than by day, and stars are out.</summary>
    const float Night = .35f;

    static Light2DRenderFeature? instance;

    readonly RenderObjectPass m_RenderObjectPass;
    Color m_globalLightColor = Color.White;
    Light2DSettings? settings = new();
    float density = .8f;
    float scale = .25f;
    bool bloom;

    public Light2DRenderFeature()
    {
        m_RenderObjectPass = new RenderObjectPass(this);
        (instance, Light2DSettings.Instance) = (this, settings);
    }

    /// <summary>There is always one. Cameras wear it through <see cref="Light2DCamera"/>.</summary>
    public static Light2DRenderFeature Instance => instance ?? Resources.Load<Light2DRenderFeature>("Light2D") ?? new();

    /// <summary>Without any, no lamp is drawn.</summary>
    public Light2DSettings? light2DSettings
    {
        get => settings;
        set => Set(ref settings, Light2DSettings.Instance = value);
    }

    /// <summary>What the world's colors are multiplied by. White costs nothing.</summary>
    public Color globalLightColor
    {
        get => m_globalLightColor;
        set
        {
            Set(ref m_globalLightColor, value);
            Material.SetGlobal("_GlobalColor", value);
        }
    }

    /// <summary>How dark it is, from 0 to 1, in a dozen steps: for pictures that follow the hour but are painted too seldom to glide.</summary>
    public float Dusk => DuskIn(m_globalLightColor);

    /// <summary>How much of the lamps reaches the world, from 0 to 1.</summary>
    public float lightDensity { get => density; set => Set(ref density, value); }

    /// <summary>Of the camera's width and height, for the picture of light: it is soft anyway.</summary>
    public float lightScale { get => scale; set => Set(ref scale, Math.Clamp(value, 1 / 16f, 1)); }

    public bool enableBloom { get => bloom; set => Set(ref bloom, value); }

    /// <summary>Levels of the bloom, each half as wide as the one before: 1 to 16.</summary>
    public int iterations { get; set => Set(ref field, Math.Clamp(value, 1, 16)); } = 4;

    public float intensity { get; set => Set(ref field, value); } = 4;
    public float threshold { get; set => Set(ref field, value); } = 1;

    /// <summary>A share of the threshold over which light begins to bloom.</summary>
    public float softThreshold { get; set => Set(ref field, value); } = .5f;

    /// <summary>Whether it isn't day.</summary>
    public bool IsOn => m_globalLightColor != Color.White;

    /// <summary>How dark it is in light of that color.</summary>
    public static float DuskIn(Color light) => MathF.Round(Math.Clamp((1 - (light.R + light.G + light.B) / 3) / Night, 0, 1) * Steps) / Steps;

    protected override void AddRenderPasses(Camera camera)
    {
        if (IsOn)
            camera.AddPass(m_RenderObjectPass);
    }

    protected override void Release() => m_RenderObjectPass.Dispose();
}
