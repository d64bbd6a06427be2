using Casolet.Base;

namespace Casolet.Sound;

/// <summary>A reference to an audio clip, with its playback settings.</summary>
[DataInclude]
public sealed partial class ReferenceAudioClipItemInfo
{
    // Clips up to this length stay in memory, so that they play without a delay.
    const double MaxCachedClipSeconds = 5;

    SoundClip? kept;

    public string nameStr = "null";
    public AudioClipInfo? audioClipInfo;
    public string audioClipFullPath { get; set => (field, kept) = (value, null); } = "";

    /// <summary>Id by which the sound editor finds the audio clip.</summary>
    public string audioClipGuid = "";

    public SoundClip? GetReferenceClip()
    {
        if (kept.Exists())
            return kept;
        var clip = RuntimeUtils.IsNullOrEmpty(audioClipFullPath) ? null : SoundManager.LoadAudioClip(audioClipFullPath);
        if (clip is { Length: <= MaxCachedClipSeconds })
            kept = clip;
        return clip;
    }

    public double GetAudioClipLength() => GetReferenceClip()?.Length ?? 0;

    /// <summary>Returns the playback settings. If no end is set, uses the end of the audio clip.</summary>
    public AudioClipInfo GetAudioClipInfo(bool forceRefresh = false)
    {
        if (forceRefresh || audioClipInfo == null)
            audioClipInfo = new();
        if (audioClipInfo.endTime == 0)
            audioClipInfo.endTime = GetAudioClipLength();
        if (audioClipInfo.loopEnd == 0)
            audioClipInfo.loopEnd = GetAudioClipLength();
        return audioClipInfo;
    }

    public double GetActualLength() => GetAudioClipInfo().ClipLength;
}

/// <summary>Playback settings of an audio clip, with times in seconds. Positions are doubles, to be exact to the sample in long clips.</summary>
[DataInclude]
public sealed class AudioClipInfo
{
    public double startTime, endTime;
    public float fadeInTime, fadeOutTime;
    public double loopStart, loopEnd;

    /// <summary>Whether loops repeat only the part from <see cref="loopStart"/> to <see cref="loopEnd"/>.</summary>
    public bool overrideWavLoopPoints;

    /// <summary>Length of the silence after the clip, in seconds. It counts as part of the sound.</summary>
    public float endBlankLength;
    public CurveEase fadeInEase = CurveEase.Linear, fadeOutEase = CurveEase.Linear;

    public double ClipLength => endTime - startTime;
}

/// <summary>The audio clips assigned to a sound container. Only the one at <see cref="useIndex"/> is played.</summary>
[DataInclude]
public sealed partial class ReferenceAudioClipBox
{
    public List<ReferenceAudioClipItemInfo> clipInfoList = [];
    public int useIndex;

    ReferenceAudioClipItemInfo? Used => CanGetAudioData(useIndex) ? clipInfoList[useIndex] : null;

    public bool CanGetAudioData(int index) => (uint)index < (uint)clipInfoList.Count;

    public SoundClip? GetClip() => Used?.GetReferenceClip();

    /// <param name="index">Index of the clip; -1 for the clip at <see cref="useIndex"/>.</param>
    public ReferenceAudioClipItemInfo? GetAudioClipItemInfo(int index) =>
        index == -1 ? Used : CanGetAudioData(index) ? clipInfoList[index] : null;

    public string GetAudioClipName() => Used?.nameStr ?? "";

    public double GetAudioClipLength() => Used?.GetAudioClipLength() ?? 0;
}

/// <summary>The audio clips of a voice container, by language.</summary>
[DataInclude]
public sealed partial class ReferenceMultiAudioClipBox
{
    public List<ReferenceMultiAudioClipInfo> clipInfoList = [];

    public ReferenceAudioClipBox? GetReferenceAudioClipBoxByLanguage(VTLanguage language) =>
        clipInfoList.Find(info => info.language == language)?.infoBox;

    /// <summary>Returns the clip for the language. A language without an entry uses the English clip.</summary>
    public SoundClip? GetClip(VTLanguage language) =>
        (GetReferenceAudioClipBoxByLanguage(language) ?? GetReferenceAudioClipBoxByLanguage(VTLanguage.English))?.GetClip();

    public string GetClipName(VTLanguage language) => GetReferenceAudioClipBoxByLanguage(language)?.GetAudioClipName() ?? "";

    public double GetClipLength(VTLanguage language) => GetReferenceAudioClipBoxByLanguage(language)?.GetAudioClipLength() ?? 0;
}

[DataInclude]
public sealed class ReferenceMultiAudioClipInfo
{
    public VTLanguage language;
    public ReferenceAudioClipBox infoBox = new();
}

/// <summary>An audio clip for each language, loaded on demand.</summary>
[DataInclude]
public sealed class MultiLanguageConfig
{
    /// <summary>Paths of the clips, indexed by <see cref="VTLanguage"/>.</summary>
    public List<string> lazyAudioClipList = [];

    public void Init() => lazyAudioClipList = [.. Enumerable.Repeat("", RuntimeUtils.GetSoundLanguageCount())];

    public SoundClip? GetAudioClip(VTLanguage language) =>
        (uint)language < (uint)lazyAudioClipList.Count && lazyAudioClipList[(int)language] is { Length: > 0 } path
            ? SoundManager.LoadAudioClip(path)
            : null;

    public void SetAudioClip(VTLanguage language, string path)
    {
        if ((uint)language < (uint)lazyAudioClipList.Count)
            lazyAudioClipList[(int)language] = path;
    }
}
