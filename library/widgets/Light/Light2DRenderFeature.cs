using Casolet.Engine;

namespace Casolet.Widgets;

/// <summary>The light that falls on all of the world.</summary>
public static class Light2DRenderFeature
{
    public static Color globalLightColor { get; set; } = Color.White;
}
