using System.Numerics;

namespace Casolet.Widgets;

/// <summary>Draws a particle system on a canvas as squares with the material's texture. Sprite sheets are read from the lowest row upwards.</summary>
public sealed class ParticleSystemGlasspane : Graphic
{
    const int MaxParticles = 14000;

    ParticleSystem? pSystem;
    Material? currentMaterial;
    Texture? currentTexture;

    /// <summary>Whether the particles move in LateUpdate instead of Update.</summary>
    public bool fixedTime { get; set; } = true;

    /// <summary>Whether particles rotate around all three axes. Otherwise, they rotate clockwise in the plane of the canvas.</summary>
    public bool use3dRotation { get; set; }

    public Texture? mainTexture => currentTexture;

    public override Rect WorldBounds => pSystem.Exists() ? pSystem.ParticleBounds : default;

    /// <summary>Prepares the particle system and the material. Returns false if the object has no particle system.</summary>
    public bool Initialize()
    {
        if (!pSystem.Exists())
        {
            pSystem = Get<ParticleSystem>();
            if (pSystem == null)
                return false;
            (pSystem.MaxParticles, pSystem.DrawsItself, pSystem.UpdatesAutomatically, pSystem.Trail) =
                (Math.Min(pSystem.MaxParticles, MaxParticles), false, false, null);
        }
        if (Material == null && Shader.Find("UI/Particles/Additive") is { } shader)
            Material = new Material(shader);
        currentMaterial = Material;
        currentTexture = currentMaterial?.GetTexture("_MainTex");
        return true;
    }

    public override bool Contains(Vector2 point) => false;

    protected override void Created() => IsEnabled &= Initialize();

    protected override void Update()
    {
        if (!fixedTime)
            AdvanceParticles();
    }

    protected override void LateUpdate()
    {
        if (fixedTime)
            AdvanceParticles();
    }

    protected override void Fill(DrawList list)
    {
        if (!pSystem.Exists())
            return;
        var place = pSystem.ParticleToWorld;
        var tile = Vector2.One / new Vector2(pSystem.Tiles.X, pSystem.Tiles.Y);
        var fading = Color.White.WithAlpha(ShownColor.A / 255f);
        foreach (var particle in pSystem.Particles)
        {
            var shown = use3dRotation ? particle : particle with { Turn = new Vector3(0, 0, -particle.Turn.Z) };
            var frame = pSystem.GetFrameIndex(particle);
            var low = tile * new Vector2(frame % pSystem.Tiles.X, frame / pSystem.Tiles.X);
            list.AddQuad(currentTexture, pSystem.GetMatrix(shown) * place, new Rect(-.5f, -.5f, 1, 1), low, low + tile,
                (Color32)(pSystem.GetColor(particle) * fading));
        }
    }

    void AdvanceParticles()
    {
        if (Material != currentMaterial || currentMaterial?.GetTexture("_MainTex") != currentTexture)
            Initialize();
        pSystem?.Advance(Clock.UnscaledDelta);
    }
}
