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
        // Whoever stops the build leaves no half file.
        File.WriteAllBytes(path + ".part", bytes);
        File.Move(path + ".part", path, overwrite: true);
        return bytes;
    }

    public static string Digest(string text) => Digest(Encoding.UTF8.GetBytes(text));

    public static string Digest(ReadOnlySpan<byte> bytes) => Convert.ToHexStringLower(SHA256.HashData(bytes))[..24];
}
