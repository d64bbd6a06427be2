namespace Casolet.Sounds.Audio;

/// <summary>The reverb of a small furnished room: a few early reflections, and eight delay lines that feed each other.</summary>
static class Room
{
    static readonly int[] reverbDelayLengths = [1433, 1601, 1867, 2053, 2251, 2399, 2617, 2797];
    static readonly int[] leftReflectionDelays = [337, 683, 1103], rightReflectionDelays = [419, 787, 1229];
    static readonly int[] reverbAllPassLengths = [113, 277, 431];
    const double Furnishing = 4200;

    /// <summary>Returns only the reverb of a sound. <paramref name="seconds"/> is the reverberation time.</summary>
    public static StereoSound Answer(StereoSound sent, double seconds)
    {
        var answer = new StereoSound(sent.Length);
        var count = reverbDelayLengths.Length;
        var lines = reverbDelayLengths.Select(length => new double[length + 32]).ToArray();
        var keep = reverbDelayLengths.Select(length => Math.Pow(10, -3.0 * length / (seconds * StereoSound.Rate))).ToArray();
        var dull = new double[count];
        var heard = new double[count];
        double[] back = [.. reverbDelayLengths];
        var soften = Math.Exp(-2 * Math.PI * Furnishing / StereoSound.Rate);
        var allPassFilters = reverbAllPassLengths.SelectMany(length => new[] { new double[length], new double[length + 14] }).ToArray();

        // Vary the delays of the echoes slowly, in whole cycles, so that the sound can loop without a click.
        var drift = 2 * Math.PI * Math.Max(1, Math.Round(sent.Length / (StereoSound.Rate * 2.3))) / sent.Length;
        var runUp = Math.Min(sent.Length, (int)(seconds * 1.6 * StereoSound.Rate));

        for (var step = -runUp; step < sent.Length; step++)
        {
            var here = step < 0 ? step + sent.Length : step;
            var left = ApplyReverbAllPass(allPassFilters, 0, step + runUp, sent.Left[here]);
            var right = ApplyReverbAllPass(allPassFilters, 1, step + runUp, sent.Right[here]);

            for (var line = 0; line < count && here % 16 == 0; line++)
                back[line] = reverbDelayLengths[line] + 8 * Math.Sin(drift * here + line * 2.4);

            double sum = 0;
            for (var line = 0; line < count; line++)
            {
                var place = step + runUp + lines[line].Length * 2L - back[line];
                var whole = (int)place;
                var part = place - whole;
                var store = lines[line];
                var old = whole % store.Length;
                var echo = store[old] * (1 - part) + store[old + 1 < store.Length ? old + 1 : 0] * part;
                dull[line] = echo + (dull[line] - echo) * soften;
                heard[line] = dull[line] * keep[line];
                sum += heard[line];
            }
            for (var line = 0; line < count; line++)
                lines[line][(step + runUp) % lines[line].Length] = heard[line] - sum * 2 / count + (line % 2 == 0 ? left : right);

            if (step < 0) continue;
            double early = 0, earlyRight = 0;
            for (var i = 0; i < leftReflectionDelays.Length; i++)
            {
                early += sent.Left[(here + sent.Length - leftReflectionDelays[i]) % sent.Length] * (.42 - .1 * i);
                earlyRight += sent.Right[(here + sent.Length - rightReflectionDelays[i]) % sent.Length] * (.42 - .1 * i);
            }
            answer.Left[here] = (float)(early + .5 * (heard[0] - heard[2] + heard[4] - heard[6] + .4 * (heard[1] - heard[5])));
            answer.Right[here] = (float)(earlyRight + .5 * (heard[1] - heard[3] + heard[5] - heard[7] + .4 * (heard[2] - heard[6])));
        }
        answer.Filter(Biquad.HighPass(190));
        answer.Filter(Biquad.LowPass(6500));
        return answer;
    }

    /// <summary>Spreads short sounds over time, so that the reverb has no separate echoes.</summary>
    static double ApplyReverbAllPass(double[][] filters, int side, int step, double sample)
    {
        for (var i = side; i < filters.Length; i += 2)
        {
            var place = step % filters[i].Length;
            var old = filters[i][place];
            var fresh = sample + .6 * old;
            filters[i][place] = fresh;
            sample = old - .6 * fresh;
        }
        return sample;
    }
}
