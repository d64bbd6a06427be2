namespace Casolet.Sounds.Instruments;

/// <summary>A short noise around one frequency, for shakers, brushes, waves and the crackle of a record.</summary>
sealed class Rustle : Instrument
{
    public required double CenterHertz { get; init; }
    public double Sharpness { get; init; } = 1;
    public double AttackSeconds { get; init; } = .012;
    public double DecaySeconds { get; init; } = .03;

    public override float[] Play(double pitch, double force, double seconds, Random chance)
    {
        var sound = new float[SecondsToSamples(AttackSeconds + DecaySeconds * 8)];
        AddNoiseBurst(sound, CenterHertz * Vary(chance, .06), Sharpness, force * .5,
            AttackSeconds * Vary(chance, .2), DecaySeconds * (.7 + .5 * force), chance);
        return sound;
    }
}
