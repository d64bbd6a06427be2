using Casolet.Base;

namespace Casolet.State;

/// <summary>All saves as one ZIP archive; its entries are named as the files in the save folder.</summary>
public static class ZipParser
{
    public static byte[] CompactZip(ArchiveManager archive)
    {
        var stream = new MemoryStream();
        ZipHelper.CreateZip(archive.pathProvider.GetSavePath(), CollectModelData(archive), stream);
        return stream.ToArray();
    }

    public static List<(string Name, Stream Content)> CollectModelData(ArchiveManager archive)
    {
        var files = new List<(string, Stream)>();
        var (single, collections) = archive.GetAllModels();
        foreach (var model in single)
            if (model.GetSerializer() != null)
                files.Add((model.GetSavePath(), new MemoryStream(model.ToBytes())));
        foreach (var model in collections)
            foreach (var (name, bytes) in model.ToBytes(null))
                files.Add((model.GetParentPath() + name, new MemoryStream(bytes)));
        return files;
    }

    /// <summary>Gives the files to the models, or writes them to the folder.</summary>
    public static void HandleZipBytes(ArchiveManager archive, byte[] bytes, string? folder)
    {
        if (folder != null)
            UnzipToFiles(new MemoryStream(bytes), folder);
        else
            UnzipToMemory(archive, new MemoryStream(bytes));
    }

    public static void UnzipToFiles(Stream stream, string folder) => ZipHelper.UnzipStream(stream, folder);

    public static void UnzipToMemory(ArchiveManager archive, Stream stream)
    {
        var (single, collections) = archive.GetAllModels();
        foreach (var (name, content) in ZipHelper.UnzipStream(stream))
        {
            if (single.Find(model => model.GetSavePath().EndsWith("/" + name, StringComparison.Ordinal)) is { } owner)
            {
                owner.FromBytes(content.ToArray());
                continue;
            }
            var folder = Path.GetDirectoryName(name)!;
            var key = Path.GetFileNameWithoutExtension(name);
            collections.Find(model => model.GetSaveFolder().TrimEnd('/') == folder && model.Contains(key))?.FromBytes(key, content.ToArray());
        }
    }
}
