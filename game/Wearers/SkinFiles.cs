using System.Collections;
using System.Text;
using Casolet.Engine;
using Casolet.State;

namespace Casolet.Wearers;

/// <summary>
/// The two files of each baked skin. New ones are written beside the old, and then all change places at once: whoever ends the program
/// in between finds all old skins at the next start, never some of both.
/// </summary>
sealed class SkinFiles(string folder)
{
    const string Lock = "GlobalSave.lock", Backup = ".bak", Unfinished = "_temp";

    /// <summary>Seconds for which a save waits for outfits that can't be written: whoever holds their files lets go soon.</summary>
    const double Patience = 5;

    static readonly string[] endings = [".bytes", "_skin.bytes"];

    /// <summary>Called before each change of a file: tests stop there.</summary>
    internal static Action? Stepped { get; set; }

    public static SkinFiles Own => new(Application.PersistentDataPath);

    /// <summary>What is worn couldn't be written yet, and maybe never will be: the next start may find older outfits.</summary>
    public static bool AreOutfitsWaiting => Array.Exists(OutfitPaths, static path => ArchiveManager.Instance?.FindWaiting(path) != null);

    static string[] OutfitPaths =>
        [Architecture.Current.GetModel<PlayerModel>().GetSavePath(), Architecture.Current.GetModel<PetModel>().GetSavePath()];

    string LockPath => Path.Combine(folder, Lock);

    /// <summary>Until <see cref="End"/>, the next start knows that something was under way.</summary>
    public void Begin()
    {
        // Copies that an earlier save has left would bring its old skins back.
        CleanRollbackFiles();
        Stepped?.Invoke();
        FileStep.Do(() => File.Create(LockPath).Dispose());
    }

    /// <summary>Writes a skin that has been baked beside the one that counts.</summary>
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

    /// <summary>Whether a new skin lies whole beside the one that counts.</summary>
    public bool IsWritten(string id) => endings.All(ending => File.Exists(PathOf(id, Unfinished + ending)));

    /// <summary>From now on the new skins count. Only whole pairs take the place of old ones.</summary>
    public void Commit(IEnumerable<string> ids)
    {
        PutInPlace(ids);
        Settle();
    }

    /// <summary>The same for skins whose outfits aren't saved yet: nobody is ever found in a skin that shows something else than is worn.</summary>
    public IEnumerator Commit(IEnumerable<string> ids, Action saveOutfits)
    {
        yield return WrittenSaves();
        PutInPlace(ids);
        // From here on the next start looks whether the outfits are still the same: if so, the old skins belong to them.
        WholeFile.Write(LockPath, Encoding.ASCII.GetBytes(SavedOutfits()));
        Stepped?.Invoke();
        saveOutfits();
        yield return WrittenSaves();
        var latest = Clock.Time + Patience;
        // Whoever looks while they are tried again stands still until that is over.
        yield return Wait.Until(() => !IsWriting && (!AreOutfitsWaiting || Clock.Time > latest));
        if (AreOutfitsWaiting)
            Forget(ids);
        Settle();
    }

    /// <summary>Brings the old skins back, unless the new ones count already. Whether they do.</summary>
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

    /// <summary>Whoever needs them next bakes them from the outfits that are worn by then.</summary>
    public void Forget(IEnumerable<string> ids)
    {
        foreach (var id in ids)
        {
            BoneweaveDynamicAtlas.UnloadSkinInfo(id);
            foreach (var ending in endings)
                SafeDelete(PathOf(id, ending));
        }
    }

    /// <summary>Deletes a skin that doesn't count yet.</summary>
    public void CleanTempFiles(string id)
    {
        foreach (var ending in endings)
            SafeDelete(PathOf(id, Unfinished + ending));
    }

    /// <summary>Deletes the copies of old skins.</summary>
    public void CleanRollbackFiles() => DeleteAll("*" + Backup);

    /// <summary>Deletes all that a save leaves when it is cut off.</summary>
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
        // This is the moment that decides.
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

    // An empty copy says that there was nothing before.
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
