namespace Casolet.Sound;

public enum ContainerType
{
    Root,
    ActorMixer,
    SwitchContainer,
    RandomContainer,
    SequenceContainer,
    BlendContainer,
    SoundSFX,
    SoundVoice,
    SoundEmpty,
    BGM,
    AudioClipContainer,
    VirtualFolder,
}

/// <summary>One child for each play, or child after child in the same play.</summary>
public enum PlayModeType { Step, Continue }

public enum RandomMode { Standard, Shuffle }

public enum SequenceMode { Restart, Reverse }

public enum LoopsType { Inifinite, NoOfLoops }

/// <summary>Who gives way when too many play.</summary>
public enum DiscardType { DiscardOldest, DiscardNewest }

/// <summary>Has a recording to play.</summary>
public interface ICanGetClipInfo
{
    string GetClipName();

    double GetClipLength();
}

/// <summary>Refers to recordings, each with times of its own.</summary>
public interface ICanGetAllReferenceAudioClip
{
    /// <param name="index">-1 stands for the one that is used.</param>
    ReferenceAudioClipItemInfo? GetAudioClipItemInfo(int index);

    List<string> GetAllReferenceAudioClipNameList();

    /// <summary>Whether it refers to the recording that has just changed.</summary>
    bool RefreshClipIfSame(string guid);
}
