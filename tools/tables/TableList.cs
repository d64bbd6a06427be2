namespace Casolet.Tables;

/// <param name="Source">The column that contains all valid values, such as "PutItem.useKey". Null if any value is valid.</param>
public sealed record Column(string Name, string Type, string? Source, string Meaning)
{
    /// <summary>Whether this column contains the texts of one language. Its name is the name of the language.</summary>
    public bool IsLocalized => Type == "localized";
}

public sealed record Table(string Name, string Meaning, IReadOnlyList<Column> Columns)
{
    public string ClassName => Name + "TemplateByte";

    public bool IsLocalized => Columns.Any(column => column.IsLocalized);
}

/// <summary>Parses the list of all tables and their columns, game/Config/Tables.txt. That file describes its own format.</summary>
public static class TableList
{
    static readonly string[] types = ["string", "int", "float", "bool", "int[]", "string[]", "localized"];

    /// <exception cref="TableListException">A line is invalid.</exception>
    public static IReadOnlyList<Table> Parse(string text)
    {
        var tables = new List<Table>();
        var columns = new List<Column>();
        var reader = new StringReader(text);
        for (var number = 1; reader.ReadLine() is { } line; number++)
        {
            if (line.Trim().Length == 0 || line[0] == '#')
                continue;
            var words = line.Split((char[]?)null, char.IsWhiteSpace(line[0]) ? 3 : 2, StringSplitOptions.RemoveEmptyEntries);
            if (!char.IsWhiteSpace(line[0]))
                tables.Add(new Table(words[0], GetWordOrEmpty(words, 1), columns = []));
            else if (FindFault(words, columns, tables) is { } fault)
                throw new TableListException(number, fault);
            else
                columns.Add(new Column(words[0], Type(words[1]), Source(words[1]), GetWordOrEmpty(words, 2)));
        }
        return tables;
    }

    static string Type(string word) => word.Split(':')[0];

    static string? Source(string word)
    {
        var source = word.Split(':').ElementAtOrDefault(1);
        return source == null || source.Contains(".") ? source : source + ".key";
    }

    static string? FindFault(string[] words, List<Column> columns, List<Table> tables) =>
        tables.Count == 0 ? "a column without a table" :
        words.Length < 2 || !types.Contains(Type(words[1])) ? $"column {words[0]} needs a type: {string.Join(", ", types)}" :
        columns.Count == 0 && (words[0], Type(words[1])) != ("key", "string") ? "the first column must be key, with the type string" :
        columns.Any(column => column.Name == words[0]) ? $"there is already a column {words[0]}" :
        null;

    static string GetWordOrEmpty(string[] words, int index) => words.Length > index ? words[index].Trim() : "";
}

public sealed class TableListException(int line, string message) : Exception($"line {line}: {message}")
{
    public int Line => line;
}
