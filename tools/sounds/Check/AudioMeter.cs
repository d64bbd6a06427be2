using Casolet.Sounds.Audio;

namespace Casolet.Sounds.Check;

/// <summary>Measures loudness, peaks, stereo width, loop seam and frequency bands of a finished sound.</summary>
static class AudioMeter
{
    static readonly double[] edges = [20, 120, 250, 500, 1000, 2000, 4000, 8000, 16000];

    public static string Heading => $"{"",-28}{"sec",7}{"LUFS",7}{"peak",7}{"crest",7}{"width",7}{"start",7}{"end",7}{"seam",7}   "
        + string.Join("", edges.Skip(1).Select(edge => $"{"<" + edge,7}"));

    public static string Read(string name, StereoSound sound, bool loops)
    {
        var power = sound.Channels.Average(channel => channel.Average(sample => (double)sample * sample));
        var side = Enumerable.Range(0, sound.Length).Average(i => Math.Pow(sound.Left[i] - sound.Right[i], 2)) / 4;
        double start = Math.Max(Math.Abs(sound.Left[0]), Math.Abs(sound.Right[0]));
        double end = Math.Max(Math.Abs(sound.Left[^1]), Math.Abs(sound.Right[^1]));
        var seam = loops ? $"{GetLoopClickStrength(sound),7:0.00}" : $"{"",7}";
        var loudness = loops || sound.Length > 10 * StereoSound.Rate ? Loudness.Of(sound) : Loudness.MeasureLoudestMoment(sound);
        return $"{name,-28}{(double)sound.Length / StereoSound.Rate,7:0.00}{loudness,7:0.0}{Decibels(sound.Peak()),7:0.0}"
            + $"{Decibels(sound.Peak()) - Decibels(Math.Sqrt(power)),7:0.0}{Decibels(Math.Sqrt(side / power)),7:0.0}"
            + $"{Decibels(start),7:0}{Decibels(end),7:0}{seam}   " + string.Join("", Bands(sound).Select(band => $"{band,7:0.0}"));
    }

    public static double Decibels(double level) => Math.Max(-99, 20 * Math.Log10(level + 1e-9));

    /// <summary>Returns the sharpest bend of the waveform. Clicks cause high values.</summary>
    public static double GetClickStrength(StereoSound sound)
    {
        var worst = 0.0;
        foreach (var wave in sound.Channels)
            for (var i = 1; i < wave.Length - 1; i++)
                worst = Math.Max(worst, Math.Abs(wave[i + 1] - 2.0 * wave[i] + wave[i - 1]));
        return worst;
    }

    /// <summary>
    /// Returns the sharpest bend of the waveform where a loop restarts, relative to the sharpest bend nearby. Up to about 1, no click is audible.
    /// </summary>
    static double GetLoopClickStrength(StereoSound sound)
    {
        double worst = 0;
        foreach (var wave in sound.Channels)
        {
            double Bend(int i) => Math.Abs(wave[(i + 1) % wave.Length] - 2.0 * wave[i % wave.Length] + wave[(i - 1 + wave.Length) % wave.Length]);
            var usual = Enumerable.Range(1, wave.Length - 2).Where(i => i < 24000 || i > wave.Length - 24000).Max(Bend);
            worst = Math.Max(worst, Math.Max(Bend(0), Bend(wave.Length - 1)) / usual);
        }
        return worst;
    }

    /// <summary>Returns the share of each frequency band in the whole sound, in decibels.</summary>
    static IEnumerable<double> Bands(StereoSound sound)
    {
        var mono = sound.Left.Zip(sound.Right, (left, right) => (left + right) / 2).ToArray();
        var whole = mono.Sum(sample => (double)sample * sample) + 1e-12;
        for (var band = 1; band < edges.Length; band++)
        {
            var part = (float[])mono.Clone();
            for (var pass = 0; pass < 2; pass++)
            {
                Biquad.HighPass(edges[band - 1]).Run(part);
                Biquad.LowPass(edges[band]).Run(part);
            }
            yield return 10 * Math.Log10(part.Sum(sample => (double)sample * sample) / whole + 1e-9);
        }
    }
}
