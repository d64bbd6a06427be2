using System.Text.RegularExpressions;
using Casolet.Config;

namespace Casolet.Tables;

/// <summary>
/// Converts the text files in content/tables to the table files that the game reads. Each file name begins with the name
/// of the table: "PutItem.pets.csv" contains rows of the table PutItem.
/// </summary>
public sealed class TableBuilder
{
    readonly Dictionary<string, (Table Table, List<TableRow> Rows)> tables;
    readonly List<string> faults = [];

    /// <summary>Marks the possible line breaks in Thai text, which has no spaces between words.</summary>
    public Func<string, string> MarkThaiWords { get; init; } = static text => text;

    public TableBuilder()
    {
        using var list = new StreamReader(typeof(TableBuilder).Assembly.GetManifestResourceStream("Tables.txt")!);
        tables = TableList.Parse(list.ReadToEnd()).ToDictionary(table => table.Name, table => (table, new List<TableRow>()));
    }

    public IEnumerable<string> Names => tables.Keys;

    /// <summary>Returns all rows that were added to a table so far.</summary>
    public IReadOnlyList<TableRow> Rows(string table) => tables[table].Rows;

    public void AddFolder(string folder)
    {
        foreach (var path in Directory.GetFiles(folder).Where(path => Path.GetExtension(path) is ".csv" or ".txt").Order(StringComparer.Ordinal))
            Add(path, File.ReadAllText(path));
    }

    /// <param name="placeOf">Returns the source file of a row for error messages, if the text was generated from another file.</param>
    public void Add(string path, string text, Func<TableRow, string>? placeOf = null)
    {
        var name = Path.GetFileName(path).Split('.')[0];
        if (!tables.TryGetValue(name, out var table))
        {
            faults.Add($"{path}: there is no table {name}");
            return;
        }
        try
        {
            var rows = TableText.Read(path, text);
            if (placeOf != null)
                rows = rows.ConvertAll(row => row with { Place = placeOf(row) });
            var unknown = rows.SelectMany(row => row.Cells.Keys).Except(table.Table.Columns.Select(column => column.Name));
            faults.AddRange(unknown.Select(column => $"{path}: {name} has no column {column}"));
            table.Rows.AddRange(rows);
        }
        catch (FormatException problem)
        {
            faults.Add(problem.Message);
        }
    }

    /// <summary>Fills empty cells of a table. <paramref name="missing"/> returns the default values for a row.</summary>
    public void FillEmptyCells(string table, Func<TableRow, IReadOnlyDictionary<string, string>> missing)
    {
        var rows = tables[table].Rows;
        for (var i = 0; i < rows.Count; i++)
        {
            var row = rows[i];
            var cells = missing(row).Concat(row.Cells.Where(static cell => cell.Value != "")).GroupBy(static cell => cell.Key);
            rows[i] = row with { Cells = cells.ToDictionary(static same => same.Key, static same => same.Last().Value) };
        }
    }

    /// <summary>Returns the table files for the game. The keys are the names of the C# classes that read them.</summary>
    /// <exception cref="InvalidDataException">The tables contain errors. The message has a line for each error.</exception>
    public IReadOnlyDictionary<string, byte[]> Write()
    {
        var files = tables.Values.ToDictionary(table => table.Table.ClassName, table => Write(table.Table, table.Rows));
        return faults.Count == 0 ? files : throw new InvalidDataException(string.Join('\n', faults));
    }

    /// <summary>Returns an error message for each cell that refers to a row that doesn't exist.</summary>
    public IEnumerable<string> FindMissingRows() =>
        from table in tables.Values
        from column in table.Table.Columns
        where column.Source != null
        let known = Values(column.Source!)
        from row in table.Rows
        from name in row[column.Name].Split(';', StringSplitOptions.TrimEntries)
        where name is not ("" or "0") && !known.Contains(name)
        select $"{row.Place}: {table.Table.Name} {row.Key}, {column.Name}: {FormatMissingRowError(column.Source!.Split('.'), name)}";

    static string FormatMissingRowError(string[] source, string name) =>
        source[0] == "Locale"
            ? $"there is no text {name}; add it to one of the Locale files"
            : $"no row of {source[0]} has the {source[1]} {name}";

    HashSet<string> Values(string source)
    {
        var names = source.Split('.');
        return tables[names[0]].Rows.Select(row => row[names[1]]).ToHashSet();
    }

    byte[] Write(Table table, List<TableRow> rows)
    {
        var file = new MemoryStream();
        var writer = new BinaryWriter(file);
        var places = new Dictionary<string, string>();
        writer.Write(rows.Count);
        foreach (var row in rows)
        {
            if (row.Key == "")
                faults.Add($"{row.Place}: {table.Name}, a row without a key");
            else if (!places.TryAdd(row.Key, row.Place))
                faults.Add($"{row.Place}: {table.Name} {row.Key} is already defined in {places[row.Key]}");
            foreach (var column in table.Columns)
                Write(writer, table, row, column);
        }
        return file.ToArray();
    }

    void Write(BinaryWriter writer, Table table, TableRow row, Column column)
    {
        try
        {
            // If the player's language has no column, the game shows this English text.
            if (table.IsLocalized && column.Name == "current")
                writer.Write(Regex.Unescape(row["English"]));
            else
                Write(writer, column, row[column.Name]);
            if (column.IsLocalized && !FindPlaceholders(row[column.Name]).SequenceEqual(FindPlaceholders(row["English"])))
                throw new FormatException(
                    $"the text must have the same placeholders as the English one, {string.Join(' ', FindPlaceholders(row["English"]))}");
        }
        catch (Exception problem) when (problem is FormatException or OverflowException or ArgumentException)
        {
            faults.Add($"{row.Place}: {table.Name} {row.Key}, {column.Name}: {problem.Message}");
        }
    }

    void Write(BinaryWriter writer, Column column, string text)
    {
        switch (column.Type)
        {
            case "string":
                writer.Write(text);
                break;
            case "int":
                writer.Write(text == "" ? 0 : int.Parse(text));
                break;
            case "float":
                writer.Write(text == "" ? 0 : float.Parse(text));
                break;
            case "bool":
                writer.Write(text == "yes" || (text is "no" or "" ? false : throw new FormatException($"\"{text}\" is neither yes nor no")));
                break;
            case "int[]":
                writer.Write(Items(text).Select(int.Parse).ToArray());
                break;
            case "string[]":
                writer.Write(Items(text));
                break;
            default:
                if (text == "")
                    throw new FormatException("the text is missing");
                writer.WriteLanguageField(column.Name, column.Name == "Thai" ? MarkThaiWords(text) : text);
                break;
        }
    }

    // Finds the placeholders {0} and %s, which the game replaces with numbers and names.
    static IEnumerable<string> FindPlaceholders(string text) => Regex.Matches(text, @"\{\d\}|%s").Select(gap => gap.Value).Order();

    static string[] Items(string text)
    {
        var items = text == "" ? [] : text.Split(';', StringSplitOptions.TrimEntries);
        return items.Contains("") ? throw new FormatException($"\"{text}\" has an empty item") : items;
    }
}
