using System.Globalization;
using Casolet.Engine;

namespace Casolet.Serialization;

/// <summary>Writes and reads numbers, booleans and enums. Binary data contains enums as 32-bit integers.</summary>
sealed class SimpleTypeDescriptor<T> : BinaryTypeDescriptor<T>
{
    public override void Write(T value, SerializeContext context) => BinaryExtensions.Write(context.bw, value!);

    public override T Read(SerializeContext context) => (T)BinaryExtensions.Read(context.br, typeof(T));

    public override void WriteJson(T value, SerializeContext context)
    {
        var text = context.tw;
        if (value is bool yes)
            text.AppendQuoted(yes ? "true" : "false");
        else if (value is char or Enum)
            text.AppendQuoted(value.ToString()!);
        else
            text.Append(Convert.ToString(value, CultureInfo.InvariantCulture)!);
    }

    public override T ReadJson(SerializeContext context)
    {
        var parser = context.tr;
        parser.SkipWhitespace();
        if (parser.CurrenChar == '"')
        {
            var word = parser.ReadString();
            if (typeof(T).IsEnum)
                return (T)Enum.Parse(typeof(T), word);
            if (typeof(T) == typeof(bool) && bool.TryParse(word, out var yes))
                return (T)(object)yes;
            return Parse(word);
        }
        return Parse(parser.ReadToNumberEnd());
    }

    static T Parse(string number)
    {
        try
        {
            // If the number is too large for a byte, only its lowest 8 bits are used.
            return typeof(T) == typeof(byte)
                ? (T)(object)unchecked((byte)int.Parse(number, CultureInfo.InvariantCulture))
                : (T)Convert.ChangeType(number, typeof(T), CultureInfo.InvariantCulture);
        }
        catch (Exception problem) when (problem is FormatException or OverflowException or InvalidCastException)
        {
            Log.Error($"{number} => {typeof(T)} was not in a correct format\n{problem.Message}\n{problem.StackTrace}");
            throw;
        }
    }
}
