namespace Casolet.Widgets;

/// <summary>Setters that return whether the value has changed, and methods that scale the properties of a particle system.</summary>
public static class SetPropertyUtility
{
    public static bool SetClass<T>(ref T? current, T? value) where T : class => Destroyable.TryChange(ref current, value);

    public static bool SetStruct<T>(ref T current, T value) where T : struct => Destroyable.TryChange(ref current, value);

    public static bool SetColor(ref Color current, Color value) => SetStruct(ref current, value);

    public static void ResizeMainModule(ParticleSystem system, float scale) =>
        (system.Size, system.Speed, system.Gravity) = (system.Size * scale, system.Speed * scale, system.Gravity * scale);

    public static void ResizeShapeModule(ParticleSystem system, float scale) => system.Extent *= scale;

    public static void ResizeVelocityOverLifeTime(ParticleSystem system, float scale) =>
        (system.DriftX, system.DriftY) = (system.DriftX * scale, system.DriftY * scale);
}
