namespace Casolet.Sound;

/// <summary>A sound container that is currently being played.</summary>
/// <param name="StartPlayTime">In seconds on the audio clock, see <see cref="Mixer.Time"/>.</param>
public sealed record PlayContainerCacheData(ContainerBase containerBase, StageObject? parentTrans,
    int containerPlayID, ContainerPlayerBase containerPlayerBase, double StartPlayTime);

/// <summary>Contains all current playbacks of sound containers, by container name. Stops, pauses and counts them.</summary>
public sealed class PlayContainerCacheModel : AbstractModel
{
    const int All = ExecuteSoundEventReturnData.None;

    readonly Dictionary<string, List<PlayContainerCacheData>> _playContainerList = [];
    readonly Dictionary<string, List<PlayContainerCacheData>> _truePlayContainer = [];
    readonly HashSet<(string Name, int Id)> _limitStopContainers = [];
    readonly List<PlayContainerCacheData> _tempCacheData = [];

    /// <summary>True while all sounds are being stopped, so that sequences of sounds don't continue with the next one.</summary>
    public bool IsStopAll { get; private set; }

    public bool HasAudioPlay => _truePlayContainer.Count > 0;

    /// <summary>Returns all playbacks of single sounds, by container name. Groups of sounds aren't included.</summary>
    public Dictionary<string, List<PlayContainerCacheData>> GetTruePlayContainer() => _truePlayContainer;

    public IReadOnlyList<PlayContainerCacheData> GetContainerCache(string containerName) => _playContainerList.GetValueOrDefault(containerName) ?? [];

    public bool HasPlay(string containerName) => _playContainerList.ContainsKey(containerName);

    public bool HasPause(string containerName) => GetContainerCache(containerName).Any(static play => play.containerPlayerBase.IsPause);

    public PlayContainerCacheData? GetContainer(string containerName, int id) =>
        GetContainer(_playContainerList.GetValueOrDefault(containerName), id);

    public static PlayContainerCacheData? GetContainer(List<PlayContainerCacheData>? plays, int id) =>
        plays?.Find(play => play.containerPlayID == id);

    /// <summary>Maps the name of each <see cref="SwitchContainer"/> that is playing to its playbacks.</summary>
    public Dictionary<string, List<PlayContainerCacheData>> SwitchContainerList =>
        _playContainerList.Where(static plays => plays.Value[0].containerBase is SwitchContainer).ToDictionary();

    public void AddContainerCache(ContainerBase container, StageObject? parent, int id, ContainerPlayerBase player)
    {
        if (!_playContainerList.TryGetValue(player.ContainerName, out var plays))
            _playContainerList[player.ContainerName] = plays = [];
        if (!player.mElement.hasChildren_MainTree)
            _truePlayContainer[player.ContainerName] = plays;
        plays.Add(new(container, parent, id, player, Mixer.Time));
    }

    public void RemoveContainerById(string containerName, int id)
    {
        if (!_playContainerList.TryGetValue(containerName, out var plays) || plays.FindIndex(play => play.containerPlayID == id) is var at && at < 0)
            return;
        plays.RemoveAt(at);
        if (plays.Count > 0)
            return;
        _playContainerList.Remove(containerName);
        _truePlayContainer.Remove(containerName);
    }

    public void Stop(string containerName, SubEventDataArg arg, int id, SubSoundEvent? subSoundEvent) =>
        ExecuteByID(containerName, id, play => play.containerPlayerBase.StopContainer(arg, play.containerPlayID, subSoundEvent));

    public void Pause(string containerName, SubEventDataArg arg, int id) =>
        ExecuteByID(containerName, id, play => play.containerPlayerBase.PauseContainer(arg, play.containerPlayID));

    public void Resume(string containerName, SubEventDataArg arg, int id) =>
        ExecuteByID(containerName, id, play => play.containerPlayerBase.ResumeContainer(arg, play.containerPlayID));

    /// <summary>Ends looping sounds after their current repetition.</summary>
    public void Break(string containerName, int id) => ExecuteByID(containerName, id, static play => play.containerPlayerBase.StopContainerLoop());

    public void StopAll(SubEventDataArg arg)
    {
        IsStopAll = true;
        try
        {
            ExecuteAll(play => play.containerPlayerBase.StopContainer(arg, All, null));
        }
        finally
        {
            IsStopAll = false;
        }
    }

    public void PauseAll(SubEventDataArg arg) => ExecuteAll(play => play.containerPlayerBase.PauseContainer(arg, play.containerPlayID));

    public void ResumeAll(SubEventDataArg arg) => ExecuteAll(play => play.containerPlayerBase.ResumeContainer(arg, play.containerPlayID));

