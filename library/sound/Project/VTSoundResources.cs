namespace Casolet.Sound;

/// <summary>Root asset of the sound project, with its sound containers, events and mixer groups.</summary>
public sealed class VTSoundResources : DataAsset
{
    static VTSoundResources? mInstance;

    public TreeAsset? mTreeAsset;
    public EventListAsset? mEventListAsset;
    public MixerListAsset? mMixerListAsset;

    /// <summary>The asset with all sounds and sound events of the game, loaded on first use. Null if it doesn't exist.</summary>
    public static VTSoundResources? instance =>
        mInstance.Exists() ? mInstance : mInstance = SoundManager.LoadAsset<VTSoundResources>(SoundFileUtil.VTSoundResourecesPath);

    /// <summary>Like <see cref="instance"/>, but doesn't load the asset. Null if it isn't loaded yet.</summary>
    public static VTSoundResources? Known => mInstance;

    public TreeAsset? treeAsset => mTreeAsset.Exists() ? mTreeAsset : null;

    public EventListAsset? eventListAsset => mEventListAsset.Exists() ? mEventListAsset : null;

    public MixerListAsset? mixerListAsset => mMixerListAsset.Exists() ? mMixerListAsset : null;

    public static void Drop() => mInstance = null;

    public SoundEvent? GetSoundEventByName(string name) =>
        eventListAsset is { } events ? events.GetDefaultSoundEventByName(name) ?? events.GetSoundEventByName(name) : null;

    /// <summary>Returns all mixers and sound containers in one flat list that starts with a hidden root element.</summary>
    public List<AudioTreeElement>? GetAudioFullTreeData() =>
        mixerListAsset is { } mixers && treeAsset is { } tree
            ? [new AudioTreeElement { m_Name = "Root", m_Depth = -1 }, .. mixers.mixerList, .. tree.treeElements]
            : null;

    public List<EventElement>? GetEventFullData() =>
        eventListAsset is { } events ? [new EventElement { m_Name = "Root", m_Depth = -1 }, .. events.soundEventList] : null;

    protected override void Loaded()
    {
        if (GetAudioFullTreeData() is { } audio)
            TreeElementUtility.ListToTree(audio);
        if (GetEventFullData() is { } events)
            TreeElementUtility.ListToTree(events);
    }
}

/// <summary>The tree of sound containers as a flat list, in which each element comes before its children.</summary>
public sealed partial class TreeAsset : DataAsset
{
    public List<ContainerTreeElement> treeElements = [];

    public ContainerTreeElement? RootItem => treeElements.FirstOrDefault();

    public ContainerTreeElement? GetElementByUniqueID(string uniqueID)
    {
        var element = treeElements.Find(element => element.UniqueID == uniqueID);
        if (element == null)
            SoundLog.LogWarning($"根据id:{uniqueID} 查找Element失败,该容器可能已被删除", LogTag.SystemLog);
        return element;
    }

    public ContainerTreeElement? GetContainerTreeElementByName(string name) => treeElements.Find(element => element.m_Name == name);
}

/// <summary>The groups of the sound mixer.</summary>
public sealed partial class MixerListAsset : DataAsset
{
    public List<MixerTreeElement> mixerList = [];

    public MixerTreeElement? RootItem => mixerList.FirstOrDefault();

    /// <summary>Returns the id of the mixer's master group, or -1 if the list of groups is invalid.</summary>
    public int GetMasterID()
    {
        if (mixerList.Count < 2)
        {
            SoundLog.LogError("获取Master的id失败!", LogTag.SystemLog);
            return -1;
        }
        var master = mixerList[1];
        if (master is { m_Name: SoundFileUtil.DefaultMixerMasterName, m_Depth: 1 })
            return master.TreeTempID;
        SoundLog.LogError($"Master的名字或者depth不正确 name:{master.m_Name}  depth:{master.m_Depth}", LogTag.SystemLog);
        return -1;
    }
}
