using System.Collections.Concurrent;
using Casolet.Base;
using Casolet.Engine;

namespace Casolet.Platform;

/// <summary>
/// What waits to be sent: first in memory, then in numbered files of up to 50 events, which are gone once the service has taken them.
/// The game only hands events over; all else is done by the sender beside it.
/// </summary>
public sealed class BrimvaleModel : AbstractModel
{
    const int _maxSingleRequestEventsCount = 50;
    const int MostInMemory = 1000;
    const int DaysToKeep = 7;
    const string Unfinished = ".part";

    readonly ConcurrentQueue<BrimvaleEvent> told = new();
    readonly Lock working = new();
    readonly Waiting high = new("HighPriority", "currentHighPriorityFileIndex", true);
    readonly Waiting normal = new("NormalPriority", "currentNormalPriorityFileIndex", false);

    /// <summary>Called after each change on the disk: tests end the program there.</summary>
    internal static Action? Stepped { get; set; }

    /// <summary>Hears once of each time in which nothing can be written.</summary>
    internal Action<string>? Failed { get; set; }

    bool hasFailed;

    /// <summary>Costs the game's thread nothing more.</summary>
    public void AddEventToMemory(BrimvaleEvent evt)
    {
        if (evt.Priority is EnumEventPriority.Normal or EnumEventPriority.High)
            told.Enqueue(evt);
    }

    /// <summary>Takes up what earlier runs have left, as soon as it can be listed.</summary>
    public void InitSavedDirectoryInfo()
    {
        lock (working)
        {
            high.Scan();
            normal.Scan();
        }
    }

    /// <summary>Writes all that waits, or what is urgent.</summary>
    public void SaveMessageToDisk(bool processAll)
    {
        lock (working)
        {
            while (told.TryDequeue(out var next))
                (next.Priority == EnumEventPriority.High ? high : normal).Events.Add(next);
            if (high.Events.Count + (processAll ? normal.Events.Count : 0) > 0)
                Write(processAll);
            while (high.Events.Count + normal.Events.Count > MostInMemory)
                (normal.Events.Count > 0 ? normal : high).Events.RemoveAt(0);
        }
    }

    /// <summary>The oldest batch, urgent ones first; none when nothing waits.</summary>
    internal (string File, BrimvaleMessage Message)? TryFetchMessageToSend()
    {
        lock (working)
            return high.Fetch() ?? normal.Fetch();
    }

    internal void RemoveSentEventsFromDisk(string file, BrimvaleMessage message)
    {
        Stepped?.Invoke();
        lock (working)
        {
            var from = message.IsHighPriority ? high : normal;
            try
            {
                File.Delete(file);
                from.Files.Remove(file);
            }
            catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
            {
                // It stays in the list and is sent again; the service knows it then.
                this.LogWarning(problem.Message);
            }
        }
        Stepped?.Invoke();
    }

    /// <summary>Nothing that waited is left, neither in memory nor on the disk.</summary>
    public void Clear()
    {
        lock (working)
        {
            told.Clear();
            high.Clear();
            normal.Clear();
        }
    }

    void Write(bool processAll)
    {
        try
        {
            // The game may be all that still fits: its saves come first.
            if (!DiskUtility.IsDiskEnough())
                throw new IOException("磁盘已满");
            BrimvaleEvent.KeepSeq();
            high.Write();
            if (processAll)
                normal.Write();
            hasFailed = false;
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            if (!hasFailed)
                Failed?.Invoke(problem.Message);
            hasFailed = true;
        }
    }

    sealed class Waiting(string name, string counterKey, bool isHighPriority)
    {
        bool isScanned, hasFailed;

        public List<BrimvaleEvent> Events { get; } = [];

        public List<string> Files { get; private set; } = [];

        static string Root => Path.Combine(Application.PersistentDataPath, "BVSaveData");

        string Folder => Directory.CreateDirectory(Path.Combine(Root, name)).FullName;

        public void Scan()
        {
            if (isScanned)
                return;
            try
            {
                foreach (var file in Directory.GetFiles(Folder))
                    if (File.GetCreationTime(file) < System.DateTime.Now.AddDays(-DaysToKeep) || file.EndsWith(Unfinished, StringComparison.Ordinal))
                        File.Delete(file);
                var numbered = Directory.GetFiles(Folder).Where(static file => int.TryParse(Path.GetFileName(file), out _));
                // In the order of texts: 10 comes before 2.
                Files = [.. numbered.OrderBy(Path.GetFileName, StringComparer.Ordinal)];
                isScanned = true;
            }
            catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
            {
                if (!hasFailed)
                    Log.Warning($"Events of earlier runs wait: {problem.Message}");
                hasFailed = true;
            }
        }

        public void Write()
        {
            while (Events.Count > 0)
            {
                var count = Math.Min(Events.Count, _maxSingleRequestEventsCount);
                var message = new BrimvaleMessage { IsHighPriority = isHighPriority };
                message.Initialize();
                message.SetUid();
                message.Events.AddRange(Events.GetRange(0, count));
                var file = NextFile();
                IOSystem.WriteThrough(file + Unfinished, message.ToBytes());
                Stepped?.Invoke();
                File.Move(file + Unfinished, file);
                Stepped?.Invoke();
                Events.RemoveRange(0, count);
                Files.Add(file);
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
                        return (file, message);
                }
                catch (Exception problem) when (problem is IOException and not EndOfStreamException or UnauthorizedAccessException)
                {
                    // It can't be read now, but perhaps at the next start.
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

        // The count is written later than the file: after a crash it may name one that still waits.
        string NextFile()
        {
            var number = KeyValueSettings.Get(counterKey, 1);
            while (File.Exists(Path.Combine(Folder, $"{number}")))
                number++;
            KeyValueSettings.Set(counterKey, number + 1);
            return Path.Combine(Folder, $"{number}");
        }
    }
}
