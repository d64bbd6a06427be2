namespace Casolet.State;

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
        if (SaveFileIO.Load(this, GetSavePath(), FromBytes) == null)
            InitSerializer();
        OnLoaded();
        isVersionDirty |= SaveFileIO.Stamp(SerializerData, GetSavePath());
    }

    /// <summary>Called after loading, so that models can set missing values. AppVersion is still the version that saved the data.</summary>
    protected virtual void OnLoaded() { }

    public byte[]? ReadBinaryBytes(bool exists) => exists ? File.ReadAllBytes(GetSavePath()) : null;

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
