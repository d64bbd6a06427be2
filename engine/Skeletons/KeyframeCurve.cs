using System.Numerics;

namespace Casolet.Engine;

/// <summary>
/// A value that is animated by keyframes. The curve is smooth and never exceeds the values of the keyframes. If the first and the last value are
/// equal, it also loops smoothly.
/// </summary>
sealed class KeyframeCurve
{
    readonly float[] times;
    readonly Vector4[] values;
    readonly Vector4[] slopes;

    public KeyframeCurve(float[] times, Vector4[] values)
    {
        this.times = times;
        this.values = values;
        slopes = new Vector4[times.Length];
        var last = times.Length - 1;
        if (last < 1)
            return;
        var isRing = values[0] == values[last];
        for (var i = 0; i <= last; i++)
        {
            var before = i > 0 ? GetSlope(i - 1) : GetSlope(isRing ? last - 1 : 0);
            var after = i < last ? GetSlope(i) : GetSlope(isRing ? 0 : last - 1);
            for (var part = 0; part < 4; part++)
                slopes[i][part] = before[part] * after[part] <= 0 ? 0 : 2 * before[part] * after[part] / (before[part] + after[part]);
        }
    }

    public float End => times[^1];

    public Vector4 At(float time)
    {
        var next = 0;
        while (next < times.Length && times[next] <= time)
            next++;
        if (next == 0)
            return values[0];
        if (next == times.Length)
            return values[^1];
        var length = times[next] - times[next - 1];
        var t = (time - times[next - 1]) / length;
        var (t2, t3) = (t * t, t * t * t);
        return (2 * t3 - 3 * t2 + 1) * values[next - 1] + (t3 - 2 * t2 + t) * length * slopes[next - 1]
            + (3 * t2 - 2 * t3) * values[next] + (t3 - t2) * length * slopes[next];
    }

    Vector4 GetSlope(int from) => (values[from + 1] - values[from]) / (times[from + 1] - times[from]);
}

/// <summary>An animated name, such as the name of the image in a slot. Each keyframe sets a name, which applies until the next keyframe.</summary>
sealed class AnimatedName(float[] times, string[] names)
{
    public float End => times[^1];

    /// <summary>Returns the index of the last keyframe that isn't later than this time, or -1 if there is none.</summary>
    public int FindKeyframeIndex(float time)
    {
        var index = times.Length - 1;
        while (index >= 0 && times[index] > time)
            index--;
        return index;
    }

    public string this[int index] => names[index];
}
