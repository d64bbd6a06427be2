using System.Collections.Concurrent;
using Casolet.Base;

namespace Casolet.Platform;

/// <summary>Sent when analytics events can't be saved to the disk.</summary>
public readonly record struct BrimvaleIOEvent(string ExceptionName);

/// <summary>
/// Stores analytics events until they are sent: first in memory, then in numbered files with up to 50 events each. A file is deleted when
/// the service has accepted it. The game only adds events. <see cref="AnalyticsSender"/> does the rest on a background thread.
/// </summary>
public sealed class BrimvaleModel : AbstractModel
{
    const int _maxSingleRequestEventsCount = 50;
    const int MaxEventsInMemory = 1000;
    const int MaxEventAgeDays = 7;
    const string TemporarySuffix = ".part";

    readonly ConcurrentQueue<BrimvaleEvent> newEvents = new();
    readonly Lock working = new();
    readonly Waiting high = new("HighPriority", "currentHighPriorityFileIndex", true);
    readonly Waiting normal = new("NormalPriority", "currentNormalPriorityFileIndex", false);

    /// <summary>Called after each change on the disk. Tests use it to simulate a crash at that point.</summary>
    internal static Action? AfterFileChange { get; set; }

    /// <summary>Called with the error message when saving fails. Not called for further failures until saving has succeeded again.</summary>
    internal Action<string>? Failed { get; set; }

    /// <summary>Whether <see cref="VTNative"/> can provide the player's ID.</summary>
    internal bool IsUidAvailable { get; set; }

    bool hasSavingFailed;

    /// <summary>Queues an analytics event. A background thread saves and sends it.</summary>
    public void AddEventToMemory(BrimvaleEvent evt)
    {
        if (evt.Priority is not (EnumEventPriority.Normal or EnumEventPriority.High))
            return;
        AnalyticsLog.Tell(Log.Information, () => $"[内存记录] {evt}\n{evt.ToJsonObject().ToJsonString()}");
        newEvents.Enqueue(evt);
    }

    /// <summary>Returns the player's ID in the form that analytics messages contain.</summary>
    public string GetUid()
    {
        var message = new BrimvaleMessage();
        message.SetUid();
        return message.Uid;
    }

    public int GetHighPriorityEventsCountInMemory() => Count(EnumEventPriority.High, high);

    public int GetNormalPriorityEventsCountInMemory() => Count(EnumEventPriority.Normal, normal);

    public int GetHighPriorityFilesCount()
    {
        lock (working)
            return high.Files.Count;
    }

    public int GetNormalPriorityFilesCount()
    {
        lock (working)
            return normal.Files.Count;
    }

    /// <summary>Finds the files with unsent events from earlier runs of the program. If this fails, it can be called again.</summary>
    public void InitSavedDirectoryInfo()
    {
        lock (working)
        {
            high.Scan();
            normal.Scan();
        }
    }

    /// <summary>Saves all events from memory, or only those with high priority.</summary>
    public void SaveMessageToDisk(bool processAll)
    {
        lock (working)
        {
            while (newEvents.TryDequeue(out var next))
                (next.Priority == EnumEventPriority.High ? high : normal).Events.Add(next);
            if (high.Events.Count + (processAll ? normal.Events.Count : 0) > 0)
                Write(processAll);
            while (high.Events.Count + normal.Events.Count > MaxEventsInMemory)
                (normal.Events.Count > 0 ? normal : high).Events.RemoveAt(0);
        }
    }

    /// <summary>Returns the next saved message, high priority first. Null if there is none.</summary>
    internal (string File, BrimvaleMessage Message)? TryFetchMessageToSend()
    {
        lock (working)
            return high.Fetch() ?? normal.Fetch();
    }

    internal void RemoveSentEventsFromDisk(string file, BrimvaleMessage message)
    {
        AfterFileChange?.Invoke();
        lock (working)
        {
            var from = message.IsHighPriority ? high : normal;
            // If the file can't be deleted, it stays in the list and is sent again. The service recognizes events that it already has.
            FileRetry.DoOnce(() =>
            {
                File.Delete(file);
                from.Files.Remove(file);
                AnalyticsLog.Tell(Log.Information, () => $"[删除文件] {from.Kind}文件名 {Path.GetFileName(file)} 剩余文件 {from.Files.Count}个");
            }, problem => this.LogWarning(problem.Message));
        }
        AfterFileChange?.Invoke();
    }

    /// <summary>Deletes all unsent analytics events, from memory and from the disk.</summary>
    public void Clear()
    {
        lock (working)
        {
            newEvents.Clear();
            high.Clear();
            normal.Clear();
        }
    }

    int Count(EnumEventPriority priority, Waiting waiting)
    {
        lock (working)
            return waiting.Events.Count + newEvents.Count(next => next.Priority == priority);
    }

    void Write(bool processAll)
    {
        try
        {
            // Leave the remaining disk space to the game's saves.
            if (!DiskUtility.IsDiskEnough())
                throw new IOException("磁盘已满");
            BrimvaleEvent.SaveSequenceNumber();
            high.Write(IsUidAvailable);
            if (processAll)
                normal.Write(IsUidAvailable);
            hasSavingFailed = false;
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            // The error is sent to the analytics service. Remove the path of the data folder: it often contains the player's name.
            if (!hasSavingFailed)
                Failed?.Invoke(problem.Message.Replace(Application.PersistentDataPath, ""));
            hasSavingFailed = true;
        }
    }

