using Casolet.Engine;

namespace Casolet.Light;

/// <summary>Lets hour and lamps light what the camera beside it draws.</summary>
public sealed class Light2DCamera : Component
{
    Light2DRenderFeature? feature;

    protected override void Enabled() => Get<Camera>()?.AddFeature(feature = Light2DRenderFeature.Instance);

    protected override void Disabled() => Get<Camera>()?.RemoveFeature(feature!);
}
