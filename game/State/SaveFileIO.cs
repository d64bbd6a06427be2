using Casolet.Serialization;

namespace Casolet.State;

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
