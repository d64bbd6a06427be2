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
    /// <summary>Of somebody who speaks, those in the player's language; null when there are none.</summary>
    ReferenceAudioClipBox? ClipBox { get; }

    void AddEmptyAudioClip();

    /// <summary>The new one is used from now on.</summary>
    void AddAudioClip(string name, string path);

    /// <summary>Whether it refers to the recording that has just changed.</summary>
    bool RefreshClipIfSame(string guid);
}
