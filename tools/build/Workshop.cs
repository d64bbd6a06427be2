using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;
using Casolet.Art;
using Casolet.Engine;

namespace Casolet.Build;

/// <summary>Keeps what was made, by what it was made from, so that each thing is made once.</summary>
/// <param name="kept">Lies in the repository, with what takes longest for its size.</param>
sealed class Workshop(string folder, string kept)
{
    // Parts of the interface, each modelled and lit; pictures of whole rooms; minutes of music.
    static readonly string[] worthKeeping = ["kit", "awards", "contest", "tune"];

    readonly ConcurrentBag<string> asked = [];
    readonly ConcurrentDictionary<string, bool> missed = [];
    int made;

    public int Made => made;

    /// <summary>Kinds that are worth keeping, and yet had to be made.</summary>
    public IEnumerable<string> Missed => missed.Keys.Order(StringComparer.Ordinal);

    /// <param name="recipe">All that decides about the result.</param>
    public byte[] Get(string kind, string recipe, Func<byte[]> make)
    {
        var name = $"{kind}-{Digest(recipe)}";
        var path = Path.Combine(folder, name);
        asked.Add(name);
        if (KeptFile.IsThere(path))
            return File.ReadAllBytes(path);
        if (KeptFile.IsThere(Path.Combine(kept, name)))
            return File.ReadAllBytes(Path.Combine(kept, name));
        var bytes = make();
        Interlocked.Increment(ref made);
        if (worthKeeping.Contains(kind))
            missed[kind] = true;
        Directory.CreateDirectory(folder);
        WholeFile.WriteSoon(path, bytes);
        return bytes;
    }

    /// <summary>Leaves in the repository exactly what this build has asked for and what is worth keeping.</summary>
    public void Keep()
    {
        Directory.CreateDirectory(kept);
        var names = asked.Where(static name => worthKeeping.Contains(name.Split('-')[0])).ToHashSet();
        foreach (var old in Directory.GetFiles(kept).Where(file => !names.Contains(Path.GetFileName(file))))
            FileStep.Do(() => File.Delete(old));
        foreach (var name in names.Where(name => File.Exists(Path.Combine(folder, name))))
            WholeFile.Copy(Path.Combine(folder, name), Path.Combine(kept, name));
    }

    /// <summary>The same for a text.</summary>
    public byte[] Get(string kind, string recipe, Func<string> write) => Get(kind, recipe, () => Encoding.UTF8.GetBytes(write()));

    /// <summary>The same for the two files of an atlas.</summary>
    public Product[] Keep(string kind, string recipe, string bundle, string path, Func<IEnumerable<AtlasSprite>> draw, bool isExact = false)
    {
        Product[]? made = null;
        Product[] Made() => made ??= Atlas.Pack(bundle, path, draw(), isExact);
        return
        [
            new(bundle, path + ".webp", Get(kind, $"{Atlas.Version} picture {path} {recipe}", () => Made()[0].Bytes)),
            new(bundle, path + ".dyn", Get(kind, $"sprites {path} {recipe}", () => Made()[1].Bytes)),
        ];
    }

    public static string Digest(string text) => Digest(Encoding.UTF8.GetBytes(text));

    public static string Digest(ReadOnlySpan<byte> bytes) => Convert.ToHexStringLower(SHA256.HashData(bytes))[..24];
}
