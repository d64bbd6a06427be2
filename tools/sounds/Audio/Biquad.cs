using System.Runtime.Intrinsics;

namespace Casolet.Sounds.Audio;

/// <summary>A second-order filter (biquad), used for equalizers and to shape the sound of instruments.</summary>
public sealed class Biquad(double b0, double b1, double b2, double a0, double a1, double a2)
{
    readonly double b0 = b0 / a0, b1 = b1 / a0, b2 = b2 / a0, a1 = a1 / a0, a2 = a2 / a0;
    double first, second;

    public double Next(double sample)
    {
        var result = b0 * sample + first;
        first = b1 * sample - a1 * result + second;
        second = b2 * sample - a2 * result;
        return result;
    }

    public void Run(float[] sound)
    {
        for (var i = 0; i < sound.Length; i++) sound[i] = (float)Next(sound[i]);
    }

    /// <summary>The same filter for both stereo channels. Both are calculated simultaneously, which takes no longer than one channel.</summary>
    public struct StereoFilter(Biquad filter)
    {
        readonly Vector128<double> b0 = Vector128.Create(filter.b0), b1 = Vector128.Create(filter.b1), b2 = Vector128.Create(filter.b2);
        readonly Vector128<double> a1 = Vector128.Create(filter.a1), a2 = Vector128.Create(filter.a2);
        Vector128<double> first, second;

        public Vector128<double> Next(Vector128<double> sample)
        {
            var result = b0 * sample + first;
            first = b1 * sample - a1 * result + second;
            second = b2 * sample - a2 * result;
            return result;
        }
    }

    static (double Cos, double Alpha) GetCosAndAlpha(double hertz, double sharpness)
    {
        var turn = 2 * Math.PI * hertz / StereoSound.Rate;
        return (Math.Cos(turn), Math.Sin(turn) / (2 * sharpness));
    }

    public static Biquad LowPass(double hertz, double sharpness = .707)
    {
        var (cos, alpha) = GetCosAndAlpha(hertz, sharpness);
        return new((1 - cos) / 2, 1 - cos, (1 - cos) / 2, 1 + alpha, -2 * cos, 1 - alpha);
    }

    public static Biquad HighPass(double hertz, double sharpness = .707)
    {
        var (cos, alpha) = GetCosAndAlpha(hertz, sharpness);
        return new((1 + cos) / 2, -1 - cos, (1 + cos) / 2, 1 + alpha, -2 * cos, 1 - alpha);
    }

    public static Biquad BandPass(double hertz, double sharpness)
    {
        var (cos, alpha) = GetCosAndAlpha(hertz, sharpness);
        return new(alpha, 0, -alpha, 1 + alpha, -2 * cos, 1 - alpha);
    }

    public static Biquad HighShelf(double hertz, double decibels, double sharpness = .707)
    {
        var (cos, alpha) = GetCosAndAlpha(hertz, sharpness);
        double gain = Math.Pow(10, decibels / 40), bend = 2 * Math.Sqrt(gain) * alpha;
        return new(
            gain * (gain + 1 + (gain - 1) * cos + bend), -2 * gain * (gain - 1 + (gain + 1) * cos),
            gain * (gain + 1 + (gain - 1) * cos - bend), gain + 1 - (gain - 1) * cos + bend,
            2 * (gain - 1 - (gain + 1) * cos), gain + 1 - (gain - 1) * cos - bend);
    }
}
