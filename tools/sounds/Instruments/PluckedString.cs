using Casolet.Sounds.Audio;

namespace Casolet.Sounds.Instruments;

/// <summary>A resonance of the instrument's wooden body.</summary>
readonly record struct BodyResonance(double Frequency, double Sharpness, double Level);

/// <summary>A plucked string, simulated by a delay line with feedback. High frequencies fade first.</summary>
sealed class PluckedString : Instrument
{
    /// <summary>How long the note A3 rings, in seconds. Lower notes ring longer, and higher notes ring shorter.</summary>
    public required double Sustain { get; init; }
    /// <summary>How long frequencies around 2500 Hz ring, in seconds.</summary>
    public required double TrebleSustain { get; init; }

    /// <summary>Where the string is plucked, as a fraction of its length.</summary>
    public double PluckPoint { get; init; } = .2;
    /// <summary>Cutoff frequency of the pluck. Higher values sound sharper.</summary>
    public double PluckCutoffHertz { get; init; } = 2600;
    public double Noise { get; init; } = .08;

    public BodyResonance[] Body { get; init; } = [];
    public double Attack { get; init; } = .002;
    public double Damping { get; init; } = .12;

    public override float[] Play(double pitch, double force, double seconds, Random chance)
    {
        double hertz = PitchToHertz(pitch), ring = Sustain * Math.Pow(2, (57 - pitch) / 20);
        var sound = new float[SecondsToSamples(Math.Min(seconds + Damping * 6, ring * 1.2) + .05)];
        double point = PluckPoint * Vary(chance, .15), finger = PluckCutoffHertz * (.55 + .65 * force) * Vary(chance, .1);
        var loud = Math.Pow(force, 1.1);

        // A string vibrates in two directions with slightly different pitches. This makes the tone sound alive.
        Pluck(sound, hertz, ring, point, finger, loud, chance);
        Pluck(sound, hertz * (1 + .0006 * Vary(chance, .5)), ring * .45, point * .8, finger, loud * .45, chance);

        if (Body.Length > 0)
        {
            var tones = Body.Select(tone => (Filter: Biquad.BandPass(tone.Frequency, tone.Sharpness), tone.Level)).ToArray();
            for (var i = 0; i < sound.Length; i++)
            {
                var answer = sound[i] * .7;
                foreach (var (filter, level) in tones) answer += filter.Next(sound[i]) * level;
                sound[i] = (float)answer;
            }
        }
        Shape(sound, Attack, seconds, Damping);
        return sound;
    }

    void Pluck(float[] sound, double hertz, double ring, double point, double finger, double level, Random chance)
    {
        var period = StereoSound.Rate / hertz;
        double keep = Keep(period, ring), shine = Math.Min(.9995, Keep(period, Math.Min(TrebleSustain, ring * .8)) / keep);
        var dull = GetLowPassCoefficient(shine, 2 * Math.PI * 2500 / StereoSound.Rate);

        var turn = 2 * Math.PI / period;
        var delay = period - Math.Atan2(dull * Math.Sin(turn), 1 - dull * Math.Cos(turn)) / turn;
        var whole = (int)delay - 1;
        var part = delay - whole;
        double[] taps =
        [
            -(part - 1) * (part - 2) * (part - 3) / 6, part * (part - 2) * (part - 3) / 2,
            -part * (part - 1) * (part - 3) / 2, part * (part - 1) * (part - 2) / 6,
        ];

        // Start with silence, because the delay line also reads samples from before the pluck.
        var before = whole + taps.Length;
        var loop = new double[before + sound.Length];
        double touch = 1 - Math.Exp(-2 * Math.PI * finger / StereoSound.Rate), soft = 0, softer = 0, back = 0;
        var pluckEnd = (int)(period + StereoSound.Rate / finger * 3);
        for (var i = 0; i < sound.Length; i++)
        {
            var echoes = loop.AsSpan(i + 1, taps.Length);
            var echo = taps[0] * echoes[3] + taps[1] * echoes[2] + taps[2] * echoes[1] + taps[3] * echoes[0];
            back = (1 - dull) * echo + dull * back;
            var now = keep * back;
            if (i < pluckEnd)
            {
                var push = i < period * point ? 1 - point : i < period ? -point : 0;
                if (i < period) push += Noise * (chance.NextDouble() * 2 - 1);
                soft += (push - soft) * touch;
                softer += (soft - softer) * touch;
                now += softer;
            }
            loop[before + i] = now;
            sound[i] += (float)(now * level);
        }
    }

    static double Keep(double period, double ring) => Math.Pow(10, -3 * period / (ring * StereoSound.Rate));

    /// <summary>
    /// Returns the coefficient of a low-pass filter that reduces a frequency to the given share of its
    /// level. <paramref name="radiansPerSample"/> is the frequency in radians per sample.
    /// </summary>
    static double GetLowPassCoefficient(double share, double radiansPerSample)
    {
        double square = share * share, mid = 1 - square * Math.Cos(radiansPerSample), rest = 1 - square;
        return (mid - Math.Sqrt(mid * mid - rest * rest)) / rest;
    }
}
