namespace Casolet.Core;

/// <summary>Object pools for the cards of scrolling lists.</summary>
public sealed class ObjectPoolSystem : AbstractSystem
{
    readonly Dictionary<string, object> pools = [];

    /// <summary>Returns null if the key belongs to a pool of another component type.</summary>
    public GenericObjectPool<T>? GetOrCreatePool<T>(string poolKey, Blueprint template, StageObject parent, int preloadCount = 10) where T : Component
    {
        if (!pools.TryGetValue(poolKey, out var pool))
            pools[poolKey] = pool = new GenericObjectPool<T>(template, parent, preloadCount);
        return pool as GenericObjectPool<T>;
    }

    /// <summary>Returns all objects of a list to their pool, starting with the last one, and clears the list.</summary>
    public void PoolRecycle<T>(string poolKey, List<T> recyclesObj) where T : Component
    {
        if (!pools.TryGetValue(poolKey, out var found) || found is not GenericObjectPool<T> pool)
            return;
        for (var i = recyclesObj.Count - 1; i >= 0; i--)
            pool.Recycle(recyclesObj[i]);
        recyclesObj.Clear();
    }

    public void ClearPool<T>(string poolKey) where T : Component => (pools.GetValueOrDefault(poolKey) as GenericObjectPool<T>)?.ClearObj();
}

/// <summary>Reuses objects that have a certain component, such as the cards of a scrolling list.</summary>
public sealed class GenericObjectPool<T> where T : Component
{
    readonly Queue<T> pool = new();
    readonly Blueprint template;
    StageObject? poolParent;

    internal GenericObjectPool(Blueprint template, StageObject parent, int preloadCount)
    {
        this.template = template;
        for (var i = 0; i < preloadCount; i++)
            if (CreateNewComponent(parent) is { } made)
                pool.Enqueue(made);
    }

    StageObject? Parent => poolParent.Exists() ? poolParent : poolParent = Engine.Pages.Find("PopupUI");

    public T? Get(StageObject parent)
    {
        if (Parent == null)
            return null;
        while (pool.TryDequeue(out var waiting))
            if (waiting.Exists())
            {
                waiting.Object.SetParent(parent);
                waiting.Object.SetActive(true);
                return waiting;
            }
        var made = CreateNewComponent(parent);
        made?.Object.SetActive(true);
        return made;
    }

    public void Recycle(T component)
    {
        if (Parent == null)
            return;
        component.Object.SetActive(false);
        component.Object.SetParent(Parent);
        pool.Enqueue(component);
    }

    public void ClearObj()
    {
        while (pool.TryDequeue(out var waiting))
            if (waiting.Exists())
                waiting.Object.Destroy();
        // Don't keep a closed page in memory.
        poolParent = null;
    }

    T? CreateNewComponent(StageObject parent) => parent.Exists() ? template.Instantiate(parent, active: false).Get<T>() : null;
}

/// <summary>Destroys the unused objects in the pool with the given key.</summary>
public sealed class ObjectPoolClearCommand<T>(string poolKey) : Command where T : Component
{
    protected override void OnExecute() => this.GetSystem<ObjectPoolSystem>().ClearPool<T>(poolKey);
}
