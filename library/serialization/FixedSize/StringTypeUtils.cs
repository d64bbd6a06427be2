/*
 * Stores short texts directly in structs of fixed size, as a four-byte header with the length
 * followed by UTF-16 characters. ToSpanString picks the struct, and the other methods work on its
 * memory through FixedSizeStructAccess. The methods that fill a text check its size first and
 * throw if it is too long, so a rejected text leaves the target unchanged.
 */
using System.Diagnostics.CodeAnalysis;
using System.Runtime.InteropServices;

namespace Casolet.Serialization;

/// <summary>Implemented by structs that contain a short text.</summary>
public interface ISpanStringType : IBinarySerializable
{
    /// <summary>
    /// UnscopedRef allows a struct to return a reference into itself, through which the caller can
    /// change a character in place.
    /// </summary>
    [UnscopedRef]
    ref char this[int index] { get; }
    /// <summary>
    /// Store sets this to two bytes per character, without the header.
    /// </summary>
    int ByteLength { get; set; }
    /// <summary>
    /// Compared with sizes that include the four header bytes when bytes are loaded.
    /// </summary>
    int MaxByteLength { get; }
    int CharLength { get; }
    char[] ToChars();
    string Substring(int start, int length);
}

/// <summary>
/// The limits follow from the header and two bytes per character: String16 has room for (16 - 4) /
/// 2 = 6 characters, String4096 for 2046.
/// </summary>
public static class StringTypeUtils
{
    /// <summary>Copies the text to the smallest struct that has enough space for it.</summary>
    public static ISpanStringType ToSpanString(this string text) => text.Length switch
    {
        <= 6 => new String16(text),
        <= 14 => new String32(text),
        <= 30 => new String64(text),
        <= 62 => new String128(text),
        <= 126 => new String256(text),
        <= 254 => new String512(text),
        <= 510 => new String1024(text),
        <= 1022 => new String2048(text),
        <= 2046 => new String4096(text),
        _ => throw new InvalidOperationException($"{text.Length} > 2046  too long!\n{text} "),
    };

    /// <summary>Returns the characters of the text. Never reads beyond the struct, even if the length that it contains is too large.</summary>
    public static Span<char> AsCharSpan<T>(ref T text) where T : struct, ISpanStringType
    {
        var room = MemoryMarshal.Cast<byte, char>(FixedSizeStructAccess.Content(ref text));
        // If a String16 claims 20 characters, only 6 are returned, and a negative length gives an
        // empty span. The span refers to the struct's own memory, so writing to it changes the
        // text.
        return room[..Math.Clamp(text.CharLength, 0, room.Length)];
    }

    public static Span<byte> AsByteSpan<T>(ref T text) where T : struct, ISpanStringType => FixedSizeStructAccess.Bytes(ref text);

    /// <summary>
    /// Expects the header and the content, as returned by AsByteSpan. The copy starts at the
    /// header, so the length comes from the first four bytes of the array.
    /// </summary>
    public static void LoadFromBytes<T>(ref T text, byte[] bytes) where T : struct, ISpanStringType
    {
        if (bytes.Length > text.MaxByteLength)
            throw new InvalidOperationException($"{typeof(T).Name}: {text.MaxByteLength} < {bytes.Length}");
        text.ByteLength = bytes.Length;
        bytes.CopyTo(FixedSizeStructAccess.Bytes(ref text));
    }

    /// <summary>
    /// Expects only the characters, without a header, so the length is taken from the size of the
    /// array.
    /// </summary>
    public static void LoadFromContentBytes<T>(ref T text, byte[] bytes) where T : struct, ISpanStringType
    {
        if (bytes.Length + FixedSizeStructAccess.HeaderSize > text.MaxByteLength)
            throw new InvalidOperationException($"{typeof(T).Name}: {text.MaxByteLength} < {bytes.Length + FixedSizeStructAccess.HeaderSize}");
        text.ByteLength = bytes.Length;
        bytes.CopyTo(FixedSizeStructAccess.Content(ref text));
    }

    /// <summary>
    /// Throws instead of returning false. The limit is in bytes, so 6 characters need a maxLength
    /// of at least 12. T only supplies the name in the message.
    /// </summary>
    public static void TryMemoryCopy<T>(string text, char[] into, int maxLength) where T : struct, ISpanStringType
    {
        if (text.Length * 2 > maxLength)
            throw new InvalidOperationException($"{typeof(T).Name}: {text} {text.Length * 2} > {maxLength}  too long!");
        text.CopyTo(into);
    }

    internal static void Store<T>(ref T into, string text) where T : struct, ISpanStringType
    {
        var content = MemoryMarshal.Cast<byte, char>(FixedSizeStructAccess.Content(ref into));
        if (text.Length > content.Length)
            throw new InvalidOperationException($"{typeof(T).Name}: {text.Length} > {into.MaxByteLength / 2}  too long! \n{text}");
        // Removes what is left of a longer previous text. This also erases the header, so the
        // length must be set afterwards.
        FixedSizeStructAccess.Bytes(ref into).Clear();
        text.CopyTo(content);
        into.ByteLength = text.Length * 2;
    }
}
