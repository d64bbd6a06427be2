namespace Casolet.Widgets;

/// <summary>A cache with a maximum size in bytes. When it is full, the least recently used values are removed.</summary>
public class LruCache<TKey, TValue>(int maxSizeBytes, Func<TValue, int> sizeCalculator,
    Action<TValue>? removeCallback = null, Action? saveCallback = null)
    where TKey : notnull
{
    readonly Dictionary<TKey, LinkedListNode<LruCacheItem>> _cacheMap = [];

    /// <summary>The most recently used item is first.</summary>
    readonly LinkedList<LruCacheItem> _lruList = new();

    public int CurrentSizeBytes { get; private set; }

    public int Count => _cacheMap.Count;

    /// <summary>All keys, starting with the most recently used one.</summary>
    public IEnumerable<TKey> Keys => _lruList.Select(static item => item.Key);

    protected IEnumerable<LruCacheItem> OldestFirst
    {
        get
        {
            for (var node = _lruList.Last; node != null; node = node.Previous)
                yield return node.Value;
        }
    }

    public bool ContainsKey(TKey key) => _cacheMap.ContainsKey(key);

    /// <summary>Gets a value and marks it as the most recently used one.</summary>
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

    /// <summary>Adds a value, after removing old ones if there isn't enough room.</summary>
    /// <returns>False if the key already exists. The caller then still owns the value.</returns>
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

    /// <summary>Removes a value, for example because it is damaged.</summary>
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

    /// <summary>Removes all values except those with the given keys.</summary>
    public void ClearByIgnoreList(IReadOnlyCollection<TKey> keys)
    {
        foreach (var key in _cacheMap.Keys.Except(keys).ToArray())
            Remove(key);
        saveCallback?.Invoke();
    }

    protected virtual LruCacheItem CreateLruCacheItem(TKey key, TValue value) => new(key, value);

    /// <summary>Removes the least recently used values until the given number of bytes fits.</summary>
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
