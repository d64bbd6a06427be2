using Casolet.Base;

namespace Casolet.Sound;

/// <summary>Helpers of the sound system, for example to convert decibels and to enforce playback limits.</summary>
public static partial class RuntimeUtils
{
    const float LowestFrequency = 10, HighestFrequency = 22000;
    const float SilenceDecibels = -96;

    public const float HalfPai = MathF.PI / 2;

    /// <summary>
    /// Returns the progress of a gradual change, from 0 at the start to 1 at the end.
    /// Some names in <see cref="CurveEase"/> don't match their formulas.
    /// </summary>
    public static float EvaluateIn(CurveEase ease, float time, float duration)
    {
        if (time >= duration)
            return 1;
        var part = time / duration;
        return ease switch
        {
            CurveEase.Logarithmic1 => MathF.Abs(time - duration) < .01f ? 1 : 1 - (float)Math.Pow(2, -10 * part),
            CurveEase.Sine => (part - 1) * (part - 1) * (part - 1) + 1,
            CurveEase.Logarithmic2 => (float)Math.Sin(part * HalfPai),
            CurveEase.Linear => part,
            CurveEase.SCurve when part < .5f => 2 * part * part,
            CurveEase.SCurve => -.5f * ((2 * part - 1) * (2 * part - 3) - 1),
            CurveEase.Exponential1 => 1 - (float)Math.Cos(part * HalfPai),
            CurveEase.ReciprocalSine => part * part * part,
            CurveEase.Exponential2 => time == 0 ? 0 : (float)Math.Pow(2, 10 * (part - 1)),
            _ => 1,
        };
    }

    public static float VolumeToDB(float volume, int digits) => MathF.Round(volume == 0 ? SilenceDecibels : 20 * MathF.Log10(volume), digits);

    /// <summary>Converts decibels to a volume factor from 0 to 1. Values above 0 dB count as 0 dB.</summary>
    public static float DBToVolume(float db) => db <= SilenceDecibels ? 0 : db >= 0 ? 1 : MathF.Pow(10, db / 20);

    /// <summary>Converts a fraction from 0 to 1 to a value between the minimum and the maximum.</summary>
    public static float MapRange(float value, float minValue, float maxValue) => (maxValue - minValue) * value + minValue;

    public static float GetTheLimitValue(float value, float min, float max) => value < min ? min : value > max ? max : value;

    /// <summary>Returns how long a clip plays at the given pitch, in seconds.</summary>
    public static float GetNewClipLengthByPitch(float clipLength, float pitch) => pitch <= 0 ? clipLength : clipLength / pitch;

    public static float RoundValueSaveDigits(float value, int digits) => RoundToDigits(value, digits, MathF.Round);

    public static float CeilValueAndSaveDigits(float value, int digits) => RoundToDigits(value, digits, MathF.Ceiling);

    public static float FloorValueAndSaveDigits(float value, int digits) => RoundToDigits(value, digits, MathF.Floor);

    /// <summary>Returns the cutoff frequency of the low-pass filter: 22000 Hz at 0 %, 10 Hz at 100 %.</summary>
    public static float PercentToCutOffHighFrequency(float percent) =>
        HighestFrequency - (HighestFrequency - LowestFrequency) * Math.Clamp(1 - Cube(1 - percent / 100), 0, 1);

    /// <summary>Returns the cutoff frequency of the high-pass filter: 10 Hz at 0 %, 22000 Hz at 100 %.</summary>
    public static float PercentToCutOffLowFrequency(float percent) =>
        LowestFrequency + (HighestFrequency - LowestFrequency) * Math.Clamp(Cube(percent / 100), 0, 1);

    public static bool CustomEquals(this float a, float b) => a - b is >= -.001f and <= .001f;

    public static bool IsNullOrEmpty(string? text) => string.IsNullOrEmpty(text) || text.Equals("null", StringComparison.OrdinalIgnoreCase);

    /// <summary>Whether actions of this type affect all sound containers instead of a single one.</summary>
    public static bool IsExecuteAllSound(ExecuteSoundType type) => type
        is ExecuteSoundType.StopAll or ExecuteSoundType.PauseAll or ExecuteSoundType.ResumeAll
        or ExecuteSoundType.ResetVolumeAll or ExecuteSoundType.ResetPitchAll or ExecuteSoundType.UnMuteAll
        or ExecuteSoundType.ResetLPFAll or ExecuteSoundType.ResetHPFAll;

    /// <summary>Whether actions of this type mute or unmute all music, sound effects or voices. Such actions ignore their delay.</summary>
    public static bool IsNoEnterEvent(ExecuteSoundType type) => type
        is >= ExecuteSoundType.MuteBGM and <= ExecuteSoundType.UnMuteOther or >= ExecuteSoundType.MuteSFX and <= ExecuteSoundType.UnMuteVO;

    public static bool IsControlGameParameter(ExecuteSoundType type) =>
        type is ExecuteSoundType.SetGameParameter or ExecuteSoundType.ResetGameParameter;

    public static bool IsControlContainerState(ExecuteSoundType type) => type is ExecuteSoundType.EnableState or ExecuteSoundType.DisableState;

    public static bool IsControlStateOrSwitch(ExecuteSoundType type) => type is ExecuteSoundType.SetState or ExecuteSoundType.SetSwitch;

    /// <summary>Whether actions of this type change a state, a switch or a game parameter.</summary>
    public static bool IsGameSyncsType(ExecuteSoundType type) => IsControlGameParameter(type) || IsControlStateOrSwitch(type);

