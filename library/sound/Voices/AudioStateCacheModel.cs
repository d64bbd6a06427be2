using Casolet.Engine;

namespace Casolet.Sound;

/// <summary>The changes of volume, pitch, filters and mutes that events have begun, by container.</summary>
public sealed class AudioStateCacheModel : AbstractModel
{
    readonly Dictionary<string, AudioTweenData> _audioTweenCaches = [];

    /// <param name="element">Null for the actions that are about all containers.</param>
    public void Change(ExecuteSoundType action, ContainerTreeElement? element, SubEventDataArg arg)
    {
        switch (action)
        {
            case ExecuteSoundType.SetVolume or ExecuteSoundType.SetPitch or ExecuteSoundType.SetLPF or ExecuteSoundType.SetHPF
                or ExecuteSoundType.Mute:
                if (element?.referenceContainer == null)
                    return;
                // Another project may have a container of the same name.
                if (!_audioTweenCaches.TryGetValue(element.m_Name, out var data) || data.Element != element)
                    _audioTweenCaches[element.m_Name] = data = new(element);
                data.Change(action, arg);
                break;
            case ExecuteSoundType.ResetVolumeAll:
                ChangeAll(ExecuteSoundType.ResetVolume, arg);
                break;
            case ExecuteSoundType.ResetPitchAll:
                ChangeAll(ExecuteSoundType.ResetPitch, arg);
                break;
            case ExecuteSoundType.ResetLPFAll:
                ChangeAll(ExecuteSoundType.ResetLPF, arg);
                break;
            case ExecuteSoundType.ResetHPFAll:
                ChangeAll(ExecuteSoundType.ResetHPF, arg);
                break;
            case ExecuteSoundType.UnMuteAll:
                ChangeAll(ExecuteSoundType.UnMute, arg);
                break;
            default:
                // What was never changed needs no way back.
                if (element != null)
                    _audioTweenCaches.GetValueOrDefault(element.m_Name)?.Change(action, arg);
                break;
        }
    }

    public void OnUpdate()
    {
        foreach (var (_, data) in _audioTweenCaches)
            data.OnUpdate();
    }

    /// <summary>Values stay where they are.</summary>
    public void Clear() => _audioTweenCaches.Clear();

    protected override void OnReset() => Clear();

    void ChangeAll(ExecuteSoundType action, SubEventDataArg arg)
    {
        foreach (var (_, data) in _audioTweenCaches)
            data.Change(action, arg);
    }
}

/// <summary>What moves about one container.</summary>
public sealed class AudioTweenData
{
    readonly Slot[] slots;

    public AudioTweenData(ContainerTreeElement element)
    {
        Element = element;
        var cache = VTSoundArchitecture.Interface.GetModel<GameSaveCacheModel>();
        var (data, filter) = (cache.GetTemporaryGameData(element), cache.GetPassFilter(element));
        slots =
        [
            new(ExecuteSoundType.SetPitch, ExecuteSoundType.ResetPitch, data.OriginPitch,
                () => data.Pitch, value => data.Pitch = value),
            new(ExecuteSoundType.SetVolume, ExecuteSoundType.ResetVolume, data.OriginVolume,
                () => data.Volume, value => data.Volume = value),
            new(ExecuteSoundType.SetLPF, ExecuteSoundType.ResetLPF, filter.OriginLpfPercent,
                () => filter.LpfPercent, value => filter.LpfPercent = value),
            new(ExecuteSoundType.SetHPF, ExecuteSoundType.ResetHPF, filter.OriginHpfPercent,
                () => filter.HpfPercent, value => filter.HpfPercent = value),
            new(ExecuteSoundType.Mute, ExecuteSoundType.UnMute, 1,
                () => data.UnMutePercent, value => data.UnMutePercent = value),
        ];
    }

    public ContainerTreeElement Element { get; }

    public void Change(ExecuteSoundType action, SubEventDataArg arg)
    {
        foreach (var slot in slots)
            slot.Change(action, arg);
    }

    public void OnUpdate()
    {
        foreach (var slot in slots)
            slot.Tween.OnUpdate();
    }

    /// <summary>
    /// One value, the action that sets it and the one that leads back. The way back is open only after a change; the same
    /// change twice is one.
    /// </summary>
    sealed record Slot(ExecuteSoundType Set, ExecuteSoundType Reset, float Origin, Func<float> Get, Action<float> Put)
    {
        public SoundTween Tween { get; } = new();

        public void Change(ExecuteSoundType action, SubEventDataArg arg)
        {
            var isSet = Tween.Name == $"{Set}";
            if (action == Set)
            {
                var goal = Set == ExecuteSoundType.Mute ? arg.FadeEndValue : arg.setData;
                if (!isSet || Set != ExecuteSoundType.Mute && Tween.GetEndValue != goal)
                    Move(goal, arg);
            }
            else if (action == Reset && isSet)
                Move(Origin, arg);
            else
                return;
            Tween.Name = $"{action}";
        }

        void Move(float goal, SubEventDataArg arg) => Tween.SetData(Get(), goal, arg.timeLength, arg.ease).Start(Put, () => Put(goal));
    }
}
