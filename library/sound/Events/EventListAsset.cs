namespace Casolet.Sound;

public enum SoundEventType { Root, EventFolder, SoundEvent }

/// <summary>All sound events of the game.</summary>
public sealed partial class EventListAsset : DataAsset
{
    /// <summary>The tree of sound events as a flat list, in which each element comes before its children.</summary>
    public List<EventElement> soundEventList = [new() { m_Name = "Event" }];

    /// <summary>Predefined sound events, such as "mute the music". They replace events with the same name in <see cref="soundEventList"/>.</summary>
    public List<SoundEvent> noEnterTreeList = [];

    public EventElement? RootItem => soundEventList.FirstOrDefault();

    public SoundEvent? GetSoundEventByName(string name) => soundEventList.Find(element => element.m_Name == name)?.referenceEvent;

    public EventElement? GetElementBySoundEvent(SoundEvent soundEvent) => soundEventList.Find(element => element.m_Name == soundEvent.Name);

    public SoundEvent? GetDefaultSoundEventByName(string name) => noEnterTreeList.Find(soundEvent => soundEvent.Exists() && soundEvent.Name == name);
}

/// <summary>A node in the tree of sound events: an event or a folder.</summary>
[DataInclude]
public sealed partial class EventElement : TreeElement
{
    SoundEvent? m_ReferenceEvent;

    public SoundEventType soundEventType;

    public SoundEvent? referenceEvent
    {
        get
        {
            if (soundEventType != SoundEventType.SoundEvent)
                return null;
            if (m_ReferenceEvent.Exists() && m_ReferenceEvent.Name == m_Name)
                return m_ReferenceEvent;
            var fullPath = $"{SoundFileUtil.GetEventFolder()}{m_Name}{SoundFileUtil.assetSuffix}";
            m_ReferenceEvent = SoundManager.LoadAsset<SoundEvent>(fullPath);
            if (m_ReferenceEvent == null)
                SoundLog.LogWarning($"事件根据路径{fullPath}未加载到,将自动从EventListAsset中删除", LogTag.SystemLog);
            return m_ReferenceEvent;
        }
    }
}
