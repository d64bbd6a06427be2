using Casolet.Serialization;

namespace Casolet.State;

/// <summary>Game data that is saved as one object in its own file.</summary>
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

/// <summary>A model that saves the versions of the app and of its resources along with its data.</summary>
public interface IVersionManagedModel
{
    /// <summary>Saves the model with the new version numbers if the app has been updated.</summary>
    void SaveVersionData();
}

/// <summary>Saved data that includes the version of the app that saved it.</summary>
public interface IVersionedRecord
{
    string? AppVersion { get; set; }
    string? ResourceVersion { get; set; }
}

public abstract class ManagedModel<T> : AbstractModel, IManagedModel where T : new()
{
    protected T? serializer;

    public virtual void FromBytes(byte[] bytes) => serializer = SaveFileIO.Decode<T>(bytes);

    public virtual byte[] ToBytes() => SaveFileIO.Encode(serializer);

    public virtual void FromJson(string json) { }

    public virtual (string? Key, string? Json) ToJson() => default;

    public abstract string GetModelName();

    public virtual string GetFileName() => GetModelName() + ".dat";

    public virtual object? GetSerializer() => serializer;

    public virtual string GetParentPath() => SaveFileIO.Folder;

    public virtual string GetSavePath() => GetParentPath() + GetFileName();

    protected override void OnReset() => serializer = default;

    void IManagedModel.OnReset() => OnReset();
}

/// <summary>A model that loads its record from its file when it is registered, and that can save itself.</summary>
public abstract class AdvanceManagedModel<T> : ManagedModel<T>, IVersionManagedModel where T : class, IVersionedRecord, new()
{
    public bool isVersionDirty { get; protected set; }

    public T SerializerData => serializer!;

    public override void FromBytes(byte[] bytes)
    {
        base.FromBytes(bytes);
        CopyRecordToProperties();
    }

    public override byte[] ToBytes()
    {
        CopyPropertiesToRecord();
        return base.ToBytes();
    }

    protected void SetRecord(T record)
    {
        serializer = record;
        CopyRecordToProperties();
    }

    /// <summary>Copies the record's values to the model's bindable properties. Overrides are generated from Records.txt.</summary>
    protected virtual void CopyRecordToProperties() { }

    /// <summary>Copies the model's bindable properties back to the record, before it is saved. Overrides are generated from Records.txt.</summary>
    protected virtual void CopyPropertiesToRecord() { }

    protected sealed override void OnInit()
    {
        Load();
        OnLoaded();
        isVersionDirty |= SaveFileIO.Stamp(SerializerData, GetSavePath());
    }

    /// <summary>Called after loading, so that models can set missing values. AppVersion is still the version that saved the data.</summary>
    protected virtual void OnLoaded() { }

    void Load()
    {
        var path = GetSavePath();
        try
        {
            FromBytes(ReadBinaryBytes(SaveFileIO.Find(this, path)) ?? throw new FileNotFoundException($"{GetFileName()} doesn't exist yet"));
        }
        catch (Exception problem)
        {
            this.LogInformation($"the save can't be loaded: {problem.Message}");
            if (SaveFileBackups.Use(path, FromBytes))
                isVersionDirty = true;
            else
                InitSerializer();
        }
    }

    public byte[]? ReadBinaryBytes(bool exists) => exists ? SaveFileIO.Read(GetSavePath()) : null;

    public virtual void InitSerializer() => SetRecord(new T());

    public virtual void SaveVersionData()
    {
        if (isVersionDirty)
            Save(null);
    }

    /// <summary>Saves the given models in one step, or only this one if no models are given.</summary>
    public void Save(List<IManagedModel>? models = null) =>
        ArchiveManager.Instance?.Save(models is { Count: > 0 } ? models : [this], null, immediately: true);
}

/// <summary>File access shared by all saved models.</summary>
static class SaveFileIO
{
    public static string Folder => ArchiveManager.pathProvider.GetSavePath();

    /// <summary>Returns whether the file exists or is waiting to be written. If only its backup exists, restores the backup.</summary>
    public static bool Find(AbstractModel model, string path)
    {
        var isWaiting = ArchiveManager.Instance?.FindUnwrittenData(path) != null;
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

    /// <summary>Converts a record to bytes. Uses the faster generated code if the record's type has any.</summary>
    public static byte[] Encode<T>(T? record) where T : new() =>
        record != null && WrapperTypeResolver.HasWrapper<T>() ? record.SerializeFastGeneric() : record.Serialize();

    public static T? Decode<T>(byte[] bytes) where T : new() =>
        WrapperTypeResolver.HasWrapper<T>() ? bytes.DeserializeFastGeneric<T>() : bytes.Deserialize<T>();

    /// <summary>Returns the last saved content of the file, even if it isn't on the disk yet.</summary>
    public static byte[] Read(string path) => ArchiveManager.Instance?.FindUnwrittenData(path) ?? SaveFileBackups.Read(path);

    /// <summary>Writes the running app's version numbers into the record. Returns whether they have changed.</summary>
    public static bool Stamp(IVersionedRecord record, string path)
    {
        var (app, content) = (AppEnvironment.AppVersion, AppEnvironment.ResourceVersion());
        // A newer version saved this file. Keep a copy, because saving it again drops all fields that this version doesn't know.
        if (!VersionName.IsAtLeast(app, record.AppVersion))
            SaveQuarantine.Copy(path);
        var isOther = string.IsNullOrEmpty(record.AppVersion) || record.AppVersion != app
            || string.IsNullOrEmpty(record.ResourceVersion) || record.ResourceVersion != content;
        record.AppVersion = app;
        record.ResourceVersion = content;
        return isOther;
    }
}
