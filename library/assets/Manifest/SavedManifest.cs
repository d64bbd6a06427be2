using System.Security.Cryptography;
using System.Text;

namespace Casolet.Assets;

/// <summary>
/// Reads and writes the manifest on the player's disk and verifies it with a checksum file.
/// A single wrong bit could make the game request bundles that don't exist.
/// </summary>
static class SavedManifest
{
    public static byte[] Read(string path)
    {
        var bytes = File.ReadAllBytes(path);
        return ReadChecksums(path).Contains(Sum(bytes)) ? bytes : throw new FormatException($"{path} doesn't match its checksum");
    }

    public static void Write(string path, byte[] bytes)
    {
        var sum = Sum(bytes);
        var before = File.Exists(path) ? Sum(File.ReadAllBytes(path)) : "";
        var sums = ReadChecksums(path);
        if (before == sum && sums.Contains(sum))
            return;
        // Keep the old checksum, because the game may end before the new manifest is written.
        AtomicFile.Write(GetChecksumPath(path), Encoding.ASCII.GetBytes(sums.Contains(before) ? $"{sum}\n{before}" : sum));
        AtomicFile.Write(path, bytes);
    }

    static string GetChecksumPath(string path) => path + ".sums";

    static string[] ReadChecksums(string path) => File.Exists(GetChecksumPath(path)) ? File.ReadAllLines(GetChecksumPath(path)) : [];

    static string Sum(byte[] bytes) => Convert.ToHexString(SHA256.HashData(bytes));
}
