using System.Security.Cryptography;
using System.Text;

namespace Casolet.State;

/// <summary>Maintains a copy and checksums of each save file, to detect and replace damaged files.</summary>
static class SaveFileBackups
{
    const string Folder = "spare", ChecksumsFileName = "checksums";

    /// <summary>Writes the checksums of files that are about to be saved. Must be called before any file is replaced.</summary>
    /// <param name="folder">The save folder.</param>
    public static void Expect(string folder, List<(string Name, byte[] Bytes)> items)
    {
        var spares = Path.Combine(folder, Folder);
        try
        {
            Directory.CreateDirectory(spares);
            var all = ReadChecksums(folder);
            foreach (var (name, bytes) in items)
            {
                var path = Path.Combine(folder, name);
                string[] present = [GetChecksum(path), GetChecksum(path + ".bak"), GetChecksum(GetSpareCopyPath(path))];
                all[name] = [Sum(bytes), .. all.GetValueOrDefault(name, []).Intersect(present).Except([Sum(bytes)])];
            }
            var list = string.Join('\n', all.Select(static line => $"{line.Key} {string.Join(' ', line.Value)}"));
            AtomicFile.Write(Path.Combine(spares, ChecksumsFileName), Encoding.UTF8.GetBytes(list));
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            // Rename the folder with the old checksums. Otherwise, new saves would look damaged.
            SaveQuarantine.Move(spares);
            if (Path.Exists(spares))
                throw;
        }
    }

    /// <summary>Writes the spare copy of a file. Must be called after the file itself was saved.</summary>
    public static void Keep(string path, byte[] bytes)
    {
        var spare = GetSpareCopyPath(path);
        Directory.CreateDirectory(Path.GetDirectoryName(spare)!);
        AtomicFile.WriteWithoutFlush(spare, bytes);
    }

    /// <summary>Creates missing spare copies of save files, and their checksums, for example after the player has deleted them.</summary>
    public static void Complete(string folder)
    {
        var alone = Directory.GetFiles(folder, "*.dat")
            .Where(static path => !File.Exists(GetSpareCopyPath(path)))
            .Select(static path => (Name: Path.GetFileName(path), Bytes: File.ReadAllBytes(path))).ToList();
        if (alone.Count == 0)
            return;
        Expect(folder, alone);
        alone.ForEach(save => Keep(Path.Combine(folder, save.Name), save.Bytes));
    }

    /// <summary>Returns the contents of a save file and of its spare copy, in the order in which they should be tried.</summary>
    /// <exception cref="IOException">One of the files can't be read, and the other one is missing, damaged or older.</exception>
    public static IEnumerable<(byte[] Bytes, bool IsSpareCopy)> Read(string path)
    {
        var bytes = TryRead(path);
        if (bytes != null && Fits(path, Sum(bytes)))
            yield return (bytes, false);
        var copy = TryRead(GetSpareCopyPath(path));
        if (copy != null && Fits(path, Sum(copy), isNewest: bytes == null))
            yield return (copy, true);
        if (bytes == null || copy == null && File.Exists(GetSpareCopyPath(path)))
            throw new IOException($"{path} or its spare copy can't be read");
        // If both checksums are wrong, another version of the game has probably saved the files.
        yield return (bytes, false);
        if (copy != null)
            yield return (copy, true);
    }

    internal static bool Fits(string path, string sum, bool isNewest = false) =>
        ReadChecksums(Path.GetDirectoryName(path)!).TryGetValue(Path.GetFileName(path), out var sums)
            && (isNewest ? sums.FirstOrDefault() == sum : sums.Contains(sum));

    // Each line is a file name, followed by the checksums of its new and its old content.
    static Dictionary<string, string[]> ReadChecksums(string folder) =>
        Encoding.UTF8.GetString(TryRead(Path.Combine(folder, Folder, ChecksumsFileName)) ?? []).Split('\n', StringSplitOptions.RemoveEmptyEntries)
                .Select(static line => line.Split(' ')).DistinctBy(static words => words[0])
                .ToDictionary(static words => words[0], static words => words[1..]);

    internal static string GetChecksum(string path) => TryRead(path) is { } bytes ? Sum(bytes) : "none";

    static string Sum(byte[] bytes) => Convert.ToHexString(SHA256.HashData(bytes));

    static byte[]? TryRead(string path)
    {
        try
        {
            return File.Exists(path) ? FileRetry.Do(() => File.ReadAllBytes(path)) : null;
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{path} can't be read: {problem.Message}");
            return null;
        }
    }

    internal static string GetSpareCopyPath(string path) => Path.Combine(Path.GetDirectoryName(path)!, Folder, Path.GetFileName(path));
}
