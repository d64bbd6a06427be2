namespace Casolet.Sounds.Instruments;

/// <summary>One way in which a bar swings: its pitch and ring against those of the note, and its level.</summary>
readonly record struct Partial(double Ratio, double Level, double Ring);

/// <summary>A bar or tine that is struck: marimba, kalimba, celesta, vibraphone, wood block.</summary>
sealed class Mallet : Instrument
{
    public required Partial[] Partials { get; init; }

    /// <summary>Seconds that C5 rings; each octave up takes away the given share.</summary>
    public required double Sustain { get; init; }
    public double LossPerOctave { get; init; } = .38;

    /// <summary>Milliseconds that the mallet stays on the bar: more is softer.</summary>
    public double Contact { get; init; } = .5;

    /// <summary>The knock of mallet or thumb, and the pitch of that knock.</summary>
    public double Knock { get; init; } = .05;
    public double KnockHertz { get; init; } = 900;

    /// <summary>The hollow body under the bars.</summary>
    public double Body { get; init; }
    public double BodyHertz { get; init; } = 210;

    /// <summary>Depth of a slow trembling, as of a vibraphone's fans.</summary>
    public double Tremble { get; init; }

    public override float[] Play(double pitch, double force, double seconds, Random chance)
    {
        double hertz = Hertz(pitch), ring = Sustain * Math.Pow(1 - LossPerOctave, (pitch - 72) / 12);
        var sound = new float[Samples(Math.Min(ring * 1.3, seconds + 1) + .05)];
        var contact = Contact / 1000 / (.55 + .7 * force) * Math.Pow(2, (72 - pitch) / 30);
        var loud = Math.Pow(force, 1.25);
        foreach (var partial in Partials)
        {
            var own = hertz * partial.Ratio;
            var level = partial.Level * Push(own * contact) / Push(hertz * contact);
            if (partial.Ratio > 1) level *= About(chance, .3);
            Ring(sound, own, loud * level, ring * partial.Ring);

            // Bar and body never quite agree: a faint second swing beside each makes the tone sway.
            Ring(sound, own + .9 * About(chance, .6), loud * level * .2, ring * partial.Ring * 1.3, 2);
        }
        if (Tremble > 0)
        {
            var start = chance.NextDouble() * 6.28;
            for (var i = 0; i < sound.Length; i++)
                sound[i] *= (float)(1 - Tremble * (.5 + .5 * Math.Sin(start + i * 2 * Math.PI * 4.2 / Audio.Tape.Rate)));
        }
        if (Body > 0)
        {
            Ring(sound, BodyHertz * About(chance, .03), loud * Body, .09);
            Ring(sound, BodyHertz * 1.83, loud * Body * .5, .06);
        }
        Shape(sound, .0007 + contact * 3, seconds, .25);
        Puff(sound, KnockHertz * About(chance, .1), 1.2, loud * Knock, .001, .006, chance);
        return sound;
    }

    /// <summary>How strongly a soft push of some length stirs a pitch; the floor keeps a trace of every partial.</summary>
    static double Push(double cycles)
    {
        var open = 1 - 4 * cycles * cycles;
        return Math.Abs(open) < .01 ? Math.PI / 4 : Math.Max(.06, Math.Abs(Math.Cos(Math.PI * cycles) / open));
    }
}
