namespace Casolet.Light;

/// <summary>Lights everything that the camera on the same object draws, according to the time of day and the lamps.</summary>
public sealed class Light2DCamera : Component
{
    Light2DRenderFeature? feature;

    protected override void Enabled() => Get<Camera>()?.AddFeature(feature = Light2DRenderFeature.Instance);

    protected override void Disabled() => Get<Camera>()?.RemoveFeature(feature!);
}
