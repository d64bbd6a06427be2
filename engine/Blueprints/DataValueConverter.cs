using System.Collections;
using System.Globalization;
using System.Numerics;

namespace Casolet.Engine;

/// <summary>A reference, by name, to an object in the same template. Resolved separately each time the template is instantiated.</summary>
sealed record ObjectReference(DataWord Name, Type Type);

/// <summary>Converts values from text to the types of the fields and properties that receive them.</summary>
static class DataValueConverter
{
    /// <summary>
    /// Converts a value to a type. References to objects in a template become an <see cref="ObjectReference"/>, because the objects don't exist yet.
    /// </summary>
    public static object? To(Type type, DataValue value)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (ItemType(type) is { } item)
            return ToList(type, item, value);
        if (value is DataRecord record)
            return ToRecord(type, record);
        if (value is not DataWord word)
            throw value.Error($"a list can't be converted to {type.Name}");
        if (type == typeof(string))
            return word.Text;
        if (word is { Text: "none", IsQuoted: false } && !type.IsValueType)
            return null;
        if (type == typeof(StageObject) || typeof(Component).IsAssignableFrom(type))
            return new ObjectReference(word, type);
        if (typeof(Asset).IsAssignableFrom(type))
            return Assets.Load(type, word.Text) ?? throw word.Error($"there is no {type.Name} at \"{word.Text}\"");
        return ToSimpleValue(type, word);
    }

    static object ToSimpleValue(Type type, DataWord word)
    {
        var text = word.Text;
        if (type == typeof(bool))
            return text switch { "yes" or "true" => true, "no" or "false" => false, _ => throw Wrong() };
        if (type.IsEnum)
            return Enum.TryParse(type, text, true, out var name) ? name : throw Wrong();
        if (type == typeof(Color))
            return Color.TryParse(text, out var color) ? color : throw Wrong();
        if (type == typeof(Color32))
            return Color.TryParse(text, out var color) ? (Color32)color : throw Wrong();
        if (type == typeof(ParticleValue))
            return ParticleValue.TryParse(text, out var value) ? value : throw Wrong();
        if (type == typeof(ParticleColor))
            return ParticleColor.TryParse(text, out var colors) ? colors : throw Wrong();
        if (type == typeof(Vector2))
            return Numbers(2) is var v ? new Vector2(v[0], v[1]) : default;
        if (type == typeof(Vector3))
            return Numbers(3) is var v ? new Vector3(v[0], v[1], v[2]) : default;
        if (type == typeof(Vector4))
            return Numbers(4) is var v ? new Vector4(v[0], v[1], v[2], v[3]) : default;
        if (type == typeof(Vector2Int))
            return Numbers(2) is var v ? new Vector2Int((int)v[0], (int)v[1]) : default;
        if (type == typeof(Vector3Int))
            return Numbers(3) is var v ? new Vector3Int((int)v[0], (int)v[1], (int)v[2]) : default;
        if (type == typeof(Rect))
            return Numbers(4) is var v ? new Rect(v[0], v[1], v[2], v[3]) : default;
        try
        {
            return Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
        }
        catch (Exception problem) when (problem is FormatException or OverflowException or InvalidCastException)
        {
            throw Wrong();
        }

        // Parses numbers separated by commas. Missing numbers are 0, but a single number is used for both x and y, or for x, y and z.
        float[] Numbers(int count)
        {
            var parts = text.Split(',');
            var numbers = new float[count];
            if (parts.Length > count || parts.Length == 1 && count == 4)
                throw Wrong();
            for (var i = 0; i < count; i++)
                if (i < parts.Length || parts.Length == 1)
                    if (!float.TryParse(parts[Math.Min(i, parts.Length - 1)], CultureInfo.InvariantCulture, out numbers[i]))
                        throw Wrong();
            return numbers;
        }

        DataTextException Wrong() => word.Error(type.IsEnum
            ? $"\"{text}\" is not one of {string.Join(", ", Enum.GetNames(type))}"
            : $"\"{text}\" is not a valid {type.Name}");
    }

    static object ToList(Type type, Type item, DataValue value)
    {
        var items = value is DataList list ? list.Items : [value];
        var result = Array.CreateInstance(item, items.Count);
        var references = new object?[items.Count];
        var hasReferences = false;
        for (var i = 0; i < items.Count; i++)
        {
            references[i] = To(item, items[i]);
            if (references[i] is ObjectReference or ListWithReferences)
                hasReferences = true;
            else
                result.SetValue(references[i], i);
        }
        return hasReferences ? new ListWithReferences(type, item, references) : Shape(type, item, result);
    }

    /// <summary>Copies a list, so that objects created from the same template don't share it.</summary>
    public static object Copy(IList list) =>
        list is Array array ? array.Clone() : Activator.CreateInstance(list.GetType(), list)!;

    /// <summary>Returns the items as an array or as a <see cref="List{T}"/>, depending on the type.</summary>
    public static object Shape(Type type, Type item, Array items) =>
        type.IsArray ? items : Activator.CreateInstance(typeof(List<>).MakeGenericType(item), items)!;

    static object ToRecord(Type type, DataRecord record)
    {
        var kind = record.Kind == null ? Kinds.Find(type) : Kinds.Find(record.Kind);
        if (kind == null)
            throw record.Error($"{record.Kind ?? type.Name} is not a type that can be written as a record");
        if (!type.IsAssignableFrom(kind.Type))
            throw record.Error($"a {kind.Name} can't be converted to {type.Name}");
        var made = kind.Make();
        Fill(made, kind, record.Fields);
        return made;
    }

    public static void Fill(object target, Kind kind, List<DataField> fields)
    {
        foreach (var written in fields)
        {
            var field = Field(kind, written);
            field.Set(target, To(field.Type, written.Value));
        }
    }

    public static KindField Field(Kind kind, DataField written) =>
        kind.Fields.GetValueOrDefault(written.Name) ?? throw written.Value.Error(
            $"{kind.Name} has no field \"{written.Name}\"; it has {string.Join(", ", kind.Fields.Keys.Order())}");

    public static Type? ItemType(Type type) =>
        type.IsArray ? type.GetElementType()
        : type.IsGenericType && type != typeof(string) && typeof(IEnumerable).IsAssignableFrom(type) ? type.GetGenericArguments()[0]
        : null;
}

/// <summary>A list that contains references to objects in the template. Resolved separately each time the template is instantiated.</summary>
sealed record ListWithReferences(Type Type, Type Item, object?[] Items);
