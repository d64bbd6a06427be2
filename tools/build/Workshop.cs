using System.Security.Cryptography;
using System.Text;

namespace Casolet.Build;

/// <summary>Keeps what was made, by what it was made from, so that each thing is made once.</summary>
sealed class Workshop(string folder)
{
    int made;

    public int Made => made;

    /// <param name="recipe">All that decides about the result.</param>
    public byte[] Get(string kind, string recipe, Func<byte[]> make)
    {
        var path = Path.Combine(folder, $"{kind}-{Digest(recipe)}");
        if (File.Exists(path))
            return File.ReadAllBytes(path);
        var bytes = make();
        Interlocked.Increment(ref made);
        Directory.CreateDirectory(folder);
        WriteWhole(path, bytes);
        return bytes;
    }

    /// <summary>Whoever stops the build leaves no half file.</summary>
    public static void WriteWhole(string path, ReadOnlySpan<byte> bytes)
    {
        File.WriteAllBytes(path + ".part", bytes);
        File.Move(path + ".part", path, overwrite: true);
    }

    /// <summary>The same for the two files of an atlas.</summary>
    public Product[] Keep(string kind, string recipe, string bundle, string path, Func<string, Product[]> make)
    {
        Product[]? made = null;
        return
        [
            new(bundle, path + ".webp", Get(kind, $"picture {path} {recipe}", () => (made ??= make(path))[0].Bytes)),
            new(bundle, path + ".dyn", Get(kind, $"sprites {path} {recipe}", () => (made ??= make(path))[1].Bytes)),
        ];
    }

    public static string Digest(string text) => Digest(Encoding.UTF8.GetBytes(text));

    public static string Digest(ReadOnlySpan<byte> bytes) => Convert.ToHexStringLower(SHA256.HashData(bytes))[..24];
}
