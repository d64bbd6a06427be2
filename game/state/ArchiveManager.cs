using Casolet.Engine;
using Casolet.Platform;

namespace Casolet.State;

/// <summary>
/// The one writer of save files. A save is all or nothing, whatever happens in between: new contents are written beside
/// the old files, a lock marks the time in which they take their places, and a second mark says that all have.
/// The next start finishes or takes back what was cut short.
/// </summary>
public sealed partial class ArchiveManager : AbstractSystem
{
    const string Temporary = ".temp";
    const string Backup = ".bak";

    (List<IManagedModel>, List<IManagedCollectionDataModel>)? models;
    int lastSaveFrame;
    Unit? unit;

    public static ArchiveManager? Instance { get; private set; }

    /// <summary>The save folder, which exists once asked for.</summary>
    public static string RootPath => Directory.CreateDirectory(Path.Combine(Application.PersistentDataPath, ArchiveDataSetting.Instance.archiveRoot)).FullName + "/";

    /// <summary>Called after each change on the disk: tests end the program there.</summary>
    internal static Action? Stepped { get; set; }

    public bool isSaveEnabled { get; set; } = true;

    public ArchivePathProvider pathProvider { get; set; } = new();

    public string saveArchiveLockFilePath => pathProvider.GetSavePath() + "saveArchiveLock";

    public string saveArchiveSucceedFilePath => pathProvider.GetSavePath() + "saveArchiveSucceed";

    protected override void OnInit()
    {
        Instance = this;
        lastSaveFrame = -(ArchiveDataSetting.Instance.saveIntervalFrameCount + 1);
        CheckAndHandleLastSave();
    }

    protected override void OnReset()
    {
        var (single, collections) = GetAllModels();
        single.ForEach(static model => model.OnReset());
        collections.ForEach(static model => model.OnReset());
    }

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

    /// <summary>
    /// What belongs together: all that is asked to be saved until this is disposed is written in one step then. So a power cut
    /// leaves a task claimed and its reward there, or neither.
    /// </summary>
    public static IDisposable? SaveAsOne() => Instance is { unit: null } writer ? writer.unit = new Unit(writer) : null;

    /// <summary>Writes the models and the ready items in one step; events tell how it went.</summary>
    /// <param name="immediately">Else a save soon after the last one is refused.</param>
    public void Save(List<IManagedModel>? models, List<(string Name, byte[] Bytes)>? collectionModelSaveInfos, bool immediately)
    {
        if (unit != null && (models ?? (object?)collectionModelSaveInfos) != null)
        {
            unit.Add(models, collectionModelSaveInfos);
            return;
        }
        if (!isSaveEnabled)
        {
            this.LogInformation("当前没有启用保存存档，直接返回成功");
            this.SendEvent(new SaveArchiveSucceedEvent(false));
            return;
        }
        var interval = ArchiveDataSetting.Instance.saveIntervalFrameCount;
        if (!immediately && Clock.Frame - lastSaveFrame < interval)
        {
            var text = $"距离上一次写入存档间隔过短，不执行保存，上次存档帧为{lastSaveFrame}，当前间隔为{interval}";
            this.LogWarning(text);
            this.SendEvent(new SaveArchiveFailedEvent(SaveArchiveFailedType.SaveTooFast, new InvalidOperationException(text)));
            return;
        }
        lastSaveFrame = Clock.Frame;
        List<(string Name, byte[] Bytes)> items;
        try
        {
            items = Collect(models, collectionModelSaveInfos);
        }
        catch (Exception problem)
        {
            this.LogError(problem.ToString());
            this.SendEvent(new SaveArchiveFailedEvent(SaveArchiveFailedType.SerializeFailed, problem));
            return;
        }
        Write(items);
    }

    /// <summary>Asked once; models that are registered later aren't in it.</summary>
    public (List<IManagedModel>, List<IManagedCollectionDataModel>) GetAllModels() => models ??= (
        [.. Architecture.Current.Models.OfType<IManagedModel>()],
        [.. Architecture.Current.Models.OfType<IManagedCollectionDataModel>()]);

    public static bool IsVariableEmpty(object? value, Type type) => value == null || (type.IsValueType && value.Equals(Activator.CreateInstance(type)));

    List<(string, byte[])> Collect(List<IManagedModel>? wanted, List<(string, byte[])>? ready)
    {
        var items = new List<(string, byte[])>();
        if (wanted == null && ready == null)
        {
            this.LogWarning("尽量不采用全部保存的方式！");
            (wanted, var collections) = GetAllModels();
            ready = [.. collections.SelectMany(static model => model.ToBytes(null))];
        }
        foreach (var model in wanted ?? [])
            if (model.GetSerializer() is { } record && !IsVariableEmpty(record, record.GetType()))
                items.Add((model.GetFileName(), model.ToBytes()));
        items.AddRange(ready ?? []);
        return items;
    }

