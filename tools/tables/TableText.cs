namespace Casolet.Tables;

/// <summary>A row of a table. <c>Place</c> is its file and line number. The keys of <c>Cells</c> are the names of the columns.</summary>
public sealed record TableRow(string Place, IReadOnlyDictionary<string, string> Cells)
{
    public string Key => this["key"];

    /// <summary>Returns an empty string if the row has no cell for this column.</summary>
    public string this[string column] => Cells.GetValueOrDefault(column, "");

    /// <summary>Returns the items of a cell that contains a list, separated by semicolons.</summary>
    public string[] GetList(string column) => this[column].Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
}

/// <summary>
/// Reads the two text formats for tables. In a ".csv" file, the first line contains the names of the columns. In a ".txt" file, a
/// row is its key, followed by an indented line for each column. Lines that begin with // are comments.
/// </summary>
static class TableText
{
    /// <exception cref="FormatException">A line is invalid. The message contains the file and the line number.</exception>
    public static List<TableRow> Read(string file, string text)
    {
        var lines = text.Split('\n')
            .Select((line, index) => (Text: line.TrimEnd(), Place: $"{file}({index + 1})"))
            .Where(line => line.Text.Length > 0 && !line.Text.StartsWith("//"));
        return (file.EndsWith(".csv") ? ReadCsv(lines) : ReadTxt(lines)).ToList();
    }

    static IEnumerable<TableRow> ReadCsv(IEnumerable<(string Text, string Place)> lines)
    {
        List<string>? columns = null;
        foreach (var (text, place) in lines)
        {
            var cells = Split(text) ?? throw new FormatException($"{place}: a quotation mark is missing");
            if (columns == null)
                columns = cells.Distinct().Count() == cells.Count ? cells : throw new FormatException($"{place}: two columns have the same name");
            else if (cells.Count <= columns.Count)
                yield return new TableRow(place, columns.Zip(cells).ToDictionary(cell => cell.First, cell => cell.Second));
            else
                throw new FormatException($"{place}: {cells.Count} cells for {columns.Count} columns");
        }
    }

    static IEnumerable<TableRow> ReadTxt(IEnumerable<(string Text, string Place)> lines)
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
                throw new FormatException($"{place}: {cell[0]} {(card == null ? "has no key above it" : "is defined twice")}");
        }
    }

    /// <summary>Splits a line at its commas. Returns null if a closing quotation mark is missing.</summary>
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
