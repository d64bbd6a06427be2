namespace Casolet.Sound;

/// <summary>Current volume, pitch and filters of all sounds, and the saved mute settings.</summary>
public sealed class GameSaveCacheModel : AbstractModel
{
    const string prefsName_BGM = "VTSOUNDDISKCACHE_BGM";
    const string prefsName_SFX = "VTSOUNDDISKCACHE_SFX";
    const string prefsName_VO = "VTSOUNDDISKCACHE_VO";

    readonly Dictionary<int, TemporaryGameData> _soundCacheDic = [];
    readonly Dictionary<string, PassFilterData> _passFilterDic = [];

    public bool IsBGMMute => IsSavedAsMuted(prefsName_BGM);
    public bool IsSfxMute => IsSavedAsMuted(prefsName_SFX);
    public bool IsVoMute => IsSavedAsMuted(prefsName_VO);
    public bool IsOtherMute => IsSfxMute && IsVoMute;

    public void MuteBGM() => Store(prefsName_BGM, isMuted: true);

    public void UnMuteBGM() => Store(prefsName_BGM, isMuted: false);

    public void MuteSfx() => Store(prefsName_SFX, isMuted: true);

    public void UnMuteSfx() => Store(prefsName_SFX, isMuted: false);

    public void MuteVo() => Store(prefsName_VO, isMuted: true);

    public void UnMuteVo() => Store(prefsName_VO, isMuted: false);

    public void MuteOther()
    {
        MuteSfx();
        MuteVo();
    }

    public void UnMuteOther()
    {
        UnMuteSfx();
        UnMuteVo();
    }

    public bool IsMute(ContainerType type) => type switch
    {
        ContainerType.BGM => IsBGMMute,
        ContainerType.SoundSFX => IsSfxMute,
        ContainerType.SoundVoice => IsVoMute,
        _ => false,
    };

    /// <summary>Stores the original volume and pitch of a sound container before they are changed.</summary>
    public void TryRegisterSoundCache(ContainerTreeElement element) => GetTemporaryGameData(element);

    public TemporaryGameData GetTemporaryGameData(ContainerTreeElement element)
    {
        if (!_soundCacheDic.TryGetValue(element.TreeTempID, out var data))
            _soundCacheDic[element.TreeTempID] = data = new(element.GetVolume(), element.GetPitch());
        return data;
    }

    /// <summary>Returns the sound container's current volume in decibels, or the original one from its asset.</summary>
    public float GetContainerVolume(ContainerTreeElement element, bool origin = false) =>
        GetTemporaryGameData(element) is var data && origin ? data.OriginalVolume : data.Volume;

    public float GetContainerPitch(ContainerTreeElement element, bool origin = false) =>
        GetTemporaryGameData(element) is var data && origin ? data.OriginalPitch : data.Pitch;

    /// <summary>Sets a sound container's volume in decibels. Does nothing if it isn't registered, see <see cref="TryRegisterSoundCache"/>.</summary>
    public void SetContainerVolume(float volume, ContainerTreeElement element)
    {
        if (_soundCacheDic.TryGetValue(element.TreeTempID, out var data))
            data.Volume = volume;
    }

    public void SetPitch(ContainerTreeElement element, float pitch)
    {
        if (_soundCacheDic.TryGetValue(element.TreeTempID, out var data))
            data.Pitch = pitch;
    }

    /// <summary>Returns 1 if the sound container is audible, 0 if it is muted, or a value in between during a fade.</summary>
    public float GetUnMutePercent(ContainerTreeElement element) => GetTemporaryGameData(element).UnMutePercent;

    public void SetUnMutePercent(ContainerTreeElement element, float percent)
    {
        if (_soundCacheDic.TryGetValue(element.TreeTempID, out var data))
            data.UnMutePercent = percent;
    }

    /// <summary>Returns the factor by which a sound container changes the volume of its sounds, from 0 to 1.</summary>
    /// <param name="addition">Random offset of this playback, in decibels.</param>
    public float GetVolume(ContainerTreeElement element, float addition)
    {
        if (IsMute(element.containerType))
            return 0;
        var data = GetTemporaryGameData(element);
        var loudness = element.GetOffsetFromGameParameters(CurveYAxisType.Volume) + element.GetStateBoxVolume() + data.Volume + addition;
        return RuntimeUtils.DBToVolume(loudness) * data.UnMutePercent;
    }

    public float GetPitch(ContainerTreeElement element, float addition) =>
        element.GetOffsetFromGameParameters(CurveYAxisType.Pitch) + element.GetStateBoxPitch() + GetTemporaryGameData(element).Pitch + addition;

