using System.Collections.Concurrent;

namespace Casolet.Serialization;

/// <summary>Gives each object an ID during one serialization, so that repeated objects are written as references.</summary>
public sealed class ReferenceKeeper
{
    const string RepeatedObjectMessage = "出现了已经序列化过的引用对象，可能会导致循环引用，请检查 or（可以通过SerializeOptions中关闭disableSerializeRef自动化处理该情况）";

    readonly Dictionary<object, int> ids = new(16);
    readonly List<object?> objects = new(16);
    int nextId;

    /// <summary>An object ID above this limit means that the data is corrupt.</summary>
    internal int MaxId { get; set; }

    /// <summary>Gets the object's ID and returns whether the object was already written. Equal objects count as the same object.</summary>
    public bool TryGetRef(object thing, in SerializeOptions options, out int id)
    {
        ref var known = ref System.Runtime.InteropServices.CollectionsMarshal.GetValueRefOrAddDefault(ids, thing, out var exists);
        if (!exists)
            known = ++nextId;
        else if (options.disableSerializeRef)
            throw new InvalidOperationException(RepeatedObjectMessage);
        id = known;
        return exists;
    }

    public object? TryGetObj(int id) => id >= 0 && id < objects.Count ? objects[id] : null;

    public void RegisterObj(int id, object thing)
    {
        if (id < 0 || id > MaxId)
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

/// <summary>State while one value is serialized or deserialized. Instances are pooled.</summary>
public sealed class SerializeContext
{
    // Smallest possible size of a serialized object, in bytes of binary data or characters of JSON.
    const int MinObjectSize = 8;

    static readonly ConcurrentBag<SerializeContext> pool = [];

    int depth;

    public ReferenceKeeper refKeeper { get; } = new();
    public SerializeOptions options { get; private set; }
    internal BufferWriter bw { get; private set; } = null!;
    internal BufferReader br { get; private set; } = null!;
    internal JsonStringBuilder tw { get; private set; } = null!;
    internal JsonParser tr { get; private set; } = null!;

    internal static SerializeContext Rent(BufferWriter? bw = null, BufferReader? br = null,
        JsonStringBuilder? tw = null, JsonParser? tr = null, SerializeOptions options = default)
    {
        var context = pool.TryTake(out var kept) ? kept : new SerializeContext();
        (context.bw, context.br, context.tw, context.tr, context.options) = (bw!, br!, tw!, tr!, options);
        context.refKeeper.MaxId = (br?.Length ?? tr?.Length ?? 0) / MinObjectSize + 1;
        return context;
    }

    /// <summary>Called before each field. Throws if too many objects are nested, which would cause a stack overflow.</summary>
    internal void EnterField()
    {
        if (depth++ > RecordFields.MaxDepth)
            throw new InvalidDataException($"More than {RecordFields.MaxDepth} objects are nested");
    }

    internal void LeaveField() => depth--;

    /// <summary>Returns the context to the pool. Not called after an error, because the context can't be reused then.</summary>
    internal void Return()
    {
        refKeeper.Clear();
        pool.Add(this);
    }
}
