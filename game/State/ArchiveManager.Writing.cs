using System.Collections.Concurrent;
using System.Diagnostics;
using System.Diagnostics.CodeAnalysis;
using Casolet.Base;
using Casolet.Engine;
using Casolet.Platform;

namespace Casolet.State;

// A save is all or nothing, whatever happens in between: new contents are written beside the old files, a lock marks the time in
// which they take their places, and a second mark says that all have. The next start finishes or takes back what was cut short.
// The disk is slow, so this goes on beside the game, one save after the other. What can't be written waits, and is part of the next save.
public sealed partial class ArchiveManager
{
    const string Temporary = ".temp";
    const string Backup = ".bak";

    /// <summary>Seconds until what couldn't be written is tried again.</summary>
    const double Pause = 2;

    /// <summary>So many seconds in vain are no accident: the player must know.</summary>
    const double LongestInVain = 10;

    /// <summary>For which the window's closing waits for files that can't be written: whoever holds them lets go soon.</summary>
    static readonly TimeSpan patience = TimeSpan.FromSeconds(2);

    // What the writer has to tell, for the game's own thread.
    readonly ConcurrentQueue<Action> news = new();

    Task writing = Task.CompletedTask;
    bool isWaitingForNews;

    // What was saved and isn't on the disk yet, by its file. The writer replaces all of it at once, so that others can look into it.
    Dictionary<string, byte[]> waiting = [];
    TimerTask? nextTry;

    // While something waits: when the player is told of it, or never again.
    double? tellAt;

    // What is tried again has been told of.
    bool isQuiet;

    // Then nothing is left for which others need the space that is kept free.
    bool isLast;

    static ArchiveManager() => AppDomain.CurrentDomain.ProcessExit += static (_, _) => Instance?.writing.Wait();

    /// <summary>Called after each change on the disk: tests end the program there.</summary>
    internal static Action? Stepped { get; set; }

    /// <summary>Something that was saved is on its way to the disk.</summary>
    public bool IsWriting => !writing.IsCompleted;

    /// <summary>Ends what an interrupted save has left: forwards when all files were in place, else backwards.</summary>
    public void CheckAndHandleLastSave()
    {
        if (File.Exists(saveArchiveSucceedFilePath))
        {
            this.LogWarning("上次保存存档成功了，但是仍存在成功标记文件，需要删除备份存档");
            if (!Try(CleanUp, out var problem))
                this.SendEvent(new InvalidArchiveEvent(InvalidArchiveType.DeleteBackupArchivesFailed, problem));
        }
        else if (File.Exists(saveArchiveLockFilePath))
        {
            this.LogWarning("上次保存存档失败了，但是仍存在流程锁文件，需要从备份存档回滚");
            if (!Try(TakeBack, out var problem))
                this.SendEvent(new InvalidArchiveEvent(InvalidArchiveType.RecoverArchivesFromBackupFailed, problem));
        }
    }

    /// <summary>Returns when all that was saved is on the disk, but for what can't be written now: that is in <see cref="FindWaiting"/>.</summary>
    public void Finish()
    {
        writing.Wait();
        TellNews();
    }

    /// <summary>What was saved last for a file, if it isn't there yet.</summary>
    public byte[]? FindWaiting(string path)
    {
        Finish();
        return waiting.GetValueOrDefault(Path.GetFileName(path));
    }

    void FinishForGood()
    {
        Finish();
        isLast = true;
        for (var began = Stopwatch.GetTimestamp(); waiting.Count > 0 && Stopwatch.GetElapsedTime(began) < patience; Finish())
        {
            Thread.Sleep(100);
            TryAgain();
        }
        if (waiting.Count > 0)
            this.LogError($"Never written: {string.Join(' ', waiting.Keys)}");
    }

    /// <summary>Saves these instead of all that still waits. If they can't be written now, all stays as it was.</summary>
    void Replace(List<(string Name, byte[] Bytes)> items)
    {
        writing.Wait();
        var before = waiting;
        waiting = [];
        HandOver(items);
        writing.Wait();
        if (waiting.Count == 0)
            return;
        waiting = before;
        throw new IOException("The saves can't be written");
    }

    void ForgetWaiting()
    {
        writing.Wait();
        waiting = [];
        nextTry?.Cancel();
    }

    void TryAgain() => HandOver([], isQuiet: true);

