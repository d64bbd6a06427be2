using System.Text;

namespace Casolet.State;

/// <summary>Packs the saves of all models that support JSON into one string, and unpacks it.</summary>
public static class JsonParser
{
    const string keyDataSplit = "||||||";
    const string dataSplit = "######";

    public static string CompactJson()
    {
        var (single, collections) = ArchiveManager.Instance!.GetAllModels();
        var pairs = single.Select(static model => model.ToJson()).Concat(collections.SelectMany(static model => model.ToJson() ?? []));
        var text = new StringBuilder();
        foreach (var (key, json) in pairs)
            text.Append(keyDataSplit).Append(key).Append(dataSplit).Append(json);
        return text.ToString();
    }

    public static void HandleJsonString(string data, string? folder)
    {
        foreach (var part in data.Split(keyDataSplit, StringSplitOptions.RemoveEmptyEntries))
        {
            // Skip entries without a key, because they contain no data.
            if (part.Split(dataSplit) is not [{ Length: > 0 } key, var value])
                continue;
            if (folder != null)
                ParseDataFiles(key, value, folder);
            else
                ParseDataToMemory(key, value);
        }
    }

    public static void ParseDataToMemory(string key, string value) =>
        ZipParser.HandleModelOfFile(key, model => model.FromJson(value), (model, record) => model.FromJson(record, value));

    public static void ParseDataFiles(string key, string value, string folder)
    {
        var root = Path.GetFullPath(folder + "/");
        var path = Path.GetFullPath(Path.Combine(root, key));
        if (!path.StartsWith(root, StringComparison.Ordinal))
            throw new InvalidDataException($"The archive entry \"{key}\" would be extracted to a path outside the destination folder");
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, value);
    }
}
