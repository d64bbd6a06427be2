using System.Text.Json;

namespace Casolet.Base;

/// <summary>Overwrites an object's fields with the values in a JSON text. Fields that the text doesn't contain keep their values.</summary>
public static class JsonPopulator
{
    static readonly JsonSerializerOptions options = new() { IncludeFields = true, PropertyNameCaseInsensitive = true };

    public static void Apply(string json, object target)
    {
        if (Kinds.Find(target.GetType()) is not { } kind)
            throw new ArgumentException($"{target.GetType().Name} can't be filled from JSON");
        using var text = JsonDocument.Parse(json);
        foreach (var member in text.RootElement.EnumerateObject())
            if (kind.Fields.TryGetValue(member.Name, out var field))
                field.Set(target, member.Value.Deserialize(field.Type, options));
    }
}