    void Write(List<(string Name, byte[] Bytes)> items)
    {
        // A mark that an earlier save couldn't remove would make the next start take this save's files for finished.
        if (File.Exists(saveArchiveSucceedFilePath) && !Try(CleanUp, out var left))
            this.LogWarning($"The backups of an earlier save are still there: {left.Message}");
        if (File.Exists(saveArchiveLockFilePath))
        {
            const string text = "存档流程锁文件存在，这种情况不应该存在";
            this.LogError(text);
            this.SendEvent(new SaveArchiveFailedEvent(SaveArchiveFailedType.SaveArchiveLocked, new InvalidOperationException(text)));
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
            Try(() => Delete(saveArchiveLockFilePath), out _);
            Pass(SaveArchiveTestStep.RecoverArchivesFromBackup, SaveArchiveTestStep.None);
            if (isBack)
                Fail(SaveArchiveFailedType.MoveTempArchivesToRegularAndBackupFailed, "临时存档变为正式存档失败：", problem);
            else
                Fail(SaveArchiveFailedType.RecoverArchivesFromBackupFailed, "从备份存档回滚失败：", fault!);
            return;
        }
        Pass(SaveArchiveTestStep.MoveTempArchivesToRegularAndBackup, SaveArchiveTestStep.DeleteBackupArchives);

        var isClean = Try(CleanUp, out problem);
        Pass(SaveArchiveTestStep.DeleteBackupArchives, SaveArchiveTestStep.None);
        if (!isClean)
        {
            Fail(SaveArchiveFailedType.DeleteBackupArchivesFailed, "删除备份文件失败：", problem!);
            return;
        }
        this.LogInformation("本次存档成功");
        this.SendEvent(new SaveArchiveSucceedEvent(true));
    }

    void WriteTemporary(List<string> paths, List<(string Name, byte[] Bytes)> items)
    {
        var files = this.GetSystem<IOSystem>();
        for (var i = 0; i < paths.Count; i++)
        {
            files.WriteAllBytes(paths[i] + Temporary, items[i].Bytes);
            Stepped?.Invoke();
        }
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
        Mark(saveArchiveSucceedFilePath, "");
    }

    // The lock names the files that the save has added: they have no backup to go back to.
    void TakeBack()
    {
        foreach (var name in File.ReadAllLines(saveArchiveLockFilePath))
            Delete(pathProvider.GetSavePath() + Path.GetFileName(name));
        foreach (var backup in Backups())
            Move(backup, backup[..^Backup.Length]);
        Delete(saveArchiveLockFilePath);
    }

    // The lock goes first: alone, it would mean that the save is to be taken back.
    void CleanUp()
    {
        foreach (var backup in Backups())
            Delete(backup);
        Delete(saveArchiveLockFilePath);
        Delete(saveArchiveSucceedFilePath);
    }

    string[] Backups() => Directory.GetFiles(pathProvider.GetSavePath(), "*" + Backup);

    void Pass(SaveArchiveTestStep from, SaveArchiveTestStep to) => this.SendEvent(new SaveArchiveTestEvent(from, to));

    void Fail(SaveArchiveFailedType type, string message, Exception problem)
    {
        this.LogError(message + problem.Message);
        this.SendEvent(new SaveArchiveFailedEvent(type, problem));
    }

    sealed class Unit(ArchiveManager writer) : IDisposable
    {
        readonly List<IManagedModel> models = [];
        readonly Dictionary<string, byte[]> items = [];

        public void Add(List<IManagedModel>? models, List<(string Name, byte[] Bytes)>? items)
        {
            this.models.AddRange((models ?? []).Except(this.models));
            foreach (var (name, bytes) in items ?? [])
                this.items[name] = bytes;
        }

        public void Dispose()
        {
            writer.unit = null;
            if (models.Count + items.Count > 0)
                writer.Save(models, [.. items.Select(static item => (item.Key, item.Value))], immediately: true);
        }
    }

    static void Mark(string path, string text)
    {
        File.WriteAllText(path, text);
        Stepped?.Invoke();
    }

    static void Move(string from, string to)
    {
        File.Move(from, to, overwrite: true);
        Stepped?.Invoke();
    }

    static void Delete(string path)
    {
        File.Delete(path);
        Stepped?.Invoke();
    }

    static bool Try(Action work, [System.Diagnostics.CodeAnalysis.NotNullWhen(false)] out Exception? problem)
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
