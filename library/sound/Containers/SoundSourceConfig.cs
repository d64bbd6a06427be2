using Casolet.Engine;

namespace Casolet.Sound;

/// <summary>What every container says about the sound that passes through it.</summary>
[Wired]
public sealed class SoundSourceConfig
{
    public const float MINVOLUME = -96, MAXVOLUME = 0;
    public const float MINPITCH = 0, MAXPITCH = 3;

    /// <summary>Seconds.</summary>
    public float mDelay;
    public bool priorityOverrideParent;
    public int priority = 128;

    /// <summary>Decibels.</summary>
    public float mVolume;
    public float mPitch = 1;
    public AdditionBasicData volumeAdd = new();
    public AdditionBasicData pitchAdd = new();
    public AdditionBasicData delayAdd = new();
    public AudioMixerGroupBox mAudioMixerGroupBox = new();
    public AudioLimitBox mAudioLimitBox = new();
    public AudioPassFilter mAudioPassFilter = new();

    /// <summary>As a new container of that kind has it.</summary>
    public void Init(ContainerType type)
    {
        mAudioMixerGroupBox = new();
        mAudioLimitBox = new() { limitSound = type is ContainerType.BGM or ContainerType.SoundVoice };
        mAudioPassFilter = new();
    }

    public void SetBasicVolume(float volume) => mVolume = Math.Clamp(volume, MINVOLUME, MAXVOLUME);

    public void SetBasicPitch(float pitch) => mPitch = Math.Clamp(pitch, MINPITCH, MAXPITCH);
}

/// <summary>Something that may be added by chance.</summary>
[Wired]
public sealed class AdditionBasicData
{
    public float addMin, addMax;
    public bool isRandom;

    public float GetAddition() => isRandom && !IsNearly(addMin, addMax) ? addMin + Random.Shared.NextSingle() * (addMax - addMin) : 0;

    public AdditionBasicData Clone() => new() { addMin = addMin, addMax = addMax, isRandom = isRandom };

    static bool IsNearly(float a, float b) => MathF.Abs(b - a) < MathF.Max(1e-6f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), float.Epsilon * 8);
}

/// <summary>The mixer group that a container's sounds go to.</summary>
[Wired]
public sealed class AudioMixerGroupBox
{
    MixerGroup? mAudioGroup;

    /// <summary>The search for a priority ends here.</summary>
    public bool isNoParentMixer;

    /// <summary>A note of the author's: each sound goes to its own group.</summary>
    public bool overrideParent;
    public string audioGroupName = SoundFileUtil.DefaultMixerMasterName;

    public MixerGroup? AudioGroup
    {
        get
        {
            if (!mAudioGroup.Exists() || mAudioGroup.Name != audioGroupName)
                mAudioGroup = SoundManager.GetAssetBundleSubAssetByPathAndName<MixerGroup>(SoundFileUtil.SoundMixerPath, audioGroupName);
            return mAudioGroup;
        }
    }
}

/// <summary>How many sounds of a container and those below it may play at once.</summary>
[Wired]
public sealed class AudioLimitBox
{
    /// <summary>What the containers above say doesn't hold here.</summary>
    public bool ignoreParent;
    public bool limitSound;
    public int limitCount = 1;
    public DiscardType discardType;

    public AudioLimitBox Clone() =>
        new() { ignoreParent = ignoreParent, limitSound = limitSound, limitCount = limitCount, discardType = discardType };
}

/// <summary>In percent, 0 for no filter.</summary>
[Wired]
public sealed class AudioPassFilter
{
    public float lpfPercent, hpfPercent;

    /// <summary>Notes of the author's.</summary>
    public float cutOffLowPercent, cutOffHighPercent;
    public AdditionBasicData lpfAdd = new();
    public AdditionBasicData hpfAdd = new();

    /// <summary>What chance adds is shared by both.</summary>
    public AudioPassFilter Clone() => new() { lpfPercent = lpfPercent, hpfPercent = hpfPercent, lpfAdd = lpfAdd, hpfAdd = hpfAdd };
}

/// <summary>How far a sound at a place carries.</summary>
[Wired]
public sealed class SoundSourceConfig3D
{
    public const float DEFAULTMIN = 1, DEFAULTMAX = 500, DEFAULTSPERAD = 180;

    public float mMinDistance = DEFAULTMIN, mMaxDistance = DEFAULTMAX;
    public bool mIsSound3D;

    /// <summary>Degrees.</summary>
    public float mSpread = DEFAULTSPERAD;

    /// <summary>A note of the author's: sounds always fade evenly with the distance.</summary>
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

[Wired]
public sealed class LoopModeBox
{
    public bool mIsLoop;
    public LoopsType mLoopsType;
    public int mLoopsCount;

    public void Copy(LoopModeBox src) => (mIsLoop, mLoopsType, mLoopsCount) = (src.mIsLoop, src.mLoopsType, src.mLoopsCount);

    /// <summary>How often it is played in all.</summary>
    public int Passes => !mIsLoop ? 1 : mLoopsType == LoopsType.Inifinite ? Passage.Endless : Math.Max(mLoopsCount, 1);

    /// <summary>Asked after each pass: whether another one follows.</summary>
    public bool GetIsLoop(ref int passes)
    {
        if (!mIsLoop)
            return false;
        passes++;
        return mLoopsType == LoopsType.Inifinite || passes < mLoopsCount;
    }
}
