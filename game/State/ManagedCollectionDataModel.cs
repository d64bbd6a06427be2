namespace Casolet.State;

/// <summary>A saved model with several records. Each has a key and a file of its own.</summary>
public interface IManagedCollectionDataModel
{
    void FromBytes(string key, byte[]? bytes);
    void FromBytes(List<(string Key, byte[]? Bytes)> items);
    List<(string Name, byte[] Bytes)> ToBytes(List<string>? keys);
    void FromJson(string key, string value);
    List<(string? Key, string? Json)>? ToJson();
    string GetSaveFolder();
    string GetParentPath();
    string GetSerializeTypeName();
    string GetFileName(string fileName);
    void Save();
    void Save(string fileName);
    string GetSavePath(string fileName);
    bool TryGetValue(string fileName, out object? value);
    void OnReset();
}

public abstract class ManagedCollectionDataModel<T> : AbstractModel, IManagedCollectionDataModel where T : class, new()
{
    protected Dictionary<string, T> collectionSerializer = [];

    protected override void OnInit() => collectionSerializer = [];

    protected override void OnReset() => collectionSerializer.Clear();

    void IManagedCollectionDataModel.OnReset() => OnReset();

    public virtual void FromBytes(string key, byte[]? bytes) => collectionSerializer[key] = SaveFileIO.Decode<T>(bytes ?? [])!;

    public virtual void FromBytes(List<(string Key, byte[]? Bytes)> items) => items.ForEach(item => FromBytes(item.Key, item.Bytes));

    public virtual List<(string Name, byte[] Bytes)> ToBytes(List<string>? keys)
    {
        var items = new List<(string, byte[])>();
        foreach (var key in keys ?? [.. collectionSerializer.Keys])
            if (collectionSerializer.TryGetValue(key, out var record))
                items.Add((GetFileName(key), SaveFileIO.Encode(record)));
            else
                this.LogError($"在集合存档{GetType().Name}中没有这个Key为{key}的数据！");
        return items;
    }

    public virtual void FromJson(string key, string value) { }

    /// <summary>Returns the JSON of each record by key, or null if the model doesn't support JSON.</summary>
    public virtual List<(string? Key, string? Json)>? ToJson() => null;

    public virtual string GetSaveFolder() => typeof(T).Name + "s/";

    public virtual string GetParentPath()
    {
        var folder = SaveFileIO.Folder + GetSaveFolder();
        Directory.CreateDirectory(folder);
        return folder;
    }

    public virtual string GetSerializeTypeName() => typeof(T).Name;

    public virtual string GetFileName(string fileName) => fileName + ".dat";

    /// <summary>Writes all records directly to their files. Unlike <see cref="ArchiveManager.Save"/>, this isn't safe against crashes.</summary>
    public virtual void Save()
    {
        foreach (var key in collectionSerializer.Keys)
            Save(key);
    }

    public virtual void Save(string fileName)
    {
        if (TryGetValue(fileName, out var record))
            File.WriteAllBytes(GetSavePath(fileName), SaveFileIO.Encode(record));
    }

    public virtual string GetSavePath(string fileName) => GetParentPath() + GetFileName(fileName);

    public virtual bool TryGetValue(string fileName, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out T? value) =>
        collectionSerializer.TryGetValue(fileName, out value);

    bool IManagedCollectionDataModel.TryGetValue(string fileName, out object? value)
    {
        var isThere = TryGetValue(fileName, out var record);
        value = record;
        return isThere;
    }
}
