namespace Casolet.Sound;

public sealed partial class SoundEvent
{
    /// <summary>Forgets a container that is gone, wherever an action names it.</summary>
    public void ReferenceContainerDelete(string uniqueId)
    {
        foreach (var action in elementList)
        {
            if (action.referenceContainerBox.containerTreeElementUniqueID == uniqueId)
                action.referenceContainerBox.ClearReferenceContainerBox();
            action.mMutexList.RemoveAll(entry => entry.referenceContainerBox?.containerTreeElementUniqueID == uniqueId);
            action.mIgnoreList.RemoveAll(entry => entry.referenceContainerBox?.containerTreeElementUniqueID == uniqueId);
        }
    }

    public void ReferenceContainerRename(string uniqueId, string newName)
    {
        foreach (var box in elementList.SelectMany(static action => action.mMutexList.Select(static entry => entry.referenceContainerBox)
            .Concat(action.mIgnoreList.Select(static entry => entry.referenceContainerBox)).Append(action.referenceContainerBox)))
            if (box?.containerTreeElementUniqueID == uniqueId)
                box.referenceName = newName;
    }
}

public sealed partial class SubSoundEvent
{
    public void AddMutex() => mMutexList.Add(new());

    public void AddIgnore() => mIgnoreList.Add(new());

    public void RemoveMutex(int index) => Remove(mMutexList, index);

    public void RemoveIgnore(int index) => Remove(mIgnoreList, index);

    public void SetMutex(int index, ContainerTreeElement? element) =>
        Set(mMutexList, index, new() { referenceContainerBox = Refer(element), mutexLength = (float)((element?.referenceContainer as ICanGetClipInfo)?.GetClipLength() ?? -1) });

    public void SetIgnore(int index, ContainerTreeElement? element) => Set(mIgnoreList, index, new() { referenceContainerBox = Refer(element) });

    static ReferenceContainerBox? Refer(ContainerTreeElement? element)
    {
        if (element == null)
            return null;
        var box = new ReferenceContainerBox();
        box.RefreshReferenceContainerBox(element);
        return box;
    }

    static void Remove<T>(List<T> list, int index)
    {
        if ((uint)index < (uint)list.Count)
            list.RemoveAt(index);
        else
            SoundLog.LogError($"移除的下标越界:{index}   all:{list.Count}", LogTag.SystemLog);
    }

    static void Set<T>(List<T> list, int index, T entry)
    {
        if ((uint)index < (uint)list.Count)
            list[index] = entry;
        else
            SoundLog.LogError($"设置的下标越界:{index}   all:{list.Count}", LogTag.SystemLog);
    }
}
