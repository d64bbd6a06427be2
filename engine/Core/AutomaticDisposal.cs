using System.Runtime.CompilerServices;

namespace Casolet.Engine;

/// <summary>Disposes event registrations, listeners or tweens automatically when their owner is destroyed or disabled.</summary>
public static class AutomaticDisposal
{
    static readonly ConditionalWeakTable<Destroyable, List<IDisposable>> tied = [];
    static readonly ConditionalWeakTable<Component, List<IDisposable>> disposedWhenDisabled = [];

    /// <summary>Disposes the registration when its owner is destroyed, or immediately if that has already happened.</summary>
    public static T DisposeWith<T>(this T registration, Destroyable owner) where T : IDisposable
    {
        if (owner.Exists())
            tied.GetOrCreateValue(owner).Add(registration);
        else
            registration.Dispose();
        return registration;
    }

    /// <summary>Disposes the registration when the component is next disabled, or immediately if it isn't enabled.</summary>
    public static T DisposeWhenDisabled<T>(this T registration, Component owner) where T : IDisposable
    {
        if (owner.IsActiveAndEnabled)
            disposedWhenDisabled.GetOrCreateValue(owner).Add(registration);
        else
            registration.Dispose();
        return registration;
    }

    internal static void OnDisabled(Component component) => End(disposedWhenDisabled, component);

    internal static void End(Destroyable thing) => End(tied, thing);

    static void End<T>(ConditionalWeakTable<T, List<IDisposable>> tied, T thing) where T : Destroyable
    {
        if (!tied.TryGetValue(thing, out var registrations))
            return;
        tied.Remove(thing);
        foreach (var registration in registrations)
            registration.Dispose();
    }
}