    sealed class Waiting(string name, string counterKey, bool isHighPriority)
    {
        bool isFolderScanned, hasScanFailed;

        public string Kind { get; } = isHighPriority ? "高优先级" : "普通优先级";

        public List<BrimvaleEvent> Events { get; } = [];

        public List<string> Files { get; private set; } = [];

        static string Root => Path.Combine(Application.PersistentDataPath, "BVSaveData");

        string Folder => Directory.CreateDirectory(Path.Combine(Root, name)).FullName;

        public void Scan()
        {
            if (isFolderScanned)
                return;
            try
            {
                foreach (var file in Directory.GetFiles(Folder))
                    if (File.GetCreationTime(file) < System.DateTime.Now.AddDays(-MaxEventAgeDays)
                        || file.EndsWith(TemporarySuffix, StringComparison.Ordinal))
                        File.Delete(file);
                var numbered = Directory.GetFiles(Folder).Where(static file => int.TryParse(Path.GetFileName(file), out _));
                // This order puts 10 before 2, which is harmless because each event contains its time.
                Files = [.. numbered.OrderBy(Path.GetFileName, StringComparer.Ordinal)];
                isFolderScanned = true;
            }
            catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
            {
                if (!hasScanFailed)
                    Log.Warning($"Saved events of earlier runs can't be read yet: {problem.Message}");
                hasScanFailed = true;
            }
        }

        public void Write(bool isPlayerKnown)
        {
            while (Events.Count > 0)
            {
                var count = Math.Min(Events.Count, _maxSingleRequestEventsCount);
                var message = new BrimvaleMessage { IsHighPriority = isHighPriority };
                message.Initialize();
                if (isPlayerKnown)
                    message.SetUid();
                message.Events.AddRange(Events.GetRange(0, count));
                Write(message, GetUnusedFilePath());
                Events.RemoveRange(0, count);
            }
        }

        public (string, BrimvaleMessage)? Fetch()
        {
            while (Files.Count > 0)
            {
                var file = Files[0];
                try
                {
                    var message = new BrimvaleMessage();
                    message.FromBytes(File.ReadAllBytes(file));
                    if (message.Events.Count > 0)
                    {
                        AnalyticsLog.Tell(Log.Information, () => isHighPriority
                            ? $"[加载文件] 高优先级文件名 {Path.GetFileName(file)}, 事件 {message}"
                            : $"<color=#00FF00>[加载文件]</color> 普通优先级文件名{Path.GetFileName(file)} "
                                + FormatEventsForLog("加载", message));
                        return (file, message);
                    }
                }
                catch (Exception problem) when (problem is IOException and not EndOfStreamException or UnauthorizedAccessException)
                {
                    // Skip this file, but don't delete it: the next start of the game tries to read it again.
                    if (problem is FileNotFoundException)
                        AnalyticsLog.Tell(Log.Information, () => $"<color=#00FF00>[加载文件]</color> {Kind}消息文件{file}不存在, 移除");
                    Files.RemoveAt(0);
                    continue;
                }
                catch (Exception problem)
                {
                    Log.Warning($"{file} is damaged: {problem.Message}");
                }
                Files.RemoveAt(0);
                File.Delete(file);
            }
            return null;
        }

        public void Clear()
        {
            Events.Clear();
            Files.Clear();
            foreach (var file in Directory.GetFiles(Folder))
                File.Delete(file);
        }

        void Write(BrimvaleMessage message, string file)
        {
            var name = (isHighPriority ? "[文件保存] 高优先级文件名 " : "<color=#FFFF00>[文件保存]</color> 普通优先级文件名 ") + Path.GetFileName(file);
            try
            {
                IOSystem.WriteThrough(file + TemporarySuffix, message.ToBytes());
                AfterFileChange?.Invoke();
                File.Move(file + TemporarySuffix, file);
                AfterFileChange?.Invoke();
            }
            catch (Exception problem)
            {
                AnalyticsLog.Tell(Log.Information, () => $"{name} 异常:{problem.Message}");
                throw;
            }
            Files.Add(file);
            AnalyticsLog.Tell(Log.Information, () => isHighPriority
                ? $"{name} 事件{message}全部文件数量为:{Files.Count}"
                : $"{name} 全部文件数量为:{Files.Count} {FormatEventsForLog("保存", message)}");
        }

        static string FormatEventsForLog(string action, BrimvaleMessage message) =>
            $"{action}的事件数量为:{message.Events.Count} 列表如下(点击查看全部)\n{message}";

        // Returns an unused file name. After a crash, the saved counter can be too low, so skip numbers of existing files.
        string GetUnusedFilePath()
        {
            var number = KeyValueSettings.Get(counterKey, 1);
            while (File.Exists(Path.Combine(Folder, $"{number}")))
                number++;
            KeyValueSettings.Set(counterKey, number + 1);
            return Path.Combine(Folder, $"{number}");
        }
    }
}
