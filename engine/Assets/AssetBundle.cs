using System.IO.Hashing;
using System.IO.MemoryMappedFiles;
using System.Runtime.InteropServices;
using System.Text;

namespace Casolet.Engine;

/// <summary>
/// A file that contains many assets. It begins with the bundle's name and an index of paths, followed by the bytes of the assets.
/// The file is memory-mapped, so assets that are never loaded take no memory.
/// </summary>
public sealed unsafe class AssetBundle : Asset
{
    const uint Mark = 0x4C444E42; // "BNDL"

    readonly Dictionary<string, (long Start, int Length, string Path)> index = new(StringComparer.OrdinalIgnoreCase);
    readonly AssetCache cache = new();
    SafeBuffer? view;
    byte* bytes;

    AssetBundle() { }

    /// <summary>The paths of all assets, with their original capitalization. Lookups ignore case.</summary>
    public IEnumerable<string> Paths => index.Values.Select(static entry => entry.Path);

    /// <summary>Opens a bundle. Returns null if the file is missing or damaged, or doesn't match the checksum.</summary>
    public static AssetBundle? LoadFromFile(string path, uint crc)
    {
        var bundle = new AssetBundle();
        try
        {
            // The checksum is calculated from a stream. Reading the memory-mapped file instead would keep all of it in memory.
            if (CalculateChecksum(path) != crc)
                return null;
            var length = new FileInfo(path).Length;
            using var file = FileRetry.Do(() => MemoryMappedFile.CreateFromFile(path, FileMode.Open, null, 0, MemoryMappedFileAccess.Read));
            bundle.view = file.CreateViewAccessor(0, length, MemoryMappedFileAccess.Read).SafeMemoryMappedViewHandle;
            bundle.bytes = (byte*)bundle.view.DangerousGetHandle();
            if (bundle.ReadIndex(length))
                return bundle;
        }
        catch (Exception problem) when (problem is IOException or ArgumentException or UnauthorizedAccessException)
        {
        }
        bundle.Unload();
        return null;
    }

    public static uint CalculateChecksum(string path) => FileRetry.Do(() =>
    {
        using var stream = File.OpenRead(path);
        var crc = new Crc32();
        crc.Append(stream);
        return crc.GetCurrentHashAsUInt32();
    });

    /// <summary>Writes a bundle. The same assets in the same order produce identical files.</summary>
    public static void Write(Stream to, string name, IReadOnlyList<(string Path, byte[] Bytes)> assets)
    {
        using var writer = new BinaryWriter(to, Encoding.UTF8, leaveOpen: true);
        writer.Write(Mark);
        writer.Write(name);
        writer.Write(assets.Count);
        foreach (var (path, bytes) in assets)
        {
            writer.Write(path);
            writer.Write(bytes.Length);
        }
        foreach (var (_, bytes) in assets)
            writer.Write(bytes);
    }

    public bool Contains(string path) => Find(path) != null;

    public T? Load<T>(string path) where T : Asset => Load(typeof(T), path) as T;

    public Asset? Load(Type type, string path) => Find(path) is { } found ? cache.Get(found.Path, type, () => Read(found)) : null;

    /// <summary>Loads an asset and the assets inside it, such as an atlas and its sprites. Returns those of type <typeparamref name="T"/>.</summary>
    public IEnumerable<T> LoadSubAssets<T>(string path) where T : Asset
    {
        if (Load<Asset>(path) is not { } asset)
            return [];
        var parts = (asset as IAssetContainer)?.SubAssets.OfType<T>() ?? [];
        return asset is T own ? parts.Prepend(own) : parts;
    }

    /// <summary>Closes the file. Assets that are already loaded stay valid.</summary>
    public void Unload() => Destroy();

    protected override void Release()
    {
        // The garbage collector closes the file as soon as no loaded asset uses it.
        view = null;
        index.Clear();
    }

    (long Start, int Length, string Path)? Find(string path) => index.TryGetValue(path.Replace('\\', '/'), out var found) ? found : null;

    AssetFile? Read((long Start, int Length, string Path) entry) =>
        new(entry.Path, new MappedBytes(view!, bytes + entry.Start, entry.Length).Memory);

    bool ReadIndex(long length)
    {
        using var reader = new BinaryReader(new UnmanagedMemoryStream(bytes, length), Encoding.UTF8);
        if (reader.ReadUInt32() != Mark)
            return false;
        Name = reader.ReadString();
        var count = reader.ReadInt32();
        var entries = new (string Path, int Length)[count];
        for (var i = 0; i < count; i++)
            entries[i] = (reader.ReadString(), reader.ReadInt32());
        var start = reader.BaseStream.Position;
        foreach (var (path, size) in entries)
        {
            index[path] = (start, size, path);
            start += size;
        }
        return start == length;
    }
}
