using System.Buffers;
using System.Collections;

namespace Casolet.Base;

/// <summary>A list whose storage is open to all and comes from a shared pool, so that filling and releasing it makes no garbage.</summary>
public sealed class BetterList<T> : IEnumerable<T>
{
    const int FirstLength = 32;

    // Not the pool that the whole program shares: callers may hold on to storage that a list has given back.
    static readonly ArrayPool<T> pool = ArrayPool<T>.Create();

    /// <summary>The storage; only the first <see cref="size"/> places are the list.</summary>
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

    /// <summary>Beyond the list it is appended.</summary>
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

    /// <summary>Gives the storage back. The list can be used again.</summary>
    public void Release()
    {
        size = 0;
        Replace(null);
    }

    public void Reserve(int capacity)
    {
        if (buffer == null || buffer.Length < capacity)
            Replace(pool.Rent(Math.Max(capacity, Math.Max(FirstLength, size * 2))));
    }

    /// <summary>Makes the storage as long as the list.</summary>
    public void Trim()
    {
        if (size < (buffer?.Length ?? 0))
            Replace(size == 0 ? null : new T[size]);
    }

    /// <summary>The trimmed storage itself, which stays the list's; none for an empty list.</summary>
    public T[]? ToArray()
    {
        Trim();
        return buffer;
    }

    /// <summary>Equal elements keep their order.</summary>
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
            // The pool takes only lengths of its own; trimmed storage is left to the collector.
            if (int.IsPow2(buffer.Length) && buffer.Length >= 16)
                pool.Return(buffer, System.Runtime.CompilerServices.RuntimeHelpers.IsReferenceOrContainsReferences<T>());
        }
        buffer = storage;
    }
}
