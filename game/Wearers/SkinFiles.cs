using System.Collections;
using System.Text;
using Casolet.Engine;
using Casolet.State;

namespace Casolet.Wearers;

/// <summary>
/// The files of the baked skins, two for each skin. New skins are written to temporary files, which then replace the old files together. If
/// the game ends before that is complete, the next start restores all old skins.
/// </summary>
sealed class SkinFiles(string folder)
{
    const string Lock = "GlobalSave.lock", Backup = ".bak", Unfinished = "_temp";

    /// <summary>
    /// How long a save waits for outfits that can't be written, in seconds. Usually, another program blocks their files only briefly.
    /// </summary>
    const double Patience = 5;

    static readonly string[] endings = [".bytes", "_skin.bytes"];

    /// <summary>Called before each change on the disk. Tests use it to simulate a crash at that point.</summary>
    internal static Action? Stepped { get; set; }

    public static SkinFiles Own => new(Application.PersistentDataPath);

    /// <summary>Whether changed outfits haven't been written to the disk yet. If they never are, the next start finds older outfits.</summary>
    public static bool AreOutfitsWaiting => Array.Exists(OutfitPaths, static path => ArchiveManager.Instance?.FindWaiting(path) != null);

    static string[] OutfitPaths =>
        [Architecture.Current.GetModel<PlayerModel>().GetSavePath(), Architecture.Current.GetModel<PetModel>().GetSavePath()];

    string LockPath => Path.Combine(folder, Lock);

    /// <summary>
    /// Creates a lock file. If the game ends before the new skins are complete, the next start finds this file and restores the old skins.
    /// </summary>
    public void Begin()
    {
        // Delete the backups of an earlier save. Otherwise, its old skins could be restored.
        CleanRollbackFiles();
        Stepped?.Invoke();
        FileStep.Do(() => File.Create(LockPath).Dispose());
    }

    /// <summary>Writes a baked skin to temporary files, next to the current skin.</summary>
    public bool Write(string id) => Write(id, BoneweaveDynamicAtlas.SerializeSkinInfo);

    internal bool Write(string id, Func<string, BinaryWriter, BinaryWriter, bool> serialize)
    {
        Stepped?.Invoke();
        bool isWritten;
        using (var info = new BinaryWriter(File.Create(PathOf(id, Unfinished + endings[1]))))
        using (var atlas = new BinaryWriter(File.Create(PathOf(id, Unfinished + endings[0]))))
            isWritten = serialize(id, info, atlas);
        if (isWritten)
            return true;
        Log.Error("SerializeSkinInfo is fail");
        CleanTempFiles(id);
        return false;
    }

    /// <summary>Whether the temporary files of a skin are complete.</summary>
    public bool IsWritten(string id) => endings.All(ending => File.Exists(PathOf(id, Unfinished + ending)));

    /// <summary>Replaces the current skins by the new ones. Skips skins whose temporary files are incomplete.</summary>
    public void Commit(IEnumerable<string> ids)
    {
        PutInPlace(ids);
        Settle();
    }

    /// <summary>
    /// Replaces the current skins and then saves their outfits. If the game ends in between, the next start keeps the skins that fit the
    /// saved outfits.
    /// </summary>
    public IEnumerator Commit(IEnumerable<string> ids, Action saveOutfits)
    {
        yield return WrittenSaves();
        PutInPlace(ids);
        // The lock file now contains checksums of the old outfits. If the next start finds the same outfits, it restores the old skins.
        WholeFile.Write(LockPath, Encoding.ASCII.GetBytes(SavedOutfits()));
        Stepped?.Invoke();
        saveOutfits();
        yield return WrittenSaves();
        var latest = Clock.Time + Patience;
        // Check IsWriting first, because AreOutfitsWaiting blocks the game until the current write has finished.
        yield return Wait.Until(() => !IsWriting && (!AreOutfitsWaiting || Clock.Time > latest));
        if (AreOutfitsWaiting)
            Forget(ids);
        Settle();
    }

    /// <summary>
    /// Ends a save. Keeps the new skins if they are complete and fit the saved outfits, otherwise restores the old ones. Returns whether
    /// the new ones are kept.
    /// </summary>
    public bool End(IEnumerable<string> ids)
    {
        if (!File.Exists(LockPath))
            return true;
        if (File.ReadAllText(LockPath) is { Length: > 0 } before && before != SavedOutfits())
        {
            Settle();
            return true;
        }
        foreach (var id in ids)
            foreach (var ending in endings)
                Restore(PathOf(id, ending));
        CleanAllBackups();
        SafeDelete(LockPath + WholeFile.Unfinished);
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
                SafeDelete(PathOf(id, ending));
        }
    }

    public void CleanTempFiles(string id)
    {
        foreach (var ending in endings)
            SafeDelete(PathOf(id, Unfinished + ending));
    }

    /// <summary>Deletes the backups of replaced skins.</summary>
    public void CleanRollbackFiles() => DeleteAll("*" + Backup);

    /// <summary>Deletes all files that an interrupted save can leave behind.</summary>
    public void CleanAllBackups()
    {
        CleanRollbackFiles();
        DeleteAll($"*{Unfinished}*.bytes");
    }

    void PutInPlace(IEnumerable<string> ids)
    {
        Begin();
        foreach (var id in ids.Where(IsWritten))
            foreach (var ending in endings)
                Exchange(PathOf(id, ending), PathOf(id, Unfinished + ending));
    }

    void Settle()
    {
        Stepped?.Invoke();
        // Deleting the lock file makes the new skins final.
        FileStep.Do(() => File.Delete(LockPath));
        CleanRollbackFiles();
    }

    static bool IsWriting => ArchiveManager.Instance?.IsWriting == true;

    static Wait WrittenSaves() => Wait.Until(static () => !IsWriting);

    static string SavedOutfits()
    {
        ArchiveManager.Instance?.Finish();
        return string.Concat(OutfitPaths.Select(Spare.SumOf));
    }

    // An empty backup means that there was no old file.
    static void Exchange(string old, string @new)
    {
        Stepped?.Invoke();
        if (File.Exists(old))
            FileStep.Do(() => File.Move(old, old + Backup));
        else
            File.Create(old + Backup).Dispose();
        Stepped?.Invoke();
        FileStep.Do(() => File.Move(@new, old));
    }

    static void Restore(string path)
    {
        var copy = new FileInfo(path + Backup);
        if (!copy.Exists)
            return;
        if (copy.Length > 0)
            FileStep.Do(() => File.Move(copy.FullName, path, overwrite: true));
        else
            SafeDelete(path);
    }

    string PathOf(string id, string ending) => Path.Combine(folder, id + ending);

    void DeleteAll(string pattern)
    {
        foreach (var path in Directory.GetFiles(folder, pattern))
            SafeDelete(path);
    }

    static void SafeDelete(string path)
    {
        Stepped?.Invoke();
        try
        {
            FileStep.Do(() => File.Delete(path));
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"文件删除失败: {Path.GetFileName(path)}\n{problem.Message}");
        }
    }
}
