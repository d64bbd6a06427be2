using Casolet.Base;

namespace Casolet.Platform;

public static class IOEvents
{
    public readonly record struct DiskFull;
}

/// <summary>Reads and writes files. SafeWriteAllBytes is atomic: after a crash, the file has either its old or its new content.</summary>
public sealed class IOSystem : AbstractSystem
{
    const string _TEMP = ".temp";
    const string _LOCK = ".lock";
    const string _BACKUP = ".bak";
    const string _SUCCEED = ".succeed";
    const string _DISK_FULL = "磁盘已满";

    int _preFrameCount = -1;
    bool _isDiskEnough;

    /// <summary>Checks the free disk space, at most once per frame. Sends <see cref="IOEvents.DiskFull"/> if there isn't enough.</summary>
    public bool IsDiskEnough()
    {
        if (Clock.Frame == _preFrameCount)
            return _isDiskEnough;
        _preFrameCount = Clock.Frame;
        _isDiskEnough = DiskUtility.IsDiskEnough();
        if (!_isDiskEnough)
        {
            this.LogError(_DISK_FULL);
            this.SendEvent<IOEvents.DiskFull>();
        }
        return _isDiskEnough;
    }

    public bool IsFileAccessible(string filePath) =>
        TryRun(() => new FileStream(filePath, FileMode.Open, FileAccess.ReadWrite, FileShare.None).Dispose(), out _);

    public Task<bool> IsFileAccessibleAsync(string filePath) => Task.Run(() => IsFileAccessible(filePath));

    public void MoveFile(string srcFilePath, string dstFilePath, bool overwrite)
    {
        if (!File.Exists(srcFilePath))
            throw new FileNotFoundException($"路径不存在：{srcFilePath}");
        if (!overwrite && File.Exists(dstFilePath))
            throw new IOException($"文件已存在：{dstFilePath}");
        FileRetry.Do(() => File.Move(srcFilePath, dstFilePath, overwrite));
    }

    public bool SafeMoveFile(string srcFilePath, string dstFilePath, out Exception? error, bool overwrite) =>
        TryRun(() => MoveFile(srcFilePath, dstFilePath, overwrite), out error);

    /// <summary>Deletes a file. Also succeeds if the file doesn't exist.</summary>
    public bool SafeDeleteFile(string filePath, out Exception? error) => TryRun(() =>
    {
        if (File.Exists(filePath))
            FileRetry.Do(() => File.Delete(filePath));
    }, out error);

    public byte[]? ReadAllBytes(string filePath, out Exception? error)
    {
        byte[]? bytes = null;
        TryRun(() => bytes = File.ReadAllBytes(filePath), out error);
        return bytes;
    }

    public bool WriteAllBytes(string filePath, byte[] bytes, out Exception? error) => TryRun(() => WriteAllBytes(filePath, bytes), out error);

    /// <summary>Writes a file and waits until the data is on the disk. Throws if there isn't enough space.</summary>
    public void WriteAllBytes(string filePath, byte[] bytes)
    {
        if (!IsDiskEnough())
            throw new IOException($"{_DISK_FULL}: {filePath}");
        WriteThrough(filePath, bytes);
    }

    /// <summary>Writes a file without checking the free disk space. Can be called on any thread.</summary>
    public static void WriteThrough(string filePath, byte[] bytes)
    {
        using var file = FileRetry.Do(() => new FileStream(filePath, FileMode.Create, FileAccess.Write, FileShare.None));
        file.Write(bytes);
        file.Flush(flushToDisk: true);
    }

    /// <summary>Writes the new content to a temporary file, which then replaces the old file.</summary>
    public bool SafeWriteAllBytes(string filePath, byte[] bytes, out Exception? error)
    {
        if (!IsDiskEnough())
        {
            error = new IOException($"{_DISK_FULL}: {filePath}");
            return false;
        }
        // Finish or undo an interrupted write first, so that its temporary files aren't mistaken for the new ones.
        if (!RecoverInterruptedWrite(filePath, out error) || !WriteAllBytes(filePath + _TEMP, bytes, out error))
            return false;
        FileRetry.AfterFileChange?.Invoke();
        return TryRun(() =>
        {
            FileRetry.WriteAllText(filePath + _LOCK, "");
            if (File.Exists(filePath))
                FileRetry.Move(filePath, filePath + _BACKUP);
            FileRetry.Move(filePath + _TEMP, filePath);
            FileRetry.WriteAllText(filePath + _SUCCEED, "");
            DeleteTemporaryFiles(filePath);
        }, out error);
    }

    /// <summary>Reads a file. If a crash interrupted the last write, completes that write or restores the old content first.</summary>
    public byte[]? SafeReadAllBytes(string filePath, out Exception? error) =>
        RecoverInterruptedWrite(filePath, out error) ? ReadAllBytes(filePath, out error) : null;

    bool RecoverInterruptedWrite(string filePath, out Exception? error) => TryRun(() =>
    {
        if (File.Exists(filePath + _SUCCEED))
            DeleteTemporaryFiles(filePath);
        if (!File.Exists(filePath + _LOCK))
            return;
        if (File.Exists(filePath + _BACKUP))
            FileRetry.Move(filePath + _BACKUP, filePath);
        FileRetry.Delete(filePath + _LOCK);
    }, out error);

    // Delete the ".succeed" file last. It shows that the new content is complete.
    static void DeleteTemporaryFiles(string filePath)
    {
        FileRetry.Delete(filePath + _LOCK);
        FileRetry.Delete(filePath + _BACKUP);
        FileRetry.Delete(filePath + _SUCCEED);
    }

    static bool TryRun(Action work, out Exception? error)
    {
        try
        {
            work();
            error = null;
            return true;
        }
        catch (Exception problem)
        {
            error = problem;
            return false;
        }
    }
}
