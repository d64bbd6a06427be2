using Casolet.Engine;

namespace Casolet.Widgets;

public enum UiParticleRenderMode { Billboard, StreachedBillboard }

/// <summary>What particles do to the graphics below them: cover them, darken them by their alpha, add their light, or dye them.</summary>
public enum ParticleBlendMode { Alpha, Premultiply, Additive, Multiply }

/// <summary>Shows the particles of its object among the graphics of the canvas: in the tree's order, cut by masks, faded by groups.</summary>
public sealed class GlasspaneParticle : Graphic
{
    const string TemplateShader = "Hidden/Particles/CustomBlend";
    const float UnitsPerWorldUnit = 100;

    static readonly Material?[] materials = new Material?[4];

    ParticleSystem? m_ParticleSystem;
    UiParticleRenderMode m_RenderMode;
    float? m_StretchedSpeedScale;
    float m_StretchedLenghScale = 1;
    bool m_IgnoreTimescale;
    bool m_IsSpriteMode;
    Sprite? m_Sprite;
    ParticleBlendMode m_BlendMode;

    /// <summary>That of the same object, unless another one is given.</summary>
    public ParticleSystem? ParticleSystem { get => m_ParticleSystem; set => Change(ref m_ParticleSystem, value); }

    public UiParticleRenderMode RenderMode { get => m_RenderMode; set => Change(ref m_RenderMode, value); }

    /// <summary>Of stretched particles: by how many seconds of their way they are longer, and how long they are at rest.</summary>
    public float StretchedSpeedScale { get => m_StretchedSpeedScale ?? 1; set => Change(ref m_StretchedSpeedScale, value); }

    public float StretchedLenghScale { get => m_StretchedLenghScale; set => Set(ref m_StretchedLenghScale, value); }

    /// <summary>Holds for its particles from then on, whatever they did by themselves.</summary>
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

    /// <summary>Shows a sprite of its own, in the blend mode.</summary>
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

    /// <summary>That of the picture which its particles show; null for plain squares.</summary>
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

    /// <summary>The particles were made for the world, whose units are larger.</summary>
    public bool CreateInScene { get; set; }

    public override Rect WorldBounds => m_ParticleSystem.Exists() ? m_ParticleSystem.ShownBounds : base.WorldBounds;

    /// <summary>One for all who blend alike; null is the canvas's own.</summary>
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

    /// <summary>Brings particles made for the world to the canvas's units, or, where they have been, back.</summary>
    public void ChangeScale(bool isScene)
    {
        if (!m_ParticleSystem.Exists() || !isScene && !CreateInScene)
            return;
        var scale = isScene ? UnitsPerWorldUnit : 1 / UnitsPerWorldUnit;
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

    protected override void Enabled() => Adopt();

    protected override void Fill(DrawList list)
    {
        if (m_ParticleSystem.Exists())
            m_ParticleSystem.Draw(list, m_IsSpriteMode ? m_Sprite : m_ParticleSystem.Sprite, ShownColor, m_StretchedLenghScale);
        else
            list.Quad(m_Sprite?.Texture, Place, Object.Rect, m_Sprite?.UvMin ?? default, m_Sprite?.UvMax ?? default, ShownColor);
    }

    void Change<T>(ref T field, T value)
    {
        Set(ref field, value);
        if (IsLive)
            Adopt();
    }

    void Adopt()
    {
        if (!m_ParticleSystem.Exists())
            return;
        m_ParticleSystem.DrawsItself = false;
        m_ParticleSystem.IgnoresTimeScale |= m_IgnoreTimescale;
        m_ParticleSystem.Trail = m_RenderMode == UiParticleRenderMode.StreachedBillboard ? StretchedSpeedScale : null;
    }
}
