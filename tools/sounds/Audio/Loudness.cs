using System.Runtime.Intrinsics;

namespace Casolet.Sounds.Audio;

/// <summary>Measures perceived loudness in LUFS. Quiet passages don't count, as the standard for loudness (ITU-R BS.1770) requires.</summary>
static class Loudness
{
    public static double Of(StereoSound sound)
    {
        var power = Weigh(sound, StereoSound.Rate / 10);
        var hops = power.Length;
        if (hops < 4) return Level(power.DefaultIfEmpty(0).Average());
        var blocks = Enumerable.Range(0, hops - 3).Select(i => (power[i] + power[i + 1] + power[i + 2] + power[i + 3]) / 4).ToArray();
        var loud = blocks.Where(block => Level(block) > -70).ToArray();
        if (loud.Length == 0) return -70;
        var gate = Level(loud.Average()) - 10;
        return Level(loud.Where(block => Level(block) > gate).Average());
    }

    /// <summary>Returns the loudness of the loudest 400 ms of a short sound. Silence around the sound doesn't matter.</summary>
    public static double MeasureLoudestMoment(StereoSound sound)
    {
        const int Hops = 40;
        var power = Weigh(sound, StereoSound.Rate / 100);
        double sum = 0, most = 0;
        for (var i = 0; i < power.Length; i++)
        {
            sum += power[i] - (i < Hops ? 0 : power[i - Hops]);
            most = Math.Max(most, sum);
        }
        return Level(most / Hops);
    }

    static double[] Weigh(StereoSound sound, int hop)
    {
        var head = new Biquad.StereoFilter(new(1.53512485958697, -2.69169618940638, 1.19839281085285, 1, -1.69065929318241, .73248077421585));
        var bass = new Biquad.StereoFilter(new(1, -2, 1, 1, -1.99004745483398, .99007225036621));
        var power = new double[sound.Length / hop];
        for (var i = 0; i < power.Length; i++)
        {
            var sum = Vector128<double>.Zero;
            for (var at = i * hop; at < (i + 1) * hop; at++)
            {
                var sample = bass.Next(head.Next(sound[at]));
                sum += sample * sample;
            }
            power[i] = Vector128.Sum(sum) / hop;
        }
        return power;
    }

    static double Level(double power) => -.691 + 10 * Math.Log10(power + 1e-12);
}