    /// <summary>Whether actions of this type can't be stopped or paused while they wait for their delay.</summary>
    public static bool IsNoAffectedBySpecialEventType(ExecuteSoundType type) => IsGameSyncsType(type) || IsControlContainerState(type);

    /// <summary>Whether actions of this type affect all sounds, or all of one kind such as music, instead of a chosen one.</summary>
    public static bool IsControlAll(ExecuteSoundType type) => IsExecuteAllSound(type) || IsNoEnterEvent(type);

    /// <summary>Calls the action for every sound container below the element, parents before their children.</summary>
    public static void GetAllChild(ContainerTreeElement? element, Action<ContainerTreeElement> action)
    {
        foreach (var child in element?.m_Children ?? [])
        {
            action((ContainerTreeElement)child);
            GetAllChild((ContainerTreeElement)child, action);
        }
    }

    public static ReferenceAudioClipItemInfo? GetAudioClipItemInfo(ContainerTreeElement? element) =>
        (element?.referenceContainer as ICanGetAllReferenceAudioClip)?.GetAudioClipItemInfo(-1);

    /// <summary>Returns the sound containers whose playback limits apply to the given one: itself and its parents, nearest first.</summary>
    /// <param name="limitNodes">List to which the containers are added; null for a new list.</param>
    public static List<ContainerTreeElement> GetLimitNodes(ContainerTreeElement element, List<ContainerTreeElement>? limitNodes = null)
    {
        var nodes = limitNodes ?? [];
        for (var node = element; node is { containerType: not (ContainerType.Root or ContainerType.VirtualFolder) }; node = node.ParentContainer)
        {
            if (node.GetAudioLimitBox() is not { } limit)
                continue;
            if (limit.limitSound)
                nodes.Add(node);
            if (limit.ignoreParent)
                break;
        }
        return nodes;
    }

    /// <summary>Finds the first sound container that has reached its playback limit. Returns its sounds, the oldest first.</summary>
    /// <param name="nodeIndex">Index of the last container to skip; -1 to check all.</param>
    public static (List<PlayContainerCacheData> Plays, AudioLimitBox Limit)? GetNodeCacheData(
        PlayContainerCacheModel cache, List<ContainerTreeElement> nodes, int audioCount = 1, int nodeIndex = -1)
    {
        foreach (var node in nodes.Skip(nodeIndex + 1))
        {
            var limit = node.GetAudioLimitBox()!;
            var plays = GetCacheData(cache, node);
            var free = limit.limitCount - plays.Count;
            if (free < audioCount && !(free > 0 && limit.discardType == DiscardType.DiscardNewest)
                && PlayContainerCacheModel.SortData(plays) is { } sorted)
                return (sorted, limit);
        }
        return null;
    }

    /// <summary>Returns the sounds that play in the given sound container or below it. Sounds that are already being stopped don't count.</summary>
    public static List<PlayContainerCacheData> GetCacheData(PlayContainerCacheModel cache, ContainerTreeElement node)
    {
        var found = new List<PlayContainerCacheData>();
        foreach (var (_, plays) in cache.GetTruePlayContainer())
            foreach (var play in plays)
                if (!play.containerPlayerBase.IsBeingStopped && CheckMatch(node, play.containerPlayerBase.mElement))
                    found.Add(play);
        return found;
    }

    /// <summary>Whether a sound counts towards the playback limit of <paramref name="node"/>.</summary>
    public static bool CheckMatch(ContainerTreeElement node, ContainerTreeElement? sound)
    {
        for (; sound != null && sound.m_Depth >= node.m_Depth; sound = sound.ParentContainer)
        {
            if (sound.m_Name == node.m_Name)
                return true;
            if (sound.GetAudioLimitBox() is { ignoreParent: true })
                return false;
        }
        return false;
    }

    /// <summary>Returns the number of languages. One name in the enum is an alias and isn't counted.</summary>
    public static int GetSoundLanguageCount() => Enum.GetNames<VTLanguage>().Length - 1;

    public static VTLanguage GetNowLanguage() => SettingReader.ScriptableObject?.Language ?? VTLanguage.English;

    /// <summary>
    /// Whether to use an English clip because there is none in the current language. If so, the sound container uses English from now on.
    /// </summary>
    public static bool HasEnglishVoice(string elementName, ContainerBase? container)
    {
        if (container is not SoundVoiceContainer voice)
            return false;
        if (voice.HasUseEnglishVoice())
        {
            SoundLog.Log("使用英语配音", LogTag.SystemLog);
            return true;
        }
        if (GetNowLanguage() == VTLanguage.English)
        {
            SoundLog.LogError($"未找到容器 {elementName} 当前English版本的配音资源", LogTag.SystemLog);
            return false;
        }
        SoundLog.LogWarning($"未找到容器 {elementName} 当前{GetNowLanguage()}版本的配音资源,将尝试寻找English版本的配音资源", LogTag.SystemLog);
        if (IsNullOrEmpty(voice.GetEnglishClipName()))
        {
            SoundLog.LogError($"未找到容器 {elementName} English版本的配音资源", LogTag.SystemLog);
            return false;
        }
        SoundLog.LogWarning($"找到容器 {elementName} English版本的配音资源,将使用该资源", LogTag.SystemLog);
        voice.SetUseEnglishVoice();
        return true;
    }

    static float RoundToDigits(float value, int digits, Func<float, float> round)
    {
        var unit = MathF.Pow(10, digits);
        return (int)round(value * unit) / unit;
    }

    static float Cube(float value) => value * value * value;
}

public enum CurveEase { Logarithmic1, Sine, Logarithmic2, Linear, SCurve, Exponential1, ReciprocalSine, Exponential2 }
