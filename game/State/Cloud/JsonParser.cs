using System.Text;

namespace Casolet.State;

/// <summary>All saves as one text, for models that can write themselves as such.</summary>
public static class JsonParser
{
    const string keyDataSplit = "||||||";
    const string dataSplit = "######";

    public static string CompactJson(ArchiveManager archive)
    {
        var (single, collections) = archive.GetAllModels();
        var text = new StringBuilder();
        foreach (var (key, json) in single.Select(static model => model.ToJson()).Concat(collections.SelectMany(static model => model.ToJson())))
            text.Append(keyDataSplit).Append(key).Append(dataSplit).Append(json);
        return text.ToString();
    }

    public static void HandleJsonString(ArchiveManager archive, string data, string? folder)
    {
        foreach (var part in data.Split(keyDataSplit, StringSplitOptions.RemoveEmptyEntries))
        {
            if (part.Split(dataSplit) is not [var key, var value])
                continue;
            if (folder != null)
                ParseDataFiles(key, value, folder);
            else
                ParseDataToMemory(archive, key, value);
        }
    }

    public static void ParseDataToMemory(ArchiveManager archive, string key, string value)
    {
        var (single, collections) = archive.GetAllModels();
        single.Find(model => model.GetSavePath().EndsWith("/" + key, StringComparison.Ordinal))?.FromJson(value);
        collections.Find(model => model.Contains(Path.GetFileNameWithoutExtension(key)))?.FromJson(Path.GetFileNameWithoutExtension(key), value);
    }

    public static void ParseDataFiles(string key, string value, string folder)
    {
        var root = Path.GetFullPath(folder + "/");
        var path = Path.GetFullPath(Path.Combine(root, key));
        if (!path.StartsWith(root, StringComparison.Ordinal))
            throw new InvalidDataException($"The archive's entry \"{key}\" would lie outside the folder that it is unpacked to");
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, value);
    }
}
