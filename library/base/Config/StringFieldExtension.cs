using System.Text.RegularExpressions;

namespace Casolet.Config;

/// <summary>A table's cell in one language.</summary>
/// <param name="offset">The length of the stored text in bytes.</param>
public record struct LanguageField(string language, long offset, string value)
{
    public static implicit operator string(LanguageField field) => field.value;
}

/// <summary>A text in one language: the language's name, the length of the text field in bytes, the text.</summary>
public static class StringFieldExtension
{
    /// <summary>Escapes in the text, such as \n, become the characters they stand for.</summary>
    public static void WriteLanguageField(this BinaryWriter writer, string language, string? content)
    {
        using var field = new MemoryStream();
        new BinaryWriter(field).Write(Regex.Unescape(content ?? ""));
        writer.Write(language);
        writer.Write(field.Length);
        writer.Write(field.ToArray());
    }

    /// <summary>The text if its language is the wanted one, or if "all" are wanted; else null, and the text is stepped over.</summary>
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
