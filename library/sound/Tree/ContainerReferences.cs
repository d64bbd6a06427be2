namespace Casolet.Sound;

/// <summary>Finds sound containers by their unique ids and caches the results.</summary>
public sealed class RunTimeReferenceContainerManager
{
    static RunTimeReferenceContainerManager? instance;

    readonly Dictionary<string, ContainerTreeElement> _cacheTreeElementDic = [];

    public static RunTimeReferenceContainerManager Instance => instance ??= new();

    public static void Drop() => instance = null;

    public ContainerTreeElement? GetElementByUniqueID(string uniqueID)
    {
        if (IDHelper.IsEmptyGuid(uniqueID))
            return null;
        if (!_cacheTreeElementDic.TryGetValue(uniqueID, out var element)
            && VTSoundResources.instance?.treeAsset?.GetElementByUniqueID(uniqueID) is { } found)
            _cacheTreeElementDic[uniqueID] = element = found;
        return element;
    }
}

/// <summary>A reference from a sound event to a sound container.</summary>
[DataInclude]
public sealed partial class ReferenceContainerBox
{
    public string containerTreeElementUniqueID = IDHelper.EmptyGuid;
    public string referenceName = "";
    public ContainerType containerType;

    public ContainerTreeElement? GetContainerTreeElement() =>
        RunTimeReferenceContainerManager.Instance.GetElementByUniqueID(containerTreeElementUniqueID);

    public void ClearReferenceContainerBox() =>
        (referenceName, containerTreeElementUniqueID, containerType) = ("", IDHelper.EmptyGuid, ContainerType.Root);

    public void RefreshReferenceContainerBox(ContainerTreeElement? element)
    {
        if (element == null)
            ClearReferenceContainerBox();
        else
            (referenceName, containerTreeElementUniqueID, containerType) = (element.m_Name, element.UniqueID, element.containerType);
    }
}

/// <summary>A sound container that a stop or pause action skips, together with all containers below it.</summary>
[DataInclude]
public sealed class IgnoreContainerElement
{
    public ReferenceContainerBox? referenceContainerBox = new();

    public ContainerTreeElement? containerTreeElement => referenceContainerBox?.GetContainerTreeElement();
}

/// <summary>A sound that prevents another one from starting while it is playing. <see cref="mutexLength"/> can shorten this time.</summary>
[DataInclude]
public sealed class MutexContainerElement
{
    public ReferenceContainerBox? referenceContainerBox = new();

    /// <summary>For how many seconds this sound blocks the event that lists it. 0 or less: until the sound ends.</summary>
    public float mutexLength = -1;

    public ContainerTreeElement? containerTreeElement => referenceContainerBox?.GetContainerTreeElement();
}
