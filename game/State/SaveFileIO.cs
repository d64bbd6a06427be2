using Casolet.Serialization;

namespace Casolet.State;

/// <summary>File access shared by all saved models.</summary>
static class SaveFileIO
{
    public static string Folder => ArchiveManager.pathProvider.GetSavePath();

    /// <summary>
    /// Reads a save file, or its spare copy if the file is damaged. Returns null if there is no valid file. If the files exist but can't be read,
    /// also disables saving, so that they aren't overwritten.
    /// </summary>
    /// <param name="decode">Throws an exception if the content is invalid.</param>
    public static byte[]? Load(AbstractModel model, string path, Action<byte[]> decode)
    {
        // After an unreadable save, the game doesn't start. Don't wait for the other files, which the same program may be blocking.
        if (ArchiveManager.Instance?.isSaveEnabled == false)
            return null;
        try
        {
            foreach (var (bytes, isSpareCopy) in Find(model, path) ? SaveFileBackups.Read(path) : [])
                try
                {
                    decode(bytes);
                    if (isSpareCopy)
                    {
                        SaveQuarantine.Copy(path);
                        ArchiveManager.Instance?.Save(null, [(Path.GetFileName(path), bytes)], immediately: true);
                    }
                    return bytes;
                }
                catch (Exception problem)
                {
                    model.LogError($"{path} or its spare copy is damaged: {problem.Message}");
                }
            SaveQuarantine.Move(path);
            // If only the save itself is missing, this copy is all that is left of it, and the next save would overwrite it.
            SaveQuarantine.Move(SaveFileBackups.GetSpareCopyPath(path));
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            model.LogError(problem.Message);
            ArchiveManager.Instance?.isSaveEnabled = false;
        }
        return null;
    }

    // Returns whether the file exists. If only its backup exists, restores the backup.
    static bool Find(AbstractModel model, string path)
    {
        // Wait until all files are written.
        ArchiveManager.Instance?.Finish();
        var backup = path + ".bak";
        model.LogInformation("#OnInit backPath:" + backup);
        if (File.Exists(path))
            return true;
        if (!File.Exists(backup))
            return false;
        FileRetry.Move(backup, path);
        model.LogError("Record:backPath -> binarySavePath");
        return true;
    }

    /// <summary>Converts a record to bytes. Uses the faster generated code if the record's type has any.</summary>
    public static byte[] Encode<T>(T? record) where T : new() =>
        record != null && WrapperTypeResolver.HasWrapper<T>() ? record.SerializeFastGeneric() : record.Serialize();

    public static T? Decode<T>(byte[] bytes) where T : new() =>
        WrapperTypeResolver.HasWrapper<T>() ? bytes.DeserializeFastGeneric<T>() : bytes.Deserialize<T>();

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
