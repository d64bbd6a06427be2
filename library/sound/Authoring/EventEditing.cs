namespace Casolet.Sound;

public sealed partial class EventListAsset
{
    public List<EventElement> GetEventListClone() => [.. soundEventList.Select(static element => (EventElement)element.Clone()!)];
}

public sealed partial class EventElement
{
    public void RefreshInfo() => referenceEvent?.RefreshInfo();

    public void OnContainerDelete(string uniqueId) => referenceEvent?.OnContainerDelete(uniqueId);
}

public sealed partial class SoundEvent
{
    /// <summary>Returns the event's node in the event tree.</summary>
    public EventElement? GetEventElement() => VTSoundResources.instance?.eventListAsset?.GetElementBySoundEvent(this);

    /// <summary>Updates the stored names and types of the sound containers that this event affects. Clears references to deleted ones.</summary>
    public void RefreshInfo() => elementList.ForEach(static action => action.RefreshInfo());

    /// <summary>Clears the target of actions that affect a deleted sound container. Other references to the container remain.</summary>
    public void OnContainerDelete(string uniqueId) => elementList.ForEach(action => action.OnContainerDelete(uniqueId));

    /// <summary>Removes all references to a deleted sound container from this event.</summary>
    public void ReferenceContainerDelete(string uniqueId)
    {
        foreach (var action in elementList)
        {
            action.OnContainerDelete(uniqueId);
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
    public void RefreshInfo() => referenceContainerBox.RefreshInfo();

    public void OnContainerDelete(string uniqueId)
    {
        if (referenceContainerBox.containerTreeElementUniqueID == uniqueId)
            referenceContainerBox.ClearReferenceContainerBox();
    }

    public bool RefreshReferenceContainer(string containerName, RefreshContainerBoxArgs boxArgs) =>
        referenceContainerBox.RefreshReferenceContainer(containerName, boxArgs);

    public void SetReferenceBox(ContainerTreeElement? element) => referenceContainerBox.RefreshReferenceContainerBox(element);

    public void ClearReferenceBox() => referenceContainerBox = new();

    public void AddMutex() => mMutexList.Add(new());

    public void AddIgnore() => mIgnoreList.Add(new());

    public void RemoveMutex(int index) => Remove(mMutexList, index);

    public void RemoveIgnore(int index) => Remove(mIgnoreList, index);

    public void SetMutex(int index, ContainerTreeElement? element) =>
        Set(mMutexList, index, new()
        {
            referenceContainerBox = CreateContainerReference(element),
            mutexLength = (float)((element?.referenceContainer as ICanGetClipInfo)?.GetClipLength() ?? -1),
        });

    public void SetIgnore(int index, ContainerTreeElement? element) =>
        Set(mIgnoreList, index, new() { referenceContainerBox = CreateContainerReference(element) });

    static ReferenceContainerBox? CreateContainerReference(ContainerTreeElement? element)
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

/// <summary>Kinds of sound events that authoring tools can create directly from a sound container.</summary>
public enum CreateEventByContainerType
{
    Play, Play_Mutex_Self, Stop, Pause, Resume, Break, SetVolume, ResetVolume, SetPitch, ResetPitch, Mute, UnMute, SetLPF, ResetLPF, SetHPF, ResetHPF,
}

public static partial class RuntimeUtils
{
    /// <summary>Returns the action with the same name as <paramref name="kind"/>. The default is Play.</summary>
    public static ExecuteSoundType CreateEventByContainerTypeToExecuteSoundType(CreateEventByContainerType kind) =>
        Enum.TryParse<ExecuteSoundType>(Enum.GetName(kind), out var action) ? action : ExecuteSoundType.Play;
}
