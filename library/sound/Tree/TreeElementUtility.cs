namespace Casolet.Sound;

/// <summary>Converts flat lists to trees and back.</summary>
public static class TreeElementUtility
{
    /// <summary>Links the elements into a tree and returns the first one, which must be a hidden root at depth -1.</summary>
    public static T ListToTree<T>(IReadOnlyList<T> list) where T : TreeElement
    {
        ValidateDepthValues(list);
        return Link(list);
    }

    /// <summary>Links a part of a tree and returns its first element, which can have any depth. Children follow their parents.</summary>
    public static T ListToSubTree<T>(IReadOnlyList<T> list) where T : TreeElement
    {
        ValidateSubTreeDepthValues(list);
        return Link(list);
    }

    public static void TreeToList<T>(T root, IList<T>? result) where T : TreeElement
    {
        if (result == null)
            throw new NullReferenceException("The input 'IList<T> result' list is null");
        result.Clear();
        var open = new Stack<T>([root]);
        while (open.TryPop(out var next))
        {
            result.Add(next);
            for (var i = (next.m_Children?.Count ?? 0) - 1; i >= 0; i--)
                open.Push((T)next.m_Children![i]);
        }
        Architecture.Current.SendEvent<RefreshContainerTreeViewEvent>();
    }

    public static void UpdateDepthValues(TreeElement? root)
    {
        if (root == null)
            throw new ArgumentNullException(nameof(root), "The root is null");
        foreach (var child in root.m_Children ?? [])
        {
            child.m_Depth = root.m_Depth + 1;
            UpdateDepthValues(child);
        }
    }

    public static void ValidateDepthValues<T>(IReadOnlyList<T> list) where T : TreeElement
    {
        ThrowIfEmpty(list);
        if (list[0].m_Depth != -1)
            throw new ArgumentException("list item at index 0 should have a depth of -1 "
                + $"(since this should be the hidden root of the tree). Depth is: {list[0].m_Depth}", nameof(list));
        ThrowIfDepthSkips(list, static (above, below) => Log.Error($"depth异常 : {above.m_Name} {above.m_Depth} -- {below.m_Name} {below.m_Depth}"));
        ThrowIfNegativeDepth(list, static element => element.m_Name + "  " + element.TreeTempID);
        if (list.Count > 1 && list[1].m_Depth != 0)
            throw new ArgumentException("Input list item at index 1 is assumed to have a depth of 0", nameof(list));
    }

    public static void ValidateSubTreeDepthValues<T>(IReadOnlyList<T> list) where T : TreeElement
    {
        ThrowIfEmpty(list);
        ThrowIfDepthSkips(list, static (_, _) => { });
        ThrowIfNegativeDepth(list, static _ => "");
    }

    public static bool IsChildOf<T>(T element, IReadOnlyCollection<T> elements) where T : TreeElement
    {
        for (var above = element.m_Parent; above != null; above = above.m_Parent)
            if (elements.Contains(above))
                return true;
        return false;
    }

    public static List<T> FindCommonAncestorsWithinList<T>(IReadOnlyCollection<T> elements) where T : TreeElement =>
        [.. elements.Where(element => !IsChildOf(element, elements))];

    static T Link<T>(IReadOnlyList<T> list) where T : TreeElement
    {
        foreach (var element in list)
            (element.m_Parent, element.m_Children) = (null, null);
        var above = new Stack<T>();
        foreach (var element in list)
        {
            while (above.TryPeek(out var last) && last.m_Depth >= element.m_Depth)
                above.Pop();
            if (above.TryPeek(out var parent))
            {
                element.m_Parent = parent;
                parent.AddChild(element);
            }
            above.Push(element);
        }
        return list[0];
    }

    static void ThrowIfEmpty<T>(IReadOnlyList<T> list)
    {
        if (list.Count == 0)
            throw new ArgumentException("list should have items, count is 0, check before calling ValidateDepthValues", nameof(list));
    }

    static void ThrowIfDepthSkips<T>(IReadOnlyList<T> list, Action<T, T> logError) where T : TreeElement
    {
        for (var i = 0; i < list.Count - 1; i++)
        {
            var (depth, next) = (list[i].m_Depth, list[i + 1].m_Depth);
            if (next - depth <= 1)
                continue;
            logError(list[i], list[i + 1]);
            throw new ArgumentException("Invalid depth info in input list. Depth cannot increase more than 1 per row. "
                + $"Index {i} has depth {depth} while index {i + 1} has depth {next}");
        }
    }

    static void ThrowIfNegativeDepth<T>(IReadOnlyList<T> list, Func<T, string> describe) where T : TreeElement
    {
        for (var i = 1; i < list.Count; i++)
            if (list[i].m_Depth < 0)
                throw new ArgumentException(
                    $"Invalid depth value for item at index {i}. Only the first item (the root) should have depth below 0.{describe(list[i])}");
    }
}
