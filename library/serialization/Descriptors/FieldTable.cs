using System.Reflection;

namespace Casolet.Serialization;

/// <summary>The fields of a type that are written, in their order, and the names under which they are found.</summary>
sealed class FieldTable<T>
{
    static readonly Lazy<FieldTable<T>> instance = new(static () => new FieldTable<T>());

    readonly Dictionary<string, FieldDesc<T>> byName = [];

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
        InOrder = [.. inOrder];
    }

    /// <summary>A type whose names collide fails here, the same way each time.</summary>
    public static FieldTable<T> Instance => instance.Value;

    public FieldDesc<T>[] InOrder { get; }

    public FieldDesc<T>? Find(string name) => byName.GetValueOrDefault(name);

    void Add(string name, FieldDesc<T> desc)
    {
        if (!byName.TryAdd(name, desc))
            throw new ArgumentException($"{typeof(T).FullName} has two fields that are called \"{name}\"");
    }

    // Its own ones as they are declared, then those of the base types that are not private, the nearest first.
    static IEnumerable<FieldInfo> Fields(Type type)
    {
        const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        for (var at = type; at != null && at != typeof(object) && at != typeof(ValueType); at = at.BaseType)
            foreach (var field in at.GetFields(own).OrderBy(static field => field.MetadataToken))
                if (!field.IsDefined(typeof(NotSerializedAttribute)) && (!field.IsPrivate || at == type && IsOpened(type, field)))
                    yield return field;
    }

    // The engine's own types are written with all they hold.
    static bool IsOpened(Type type, FieldInfo field) =>
        type.Namespace?.StartsWith("Casolet.Engine", StringComparison.Ordinal) == true || field.IsDefined(typeof(SerializedAttribute));
}