    public PassFilterData GetPassFilter(ContainerTreeElement element)
    {
        if (!_passFilterDic.TryGetValue(element.m_Name, out var data))
        {
            var written = element.referenceContainer?.mSoundSourceConfig.mAudioPassFilter;
            _passFilterDic[element.m_Name] = data = new(written?.lpfPercent ?? 0, written?.hpfPercent ?? 0);
        }
        return data;
    }

    public float GetLpf(ContainerTreeElement element, float addition) =>
        GetPassFilter(element).LpfPercent + element.GetOffsetFromGameParameters(CurveYAxisType.LowPassFilter) + element.GetStateBoxLpf() + addition;

    public float GetHpf(ContainerTreeElement element, float addition) =>
        GetPassFilter(element).HpfPercent + element.GetOffsetFromGameParameters(CurveYAxisType.HighPassFilter) + element.GetStateBoxHpf() + addition;

    /// <summary>Returns the sound container's current low-pass filter in percent, or the original one from its asset.</summary>
    public float GetElementLpf(ContainerTreeElement element, bool origin = false) =>
        GetPassFilter(element) is var data && origin ? data.OriginLpfPercent : data.LpfPercent;

    public float GetElementHpf(ContainerTreeElement element, bool origin = false) =>
        GetPassFilter(element) is var data && origin ? data.OriginHpfPercent : data.HpfPercent;

    public void SetElementLpf(ContainerTreeElement element, float percent) => GetPassFilter(element).LpfPercent = percent;

    public void SetElementHpf(ContainerTreeElement element, float percent) => GetPassFilter(element).HpfPercent = percent;

    /// <summary>Sets the filters of all sound containers to their original values, without a fade.</summary>
    public void ResetAllPassFilter(bool resetLpf, bool resetHpf)
    {
        foreach (var data in _passFilterDic.Values)
        {
            if (resetLpf)
                data.LpfPercent = data.OriginLpfPercent;
            if (resetHpf)
                data.HpfPercent = data.OriginHpfPercent;
        }
    }

    /// <summary>Returns the ids of all sound containers whose current volume and pitch are cached.</summary>
    public List<int> GetSoundCacheKeyDic() => [.. _soundCacheDic.Keys];

    /// <summary>Returns the names of the sounds whose filter settings are stored here.</summary>
    public List<string> GetPassFilterKeyDic() => [.. _passFilterDic.Keys];

    /// <summary>
    /// Returns the total delay of a sound container and its parents, in seconds. A negative delay doesn't shorten the delays of the parents.
    /// </summary>
    public float GetDelay(ContainerTreeElement? element, float delayOffset = 0)
    {
        var total = element == null ? 0 : delayOffset;
        for (var above = element; above is { containerType: not (ContainerType.Root or ContainerType.VirtualFolder) }; above = above.ParentContainer)
            total = Math.Max(total, 0) + (above.referenceContainer?.ContainerDelay ?? 0);
        return total;
    }

    public void ClearCache()
    {
        _soundCacheDic.Clear();
        _passFilterDic.Clear();
        UnMuteSfx();
        UnMuteVo();
        UnMuteBGM();
    }

    protected override void OnReset() => ClearCache();

    static bool IsSavedAsMuted(string key) => KeyValueSettings.Get(key, 1) == 0;

    // Don't save an unchanged setting, because that would rewrite the file.
    static void Store(string key, bool isMuted)
    {
        if (isMuted != IsSavedAsMuted(key))
            KeyValueSettings.Set(key, isMuted ? 0 : 1);
    }
}

/// <summary>Volume (in decibels) and pitch of a sound container: the original values from its asset, and the current ones.</summary>
public sealed class TemporaryGameData(float volume, float pitch)
{
    public float OriginalVolume { get; } = volume;
    public float OriginalPitch { get; } = pitch;
    public float Volume { get; set; } = volume;
    public float Pitch { get; set; } = pitch;

    /// <summary>1 if the sound container is audible, 0 if it is muted, or a value in between during a fade.</summary>
    public float UnMutePercent { get; set; } = 1;
}

/// <summary>Original and current strength of a sound's low-pass and high-pass filters, in percent.</summary>
public sealed class PassFilterData(float lpf, float hpf)
{
    public float OriginLpfPercent { get; } = lpf;
    public float OriginHpfPercent { get; } = hpf;
    public float LpfPercent { get; set; } = lpf;
    public float HpfPercent { get; set; } = hpf;
}
