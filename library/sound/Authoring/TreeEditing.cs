namespace Casolet.Sound;

/// <summary>Tells the authoring tools to refresh their view of the sound tree.</summary>
public readonly record struct RefreshContainerTreeViewEvent;

public abstract partial class TreeElement
{
    /// <summary>Returns a copy without parent and children, or null if this type can't be copied.</summary>
    public virtual TreeElement? Clone() => null;

    private protected T CopyTo<T>(T copy) where T : TreeElement
    {
        (copy.m_Name, copy.m_Depth, copy.mIconName, copy._tempTreeTreeTempID) = (m_Name, m_Depth, mIconName, TreeTempID);
        return copy;
    }

    /// <summary>Returns copies of all elements below this one. The direct children get the given depth.</summary>
    /// <param name="createForLeaf">Creates additional elements below an element that has no children.</param>
    internal IEnumerable<T> CopyDescendants<T>(int depth, Func<T, int, IEnumerable<T>>? createForLeaf = null) where T : TreeElement =>
        hasChildren_MainTree
            ? m_Children!.SelectMany(child => child.CopyDescendants(depth + 1, createForLeaf).Prepend(child.CopyWithDepth<T>(depth)))
            : createForLeaf?.Invoke((T)this, depth) ?? [];

    internal T CopyWithDepth<T>(int depth) where T : TreeElement
    {
        var copy = (T)Clone()!;
        copy.m_Depth = depth;
        return copy;
    }
}

public partial class AudioTreeElement
{
    public override TreeElement? Clone() => CopyTo(new AudioTreeElement { audioTreeType = audioTreeType });
}

public sealed partial class MixerTreeElement
{
    public override TreeElement? Clone() => CopyTo(new MixerTreeElement { audioMixerType = audioMixerType });
}

public sealed partial class ContainerTreeElement
{
    /// <summary>Returns a copy with the same unique id. Call <see cref="CreateUniqueID"/> to change the id.</summary>
    public override TreeElement? Clone() =>
        CopyTo(new ContainerTreeElement { containerType = containerType, uniqueIDBox = new() { _uniqueID = UniqueID } });

    public void CreateUniqueID() => uniqueIDBox = new() { _uniqueID = IDHelper.CreateUniqueID() };
}

public sealed partial class EventElement
{
    public override TreeElement? Clone() => CopyTo(new EventElement { soundEventType = soundEventType });
}

public sealed partial class StateElement
{
    /// <summary>Returns a copy with a new unique id and the same transitions.</summary>
    public override TreeElement? Clone() => CopyTo(new StateElement { ElementType = ElementType, stateGroupTransition = stateGroupTransition });
}

public sealed partial class SwitchElement
{
    public override TreeElement? Clone() => CopyTo(new SwitchElement
    {
        ElementType = ElementType,
        useGameParameter = useGameParameter,
        selectGameParameter = selectGameParameter,
        useGameParameterData = [.. useGameParameterData],
    });
}

public sealed partial class GameParameterElement
{
    /// <summary>Returns a copy with a new unique id. The parameter's minimum and maximum aren't copied.</summary>
    public override TreeElement? Clone() => CopyTo(new GameParameterElement { ElementType = ElementType });
}

public static class TreeElementExtension
{
    /// <summary>Returns copies of all elements below this one.</summary>
    /// <param name="list">All elements of the tree, each before its children.</param>
    public static List<T?> GetChildren<T>(this T element, List<T> list) where T : TreeElement =>
        [.. Below(element, list).Select(static next => next.Clone() as T)];

    public static int GetChildrenCount<T>(this T element, List<T> list) where T : TreeElement => Below(element, list).Count();

    public static int GetChildrenCount(this TreeElement element) => element.m_Children?.Sum(static child => 1 + child.GetChildrenCount()) ?? 0;

    /// <summary>Returns a copy of a sound container, mixer or event element, and null for other types.</summary>
    public static T? GetCloneTreeElement<T>(this T? element) where T : TreeElement
    {
        if (element is null or AudioTreeElement or EventElement)
            return element?.Clone() as T;
        SoundLog.LogError("clone 节点无效!", LogTag.SystemLog);
        return null;
    }

    /// <summary>Returns copies of all elements, or null if the list is empty.</summary>
    public static List<T?>? GetCloneList<T>(this List<T> list) where T : TreeElement =>
        list.Count == 0 ? null : [.. list.Select(GetCloneTreeElement)];

    /// <summary>Moves an element to another parent in the tree and updates the list of the tree's elements.</summary>
    public static void MoveElement<T>(this List<T> list, T? element, T? parent, bool orderByName) where T : TreeElement
    {
        // An element can't be moved below itself or one of its descendants, because it would no longer be connected to the tree.
        if (element?.m_Parent?.m_Children is not { } siblings || parent == null || parent == element
            || TreeElementUtility.IsChildOf(parent, [element]) || !siblings.Remove(element))
            return;
        if (siblings.Count == 0)
            element.m_Parent.m_Children = null;
        element.m_Parent = parent;
        parent.AddChild(element, orderByName);
        TreeElementUtility.UpdateDepthValues(list[0]);
        TreeElementUtility.TreeToList(list[0], list);
    }

    static IEnumerable<T> Below<T>(T element, List<T> list) where T : TreeElement =>
        list.SkipWhile(next => next != element).Skip(1).TakeWhile(next => next.m_Depth > element.m_Depth);
}

/// <summary>The current id, name and type of a sound container, to update references to it.</summary>
public sealed record RefreshContainerBoxArgs(string uniqueID, string name, ContainerType containerType);

public sealed partial class ReferenceContainerBox
{
    /// <summary>Updates this reference if it points to the sound container named <paramref name="targetName"/>.</summary>
    public bool RefreshReferenceContainer(string targetName, RefreshContainerBoxArgs args)
    {
        if (targetName != referenceName)
            return false;
        (containerTreeElementUniqueID, referenceName, containerType) = (args.uniqueID, args.name, args.containerType);
        return true;
    }

    /// <summary>Updates the stored name and type of the sound container. Clears the reference if the container no longer exists.</summary>
    public void RefreshInfo() => RefreshReferenceContainerBox(GetContainerTreeElement());
}
