using System.Collections.Concurrent;
using System.Diagnostics;
using System.Diagnostics.CodeAnalysis;
using Casolet.Base;
using Casolet.Platform;

namespace Casolet.State;

// Each save is written completely or not at all, even if the program is killed:
// 1. Write the new contents to temporary files.
// 2. Create a lock file. Then replace the old files, and keep backups of them.
// 3. Create a success file. Then delete the backups, the lock file and the success file.
// If the next start finds a success file, it finishes step 3. If it only finds a lock file, it restores the backups.
public sealed partial class ArchiveManager
{
    const string Temporary = ".temp";
    const string BackupSuffix = ".bak";

    const double RetryDelaySeconds = 2;

    /// <summary>If saves keep failing for this many seconds, the player is notified.</summary>
    const double SaveErrorNoticeDelaySeconds = 10;

    /// <summary>How long a failed save is retried while the game closes. Another program may have locked a file for a moment.</summary>
    static readonly TimeSpan closingRetryTimeout = TimeSpan.FromSeconds(2);

    // Actions from the background thread that must run on the main thread, such as sending events.
    readonly ConcurrentQueue<Action> mainThreadActions = new();

    Task writing = Task.CompletedTask;
    bool isPollingWriteTask;

    // Data to write, by file name. Other threads read this dictionary, so replace it and never change it.
    Dictionary<string, byte[]> waiting = [];
    TimerTask? retryTimer;

    // The time at which the player is notified of failing saves. Null while saves succeed, double.MaxValue after the notification.
    double? saveErrorNotificationTime;

    // Whether the current save is a retry. Its first failure was already reported.
    bool isRetry;

    // Set while the game closes. The last save may use the disk space that is normally kept free.
    bool isClosing;

    static ArchiveManager() => AppDomain.CurrentDomain.ProcessExit += static (_, _) => Instance?.writing.Wait();

    /// <summary>Whether the background thread is still writing.</summary>
    public bool IsWriting => !writing.IsCompleted;

    /// <summary>Handles a save that was interrupted: finishes it if all files had been replaced, otherwise restores the old files.</summary>
    public void CheckAndHandleLastSave()
    {
        if (File.Exists(saveArchiveSucceedFilePath))
        {
            this.LogWarning("上次保存存档成功了，但是仍存在成功标记文件，需要删除备份存档");
            if (!TryRun(CleanUp, out var problem))
                this.SendEvent(new InvalidArchiveEvent(InvalidArchiveType.DeleteBackupArchivesFailed, problem));
        }
        else if (File.Exists(saveArchiveLockFilePath))
        {
            this.LogWarning("上次保存存档失败了，但是仍存在流程锁文件，需要从备份存档回滚");
            if (!TryRun(RollBack, out var problem))
            {
                // Some files may be new and others old, so the game must not continue with them.
                isSaveEnabled = false;
                this.SendEvent(new InvalidArchiveEvent(InvalidArchiveType.RecoverArchivesFromBackupFailed, problem));
            }
        }
    }

    /// <summary>Waits until all saves are written or have failed. <see cref="HasUnwrittenData"/> finds failed ones.</summary>
    public void Finish()
    {
        writing.Wait();
        RunMainThreadActions();
    }

    /// <summary>Whether a file's newest data couldn't be written to the disk yet.</summary>
    public bool HasUnwrittenData(string path)
    {
        Finish();
        return waiting.ContainsKey(Path.GetFileName(path));
    }

    void FinishSavingBeforeExit()
    {
        Finish();
        isClosing = true;
        for (var began = Stopwatch.GetTimestamp(); waiting.Count > 0 && Stopwatch.GetElapsedTime(began) < closingRetryTimeout; Finish())
        {
            Thread.Sleep(100);
            RetryWriting();
        }
        if (waiting.Count > 0)
            this.LogError($"These saves couldn't be written before the game closed: {string.Join(' ', waiting.Keys)}");
    }

    /// <summary>Writes the given files and discards all earlier data that couldn't be written yet.</summary>
    /// <exception cref="IOException">The files can't be written. Nothing has changed.</exception>
    void Replace(List<(string Name, byte[] Bytes)> items)
    {
        writing.Wait();
        var before = waiting;
        waiting = [];
        QueueWrite(items);
        writing.Wait();
        if (waiting.Count == 0)
            return;
        waiting = before;
        throw new IOException("The saves can't be written");
    }

