namespace Casolet.Sound;

public sealed partial class TreeAsset
{
    /// <summary>Removes all sound containers and creates a new root.</summary>
    public void Init() => treeElements = [new() { m_Name = "Audio_Mixer" }];

    public bool IsRepeatName(string name) => treeElements.Exists(element => element.m_Name == name);

    /// <summary>Finds an element by its temporary id, which is different in each run.</summary>
    public ContainerTreeElement? GetElementByID(int tempID) => treeElements.Find(element => element.TreeTempID == tempID);

    public int GetCurMaxID() => treeElements.Select(static element => element.TreeTempID).DefaultIfEmpty(int.MinValue).Max();

    public ContainerTreeElement? GetContainerTreeElementByContainer(ContainerBase container) =>
        treeElements.Find(element => element.referenceContainer == container);

    /// <summary>Returns copies of all elements below the given one, with a new root. Audio clips are listed below their sound containers.</summary>
    public static List<ContainerTreeElement> GetSubTreeByElement(ContainerTreeElement element) =>
        [new() { m_Name = "root", m_Depth = -1 }, .. element.CopyDescendants<ContainerTreeElement>(0, CreateAudioClipElements)];

    /// <summary>Adds copies of an element and everything below it to the list.</summary>
    /// <param name="counter">Total number of direct children, added up over several calls.</param>
    public static void AddSubTreeByElement(List<ContainerTreeElement> list, ContainerTreeElement element, ref int counter)
    {
        list.AddRange([element.CopyWithDepth<ContainerTreeElement>(0), .. element.CopyDescendants<ContainerTreeElement>(1)]);
        counter += element.m_Children?.Count ?? 0;
    }

    /// <summary>Adds a sound container below the root. Returns null if the tree has no root.</summary>
    public ContainerTreeElement? AddContainerInRoot(ContainerType type, string name = "") =>
        RootItem is { } root ? AddContainer(root, type, name) : null;

    /// <param name="name">Empty for the default name of the type. A number is appended to make the name unique.</param>
    public ContainerTreeElement? AddContainer(ContainerTreeElement parent, ContainerType type, string name = "")
    {
        var (path, fileName) = SoundFileUtil.GetContainerPath(type, name);
        while (type != ContainerType.VirtualFolder && IsRepeatName(fileName))
            (path, fileName) = SoundFileUtil.GetContainerPath(type, fileName);
        var container = CreateDatacrate(type);
        if (type == ContainerType.VirtualFolder)
            fileName = SoundFileUtil.GetGetNotRepeatingFolderName(this, fileName);
        else if (container == null)
        {
            SoundLog.LogError($"需要解析的路径为空{path}", LogTag.SystemLog);
            return null;
        }
        else
            container.Name = fileName;
        var element = new ContainerTreeElement { m_Name = fileName, m_Depth = parent.m_Depth + 1, containerType = type, m_Parent = parent };
        element.CreateUniqueID();
        element.SetContainer(container);
        parent.AddChild(element, orderByName: true);
        RefreshModel();
        return element;
    }

    public void DeleteContainer(ContainerTreeElement element)
    {
        if (element.containerType == ContainerType.Root)
        {
            SoundLog.LogError("不能删除容器的根节点", LogTag.SystemLog);
            return;
        }
        element.m_Parent?.m_Children?.Remove(element);
        RefreshModel();
    }

    /// <summary>Deletes the sound container with the same name as the element.</summary>
    public void DeleteElement(ContainerTreeElement element)
    {
        if (GetContainerTreeElementByName(element.m_Name) is { containerType: not ContainerType.Root } found)
            DeleteContainer(found);
    }

    public void DeleteAllContainerAssets()
    {
        Init();
        RefreshModel();
    }

    public void DeleteContainers(IReadOnlyCollection<ContainerTreeElement> elements)
    {
        foreach (var element in elements)
            if (element.m_Depth < 1)
                SoundLog.LogWarning("不能删除root,已跳过此操作", LogTag.SystemLog);
            else
                element.m_Parent?.m_Children?.Remove(element);
        RefreshModel();
    }

