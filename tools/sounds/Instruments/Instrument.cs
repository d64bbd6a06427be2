using System.Numerics;
using Casolet.Sounds.Audio;

namespace Casolet.Sounds.Instruments;

/// <summary>Base class of the synthesized instruments. Each converts a note to sound.</summary>
abstract class Instrument
{
    /// <summary>
    /// Stereo width from 0 to 1. Above 0, each note is played twice with small differences, once to the left and once to the right.
    /// </summary>
    public double Width { get; init; }

    /// <summary>Distance in the stereo field between two notes that are an octave apart. Higher notes are further to the right.</summary>
    public double Spread { get; init; }

    /// <summary>Frequencies below this are removed, to leave room for bass and drum.</summary>
    public double LowestHertz { get; init; } = 150;

    /// <summary>How long a note of a tune may sound after its written end, in seconds.</summary>
    public double LingerSeconds { get; init; }

    /// <summary>
    /// Returns the sound of a note. The pitch is a MIDI number (60 is middle C), the force ranges
    /// from 0 to 1, and the note is released after <paramref name="seconds"/>.
    /// </summary>
    public abstract float[] Play(double pitch, double force, double seconds, Random chance);

    protected static int SecondsToSamples(double seconds) => (int)(seconds * StereoSound.Rate);

    protected static double PitchToHertz(double pitch) => 440 * Math.Pow(2, (pitch - 69) / 12);

    /// <summary>Returns a random factor that differs from 1 by at most <paramref name="spread"/>.</summary>
    protected static double Vary(Random chance, double spread) => 1 + spread * (chance.NextDouble() * 2 - 1);

    /// <summary>
    /// Adds a sine wave that fades by 60 dB in <paramref name="ringSeconds"/> seconds. For speed, several
    /// samples are calculated simultaneously, each from two earlier ones.
    /// </summary>
    protected static void AddDecayingSine(float[] sound, double hertz, double level, double ringSeconds, double phase = 0)
    {
        if (hertz > 14000 || level == 0) return;
        double angle = 2 * Math.PI * hertz / StereoSound.Rate, fade = Math.Log(.001) / (ringSeconds * StereoSound.Rate);
        int half = Vector<double>.Count, stride = half * 2;
        Vector<double> At(int from) => new([.. Enumerable.Range(from, half).Select(i => level * Math.Exp(fade * i) * Math.Sin(phase + angle * i))]);

        Vector<double> next = new(2 * Math.Exp(fade * stride) * Math.Cos(angle * stride)), last = new(-Math.Exp(fade * stride * 2));
        Vector<double> first = At(0), firstOld = At(-stride), second = At(half), secondOld = At(half - stride);
        var end = Math.Min(sound.Length - stride, SecondsToSamples(ringSeconds * 1.4));
        for (var i = 0; i <= end; i += stride)
        {
            (new Vector<float>(sound, i) + Vector.Narrow(first, second)).CopyTo(sound, i);
            (first, firstOld) = (next * first + last * firstOld, first);
            (second, secondOld) = (next * second + last * secondOld, second);
        }
    }

    /// <summary>Adds a short noise around one frequency, for example the knock of a mallet.</summary>
    protected static void AddNoiseBurst(float[] sound, double hertz, double sharpness,
        double level, double attackSeconds, double decaySeconds, Random chance)
    {
        Biquad band = Biquad.BandPass(hertz, sharpness), smooth = Biquad.LowPass(Math.Min(18000, hertz * 2.5));
        var lift = level * Math.Sqrt(sharpness * 8000 / hertz);
        var end = Math.Min(sound.Length, SecondsToSamples(attackSeconds + decaySeconds * 7));
        for (var i = 0; i < end; i++)
        {
            var time = (double)i / StereoSound.Rate;
            var shape = time < attackSeconds
                ? Math.Pow(Math.Sin(time / attackSeconds * Math.PI / 2), 2)
                : Math.Exp((attackSeconds - time) / decaySeconds);
            sound[i] += (float)(smooth.Next(band.Next(chance.NextDouble() * 2 - 1)) * lift * shape);
        }
    }

    /// <summary>Adds a soft start, and damps the note after its release.</summary>
    protected static void Shape(float[] sound, double attack, double letGo, double damping)
    {
        int rise = SecondsToSamples(attack), hold = SecondsToSamples(letGo);
        for (var i = 0; i < rise && i < sound.Length; i++)
            sound[i] *= (float)(.5 - .5 * Math.Cos(Math.PI * i / rise));
        for (var i = hold; i < sound.Length; i++)
            sound[i] *= (float)Math.Exp(-(i - hold) / (damping * StereoSound.Rate));
        var fade = Math.Min(sound.Length, SecondsToSamples(.02));
        for (var i = 1; i <= fade; i++) sound[^i] *= (i - 1f) / fade;
    }
}
