using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Casolet.Serialization;

/// <summary>Implemented by structs that contain a short list of values.</summary>
public interface IFixedArray<T> : IBinarySerializable where T : unmanaged
{
    [UnscopedRef]
    ref T this[int index] { get; }
    int Length { get; set; }
    int ByteSize { get; }
    [UnscopedRef]
    Span<T> ToSpan();
    T[] ToArray();
}

public static class FixedArrayUtils
{
    const int MaxBytes = 4096 - FixedSizeStructAccess.HeaderSize;

    /// <summary>Copies the values to the smallest struct that has enough space for them.</summary>
    public static IFixedArray<T> ToFixedArray<T>(this T[] values) where T : unmanaged => (values.Length * Unsafe.SizeOf<T>()) switch
    {
        <= 12 => new Array16<T>(values),
        <= 28 => new Array32<T>(values),
        <= 60 => new Array64<T>(values),
        <= 124 => new Array128<T>(values),
        <= 252 => new Array256<T>(values),
        <= 508 => new Array512<T>(values),
        <= 1020 => new Array1024<T>(values),
        <= 2044 => new Array2048<T>(values),
        <= MaxBytes => new Array4096<T>(values),
        _ => throw new InvalidOperationException(
            $"Array size is too large! Max length for type {typeof(T).Name}[] is {MaxBytes / Unsafe.SizeOf<T>()}"),
    };

    public static int GetMaxArrayLength<TArray, T>(ref TArray array) where TArray : struct, IFixedArray<T> where T : unmanaged =>
        (array.ByteSize - FixedSizeStructAccess.HeaderSize) / Unsafe.SizeOf<T>();

    /// <summary>Returns all bytes of the struct: the length, the elements and the unused space.</summary>
    public static Span<byte> AsByteSpan<TArray, T>(ref TArray array) where TArray : struct, IFixedArray<T> where T : unmanaged =>
        FixedSizeStructAccess.Bytes(ref array);

    /// <summary>Overwrites the array with raw bytes, which contain its length and then its elements.</summary>
    public static void ReadFromBytes<TArray, T>(ref TArray array, byte[]? bytes) where TArray : struct, IFixedArray<T> where T : unmanaged =>
        bytes.CopyTo(FixedSizeStructAccess.Bytes(ref array));

    /// <summary>Copies the values to the span. Throws if the span is too short.</summary>
    /// <param name="fixedArrayType">Type that is named in the error message.</param>
    public static void ReadArrayData<T>(T[] values, Span<T> elements, Type fixedArrayType) where T : unmanaged
    {
        if (values.Length > elements.Length)
            throw CreateTooLongException(fixedArrayType);
        values.CopyTo(elements);
    }

    /// <summary>Copies the values to the start of the array. The length of the array stays the same.</summary>
    public static void ReadArrayData<TArray, T>(ref TArray array, T[] values) where TArray : struct, IFixedArray<T> where T : unmanaged
    {
        if (values.Length > GetMaxArrayLength<TArray, T>(ref array))
            throw CreateTooLongException(typeof(TArray));
        values.CopyTo(AsSpan<TArray, T>(ref array));
    }

    internal static void Store<TArray, T>(ref TArray array, T[] values) where TArray : struct, IFixedArray<T> where T : unmanaged
    {
        FixedSizeStructAccess.Bytes(ref array).Clear();
        array.Length = values.Length;
        ReadArrayData(values, Room<TArray, T>(ref array), typeof(TArray));
    }

    internal static Span<T> AsSpan<TArray, T>(ref TArray array) where TArray : struct, IFixedArray<T> where T : unmanaged =>
        Room<TArray, T>(ref array)[..array.Length];

    static InvalidOperationException CreateTooLongException(Type type) => new($"Length of array is out of the capacity of type {type.Name}!");

    static Span<T> Room<TArray, T>(ref TArray array) where TArray : struct, IFixedArray<T> where T : unmanaged =>
        MemoryMarshal.Cast<byte, T>(FixedSizeStructAccess.Content(ref array));
}
