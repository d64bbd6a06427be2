namespace Casolet.Sounds.Audio;

/// <summary>Masters finished sounds: equalization, compression, loudness and peak level.</summary>
static class Master
{
    const double MusicLoudness = -20, MaxMusicPeak = .6;

    public static double Gain(double decibels) => Math.Pow(10, decibels / 20);

    public static void Music(StereoSound sound)
    {
        sound.Filter(Biquad.HighPass(38));
        sound.Filter(Biquad.HighShelf(3000, 2));
        sound.Scale(Gain(MusicLoudness - Loudness.Of(sound)));
        Compress(sound, threshold: Gain(-22), ratio: 1.8);
        sound.Scale(Gain(MusicLoudness - Loudness.Of(sound)));
        LimitPeaks(sound, MaxMusicPeak);
    }

    /// <summary>Reduces the volume of music that comes from furniture, such as a piano, to that of sound effects.</summary>
    public static void ReduceToEffectVolume(StereoSound sound) => sound.Scale(Gain(-12) / sound.Peak());

    /// <summary>Sets the peak level of a sound effect, removes the silence at its end and adds a short fade-out.</summary>
    public static StereoSound Effect(StereoSound sound, double peakDecibels)
    {
        sound.Filter(Biquad.HighPass(60));
        sound.Filter(Biquad.HighShelf(7000, -2));
        sound.Scale(Gain(peakDecibels) / sound.Peak());
        var silence = (float)Gain(-66);
        var end = sound.Length - 1;
        while (Math.Abs(sound.Left[end]) < silence && Math.Abs(sound.Right[end]) < silence) end--;
        var fade = StereoSound.Rate / 25;
        var cut = new StereoSound(Math.Min(sound.Length, end + fade));
        for (var i = 0; i < cut.Length; i++)
        {
            var close = Math.Min(1, (cut.Length - 1 - i) / (float)fade);
            cut.Left[i] = sound.Left[i] * close;
            cut.Right[i] = sound.Right[i] * close;
        }
        return cut;
    }

    static void Compress(StereoSound sound, double threshold, double ratio)
    {
        double rise = 1 - Math.Exp(-1 / (.025 * StereoSound.Rate)), fall = 1 - Math.Exp(-1 / (.3 * StereoSound.Rate));
        double level = 0;
        for (var step = -2 * StereoSound.Rate; step < sound.Length; step++)
        {
            var here = step < 0 ? step + sound.Length : step;
            double power = (sound.Left[here] * sound.Left[here] + sound.Right[here] * sound.Right[here]) / 2;
            level += (power - level) * (power > level ? rise : fall);
            if (step < 0) continue;
            var over = Math.Sqrt(level) / threshold;
            if (over <= 1) continue;
            var gain = (float)Math.Pow(over, 1 / ratio - 1);
            sound.Left[here] *= gain;
            sound.Right[here] *= gain;
        }
    }

    /// <summary>Limits peaks to a ceiling. The volume changes smoothly and starts to fall before the peak.</summary>
    static void LimitPeaks(StereoSound sound, double ceiling)
    {
        const int Block = 128;
        var blocks = sound.Length / Block + 1;
        var need = new double[blocks];
        Array.Fill(need, 1);
        foreach (var channel in sound.Channels)
            for (var i = 0; i < channel.Length; i++)
                need[i / Block] = Math.Min(need[i / Block], ceiling / Math.Max(ceiling, Math.Abs(channel[i])));
        double Lowest(int block) => Enumerable.Range(block - 2, 5).Min(i => need[(i + blocks) % blocks]);
        var gains = Enumerable.Range(0, blocks).Select(Lowest).ToArray();
        for (var i = 0; i < sound.Length; i++)
        {
            var block = i / Block;
            var part = (double)(i % Block) / Block;
            var gain = (float)(gains[block] * (1 - part) + gains[(block + 1) % blocks] * part);
            sound.Left[i] *= gain;
            sound.Right[i] *= gain;
        }
    }
}
