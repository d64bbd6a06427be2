/*
 * Lets several keys share a value by putting all keys with equal values into one group list. One
 * map leads from key to group, one from group to value and one from value to group. The setter
 * keeps the three in step, and lookups go from key to group to value.
 */
using System.Diagnostics.CodeAnalysis;

namespace Casolet.Base;

/// <summary>A dictionary in which several keys can share one value.</summary>
public sealed class MultipleKeysDictionary<TKey, TValue> where TKey : notnull where TValue : notnull
{
    /// <summary>
    /// Lists are hashed by reference, so a group can still be found here after its keys change.
    /// </summary>
    readonly Dictionary<List<TKey>, TValue> entry;
    readonly Dictionary<TKey, List<TKey>> keys;
    readonly Dictionary<TValue, List<TKey>> values;

    public MultipleKeysDictionary(int capacity = 64)
    {
        if (typeof(TKey) == typeof(TValue))
            throw new InvalidOperationException("MultipleKeysDictionary不支持泛型相同");
        entry = new(capacity);
        keys = new(capacity);
        values = new(capacity);
    }

    /// <summary>Maps lists of keys to values. All keys in a list have the same value.</summary>
    public IReadOnlyDictionary<List<TKey>, TValue> Entry => entry;

    public TValue this[TKey key]
    {
        set
        {
            ArgumentNullException.ThrowIfNull(key);
            ArgumentNullException.ThrowIfNull(value);
            values.TryGetValue(value, out var group);
            if (keys.TryGetValue(key, out var old))
            {
                if (old == group)
                    return;
                old.Remove(key);
                // A value without keys is dropped. If a and b have 1, setting a to 2 keeps 1 for
                // b; setting b to 2 as well removes 1.
                if (old.Count == 0 && entry.Remove(old, out var abandoned))
                    values.Remove(abandoned);
            }
            if (group == null)
            {
                values[value] = group = [];
                entry[group] = value;
            }
            group.Add(key);
            keys[key] = group;
        }
    }

    public bool TryGetValue(TKey? key, [MaybeNullWhen(false)] out TValue value)
    {
        value = default;
        return key is not null && keys.TryGetValue(key, out var group) && entry.TryGetValue(group, out value);
    }

    public void Clear()
    {
        entry.Clear();
        keys.Clear();
        values.Clear();
    }
}
