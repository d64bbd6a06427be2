using System.Collections;

namespace Casolet.Base;

/// <summary>A list with direct access to its array. Unused arrays are pooled, so that refilling lists allocates no memory.</summary>
public sealed class BetterList<T> : IEnumerable<T>
{
    const int MinCapacity = 32;

    /// <summary>The array that contains the items. Only the first <see cref="size"/> elements belong to the list.</summary>
    public T[]? buffer;

    public int size;

    public delegate int CompareFunc(T left, T right);

    public T this[int i]
    {
        get => buffer![i];
        set => buffer![i] = value;
    }

    public void Add(T item)
    {
        Reserve(size + 1);
        buffer![size++] = item;
    }

    public void AddRange(T[]? collection, int rangeCount) => InsertRange(size, 0, collection, rangeCount);

    /// <summary>Inserts an item. If the index is out of range, appends it.</summary>
    public void Insert(int index, T item)
    {
        if (index < 0 || index >= size)
        {
            Add(item);
            return;
        }
        Reserve(size + 1);
        Array.Copy(buffer!, index, buffer!, index + 1, size++ - index);
        buffer![index] = item;
    }

    public void InsertRange(int index, T[]? collection, int rangeCount) => InsertRange(index, 0, collection, rangeCount);

    public void InsertRange(int index, int collectionStartIndex, T[]? collection, int rangeCount)
    {
        if (collection == null)
            return;
        ArgumentOutOfRangeException.ThrowIfGreaterThan((uint)index, (uint)size, nameof(index));
        ArgumentOutOfRangeException.ThrowIfGreaterThan((uint)collectionStartIndex, (uint)size, nameof(collectionStartIndex));
        var count = Math.Min(collection.Length, rangeCount);
        if (count < 1)
            return;
        var added = collection.AsSpan(collectionStartIndex, count);
        Reserve(size + count);
        Array.Copy(buffer!, index, buffer!, index + count, size - index);
        added.CopyTo(buffer.AsSpan(index));
        size += count;
    }

    public bool Contains(T item) => IndexOf(item) >= 0;

    public int IndexOf(T item) => buffer == null ? -1 : Array.IndexOf(buffer, item, 0, size);

    public bool Remove(T item)
    {
        var index = IndexOf(item);
        RemoveAt(index);
        return index >= 0;
    }

    public void RemoveAt(int index)
    {
        if (index < 0 || index >= size)
            return;
        Array.Copy(buffer!, index + 1, buffer!, index, --size - index);
        buffer![size] = default!;
    }

    public T? Pop()
    {
        if (size == 0)
            return default;
        var last = buffer![--size];
        buffer[size] = default!;
        return last;
    }

    public void Clear() => size = 0;

    /// <summary>Empties the list and returns its array to the pool. The list can be used again.</summary>
    public void Release()
    {
        size = 0;
        Replace(null);
    }

    public void Reserve(int capacity)
    {
        var length = buffer?.Length ?? 0;
        if (buffer != null && length >= capacity)
            return;
        var newLength = Math.Max(length * 2, MinCapacity);
        if (newLength < capacity)
            newLength = Math.Max(capacity, MinCapacity) * 2 / 64 * 64;
        Replace(ListArrayPool<T>.Take(Math.Max(capacity, MinCapacity), int.MaxValue) ?? new T[newLength]);
    }

    /// <summary>Replaces the array with one that has exactly the list's length.</summary>
    public void Trim()
    {
        if (size < (buffer?.Length ?? 0))
            Replace(size == 0 ? null : ListArrayPool<T>.Take(size, size) ?? new T[size]);
    }

    /// <summary>Trims the list's own array and returns it, not a copy. Null for an empty list.</summary>
    public T[]? ToArray()
    {
        Trim();
        return buffer;
    }

    /// <summary>Sorts the list. Equal elements keep their order.</summary>
    public void Sort(CompareFunc comparer)
    {
        for (var i = 1; i < size; i++)
            for (var j = i; j > 0 && comparer(buffer![j - 1], buffer[j]) > 0; j--)
                (buffer[j - 1], buffer[j]) = (buffer[j], buffer[j - 1]);
    }

    public IEnumerator<T> GetEnumerator()
    {
        for (var i = 0; i < size; i++)
            yield return buffer![i];
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    void Replace(T[]? storage)
    {
        if (buffer != null)
        {
            if (storage != null)
                Array.Copy(buffer, storage, size);
            ListArrayPool<T>.Return(buffer);
        }
        buffer = storage;
    }
}

/// <summary>Pool of unused arrays, sorted by length.</summary>
static class ListArrayPool<T>
{
    const int MaxIdleFrames = 12000;

    static readonly SortedList<int, Bucket> buckets = [];
    static int next;
    static int lastCleanFrame;

    /// <summary>Returns an unused array whose length is in the given range. Null if none is available.</summary>
    public static T[]? Take(int minLength, int maxLength)
    {
        TrimNextBucket();
        foreach (var (length, bucket) in buckets)
            if (length >= minLength && length <= maxLength && bucket.Arrays.TryDequeue(out var array))
            {
                bucket.LastUsedFrame = Clock.Frame;
                return array;
            }
        return null;
    }

    public static void Return(T[] array)
    {
        TrimNextBucket();
        if (!buckets.TryGetValue(array.Length, out var bucket))
            buckets.Add(array.Length, bucket = new());
        bucket.LastUsedFrame = Clock.Frame;
        bucket.Arrays.Enqueue(array);
    }

    // Frees arrays that weren't used for a while. Each call checks only the arrays of one length.
    static void TrimNextBucket()
    {
        if (buckets.Count == 0 || lastCleanFrame == Clock.Frame)
            return;
        lastCleanFrame = Clock.Frame;
        next = next < buckets.Count ? next : 0;
        var (length, bucket) = buckets.ElementAt(next++);
        if (int.IsPow2(length) || Clock.Frame - bucket.LastUsedFrame < MaxIdleFrames)
            return;
        bucket.LastUsedFrame = Clock.Frame;
        bucket.Arrays.Clear();
    }

    sealed class Bucket
    {
        public readonly Queue<T[]> Arrays = [];
        public int LastUsedFrame;
    }
}
