namespace Casolet.Serialization;

/// <summary>Parses the JSON that this library writes. Other JSON isn't fully supported.</summary>
public sealed class JsonParser(string json)
{
    int index;

    public char CurrenChar => index < json.Length ? json[index] : '\0';

    /// <summary>Skips white space, including escaped line breaks ("\n"), which remain if the JSON was embedded in another JSON string.</summary>
    public void SkipWhitespace()
    {
        while (char.IsWhiteSpace(CurrenChar))
            index++;
        while (CurrenChar == '\\')
            index = Math.Min(index + 2, json.Length);
    }

    public void Expect(char ch)
    {
        ExpectCharOnly(ch);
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

    /// <summary>Reads a string and replaces \" with a quotation mark. Other escape sequences, such as \n, stay unchanged.</summary>
    public string ReadString()
    {
        ExpectCharOnly('"');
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

    /// <summary>Reads the items of a list or an object, which are separated by commas.</summary>
    internal void ReadSequence(char open, char close, Action readItem)
    {
        Expect(open);
        while (true)
        {
            SkipWhitespace();
            if (SkipChar(close))
                return;
            readItem();
            if (SkipChar(','))
                continue;
            Expect(close);
            return;
        }
    }

    /// <summary>Skips the value of an unknown field.</summary>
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

    // Returns the text up to the closing bracket. Ignores brackets inside strings.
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

    // Skips the expected character, but not the spaces after it, because they may belong to a string.
    void ExpectCharOnly(char ch)
    {
        SkipWhitespace();
        if (!SkipChar(ch))
            throw new FormatException($"Expected '{ch}' at position {index}");
    }
}