    void HandOver(List<(string Name, byte[] Bytes)> items, bool isQuiet = false)
    {
        writing = writing.ContinueWith(_ =>
        {
            this.isQuiet = isQuiet;
            // The save before may have taken all of it along.
            if (isQuiet && waiting.Count == 0)
                return;
            var all = new Dictionary<string, byte[]>(waiting);
            foreach (var (name, bytes) in items)
                all[name] = bytes;
            waiting = all;
            try
            {
                Write([.. all.Select(static item => (item.Key, item.Value))]);
            }
            catch (Exception problem)
            {
                Fail(SaveArchiveFailedType.SaveTempArchivesFailed, "写入临时存档失败：", problem);
            }
        }, TaskScheduler.Default);
        if (!isWaitingForNews)
            Engine.Timer.NextFrame(WaitForNews);
        isWaitingForNews = true;
    }

    void WaitForNews()
    {
        isWaitingForNews = !writing.IsCompleted;
        if (isWaitingForNews)
        {
            Engine.Timer.NextFrame(WaitForNews);
            return;
        }
        nextTry?.Cancel();
        if (waiting.Count == 0)
            tellAt = null;
        else
        {
            nextTry = Engine.Timer.After(Pause, TryAgain);
            tellAt ??= Clock.Time + LongestInVain;
        }
        if (Clock.Time >= tellAt)
        {
            tellAt = double.MaxValue;
            this.SendEvent<NothingIsSavedEvent>();
        }
        TellNews();
    }

    void TellNews()
    {
        while (news.TryDequeue(out var tell))
            tell();
    }

    void Write(List<(string Name, byte[] Bytes)> items)
    {
        // With an earlier save's mark the next start would take half of this one for all of it.
        if (File.Exists(saveArchiveSucceedFilePath) && !Try(CleanUp, out var left))
        {
            Fail(SaveArchiveFailedType.DeleteBackupArchivesFailed, "删除备份文件失败：", left);
            return;
        }
        if (File.Exists(saveArchiveLockFilePath))
        {
            const string text = "存档流程锁文件存在，这种情况不应该存在";
            Fail(SaveArchiveFailedType.SaveArchiveLocked, "", new InvalidOperationException(text));
            // Else the halves of a save that couldn't be taken back would become this one's backups.
            if (!Try(TakeBack, out var half))
            {
                Fail(SaveArchiveFailedType.RecoverArchivesFromBackupFailed, "从备份存档回滚失败：", half);
                return;
            }
        }
        var paths = items.ConvertAll(item => pathProvider.GetSavePath() + item.Name);

        Pass(SaveArchiveTestStep.None, SaveArchiveTestStep.SaveTempArchives);
        if (!Try(() => WriteTemporary(paths, items), out var problem))
        {
            Pass(SaveArchiveTestStep.SaveTempArchives, SaveArchiveTestStep.None);
            Fail(SaveArchiveFailedType.SaveTempArchivesFailed, "写入临时存档失败：", problem);
            return;
        }
        Pass(SaveArchiveTestStep.SaveTempArchives, SaveArchiveTestStep.MoveTempArchivesToRegularAndBackup);

        if (!Try(() => PutInPlace(paths), out problem))
        {
            Pass(SaveArchiveTestStep.MoveTempArchivesToRegularAndBackup, SaveArchiveTestStep.RecoverArchivesFromBackup);
            var isBack = Try(TakeBack, out var fault);
            Pass(SaveArchiveTestStep.RecoverArchivesFromBackup, SaveArchiveTestStep.None);
            if (isBack)
                Fail(SaveArchiveFailedType.MoveTempArchivesToRegularAndBackupFailed, "临时存档变为正式存档失败：", problem);
            else
                Fail(SaveArchiveFailedType.RecoverArchivesFromBackupFailed, "从备份存档回滚失败：", fault!);
            return;
        }
        Pass(SaveArchiveTestStep.MoveTempArchivesToRegularAndBackup, SaveArchiveTestStep.DeleteBackupArchives);
        waiting = [];

        var isClean = Try(CleanUp, out problem);
        Pass(SaveArchiveTestStep.DeleteBackupArchives, SaveArchiveTestStep.None);
        if (!isClean)
        {
            // Nothing of this save is ever taken back.
            Try(() => Delete(saveArchiveLockFilePath), out _);
            Fail(SaveArchiveFailedType.DeleteBackupArchivesFailed, "删除备份文件失败：", problem!);
            return;
        }
        // The save is whole without them.
        Try(() => items.ForEach(item => Spare.Keep(pathProvider.GetSavePath() + item.Name, item.Bytes)), out _);
        this.LogInformation("本次存档成功");
        news.Enqueue(() => this.SendEvent(new SaveArchiveSucceedEvent(true)));
    }

