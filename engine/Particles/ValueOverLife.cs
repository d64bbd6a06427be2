using System.Numerics;

namespace Casolet.Engine;

/// <summary>
/// A value that changes over the life of a particle. It is interpolated linearly between keys, whose times run from 0 to 1. Each key has a
/// low and a high value, and each particle uses its own random point between the two.
/// </summary>
readonly struct ValueOverLife(float[] times, Vector4[] low, Vector4[] high)
{
    public delegate bool ValueReader(ReadOnlySpan<char> text, out Vector4 value);

    public static ValueOverLife Constant(Vector4 low, Vector4 high) => new([0], [low], [high]);

    /// <param name="time">The time in the particle's life, from 0 to 1.</param>
    /// <param name="random">Selects a value between the lowest possible one (0) and the highest possible one (1).</param>
    public Vector4 At(float time, float random)
    {
        if (times == null)
            return default;
        var next = 0;
        while (next < times.Length && times[next] <= time)
            next++;
        if (next == 0 || next == times.Length)
            return Vector4.Lerp(low[Math.Max(next - 1, 0)], high[Math.Max(next - 1, 0)], random);
        var share = (time - times[next - 1]) / (times[next] - times[next - 1]);
        return Vector4.Lerp(Vector4.Lerp(low[next - 1], low[next], share), Vector4.Lerp(high[next - 1], high[next], share), random);
    }

    public ValueOverLife Times(float scale) =>
        times == null ? this : new(times, Array.ConvertAll(low, value => value * scale), Array.ConvertAll(high, value => value * scale));

    /// <summary>Parses a constant (<c>2</c>), a random range (<c>1..3</c>), or keys as <c>time:value</c> (<c>0:0,0.2:1..3,1:0</c>).</summary>
    public static bool TryParse(string text, ValueReader read, out ValueOverLife line)
    {
        var keys = text.Split(',');
        var times = new float[keys.Length];
        var low = new Vector4[keys.Length];
        var high = new Vector4[keys.Length];
        line = new ValueOverLife(times, low, high);
        for (var i = 0; i < keys.Length; i++)
        {
            var value = keys[i].AsSpan();
            var colon = value.IndexOf(':');
            if (colon < 0 && keys.Length > 1 || colon >= 0 && !float.TryParse(value[..colon], out times[i]) || i > 0 && times[i] <= times[i - 1])
                return false;
            value = value[(colon + 1)..];
            var dots = value.IndexOf("..");
            if (!read(dots < 0 ? value : value[..dots], out low[i]) || !read(dots < 0 ? value : value[(dots + 2)..], out high[i]))
                return false;
        }
        return true;
    }
}
