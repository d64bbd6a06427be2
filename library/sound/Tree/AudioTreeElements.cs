namespace Casolet.Sound;

public enum AudioTreeType { Root, Mixers, Containers }

public enum AudioMixerType { Root, Mixer, GroupMaster, Group }

/// <summary>A node of the tree that shows mixers and sound containers together in the authoring tools.</summary>
[DataInclude]
public partial class AudioTreeElement : TreeElement
{
    public AudioTreeType audioTreeType;
}

/// <summary>A tree node that represents the mixer group with the node's name.</summary>
[DataInclude]
public sealed partial class MixerTreeElement : AudioTreeElement
{
    MixerGroup? m_AudioGroup;

    public AudioMixerType audioMixerType;

    public MixerTreeElement() => audioTreeType = AudioTreeType.Mixers;

    public MixerGroup? audioMixer => m_AudioGroup = SoundFileUtil.GetMixerGroup(m_Name, m_AudioGroup);
}

[DataInclude]
public sealed class UniqueIDBox
{
    public string _uniqueID = IDHelper.EmptyGuid;
}
