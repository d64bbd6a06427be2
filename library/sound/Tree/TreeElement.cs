namespace Casolet.Sound;

/// <summary>
/// Base class of the nodes in the sound project's trees. Assets store a tree as a flat list of nodes with their depth;
/// parents and children are linked after loading.
/// </summary>
[DataInclude]
public abstract partial class TreeElement
{
    const int None = -1;

    public string m_Name = "";
    public int m_Depth;
    public string mIconName = "";

    int _tempTreeTreeTempID = None;

    [DataIgnore] public TreeElement? m_Parent { get; set; }

    /// <summary>Null if the element has no children.</summary>
    [DataIgnore] public List<TreeElement>? m_Children { get; set; }

    /// <summary>Temporary id of this tree element, which isn't saved.</summary>
    public int TreeTempID
    {
        get
        {
            if (m_Depth == -1)
                return 0;
            if (_tempTreeTreeTempID < 1)
                ReSetTempID();
            return _tempTreeTreeTempID;
        }
    }

    public bool hasChildren_MainTree => m_Children is { Count: > 0 };

    /// <summary>Whether this sound container contains anything to play.</summary>
    public virtual bool hasChildren_Logic => hasChildren_MainTree;

    public void ReSetTempID() => _tempTreeTreeTempID = IDHelper.TreeElementTempID;

    public void AddChild(TreeElement child, bool orderByName = false)
    {
        (m_Children ??= []).Add(child);
        if (orderByName)
            ChildrenOrderByName();
    }

    public void ChildrenOrderByName() => m_Children = m_Children?.OrderBy(static child => child.m_Name, StringComparer.Ordinal).ToList();

    public bool TryGetChildIndex(TreeElement? child, out int index)
    {
        index = child == null || m_Children == null ? -1 : m_Children.FindIndex(other => other.TreeTempID == child.TreeTempID);
        return index >= 0;
    }
}

public static class IDHelper
{
    static int _id;

    public static int TreeElementTempID
    {
        get
        {
            if (_id != int.MaxValue - 1)
                return ++_id;
            _id = 0;
            SoundLog.LogError("id超过int范围的上限", LogTag.SystemLog);
            return 0;
        }
    }

    public static string EmptyGuid { get; } = Guid.Empty.ToString();

    public static string CreateUniqueID() => Guid.NewGuid().ToString();

    public static bool IsEmptyGuid(string guid) => guid == EmptyGuid;

    public static void Clean() => _id = -1;
}
