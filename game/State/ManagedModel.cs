using Casolet.Engine;
using Casolet.Serialization;

namespace Casolet.State;

/// <summary>A model with one record in one file.</summary>
public interface IManagedModel
{
    void FromBytes(byte[] bytes);
    byte[] ToBytes();
    void FromJson(string json);
    (string? Key, string? Json) ToJson();
    string GetModelName();
    string GetFileName();
    object? GetSerializer();
    string GetParentPath();
    string GetSavePath();
    void OnReset();
}

/// <summary>A model that tells which program and which content it was saved with.</summary>
public interface IVersionManagedModel
{
    /// <summary>Saves it if either has changed since.</summary>
    void SaveVersionData();
}

/// <summary>A record that says who wrote it.</summary>
public interface IVersionedRecord
{
    string? AppVersion { get; set; }
    string? ResourceVersion { get; set; }
}

public abstract class ManagedModel<T> : AbstractModel, IManagedModel where T : new()
{
    protected T? serializer;

    public virtual void FromBytes(byte[] bytes) => serializer = SavedFile.Decode<T>(bytes);

    public virtual byte[] ToBytes() => SavedFile.Encode(serializer);

    public virtual void FromJson(string json) { }

    public virtual (string? Key, string? Json) ToJson() => default;

    public abstract string GetModelName();

    public virtual string GetFileName() => GetModelName() + ".dat";

    public virtual object? GetSerializer() => serializer;

    public virtual string GetParentPath() => SavedFile.Folder;

    public virtual string GetSavePath() => GetParentPath() + GetFileName();

    protected override void OnReset() => serializer = default;

    void IManagedModel.OnReset() => OnReset();
}

/// <summary>Loads its file when it is registered, and saves it at once when asked.</summary>
public abstract class AdvanceManagedModel<T> : ManagedModel<T>, IVersionManagedModel where T : class, IVersionedRecord, new()
{
    public bool isVersionDirty { get; protected set; }

    public T SerializerData => serializer!;

    public override void FromBytes(byte[] bytes)
    {
        base.FromBytes(bytes);
        ShowRecord();
    }

    public override byte[] ToBytes()
    {
        FillRecord();
        return base.ToBytes();
    }

    protected void Hold(T record)
    {
        serializer = record;
        ShowRecord();
    }

    /// <summary>Gives what the game listens to the record's values.</summary>
    protected virtual void ShowRecord() { }

    /// <summary>The other way round.</summary>
    protected virtual void FillRecord() { }

    protected sealed override void OnInit()
    {
        Load();
        OnLoaded();
        isVersionDirty |= SavedFile.Stamp(SerializerData, GetSavePath());
    }

    /// <summary>Fills in what the record lacks. It still tells who saved it.</summary>
    protected virtual void OnLoaded() { }

    void Load()
    {
        var path = GetSavePath();
        try
        {
            FromBytes(ReadBinaryBytes(SavedFile.Find(this, path)) ?? throw new FileNotFoundException($"{GetFileName()} isn't there yet"));
        }
        catch (Exception problem)
        {
            this.LogInformation($"begins anew: {problem.Message}");
            if (Spare.Use(path, FromBytes))
                isVersionDirty = true;
            else
                InitSerializer();
        }
    }

    public byte[]? ReadBinaryBytes(bool exists) => exists ? SavedFile.Read(GetSavePath()) : null;

    public virtual void InitSerializer() => Hold(new T());

    public virtual void SaveVersionData()
    {
        if (isVersionDirty)
            Save(null);
    }

    /// <summary>Saves these models together, or only this one.</summary>
    public void Save(List<IManagedModel>? models = null) =>
        ArchiveManager.Instance?.Save(models is { Count: > 0 } ? models : [this], null, immediately: true);
}

/// <summary>What all kinds of saved models do with their files.</summary>
static class SavedFile
{
    public static string Folder => ArchiveManager.pathProvider.GetSavePath();

    /// <summary>Whether the file is there or will be, or its backup, which then takes its place.</summary>
    public static bool Find(AbstractModel model, string path)
    {
        var isWaiting = ArchiveManager.Instance?.FindWaiting(path) != null;
        var backup = path + ".bak";
        model.LogInformation("#OnInit backPath:" + backup);
        if (isWaiting || File.Exists(path))
            return true;
        if (!File.Exists(backup))
            return false;
        File.Move(backup, path);
        model.LogError("Record:backPath -> binarySavePath");
        return true;
    }

    /// <summary>With the record's own codec. Whoever has none is written field by field.</summary>
    public static byte[] Encode<T>(T? record) where T : new() =>
        record != null && WrapperTypeResolver.HasWrapper<T>() ? record.SerializeFastGeneric() : record.Serialize();

    public static T? Decode<T>(byte[] bytes) where T : new() =>
        WrapperTypeResolver.HasWrapper<T>() ? bytes.DeserializeFastGeneric<T>() : bytes.Deserialize<T>();

    /// <summary>What was saved there last.</summary>
    public static byte[] Read(string path) => ArchiveManager.Instance?.FindWaiting(path) ?? Spare.Read(path);

    /// <summary>Writes down who has the record now; tells whether that is somebody else than before.</summary>
    public static bool Stamp(IVersionedRecord record, string path)
    {
        var (app, content) = (ProgramAround.AppVersion, ProgramAround.ResourceVersion());
        // A later program may have written more than this one knows and would write again.
        if (!VersionName.IsAtLeast(app, record.AppVersion))
            SetAside.Copy(path);
        var isOther = string.IsNullOrEmpty(record.AppVersion) || record.AppVersion != app
            || string.IsNullOrEmpty(record.ResourceVersion) || record.ResourceVersion != content;
        record.AppVersion = app;
        record.ResourceVersion = content;
        return isOther;
    }
}
