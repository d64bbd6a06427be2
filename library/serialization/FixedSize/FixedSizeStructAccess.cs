using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Casolet.Serialization;

/// <summary>Accesses the bytes of a struct that contains a short text or list. The first four bytes are its length.</summary>
static class FixedSizeStructAccess
{
    public const int HeaderSize = 4;

    public static Span<byte> Bytes<T>(ref T block) where T : struct =>
        MemoryMarshal.CreateSpan(ref Unsafe.As<T, byte>(ref block), Unsafe.SizeOf<T>());

    public static Span<byte> Content<T>(ref T block) where T : struct => Bytes(ref block)[HeaderSize..];

    public static int HashWords(ReadOnlySpan<byte> bytes)
    {
        var hash = 2166136261;
        foreach (var word in MemoryMarshal.Cast<byte, ulong>(bytes))
            hash = hash * 16777619 ^ (uint)word;
        return (int)hash;
    }

    public static int HashBytes(ReadOnlySpan<byte> bytes)
    {
        var hash = 5381;
        foreach (var one in bytes)
            hash = hash * 33 ^ one;
        return hash;
    }
}
