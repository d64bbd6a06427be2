using Casolet.Base;

namespace Casolet.Sound;

/// <summary>What the run time asks again and again: numbers of sound, limits, languages.</summary>
public static partial class RuntimeUtils
{
    const float Lowest = 10, Highest = 22000;
    const float Silence = -96;

    public const float HalfPai = MathF.PI / 2;

    /// <summary>How far a change has come, from 0 to 1. The names are older than the curves.</summary>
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

    public static float VolumeToDB(float volume, int digits) => MathF.Round(volume == 0 ? Silence : 20 * MathF.Log10(volume), digits);

    /// <summary>Nothing gets louder than it was recorded.</summary>
    public static float DBToVolume(float db) => db <= Silence ? 0 : db >= 0 ? 1 : MathF.Pow(10, db / 20);

    /// <summary>The value at a part of a range.</summary>
    public static float MapRange(float value, float minValue, float maxValue) => (maxValue - minValue) * value + minValue;

    public static float GetTheLimitValue(float value, float min, float max) => value < min ? min : value > max ? max : value;

    /// <summary>Seconds that a clip takes at that pitch.</summary>
    public static float GetNewClipLengthByPitch(float clipLength, float pitch) => pitch <= 0 ? clipLength : clipLength / pitch;

    public static float RoundValueSaveDigits(float value, int digits) => SaveDigits(value, digits, MathF.Round);

    public static float CeilValueAndSaveDigits(float value, int digits) => SaveDigits(value, digits, MathF.Ceiling);

    public static float FloorValueAndSaveDigits(float value, int digits) => SaveDigits(value, digits, MathF.Floor);

    /// <summary>The low-pass filter's frequency: 22000 Hz at 0 %, 10 Hz at 100 %.</summary>
    public static float PercentToCutOffHighFrequency(float percent) => Highest - (Highest - Lowest) * Math.Clamp(1 - Cube(1 - percent / 100), 0, 1);

    /// <summary>The high-pass filter's frequency: 10 Hz at 0 %, 22000 Hz at 100 %.</summary>
    public static float PercentToCutOffLowFrequency(float percent) => Lowest + (Highest - Lowest) * Math.Clamp(Cube(percent / 100), 0, 1);

    public static bool CustomEquals(this float a, float b) => a - b is >= -.001f and <= .001f;

    public static bool IsNullOrEmpty(string? text) => string.IsNullOrEmpty(text) || text.Equals("null", StringComparison.OrdinalIgnoreCase);

    /// <summary>Whether the action is about all that plays, or has been changed.</summary>
    public static bool IsExecuteAllSound(ExecuteSoundType type) => type
        is ExecuteSoundType.StopAll or ExecuteSoundType.PauseAll or ExecuteSoundType.ResumeAll
        or ExecuteSoundType.ResetVolumeAll or ExecuteSoundType.ResetPitchAll or ExecuteSoundType.UnMuteAll
        or ExecuteSoundType.ResetLPFAll or ExecuteSoundType.ResetHPFAll;

    /// <summary>Whether it changes a stored mute flag, which it does at once.</summary>
    public static bool IsNoEnterEvent(ExecuteSoundType type) => type
        is >= ExecuteSoundType.MuteBGM and <= ExecuteSoundType.UnMuteOther or >= ExecuteSoundType.MuteSFX and <= ExecuteSoundType.UnMuteVO;

    public static bool IsControlGameParameter(ExecuteSoundType type) =>
        type is ExecuteSoundType.SetGameParameter or ExecuteSoundType.ResetGameParameter;

    public static bool IsControlContainerState(ExecuteSoundType type) => type is ExecuteSoundType.EnableState or ExecuteSoundType.DisableState;

    public static bool IsControlStateOrSwitch(ExecuteSoundType type) => type is ExecuteSoundType.SetState or ExecuteSoundType.SetSwitch;

    /// <summary>Whether it is about a state, a switch or a parameter.</summary>
    public static bool IsGameSyncsType(ExecuteSoundType type) => IsControlGameParameter(type) || IsControlStateOrSwitch(type);

    /// <summary>Whether nobody stops or pauses it while it waits.</summary>
    public static bool IsNoAffectedBySpecialEventType(ExecuteSoundType type) => IsGameSyncsType(type) || IsControlContainerState(type);

    /// <summary>Whether the action needs no target.</summary>
    public static bool IsControlAll(ExecuteSoundType type) => IsExecuteAllSound(type) || IsNoEnterEvent(type);

    /// <summary>Every container below, parents before their children.</summary>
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

    /// <summary>The containers whose limits hold for this one, the nearest first.</summary>
    /// <param name="limitNodes">A list to which they are added.</param>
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

    /// <summary>The first container that has no room for so many more, with the sounds that take it, the oldest first.</summary>
    /// <param name="nodeIndex">The last container that isn't asked.</param>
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

    /// <summary>What sounds at or below a container. Whoever is on the way out makes room already.</summary>
    public static List<PlayContainerCacheData> GetCacheData(PlayContainerCacheModel cache, ContainerTreeElement node)
    {
        var found = new List<PlayContainerCacheData>();
        foreach (var (_, plays) in cache.GetTruePlayContainer())
            foreach (var play in plays)
                if (!play.containerPlayerBase.IsBeingStopped && CheckMatch(node, play.containerPlayerBase.mElement))
                    found.Add(play);
        return found;
    }

    /// <summary>Whether a sound counts for that container.</summary>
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

    /// <summary>The last name of a language is another spelling.</summary>
    public static int GetSoundLanguageCount() => Enum.GetNames<VTLanguage>().Length - 1;

    public static VTLanguage GetNowLanguage() => SettingReader.ScriptableObject?.Language ?? VTLanguage.English;

    /// <summary>Whether somebody who has no recording in the player's language can speak English. From now on they do.</summary>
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

    static float SaveDigits(float value, int digits, Func<float, float> round)
    {
        var unit = MathF.Pow(10, digits);
        return (int)round(value * unit) / unit;
    }

    static float Cube(float value) => value * value * value;
}

public enum CurveEase { Logarithmic1, Sine, Logarithmic2, Linear, SCurve, Exponential1, ReciprocalSine, Exponential2 }
