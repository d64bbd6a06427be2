using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Casolet.Engine;

namespace Casolet.Light;

/// <summary>
/// Draws all lights into a texture and multiplies the camera's image by it. The texture also contains a margin around the view and
/// is reused until a light changes, so that moving the view costs little.
/// </summary>
sealed class RenderObjectPass(Light2DRenderFeature feature) : ICameraPass
{
    const int BoxDownPrefilterPass = 0, BoxDownPass = 1, BoxUpPass = 2;

    /// <summary>Width of the margin on each side, relative to the view.</summary>
    internal const float Margin = .25f;

    /// <summary>While the player zooms, the texture is reused as long as its resolution is wrong by no more than this factor.</summary>
    const float Stretch = 1.25f;

    readonly List<RenderTarget> textures = [];
    RenderTarget? lightDepth, narrow, attachment;
    Material? m_CombineLightMat, m_BloomMaterial, m_ApplyBoomMaterial, m_ViewMaterial;

    // The current light texture, its area in world coordinates, its pixels per world unit, and the state of the lights when it was drawn.
    RenderTarget? shown;
    Rect area;
    float fineness;
    (int Lights, Color Hour, int Bloom) state;
    int changed;

    public int Event => PassEvent.AfterTransparent + 1;

    public void Run(Camera camera)
    {
        var view = camera.DrawnView;
        var wanted = camera.PixelSize.Height * feature.lightScale / view.Height;
        var bloom = feature.enableBloom ? HashCode.Combine(feature.iterations, feature.intensity, feature.threshold, feature.softThreshold) : 0;
        var now = (LightingMeshRenderer.Version, feature.globalLightColor, bloom);
        // While lights change in every frame, the texture can't be reused, so don't draw the margin.
        if (!shown.Exists() || now != state)
            Paint(camera, view, wanted, hasMargin: Clock.Frame > changed + 1);
        else if (!Holds(area, view) || wanted > fineness * Stretch || wanted < fineness / Stretch)
            Paint(camera, view, wanted, hasMargin: true);
        if (now != state)
            (state, changed) = (now, Clock.Frame);
        m_CombineLightMat ??= Effects.New("VINTU/Internal/CombineLight");
        m_CombineLightMat.Set("_LightIntensity", feature.lightDensity);
        var part = new Rect((view.X - area.X) / area.Width, (view.Y - area.Y) / area.Height, view.Width / area.Width, view.Height / area.Height);
        camera.Cover(feature.enableBloom ? textures[0] : shown, m_CombineLightMat, 0, part);
        if (!ShowsInTheAir())
            return;
        Effects.Fit(ref attachment, shown.Width, shown.Height);
        camera.DrawTagged(Light2DRenderFeature.Tag, attachment, 1);
        m_ViewMaterial ??= new Material(Shader.Default) { Blend = Blend.Add };
        camera.Cover(attachment, m_ViewMaterial);
    }

    [MemberNotNull(nameof(shown))]
    void Paint(Camera camera, Rect view, float wanted, bool hasMargin)
    {
        var margin = hasMargin ? view.Size * Margin : Vector2.Zero;
        (area, fineness) = (Rect.Between(view.Min - margin, view.Max + margin), wanted);
        ref var target = ref hasMargin ? ref lightDepth : ref narrow;
        Effects.Fit(ref target, MathF.Ceiling(area.Width * wanted), MathF.Ceiling(area.Height * wanted));
        shown = target;
        camera.DrawTagged(Light2DRenderFeature.Tag, shown, 0, feature.globalLightColor, area);
        if (feature.enableBloom)
            Bloom(shown);
    }

    static bool Holds(Rect outer, Rect inner) => inner.X >= outer.X && inner.Y >= outer.Y && inner.Right <= outer.Right && inner.Top <= outer.Top;

    public void Dispose()
    {
        lightDepth?.Destroy();
        narrow?.Destroy();
        attachment?.Destroy();
        foreach (var level in textures)
            level.Destroy();
        textures.Clear();
    }

    // Scales the bright parts down several times, then adds all sizes together.
    void Bloom(RenderTarget light)
    {
        m_BloomMaterial ??= Effects.New("VINTU/Internal/Bloom");
        m_ApplyBoomMaterial ??= Effects.New("VINTU/Internal/ApplyBloom");
        var knee = feature.threshold * feature.softThreshold;
        m_BloomMaterial.Set("_Filter", new Vector4(feature.threshold, feature.threshold - knee, 2 * knee, .25f / (knee + .00001f)));
        m_BloomMaterial.Set("_BloomIntensity", feature.intensity);
        var levels = Levels(light);
        textures[0].Blit(light, m_BloomMaterial, BoxDownPrefilterPass);
        for (var i = 1; i < levels; i++)
            textures[i].Blit(textures[i - 1], m_BloomMaterial, BoxDownPass);
        for (var i = levels - 2; i >= 0; i--)
            textures[i].Blit(textures[i + 1], m_BloomMaterial, BoxUpPass, keeps: true);
        textures[0].Blit(light, m_ApplyBoomMaterial, keeps: true);
    }

    // Creates the textures of the bloom levels. Small images allow fewer levels than requested.
    int Levels(RenderTarget light)
    {
        var (width, height, levels) = (light.Width, light.Height, 0);
        while (levels < feature.iterations && (height >= 4 || levels == 0))
        {
            (width, height) = (Math.Max(width / 2, 1), Math.Max(height / 2, 1));
            if (levels == textures.Count)
                textures.Add(new RenderTarget(width, height));
            var level = textures[levels];
            Effects.Fit(ref level!, width, height);
            textures[levels++] = level;
        }
        return levels;
    }

    static bool ShowsInTheAir()
    {
        foreach (var light in Light2D.List)
            if (light.model is { lightType: LightType.Tyndall })
                return true;
        return false;
    }
}
