/*
 * Component calls Add when it becomes active and enabled, and Remove when that ends. Reflection
 * finds out once per class which callbacks are overridden, and a component joins only the lists
 * for those. If it overrides Start and hasn't been started, it waits, and gets Update and
 * LateUpdate only after RunStartCallbacks has reached it. Callbacks may add or remove components
 * in the middle of a loop, so removal leaves holes that are closed once no loop is running.
 */
using System.Reflection;

namespace Casolet.Engine;

/// <summary>Calls the callbacks of components in every frame. Only calls those that the component's class overrides.</summary>
static class Callbacks
{
    [Flags]
    enum OverriddenCallbacks { Nothing = 0, Start = 1, Update = 2, LateUpdate = 4 }

    static readonly Dictionary<Type, OverriddenCallbacks> kinds = [];
    static readonly CallList updates = new(nameof(UpdatableComponent.Update), static component => component.Update());
    static readonly CallList lateUpdates = new(nameof(UpdatableComponent.LateUpdate), static component => component.LateUpdate());
    /// <summary>
    /// Holds the enabled components whatever they override, even while their Start is pending. Tell
    /// passes its own name and action to Run, so the ones given here aren't used.
    /// </summary>
    static readonly CallList all = new("", static _ => { });
    static List<UpdatableComponent> waiting = [];
    static List<UpdatableComponent> starting = [];

    public static void Add(Component component)
    {
        if (component is not UpdatableComponent updatable)
            return;
        var overridden = Of(updatable.GetType());
        all.Add(updatable);
        if (!updatable.WasStarted)
        {
            if ((overridden & OverriddenCallbacks.Start) != 0)
            {
                waiting.Add(updatable);
                return;
            }
            updatable.WasStarted = true;
        }
        Join(updatable, overridden);
    }

    /// <summary>
    /// Leaves the waiting list alone: a component disabled before its Start stays there until
    /// RunStartCallbacks skips it.
    /// </summary>
    public static void Remove(Component component)
    {
        if (component is not UpdatableComponent updatable)
            return;
        all.Remove(updatable);
        updates.Remove(updatable);
        lateUpdates.Remove(updatable);
    }

    /// <summary>Calls Start on all enabled components that haven't been started yet, including those that are created during this call.</summary>
    public static void RunStartCallbacks()
    {
        while (waiting.Count > 0)
        {
            (waiting, starting) = (starting, waiting);
            // Start may enable other components, which go into the other list, so this enumeration
            // stays valid. A component disabled and enabled again before its Start is listed
            // twice, and WasStarted skips the second entry.
            foreach (var component in starting)
            {
                // Skip disabled components. Enabling them adds them to the list again.
                if (component.WasStarted || !component.IsActiveAndEnabled)
                    continue;
                // Set the flag and join the lists before calling Start. If Start disables its own
                // component, Remove then finds it in the lists, and enabling it again doesn't
                // queue a second Start.
                component.WasStarted = true;
                Join(component, Of(component.GetType()));
                ExceptionGuard.Call(component, nameof(UpdatableComponent.Start), static h => h.Start());
            }
            starting.Clear();
        }
    }

    public static void RunUpdateCallbacks() => updates.Run();

    public static void RunLateUpdateCallbacks() => lateUpdates.Run();

    public static void Tell(string callback, Action<UpdatableComponent> call) => all.Run(callback, call);

    static void Join(UpdatableComponent component, OverriddenCallbacks overridden)
    {
        if ((overridden & OverriddenCallbacks.Update) != 0)
            updates.Add(component);
        if ((overridden & OverriddenCallbacks.LateUpdate) != 0)
            lateUpdates.Add(component);
    }

    static OverriddenCallbacks Of(Type type)
    {
        if (kinds.TryGetValue(type, out var overridden))
            return overridden;
        if (Overrides(nameof(UpdatableComponent.Start)))
            overridden |= OverriddenCallbacks.Start;
        if (Overrides(nameof(UpdatableComponent.Update)))
            overridden |= OverriddenCallbacks.Update;
        if (Overrides(nameof(UpdatableComponent.LateUpdate)))
            overridden |= OverriddenCallbacks.LateUpdate;
        return kinds[type] = overridden;

        // GetMethod returns the most derived version, which UpdatableComponent declares only if no
        // subclass does.
        bool Overrides(string name) =>
            type.GetMethod(name, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, Type.EmptyTypes)!
                .DeclaringType != typeof(UpdatableComponent);
    }

    /// <summary>The components that receive a callback, in the order in which they were added. Callbacks can add and remove components.</summary>
    sealed class CallList(string callback, Action<UpdatableComponent> call)
    {
        readonly List<UpdatableComponent?> components = [];
        readonly Dictionary<UpdatableComponent, int> places = [];
        int running;
        int holes;

        public void Add(UpdatableComponent component)
        {
            if (places.TryAdd(component, components.Count))
                components.Add(component);
        }

        public void Remove(UpdatableComponent component)
        {
            if (!places.Remove(component, out var place))
                return;
            // Only blank the slot. Shifting the later entries would make a running loop skip one
            // and would invalidate their places.
            components[place] = null;
            holes++;
        }

        public void Run() => Run(callback, call);

        public void Run(string name, Action<UpdatableComponent> action)
        {
            // A callback can run the same list again, so count the loops. Only the outermost one
            // may close holes.
            running++;
            // Components that are added during this loop are first called in the next frame.
            for (int i = 0, count = components.Count; i < count; i++)
                if (components[i] is { } component)
                    ExceptionGuard.Call(component, name, action);
            running--;
            if (running == 0 && holes > 0)
                Close();
        }

        void Close()
        {
            var next = 0;
            // The write position never passes i, so no unread entry is lost. For example, [A,
            // null, B] moves B from place 2 to 1 and cuts off the last slot.
            for (var i = 0; i < components.Count; i++)
                if (components[i] is { } component)
                {
                    places[component] = next;
                    components[next++] = component;
                }
            components.RemoveRange(next, components.Count - next);
            holes = 0;
        }
    }
}
