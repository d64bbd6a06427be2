using System.Text.RegularExpressions;

namespace Casolet.Config;

/// <summary>The text of a table cell in one language.</summary>
/// <param name="offset">Length of the stored text in bytes, despite the name.</param>
public record struct LanguageField(string language, long offset, string value)
{
    public static implicit operator string(LanguageField field) => field.value;
}

/// <summary>Reads and writes texts together with the name of their language.</summary>
public static class StringFieldExtension
{
    /// <summary>Writes a text. Replaces escape sequences such as \n with the characters that they stand for.</summary>
    public static void WriteLanguageField(this BinaryWriter writer, string language, string? content)
    {
        using var field = new MemoryStream();
        new BinaryWriter(field).Write(Regex.Unescape(content ?? ""));
        writer.Write(language);
        writer.Write(field.Length);
        writer.Write(field.ToArray());
    }

    /// <summary>Returns the text if it is in the given language, or if that is "all". Otherwise, skips the text and returns null.</summary>
    public static string? ReadLanguageField(this BinaryReader reader, string language)
    {
        var isWanted = reader.ReadString() == language || language == "all";
        var length = reader.ReadInt64();
        if (isWanted)
            return reader.ReadString();
        var stream = reader.BaseStream;
        if (length >= 0 && length <= stream.Length - stream.Position)
            stream.Position += length;
        return null;
    }
}
