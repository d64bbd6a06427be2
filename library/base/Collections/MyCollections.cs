using System.Diagnostics.CodeAnalysis;

namespace Casolet.Base;

/// <summary>Extension methods for collections. Where null is allowed, it is treated like an empty collection.</summary>
public static class MyCollections
{
    public static bool IsNullOrEmpty<T>([NotNullWhen(false)] this T[]? collection) => collection is null or [];

    public static bool IsNullOrEmpty<T>([NotNullWhen(false)] this List<T>? collection) => collection is null or [];

    public static bool IsNullOrEmpty<T>([NotNullWhen(false)] this IEnumerable<T>? collection) => collection == null || !collection.Any();

    public static bool NotNullOrEmpty<T>([NotNullWhen(true)] this T[]? collection) => !collection.IsNullOrEmpty();

    public static bool NotNullOrEmpty<T>([NotNullWhen(true)] this List<T>? collection) => !collection.IsNullOrEmpty();

    public static bool NotNullOrEmpty<T>([NotNullWhen(true)] this IEnumerable<T>? collection) => !collection.IsNullOrEmpty();

    public static T GetRandom<T>(this IEnumerable<T> collection) => collection.ElementAt(Random.Shared.Next(collection.Count()));

    /// <summary>Returns a random index, or -1 if none can be chosen. Higher weights are more likely. Weights of 0 or less are never chosen.</summary>
    public static int GetWeightedRandomIndex<T>(this IEnumerable<T> source, Func<T, double> weightSelector)
    {
        var weights = source.Select(item => Math.Max(weightSelector(item), 0)).ToArray();
        var roll = Random.Shared.NextDouble() * weights.Sum();
        for (var i = 0; i < weights.Length; i++)
        {
            if (roll < weights[i])
                return i;
            roll -= weights[i];
        }
        // Because of rounding errors, the loop can end without a result. If so, return the last index with a positive weight.
        return Array.FindLastIndex(weights, static weight => weight > 0);
    }

    public static T GetWeightedRandom<T>(this IEnumerable<T> source, Func<T, double> weightSelector) =>
        source.ElementAt(source.GetWeightedRandomIndex(weightSelector));

    /// <summary>Returns random elements in their original order, each at most once. All selections are equally likely.</summary>
    public static T[] ExclusiveSample<T>(this IReadOnlyList<T> source, int sampleNumber)
    {
        if (sampleNumber > source.Count)
            throw new ArgumentOutOfRangeException(nameof(sampleNumber), "Cannot sample more elements than what the source collection contains");
        var sample = new T[sampleNumber];
        for (int i = 0, taken = 0; taken < sampleNumber; i++)
            if (Random.Shared.NextDouble() < (double)(sampleNumber - taken) / (source.Count - i))
                sample[taken++] = source[i];
        return sample;
    }

    public static IList<T> Shuffle<T>(this IList<T> source)
    {
        for (var i = 0; i < source.Count - 1; i++)
            source.SwapInPlace(i, Random.Shared.Next(i, source.Count));
        return source;
    }

    public static TValue GetOrAdd<TKey, TValue>(this IDictionary<TKey, TValue> source, TKey key, TValue value) => source.GetOrAdd(key, _ => value);

    /// <summary>Calls the factory only if the key is missing.</summary>
    public static TValue GetOrAdd<TKey, TValue>(this IDictionary<TKey, TValue> source, TKey key, Func<TKey, TValue> valueFactory)
    {
        if (!source.ContainsKey(key))
            source[key] = valueFactory(key);
        return source[key];
    }

    public static TValue GetOrAdd<TKey, TValue, TArgument>(this IDictionary<TKey, TValue> source, TKey key,
        Func<TKey, TArgument, TValue> valueFactory, TArgument factoryArgument) =>
        source.GetOrAdd(key, missing => valueFactory(missing, factoryArgument));

    public static bool AddIfNotExist<T>(this IList<T> collection, T item)
    {
        if (collection.Contains(item))
            return false;
        collection.Add(item);
        return true;
    }

    /// <summary>Removes the first match. Returns whether there was one.</summary>
    public static bool RemoveMatch<T>(this List<T> collection, Predicate<T> item)
    {
        var index = collection.FindIndex(item);
        if (index >= 0)
            collection.RemoveAt(index);
        return index >= 0;
    }

    /// <summary>
    /// Whether both collections have the same length and the second one contains each element of the first. Ignores how often elements occur.
    /// </summary>
    public static bool ContentsMatch<T>(this IEnumerable<T>? first, IEnumerable<T>? second)
    {
        if (first.IsNullOrEmpty() || second.IsNullOrEmpty())
            return first.IsNullOrEmpty() && second.IsNullOrEmpty();
        return first.Count() == second.Count() && first.All(second.Contains);
    }

    public static bool ContentsMatchKeys<TKey, TValue>(this IDictionary<TKey, TValue>? source, IEnumerable<TKey>? check) =>
        ContentsMatch(source?.Keys, check);

