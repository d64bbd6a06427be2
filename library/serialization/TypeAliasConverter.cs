namespace Casolet.Serialization;

/// <summary>Converts full type names to the names used in C# code, for example "System.Int32" to "int".</summary>
public static class TypeAliasConverter
{
    static readonly Dictionary<string, string> aliases = new()
    {
        ["System.Byte"] = "byte",
        ["System.SByte"] = "sbyte",
        ["System.Int16"] = "short",
        ["System.UInt16"] = "ushort",
        ["System.Int32"] = "int",
        ["System.UInt32"] = "uint",
        ["System.Int64"] = "long",
        ["System.UInt64"] = "ulong",
        ["System.Single"] = "float",
        ["System.Double"] = "double",
        ["System.Decimal"] = "decimal",
        ["System.Object"] = "object",
        ["System.Char"] = "char",
        ["System.String"] = "string",
        ["System.Boolean"] = "bool",
        ["System.Void"] = "void",
        ["System.Collections.Generic.List`1"] = "List",
        ["System.Collections.Generic.Dictionary`2"] = "Dictionary",
    };

    public static string? GetTypeAlias(string? fullName)
    {
        if (string.IsNullOrEmpty(fullName))
            return fullName;
        if (fullName.EndsWith("[]"))
            return GetTypeAlias(fullName[..^2]) + "[]";
        if (!fullName.Contains('`'))
            return aliases.GetValueOrDefault(fullName, fullName);
        var definition = fullName.Split('[')[0];
        var arguments = string.Join(", ", Arguments(fullName[definition.Length..]).Select(GetTypeAlias));
        return definition == "System.Nullable`1" ? arguments + "?"
            : $"{aliases.GetValueOrDefault(definition, definition.Split('`')[0])}<{arguments}>";
    }

    // Splits the type arguments of a full type name. Each argument is in its own brackets, followed by a comma and its assembly.
    static IEnumerable<string> Arguments(string list)
    {
        for (int i = 0, depth = 0, start = 0, end = 0; i < list.Length; i++)
            if (list[i] == '[' && ++depth == 2)
                (start, end) = (i + 1, 0);
            else if (list[i] == ',' && depth == 2 && end == 0)
                end = i;
            else if (list[i] == ']' && depth-- == 2)
                yield return list[start..(end == 0 ? i : end)];
    }
}
