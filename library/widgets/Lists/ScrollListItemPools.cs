using System.Numerics;
using Casolet.Engine;

namespace Casolet.Widgets;

/// <summary>A row's template, and how many copies are kept ready.</summary>
[Wired]
public sealed class ScrollListItemPoolInfo
{
    public Blueprint? source;
    public int size;
}

/// <summary>Copies of one row that nobody shows. They survive changes of pages.</summary>
public sealed class ScrollListItemPool(Blueprint source, int size)
{
    readonly Queue<StageObject> _pool = new();
    Vector2 rowSize;
    Vector3 rowScale;

    /// <summary>A copy as large as its template, whatever the last list has made of it.</summary>
    public StageObject Get()
    {
        if (!_pool.TryDequeue(out var idle) || !idle.Exists())
            return Make();
        (idle.Size, idle.LocalScale) = (rowSize, rowScale);
        return idle;
    }

    /// <summary>A full pool doesn't take it: the copy stays where it is.</summary>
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

/// <summary>The rows of all lists, by their templates, some of them made before the first list opens.</summary>
public sealed class ScrollListItemPools : DataAsset
{
    const int UsualSize = 40;

    static readonly Dictionary<Blueprint, ScrollListItemPool> _pools = [];
    static StageObject? _poolsNode;

    public List<ScrollListItemPoolInfo> poolInfos = [];

    public static bool IsWarmUpCalled { get; private set; }

    /// <summary>Idle rows lie here, switched off.</summary>
    public static StageObject PoolsNode
    {
        get
        {
            if (_poolsNode.Exists())
                return _poolsNode;
            _poolsNode = new StageObject(nameof(ScrollListItemPools), isActive: false).MakeRect();
            _poolsNode.KeepAcrossPages();
            return _poolsNode;
        }
    }

    public static ScrollListItemPool PoolOf(Blueprint template)
    {
        if (!_pools.TryGetValue(template, out var pool))
            _pools[template] = pool = new ScrollListItemPool(template, UsualSize);
        return pool;
    }

    /// <summary>What is to be done to fill the pools, piece by piece; none the second time.</summary>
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
