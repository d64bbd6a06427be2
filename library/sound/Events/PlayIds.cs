namespace Casolet.Sound;

/// <summary>
/// Ids of the playbacks that a sound event started, by container name. Pass this object to a later event to stop or pause only these playbacks.
/// </summary>
public sealed class ExecuteSoundEventReturnData
{
    public const int None = -1;

    public Dictionary<string, int> m_DataDic { get; } = [];

    public void AddItem(string containerName, int id)
    {
        if (id == None)
            throw new ArgumentException("ID is not allowed to be set to -1");
        if (!m_DataDic.TryAdd(containerName, id))
            SoundLog.LogError("事件中不能包含对同一个容器的多次play", LogTag.EventLog);
    }

    /// <summary>Returns the playback id that is stored for a sound container, or -1 if none is stored.</summary>
    public int GetID(string containerName)
    {
        if (m_DataDic.TryGetValue(containerName, out var id))
            return id;
        SoundLog.LogError(m_DataDic.Count == 0 ? "数据包内没有任何可用数据" : $"数据包中没有容器 {containerName} 的数据", LogTag.EventLog);
        return None;
    }
}

/// <summary>Assigns a unique id to each playback.</summary>
public static class TempPlayContainerID
{
    static int m_TempContainerID;

    // Released ids, which are reused first.
    static readonly HashSet<int> free = [];

    public static int GetTempID()
    {
        if (free.Count == 0)
            return m_TempContainerID = m_TempContainerID == int.MaxValue ? 1 : m_TempContainerID + 1;
        var id = free.First();
        free.Remove(id);
        return id;
    }

    /// <summary>Makes the id available for another playback.</summary>
    public static void ReleaseID(int id)
    {
        if (id > 0 && id <= m_TempContainerID)
            free.Add(id);
    }

    /// <summary>Releases all playback ids. The next playback gets the id 1.</summary>
    public static void Clear()
    {
        m_TempContainerID = 0;
        free.Clear();
    }
}
