namespace Casolet.Serialization;

/// <summary>Full type names as one writes them in code.</summary>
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
        const string nullable = "System.Nullable`1[[";
        if (string.IsNullOrEmpty(fullName))
            return fullName;
        if (fullName.EndsWith("[]"))
            return GetTypeAlias(fullName[..^2]) + "[]";
        if (fullName.StartsWith(nullable) && fullName.EndsWith("]]"))
            return GetTypeAlias(fullName[nullable.Length..].Split(',')[0]) + "?";
        if (!fullName.Contains('`'))
            return aliases.GetValueOrDefault(fullName, fullName);
        var parts = fullName.Split(['[', ']'], StringSplitOptions.RemoveEmptyEntries);
        var arguments = parts.Skip(1).Where(static part => part.Trim(',', ' ').Length > 0).Select(static part => GetTypeAlias(part.Split(',')[0]));
        return $"{aliases.GetValueOrDefault(parts[0], parts[0].Split('`')[0])}<{string.Join(", ", arguments)}>";
    }
}
