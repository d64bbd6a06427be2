using System.Runtime.InteropServices;

namespace Casolet.Serialization;

/// <summary>Gives each object an ID during one serialization, so that repeated objects are written as references.</summary>
public sealed class ReferenceKeeper
{
    const string RepeatedObjectMessage = "出现了已经序列化过的引用对象，可能会导致循环引用，请检查 or（可以通过SerializeOptions中关闭disableSerializeRef自动化处理该情况）";

    readonly Dictionary<object, int> ids = [];
    readonly Dictionary<int, object> objects = [];

    /// <summary>Gets the object's ID and returns whether the object was already written. Equal objects count as the same object.</summary>
    public bool TryGetRef(object thing, in SerializeOptions options, out int id)
    {
        ref var savedId = ref CollectionsMarshal.GetValueRefOrAddDefault(ids, thing, out var isRepeat);
        id = isRepeat ? savedId : savedId = ids.Count;
        return isRepeat && options.disableSerializeRef ? throw new InvalidOperationException(RepeatedObjectMessage) : isRepeat;
    }

    public object? TryGetObj(int id) => objects.GetValueOrDefault(id);

    public void RegisterObj(int id, object thing) => objects[id] = thing;
}

/// <summary>State while one value is serialized or deserialized.</summary>
public sealed class SerializeContext
{
    int depth;

    public ReferenceKeeper refKeeper { get; } = new();
    public SerializeOptions options { get; init; }
    internal BufferWriter bw { get; init; } = null!;
    internal BufferReader br { get; init; } = null!;
    internal JsonStringBuilder tw { get; init; } = null!;
    internal JsonParser tr { get; init; } = null!;

    /// <summary>Called before the fields of an object. Throws if too many objects are nested, which would cause a stack overflow.</summary>
    internal void EnterObject()
    {
        if (depth++ > RecordFields.MaxDepth)
            throw new InvalidDataException($"More than {RecordFields.MaxDepth} objects are nested");
    }

    internal void LeaveObject() => depth--;
}
