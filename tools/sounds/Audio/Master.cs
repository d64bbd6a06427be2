namespace Casolet.Sounds.Audio;

/// <summary>Masters finished sounds: equalization, compression, loudness and peak level.</summary>
static class Master
{
    const double MusicLoudness = -20, Ceiling = .6;

    public static double Gain(double decibels) => Math.Pow(10, decibels / 20);

    public static void Music(Tape tape)
    {
        tape.Filter(Biquad.HighPass(38));
        tape.Filter(Biquad.HighShelf(3000, 2));
        tape.Scale(Gain(MusicLoudness - Loudness.Of(tape)));
        Squeeze(tape, threshold: Gain(-22), ratio: 1.8);
        tape.Scale(Gain(MusicLoudness - Loudness.Of(tape)));
        LimitPeaks(tape, Ceiling);
    }

    /// <summary>Reduces the volume of music that comes from furniture, such as a piano, to that of sound effects.</summary>
    public static void Soften(Tape tape) => tape.Scale(Gain(-12) / tape.Peak());

    /// <summary>Sets the peak level of a sound effect, removes the silence at its end and adds a short fade-out.</summary>
    public static Tape Effect(Tape tape, double peakDecibels)
    {
        tape.Filter(Biquad.HighPass(60));
        tape.Filter(Biquad.HighShelf(7000, -2));
        tape.Scale(Gain(peakDecibels) / tape.Peak());
        var silence = (float)Gain(-66);
        var end = tape.Length - 1;
        while (Math.Abs(tape.Left[end]) < silence && Math.Abs(tape.Right[end]) < silence) end--;
        var fade = Tape.Rate / 25;
        var cut = new Tape(Math.Min(tape.Length, end + fade));
        for (var i = 0; i < cut.Length; i++)
        {
            var close = Math.Min(1, (cut.Length - 1 - i) / (float)fade);
            cut.Left[i] = tape.Left[i] * close;
            cut.Right[i] = tape.Right[i] * close;
        }
        return cut;
    }

    static void Squeeze(Tape tape, double threshold, double ratio)
    {
        double rise = 1 - Math.Exp(-1 / (.025 * Tape.Rate)), fall = 1 - Math.Exp(-1 / (.3 * Tape.Rate));
        double level = 0;
        for (var step = -2 * Tape.Rate; step < tape.Length; step++)
        {
            var here = step < 0 ? step + tape.Length : step;
            double power = (tape.Left[here] * tape.Left[here] + tape.Right[here] * tape.Right[here]) / 2;
            level += (power - level) * (power > level ? rise : fall);
            if (step < 0) continue;
            var over = Math.Sqrt(level) / threshold;
            if (over <= 1) continue;
            var gain = (float)Math.Pow(over, 1 / ratio - 1);
            tape.Left[here] *= gain;
            tape.Right[here] *= gain;
        }
    }

    /// <summary>Limits peaks to a ceiling. The volume changes smoothly and starts to fall before the peak.</summary>
    static void LimitPeaks(Tape tape, double ceiling)
    {
        const int Block = 128;
        var blocks = tape.Length / Block + 1;
        var need = new double[blocks];
        Array.Fill(need, 1);
        foreach (var channel in tape.Channels)
            for (var i = 0; i < channel.Length; i++)
                need[i / Block] = Math.Min(need[i / Block], ceiling / Math.Max(ceiling, Math.Abs(channel[i])));
        double Lowest(int block) => Enumerable.Range(block - 2, 5).Min(i => need[(i + blocks) % blocks]);
        var gains = Enumerable.Range(0, blocks).Select(Lowest).ToArray();
        for (var i = 0; i < tape.Length; i++)
        {
            var block = i / Block;
            var part = (double)(i % Block) / Block;
            var gain = (float)(gains[block] * (1 - part) + gains[(block + 1) % blocks] * part);
            tape.Left[i] *= gain;
            tape.Right[i] *= gain;
        }
    }
}
