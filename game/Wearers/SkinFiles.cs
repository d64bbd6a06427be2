using System.Text;
using Casolet.State;

namespace Casolet.Wearers;

/// <summary>Saves images of the characters' outfits. After a crash, either all old images are restored or all new ones are kept.</summary>
sealed class SkinFiles(string folder)
{
    const string LockFileName = "GlobalSave.lock", BackupSuffix = ".bak", TemporarySuffix = "_temp";

    /// <summary>
    /// How long a save waits for outfit files that can't be written, in seconds. Usually, another program has locked them only briefly.
    /// </summary>
    const double OutfitWriteTimeoutSeconds = 5;

    static readonly string[] endings = [".bytes", "_skin.bytes"];

    /// <summary>Called before each change on the disk. Tests use it to simulate a crash at that point.</summary>
    internal static Action? BeforeFileChange { get; set; }

    public static SkinFiles Own => new(Application.PersistentDataPath);

    public static bool HasUnwrittenOutfits => Array.Exists(OutfitPaths, static path => ArchiveManager.Instance?.HasUnwrittenData(path) == true);

    static string[] OutfitPaths =>
        [Architecture.Current.GetModel<PlayerModel>().GetSavePath(), Architecture.Current.GetModel<PetModel>().GetSavePath()];

    string LockPath => Path.Combine(folder, LockFileName);

    /// <summary>Marks that the characters' images are being replaced, so that a crash can be detected.</summary>
    public void Begin()
    {
        // Delete old backups, so that they can't be restored if this save is interrupted.
        CleanRollbackFiles();
        BeforeFileChange?.Invoke();
        FileRetry.Do(() => File.Create(LockPath).Dispose());
    }

    /// <summary>Writes the new skin of a character to temporary files, next to the current ones.</summary>
    public bool Write(string id) => Write(id, BoneweaveDynamicAtlas.SerializeSkinInfo);

    internal bool Write(string id, Func<string, BinaryWriter, BinaryWriter, bool> serialize)
    {
        BeforeFileChange?.Invoke();
        bool isWritten;
        using (var info = new BinaryWriter(File.Create(GetPath(id, TemporarySuffix + endings[1]))))
        using (var atlas = new BinaryWriter(File.Create(GetPath(id, TemporarySuffix + endings[0]))))
            isWritten = serialize(id, info, atlas);
        if (isWritten)
            return true;
        Log.Error("SerializeSkinInfo is fail");
        CleanTempFiles(id);
        return false;
    }

    /// <summary>Whether all temporary files with the character's new image exist.</summary>
    public bool IsWritten(string id) => endings.All(ending => File.Exists(GetPath(id, TemporarySuffix + ending)));

    /// <summary>Replaces the saved images of the characters that have new ones.</summary>
    public void CommitNewSkins(IEnumerable<string> ids)
    {
        ReplaceSkins(ids);
        DeleteLockAndRollbackFiles();
    }

    /// <summary>Replaces the saved images of dressed characters, and then saves the new outfits.</summary>
    public IEnumerator CommitNewSkins(IEnumerable<string> ids, Action saveOutfits)
    {
        while (IsWriting)
            yield return null;
        ReplaceSkins(ids);
        // After a crash, these checksums show whether the new outfits were saved.
        AtomicFile.Write(LockPath, Encoding.ASCII.GetBytes(GetOutfitChecksums()));
        BeforeFileChange?.Invoke();
        saveOutfits();
        while (IsWriting)
            yield return null;
        var latest = Clock.Time + OutfitWriteTimeoutSeconds;
        // Check IsWriting first, because HasUnwrittenOutfits blocks the game until the current write has finished.
        while (IsWriting || HasUnwrittenOutfits && Clock.Time <= latest)
            yield return null;
        if (HasUnwrittenOutfits)
            Forget(ids);
        DeleteLockAndRollbackFiles();
    }

    /// <summary>Finishes or undoes an interrupted save of character images. Returns whether the new images are kept.</summary>
    public bool End(IEnumerable<string> ids)
    {
        if (!File.Exists(LockPath))
            return true;
        if (File.ReadAllText(LockPath) is { Length: > 0 } before && before != GetOutfitChecksums())
        {
            DeleteLockAndRollbackFiles();
            return true;
        }
        foreach (var id in ids)
            foreach (var ending in endings)
                Restore(GetPath(id, ending));
        CleanAllBackups();
        SafeDelete(LockPath + AtomicFile.TemporarySuffix);
        SafeDelete(LockPath);
        return false;
    }

    /// <summary>Deletes skins. When they are needed again, they are baked from the outfits that are worn then.</summary>
    public void Forget(IEnumerable<string> ids)
    {
        foreach (var id in ids)
        {
            BoneweaveDynamicAtlas.UnloadSkinInfo(id);
            foreach (var ending in endings)
                SafeDelete(GetPath(id, ending));
        }
    }

    public void CleanTempFiles(string id)
    {
        foreach (var ending in endings)
            SafeDelete(GetPath(id, TemporarySuffix + ending));
    }

    /// <summary>Deletes the backups of replaced skins.</summary>
    public void CleanRollbackFiles() => DeleteAll("*" + BackupSuffix);

    /// <summary>Deletes all files that an interrupted save can leave behind.</summary>
    public void CleanAllBackups()
    {
        CleanRollbackFiles();
        DeleteAll($"*{TemporarySuffix}*.bytes");
    }

    void ReplaceSkins(IEnumerable<string> ids)
    {
        Begin();
        foreach (var id in ids.Where(IsWritten))
            foreach (var ending in endings)
                BackUpAndReplace(GetPath(id, ending), GetPath(id, TemporarySuffix + ending));
    }

    void DeleteLockAndRollbackFiles()
    {
        BeforeFileChange?.Invoke();
        // Deleting the lock file makes the new skins final.
        FileRetry.Do(() => File.Delete(LockPath));
        CleanRollbackFiles();
    }

    static bool IsWriting => ArchiveManager.Instance?.IsWriting == true;

    static string GetOutfitChecksums()
    {
        ArchiveManager.Instance?.Finish();
        return string.Concat(OutfitPaths.Select(SaveFileBackups.GetChecksum));
    }

    // An empty backup means that there was no old file.
    static void BackUpAndReplace(string old, string @new)
    {
        BeforeFileChange?.Invoke();
        if (File.Exists(old))
            FileRetry.Do(() => File.Move(old, old + BackupSuffix));
        else
            File.Create(old + BackupSuffix).Dispose();
        BeforeFileChange?.Invoke();
        FileRetry.Do(() => File.Move(@new, old));
    }

    static void Restore(string path)
    {
        var copy = new FileInfo(path + BackupSuffix);
        if (!copy.Exists)
            return;
        if (copy.Length > 0)
            FileRetry.Do(() => File.Move(copy.FullName, path, overwrite: true));
        else
            SafeDelete(path);
    }

    string GetPath(string id, string ending) => Path.Combine(folder, id + ending);

    void DeleteAll(string pattern)
    {
        foreach (var path in Directory.GetFiles(folder, pattern))
            SafeDelete(path);
    }

    static void SafeDelete(string path)
    {
        BeforeFileChange?.Invoke();
        try
        {
            FileRetry.Do(() => File.Delete(path));
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"文件删除失败: {Path.GetFileName(path)}\n{problem.Message}");
        }
    }
}
