using System.Security.Cryptography;
using System.Text;
using Casolet.Engine;

namespace Casolet.Assets;

/// <summary>
/// A manifest on the player's disk, with its checksum beside it:
/// one wrong bit in it would send the game looking for bundles that nobody has.
/// </summary>
static class SavedManifest
{
    public static byte[] Read(string path)
    {
        var bytes = File.ReadAllBytes(path);
        return ReadSums(path).Contains(Sum(bytes)) ? bytes : throw new FormatException($"{path} isn't what was written there");
    }

    public static void Write(string path, byte[] bytes)
    {
        var sum = Sum(bytes);
        var before = File.Exists(path) ? Sum(File.ReadAllBytes(path)) : "";
        var sums = ReadSums(path);
        if (before == sum && sums.Contains(sum))
            return;
        // Whenever the program ends, what is there has its checksum, be it the old one or the new one.
        WholeFile.Write(SumsOf(path), Encoding.ASCII.GetBytes(sums.Contains(before) ? $"{sum}\n{before}" : sum));
        WholeFile.Write(path, bytes);
    }

    static string SumsOf(string path) => path + ".sums";

    static string[] ReadSums(string path) => File.Exists(SumsOf(path)) ? File.ReadAllLines(SumsOf(path)) : [];

    static string Sum(byte[] bytes) => Convert.ToHexString(SHA256.HashData(bytes));
}
