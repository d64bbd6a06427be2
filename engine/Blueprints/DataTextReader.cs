using System.Text;

namespace Casolet.Engine;

/// <summary>An error in a template or data asset, with the file and line.</summary>
public sealed class DataTextException(string file, int line, string problem) : Exception($"{file}({line}): {problem}")
{
    public int Line { get; } = line;
}

/// <summary>A parsed value, with its file and line for error messages.</summary>
public abstract record DataValue(string File, int Line)
{
    internal DataTextException Error(string problem) => new(File, Line, problem);
}

public sealed record DataWord(string Text, bool IsQuoted, string File, int Line) : DataValue(File, Line);

public sealed record DataList(List<DataValue> Items, string File, int Line) : DataValue(File, Line);

public sealed record DataRecord(string? Kind, List<DataField> Fields, string File, int Line) : DataValue(File, Line);

public readonly record struct DataField(string Name, DataValue Value);

/// <summary>
/// Parses the text format of templates and data assets. It consists of <c>name=value</c>, where a value is a word, "a text", [a, list]
/// or {a=record}. <c>//</c> begins a comment.
/// </summary>
sealed class DataTextReader(string file, string text)
{
    int at;

    public int Line { get; private set; } = 1;

    /// <summary>Moves to the next line that isn't empty. Returns its indentation in spaces, or -1 at the end of the text.</summary>
    public int MoveToNextLine()
    {
        while (at < text.Length)
        {
            var start = at;
            while (at < text.Length && text[at] == ' ')
                at++;
            if (at < text.Length && text[at] == '\t')
                throw Error("indent with spaces, not with tabs");
            if (at < text.Length && text[at] is not ('\n' or '\r') && !IsAtComment)
                return at - start;
            SkipLine();
        }
        return -1;
    }

    /// <summary>Reads lines that form a tree, in which each line belongs to the less indented one above it.</summary>
    /// <param name="readLine">Reads one line. Receives the line to which it belongs, or null.</param>
    public void ReadTree<T>(Func<T?, T> readLine) where T : class
    {
        var open = new Stack<(int Indent, T Line)>();
        for (var indent = MoveToNextLine(); indent >= 0; indent = MoveToNextLine())
        {
            while (open.TryPeek(out var last) && last.Indent >= indent)
                open.Pop();
            open.Push((indent, readLine(open.TryPeek(out var above) ? above.Line : null)));
        }
    }

    public bool IsAtLineEnd
    {
        get
        {
            SkipWhitespace(false);
            return at >= text.Length || text[at] == '\n';
        }
    }

    public bool Take(char sign)
    {
        SkipWhitespace(false);
        if (at >= text.Length || text[at] != sign)
            return false;
        at++;
        return true;
    }

    public string ReadWord()
    {
        SkipWhitespace(false);
        if (at < text.Length && text[at] == '"')
            return ReadQuoted();
        var start = at;
        while (at < text.Length && !char.IsWhiteSpace(text[at]) && text[at] is not ('=' or ',' or ']' or '}' or '{' or '['))
            at++;
        if (at == start)
            throw Error(at < text.Length ? $"expected a name or value before '{text[at]}'" : "unexpected end of file");
        return text[start..at];
    }

    /// <summary>Reads the remaining <c>name=value</c> pairs of the line. A name without a value gets the value "yes".</summary>
    public List<DataField> ReadFields()
    {
        var fields = new List<DataField>();
        while (!IsAtLineEnd)
            fields.Add(ReadField());
        return fields;
    }

    public DataField ReadField()
    {
        var line = Line;
        var name = ReadWord();
        return new DataField(name, Take('=') ? ReadValue() : new DataWord("yes", false, file, line));
    }

    public DataValue ReadValue()
    {
        SkipWhitespace(false);
        var line = Line;
        if (Take('['))
        {
            var items = new List<DataValue>();
            while (!TryReadEnd(']', line))
                items.Add(ReadValue());
            return new DataList(items, file, line);
        }
        if (Take('{'))
            return new DataRecord(null, ReadRecord(line), file, line);
        if (at < text.Length && text[at] == '"')
            return new DataWord(ReadQuoted(), true, file, line);
        // A comma without a space after it is part of the value, as in the vector 12,40.
        var start = at;
        while (at < text.Length && !char.IsWhiteSpace(text[at]) && text[at] is not (']' or '}' or '{' or '[')
            && (text[at] != ',' || at + 1 < text.Length && !char.IsWhiteSpace(text[at + 1]) && text[at + 1] is not (']' or '}')))
            at++;
        if (at == start)
            throw Error("expected a value");
        var word = text[start..at];
        return Take('{') ? new DataRecord(word, ReadRecord(line), file, line) : new DataWord(word, false, file, line);
    }

    List<DataField> ReadRecord(int line)
    {
        var fields = new List<DataField>();
        while (!TryReadEnd('}', line))
            fields.Add(ReadField());
        return fields;
    }

    bool TryReadEnd(char end, int openLine)
    {
        SkipWhitespace(true);
        if (at < text.Length && text[at] == ',')
        {
            at++;
            SkipWhitespace(true);
        }
        if (at >= text.Length)
            throw new DataTextException(file, openLine, $"the list or record that starts here has no closing '{end}'");
        if (text[at] != end)
            return false;
        at++;
        return true;
    }

    string ReadQuoted()
    {
        var line = Line;
        var result = new StringBuilder();
        for (at++; at < text.Length && text[at] != '"'; at++)
        {
            if (text[at] == '\n')
                Line++;
            if (text[at] != '\\' || at + 1 >= text.Length)
            {
                result.Append(text[at]);
                continue;
            }
            at++;
            result.Append(text[at] == 'n' ? '\n' : text[at]);
        }
        if (at >= text.Length)
            throw new DataTextException(file, line, "the quoted text that starts here has no closing \"");
        at++;
        return result.ToString();
    }

    bool IsAtComment => text.AsSpan(at).StartsWith("//");

    void SkipLine()
    {
        while (at < text.Length && text[at] != '\n')
            at++;
        if (at < text.Length)
        {
            at++;
            Line++;
        }
    }

    void SkipWhitespace(bool acrossLines)
    {
        while (at < text.Length)
        {
            if (IsAtComment && (at == 0 || char.IsWhiteSpace(text[at - 1])))
                while (at < text.Length && text[at] != '\n')
                    at++;
            else if (text[at] == '\n')
            {
                if (!acrossLines)
                    return;
                at++;
                Line++;
            }
            else if (char.IsWhiteSpace(text[at]))
                at++;
            else
                return;
        }
    }

    public DataTextException Error(string problem) => new(file, Line, problem);
}
