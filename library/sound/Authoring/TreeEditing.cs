namespace Casolet.Sound;

public abstract partial class TreeElement
{
    /// <summary>The same without parent and children; null for what can't be copied.</summary>
    public virtual TreeElement? Clone() => null;

    private protected T CopyTo<T>(T copy) where T : TreeElement
    {
        (copy.m_Name, copy.m_Depth, copy.mIconName, copy._tempTreeTreeTempID) = (m_Name, m_Depth, mIconName, TreeTempID);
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
    public override TreeElement? Clone() => CopyTo(new ContainerTreeElement { containerType = containerType, uniqueIDBox = new() { _uniqueID = UniqueID } });

    public void CreateUniqueID() => uniqueIDBox = new() { _uniqueID = IDHelper.CreateUniqueID() };
}

public static class TreeElementExtension
{
    /// <summary>Copies of all that stands below an element in a flat list.</summary>
    public static List<T?> GetChildren<T>(this T element, List<T> list) where T : TreeElement =>
        [.. list.Skip(list.IndexOf(element) + 1).TakeWhile(next => next.m_Depth > element.m_Depth).Select(static next => next.Clone() as T)];

    public static int GetChildrenCount(this TreeElement element) => element.m_Children?.Sum(static child => 1 + child.GetChildrenCount()) ?? 0;

    /// <summary>Null for an empty list.</summary>
    public static List<T?>? GetCloneList<T>(this List<T> list) where T : TreeElement =>
        list.Count == 0 ? null : [.. list.Select(static element => element.Clone() as T)];

    /// <summary>Hangs an element below another parent and writes the list anew.</summary>
    public static void MoveElement<T>(this List<T> list, T? element, T? parent, bool orderByName) where T : TreeElement
    {
        if (element?.m_Parent?.m_Children is not { } siblings || parent == null || !siblings.Remove(element))
            return;
        if (siblings.Count == 0)
            element.m_Parent.m_Children = null;
        element.m_Parent = parent;
        parent.AddChild(element, orderByName);
        TreeElementUtility.UpdateDepthValues(list[0]);
        TreeElementUtility.TreeToList(list[0], list);
    }
}

public sealed partial class ReferenceContainerBox
{
    /// <summary>Takes up what has become of the container; one that is gone leaves it empty.</summary>
    public void RefreshInfo() => RefreshReferenceContainerBox(GetContainerTreeElement());
}
