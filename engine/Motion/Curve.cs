namespace Casolet.Engine;

/// <summary>A point of a curve, with the slopes of the curve before and after it.</summary>
[DataInclude]
public record struct CurveKey(float Time, float Value, float InSlope = 0, float OutSlope = 0);

/// <summary>A smooth curve through keys, for custom easing functions or any value over time. Without keys, the value equals the time.</summary>
public sealed class Curve : DataAsset
{
    CurveKey[] keys = [];

    public Curve() { }

    public Curve(params CurveKey[] keys) => Keys = keys;

    /// <summary>The keys, sorted by time. The setter accepts any order.</summary>
    public CurveKey[] Keys
    {
        get => keys;
        set => keys = [.. value.OrderBy(key => key.Time)];
    }

    public float Evaluate(float time)
    {
        if (keys.Length == 0)
            return time;
        if (time <= keys[0].Time)
            return keys[0].Value;
        for (var i = 1; i < keys.Length; i++)
            if (time < keys[i].Time)
                return Interpolate(keys[i - 1], keys[i], time);
        return keys[^1].Value;
    }

    static float Interpolate(in CurveKey from, in CurveKey to, float time)
    {
        var length = to.Time - from.Time;
        var t = (time - from.Time) / length;
        var (t2, t3) = (t * t, t * t * t);
        return (2 * t3 - 3 * t2 + 1) * from.Value + (t3 - 2 * t2 + t) * length * from.OutSlope
            + (3 * t2 - 2 * t3) * to.Value + (t3 - t2) * length * to.InSlope;
    }
}
