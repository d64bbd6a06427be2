namespace Casolet.Widgets;

/// <summary>An <see cref="LruCache{TKey, TValue}"/> that never removes referenced values to make room, even above its maximum size.</summary>
public sealed class RefCountedLruCache<TKey, TValue>(int maxSizeBytes, Func<TValue, int> sizeCalculator,
    Action<TValue>? removeCallback = null, Action? saveCallback = null)
    : LruCache<TKey, TValue>(maxSizeBytes, sizeCalculator, removeCallback, saveCallback)
    where TKey : notnull
{
    /// <summary>Total number of references to the cached values.</summary>
    public int ReferenceCount => OldestFirst.Sum(static item => ((RefCountedCacheItem)item).ReferenceCount);

    public void AcquireReference(TKey key)
    {
        if (Find(key) is RefCountedCacheItem item)
            item.ReferenceCount++;
    }

    public void ReleaseReference(TKey key)
    {
        if (Find(key) is not RefCountedCacheItem item)
            return;
        item.ReferenceCount = Math.Max(item.ReferenceCount - 1, 0);
        EnsureCapacity(0);
    }

    protected override LruCacheItem CreateLruCacheItem(TKey key, TValue value) => new RefCountedCacheItem(key, value);

    protected override void EnsureCapacity(int requiredSpace)
    {
        while (IsTooSmallFor(requiredSpace) && Count > 0)
        {
            if (OldestFirst.FirstOrDefault(static item => item is RefCountedCacheItem { IsReferenced: false }) is not { } free)
            {
                Log.Warning("All cache items are referenced, cannot free space.");
                return;
            }
            Remove(free.Key);
        }
    }

    sealed class RefCountedCacheItem(TKey key, TValue value) : LruCacheItem(key, value)
    {
        public int ReferenceCount { get; set; }
        public bool IsReferenced => ReferenceCount > 0;
    }
}
