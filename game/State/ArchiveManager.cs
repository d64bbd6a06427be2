namespace Casolet.State;

/// <summary>Writes the save files. If a save contains several files, either all of them are replaced or none.</summary>
public sealed partial class ArchiveManager : AbstractSystem
{
    (List<IManagedModel>, List<IManagedCollectionDataModel>)? models;
    int lastSaveFrame;
    Unit? unit;

    public static ArchiveManager? Instance { get; private set; }

    /// <summary>The path of the save folder, with a trailing "/". Creates the folder if it is missing.</summary>
    public static string RootPath =>
        Directory.CreateDirectory(Path.Combine(Application.PersistentDataPath, ArchiveDataSetting.Instance.archiveRoot)).FullName + "/";

    public static ArchivePathProvider pathProvider { get; set; } = new();

    public static string saveArchiveLockFilePath => pathProvider.GetSavePath() + "saveArchiveLock";

    public static string saveArchiveSucceedFilePath => pathProvider.GetSavePath() + "saveArchiveSucceed";

    /// <summary>False if existing saves can't be read. Then, they must not be overwritten.</summary>
    public bool isSaveEnabled { get; set; } = true;

    protected override void OnInit()
    {
        Instance = this;
        lastSaveFrame = -(ArchiveDataSetting.Instance.saveIntervalFrameCount + 1);
        // This fails if the save folder is a link to a drive that isn't connected.
        if (!TryRun(CheckAndHandleLastSave, out _))
        {
            isSaveEnabled = false;
            return;
        }
        var folder = pathProvider.GetSavePath();
        writing = Task.Run(() => TryRun(() => SaveFileBackups.Complete(folder), out _));
        this.RegisterEvent<ApplicationQuitEvent>(_ => FinishSavingBeforeExit());
    }

    protected override void OnReset()
    {
        Finish();
        DiscardUnwrittenData();
        var (single, collections) = GetAllModels();
        single.ForEach(static model => model.OnReset());
        collections.ForEach(static model => model.OnReset());
    }

    /// <summary>
    /// Combines all saves until the returned object is disposed, and writes them in one step. Use it for changes that belong together, such as
    /// granting a reward and marking it as claimed. Calls can be nested. The inner ones return null and do nothing.
    /// </summary>
    public static IDisposable? BeginCombinedSave() => Instance is { unit: null } writer ? writer.unit = new Unit(writer) : null;

    /// <summary>Saves the given models and files, or everything if both are null. Writes them on a background thread.</summary>
    /// <param name="collectionModelSaveInfos">Names and contents of the files.</param>
    /// <param name="immediately">Whether to save even if the last save was only a few frames ago.</param>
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
        QueueWrite(items);
    }

    /// <summary>Returns all saved models. The result of the first call is cached, so models that are registered later are missing.</summary>
    public (List<IManagedModel>, List<IManagedCollectionDataModel>) GetAllModels() => models ??= (
        [.. Architecture.Current.Models.OfType<IManagedModel>()],
        [.. Architecture.Current.Models.OfType<IManagedCollectionDataModel>()]);

    public static bool IsVariableEmpty(object? value, Type type) =>
        value == null || (type.IsValueType && value.Equals(Activator.CreateInstance(type)));

    List<(string, byte[])> Collect(List<IManagedModel>? wanted, List<(string, byte[])>? ready)
    {
        var items = new List<(string, byte[])>();
        if (wanted == null && ready == null)
        {
            this.LogWarning("尽量不采用全部保存的方式！");
            (wanted, var collections) = GetAllModels();
            items.AddRange(collections.SelectMany(static model => model.ToBytes(null)));
        }
        foreach (var model in wanted ?? [])
            if (model.GetSerializer() is { } record && !IsVariableEmpty(record, record.GetType()))
                items.Add((model.GetFileName(), model.ToBytes()));
        items.AddRange(ready ?? []);
        return items;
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
}
