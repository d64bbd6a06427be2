using System.Numerics;

namespace Casolet.Widgets;

/// <summary>The template of a list row, and how many copies to create in advance.</summary>
[DataInclude]
public sealed class ScrollListItemPoolInfo
{
    public Blueprint? source;
    public int size;
}

/// <summary>Pool of unused list rows with the same template. The rows survive page changes.</summary>
public sealed class ScrollListItemPool(Blueprint source, int size)
{
    readonly Queue<StageObject> _pool = new();
    Vector2 rowSize;
    Vector3 rowScale;

    /// <summary>Returns an unused or new row with the size and scale of the template.</summary>
    public StageObject Get()
    {
        if (!_pool.TryDequeue(out var idle) || !idle.Exists())
            return Make();
        (idle.Size, idle.LocalScale) = (rowSize, rowScale);
        return idle;
    }

    /// <summary>Returns a row to the pool. If the pool is full, returns false and leaves the row unchanged.</summary>
    public bool Recycle(StageObject row)
    {
        if (_pool.Count >= size)
            return false;
        row.SetParent(ScrollListItemPools.PoolsNode);
        _pool.Enqueue(row);
        return true;
    }

    public int GetNeedRecycledCount() => size - _pool.Count;

    internal IEnumerable<Action> WarmUp() => Enumerable.Repeat(() => _pool.Enqueue(Make()), size);

    StageObject Make()
    {
        var row = source.Instantiate(ScrollListItemPools.PoolsNode, active: true);
        (rowSize, rowScale) = (row.Size, row.LocalScale);
        return row;
    }
}

/// <summary>Stores unused list rows, so that lists can reuse them.</summary>
public sealed class ScrollListItemPools : DataAsset
{
    const int DefaultSize = 40;

    static readonly Dictionary<Blueprint, ScrollListItemPool> _pools = [];
    static StageObject? _poolsNode;

    public List<ScrollListItemPoolInfo> poolInfos = [];

    public static bool IsWarmUpCalled { get; private set; }

    /// <summary>Inactive parent object of all unused rows.</summary>
    public static StageObject PoolsNode
    {
        get
        {
            if (_poolsNode.Exists())
                return _poolsNode;
            _poolsNode = new StageObject(nameof(ScrollListItemPools), isActive: false).EnsureRect();
            _poolsNode.KeepAcrossPages();
            return _poolsNode;
        }
    }

    public static ScrollListItemPool GetPool(Blueprint template)
    {
        if (!_pools.TryGetValue(template, out var pool))
            _pools[template] = pool = new ScrollListItemPool(template, DefaultSize);
        return pool;
    }

    /// <summary>Returns the steps that create reusable list items in advance. Null after the first call.</summary>
    public List<Action>? WarmUp()
    {
        if (IsWarmUpCalled)
            return null;
        IsWarmUpCalled = true;
        var work = new List<Action>();
        foreach (var info in poolInfos)
            if (info.source is { } source)
                work.AddRange((_pools[source] = new ScrollListItemPool(source, info.size)).WarmUp());
        return work;
    }
}
