using System.Collections.Concurrent;

namespace Casolet.Base;

/// <summary>Searches long lists on several threads at the same time, so the predicate must be thread-safe.</summary>
public static class SearchUtils
{
    static int MinParallelCount => Environment.ProcessorCount * 2;

    public static T? SearchOne<T>(IReadOnlyList<T> items, Predicate<T> predicate)
    {
        Check(predicate);
        if (items.Count < MinParallelCount)
            return items.FirstOrDefault(item => predicate(item));
        var found = new ConcurrentBag<T>();
        Parallel.ForEach(items, (item, loop) =>
        {
            if (!predicate(item))
                return;
            found.Add(item);
            loop.Stop();
        });
        return found.FirstOrDefault();
    }

    public static List<T> SearchMany<T>(IReadOnlyList<T> items, Predicate<T> predicate)
    {
        Check(predicate);
        return items.Count < MinParallelCount
            ? items.Where(item => predicate(item)).ToList()
            : items.AsParallel().Where(item => predicate(item)).ToList();
    }

    static void Check(object? predicate)
    {
        if (predicate == null)
            throw new NullReferenceException("predicate is null");
    }
}
