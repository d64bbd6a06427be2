using System.Reflection;

namespace Casolet.Engine;

/// <summary>Calls the callbacks of components in every frame. A component is only called for the callbacks that its class overrides.</summary>
static class Callbacks
{
    [Flags]
    enum Hears { Nothing = 0, Start = 1, Update = 2, LateUpdate = 4 }

    static readonly Dictionary<Type, Hears> kinds = [];
    static readonly CallList updates = new(nameof(Stagehand.Update), static hand => hand.Update());
    static readonly CallList lateUpdates = new(nameof(Stagehand.LateUpdate), static hand => hand.LateUpdate());
    static readonly CallList all = new("", static _ => { });
    static List<Stagehand> waiting = [];
    static List<Stagehand> starting = [];

    public static void Add(Component component)
    {
        if (component is not Stagehand hand)
            return;
        var hears = Of(hand.GetType());
        all.Add(hand);
        if (!hand.WasStarted)
        {
            if ((hears & Hears.Start) != 0)
            {
                waiting.Add(hand);
                return;
            }
            hand.WasStarted = true;
        }
        Join(hand, hears);
    }

    public static void Remove(Component component)
    {
        if (component is not Stagehand hand)
            return;
        all.Remove(hand);
        updates.Remove(hand);
        lateUpdates.Remove(hand);
    }

    /// <summary>Calls Start on components that have become live since the last call, and on those that this makes live in turn.</summary>
    public static void RunStarts()
    {
        while (waiting.Count > 0)
        {
            (waiting, starting) = (starting, waiting);
            foreach (var hand in starting)
            {
                // A component that was disabled in the meantime is added to the list again when it is enabled.
                if (hand.WasStarted || !hand.IsLive)
                    continue;
                hand.WasStarted = true;
                Join(hand, Of(hand.GetType()));
                Guard.Call(hand, nameof(Stagehand.Start), static h =>
                {
                    if (h.Start() is { } steps)
                        Routines.Run(steps, h);
                });
            }
            starting.Clear();
        }
    }

    public static void RunUpdates() => updates.Run();

    public static void RunLateUpdates() => lateUpdates.Run();

    public static void Tell(string callback, Action<Stagehand> call) => all.Run(callback, call);

    static void Join(Stagehand hand, Hears hears)
    {
        if ((hears & Hears.Update) != 0)
            updates.Add(hand);
        if ((hears & Hears.LateUpdate) != 0)
            lateUpdates.Add(hand);
    }

    static Hears Of(Type type)
    {
        if (kinds.TryGetValue(type, out var hears))
            return hears;
        if (Overrides(nameof(Stagehand.Start)))
            hears |= Hears.Start;
        if (Overrides(nameof(Stagehand.Update)))
            hears |= Hears.Update;
        if (Overrides(nameof(Stagehand.LateUpdate)))
            hears |= Hears.LateUpdate;
        return kinds[type] = hears;

        bool Overrides(string name) =>
            type.GetMethod(name, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, Type.EmptyTypes)!
                .DeclaringType != typeof(Stagehand);
    }

    /// <summary>Components in the order in which they were added. Components can be added and removed while the list runs.</summary>
    sealed class CallList(string callback, Action<Stagehand> call)
    {
        readonly List<Stagehand?> hands = [];
        readonly Dictionary<Stagehand, int> places = [];
        int running;
        int holes;

        public void Add(Stagehand hand)
        {
            if (places.TryAdd(hand, hands.Count))
                hands.Add(hand);
        }

        public void Remove(Stagehand hand)
        {
            if (!places.Remove(hand, out var place))
                return;
            hands[place] = null;
            holes++;
        }

        public void Run() => Run(callback, call);

        public void Run(string name, Action<Stagehand> action)
        {
            running++;
            // Components that are added during this loop are first called in the next frame.
            for (int i = 0, count = hands.Count; i < count; i++)
            {
                if (hands[i] is not { } hand)
                    continue;
                try
                {
                    action(hand);
                }
                catch (Exception problem)
                {
                    Log.Fault(Guard.Describe(hand, name), problem);
                }
            }
            running--;
            if (running == 0 && holes > 0)
                Close();
        }

        void Close()
        {
            var next = 0;
            for (var i = 0; i < hands.Count; i++)
                if (hands[i] is { } hand)
                {
                    places[hand] = next;
                    hands[next++] = hand;
                }
            hands.RemoveRange(next, hands.Count - next);
            holes = 0;
        }
    }
}
