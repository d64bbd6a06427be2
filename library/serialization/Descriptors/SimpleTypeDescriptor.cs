using System.Globalization;
using System.Runtime.CompilerServices;
using Casolet.Engine;

namespace Casolet.Serialization;

/// <summary>Writes and reads numbers, booleans and enums. Binary data contains enums as 32-bit integers.</summary>
sealed class SimpleTypeDescriptor<T> : BinaryTypeDescriptor<T>
{
    public override void Write(T value, SerializeContext context)
    {
        if (typeof(T) == typeof(int))
            context.bw.WriteValue(Unsafe.As<T, int>(ref value));
        else
            Write(value, context.bw);
    }

    public override T Read(SerializeContext context) => Read(context.br);

    // The JIT compiler evaluates these type checks separately for each type, so only one branch remains at run time.
    public static void Write(T value, BinaryWriter writer)
    {
        if (typeof(T) == typeof(int))
            writer.Write(Unsafe.As<T, int>(ref value));
        else if (typeof(T) == typeof(float))
            writer.Write(Unsafe.As<T, float>(ref value));
        else if (typeof(T) == typeof(bool))
            writer.Write(Unsafe.As<T, bool>(ref value));
        else if (typeof(T) == typeof(long))
            writer.Write(Unsafe.As<T, long>(ref value));
        else if (typeof(T) == typeof(double))
            writer.Write(Unsafe.As<T, double>(ref value));
        else if (typeof(T) == typeof(short))
            writer.Write(Unsafe.As<T, short>(ref value));
        else if (typeof(T) == typeof(byte))
            writer.Write(Unsafe.As<T, byte>(ref value));
        else if (typeof(T).IsEnum)
            writer.Write(GetEnumNumber(value));
        else
            throw new NotSupportedException($"Not supported type: {typeof(T).FullName}");
    }

    public static T Read(BinaryReader reader)
    {
        if (typeof(T) == typeof(int))
            return As(reader.ReadInt32());
        if (typeof(T) == typeof(float))
            return As(reader.ReadSingle());
        if (typeof(T) == typeof(bool))
            return As(reader.ReadBoolean());
        if (typeof(T) == typeof(long))
            return As(reader.ReadInt64());
        if (typeof(T) == typeof(double))
            return As(reader.ReadDouble());
        if (typeof(T) == typeof(short))
            return As(reader.ReadInt16());
        if (typeof(T) == typeof(byte))
            return As(reader.ReadByte());
        if (typeof(T).IsEnum)
            return (T)Enum.ToObject(typeof(T), reader.ReadInt32());
        throw new NotSupportedException($"Not supported type: {typeof(T).Name}");
    }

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
                return As(yes);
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
                ? As(unchecked((byte)int.Parse(number, CultureInfo.InvariantCulture)))
                : (T)Convert.ChangeType(number, typeof(T), CultureInfo.InvariantCulture);
        }
        catch (Exception problem) when (problem is FormatException or OverflowException or InvalidCastException)
        {
            Log.Error($"{number} => {typeof(T)} was not in a correct format\n{problem.Message}\n{problem.StackTrace}");
            throw;
        }
    }

    static T As<TValue>(TValue value) => Unsafe.As<TValue, T>(ref value);

    static int GetEnumNumber(T value) => Type.GetTypeCode(typeof(T)) switch
    {
        TypeCode.Byte => Unsafe.As<T, byte>(ref value),
        TypeCode.SByte => Unsafe.As<T, sbyte>(ref value),
        TypeCode.Int16 => Unsafe.As<T, short>(ref value),
        TypeCode.UInt16 => Unsafe.As<T, ushort>(ref value),
        TypeCode.Int32 or TypeCode.UInt32 => Unsafe.As<T, int>(ref value),
        _ => (int)Unsafe.As<T, long>(ref value),
    };
}