    /// <summary>Stops a sound immediately, without a fade-out.</summary>
    public void Stop(PlayContainerCacheData play)
    {
        // Tell the sound's group that the sound was stopped because too many were playing.
        if (play.containerPlayerBase.RootPlayer != play.containerPlayerBase)
            ContainerLimitStop(play.containerPlayerBase);
        this.SendEvent(new RemovePlayerFromPool(play.containerPlayerBase));
        play.containerPlayerBase.StopContainer(SubEventDataArg.Immediate, play.containerPlayID, null);
    }

    /// <summary>Records that a sound was stopped because too many were playing. <see cref="IsLimitStop"/> reads and deletes the record.</summary>
    public void ContainerLimitStop(ContainerPlayerBase player) => _limitStopContainers.Add((player.ContainerName, player.ContainerCacheID));

    public bool IsLimitStop(ContainerPlayerBase player) => _limitStopContainers.Remove((player.ContainerName, player.ContainerCacheID));

    /// <summary>Whether a sound is playing that began in the last <paramref name="mutexLength"/> seconds. 0 or less means at any time.</summary>
    public bool HasMutex(string containerName, double mutexLength) =>
        _playContainerList.GetValueOrDefault(containerName)?.Exists(play =>
            mutexLength <= 0 || play.containerPlayerBase.ContainerPlayerTimeLength <= mutexLength) == true;

    /// <summary>Sorts the list by start time, oldest first, and returns it. Returns null if it is empty.</summary>
    public static List<PlayContainerCacheData>? SortData(List<PlayContainerCacheData>? plays)
    {
        if (plays is not { Count: > 0 })
            return null;
        plays.Sort(static (a, b) => (a.StartPlayTime, a.containerPlayID).CompareTo((b.StartPlayTime, b.containerPlayID)));
        return plays;
    }

    public void OnUpdate()
    {
        // Update a copy of the list, because playbacks can start and end during their updates.
        foreach (var (_, plays) in _playContainerList)
            _tempCacheData.AddRange(plays);
        foreach (var play in _tempCacheData)
            play.containerPlayerBase.OnUpdate();
        _tempCacheData.Clear();
    }

    public void Clear()
    {
        _playContainerList.Clear();
        _truePlayContainer.Clear();
        _limitStopContainers.Clear();
    }

    protected override void OnReset() => Clear();

    void ExecuteByID(string containerName, int id, Action<PlayContainerCacheData> action)
    {
        if (!_playContainerList.TryGetValue(containerName, out var plays))
            return;
        if (id == All)
            ExecuteAll([.. plays], action);
        else if (GetContainer(plays, id) is { } play)
            action(play);
        else
            SoundLog.LogError($"id为 {id} 的 {containerName} 容器没有处于播放状态", LogTag.EventLog);
    }

    void ExecuteAll(Action<PlayContainerCacheData> action) => ExecuteAll([.. _playContainerList.Values.SelectMany(static plays => plays)], action);

    // Calls the action for each playback, the last one in the list first. Skips playbacks that the action has already ended.
    static void ExecuteAll(PlayContainerCacheData[] plays, Action<PlayContainerCacheData> action)
    {
        for (var i = plays.Length - 1; i >= 0; i--)
            if (!plays[i].containerPlayerBase.IsOver)
                action(plays[i]);
    }
}

/// <summary>Collects sounds that belong together, and then starts them at exactly the same time.</summary>
public sealed class PlayContainerPoolModel : AbstractModel
{
    readonly List<ContainerPlayerBase> _playerPool = [];

    public bool NeedPutInPool { get; set; }

    /// <summary>The audio clips of the sounds that are being started together. Null at any other time.</summary>
    public SynchronizedClips? Starting { get; private set; }

    public void AddPlayerInPool(ContainerPlayerBase player) => _playerPool.Add(player);

    public void PlayPoolContainer()
    {
        ContainerPlayerBase[] players = [.. _playerPool];
        Clear();
        Starting = new();
        try
        {
            foreach (var player in players)
                player.PlayContainer();
        }
        finally
        {
            Starting = null;
        }
    }

    /// <summary>Cancels a sound that hasn't started yet.</summary>
    public void RemovePlayerFromPool(ContainerPlayerBase player)
    {
        if (_playerPool.Remove(player))
            player.CurPlayOver();
    }

    public void Clear()
    {
        NeedPutInPool = false;
        _playerPool.Clear();
    }

    protected override void OnReset() => Clear();
}

/// <summary>The audio clips of sounds that start simultaneously. The sounds wait until all of these clips are decoded.</summary>
public sealed class SynchronizedClips
{
    readonly List<SoundClip> clips = [];

    public bool IsReady => clips.TrueForAll(static clip => clip.IsReady);

    public void Add(SoundClip clip) => clips.Add(clip);
}
