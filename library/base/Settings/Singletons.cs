namespace Casolet.Base;

/// <summary>Stores which component singletons were destroyed, so that accessing them doesn't create them again.</summary>
public static class Initializer
{
    static readonly HashSet<Type> destroying = [];

    public static bool GetSingletonStatus<T>() => Stage.IsQuitting || destroying.Contains(typeof(T));

    public static void SetToIsDestroying<T>() => destroying.Add(typeof(T));

    /// <summary>Allows destroyed singletons to be created again.</summary>
    public static void InitLoader() => destroying.Clear();
}

/// <summary>A component with a single instance, which isn't destroyed when the game changes to another page.</summary>
public abstract class StagehandSingleton<T> : UpdatableComponent where T : StagehandSingleton<T>, new()
{
    const string ParentName = "Boot";

    static T? mInstance;
    static StageObject? parent;

    /// <summary>The instance, created on first access. Null after it was destroyed and while the program closes.</summary>
    public static T? Instance
    {
        get
        {
            if (mInstance.Exists() || Initializer.GetSingletonStatus<T>())
                return mInstance.Exists() ? mInstance : null;
            if (!parent.Exists())
                parent = Pages.Find(ParentName) ?? new StageObject(ParentName);
            mInstance = Pages.GetAll<T>().FirstOrDefault();
            if (mInstance == null)
            {
                var thing = new StageObject(typeof(T).Name);
                mInstance = thing.Add<T>();
                thing.SetParent(parent);
            }
            if (parent.Parent == null)
                parent.KeepAcrossPages();
            return mInstance;
        }
    }

    public virtual void Init() { }

    public virtual void Dispose() { }

    /// <summary>Does nothing. Calling it on <see cref="Instance"/> creates the instance.</summary>
    public void Startup() { }

    protected override void Created()
    {
        if (!mInstance.Exists())
            mInstance = (T)this;
        foreach (var other in Pages.GetAll<T>())
        {
            if (other == mInstance)
                continue;
            var around = other.Object.Parent;
            Log.Warning($"Destroy unused instances of {typeof(T).Name}   Boot has/have {Object.Parent?.Children.Count ?? 0} child(ren)");
            (around is { Children.Count: 1 } ? around : other.Object).Destroy();
        }
        if (Object.Parent is { Parent: null } root)
            root.KeepAcrossPages();
        Init();
    }

    protected override void Destroyed()
    {
        if (mInstance != this)
            return;
        Initializer.SetToIsDestroying<T>();
        Dispose();
        mInstance = null;
    }
}

/// <summary>A class with a single instance, which is created on first access.</summary>
public abstract class Singleton<T> where T : Singleton<T>, new()
{
    static T? m_instance;

    public static T Instance
    {
        get
        {
            if (m_instance != null)
                return m_instance;
            m_instance = new T();
            m_instance.Init();
            return m_instance;
        }
    }

    /// <summary>Releases the instance. The next access creates a new one.</summary>
    public static void Release() => m_instance = null;

    public virtual void Init() { }
}
