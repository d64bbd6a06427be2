namespace Casolet.Sound;

/// <summary>The tree has been written anew: whoever shows it looks again.</summary>
public readonly record struct RefreshContainerTreeViewEvent;

public abstract partial class TreeElement
{
    /// <summary>The same without parent and children; null for what can't be copied.</summary>
    public virtual TreeElement? Clone() => null;

    private protected T CopyTo<T>(T copy) where T : TreeElement
    {
        (copy.m_Name, copy.m_Depth, copy.mIconName, copy._tempTreeTreeTempID) = (m_Name, m_Depth, mIconName, TreeTempID);
        return copy;
    }

    /// <summary>Copies of all below, counted from that depth.</summary>
    /// <param name="ofLeaf">What stands for the children of an element that has none.</param>
    internal IEnumerable<T> CopyBelow<T>(int depth, Func<T, int, IEnumerable<T>>? ofLeaf = null) where T : TreeElement =>
        hasChildren_MainTree
            ? m_Children!.SelectMany(child => child.CopyBelow(depth + 1, ofLeaf).Prepend(child.CopyAt<T>(depth)))
            : ofLeaf?.Invoke((T)this, depth) ?? [];

    internal T CopyAt<T>(int depth) where T : TreeElement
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
    /// <summary>Stands for the same container, with the same unique id.</summary>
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
    /// <summary>Another state with the same transitions.</summary>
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
    /// <summary>With a range of its own.</summary>
    public override TreeElement? Clone() => CopyTo(new GameParameterElement { ElementType = ElementType });
}

public static class TreeElementExtension
{
    /// <summary>Copies of all that stands below an element in a flat list.</summary>
    public static List<T?> GetChildren<T>(this T element, List<T> list) where T : TreeElement =>
        [.. Below(element, list).Select(static next => next.Clone() as T)];

    public static int GetChildrenCount<T>(this T element, List<T> list) where T : TreeElement => Below(element, list).Count();

    public static int GetChildrenCount(this TreeElement element) => element.m_Children?.Sum(static child => 1 + child.GetChildrenCount()) ?? 0;

    /// <summary>Null for what is neither a container, a mixer nor an event.</summary>
    public static T? GetCloneTreeElement<T>(this T? element) where T : TreeElement
    {
        if (element is null or AudioTreeElement or EventElement)
            return element?.Clone() as T;
        SoundLog.LogError("clone 节点无效!", LogTag.SystemLog);
        return null;
    }

    /// <summary>Null for an empty list.</summary>
    public static List<T?>? GetCloneList<T>(this List<T> list) where T : TreeElement =>
        list.Count == 0 ? null : [.. list.Select(GetCloneTreeElement)];

    /// <summary>Hangs an element below another parent and writes the list anew.</summary>
    public static void MoveElement<T>(this List<T> list, T? element, T? parent, bool orderByName) where T : TreeElement
    {
        // Nothing can hang below itself: it would be lost.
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

/// <summary>What a container is called from now on.</summary>
public sealed record RefreshContainerBoxArgs(string uniqueID, string name, ContainerType containerType);

public sealed partial class ReferenceContainerBox
{
    /// <summary>False when it names another container.</summary>
    public bool RefreshReferenceContainer(string targetName, RefreshContainerBoxArgs args)
    {
        if (targetName != referenceName)
            return false;
        (containerTreeElementUniqueID, referenceName, containerType) = (args.uniqueID, args.name, args.containerType);
        return true;
    }

    /// <summary>Takes up what has become of the container; one that is gone leaves it empty.</summary>
    public void RefreshInfo() => RefreshReferenceContainerBox(GetContainerTreeElement());
}
