/*
 * Converts single values of the type given to the constructor. The binary methods delegate to
 * BinaryExtensions, while the JSON methods choose between quoted words and bare numbers. ReadJson
 * decides by the first character and passes whatever is neither an enum nor a boolean to Parse.
 */
using System.Globalization;

namespace Casolet.Serialization;

/// <summary>Writes and reads numbers, booleans and enums. Binary data contains enums as 32-bit integers.</summary>
sealed class SimpleTypeDescriptor(Type type) : BinaryTypeDescriptor
{
    public override void Write(object? value, SerializeContext context) => BinaryExtensions.Write(context.bw, value!);

    public override object Read(SerializeContext context) => BinaryExtensions.Read(context.br, type);

    public override void WriteJson(object? value, SerializeContext context)
    {
        var text = context.tw;
        // Booleans, characters and enums are quoted, because ReadToNumberEnd would stop at their
        // letters.
        if (value is bool yes)
            text.AppendQuoted(yes ? "true" : "false");
        else if (value is char or Enum)
            text.AppendQuoted(value.ToString()!);
        else
            text.Append(Convert.ToString(value, CultureInfo.InvariantCulture)!);
    }

    public override object ReadJson(SerializeContext context)
    {
        var parser = context.tr;
        parser.SkipWhitespace();
        if (parser.CurrenChar == '"')
        {
            var word = parser.ReadString();
            // Enum.Parse is case-sensitive and throws an ArgumentException for an unknown name,
            // which isn't logged here.
            if (type.IsEnum)
                return Enum.Parse(type, word);
            if (type == typeof(bool) && bool.TryParse(word, out var yes))
                return yes;
            // Reached by characters and by numbers in quotation marks.
            return Parse(word);
        }
        return Parse(parser.ReadToNumberEnd());
    }

    object Parse(string number)
    {
        // For a byte, "300" becomes 44, which is 300 - 256. Other numeric types throw an
        // OverflowException if the number is out of range.
        try
        {
            // If the number is too large for a byte, only its lowest 8 bits are used.
            return type == typeof(byte)
                ? unchecked((byte)int.Parse(number, CultureInfo.InvariantCulture))
                : Convert.ChangeType(number, type, CultureInfo.InvariantCulture);
        }
        catch (Exception problem) when (problem is FormatException or OverflowException or InvalidCastException)
        {
            Log.Error($"{number} => {type} was not in a correct format\n{problem.Message}\n{problem.StackTrace}");
            // Rethrown after logging, so the caller still has to handle the failure.
            throw;
        }
    }
}
