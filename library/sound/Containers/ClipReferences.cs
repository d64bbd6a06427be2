using Casolet.Base;
using Casolet.Engine;

namespace Casolet.Sound;

/// <summary>Refers to a recording, and says how it is played.</summary>
[Wired]
public sealed partial class ReferenceAudioClipItemInfo
{
    // What is heard often stays: fetching it again would delay the first press on each page. Tunes are fetched when they play.
    const double LongestKept = 5;

    SoundClip? kept;

    public string nameStr = "null";
    public AudioClipInfo? audioClipInfo;
    public string audioClipFullPath { get; set => (field, kept) = (value, null); } = "";

    /// <summary>The recording's id among those that authors see.</summary>
    public string audioClipGuid = "";

    public SoundClip? GetReferenceClip()
    {
        if (kept.Exists())
            return kept;
        var clip = RuntimeUtils.IsNullOrEmpty(audioClipFullPath) ? null : SoundManager.LoadAudioClip(audioClipFullPath);
        if (clip is { Length: <= LongestKept })
            kept = clip;
        return clip;
    }

    public double GetAudioClipLength() => GetReferenceClip()?.Length ?? 0;

    /// <summary>With the clip's own length where the record leaves it open.</summary>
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

/// <summary>Seconds in the clip, exact to the sample however long it is.</summary>
[Wired]
public sealed class AudioClipInfo
{
    public double startTime, endTime;
    public float fadeInTime, fadeOutTime;
    public double loopStart, loopEnd;

    /// <summary>Loops run between the loop points, not from start to end.</summary>
    public bool overrideWavLoopPoints;

    /// <summary>Silence after the end that counts as a part of the sound.</summary>
    public float endBlankLength;
    public CurveEase fadeInEase = CurveEase.Linear, fadeOutEase = CurveEase.Linear;

    public double ClipLength => endTime - startTime;
}

/// <summary>The recordings that a leaf can play; one of them is used.</summary>
[Wired]
public sealed partial class ReferenceAudioClipBox
{
    public List<ReferenceAudioClipItemInfo> clipInfoList = [];
    public int useIndex;

    ReferenceAudioClipItemInfo? Used => CanGetAudioData(useIndex) ? clipInfoList[useIndex] : null;

    public bool CanGetAudioData(int index) => (uint)index < (uint)clipInfoList.Count;

    public SoundClip? GetClip() => Used?.GetReferenceClip();

    /// <param name="index">-1 stands for the one that is used.</param>
    public ReferenceAudioClipItemInfo? GetAudioClipItemInfo(int index) =>
        index == -1 ? Used : CanGetAudioData(index) ? clipInfoList[index] : null;

    public string GetAudioClipName() => Used?.nameStr ?? "";

    public double GetAudioClipLength() => Used?.GetAudioClipLength() ?? 0;
}

/// <summary>A box for each language that has a voice.</summary>
[Wired]
public sealed partial class ReferenceMultiAudioClipBox
{
    public List<ReferenceMultiAudioClipInfo> clipInfoList = [];

    public ReferenceAudioClipBox? GetReferenceAudioClipBoxByLanguage(VTLanguage language) =>
        clipInfoList.Find(info => info.language == language)?.infoBox;

    /// <summary>English serves where a language has no voice.</summary>
    public SoundClip? GetClip(VTLanguage language) =>
        (GetReferenceAudioClipBoxByLanguage(language) ?? GetReferenceAudioClipBoxByLanguage(VTLanguage.English))?.GetClip();

    public string GetClipName(VTLanguage language) => GetReferenceAudioClipBoxByLanguage(language)?.GetAudioClipName() ?? "";

    public double GetClipLength(VTLanguage language) => GetReferenceAudioClipBoxByLanguage(language)?.GetAudioClipLength() ?? 0;
}

[Wired]
public sealed class ReferenceMultiAudioClipInfo
{
    public VTLanguage language;
    public ReferenceAudioClipBox infoBox = new();
}

/// <summary>One recording for each language, fetched when it is asked for.</summary>
[Wired]
public sealed class MultiLanguageConfig
{
    /// <summary>Paths, by the number of the language.</summary>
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