    void DiscardUnwrittenData()
    {
        writing.Wait();
        waiting = [];
        retryTimer?.Cancel();
    }

    void RetryWriting() => QueueWrite([], isRetry: true);

    void QueueWrite(List<(string Name, byte[] Bytes)> items, bool isRetry = false)
    {
        writing = writing.ContinueWith(_ =>
        {
            this.isRetry = isRetry;
            // Nothing to retry: another save has written the files in the meantime.
            if (isRetry && waiting.Count == 0)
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
        if (!isPollingWriteTask)
            Engine.Timer.RunInNextFrame(PollWriteTask);
        isPollingWriteTask = true;
    }

    void PollWriteTask()
    {
        isPollingWriteTask = !writing.IsCompleted;
        if (isPollingWriteTask)
        {
            Engine.Timer.RunInNextFrame(PollWriteTask);
            return;
        }
        retryTimer?.Cancel();
        if (waiting.Count == 0)
            saveErrorNotificationTime = null;
        else
        {
            retryTimer = Engine.Timer.After(RetryDelaySeconds, RetryWriting);
            saveErrorNotificationTime ??= Clock.Time + SaveErrorNoticeDelaySeconds;
        }
        if (Clock.Time >= saveErrorNotificationTime)
        {
            saveErrorNotificationTime = double.MaxValue;
            this.SendEvent<SavingKeepsFailingEvent>();
        }
        RunMainThreadActions();
    }

    void RunMainThreadActions()
    {
        while (mainThreadActions.TryDequeue(out var action))
            action();
    }

    void Write(List<(string Name, byte[] Bytes)> items)
    {
        // Remove the previous save's success file, which would make a failed save look complete.
        if (File.Exists(saveArchiveSucceedFilePath) && !TryRun(CleanUp, out var left))
        {
            Fail(SaveArchiveFailedType.DeleteBackupArchivesFailed, "删除备份文件失败：", left);
            return;
        }
        if (File.Exists(saveArchiveLockFilePath))
        {
            const string text = "存档流程锁文件存在，这种情况不应该存在";
            Fail(SaveArchiveFailedType.SaveArchiveLocked, "", new InvalidOperationException(text));
            // The previous save failed. Restore the old files first, so that the incomplete ones don't become the backups of this save.
            if (!TryRun(RollBack, out var half))
            {
                Fail(SaveArchiveFailedType.RecoverArchivesFromBackupFailed, "从备份存档回滚失败：", half);
                return;
            }
        }
        var paths = items.ConvertAll(item => pathProvider.GetSavePath() + item.Name);

        ReportStep(SaveArchiveTestStep.None, SaveArchiveTestStep.SaveTempArchives);
        if (!TryRun(() => WriteTemporaryFiles(paths, items), out var problem))
        {
            ReportStep(SaveArchiveTestStep.SaveTempArchives, SaveArchiveTestStep.None);
            Fail(SaveArchiveFailedType.SaveTempArchivesFailed, "写入临时存档失败：", problem);
            return;
        }
        ReportStep(SaveArchiveTestStep.SaveTempArchives, SaveArchiveTestStep.MoveTempArchivesToRegularAndBackup);

        if (!TryRun(() => ReplaceSaveFiles(paths), out problem))
        {
            ReportStep(SaveArchiveTestStep.MoveTempArchivesToRegularAndBackup, SaveArchiveTestStep.RecoverArchivesFromBackup);
            var isBack = TryRun(RollBack, out var fault);
            ReportStep(SaveArchiveTestStep.RecoverArchivesFromBackup, SaveArchiveTestStep.None);
            if (isBack)
                Fail(SaveArchiveFailedType.MoveTempArchivesToRegularAndBackupFailed, "临时存档变为正式存档失败：", problem);
            else
                Fail(SaveArchiveFailedType.RecoverArchivesFromBackupFailed, "从备份存档回滚失败：", fault!);
            return;
        }
        ReportStep(SaveArchiveTestStep.MoveTempArchivesToRegularAndBackup, SaveArchiveTestStep.DeleteBackupArchives);
        waiting = [];

        var isClean = TryRun(CleanUp, out problem);
        ReportStep(SaveArchiveTestStep.DeleteBackupArchives, SaveArchiveTestStep.None);
        if (!isClean)
        {
            // All files are in place. Delete the lock file, so that the next start can't roll them back.
            TryRun(() => FileRetry.Delete(saveArchiveLockFilePath), out _);
            Fail(SaveArchiveFailedType.DeleteBackupArchivesFailed, "删除备份文件失败：", problem!);
            return;
        }
        // The save is complete, even if its spare copies can't be written.
        TryRun(() => items.ForEach(item => SaveFileBackups.Keep(pathProvider.GetSavePath() + item.Name, item.Bytes)), out _);
        this.LogInformation("本次存档成功");
        mainThreadActions.Enqueue(() => this.SendEvent(new SaveArchiveSucceedEvent(true)));
    }

    void WriteTemporaryFiles(List<string> paths, List<(string Name, byte[] Bytes)> items)
    {
        // Check the free space here on the background thread, because even querying it can be slow.
        if (paths.Count > 0 && !isClosing && !DiskUtility.IsDiskEnough())
        {
            // This method also notifies the player.
            if (!isRetry)
                mainThreadActions.Enqueue(() => this.GetSystem<IOSystem>().IsDiskEnough());
            throw new IOException($"磁盘已满: {paths[0]}{Temporary}");
        }
        // Delete old backups, because they would be restored if this save fails. If the original file is missing, keep the backup: it is the only
        // copy.
        foreach (var backup in Backups().Where(static backup => File.Exists(backup[..^BackupSuffix.Length])))
            FileRetry.Delete(backup);
        for (var i = 0; i < paths.Count; i++)
        {
            // A temporary file that belongs to another user can be deleted, but not overwritten.
            FileRetry.Do(() => File.Delete(paths[i] + Temporary));
            IOSystem.WriteThrough(paths[i] + Temporary, items[i].Bytes);
            FileRetry.AfterFileChange?.Invoke();
        }
        SaveFileBackups.Expect(pathProvider.GetSavePath(), items);
        FileRetry.AfterFileChange?.Invoke();
        var newFiles = items.Where((_, i) => !File.Exists(paths[i])).Select(static item => item.Name);
        FileRetry.WriteAllText(saveArchiveLockFilePath, string.Join('\n', newFiles));
    }

    void ReplaceSaveFiles(List<string> paths)
    {
        foreach (var path in paths)
        {
            if (File.Exists(path))
                FileRetry.Move(path, path + BackupSuffix);
            FileRetry.Move(path + Temporary, path);
        }
        FileRetry.WriteAllText(saveArchiveSucceedFilePath, string.Join('\n', paths.ConvertAll(Path.GetFileName)));
    }

    // Undoes an incomplete save: deletes new files, and restores all backups.
    void RollBack()
    {
        // If the disk was full, this file may exist although the save failed.
        FileRetry.Delete(saveArchiveSucceedFilePath);
        foreach (var name in FileRetry.Do(static () => File.ReadAllLines(saveArchiveLockFilePath)))
            FileRetry.Delete(pathProvider.GetSavePath() + Path.GetFileName(name));
        foreach (var backup in Backups())
            FileRetry.Move(backup, backup[..^BackupSuffix.Length]);
        FileRetry.Delete(saveArchiveLockFilePath);
    }

    // Deletes the backups of a completed save, but no others, because they may be the only copies of their files.
    // The lock file must be deleted before the success file. Otherwise, the next start could undo the save.
    void CleanUp()
    {
        // The success file lists the saved files. If the list is empty, delete all backups.
        var saved = FileRetry.Do(static () => File.ReadAllLines(saveArchiveSucceedFilePath));
        var backups = saved.Length == 0
            ? Backups()
            : Array.ConvertAll(saved, name => pathProvider.GetSavePath() + Path.GetFileName(name) + BackupSuffix);
        foreach (var backup in backups)
            FileRetry.Delete(backup);
        FileRetry.Delete(saveArchiveLockFilePath);
        FileRetry.Delete(saveArchiveSucceedFilePath);
    }

    string[] Backups() => Directory.GetFiles(pathProvider.GetSavePath(), "*" + BackupSuffix);

    void ReportStep(SaveArchiveTestStep from, SaveArchiveTestStep to) =>
        mainThreadActions.Enqueue(() => this.SendEvent(new SaveArchiveTestEvent(from, to)));

    void Fail(SaveArchiveFailedType type, string message, Exception problem)
    {
        if (isRetry)
            return;
        this.LogError(message + problem.Message);
        mainThreadActions.Enqueue(() => this.SendEvent(new SaveArchiveFailedEvent(type, problem)));
    }

    static bool TryRun(Action action, [NotNullWhen(false)] out Exception? problem)
    {
        try
        {
            action();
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