    /// <summary>Updates the list of all sound containers after their tree was edited, and notifies the tools that display it.</summary>
    public void RefreshModel()
    {
        RunTimeReferenceContainerManager.Drop();
        TreeElementUtility.TreeToList(treeElements[0], treeElements);
        CodeEventManager.Instance.ExecuteCodeEvent(CodeEventType.OnDataChange_Container);
    }

    /// <summary>Creates a sound container with the defaults of its type. Returns null for folders and the root.</summary>
    public static ContainerBase? CreateDatacrate(ContainerType type)
    {
        ContainerBase? container = type switch
        {
            ContainerType.ActorMixer => new MixerContainer(),
            ContainerType.SwitchContainer => new SwitchContainer(),
            ContainerType.RandomContainer => new RandomContainer(),
            ContainerType.SequenceContainer => new SequenceContainer(),
            ContainerType.BlendContainer => new BlendContainer(),
            ContainerType.SoundSFX => new SoundSfxContainer(),
            ContainerType.SoundVoice => new SoundVoiceContainer(),
            ContainerType.SoundEmpty => new SoundEmptyContainer(),
            ContainerType.BGM => new BGMContainer(),
            _ => null,
        };
        container?.Init(type);
        return container;
    }

    static IEnumerable<ContainerTreeElement> CreateAudioClipElements(ContainerTreeElement leaf, int depth)
    {
        if (!ContainerTreeElement.IsNormalContainer(leaf.containerType) || leaf.referenceContainer is not { } container)
            yield break;
        foreach (var _ in ((ICanGetAllReferenceAudioClip)container).GetAllReferenceAudioClipNameList())
        {
            var recording = new ContainerTreeElement { m_Name = container.Name, m_Depth = depth, containerType = ContainerType.AudioClipContainer };
            recording.SetContainer(container);
            yield return recording;
        }
    }
}

public sealed partial class ContainerTreeElement
{
    /// <summary>Whether this sound container has been deleted.</summary>
    public bool ContainerIsNull => containerType != ContainerType.Root && VTSoundResources.instance?.treeAsset?.IsRepeatName(m_Name) != true;

    internal void SetContainer(ContainerBase? container) => m_ReferenceContainer = container;
}

public sealed partial class EventElement
{
    internal void SetEvent(SoundEvent soundEvent) => m_ReferenceEvent = soundEvent;
}

public sealed partial class MixerListAsset
{
    public bool IsRepeatName(string name) => mixerList.Exists(element => element.m_Name.Equals(name, StringComparison.CurrentCultureIgnoreCase));

    public MixerTreeElement? GetElementByID(int tempID) => mixerList.Find(element => element.TreeTempID == tempID);

    public static List<MixerTreeElement> GetSubTreeByElement(MixerTreeElement element) =>
        [new() { m_Name = "Root", m_Depth = -1 }, .. element.CopyDescendants<MixerTreeElement>(0)];

    public void DeleteMixerElement(MixerTreeElement element)
    {
        if (element == RootItem)
            throw new InvalidOperationException("不能删除容器的根节点");
        element.m_Parent?.m_Children?.Remove(element);
        element.m_Parent = null;
        TreeElementUtility.TreeToList(mixerList[0], mixerList);
        CodeEventManager.Instance.ExecuteCodeEvent(CodeEventType.OnDataChange_MixerListAsset);
    }
}

public sealed partial class EventListAsset
{
    public void Init()
    {
        soundEventList = [new() { m_Name = "Event" }];
        CodeEventManager.Instance.ExecuteCodeEvent(CodeEventType.OnDataChange_EventListAsset);
    }

    public bool IsRepeatName(string name) => soundEventList.Exists(element => element.m_Name.Equals(name, StringComparison.CurrentCultureIgnoreCase));

    public EventElement? GetElementByID(int tempID) => soundEventList.Find(element => element.TreeTempID == tempID);

    public static List<EventElement> GetSubTreeByElement(EventElement element) =>
        [new() { m_Name = "Root", m_Depth = -1 }, .. element.CopyDescendants<EventElement>(0)];

