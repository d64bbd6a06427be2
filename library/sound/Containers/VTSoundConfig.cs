using Casolet.Base;

namespace Casolet.Sound;

/// <summary>Base class of sound containers that contain no other containers.</summary>
public abstract class VTSoundConfig : ContainerBase
{
    public SoundSourceConfig3D mSoundSourceConfig3D = new();
    public LoopModeBox mLoopModeBox = new();

    public bool IsSound3D => mSoundSourceConfig3D.mIsSound3D;

    public float GetMinDistance() => IsSound3D ? mSoundSourceConfig3D.mMinDistance : SoundSourceConfig3D.DEFAULTMIN;

    public float GetMaxDistance() => IsSound3D ? mSoundSourceConfig3D.mMaxDistance : SoundSourceConfig3D.DEFAULTMAX;

    public float GetSpread() => IsSound3D ? mSoundSourceConfig3D.mSpread : 0;

    public void SetMinDistance(float distance) => mSoundSourceConfig3D.SetMinDistance(distance);

    public void SetMaxDistance(float distance) => mSoundSourceConfig3D.SetMaxDistance(distance);

    /// <summary>Counts a finished repetition of a loop, and returns whether another one follows.</summary>
    public virtual bool GetIsLoop(ref int passes) => mLoopModeBox.GetIsLoop(ref passes);

    public override void Init(ContainerType type)
    {
        base.Init(type);
        mSoundSourceConfig3D = new();
        mLoopModeBox = new();
    }

    public virtual SoundClip? GetClip() => null;
}

public partial class SoundSfxContainer : VTSoundConfig, ICanGetClipInfo, ICanGetAllReferenceAudioClip
{
    public ReferenceAudioClipBox mReferenceAudioClipBox = new();

    public override SoundClip? GetClip() => mReferenceAudioClipBox.GetClip();

    public string GetClipName() => mReferenceAudioClipBox.GetAudioClipName();

    public double GetClipLength() => mReferenceAudioClipBox.GetAudioClipLength();

    public ReferenceAudioClipBox AudioClips => mReferenceAudioClipBox;
}

/// <summary>A sound container for background music. By default, it loops endlessly and can't be started again while it is playing.</summary>
public sealed class BGMContainer : SoundSfxContainer
{
    public override void Init(ContainerType type)
    {
        base.Init(type);
        InitBGMLoop();
        mSoundSourceConfig.mAudioLimitBox.discardType = DiscardType.DiscardNewest;
    }

    public void InitBGMLoop() => (mLoopModeBox.mIsLoop, mLoopModeBox.mLoopsType) = (true, LoopsType.Inifinite);
}

/// <summary>A sound container for speech. Plays the clip in the current language or, if there is none, in English.</summary>
public sealed partial class SoundVoiceContainer : VTSoundConfig, ICanGetClipInfo, ICanGetAllReferenceAudioClip
{
    bool _useEnglishVoice;
    VTLanguage _currentUseLanguage = RuntimeUtils.GetNowLanguage();

    public ReferenceMultiAudioClipBox mReferenceMultiAudioClipBox = new();

    public override void Init(ContainerType type)
    {
        base.Init(type);
        mReferenceMultiAudioClipBox.Init(GetVoiceLanguage());
    }

    public VTLanguage GetVoiceLanguage() => HasUseEnglishVoice() ? VTLanguage.English : _currentUseLanguage;

    /// <summary>Whether English voice clips are played because the current language has none.</summary>
    public bool HasUseEnglishVoice()
    {
        var language = RuntimeUtils.GetNowLanguage();
        if (language == _currentUseLanguage)
            return _useEnglishVoice;
        VTSoundSystem.Instance.VoiceLanguage = _currentUseLanguage = language;
        return _useEnglishVoice = false;
    }

    public void SetUseEnglishVoice() => _useEnglishVoice = true;

    public override SoundClip? GetClip() => mReferenceMultiAudioClipBox.GetClip(GetVoiceLanguage());

    public string GetClipName() => mReferenceMultiAudioClipBox.GetClipName(GetVoiceLanguage());

    public string GetEnglishClipName() => mReferenceMultiAudioClipBox.GetClipName(VTLanguage.English);

    public double GetClipLength() => mReferenceMultiAudioClipBox.GetClipLength(GetVoiceLanguage());

    public ReferenceAudioClipBox? AudioClips => mReferenceMultiAudioClipBox.GetReferenceAudioClipBoxByLanguage(GetVoiceLanguage());
}

/// <summary>A sound container that plays a silence of a given length.</summary>
public sealed class SoundEmptyContainer : VTSoundConfig, ICanGetClipInfo
{
    /// <summary>Length of the silence, in seconds.</summary>
    public float mEmptyLength;

    public string GetClipName() => "Empty Sound";

    public double GetClipLength() => mEmptyLength = Math.Max(mEmptyLength, 0);

    public override bool GetIsLoop(ref int passes) => false;
}
