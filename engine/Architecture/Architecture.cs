namespace Casolet.Engine;

/// <summary>
/// The one container of the program's models and systems. The launcher, the game and the sound library reach it through
/// fronts of their own (<see cref="ArchitectureFront{T}"/>), each of which brings its list on first use.
/// </summary>
public sealed class Architecture
{
    static Architecture instance = new();

    readonly List<ArchitectureEntry> entries = [];
    readonly Dictionary<Type, ArchitectureEntry?> found = [];
    readonly Queue<ArchitectureEntry> waiting = new();
    int openHooks;

    Architecture() { }

    internal static event Action? Resetting;

    public static Architecture Current => instance;

    /// <summary>The registered models, in the order of their registration.</summary>
    public IEnumerable<AbstractModel> Models => entries.OfType<AbstractModel>().ToArray();

    /// <summary>Registers a model or system and initialises it at once, or after the hook of the front that is opening.</summary>
    /// <returns>The one that serves from now on: the earlier one of the same type, if there is one.</returns>
    public T Register<T>(T entry) where T : ArchitectureEntry
    {
        if (entries.Find(other => other.GetType() == entry.GetType()) is { } earlier)
            return (T)earlier;
        entries.Add(entry);
        found.Clear();
        if (openHooks > 0)
            waiting.Enqueue(entry);
        else
            Initialise(entry);
        return entry;
    }

    /// <summary>The model of that class or interface; an error when there is none.</summary>
    public T GetModel<T>() where T : class =>
        FindModel<T>() ?? throw new InvalidOperationException($"No model {typeof(T).Name} is registered");

    public T? FindModel<T>() where T : class => Find(typeof(T), static entry => entry is AbstractModel) as T;

    /// <summary>The system of that class. One that is missing is made, registered and initialised now.</summary>
    public T GetSystem<T>() where T : AbstractSystem, new() => FindSystem<T>() ?? Register(new T());

    public T? FindSystem<T>() where T : class => Find(typeof(T), static entry => entry is AbstractSystem) as T;

    public void SendCommand(Command command) => command.Run();

    public T SendCommand<T>(Command<T> command) => command.Run();

    public T SendQuery<T>(Query<T> query) => query.Run();

    /// <summary>Reaches the handlers of exactly this static type, before it returns.</summary>
    public void SendEvent<T>(T message) => Events<T>.Send(message);

    public void SendEvent<T>() where T : new() => Events<T>.Send(new T());

    public IDisposable RegisterEvent<T>(Action<T> handler) => Events<T>.Register(handler);

    /// <summary>Harmless for a handler that was never registered.</summary>
    public void UnRegisterEvent<T>(Action<T> handler) => Events<T>.Unregister(handler);

    /// <summary>Forgets everything: for tests, which each want a container of their own.</summary>
    internal static void Reset()
    {
        foreach (var entry in instance.entries)
            Guard.Call($"{entry.GetType().Name}.OnReset", entry.OnReset);
        instance = new Architecture();
        Resetting?.Invoke();
    }

    internal void Open(Action hook)
    {
        openHooks++;
        try
        {
            hook();
        }
        finally
        {
            openHooks--;
        }
        while (openHooks == 0 && waiting.TryDequeue(out var entry))
            Initialise(entry);
    }

    static void Initialise(ArchitectureEntry entry)
    {
        if (entry.IsInitialised)
            return;
        entry.IsInitialised = true;
        Guard.Call($"{entry.GetType().Name}.OnInit", entry.OnInit);
    }

    ArchitectureEntry? Find(Type type, Predicate<ArchitectureEntry> kind)
    {
        if (!found.TryGetValue(type, out var entry))
            found[type] = entry = Search(type, kind);
        // One that is looked up before its turn is initialised now: whoever asks relies on it.
        if (entry is { IsInitialised: false })
            Initialise(entry);
        return entry;
    }

    // By itself, since what it remembers for the search would be made at each look-up.
    ArchitectureEntry? Search(Type type, Predicate<ArchitectureEntry> kind) => entries.Find(other => type.IsInstanceOfType(other) && kind(other));
}
