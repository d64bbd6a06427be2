using System.Buffers.Binary;
using SharpCompress.Compressors.LZMA;

namespace Casolet.Base;

// Format of LZMA files: 5 bytes of properties, 8 bytes with the uncompressed length, then the compressed data.
public static partial class CryptUtils
{
    const int LzmaDictionaryByteCount = 1 << 22;
    const int LzmaPropertiesByteCount = 5;

    public static void CompressFileLZMA(string inFile, string outFile) => ConvertFile(inFile, outFile, static (input, output) =>
    {
        using var stream = LzmaStream.Create(new LzmaEncoderProperties(eos: false, LzmaDictionaryByteCount), false, output);
        output.Write(stream.Properties);
        output.Write(BitConverter.GetBytes(input.Length));
        input.CopyTo(stream);
    });

    public static void DecompressFileLZMA(string inFile, string outFile) => ConvertFile(inFile, outFile, static (input, output) =>
    {
        var head = new byte[LzmaPropertiesByteCount + 8];
        input.ReadExactly(head);
        var length = BinaryPrimitives.ReadInt64LittleEndian(head.AsSpan(LzmaPropertiesByteCount));
        // LzmaStream can't read the compressed data of an empty file.
        if (length == 0 && input.Length == head.Length + 5)
            return;
        using var stream = LzmaStream.Create(head[..LzmaPropertiesByteCount], input, input.Length - head.Length, length);
        stream.CopyTo(output);
    });

    public static bool IsLZMACompressFile(string filePath)
    {
        using var file = File.OpenRead(filePath);
        Span<byte> head = stackalloc byte[4];
        return file.ReadAtLeast(head, head.Length, throwOnEndOfStream: false) == head.Length
            && head.SequenceEqual((ReadOnlySpan<byte>)[0x5D, 0, 0, 0x40]);
    }

    /// <summary>
    /// Compresses a file on a background thread. The callback receives <paramref name="key"/>, which identifies the job.
    /// The callback also runs after an error, but then there is no output file.
    /// </summary>
    public static void CompressFileLZMAAsyn(string inFile, string outFile, string key, Action<string>? onFinished) =>
        RunFileJob(() => CompressFileLZMA(inFile, outFile), key, onFinished);

    public static void DecompressFileLZMAAsyn(string inFile, string outFile, string key, Action<string>? onFinished) =>
        RunFileJob(() => DecompressFileLZMA(inFile, outFile), key, onFinished);

    static void RunFileJob(Action job, string key, Action<string>? onFinished) => BackgroundJob.Run(() =>
    {
        job();
        return key;
    }, _ => onFinished?.Invoke(key));

    static void ConvertFile(string inFile, string outFile, Action<Stream, Stream> work)
    {
        using var input = File.OpenRead(inFile);
        using var output = File.Create(outFile);
        try
        {
            work(input, output);
        }
        catch
        {
            // Delete the incomplete output file. If File.Create fails, this line isn't reached, so an existing file stays untouched.
            output.Dispose();
            File.Delete(outFile);
            throw;
        }
    }
}
