namespace Casolet.Sound;

/// <summary>Playback settings of a sound, or of a group of sounds.</summary>
[DataInclude]
public sealed class SoundSourceConfig
{
    public const float MINVOLUME = -96, MAXVOLUME = 0;
    public const float MINPITCH = 0, MAXPITCH = 3;

    /// <summary>Delay before sounds start, in seconds. Added to the delays of parent containers.</summary>
    public float mDelay;
    public bool priorityOverrideParent;
    public int priority = 128;

    /// <summary>In decibels; 0 is the original volume and -96 is silence.</summary>
    public float mVolume;
    public float mPitch = 1;
    public AdditionBasicData volumeAdd = new();
    public AdditionBasicData pitchAdd = new();
    public AdditionBasicData delayAdd = new();
    public AudioMixerGroupBox mAudioMixerGroupBox = new();
    public AudioLimitBox mAudioLimitBox = new();
    public AudioPassFilter mAudioPassFilter = new();

    /// <summary>Sets the default values for a new sound container of this type.</summary>
    public void Init(ContainerType type)
    {
        mAudioMixerGroupBox = new();
        mAudioLimitBox = new() { limitSound = type is ContainerType.BGM or ContainerType.SoundVoice };
        mAudioPassFilter = new();
    }

    public void SetBasicVolume(float volume) => mVolume = Math.Clamp(volume, MINVOLUME, MAXVOLUME);

    public void SetBasicPitch(float pitch) => mPitch = Math.Clamp(pitch, MINPITCH, MAXPITCH);
}

/// <summary>A random amount between two limits, which is added to a value such as the volume.</summary>
[DataInclude]
public sealed class AdditionBasicData
{
    public float addMin, addMax;
    public bool isRandom;

    public float GetAddition() => isRandom && !AreNearlyEqual(addMin, addMax) ? addMin + Random.Shared.NextSingle() * (addMax - addMin) : 0;

    public AdditionBasicData Clone() => new() { addMin = addMin, addMax = addMax, isRandom = isRandom };

    static bool AreNearlyEqual(float a, float b) => MathF.Abs(b - a) < MathF.Max(1e-6f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), float.Epsilon * 8);
}

/// <summary>The mixer group through which a sound container is played.</summary>
[DataInclude]
public sealed class AudioMixerGroupBox
{
    MixerGroup? mAudioGroup;

    /// <summary>Whether the sound container has no parent mixer. It then uses its own priority instead of its parent's.</summary>
    public bool isNoParentMixer;

    /// <summary>This setting has no effect on the sound.</summary>
    public bool overrideParent;
    public string audioGroupName = SoundFileUtil.DefaultMixerMasterName;

    public MixerGroup? AudioGroup => mAudioGroup = SoundFileUtil.GetMixerGroup(audioGroupName, mAudioGroup);
}

/// <summary>Limit on how many sounds of a sound container can play simultaneously.</summary>
[DataInclude]
public sealed class AudioLimitBox
{
    /// <summary>Whether this sound container ignores its parents' limits on the number of simultaneous sounds.</summary>
    public bool ignoreParent;
    public bool limitSound;
    public int limitCount = 1;
    public DiscardType discardType;

    public AudioLimitBox Clone() =>
        new() { ignoreParent = ignoreParent, limitSound = limitSound, limitCount = limitCount, discardType = discardType };
}

/// <summary>Strength of a sound's low-pass and high-pass filters, from 0 (off) to 100 percent.</summary>
[DataInclude]
public sealed class AudioPassFilter
{
    public float lpfPercent, hpfPercent;

    /// <summary>Only stored for the authoring tools; no effect on the sound.</summary>
    public float cutOffLowPercent, cutOffHighPercent;
    public AdditionBasicData lpfAdd = new();
    public AdditionBasicData hpfAdd = new();

    /// <summary>Copies the filter settings. The copy uses the same <see cref="lpfAdd"/> and <see cref="hpfAdd"/> objects.</summary>
    public AudioPassFilter Clone() => new() { lpfPercent = lpfPercent, hpfPercent = hpfPercent, lpfAdd = lpfAdd, hpfAdd = hpfAdd };
}

/// <summary>Settings for a sound that comes from a position in the scene.</summary>
[DataInclude]
public sealed class SoundSourceConfig3D
{
    public const float DEFAULTMIN = 1, DEFAULTMAX = 500, DEFAULTSPERAD = 180;

    public float mMinDistance = DEFAULTMIN, mMaxDistance = DEFAULTMAX;
    public bool mIsSound3D;

    /// <summary>Spread angle in degrees. At 0, the sound comes from a single point; at 180, from all directions.</summary>
    public float mSpread = DEFAULTSPERAD;

    /// <summary>Only stored for the authoring tools. The volume always decreases linearly with the distance.</summary>
    public int mCustomRolloff;

    public void SetMinDistance(float distance)
    {
        if (distance >= mMaxDistance)
            SoundLog.LogWarning("设置音效3d属性时,最小距离的值必须小于最大距离", LogTag.SystemLog);
        mMinDistance = distance;
    }

    public void SetMaxDistance(float distance)
    {
        if (distance <= mMinDistance)
            SoundLog.LogWarning("设置音效3d属性时,最大距离的值必须大于最小距离", LogTag.SystemLog);
        mMaxDistance = distance;
    }
}

[DataInclude]
public sealed class LoopModeBox
{
    public bool mIsLoop;
    public LoopsType mLoopsType;
    public int mLoopsCount;

    public void Copy(LoopModeBox src) => (mIsLoop, mLoopsType, mLoopsCount) = (src.mIsLoop, src.mLoopsType, src.mLoopsCount);

    /// <summary>Number of times that the sound is played. <see cref="PlaybackRange.Endless"/> for an endless loop.</summary>
    public int Passes => !mIsLoop ? 1 : mLoopsType == LoopsType.Inifinite ? PlaybackRange.Endless : Math.Max(mLoopsCount, 1);

    /// <summary>Counts a finished repetition of a loop, and returns whether another one follows.</summary>
    public bool GetIsLoop(ref int passes)
    {
        if (!mIsLoop)
            return false;
        passes++;
        return mLoopsType == LoopsType.Inifinite || passes < mLoopsCount;
    }
}
