using System.Text.Json;
using Casolet.Engine;

namespace Casolet.Base;

/// <summary>Sets the fields of an object that a JSON text contains. Its other fields keep their values.</summary>
public static class JsonOverwrite
{
    static readonly JsonSerializerOptions options = new() { IncludeFields = true, PropertyNameCaseInsensitive = true };

    public static void Apply(string json, object target)
    {
        if (Kinds.Find(target.GetType()) is not { } kind)
            throw new ArgumentException($"{target.GetType().Name} is not a type that data can fill");
        using var text = JsonDocument.Parse(json);
        foreach (var member in text.RootElement.EnumerateObject())
            if (kind.Fields.TryGetValue(member.Name, out var field))
                field.Set(target, member.Value.Deserialize(field.Type, options));
    }
}
