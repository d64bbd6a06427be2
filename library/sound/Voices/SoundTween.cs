namespace Casolet.Sound;

/// <summary>Animates a value, such as a sound's volume. Pauses with the game, but ignores slow motion.</summary>
public sealed class SoundTween
{
    CurveEase _ease;
    float _start, _distance, _duration;
    double _startTime, _pauseTime, _offsetTime;
    float _time;
    bool _isPause;
    Action<float>? _updateCall;
    Action? _completeCall;

    /// <summary>Name of the current animation, or of the last one after it has ended.</summary>
    public string Name { get; set; } = "";

    public bool IsUpdate { get; private set; }

    public float GetEndValue { get; private set; }

    /// <summary>Remaining time of the animation, in seconds.</summary>
    public float RemainTime { get; private set; }

    /// <summary>Prepares the given tween for a new animation, or creates one if it is null.</summary>
    public static SoundTween GetSoundTween(SoundTween? tween, float start, float end, float duration, CurveEase ease) =>
        (tween ?? new()).SetData(start, end, duration, ease);

    public static bool IsTargetName(SoundTween? tween, string name) => tween?.Name == name;

    public SoundTween SetData(float start, float end, float duration, CurveEase ease)
    {
        Clear();
        (_start, GetEndValue, _distance) = (start, end, end - start);
        (_duration, RemainTime, _ease) = (duration, duration, ease);
        return this;
    }

    /// <summary>Starts the animation. If its duration is 0 or the value doesn't change, it completes immediately.</summary>
    public void Start(Action<float>? update, Action? complete)
    {
        if (_distance == 0 || _duration == 0)
        {
            complete?.Invoke();
            return;
        }
        (IsUpdate, _startTime, _updateCall, _completeCall) = (true, VTSoundSystem.Now, update, complete);
    }

    public void OnUpdate()
    {
        if (!IsUpdate || _isPause)
            return;
        var now = VTSoundSystem.Now;
        if (Clock.Scale == 0)
        {
            if (_pauseTime == 0)
                _pauseTime = now;
            return;
        }
        if (_pauseTime > 0)
            _offsetTime += now - _pauseTime;
        _pauseTime = 0;
        _updateCall?.Invoke(_start + RuntimeUtils.EvaluateIn(_ease, _time, _duration) * _distance);
        if (!IsUpdate)
            return;
        if (_time >= _duration)
        {
            OnComplete(false);
            return;
        }
        _time = (float)(now - _startTime - _offsetTime);
        RemainTime = _duration - _time;
    }

    /// <param name="kill">True to skip the completion callback.</param>
    public void OnComplete(bool kill)
    {
        var complete = _completeCall;
        Clear();
        if (!kill)
            complete?.Invoke();
    }

    // If the animation is already paused, keep the time at which the pause began.
    public void PauseTween() => (_isPause, _pauseTime) = (true, _pauseTime > 0 ? _pauseTime : VTSoundSystem.Now);

    public void ResumeTween() => _isPause = false;

    /// <summary>Delays the end of the animation by the length of a game pause, in seconds. Ignored while the tween itself is paused.</summary>
    public void GameResume(float offset) => _offsetTime += _pauseTime > 0 ? 0 : offset;

    public float GetTweenPercent() => _duration == 0 ? 1 : Math.Clamp(1 - RemainTime / _duration, 0, 1);

    public void Clear()
    {
        (IsUpdate, _isPause, _updateCall, _completeCall) = (false, false, null, null);
        (_time, RemainTime, _startTime, _pauseTime, _offsetTime) = (0, 0, 0, 0, 0);
    }
}
