using System.Reflection;

namespace Casolet.Serialization;

/// <summary>The serialized fields of a type, in order and by name. Renamed fields can also be found by their former names.</summary>
sealed class FieldTable<T>
{
    static readonly Lazy<FieldTable<T>> instance = new(static () => new FieldTable<T>());

    readonly Dictionary<string, FieldDesc<T>> fieldsByName = [];

    FieldTable()
    {
        var inOrder = new List<FieldDesc<T>>();
        foreach (var field in Fields(typeof(T)))
        {
            var desc = (FieldDesc<T>)Activator.CreateInstance(typeof(FieldDesc<,>).MakeGenericType(typeof(T), field.FieldType), field)!;
            Add(field.Name, desc);
            if (field.GetCustomAttribute<FormerNameAttribute>() is { Name.Length: > 0 } former)
                Add(former.Name, desc);
            inOrder.Add(desc);
        }
        FieldsInOrder = [.. inOrder];
    }

    /// <summary>The serialized fields of <typeparamref name="T"/>. Throws if two of them have the same name.</summary>
    public static FieldTable<T> Instance => instance.Value;

    public FieldDesc<T>[] FieldsInOrder { get; }

    public FieldDesc<T>? Find(string name) => fieldsByName.GetValueOrDefault(name);

    void Add(string name, FieldDesc<T> desc)
    {
        if (!fieldsByName.TryAdd(name, desc))
            throw new ArgumentException($"{typeof(T).FullName} has two fields named \"{name}\"");
    }

    // Returns the type's own fields in the order of their declaration, then the non-private fields of its base types.
    static IEnumerable<FieldInfo> Fields(Type type)
    {
        const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        for (var at = type; at != null && at != typeof(object) && at != typeof(ValueType); at = at.BaseType)
            foreach (var field in at.GetFields(own).OrderBy(static field => field.MetadataToken))
                if (!field.IsDefined(typeof(NotSerializedAttribute)) && (!field.IsPrivate || at == type && IsPrivateFieldSerialized(type, field)))
                    yield return field;
    }

    // Private fields are serialized in all types of the engine. In other types, they need a SerializedAttribute.
    static bool IsPrivateFieldSerialized(Type type, FieldInfo field) =>
        type.Namespace?.StartsWith("Casolet.Engine", StringComparison.Ordinal) == true || field.IsDefined(typeof(SerializedAttribute));
}
