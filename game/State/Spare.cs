using System.Security.Cryptography;
using System.Text;
using Casolet.Engine;

namespace Casolet.State;

/// <summary>
/// What was saved last, a second time, for a file that has been damaged since, and the checksums that tell. The folder is only looked
/// into for files that are there: whoever deletes a save means it.
/// </summary>
/// <remarks>
/// The checksums are written before a save moves anything, and for each of its files they then hold both what it is to become and what
/// it is. So whenever the program ends, and whether the next start finishes the save or takes it back, every file has its own. What other
/// programs save has none, and neither has its copy: it is believed.
/// </remarks>
static class Spare
{
    const string Folder = "spare", Checksums = "checksums";

    /// <summary>Before a save moves anything.</summary>
    /// <param name="folder">Where the files of the save lie.</param>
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
                string[] present = [SumOf(path), SumOf(path + ".bak"), SumOf(PathOf(path))];
                all[name] = [Sum(bytes), .. all.GetValueOrDefault(name, []).Intersect(present).Except([Sum(bytes)])];
            }
            var list = string.Join('\n', all.Select(static line => $"{line.Key} {string.Join(' ', line.Value)}"));
            WholeFile.Write(Path.Combine(spares, Checksums), Encoding.UTF8.GetBytes(list));
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            // The old ones would call damaged what is saved now. Where even they can't be put aside, nothing can be saved.
            SetAside.Move(spares);
            if (Path.Exists(spares))
                throw;
        }
    }

    /// <summary>After the save.</summary>
    public static void Keep(string path, byte[] bytes)
    {
        var spare = PathOf(path);
        Directory.CreateDirectory(Path.GetDirectoryName(spare)!);
        WholeFile.WriteSoon(spare, bytes);
    }

    /// <summary>Copies what has no copy, because the player has deleted them.</summary>
    public static void Complete(string folder)
    {
        var alone = Directory.GetFiles(folder, "*.dat")
            .Where(static path => !File.Exists(PathOf(path)))
            .Select(static path => (Name: Path.GetFileName(path), Bytes: File.ReadAllBytes(path))).ToList();
        if (alone.Count == 0)
            return;
        Expect(folder, alone);
        alone.ForEach(save => Keep(Path.Combine(folder, save.Name), save.Bytes));
    }

    /// <summary>What lies in a save's file. Throws if that isn't what was saved there, while the spare copy is.</summary>
    public static byte[] Read(string path)
    {
        var bytes = File.ReadAllBytes(path);
        return Fits(path, Sum(bytes)) || !Fits(path, SumOf(PathOf(path))) ? bytes : throw new InvalidDataException("it isn't what was saved there");
    }

    internal static bool Fits(string path, string sum) =>
        ReadChecksums(Path.GetDirectoryName(path)!).TryGetValue(Path.GetFileName(path), out var sums) && sums.Contains(sum);

    /// <summary>Puts a file aside that can't be read, and reads the spare one if that is better.</summary>
    public static bool Use(string path, Action<byte[]> read)
    {
        var wasThere = File.Exists(path);
        SetAside.Move(path);
        if (!wasThere || !File.Exists(PathOf(path)))
            return false;
        try
        {
            read(File.ReadAllBytes(PathOf(path)));
            return true;
        }
        catch (Exception problem)
        {
            Log.Error($"The spare {Path.GetFileName(path)} can't be read either: {problem.Message}");
            return false;
        }
    }

    // A line holds a file's name and its checksums: what belongs to another file doesn't fit.
    static Dictionary<string, string[]> ReadChecksums(string folder) =>
        Encoding.UTF8.GetString(TryRead(Path.Combine(folder, Folder, Checksums)) ?? []).Split('\n', StringSplitOptions.RemoveEmptyEntries)
                .Select(static line => line.Split(' ')).DistinctBy(static words => words[0])
                .ToDictionary(static words => words[0], static words => words[1..]);

    internal static string SumOf(string path) => TryRead(path) is { } bytes ? Sum(bytes) : "none";

    static string Sum(byte[] bytes) => Convert.ToHexString(SHA256.HashData(bytes));

    static byte[]? TryRead(string path)
    {
        try
        {
            return File.Exists(path) ? File.ReadAllBytes(path) : null;
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{path} can't be read: {problem.Message}");
            return null;
        }
    }

    static string PathOf(string path) => Path.Combine(Path.GetDirectoryName(path)!, Folder, Path.GetFileName(path));
}
