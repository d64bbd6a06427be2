using System.Runtime.CompilerServices;

namespace Casolet.Engine;

/// <summary>Things to undo when an object or component is gone: event registrations, listeners, tweens.</summary>
public static class Lifetime
{
    static readonly ConditionalWeakTable<Destroyable, List<IDisposable>> tied = [];
    static readonly ConditionalWeakTable<Component, List<IDisposable>> tiedToUse = [];

    /// <summary>Disposes the registration when the thing is destroyed; at once when it is gone already.</summary>
    public static T EndWith<T>(this T registration, Destroyable owner) where T : IDisposable
    {
        if (owner.Exists())
            tied.GetOrCreateValue(owner).Add(registration);
        else
            registration.Dispose();
        return registration;
    }

    /// <summary>Disposes the registration the next time the component is switched off.</summary>
    public static T EndWhenDisabled<T>(this T registration, Component owner) where T : IDisposable
    {
        if (owner.IsLive)
            tiedToUse.GetOrCreateValue(owner).Add(registration);
        else
            registration.Dispose();
        return registration;
    }

    internal static void EndUse(Component component) => End(tiedToUse, component);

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
