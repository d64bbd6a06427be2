/*
 * Carries out sound events that change the volume, pitch, filters or muting of sound containers,
 * at once or over time. AudioStateCacheModel keeps one AudioTweenData per container name, which
 * hands each request to the slot for that value. The slot runs a SoundTween from the current value
 * to the goal and writes into GameSaveCacheModel, where AudioObject reads the results. Gradual
 * changes advance only through OnUpdate, passed down from the model to each tween.
 */
namespace Casolet.Sound;

/// <summary>Changes that sound events have made to the volume, pitch, filters and muting of sounds.</summary>
public sealed class AudioStateCacheModel : AbstractModel
{
    readonly Dictionary<string, AudioTweenData> _audioTweenCaches = [];

    public AudioTweenData? GetAudioTweenData(string elementName) => _audioTweenCaches.GetValueOrDefault(elementName);

    public void AddSetVolumeState(ContainerTreeElement? element, SubEventDataArg arg) => RegisterCache(element)?.SetVolumeState(arg);

    public void AddSetPitchState(ContainerTreeElement? element, SubEventDataArg arg) => RegisterCache(element)?.SetPitchState(arg);

    public void AddSetLpfState(ContainerTreeElement? element, SubEventDataArg arg) => RegisterCache(element)?.SetLpfState(arg);

    public void AddSetHpfState(ContainerTreeElement? element, SubEventDataArg arg) => RegisterCache(element)?.SetHpfState(arg);

    public void AddMuteState(ContainerTreeElement? element, SubEventDataArg arg) => RegisterCache(element)?.MuteState(arg);

    /// <summary>
    /// Uses Find, not RegisterCache: without an entry there is no change to undo, so none is
    /// created.
    /// </summary>
    public void AddResetVolumeState(ContainerTreeElement? element, SubEventDataArg arg) => Find(element)?.ResetVolumeState(arg);

    public void AddResetPitchState(ContainerTreeElement? element, SubEventDataArg arg) => Find(element)?.ResetPitchState(arg);

    public void AddResetLpfState(ContainerTreeElement? element, SubEventDataArg arg) => Find(element)?.ResetLpfState(arg);

    public void AddResetHpfState(ContainerTreeElement? element, SubEventDataArg arg) => Find(element)?.ResetHpfState(arg);

    public void AddUnMuteState(ContainerTreeElement? element, SubEventDataArg arg) => Find(element)?.UnMuteState(arg);

    public void AddResetVolumeAllState(SubEventDataArg arg) => ForAll(data => data.ResetVolumeState(arg));

    public void AddResetPitchAllState(SubEventDataArg arg) => ForAll(data => data.ResetPitchState(arg));

    public void AddResetLpfAllState(SubEventDataArg arg) => ForAll(data => data.ResetLpfState(arg));

    public void AddResetHpfAllState(SubEventDataArg arg) => ForAll(data => data.ResetHpfState(arg));

    public void AddUnMuteAllState(SubEventDataArg arg) => ForAll(data => data.UnMuteState(arg));

    public void OnUpdate()
    {
        // The tweens write to GameSaveCacheModel, not to this dictionary. Adding an entry during
        // the loop would make the enumeration throw.
        foreach (var (_, data) in _audioTweenCaches)
            data.OnUpdate();
    }

    /// <summary>Stops all gradual changes of volume, pitch and filters. The current values stay as they are.</summary>
    public void Clear() => _audioTweenCaches.Clear();

    protected override void OnReset() => Clear();

    AudioTweenData? Find(ContainerTreeElement? element) => element == null ? null : GetAudioTweenData(element.m_Name);

    /// <summary>
    /// Returns null without an element or its container, so the request is ignored. A replaced
    /// entry gets no more updates, which leaves its running fades where they are.
    /// </summary>
    AudioTweenData? RegisterCache(ContainerTreeElement? element)
    {
        if (element?.referenceContainer == null)
            return null;
        // The sound project may have been replaced by one that has a different container with the same name.
        if (Find(element) is not { } data || data.Element != element)
            _audioTweenCaches[element.m_Name] = data = new(element, this.GetModel<GameSaveCacheModel>());
        return data;
    }

    void ForAll(Action<AudioTweenData> change)
    {
        foreach (var (_, data) in _audioTweenCaches)
            change(data);
    }
}

