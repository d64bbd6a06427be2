namespace Casolet.Sounds.Instruments;

/// <summary>An upright piano with a strip of felt between hammers and strings, which makes it softer.</summary>
sealed class FeltPiano : Instrument
{
    public double FeltCutoffHertz { get; init; } = 780;

    public override float[] Play(double pitch, double force, double seconds, Random chance)
    {
        double hertz = PitchToHertz(pitch), low = (60 - pitch) / 12;
        double ring = 5.5 * Math.Pow(1.45, low), stiff = .00035 * Math.Pow(1.8, -low);
        var sound = new float[SecondsToSamples(Math.Min(seconds, ring) + .7)];
        double felt = FeltCutoffHertz * (.6 + .8 * force), loud = Math.Pow(force, 1.2);
        var beat = .25 + .3 * chance.NextDouble();

        // The volumes of the overtones. High overtones are quieter, because felt damps the strings.
        double[] levels = [.. Enumerable.Range(1, 20).Select(tone =>
            (.35 + Math.Abs(Math.Sin(Math.PI * tone * .118))) / Math.Pow(tone, .8) / Math.Pow(1 + Math.Pow(tone * hertz / felt, 2), 1.15))];
        var whole = Math.Sqrt(levels.Sum(level => level * level));

        for (var tone = 1; tone <= levels.Length; tone++)
        {
            var own = tone * hertz * Math.Sqrt(1 + stiff * tone * tone);
            var level = levels[tone - 1] / whole * loud * Vary(chance, .12);
            if (level < .0005 || own > 7000) break;
            var fade = ring / (1 + own / 900);

            // Each key has two strings: one fades quickly, the other slowly.
            AddDecayingSine(sound, own, level * .75, fade * .55, tone * 2.1 + chance.NextDouble() * .5);
            AddDecayingSine(sound, own + beat * (.6 + tone * .12), level * .4, fade * 1.5, tone * 2.1 + chance.NextDouble() * .5);
        }
        Shape(sound, .0045, seconds, .11);
        AddNoiseBurst(sound, 170, .8, loud * .05, .004, .022, chance);
        AddNoiseBurst(sound, 1100, .7, loud * .012, .002, .012, chance);
        return sound;
    }
}
