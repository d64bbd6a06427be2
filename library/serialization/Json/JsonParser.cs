namespace Casolet.Serialization;

/// <summary>Parses the JSON that this library writes. Other JSON isn't fully supported.</summary>
public sealed class JsonParser(string json)
{
    int index;

    public int Length => json.Length;

    public char CurrenChar => index < json.Length ? json[index] : '\0';

    /// <summary>Skips white space and escape sequences: if this JSON was inside a JSON string, its line breaks are still written as "\n".</summary>
    public void SkipWhitespace()
    {
        while (char.IsWhiteSpace(CurrenChar))
            index++;
        while (CurrenChar == '\\')
            index = Math.Min(index + 2, json.Length);
    }

    public void Expect(char ch)
    {
        ExpectStart(ch);
        SkipWhitespace();
    }

    public bool SkipChar(char ch)
    {
        if (CurrenChar != ch)
            return false;
        index++;
        return true;
    }

    public bool TryReadLiteral(string literal)
    {
        if (!json.AsSpan(index).StartsWith(literal))
            return false;
        index += literal.Length;
        return true;
    }

    public bool CheckIsNull() => TryReadLiteral("null") || TryReadLiteral("Null");

    /// <summary>Reads a string in quotation marks. Unescapes only quotation marks.</summary>
    public string ReadString()
    {
        ExpectStart('"');
        var text = ReadToStringEnd();
        Expect('"');
        return text.Replace("\\\"", "\"");
    }

    public string ReadToStringEnd()
    {
        var start = index;
        while (index < json.Length && json[index] != '"')
            index += json[index] == '\\' ? 2 : 1;
        index = Math.Min(index, json.Length);
        return json[start..index];
    }

    public string ReadToObjectEnd() => ReadToClosingBracket('{', '}');

    public string ReadToCollectionEnd() => ReadToClosingBracket('[', ']');

    /// <summary>Reads the characters of a number, including signs, decimal point and exponent.</summary>
    public string ReadToNumberEnd()
    {
        var start = index;
        while (char.IsAsciiDigit(CurrenChar) || CurrenChar is '-' or '+' or '.' or 'E' or 'e')
            index++;
        return json[start..index];
    }

    /// <summary>Skips a value of any type.</summary>
    public void SkipMissingObject()
    {
        switch (CurrenChar)
        {
            case '"':
                ReadString();
                break;
            case '[':
                index++;
                ReadToCollectionEnd();
                Expect(']');
                break;
            case '{':
                index++;
                ReadToObjectEnd();
                Expect('}');
                break;
            case '$':
                index++;
                ReadToNumberEnd();
                break;
            default:
                if (!CheckIsNull())
                    ReadToNumberEnd();
                break;
        }
    }

    // Reads to the closing bracket. Brackets inside strings don't count.
    string ReadToClosingBracket(char open, char close)
    {
        var start = index;
        for (var depth = 0; index < json.Length; index++)
        {
            var ch = json[index];
            if (ch == '"')
            {
                index++;
                ReadToStringEnd();
            }
            else if (ch == open)
                depth++;
            else if (ch == close && depth-- == 0)
                break;
        }
        index = Math.Min(index, json.Length);
        return json[start..index];
    }

    // Expects a character, but doesn't skip the spaces after it: they may belong to a string.
    void ExpectStart(char ch)
    {
        SkipWhitespace();
        if (!SkipChar(ch))
            throw new FormatException($"Expected '{ch}' at position {index}");
    }
}
