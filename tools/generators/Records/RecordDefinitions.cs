using System.Text.RegularExpressions;

namespace Casolet.Generators.Records;

sealed class Field(string name, string type, bool isBindable, string initial, string meaning)
{
    public string Name => name;
    public string Type => type;

    /// <summary>Whether the game can observe changes of this field.</summary>
    public bool IsBindable => isBindable;

    public string Initial => initial;
    public string Meaning => meaning;

    /// <summary>The number that identifies the field in files: the FNV-1a hash of its name.</summary>
    public uint Id => name.Aggregate(2166136261, static (hash, sign) => (hash ^ sign) * 16777619);
}

sealed class Record(string name, string space, string meaning)
{
    public string Name => name;
    public string Namespace => space;
    public string Meaning => meaning;
    public List<Field> Fields { get; } = [];

    /// <summary>Name of the class that holds the record's data at runtime: the record's name without "BinaryObject". Null if there is none.</summary>
    public string? Model => name.EndsWith("ModelBinaryObject") ? name.Substring(0, name.Length - "BinaryObject".Length) : null;

    /// <summary>Whether the record contains the versions that the program and its content had when the record was saved.</summary>
    public bool IsVersioned => Fields.Exists(static known => known.Name == "AppVersion");
}

sealed class RecordDefinitionException(int line, string message) : Exception(message)
{
    public int Line => line;
}

sealed class RecordDefinitions
{
    public List<string> Namespaces { get; } = [];
    public List<Record> Records { get; } = [];

    public static RecordDefinitions Parse(string text)
    {
        var list = new RecordDefinitions();
        var space = "";
        var number = 0;
        foreach (var line in text.Split('\n').Select(static line => line.TrimEnd()))
        {
            number++;
            if (line.Length == 0 || line[0] == '#')
                continue;
            if (line.StartsWith("using "))
                list.Namespaces.Add(line.Substring(6));
            else if (line.StartsWith("in "))
                list.Namespaces.Add(space = line.Substring(3));
            else if (line[0] != ' ')
                list.AddRecord(number, space, Parts(line));
            else
                list.AddField(number, Parts(line.TrimStart()));
        }
        return list;
    }

    public bool IsRecord(string type) => Records.Exists(record => record.Name == type);

    void AddRecord(int line, string space, string[] parts)
    {
        if (space.Length == 0)
            throw new RecordDefinitionException(line, $"{parts[0]} must come after a namespace");
        if (IsRecord(parts[0]))
            throw new RecordDefinitionException(line, $"{parts[0]} is listed twice");
        Records.Add(new Record(parts[0], space, parts.ElementAtOrDefault(1) ?? ""));
    }

    void AddField(int line, string[] parts)
    {
        var record = Records.LastOrDefault() ?? throw new RecordDefinitionException(line, $"{parts[0]} must come after a record");
        if (parts.Length < 2)
            throw new RecordDefinitionException(line, $"{record.Name}.{parts[0]} has no type");
        var type = parts[1].Split([" = "], StringSplitOptions.None);
        const string bindable = "bindable ";
        var isBindable = type[0].StartsWith(bindable);
        if (isBindable && record.Model == null)
            throw new RecordDefinitionException(line, $"{record.Name}.{parts[0]} can't be bindable, because the record has no model");
        var field = new Field(parts[0], isBindable ? type[0].Substring(bindable.Length) : type[0], isBindable,
            type.ElementAtOrDefault(1) ?? "", parts.ElementAtOrDefault(2) ?? "");
        if (record.Fields.Find(other => other.Id == field.Id) is { } same)
            throw new RecordDefinitionException(line, $"{record.Name}.{field.Name} has the same id as {same.Name}");
        record.Fields.Add(field);
    }

    static string[] Parts(string line) => Regex.Split(line, "  +");
}
