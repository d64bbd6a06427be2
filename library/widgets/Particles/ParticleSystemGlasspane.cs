using System.Numerics;
using Casolet.Engine;

namespace Casolet.Widgets;

/// <summary>Shows particles on a canvas as plain squares with its material's picture, whose sheets begin with the lowest row.</summary>
public sealed class ParticleSystemGlasspane : Graphic
{
    const int Most = 14000;

    ParticleSystem? pSystem;
    Material? currentMaterial;
    Texture? currentTexture;

    /// <summary>Lets time pass after all others have had their turn in a frame.</summary>
    public bool fixedTime { get; set; } = true;

    /// <summary>Lets particles tumble; else they only turn, clockwise.</summary>
    public bool use3dRotation { get; set; }

    public Texture? mainTexture => currentTexture;

    public override Rect WorldBounds => pSystem.Exists() ? pSystem.ShownBounds : default;

    /// <summary>False where there are no particles to show.</summary>
    public bool Initialize()
    {
        if (!pSystem.Exists())
        {
            pSystem = Get<ParticleSystem>();
            if (pSystem == null)
                return false;
            (pSystem.Most, pSystem.DrawsItself, pSystem.MovesItself, pSystem.Trail) = (Math.Min(pSystem.Most, Most), false, false, null);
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
            Advance();
    }

    protected override void LateUpdate()
    {
        if (fixedTime)
            Advance();
    }

    protected override void Fill(DrawList list)
    {
        if (!pSystem.Exists())
            return;
        var place = pSystem.Space;
        var tile = Vector2.One / new Vector2(pSystem.Tiles.X, pSystem.Tiles.Y);
        var fading = Color.White.WithAlpha(ShownColor.A / 255f);
        foreach (var particle in pSystem.Particles)
        {
            var shown = use3dRotation ? particle : particle with { Turn = new Vector3(0, 0, -particle.Turn.Z) };
            var frame = pSystem.FrameOf(particle);
            var low = tile * new Vector2(frame % pSystem.Tiles.X, frame / pSystem.Tiles.X);
            list.Quad(currentTexture, pSystem.PoseOf(shown) * place, new Rect(-.5f, -.5f, 1, 1), low, low + tile,
                (Color32)(pSystem.ColorOf(particle) * fading));
        }
    }

    void Advance()
    {
        if (Material != currentMaterial || currentMaterial?.GetTexture("_MainTex") != currentTexture)
            Initialize();
        pSystem?.Advance(Clock.UnscaledDelta);
    }
}
