namespace Casolet.Sound;

/// <summary>How a number that controls sounds, such as the strength of the wind, moves to a new value. With None, it jumps.</summary>
public enum InterpolationMode { None, SlewRate, FilteringOverTime }

/// <summary>A property of sounds that the game can control, such as their volume.</summary>
public sealed class CurveYAxisType
{
    static readonly List<CurveYAxisType> cacheList = [];

    public static readonly CurveYAxisType None = new("", -1, -1, 0, 0, 0);
    public static readonly CurveYAxisType InitialDelay = new("Initial Delay", 0, -360, 360, 0, 0);
    public static readonly CurveYAxisType Priority = new("Priority", 1, -256, 256, 0, 0);
    public static readonly CurveYAxisType SpeakerPanning = new("Speaker Panning", 2, -100, 100, 0, 0);
    public static readonly CurveYAxisType HighPassFilter = new("Voice High-pass Filter", 3, -100, 100, 50, 50);
    public static readonly CurveYAxisType LowPassFilter = new("Voice Low-pass Filter", 4, -100, 100, 50, 50);
    public static readonly CurveYAxisType Pitch = new("Voice Pitch", 5, -3, 3, -3, 0);
    public static readonly CurveYAxisType Volume = new("Voice Volume", 6, -96, 96, 0, 0);

    CurveYAxisType(string showName, int index, float min, float max, float defaultMin, float defaultMax)
    {
        (EditorShowName, this.index, minValue, maxValue, this.defaultMin, this.defaultMax) = (showName, index, min, max, defaultMin, defaultMax);
        cacheList.Add(this);
    }

    public string EditorShowName { get; }
    public int index { get; }
    public float minValue { get; }
    public float maxValue { get; }
    public float defaultMin { get; }
    public float defaultMax { get; }

    public static CurveYAxisType ConvertToCurveYAxisType(int index) => cacheList.Find(type => type.index == index) ?? None;

    /// <summary>Returns where this property's default curve starts and ends, from 0 (minimum) to 1 (maximum).</summary>
    public (float Start, float End) GetNormalizeDefaultYExtremum() =>
        maxValue - minValue is var span and > 0 ? ((defaultMin - minValue) / span, (defaultMax - minValue) / span) : (0, 0);

    public float NormalizeToValue(float part) => RuntimeUtils.MapRange(Math.Clamp(part, 0, 1), minValue, maxValue);
}

/// <summary>A number by which the game controls sounds, such as the strength of the wind.</summary>
[DataInclude]
public sealed class RTPCXAxis
{
    // Despite its name, a higher slew rate makes the value change more slowly.
    const float FramesPerSlewRateUnit = .5f;
    const float MaxSlewRate = 100;

    float current;
    bool needUseDefault = true;

    // While the value changes gradually: the old value, the new value, and the number of frames since the start.
    float start, goal;
    int frames;

    public float minValue;
    public float maxValue = 100;
    public float defaultValue = 50;
    public InterpolationMode interpolationMode;

    /// <summary>How slowly the parameter rises (attack) and falls (release), from 0 (immediately) to 100.</summary>
    public float slewRateAttack { get; set => field = Math.Clamp(value, 0, MaxSlewRate); }
    public float slewRateRelease { get; set => field = Math.Clamp(value, 0, MaxSlewRate); }

    // Only stored for the authoring tools; no effect on the parameter.
    public float filteringAttack { get; set => field = Math.Clamp(value, 0, MaxSlewRate); }
    public float filteringRelease { get; set => field = Math.Clamp(value, 0, MaxSlewRate); }

    [DataIgnore]
    public float CurValue
    {
        get
        {
            if (needUseDefault)
                CurValue = defaultValue;
            return current;
        }
        private set => (current, needUseDefault) = (value, false);
    }

    public float Length => maxValue - minValue;

    public float CurValueRatio => GetValueRatio(CurValue);

    /// <summary>Returns the position of a value in the range, from 0 to 1.</summary>
    public float GetValueRatio(float value) => Length > 0 ? Math.Clamp((value - minValue) / Length, 0, 1) : 0;

    public float Clamp(float value) => Math.Max(minValue, Math.Min(value, maxValue));

    public void ModifyCurValue(float value)
    {
        if (value.CustomEquals(CurValue))
            return;
        (start, goal, frames) = (CurValue, value, 0);
        if (interpolationMode == InterpolationMode.None || CurrentSlewRate.CustomEquals(0))
            CurValue = value;
        else
            VTSoundArchitecture.Interface.GetModel<GameSyncsRuntimeModel>().StartParameterInterpolation(this);
    }

    float CurrentSlewRate => goal > start ? slewRateAttack : slewRateRelease;

    /// <summary>Changes the parameter by one frame's step. Returns false when the target value is reached.</summary>
    internal bool MoveParameterTowardsTarget()
    {
        if (CurValue == goal)
            return false;
        var part = ++frames / (interpolationMode == InterpolationMode.SlewRate ? CurrentSlewRate * FramesPerSlewRateUnit : CurrentSlewRate);
        CurValue = part >= 1 ? goal : start + part * (goal - start);
        return part < 1;
    }
}

/// <summary>A curve by which a game parameter controls one property of a sound container.</summary>
[DataInclude]
public sealed partial class RTPCItem
{
    RTPCXAxis? iCurveXAxis;
    CurveYAxisType? type;
    Curve? curve;
    float lastXAxisValue = float.NaN;
    float cache;

    public string xAxisUniqueID = "";
    public int rtpcYAxisType = -1;

    /// <summary>Maps a game parameter to a property of the sound, such as its volume. Both axes go from 0 to 1.</summary>
    public List<CurveKey> animationCurve = [];

    CurveYAxisType Type => type ??= CurveYAxisType.ConvertToCurveYAxisType(rtpcYAxisType);

    /// <summary>Whether both axes of the curve are set: the game parameter, and the property of the sound that it controls.</summary>
    public bool IsBoth => xAxisUniqueID.Length > 0 && Type != CurveYAxisType.None;

    /// <summary>If the curve has no points, adds one at each end.</summary>
    public void InitCurve()
    {
        if (animationCurve.Count > 0 || !IsBoth)
            return;
        var (start, end) = Type.GetNormalizeDefaultYExtremum();
        Change([new(0, start), new(1, end)]);
    }

    /// <summary>Returns the curve's value at a position from 0 to 1.</summary>
    public float Evaluate(float time) => (curve ??= new([.. animationCurve])).Evaluate(time);

    /// <summary>Returns the offset that the curve currently adds to a property, or 0 if it controls a different property.</summary>
    public float GetValue(CurveYAxisType target)
    {
        if (Type != target || animationCurve.Count == 0)
            return 0;
        iCurveXAxis ??= GameSyncsAsset.Instance?.GetGameParameterElementByGuid(xAxisUniqueID)?.xAxis;
        if (iCurveXAxis == null)
            return 0;
        if (lastXAxisValue.CustomEquals(iCurveXAxis.CurValue))
            return cache;
        lastXAxisValue = iCurveXAxis.CurValue;
        cache = target.NormalizeToValue(Evaluate(iCurveXAxis.CurValueRatio));
        return cache = target == CurveYAxisType.SpeakerPanning ? cache / 100 : cache;
    }
}

/// <summary>All curves by which game parameters control a sound container.</summary>
[DataInclude]
public sealed partial class RTPCBox
{
    public List<RTPCItem> curveDataList = [];

    public float GetValue(CurveYAxisType target)
    {
        var sum = 0f;
        foreach (var curve in curveDataList)
            sum += curve.GetValue(target);
        return sum;
    }
}
