using System.Reflection;

namespace Casolet.Engine;

/// <summary>Who hears which of the frame's callbacks: only components that have such a method at all.</summary>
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

    /// <summary>Starts what has come to life since the last time, and what that brings to life in turn.</summary>
    public static void RunStarts()
    {
        while (waiting.Count > 0)
        {
            (waiting, starting) = (starting, waiting);
            foreach (var hand in starting)
            {
                // One that was switched off meanwhile comes back into the list when it is switched on.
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

    /// <summary>Components in the order in which they came; it may change while it runs.</summary>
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
            // Whoever joins meanwhile has its first turn in the next frame.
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
