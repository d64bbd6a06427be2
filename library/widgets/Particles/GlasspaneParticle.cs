namespace Casolet.Widgets;

public enum UiParticleRenderMode { Billboard, StreachedBillboard }

/// <summary>How particles are mixed with the colors behind them.</summary>
public enum ParticleBlendMode { Alpha, Premultiply, Additive, Multiply }

/// <summary>Draws a particle system as a part of the UI, so that masks, canvas groups and the drawing order of the canvas apply to it.</summary>
public sealed class GlasspaneParticle : Graphic
{
    const string TemplateShader = "Hidden/Particles/CustomBlend";
    const float CanvasUnitsPerWorldUnit = 100;

    static readonly Material?[] materials = new Material?[4];

    ParticleSystem? m_ParticleSystem;
    UiParticleRenderMode m_RenderMode;
    float? m_StretchedSpeedScale;
    float m_StretchedLenghScale = 1;
    bool m_IgnoreTimescale;
    bool m_IsSpriteMode;
    Sprite? m_Sprite;
    ParticleBlendMode m_BlendMode;

    /// <summary>The particle system to draw. If not set, the one on the same object.</summary>
    public ParticleSystem? ParticleSystem { get => m_ParticleSystem; set => Change(ref m_ParticleSystem, value); }

    public UiParticleRenderMode RenderMode { get => m_RenderMode; set => Change(ref m_RenderMode, value); }

    /// <summary>Stretches particles by their speed times this factor. Only for <see cref="UiParticleRenderMode.StreachedBillboard"/>.</summary>
    public float StretchedSpeedScale { get => m_StretchedSpeedScale ?? 1; set => Change(ref m_StretchedSpeedScale, value); }

    /// <summary>Factor for the length of particles. 1 is normal. Only for <see cref="UiParticleRenderMode.StreachedBillboard"/>.</summary>
    public float StretchedLenghScale { get => m_StretchedLenghScale; set => Set(ref m_StretchedLenghScale, value); }

    /// <summary>Whether the particles keep their speed while the game is slowed down or paused.</summary>
    public bool IgnoreTimescale
    {
        get => m_IgnoreTimescale;
        set
        {
            Change(ref m_IgnoreTimescale, value);
            if (m_ParticleSystem.Exists())
                m_ParticleSystem.IgnoresTimeScale = value;
        }
    }

    /// <summary>Whether this component's <see cref="Sprite"/> and <see cref="BlendMode"/> replace those of the particle system.</summary>
    public bool IsSpriteMode
    {
        get => m_IsSpriteMode;
        set
        {
            if (m_IsSpriteMode == value)
                return;
            Set(ref m_IsSpriteMode, value);
            Material = value ? GetMaterial(m_BlendMode) : m_ParticleSystem?.Material;
        }
    }

    public Sprite? Sprite { get => m_Sprite; set => Set(ref m_Sprite, value); }

    /// <summary>The texture of the particles. Null if they are plain squares.</summary>
    public Texture? mainTexture => (m_IsSpriteMode ? m_Sprite : m_ParticleSystem?.Sprite)?.Texture;

    public ParticleBlendMode BlendMode
    {
        get => m_BlendMode;
        set
        {
            m_BlendMode = value;
            if (m_IsSpriteMode)
                BlendChange();
        }
    }

    /// <summary>Whether the particle sizes are in world units. One world unit is 100 canvas units.</summary>
    public bool CreateInScene { get; set; }

    public override Rect WorldBounds => m_ParticleSystem.Exists() ? m_ParticleSystem.ParticleBounds : base.WorldBounds;

    /// <summary>Returns the shared material for a blend mode. Null stands for the default material of the canvas.</summary>
    public static Material? GetMaterial(ParticleBlendMode mode)
    {
        if (mode is not (ParticleBlendMode.Premultiply or ParticleBlendMode.Additive or ParticleBlendMode.Multiply)
            || Shader.Find(TemplateShader) is not { } shader)
            return null;
        ref var material = ref materials[(int)mode];
        if (material.Exists())
            return material;
        material = new Material(shader)
        {
            Name = $"{mode} particles",
            Blend = mode switch { ParticleBlendMode.Additive => Blend.Add, ParticleBlendMode.Multiply => Blend.Multiply, _ => Blend.Normal },
        };
        material.Set("_TintColor", new Color(1, 1, 1, .5f));
        material.Switch("DARKENS", mode == ParticleBlendMode.Premultiply);
        return material;
    }

    public void BlendChange() => Material = GetMaterial(m_BlendMode);

    /// <summary>Converts the sizes of the particles from world units to UI units, or back.</summary>
    /// <param name="isScene">True to convert to UI units, false to convert to world units.</param>
    public void ChangeScale(bool isScene)
    {
        if (!m_ParticleSystem.Exists() || !isScene && !CreateInScene)
            return;
        var scale = isScene ? CanvasUnitsPerWorldUnit : 1 / CanvasUnitsPerWorldUnit;
        SetPropertyUtility.ResizeMainModule(m_ParticleSystem, scale);
        SetPropertyUtility.ResizeShapeModule(m_ParticleSystem, scale);
        SetPropertyUtility.ResizeVelocityOverLifeTime(m_ParticleSystem, scale);
    }

    public override bool Contains(System.Numerics.Vector2 point) => false;

    protected override void Created()
    {
        m_ParticleSystem ??= Get<ParticleSystem>();
        Material ??= m_ParticleSystem?.Material;
        if (m_ParticleSystem?.Trail is { } trail)
        {
            m_RenderMode = UiParticleRenderMode.StreachedBillboard;
            m_StretchedSpeedScale ??= trail;
        }
        if (m_IsSpriteMode)
            BlendChange();
    }

    protected override void Enabled() => ConfigureParticleSystem();

    protected override void Fill(DrawList list)
    {
        if (m_ParticleSystem.Exists())
            m_ParticleSystem.Draw(list, m_IsSpriteMode ? m_Sprite : m_ParticleSystem.Sprite, ShownColor, m_StretchedLenghScale);
        else
            list.AddQuad(m_Sprite?.Texture, Place, Object.Rect, m_Sprite?.UvMin ?? default, m_Sprite?.UvMax ?? default, ShownColor);
    }

    void Change<T>(ref T field, T value)
    {
        Set(ref field, value);
        if (IsActiveAndEnabled)
            ConfigureParticleSystem();
    }

    void ConfigureParticleSystem()
    {
        if (!m_ParticleSystem.Exists())
            return;
        m_ParticleSystem.DrawsItself = false;
        m_ParticleSystem.IgnoresTimeScale |= m_IgnoreTimescale;
        m_ParticleSystem.Trail = m_RenderMode == UiParticleRenderMode.StreachedBillboard ? StretchedSpeedScale : null;
    }
}