    public static bool ContentsMatchValues<TKey, TValue>(this IDictionary<TKey, TValue>? source, IEnumerable<TValue>? check) =>
        ContentsMatch(source?.Values, check);

    public static int FirstIndex<T>(this IEnumerable<T> source, Predicate<T> predicate)
    {
        var index = 0;
        foreach (var item in source)
        {
            if (predicate(item))
                return index;
            index++;
        }
        return -1;
    }

    public static int LastIndex<T>(this IReadOnlyList<T> source, Predicate<T> predicate)
    {
        for (var i = source.Count - 1; i >= 0; i--)
            if (predicate(source[i]))
                return i;
        return -1;
    }

    public static int IndexOfItem<T>(this IEnumerable<T>? collection, T item)
    {
        if (collection != null)
            return collection.FirstIndex(other => EqualityComparer<T>.Default.Equals(other, item));
        Log.Error("IndexOfItem Caused: source collection is null");
        return -1;
    }

    /// <summary>Returns the element with the largest key. If there are several, returns the last one.</summary>
    public static T? MaxBy<T, TKey>(IEnumerable<T>? source, Func<T, TKey> selector) where TKey : IComparable<TKey> =>
        FindBest(source, (candidate, next) => selector(candidate).CompareTo(selector(next)) > 0, nameof(MaxBy));

    /// <summary>Returns the element with the smallest key. If there are several, returns the last one.</summary>
    public static T? MinBy<T, TKey>(IEnumerable<T>? source, Func<T, TKey> selector) where TKey : IComparable<TKey> =>
        FindBest(source, (candidate, next) => selector(candidate).CompareTo(selector(next)) < 0, nameof(MinBy));

    public static IEnumerable<T> ForEach<T>(this IEnumerable<T> source, Action<T> action) => source.ForEach((item, _) => action(item));

    /// <summary>Immediately calls the function for each element, and returns the same collection. The function's return values are ignored.</summary>
    public static IEnumerable<T> ForEach<T, TResult>(this IEnumerable<T> source, Func<T, TResult> func) =>
        source.ForEach((item, _) => { func(item); });

    public static IEnumerable<T> ForEach<T, TResult>(this IEnumerable<T> source, Func<T, int, TResult> func) =>
        source.ForEach((item, index) => { func(item, index); });

    public static IEnumerable<T> ForEach<T>(this IEnumerable<T> source, Action<T, int> action)
    {
        var index = 0;
        foreach (var item in source)
            action(item, index++);
        return source;
    }

    public static IList<T> FillBy<T>(this IList<T> source, Func<int, T> valueFactory)
    {
        for (var i = 0; i < source.Count; i++)
            source[i] = valueFactory(i);
        return source;
    }

    public static T[] FillBy<T>(this T[] source, Func<int, T> valueFactory)
    {
        ((IList<T>)source).FillBy(valueFactory);
        return source;
    }

    public static IEnumerable<T> SingleToEnumerable<T>(this T source) => [source];

    public static T[] RemoveAt<T>(this T[] array, int index) =>
        IsValidIndex(index, array.Length - 1) ? [.. array[..index], .. array[(index + 1)..]] : array;

    /// <summary>Returns a copy with a default value inserted at the index.</summary>
    public static T[] InsertAt<T>(this T[] array, int index) =>
        IsValidIndex(index, array.Length) ? [.. array[..index], default!, .. array[index..]] : array;

    public static int NextIndexInCircle<T>(this T[]? array, int desiredPosition)
    {
        if (array.NotNullOrEmpty())
            return (desiredPosition % array.Length + array.Length) % array.Length;
        Log.Error("NextIndexInCircle Caused: source array is null or empty");
        return -1;
    }

    public static IList<T> SwapInPlace<T>(this IList<T> source, int index1, int index2)
    {
        (source[index1], source[index2]) = (source[index2], source[index1]);
        return source;
    }

    static T? FindBest<T>(IEnumerable<T>? source, Func<T, T, bool> keepsFirst, string name)
    {
        if (source.NotNullOrEmpty())
            return source.Aggregate((candidate, next) => keepsFirst(candidate, next) ? candidate : next);
        Log.Error($"{name} Caused: source collection is null or empty");
        return default;
    }

    static bool IsValidIndex(int index, int maxIndex)
    {
        if (index >= 0 && index <= maxIndex)
            return true;
        Log.Error(index < 0 ? "Index is less than zero. Array is not modified" : "Index exceeds array length. Array is not modified");
        return false;
    }
}

public static class MyObsoleteExtensions
{
    /// <summary>Returns the value of the key. If the key is missing, adds it with the default value.</summary>
    public static TValue GetOrDefault<TKey, TValue>(this IDictionary<TKey, TValue> source, TKey key, TValue customDefault) =>
        source.GetOrAdd(key, customDefault);

    /// <summary>Returns the value of the key, and adds a generated one if the key is missing. The generator runs in both cases.</summary>
    public static TValue GetOrDefault<TKey, TValue>(this IDictionary<TKey, TValue> source, TKey key, Func<TValue> customDefaultGenerator) =>
        source.GetOrAdd(key, customDefaultGenerator());
}
