using System.Reflection;

namespace Casolet.Serialization;

/// <summary>The serialized fields of a type, in order and by name. Renamed fields can also be found by their former names.</summary>
sealed class FieldTable
{
    readonly Dictionary<string, FieldDesc> fieldsByName = [];

    /// <summary>Finds the serialized fields of the type. Throws if two of them have the same name.</summary>
    public FieldTable(Type type)
    {
        foreach (var field in Fields(type))
        {
            var desc = new FieldDesc(field);
            InOrder.Add(desc);
            fieldsByName.Add(field.Name, desc);
            if (field.GetCustomAttribute<FormerNameAttribute>() is { Name.Length: > 0 } former)
                fieldsByName.Add(former.Name, desc);
        }
    }

    public List<FieldDesc> InOrder { get; } = [];

    public FieldDesc? Find(string name) => fieldsByName.GetValueOrDefault(name);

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