/// <summary>Changes the volume, pitch, filters and mute of one sound container, gradually or immediately.</summary>
public sealed class AudioTweenData(ContainerTreeElement element, GameSaveCacheModel cache)
{
    /// <summary>
    /// The two names of a slot must differ, because the last tween's name tells whether the value
    /// is overridden.
    /// </summary>
    readonly Slot pitch = new("SetPitch", "ResetPitch",
        origin => cache.GetContainerPitch(element, origin), value => cache.SetPitch(element, value));
    readonly Slot volume = new("SetVolume", "ResetVolume",
        origin => cache.GetContainerVolume(element, origin), value => cache.SetContainerVolume(value, element));
    readonly Slot lpf = new("SetLpf", "ResetLpf",
        origin => cache.GetElementLpf(element, origin), value => cache.SetElementLpf(element, value));
    readonly Slot hpf = new("SetHpf", "ResetHpf",
        origin => cache.GetElementHpf(element, origin), value => cache.SetElementHpf(element, value));
    /// <summary>
    /// The original is always 1, because GameSaveCacheModel.GetVolume multiplies the loudness by
    /// this value. Muting therefore leaves the volume slot untouched.
    /// </summary>
    readonly Slot mute = new("Mute", "UnMute",
        origin => origin ? 1 : cache.GetUnMutePercent(element), value => cache.SetUnMutePercent(element, value));

    public ContainerTreeElement Element => element;

    /// <summary>Animates a value, such as a volume. <paramref name="arg"/> contains its start, its end and the duration.</summary>
    public static void PlayAudioState(Action<float>? update, Action? complete, ref SoundTween? tween, SubEventDataArg arg, string name)
    {
        // Reusing a running tween drops its callbacks uncalled, so the old goal is not written.
        tween = SoundTween.GetSoundTween(tween, arg.FadeStartValue, arg.FadeEndValue, arg.timeLength, arg.ease);
        tween.Name = name;
        // If the duration is 0 or start and end are equal, only complete is called, so it has to
        // write the end value itself.
        tween.Start(update, complete);
    }

    public void SetVolumeState(SubEventDataArg arg) => volume.Set(arg.setData, arg);

    public void ResetVolumeState(SubEventDataArg arg) => volume.Reset(arg);

    public void SetPitchState(SubEventDataArg arg) => pitch.Set(arg.setData, arg);

    public void ResetPitchState(SubEventDataArg arg) => pitch.Reset(arg);

    public void SetLpfState(SubEventDataArg arg) => lpf.Set(arg.setData, arg);

    public void ResetLpfState(SubEventDataArg arg) => lpf.Reset(arg);

    public void SetHpfState(SubEventDataArg arg) => hpf.Set(arg.setData, arg);

    public void ResetHpfState(SubEventDataArg arg) => hpf.Reset(arg);

    public void MuteState(SubEventDataArg arg) => mute.Set(0, arg);

    public void UnMuteState(SubEventDataArg arg) => mute.Reset(arg);

    public void OnUpdate()
    {
        pitch.OnUpdate();
        volume.OnUpdate();
        lpf.OnUpdate();
        hpf.OnUpdate();
        mute.OnUpdate();
    }

    /// <summary>A value of a sound container that can be changed and restored, such as the volume.</summary>
    /// <param name="get">Returns the original value for true, and the current value for false.</param>
    sealed class Slot(string set, string reset, Func<bool, float> get, Action<float> put)
    {
        /// <summary>
        /// Null until the first change. Kept after the animation ends, because its name and end
        /// value still record the last request.
        /// </summary>
        SoundTween? tween;

        bool IsOverridden => SoundTween.IsTargetName(tween, set);

        public void Set(float goal, SubEventDataArg arg)
        {
            // Repeating a goal doesn't restart the fade: after a Set to -6 over 2 seconds, a Set
            // to -6 over 5 seconds is ignored, even once the first has ended. After a Reset, -6 is
            // accepted again.
            if (!IsOverridden || tween!.GetEndValue != goal)
                Move(set, goal, arg);
        }

        public void Reset(SubEventDataArg arg)
        {
            // True only after a Set, so a second Reset doesn't restart the fade back.
            if (IsOverridden)
                Move(reset, get(true), arg);
        }

        public void OnUpdate() => tween?.OnUpdate();

        /// <summary>
        /// Starts at the current value to avoid a jump: if a change from 0 to -10 has reached -5, a
        /// Reset runs from -5 to 0. For volume, pitch and mute, get also registers the container,
        /// without which put would do nothing.
        /// </summary>
        void Move(string name, float goal, SubEventDataArg arg) =>
            PlayAudioState(put, () => put(goal), ref tween, arg with { FadeStartValue = get(false), FadeEndValue = goal }, name);
    }
}
