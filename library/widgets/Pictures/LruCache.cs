namespace Casolet.Widgets;

/// <summary>Keeps what was used last, up to a number of bytes. What a value weighs and how one ends, its owner knows.</summary>
public class LruCache<TKey, TValue>(int maxSizeBytes, Func<TValue, int> sizeCalculator,
    Action<TValue>? removeCallback = null, Action? saveCallback = null)
    where TKey : notnull
{
    readonly Dictionary<TKey, LinkedListNode<LruCacheItem>> _cacheMap = [];

    /// <summary>The one used last comes first.</summary>
    readonly LinkedList<LruCacheItem> _lruList = new();

    public int CurrentSizeBytes { get; private set; }

    public int Count => _cacheMap.Count;

    /// <summary>From the one used last on.</summary>
    public IEnumerable<TKey> Keys => _lruList.Select(static item => item.Key);

    protected IEnumerable<LruCacheItem> FromTheBack
    {
        get
        {
            for (var node = _lruList.Last; node != null; node = node.Previous)
                yield return node.Value;
        }
    }

    public bool ContainsKey(TKey key) => _cacheMap.ContainsKey(key);

    /// <summary>What is found counts as used.</summary>
    public virtual bool TryGet(TKey key, [System.Diagnostics.CodeAnalysis.MaybeNullWhen(false)] out TValue value)
    {
        if (!_cacheMap.TryGetValue(key, out var node))
        {
            value = default;
            return false;
        }
        _lruList.Remove(node);
        _lruList.AddFirst(node);
        saveCallback?.Invoke();
        value = node.Value.Value;
        return true;
    }

    /// <summary>Makes room and keeps the value; one whose key is there already is left to the caller.</summary>
    /// <returns>Whether the cache has it now.</returns>
    public bool Add(TKey key, TValue value, bool needSave = true)
    {
        if (_cacheMap.ContainsKey(key))
            return false;
        var size = sizeCalculator(value);
        EnsureCapacity(size);
        _cacheMap[key] = _lruList.AddFirst(CreateLruCacheItem(key, value));
        CurrentSizeBytes += size;
        if (needSave)
            saveCallback?.Invoke();
        return true;
    }

    /// <summary>Takes out what turned out to be broken.</summary>
    public void RemoveErrorNode(TKey key)
    {
        if (!_cacheMap.ContainsKey(key))
            return;
        Remove(key);
        saveCallback?.Invoke();
    }

    public virtual void Clear()
    {
        foreach (var item in _lruList)
            removeCallback?.Invoke(item.Value);
        _lruList.Clear();
        _cacheMap.Clear();
        CurrentSizeBytes = 0;
        saveCallback?.Invoke();
    }

    /// <summary>Leaves only these.</summary>
    public void ClearByIgnoreList(IReadOnlyCollection<TKey> keys)
    {
        foreach (var key in _cacheMap.Keys.Except(keys).ToArray())
            Remove(key);
        saveCallback?.Invoke();
    }

    protected virtual LruCacheItem CreateLruCacheItem(TKey key, TValue value) => new(key, value);

    /// <summary>Lets go of what wasn't used for longest until so many more bytes fit.</summary>
    protected virtual void EnsureCapacity(int requiredSpace)
    {
        while (IsTooSmallFor(requiredSpace) && _lruList.Last is { } oldest)
            Remove(oldest.Value.Key);
    }

    protected bool IsTooSmallFor(int requiredSpace) => (long)CurrentSizeBytes + requiredSpace > maxSizeBytes;

    protected LruCacheItem? Find(TKey key) => _cacheMap.TryGetValue(key, out var node) ? node.Value : null;

    protected void Remove(TKey key)
    {
        _cacheMap.Remove(key, out var node);
        _lruList.Remove(node!);
        CurrentSizeBytes -= sizeCalculator(node!.Value.Value);
        removeCallback?.Invoke(node.Value.Value);
    }

    public class LruCacheItem(TKey key, TValue value)
    {
        public TKey Key => key;
        public TValue Value => value;
    }
}
