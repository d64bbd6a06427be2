namespace Casolet.Engine;

/// <summary>
/// The container of all models (program state) and systems (program logic). Each part of the program, such as the launcher, accesses it through
/// its own <see cref="ArchitectureModule{T}"/>, which registers the models and systems of that part on first use.
/// </summary>
public sealed class Architecture : IModelAndSystemUser
{
    static Architecture instance = new();

    readonly List<ArchitectureMember> entries = [];
    readonly Dictionary<Type, ArchitectureMember?> found = [];
    readonly Queue<ArchitectureMember> waiting = new();
    int runningInitCount;

    Architecture() { }

    internal static event Action? Resetting;

    public static Architecture Current => instance;

    /// <summary>All registered models, in the order of registration.</summary>
    public IEnumerable<AbstractModel> Models => entries.OfType<AbstractModel>().ToArray();

    /// <summary>
    /// Registers a model or system and initialises it. While <see cref="ArchitectureModule{T}.Init"/> runs, initialisation is delayed until its end.
    /// </summary>
    /// <returns>The registered instance, or the existing one if this type is already registered.</returns>
    public T Register<T>(T entry) where T : ArchitectureMember
    {
        if (entries.Find(other => other.GetType() == entry.GetType()) is { } earlier)
            return (T)earlier;
        entries.Add(entry);
        found.Clear();
        if (runningInitCount > 0)
            waiting.Enqueue(entry);
        else
            Initialise(entry);
        return entry;
    }

    /// <summary>Returns the model of this class or interface. Throws if there is none.</summary>
    public T GetModel<T>() where T : class =>
        FindModel<T>() ?? throw new InvalidOperationException($"No model {typeof(T).Name} is registered");

    public T? FindModel<T>() where T : class => Find(typeof(T), static entry => entry is AbstractModel) as T;

    /// <summary>Returns the system of this class. Creates and registers it if there is none.</summary>
    public T GetSystem<T>() where T : AbstractSystem, new() => Find(typeof(T), static entry => entry is AbstractSystem) as T ?? Register(new T());

    /// <summary>Replaces the current instance with an empty one and removes all event handlers, so that tests don't affect each other.</summary>
    internal static void Reset()
    {
        foreach (var entry in instance.entries)
            ExceptionGuard.Call($"{entry.GetType().Name}.OnReset", entry.OnReset);
        instance = new Architecture();
        Resetting?.Invoke();
    }

    internal void Open(Action hook)
    {
        runningInitCount++;
        try
        {
            hook();
        }
        finally
        {
            runningInitCount--;
        }
        while (runningInitCount == 0 && waiting.TryDequeue(out var entry))
            Initialise(entry);
    }

    static void Initialise(ArchitectureMember entry)
    {
        if (entry.IsInitialised)
            return;
        entry.IsInitialised = true;
        ExceptionGuard.Call($"{entry.GetType().Name}.OnInit", entry.OnInit);
    }

    ArchitectureMember? Find(Type type, Predicate<ArchitectureMember> kind)
    {
        if (!found.TryGetValue(type, out var entry))
            found[type] = entry = Search(type, kind);
        // The model or system might be registered, but not initialised yet. Initialise it now, because the caller is about to use it.
        if (entry is { IsInitialised: false })
            Initialise(entry);
        return entry;
    }

    // A separate method, so that Find only allocates the lambda's closure if the result isn't cached.
    ArchitectureMember? Search(Type type, Predicate<ArchitectureMember> kind) => entries.Find(other => type.IsInstanceOfType(other) && kind(other));
}
