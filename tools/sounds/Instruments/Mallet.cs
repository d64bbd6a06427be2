namespace Casolet.Sounds.Instruments;

/// <summary>One of the tones that sound together when a bar of the instrument is struck.</summary>
readonly record struct PartialTone(double FrequencyRatio, double Level, double RingTimeRatio);

/// <summary>An instrument with bars or tines that are struck, such as a marimba, kalimba, celesta, vibraphone or wood block.</summary>
sealed class Mallet : Instrument
{
    public required PartialTone[] Partials { get; init; }

    /// <summary>How long the note C5 rings, in seconds. Each octave above reduces the time by the fraction <see cref="LossPerOctave"/>.</summary>
    public required double Sustain { get; init; }
    public double LossPerOctave { get; init; } = .38;

    /// <summary>How long the mallet touches the bar, in milliseconds. Longer contact sounds softer.</summary>
    public double ContactMilliseconds { get; init; } = .5;

    /// <summary>Volume of the knock when the mallet hits the instrument.</summary>
    public double KnockVolume { get; init; } = .05;
    public double KnockHertz { get; init; } = 900;

    /// <summary>Volume of the instrument's hollow body, which resonates at <see cref="BodyHertz"/>.</summary>
    public double Body { get; init; }
    public double BodyHertz { get; init; } = 210;

    /// <summary>Depth of the tremolo, as on a vibraphone.</summary>
    public double TremoloDepth { get; init; }

    public override float[] Play(double pitch, double force, double seconds, Random chance)
    {
        double hertz = PitchToHertz(pitch), ring = Sustain * Math.Pow(1 - LossPerOctave, (pitch - 72) / 12);
        var sound = new float[SecondsToSamples(Math.Min(ring * 1.3, seconds + 1) + .05)];
        var contact = ContactMilliseconds / 1000 / (.55 + .7 * force) * Math.Pow(2, (72 - pitch) / 30);
        var loud = Math.Pow(force, 1.25);
        foreach (var partial in Partials)
        {
            var own = hertz * partial.FrequencyRatio;
            var level = partial.Level * Push(own * contact) / Push(hertz * contact);
            if (partial.FrequencyRatio > 1) level *= Vary(chance, .3);
            AddDecayingSine(sound, own, loud * level, ring * partial.RingTimeRatio);

            // A second, quieter wave with a slightly different pitch makes the tone vary in volume.
            AddDecayingSine(sound, own + .9 * Vary(chance, .6), loud * level * .2, ring * partial.RingTimeRatio * 1.3, 2);
        }
        if (TremoloDepth > 0)
        {
            var start = chance.NextDouble() * 6.28;
            for (var i = 0; i < sound.Length; i++)
                sound[i] *= (float)(1 - TremoloDepth * (.5 + .5 * Math.Sin(start + i * 2 * Math.PI * 4.2 / Audio.StereoSound.Rate)));
        }
        if (Body > 0)
        {
            AddDecayingSine(sound, BodyHertz * Vary(chance, .03), loud * Body, .09);
            AddDecayingSine(sound, BodyHertz * 1.83, loud * Body * .5, .06);
        }
        Shape(sound, .0007 + contact * 3, seconds, .25);
        AddNoiseBurst(sound, KnockHertz * Vary(chance, .1), 1.2, loud * KnockVolume, .001, .006, chance);
        return sound;
    }

    /// <summary>Returns the volume of a tone that vibrates this many times while the mallet touches the bar.</summary>
    static double Push(double cycles)
    {
        var open = 1 - 4 * cycles * cycles;
        return Math.Abs(open) < .01 ? Math.PI / 4 : Math.Max(.06, Math.Abs(Math.Cos(Math.PI * cycles) / open));
    }
}
