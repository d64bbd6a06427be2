/*
 * Keeps a model's data as one object of type T and converts it to and from the bytes of its file
 * through SaveFileIO. IManagedModel lets callers handle models without knowing T.
 */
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

public abstract class ManagedModel<T> : AbstractModel, IManagedModel where T : new()
{
    protected T? serializer;

    /// <summary>
    /// Replaces the whole object, so a reference taken earlier from GetSerializer no longer leads
    /// to the model's data.
    /// </summary>
    public virtual void FromBytes(byte[] bytes) => serializer = SaveFileIO.Decode<T>(bytes);

    public virtual byte[] ToBytes() => SaveFileIO.Encode(serializer);

    public virtual void FromJson(string json) { }

    public virtual (string? Key, string? Json) ToJson() => default;

    public abstract string GetModelName();

    public virtual string GetFileName() => GetModelName() + ".dat";

    public virtual object? GetSerializer() => serializer;

    public virtual string GetParentPath() => SaveFileIO.Folder;

    /// <summary>
    /// Joins the parts without a separator, so an overridden GetParentPath must supply its own.
    /// </summary>
    public virtual string GetSavePath() => GetParentPath() + GetFileName();

    protected override void OnReset() => serializer = default;

    /// <summary>
    /// Needed because a protected method can't implement an interface member.
    /// </summary>
    void IManagedModel.OnReset() => OnReset();
}
