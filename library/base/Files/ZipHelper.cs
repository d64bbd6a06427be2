using System.IO.Compression;
using System.IO.Hashing;

namespace Casolet.Base;

/// <summary>Creates and unpacks ZIP archives. Never unpacks files outside the destination folder.</summary>
public static class ZipHelper
{
    public static void CreateZip(string sourceFilePath, string destinationZipFilePath) =>
        CreateZip(sourceFilePath, File.Create(destinationZipFilePath));

    /// <summary>Packs a folder and closes the stream.</summary>
    public static void CreateZip(string sourceFilePath, Stream stream)
    {
        using var archive = new ZipArchive(stream, ZipArchiveMode.Create);
        AddFolder(archive, sourceFilePath, sourceFilePath);
    }

    /// <summary>Writes a ZIP file with the contents of the given streams, and then closes all streams.</summary>
    /// <param name="path">Folder path to remove from the start of the file names.</param>
    public static void CreateZip(string path, IEnumerable<(string Name, Stream Content)> memoryFiles, Stream stream)
    {
        using var archive = new ZipArchive(stream, ZipArchiveMode.Create);
        foreach (var (name, content) in memoryFiles)
            using (content)
                Add(archive, GetEntryName(name, path), content);
    }

    public static void CreateZip(IEnumerable<string> files, string parentPath, string dest)
    {
        using var archive = new ZipArchive(File.Create(dest), ZipArchiveMode.Create);
        foreach (var path in files)
            if (Directory.Exists(path))
                AddFolder(archive, path, parentPath);
            else
                AddFile(archive, path, parentPath);
    }

    public static void UnzipFile(string srcDirPath, string destDirPath) => UnzipStream(File.OpenRead(srcDirPath), destDirPath);

    /// <summary>Unpacks an archive and closes the stream. Writes nothing if a file is damaged or would be outside the destination folder.</summary>
    public static void UnzipStream(Stream stream, string destDirPath) => Read(stream, archive =>
    {
        foreach (var entry in archive.Entries)
        {
            if (Path.IsPathRooted(entry.FullName) || !FileHelper.IsInside(Path.Combine(destDirPath, entry.FullName), destDirPath))
                throw new InvalidDataException($"The archive entry \"{entry.FullName}\" would be extracted to a path outside the destination folder");
            var sum = new Crc32();
            using (var packed = entry.Open())
                sum.Append(packed);
            Compare(entry, sum.GetCurrentHashAsUInt32());
        }
        Directory.CreateDirectory(destDirPath);
        foreach (var entry in archive.Entries)
        {
            var target = Path.Combine(destDirPath, entry.FullName);
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            if (entry.Name.Length == 0)
                continue;
            // Copy only the content, not the file permissions: they could prevent overwriting the file later.
            using var packed = entry.Open();
            using var file = File.Create(target);
            packed.CopyTo(file);
        }
    });

    /// <summary>Reads one file of an archive. Throws if it is larger than <paramref name="mostBytes"/>.</summary>
    public static byte[] ReadFile(string archivePath, string name, int mostBytes)
    {
        byte[] bytes = [];
        Read(File.OpenRead(archivePath), archive =>
        {
            var entry = archive.GetEntry(name) ?? throw new InvalidDataException($"The archive doesn't contain {name}");
            using var packed = entry.Open();
            var room = new byte[mostBytes + 1];
            var count = packed.ReadAtLeast(room, room.Length, throwOnEndOfStream: false);
            bytes = count <= mostBytes ? room[..count] : throw new InvalidDataException($"The archive's {name} has more than {mostBytes} bytes");
            Compare(entry, Crc32.HashToUInt32(bytes));
        });
        return bytes;
    }

    /// <summary>Unpacks an archive to memory. The file names aren't checked: they can contain ".." or be absolute paths.</summary>
    /// <exception cref="InvalidDataException">The archive is invalid or damaged, or its content exceeds <paramref name="mostBytes"/>.</exception>
    public static List<(string Name, MemoryStream Content)> UnzipStream(Stream stream, long mostBytes = long.MaxValue)
    {
        var files = new List<(string, MemoryStream)>();
        Read(stream, archive =>
        {
            var (left, buffer) = (mostBytes, new byte[1 << 16]);
            foreach (var entry in archive.Entries)
            {
                if (entry.Name.Length == 0)
                    continue;
                var content = new MemoryStream();
                using var packed = entry.Open();
                // Count the bytes, because the lengths in the archive may be wrong.
                for (int count; (count = packed.Read(buffer)) > 0;)
                {
                    if ((left -= count) < 0)
                        throw new InvalidDataException($"The archive unpacks to more than {mostBytes} bytes");
                    content.Write(buffer, 0, count);
                }
                Compare(entry, Crc32.HashToUInt32(content.GetBuffer().AsSpan(0, (int)content.Length)));
                files.Add((entry.FullName, content));
            }
        });
        return files;
    }

    static void Read(Stream stream, Action<ZipArchive> read)
    {
        try
        {
            // ZipArchive doesn't close the stream if it isn't a valid archive.
            using (stream)
            using (var archive = new ZipArchive(stream))
                read(archive);
        }
        catch (Exception problem)
        {
            Log.Error(problem.Message);
            throw;
        }
    }

    // ZipArchive doesn't verify checksums.
    static void Compare(ZipArchiveEntry entry, uint checksum)
    {
        if (checksum != entry.Crc32)
            throw new InvalidDataException($"The archive's {entry.FullName} is damaged");
    }

    static void AddFolder(ZipArchive archive, string folder, string root)
    {
        foreach (var file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
            AddFile(archive, file, root);
    }

    static void AddFile(ZipArchive archive, string file, string root)
    {
        using var content = File.OpenRead(file);
        Add(archive, GetEntryName(file, root), content);
    }

    static void Add(ZipArchive archive, string name, Stream content)
    {
        var entry = archive.CreateEntry(name, CompressionLevel.SmallestSize);
        // ZIP archives only support the years from 1980 to 2107, but the system clock may show any year.
        entry.LastWriteTime = DateTimeOffset.Now is { Year: > 1980 and < 2107 } now ? now : new(1980, 1, 1, 0, 0, 0, TimeSpan.Zero);
        using var packed = entry.Open();
        content.CopyTo(packed);
    }

    static string GetEntryName(string path, string root)
    {
        path = path.Replace('\\', '/');
        root = root.Replace('\\', '/');
        return (root.Length > 0 && path.StartsWith(root, StringComparison.Ordinal) ? path[root.Length..] : path).TrimStart('/');
    }
}