    void WriteTemporary(List<string> paths, List<(string Name, byte[] Bytes)> items)
    {
        // Even to ask for free space can take long while the disk is busy.
        if (paths.Count > 0 && !isLast && !DiskUtility.IsDiskEnough())
        {
            if (!isQuiet)
                news.Enqueue(() => this.GetSystem<IOSystem>().IsDiskEnough());
            throw new IOException($"磁盘已满: {paths[0]}{Temporary}");
        }
        // If this save fails, all backups come back, and earlier programs have left some of saves that had succeeded.
        foreach (var backup in Backups().Where(static backup => File.Exists(backup[..^Backup.Length])))
            Delete(backup);
        for (var i = 0; i < paths.Count; i++)
        {
            // One that another user has left can be deleted, but not written to.
            FileStep.Do(() => File.Delete(paths[i] + Temporary));
            IOSystem.WriteThrough(paths[i] + Temporary, items[i].Bytes);
            Stepped?.Invoke();
        }
        Spare.Expect(pathProvider.GetSavePath(), items);
        Stepped?.Invoke();
        Mark(saveArchiveLockFilePath, string.Join('\n', items.Where((_, i) => !File.Exists(paths[i])).Select(static item => item.Name)));
    }

    void PutInPlace(List<string> paths)
    {
        foreach (var path in paths)
        {
            if (File.Exists(path))
                Move(path, path + Backup);
            Move(path + Temporary, path);
        }
        Mark(saveArchiveSucceedFilePath, string.Join('\n', paths.ConvertAll(Path.GetFileName)));
    }

    // The lock names the files that the save has added: they have no backup to go back to.
    void TakeBack()
    {
        // On a full disk it may have been begun.
        Delete(saveArchiveSucceedFilePath);
        foreach (var name in File.ReadAllLines(saveArchiveLockFilePath))
            Delete(pathProvider.GetSavePath() + Path.GetFileName(name));
        foreach (var backup in Backups())
            Move(backup, backup[..^Backup.Length]);
        Delete(saveArchiveLockFilePath);
    }

    // Only what was saved loses its backup: another one may be all that is left of a save that couldn't be taken back.
    // The lock goes first: alone, it would mean that the save is to be taken back.
    void CleanUp()
    {
        // Earlier versions didn't name them.
        var saved = File.ReadAllLines(saveArchiveSucceedFilePath);
        var backups = saved.Length == 0 ? Backups() : Array.ConvertAll(saved, name => pathProvider.GetSavePath() + Path.GetFileName(name) + Backup);
        foreach (var backup in backups)
            Delete(backup);
        Delete(saveArchiveLockFilePath);
        Delete(saveArchiveSucceedFilePath);
    }

    string[] Backups() => Directory.GetFiles(pathProvider.GetSavePath(), "*" + Backup);

    void Pass(SaveArchiveTestStep from, SaveArchiveTestStep to) => news.Enqueue(() => this.SendEvent(new SaveArchiveTestEvent(from, to)));

    void Fail(SaveArchiveFailedType type, string message, Exception problem)
    {
        if (isQuiet)
            return;
        this.LogError(message + problem.Message);
        news.Enqueue(() => this.SendEvent(new SaveArchiveFailedEvent(type, problem)));
    }

    static void Mark(string path, string text)
    {
        FileStep.Do(() => File.WriteAllText(path, text));
        Stepped?.Invoke();
    }

    static void Move(string from, string to)
    {
        FileStep.Do(() => File.Move(from, to, overwrite: true));
        Stepped?.Invoke();
    }

    static void Delete(string path)
    {
        FileStep.Do(() => File.Delete(path));
        Stepped?.Invoke();
    }

    static bool Try(Action work, [NotNullWhen(false)] out Exception? problem)
    {
        try
        {
            work();
            problem = null;
            return true;
        }
        catch (Exception caught) when (caught is IOException or UnauthorizedAccessException)
        {
            problem = caught;
            return false;
        }
    }
}
