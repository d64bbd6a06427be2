namespace Casolet.Sounds.Instruments;

/// <summary>A short noise around one frequency, for shakers, brushes, waves and the crackle of a record.</summary>
sealed class Rustle : Instrument
{
    public required double Tone { get; init; }
    public double Sharpness { get; init; } = 1;
    public double Swell { get; init; } = .012;
    public double Fall { get; init; } = .03;

    public override float[] Play(double pitch, double force, double seconds, Random chance)
    {
        var sound = new float[Samples(Swell + Fall * 8)];
        Puff(sound, Tone * Vary(chance, .06), Sharpness, force * .5, Swell * Vary(chance, .2), Fall * (.7 + .5 * force), chance);
        return sound;
    }
}
