using Casolet.Base;

namespace Casolet.State;

/// <summary>Packs all saves into a ZIP archive, and unpacks it. The entries have the same names as the files in the save folder.</summary>
public static class ZipParser
{
    public static byte[] CompactZip()
    {
        var stream = new MemoryStream();
        ZipHelper.CreateZip(SaveFileIO.Folder, CollectModelData(), stream);
        return stream.ToArray();
    }

    public static List<(string Name, Stream Content)> CollectModelData()
    {
        var files = new List<(string, Stream)>();
        var (single, collections) = ArchiveManager.Instance!.GetAllModels();
        foreach (var model in single)
            if (model.GetSerializer() != null)
                FillZipList(files, model.ToBytes(), model.GetFileName());
        foreach (var model in collections)
            foreach (var (name, bytes) in model.ToBytes(null))
                FillZipList(files, bytes, model.GetSaveFolder() + name);
        return files;
    }

    /// <param name="name">The file's path, relative to the save folder.</param>
    public static void FillZipList(List<(string Name, Stream Content)> list, byte[] bytes, string name) =>
        list.Add((SaveFileIO.Folder + name, new MemoryStream(bytes)));

    /// <summary>Unpacks an archive of saves to a folder. If the folder is null, loads the saves into memory instead.</summary>
    public static void HandleZipBytes(byte[] bytes, string? folder)
    {
        if (folder != null)
            UnzipToFiles(new MemoryStream(bytes), folder);
        else
            UnzipToMemory(new MemoryStream(bytes));
    }

    public static void UnzipToFiles(Stream stream, string folder) => ZipHelper.UnzipStream(stream, folder);

    public static void UnzipToMemory(Stream stream)
    {
        foreach (var (name, content) in ZipHelper.UnzipStream(stream))
            HandleModelOfFile(name, model => model.FromBytes(content.ToArray()), (model, key) => model.FromBytes(key, content.ToArray()));
    }

    /// <summary>Calls handleModel if the file contains a whole model, or handleRecord if it contains a single record.</summary>
    internal static void HandleModelOfFile(string name, Action<IManagedModel> handleModel, Action<IManagedCollectionDataModel, string> handleRecord)
    {
        var (single, collections) = ArchiveManager.Instance!.GetAllModels();
        if (single.Find(model => name == model.GetFileName() || name == model.GetModelName()) is { } owner)
        {
            handleModel(owner);
            return;
        }
        var folder = name[..(name.LastIndexOf('/') + 1)];
        var key = Path.GetFileNameWithoutExtension(name);
        // Rooms have no folder of their own. They are recognized by their file names.
        if (collections.Find(model => folder.Length > 0 ? model.GetSaveFolder() == folder : model.TryGetValue(key, out _)) is { } collection)
            handleRecord(collection, key);
    }
}
