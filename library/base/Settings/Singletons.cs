using Casolet.Engine;

namespace Casolet.Base;

/// <summary>Which kinds of component singletons are being taken down: those are not made again by being asked for.</summary>
public static class Initializer
{
    static readonly HashSet<Type> destroying = [];

    public static bool GetSingletonStatus<T>() => Stage.IsQuitting || destroying.Contains(typeof(T));

    public static void SetToIsDestroying<T>() => destroying.Add(typeof(T));

    /// <summary>Runs once at the start, after the first page has loaded.</summary>
    public static void InitLoader() => destroying.Clear();
}

/// <summary>A component of which there is one, on an object below "Boot" that outlives pages.</summary>
public abstract class StagehandSingleton<T> : Stagehand where T : StagehandSingleton<T>, new()
{
    const string ParentName = "Boot";

    static T? mInstance;
    static StageObject? parent;

    /// <summary>Made when first asked for. Null once it was taken down or the program is ending.</summary>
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

    /// <summary>For whoever only wants it to exist.</summary>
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

    protected override void ApplicationQuit()
    {
        if (mInstance == this)
            Initializer.SetToIsDestroying<T>();
    }
}

/// <summary>A plain object of which there is one, made when first asked for.</summary>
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

    /// <summary>Forgets it: the next one to ask gets a new one.</summary>
    public static void Release() => m_instance = null;

    public virtual void Init() { }
}
