using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Casolet.Light;

/// <summary>
/// Draws all lights into a texture and multiplies the camera's image by it. The texture also contains a margin around the view and
/// is reused until a light changes, so that moving the view costs little.
/// </summary>
sealed class RenderObjectPass(Light2DRenderFeature feature) : ICameraPass
{
    const int BoxDownPrefilterPass = 0, BoxDownPass = 1, BoxUpPass = 2;

    /// <summary>The texture with the lights extends beyond the view on each side, by this fraction of the view's size.</summary>
    internal const float RelativeLightTextureMargin = .25f;

    /// <summary>While the player zooms, the light texture is reused until its resolution is off by more than this factor.</summary>
    const float MaxLightTextureStretch = 1.25f;

    readonly List<RenderTarget> textures = [];
    RenderTarget? lightDepth, lightTextureWithoutMargin, attachment;
    Material? m_CombineLightMat, m_BloomMaterial, m_ApplyBoomMaterial, additiveMaterial;

    // An image of all lights. It is reused as long as the values below fit.
    RenderTarget? shown;
    Rect area, lastView;
    float pixelsPerUnit;
    (int Lights, uint ViewLayers, Color Hour, int Bloom) state;
    int changed;

    public int Event => RenderPassEvents.AfterTransparent + 1;

    public void Run(Camera camera)
    {
        var view = camera.DrawnWorldRect;
        var resolution = camera.PixelSize.Height * feature.lightScale / view.Height;
        var bloom = feature.enableBloom ? HashCode.Combine(feature.iterations, feature.intensity, feature.threshold, feature.softThreshold) : 0;
        var now = (LightingMeshRenderer.Version, camera.ViewLayers, feature.globalLightColor, bloom);
        // While the view is at rest or the lights change in every frame, draw only the visible area, to save time.
        if (!shown.Exists() || now != state)
            DrawLights(camera, view, resolution, hasMargin: view != lastView && Clock.Frame > changed + 1);
        else if (!Contains(area, view) || resolution > pixelsPerUnit * MaxLightTextureStretch || resolution < pixelsPerUnit / MaxLightTextureStretch)
            DrawLights(camera, view, resolution, hasMargin: true);
        if (now != state)
            (state, changed) = (now, Clock.Frame);
        lastView = view;
        m_CombineLightMat ??= EffectResources.New("VINTU/Internal/CombineLight");
        m_CombineLightMat.Set("_LightIntensity", feature.lightDensity);
        var part = new Rect((view.X - area.X) / area.Width, (view.Y - area.Y) / area.Height, view.Width / area.Width, view.Height / area.Height);
        camera.Cover(feature.enableBloom ? textures[0] : shown, m_CombineLightMat, 0, part);
        if (!HasTyndallLights())
            return;
        EffectResources.EnsureSize(ref attachment, shown.Width, shown.Height);
        camera.DrawTagged(Light2DRenderFeature.ShaderTag, attachment, 1);
        additiveMaterial ??= new Material(Shader.Default) { Blend = Blend.Add };
        camera.Cover(attachment, additiveMaterial);
    }

    [MemberNotNull(nameof(shown))]
    void DrawLights(Camera camera, Rect view, float resolution, bool hasMargin)
    {
        var margin = hasMargin ? view.Size * RelativeLightTextureMargin : Vector2.Zero;
        (area, pixelsPerUnit) = (Rect.FromCorners(view.Min - margin, view.Max + margin), resolution);
        ref var target = ref hasMargin ? ref lightDepth : ref lightTextureWithoutMargin;
        EffectResources.EnsureSize(ref target, MathF.Ceiling(area.Width * resolution), MathF.Ceiling(area.Height * resolution));
        shown = target;
        camera.DrawTagged(Light2DRenderFeature.ShaderTag, shown, 0, feature.globalLightColor, area);
        if (feature.enableBloom)
            Bloom(shown);
    }

    static bool Contains(Rect outer, Rect inner) => inner.X >= outer.X && inner.Y >= outer.Y && inner.Right <= outer.Right && inner.Top <= outer.Top;

    public void Dispose()
    {
        lightDepth?.Destroy();
        lightTextureWithoutMargin?.Destroy();
        attachment?.Destroy();
        foreach (var level in textures)
            level.Destroy();
        textures.Clear();
    }

    // Creates the glow around bright areas: scales them down several times, then adds the images of all sizes.
    void Bloom(RenderTarget light)
    {
        m_BloomMaterial ??= EffectResources.New("VINTU/Internal/Bloom");
        m_ApplyBoomMaterial ??= EffectResources.New("VINTU/Internal/ApplyBloom");
        var knee = feature.threshold * feature.softThreshold;
        m_BloomMaterial.Set("_Filter", new Vector4(feature.threshold, feature.threshold - knee, 2 * knee, .25f / (knee + .00001f)));
        m_BloomMaterial.Set("_BloomIntensity", feature.intensity);
        var levels = Levels(light);
        textures[0].Blit(light, m_BloomMaterial, BoxDownPrefilterPass);
        for (var i = 1; i < levels; i++)
            textures[i].Blit(textures[i - 1], m_BloomMaterial, BoxDownPass);
        for (var i = levels - 2; i >= 0; i--)
            textures[i].Blit(textures[i + 1], m_BloomMaterial, BoxUpPass, keepsContent: true);
        textures[0].Blit(light, m_ApplyBoomMaterial, keepsContent: true);
    }

    // Creates the textures of the bloom levels and returns their number. Small images allow fewer levels than requested.
    int Levels(RenderTarget light)
    {
        var (width, height, levels) = (light.Width, light.Height, 0);
        while (levels < feature.iterations && (height >= 4 || levels == 0))
        {
            (width, height) = (Math.Max(width / 2, 1), Math.Max(height / 2, 1));
            if (levels == textures.Count)
                textures.Add(new RenderTarget(width, height));
            var level = textures[levels];
            EffectResources.EnsureSize(ref level!, width, height);
            textures[levels++] = level;
        }
        return levels;
    }

    static bool HasTyndallLights()
    {
        foreach (var light in Light2D.List)
            if (light.model is { lightType: LightType.Tyndall })
                return true;
        return false;
    }
}
