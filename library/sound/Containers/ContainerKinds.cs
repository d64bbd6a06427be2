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

/// <summary>Whether a group plays only one of its sounds (Step), or all of them one after another (Continue).</summary>
public enum PlayModeType { Step, Continue }

public enum RandomMode { Standard, Shuffle }

public enum SequenceMode { Restart, Reverse }

public enum LoopsType { Inifinite, NoOfLoops }

/// <summary>What happens when a playback limit is reached: the oldest sound is stopped, or the new one isn't started.</summary>
public enum DiscardType { DiscardOldest, DiscardNewest }

/// <summary>Provides the name and length of the audio clip or silence that a sound container plays.</summary>
public interface ICanGetClipInfo
{
    string GetClipName();

    double GetClipLength();
}

/// <summary>A sound container with a list of audio clips, each with its own playback settings.</summary>
public interface ICanGetAllReferenceAudioClip
{
    /// <summary>The audio clips of the sound container. For voices, only those in the current language; null if there are none.</summary>
    ReferenceAudioClipBox? AudioClips { get; }

    void AddEmptyAudioClip();

    /// <summary>Adds a clip and selects it for playback.</summary>
    void AddAudioClip(string name, string path);

    /// <summary>Returns whether the sound container uses the audio clip with this id. Despite the method's name, nothing is refreshed.</summary>
    bool RefreshClipIfSame(string guid);
}
