using Casolet.Sounds.Audio;

namespace Casolet.Sounds.Instruments;

/// <summary>Soft sustained tones, like those of a few wind players.</summary>
sealed class WarmPad : Instrument
{
    public double Attack { get; init; } = .7;
    public double Release { get; init; } = .55;
    public double CutoffHertz { get; init; } = 650;
    public double BreathNoiseVolume { get; init; }

    public override float[] Play(double pitch, double force, double seconds, Random chance)
    {
        var sound = new float[SecondsToSamples(seconds + Release * 4)];
        var hertz = PitchToHertz(pitch);
        for (var player = 0; player < 3; player++)
        {
            var own = hertz * (1 + .0022 * (chance.NextDouble() - .5) + .0011 * (player - 1));
            for (var tone = 1; tone <= 7; tone++)
            {
                var level = force * .4 / Math.Pow(tone, 1.1) / (1 + Math.Pow(own * tone / CutoffHertz, 2));
                AddDecayingSine(sound, own * tone, level, 400, tone * 2.1 + chance.NextDouble() * 1.4);
            }
        }
        if (BreathNoiseVolume > 0)
        {
            var air = Biquad.BandPass(hertz * 2, 2.5);
            var sway = chance.NextDouble() * 6;
            for (var i = 0; i < sound.Length; i++)
                sound[i] = (float)(sound[i] * (1 + .07 * Math.Sin(sway + i * 29.0 / StereoSound.Rate))
                    + air.Next(chance.NextDouble() - .5) * BreathNoiseVolume * force);
        }
        Shape(sound, Math.Min(Attack, seconds), seconds, Release);
        return sound;
    }
}
