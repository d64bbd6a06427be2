namespace Casolet.Sound;

/// <summary>The plays that an event has started, by their containers. Handed to a later event, it reaches just these.</summary>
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

    /// <summary>-1 when it has none of that container.</summary>
    public int GetID(string containerName)
    {
        if (m_DataDic.TryGetValue(containerName, out var id))
            return id;
        SoundLog.LogError(m_DataDic.Count == 0 ? "数据包内没有任何可用数据" : $"数据包中没有容器 {containerName} 的数据", LogTag.EventLog);
        return None;
    }
}

/// <summary>Gives every play a number of its own.</summary>
public static class TempPlayContainerID
{
    static int m_TempContainerID;

    // Only what was given back: a list of all numbers in use would grow with each play.
    static readonly HashSet<int> free = [];

    public static int GetTempID()
    {
        if (free.Count == 0)
            return m_TempContainerID = m_TempContainerID == int.MaxValue ? 1 : m_TempContainerID + 1;
        var id = free.First();
        free.Remove(id);
        return id;
    }

    /// <summary>Another play may have the number now.</summary>
    public static void ReleaseID(int id)
    {
        if (id > 0 && id <= m_TempContainerID)
            free.Add(id);
    }

    /// <summary>Gives all numbers back.</summary>
    public static void Clear()
    {
        m_TempContainerID = 0;
        free.Clear();
    }
}
