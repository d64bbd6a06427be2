using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Casolet.Base;

/// <summary>A dictionary that keeps its entries in the order in which they were added or, if <c>accessOrder</c> is true, last accessed.</summary>
public sealed class OrderedDictionary<TKey, TValue>(bool accessOrder) : IDictionary<TKey, TValue> where TKey : notnull
{
    readonly LinkedList<KeyValuePair<TKey, TValue>> entries = [];
    readonly Dictionary<TKey, LinkedListNode<KeyValuePair<TKey, TValue>>> nodesByKey = [];

    public bool AccessOrder { get; } = accessOrder;

    public int Count => nodesByKey.Count;

    public bool IsReadOnly => false;

    public ICollection<TKey> Keys => nodesByKey.Keys;

    public ICollection<TValue> Values => nodesByKey.Values.Select(static node => node.Value.Value).ToArray();

    /// <summary>The first entry: the one that was added first or, if <c>accessOrder</c> is true, the least recently used one.</summary>
    public KeyValuePair<TKey, TValue> Eldest => entries.First!.Value;

    /// <summary>Setting a value moves its key to the end of the dictionary. Setting null removes the key.</summary>
    public TValue this[TKey key]
    {
        get => TryGetValue(key, out var value) ? value : throw new KeyNotFoundException($"there is no key {key}");
        set
        {
            Remove(key);
            if (value is not null)
                Add(key, value);
        }
    }

    public void Add(TKey key, TValue value)
    {
        var node = new LinkedListNode<KeyValuePair<TKey, TValue>>(new(key, value));
        nodesByKey.Add(key, node);
        entries.AddLast(node);
    }

    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value)
    {
        if (!nodesByKey.TryGetValue(key, out var node))
        {
            value = default;
            return false;
        }
        if (AccessOrder && node != entries.Last)
        {
            entries.Remove(node);
            entries.AddLast(node);
        }
        value = node.Value.Value;
        return true;
    }

    /// <summary>This check doesn't count as an access to the entry, so the order of the entries stays the same.</summary>
    public bool ContainsKey(TKey key) => nodesByKey.ContainsKey(key);

    public bool Remove(TKey key)
    {
        if (!nodesByKey.Remove(key, out var node))
            return false;
        entries.Remove(node);
        return true;
    }

    public void Clear()
    {
        nodesByKey.Clear();
        entries.Clear();
    }

    /// <summary>Entries that are added during the enumeration are included.</summary>
    public IEnumerator<KeyValuePair<TKey, TValue>> GetEnumerator() => new Walk(entries.First);

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    void ICollection<KeyValuePair<TKey, TValue>>.Add(KeyValuePair<TKey, TValue> item) => Add(item.Key, item.Value);

    // Looks only for the item's key and ignores its value.
    bool ICollection<KeyValuePair<TKey, TValue>>.Contains(KeyValuePair<TKey, TValue> item) => ContainsKey(item.Key);

    bool ICollection<KeyValuePair<TKey, TValue>>.Remove(KeyValuePair<TKey, TValue> item) => Remove(item.Key);

    // Copies the entries in the order of Keys and Values, which can differ from the order of the enumeration.
    void ICollection<KeyValuePair<TKey, TValue>>.CopyTo(KeyValuePair<TKey, TValue>[] array, int arrayIndex) =>
        nodesByKey.Values.Select(static node => node.Value).ToArray().CopyTo(array, arrayIndex);

    sealed class Walk(LinkedListNode<KeyValuePair<TKey, TValue>>? start) : IEnumerator<KeyValuePair<TKey, TValue>>
    {
        LinkedListNode<KeyValuePair<TKey, TValue>>? at;

        public KeyValuePair<TKey, TValue> Current => at!.Value;

        object IEnumerator.Current => Current;

        public bool MoveNext() => (at = at == null ? start : at.Next) != null;

        public void Reset() => at = null;

        public void Dispose() { }
    }
}
