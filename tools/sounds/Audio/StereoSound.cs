using System.Runtime.Intrinsics;

namespace Casolet.Sounds.Audio;

/// <summary>A stereo sound whose end connects to its start, for seamless loops. Sounds that extend past the end continue at the start.</summary>
public sealed class StereoSound(int length)
{
    public const int Rate = 48000;

    public readonly float[] Left = new float[length];
    public readonly float[] Right = new float[length];

    public int Length => Left.Length;
    public float[][] Channels => [Left, Right];

    /// <summary>Adds a mono sound. <paramref name="pan"/> is its stereo position, from -1 (left) to 1 (right).</summary>
    public void MixIn(float[] sound, double startSeconds, double pan, double level = 1)
    {
        var angle = (Math.Clamp(pan, -1, 1) + 1) * Math.PI / 4;
        float left = (float)(Math.Cos(angle) * level), right = (float)(Math.Sin(angle) * level);
        var place = (int)Math.Round(startSeconds * Rate) % Length;
        if (place < 0) place += Length;
        foreach (var sample in sound)
        {
            Left[place] += sample * left;
            Right[place] += sample * right;
            if (++place == Length) place = 0;
        }
    }

    public void Add(StereoSound other, double level = 1)
    {
        for (var i = 0; i < Length; i++)
        {
            Left[i] += other.Left[i] * (float)level;
            Right[i] += other.Right[i] * (float)level;
        }
    }

    public void Scale(double level)
    {
        foreach (var channel in Channels)
            for (var i = 0; i < channel.Length; i++) channel[i] *= (float)level;
    }

    public Vector128<double> this[int at] => Vector128.Create((double)Left[at], Right[at]);

    /// <summary>Filters the sound so that it can be played in a loop without a click.</summary>
    public void Filter(Biquad filter)
    {
        var both = new Biquad.StereoFilter(filter);
        for (var i = Math.Max(0, Length - Rate); i < Length; i++) both.Next(this[i]);
        for (var i = 0; i < Length; i++)
        {
            var sample = both.Next(this[i]);
            (Left[i], Right[i]) = ((float)sample[0], (float)sample[1]);
        }
    }

    public double Peak() => Channels.Max(channel => channel.Max(sample => Math.Abs(sample)));
}
