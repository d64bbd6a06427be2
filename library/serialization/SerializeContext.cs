using System.Collections.Concurrent;

namespace Casolet.Serialization;

/// <summary>Which objects one call has met, and under which numbers.</summary>
public sealed class ReferenceKeeper
{
    const string RepeatedObject = "出现了已经序列化过的引用对象，可能会导致循环引用，请检查 or（可以通过SerializeOptions中关闭disableSerializeRef自动化处理该情况）";

    readonly Dictionary<object, int> ids = new(16);
    readonly List<object?> objects = new(16);
    int nextId;

    /// <summary>Whether the object was written before. Equal objects count as one.</summary>
    public bool TryGetRef(object thing, in SerializeOptions options, out int id)
    {
        ref var known = ref System.Runtime.InteropServices.CollectionsMarshal.GetValueRefOrAddDefault(ids, thing, out var exists);
        if (!exists)
            known = ++nextId;
        else if (options.disableSerializeRef)
            throw new InvalidOperationException(RepeatedObject);
        id = known;
        return exists;
    }

    public object? TryGetObj(int id) => id >= 0 && id < objects.Count ? objects[id] : null;

    public void RegisterObj(int id, object thing)
    {
        // Numbers come in order, but a damaged stream may say anything.
        if (id < 0 || id > objects.Count + 1_000_000)
            return;
        while (objects.Count <= id)
            objects.Add(null);
        objects[id] = thing;
    }

    internal void Clear()
    {
        ids.Clear();
        objects.Clear();
        nextId = 0;
    }
}

/// <summary>What one call works with. Contexts are kept and used again.</summary>
public sealed class SerializeContext
{
    static readonly ConcurrentBag<SerializeContext> pool = [];

    public ReferenceKeeper refKeeper { get; } = new();
    public SerializeOptions options { get; private set; }
    internal BufferWriter bw { get; private set; } = null!;
    internal BufferReader br { get; private set; } = null!;
    internal JsonText tw { get; private set; } = null!;
    internal JsonParser tr { get; private set; } = null!;

    internal static SerializeContext Rent(BufferWriter? bw = null, BufferReader? br = null, JsonText? tw = null, JsonParser? tr = null, SerializeOptions options = default)
    {
        var context = pool.TryTake(out var kept) ? kept : new SerializeContext();
        (context.bw, context.br, context.tw, context.tr, context.options) = (bw!, br!, tw!, tr!, options);
        return context;
    }

    /// <summary>A call that failed keeps its context to itself.</summary>
    internal void Return()
    {
        refKeeper.Clear();
        pool.Add(this);
    }
}
