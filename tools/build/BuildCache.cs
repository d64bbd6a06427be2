using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;
using Casolet.Art;
using Casolet.Engine;

namespace Casolet.Build;

/// <summary>Stores the results of build steps. A step only runs again if something has changed that determines its result.</summary>
/// <param name="kept">A folder in the repository, for small results that take long to create.</param>
sealed class BuildCache(string folder, string kept)
{
    // Results of these build steps take long to create, so they are stored in the repository.
    static readonly string[] resultKindsInRepository = ["kit", "awards", "contest", "tune"];

    readonly ConcurrentBag<string> requested = [];
    readonly ConcurrentDictionary<string, bool> missingResultKinds = [];
    int createdCount;

    public int CreatedCount => createdCount;

    /// <summary>The kinds of build results, such as music, that were missing in the repository and had to be created.</summary>
    public IEnumerable<string> MissingResultKinds => missingResultKinds.Keys.Order(StringComparer.Ordinal);

    /// <summary>Returns the stored result of a build step, or runs the step.</summary>
    /// <param name="recipe">A text with everything that determines the result.</param>
    public byte[] Get(string kind, string recipe, Func<byte[]> make)
    {
        var name = $"{kind}-{Digest(recipe)}";
        var path = Path.Combine(folder, name);
        requested.Add(name);
        if (StoredFileCheck.IsUsable(path))
            return File.ReadAllBytes(path);
        if (StoredFileCheck.IsUsable(Path.Combine(kept, name)))
            return File.ReadAllBytes(Path.Combine(kept, name));
        var bytes = make();
        Interlocked.Increment(ref createdCount);
        if (resultKindsInRepository.Contains(kind))
            missingResultKinds[kind] = true;
        Directory.CreateDirectory(folder);
        AtomicFile.WriteWithoutFlush(path, bytes);
        return bytes;
    }

    /// <summary>Saves the results of slow build steps in the repository, and deletes those that this build didn't need.</summary>
    public void Keep()
    {
        Directory.CreateDirectory(kept);
        var names = requested.Where(static name => resultKindsInRepository.Contains(name.Split('-')[0])).ToHashSet();
        foreach (var old in Directory.GetFiles(kept).Where(file => !names.Contains(Path.GetFileName(file))))
            FileRetry.Do(() => File.Delete(old));
        foreach (var name in names.Where(name => File.Exists(Path.Combine(folder, name))))
            AtomicFile.Copy(Path.Combine(folder, name), Path.Combine(kept, name));
    }

    /// <summary>Returns the stored result of a build step that creates a text, or runs the step.</summary>
    public byte[] Get(string kind, string recipe, Func<string> write) => Get(kind, recipe, () => Encoding.UTF8.GetBytes(write()));

    /// <summary>Returns a texture with several sprites from the cache, or creates it.</summary>
    /// <param name="recipe">A text that must change whenever the sprites change.</param>
    public BuiltFile[] GetAtlas(string kind, string recipe, string bundle, string path, Func<IEnumerable<AtlasSprite>> draw, bool isExact = false)
    {
        BuiltFile[]? made = null;
        BuiltFile[] Made() => made ??= Atlas.Pack(bundle, path, draw(), isExact);
        return
        [
            new(bundle, path + ".webp", Get(kind, $"{Atlas.Version} picture {path} {recipe}{(isExact ? " exact" : "")}", () => Made()[0].Bytes)),
            new(bundle, path + ".dyn", Get(kind, $"{Atlas.Version} sprites {path} {recipe}", () => Made()[1].Bytes)),
        ];
    }

    public static string Digest(string text) => Digest(Encoding.UTF8.GetBytes(text));

    public static string Digest(ReadOnlySpan<byte> bytes) => Convert.ToHexStringLower(SHA256.HashData(bytes))[..24];
}