    public void DeleteAllEventAssets() => Init();

    public void AddEventToNoEnterTree(SoundEvent soundEvent)
    {
        if (!noEnterTreeList.Contains(soundEvent))
            noEnterTreeList.Add(soundEvent);
    }

    public EventElement AddSoundEvent(EventElement parent, string name)
    {
        var (_, fileName) = SoundFileUtil.GetSoundEventPath(name);
        while (IsRepeatName(fileName))
            (_, fileName) = SoundFileUtil.GetSoundEventPath(fileName);
        var element = new EventElement
        {
            m_Name = fileName,
            m_Depth = parent.m_Depth + 1,
            soundEventType = SoundEventType.SoundEvent,
            m_Parent = parent,
        };
        element.SetEvent(new() { Name = fileName });
        parent.AddChild(element);
        TreeElementUtility.TreeToList(soundEventList[0], soundEventList);
        CodeEventManager.Instance.ExecuteCodeEvent(CodeEventType.OnDataChange_EventListAsset);
        return element;
    }
}

public static partial class SoundFileUtil
{
    static readonly string[] soundContainerNames =
    [
        "Root", "MixerContainer", "SwitchContainer", "RandomContainer", "SequenceContainer",
        "BlendContainer", "SoundSfxContainer", "SoundVoiceContainer", "SoundEmptyContainer", "BGMContainer",
    ];

    public static string GetContainerName(ContainerType type) =>
        type == ContainerType.VirtualFolder ? "New Virtual Folder"
            : (uint)type < (uint)soundContainerNames.Length ? soundContainerNames[(int)type] : "";

    public static (string Path, string Name) GetContainerPath(ContainerType type, string name) =>
        GetContainerPath(GetContainerFolder(), name.Length == 0 ? GetContainerName(type) : name);

    /// <summary>Increases the number at the end of a name: Sfx becomes Sfx0, Sfx05 becomes Sfx06. Also returns the path for the new name.</summary>
    public static (string Path, string Name) GetContainerPath(string folder, string name, string suffix = assetSuffix)
    {
        var plain = name.TrimEnd([.. "0123456789"]);
        var number = plain.Length == name.Length ? 0 : long.Parse(name[plain.Length..]) + 1;
        var next = plain + (number is > 0 and < 10 ? $"0{number}" : $"{number}");
        return ($"{folder}{next}{suffix}", next);
    }

    /// <summary>Returns the path and name for a new sound event, such as Click02 if the given name is Click01.</summary>
    public static (string Path, string Name) GetSoundEventPath(string name, SoundEventType type = SoundEventType.SoundEvent) =>
        type == SoundEventType.SoundEvent ? GetContainerPath(GetEventFolder(), name.Length == 0 ? SoundEventName : name) : ("", "");

    public static (string Path, string Name) GetMixerPath(string name) =>
        GetContainerPath(GetAudioMixerFolder(), name.Length == 0 ? AudioMixerName : name, ".mixer");

    public static string GetGetNotRepeatingFolderName(TreeAsset tree, string name)
    {
        while (tree.IsRepeatName(name))
            name = GetNotRepeatingName(name);
        return name;
    }

    /// <summary>Increases the number after the first underscore of a name: Group becomes Group_0, Group_0 becomes Group_1.</summary>
    public static string GetNotRepeatingName(string name) =>
        name.Split('_') is [var first, var second, .. var rest] && int.TryParse(second, out var number)
            ? string.Join('_', [first, $"{number + 1}", .. rest])
            : $"{name}_0";
}

public static partial class RuntimeUtils
{
    /// <summary>Returns the path of an asset that only the authoring tools use.</summary>
    public static string GetAssetPath(string name) => SoundFileUtil.GetAssetPath("Editor", name);
}

/// <summary>Stores whether the sound project has unsaved changes.</summary>
public static class EditorPerfSave
{
    static bool hasAssetDontSave;

    public static void SetHasAssetDontSave(bool hasChanges) => hasAssetDontSave = hasChanges;

    public static bool GetHasAssetDontSave() => hasAssetDontSave;
}
