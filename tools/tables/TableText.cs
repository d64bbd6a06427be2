namespace Casolet.Tables;

/// <summary>A row as people wrote it: the file and line where it begins, and a text for each column that it names.</summary>
public sealed record TableRow(string Place, IReadOnlyDictionary<string, string> Cells)
{
    public string Key => this["key"];

    /// <summary>Empty for a column that the row leaves out.</summary>
    public string this[string column] => Cells.GetValueOrDefault(column, "");

    /// <summary>What a cell lists.</summary>
    public string[] Names(string column) => this[column].Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
}

/// <summary>
/// The two ways to write rows. In a ".csv" file the first line names the columns, and each further line is a row. In a
/// ".txt" file a row is a card: its key at the margin, under it a line for each column. Lines that begin with // are remarks.
/// </summary>
static class TableText
{
    /// <exception cref="FormatException">A line doesn't fit; the message says where.</exception>
    public static List<TableRow> Read(string file, string text)
    {
        var lines = text.Split('\n')
            .Select((line, index) => (Text: line.TrimEnd(), Place: $"{file}({index + 1})"))
            .Where(line => line.Text.Length > 0 && !line.Text.StartsWith("//"));
        return (file.EndsWith(".csv") ? Sheet(lines) : Cards(lines)).ToList();
    }

    static IEnumerable<TableRow> Sheet(IEnumerable<(string Text, string Place)> lines)
    {
        List<string>? columns = null;
        foreach (var (text, place) in lines)
        {
            var cells = Split(text) ?? throw new FormatException($"{place}: a quotation mark is missing");
            if (columns == null)
                columns = cells.Distinct().Count() == cells.Count ? cells : throw new FormatException($"{place}: a column stands there twice");
            else if (cells.Count <= columns.Count)
                yield return new TableRow(place, columns.Zip(cells).ToDictionary(cell => cell.First, cell => cell.Second));
            else
                throw new FormatException($"{place}: {cells.Count} cells for {columns.Count} columns");
        }
    }

    static IEnumerable<TableRow> Cards(IEnumerable<(string Text, string Place)> lines)
    {
        Dictionary<string, string>? card = null;
        foreach (var (text, place) in lines)
        {
            if (!char.IsWhiteSpace(text[0]))
            {
                yield return new TableRow(place, card = new() { ["key"] = text });
                continue;
            }
            var cell = text.Split((char[]?)null, 2, StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
            if (card?.TryAdd(cell[0], cell.ElementAtOrDefault(1) ?? "") != true)
                throw new FormatException($"{place}: {cell[0]} {(card == null ? "has no key above it" : "stands there twice")}");
        }
    }

    /// <summary>Null if a quotation mark stays open.</summary>
    static List<string>? Split(string line)
    {
        var cells = new List<string>();
        var start = 0;
        var isQuoted = false;
        for (var at = 0; at <= line.Length; at++)
        {
            if (at < line.Length && line[at] == '"')
                isQuoted = !isQuoted;
            else if (at == line.Length || line[at] == ',' && !isQuoted)
            {
                cells.Add(Unquote(line[start..at].Trim()));
                start = at + 1;
            }
        }
        return isQuoted ? null : cells;
    }

    static string Unquote(string cell) => cell is ['"', .., '"'] ? cell[1..^1].Replace("\"\"", "\"") : cell;
}
