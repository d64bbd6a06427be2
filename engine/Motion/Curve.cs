namespace Casolet.Engine;

/// <summary>A point of a curve, with the slopes of the curve before and after it.</summary>
[DataInclude]
public record struct CurveKey(float Time, float Value, float InSlope = 0, float OutSlope = 0);

/// <summary>A smooth curve through keys, for custom easing functions or any value over time. Without keys, the value equals the time.</summary>
public sealed class Curve : DataAsset
{
    public Curve() { }

    public Curve(params CurveKey[] keys) => Keys = keys;

    /// <summary>The keys, sorted by time. The setter accepts any order.</summary>
    public CurveKey[] Keys
    {
        get;
        set => field = [.. value.OrderBy(key => key.Time)];
    } = [];

    public float Evaluate(float time)
    {
        if (Keys.Length == 0)
            return time;
        if (time <= Keys[0].Time)
            return Keys[0].Value;
        for (var i = 1; i < Keys.Length; i++)
            if (time < Keys[i].Time)
                return Interpolate(Keys[i - 1], Keys[i], time);
        return Keys[^1].Value;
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
