using Casolet.Sounds.Audio;

namespace Casolet.Sounds.Instruments;

/// <summary>A short tone with a sliding pitch, for soft drums, pops, bubbles and drops.</summary>
sealed class SoftDrum : Instrument
{
    /// <summary>The pitch at the start, as a multiple of the note's pitch.</summary>
    public double Start { get; init; } = 1.6;
    public double Slide { get; init; } = .02;
    public double RingSeconds { get; init; } = .3;
    public double Skin { get; init; } = .02;

    public override float[] Play(double pitch, double force, double seconds, Random chance)
    {
        double hertz = PitchToHertz(pitch), turn = 0;
        var sound = new float[SecondsToSamples(RingSeconds * 1.2)];
        for (var i = 0; i < sound.Length; i++)
        {
            var time = (double)i / StereoSound.Rate;
            turn += 2 * Math.PI * hertz * (1 + (Start - 1) * Math.Exp(-time / Slide)) / StereoSound.Rate;
            var fade = Math.Exp(-6.9 * time / RingSeconds);
            sound[i] = (float)(force * fade * (Math.Sin(turn) + .12 * fade * Math.Sin(2 * turn)));
        }
        Shape(sound, .003, RingSeconds, .05);
        if (Skin > 0) AddNoiseBurst(sound, 700, .8, force * Skin, .001, .008, chance);
        return sound;
    }
}
