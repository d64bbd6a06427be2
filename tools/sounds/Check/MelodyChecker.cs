using Casolet.Sounds.Audio;
using Casolet.Sounds.Music;

namespace Casolet.Sounds.Check;

/// <summary>Detects the melody in a finished mix and compares it with the score.</summary>
static class MelodyChecker
{
    const int LowestPitch = 66, Highest = 93;
    static readonly string[] names = ["c", "c#", "d", "d#", "e", "f", "f#", "g", "g#", "a", "a#", "b"];

    public static string Compare(Band band, StereoSound mix)
    {
        var mono = mix.Left.Zip(mix.Right, (left, right) => left + right).ToArray();
        Note[] melody = [.. band.Score.Melody.Where(note => note.Pitches[^1] >= LowestPitch)];
        if (melody.Length == 0) return "no melody in the measured range";
        var misses = new List<string>();
        foreach (var note in melody)
        {
            var heard = DetectPitch(mono, band.Time(note.Beat));
            if (!melody.Any(other => Math.Abs(other.Beat - note.Beat) < .1 && other.Pitches.Contains(heard)))
                misses.Add($"{note.Beat:0.0}:{Name(note.Pitches[^1])}>{Name(heard)}");
        }
        return $"melody recognized: {100 - 100.0 * misses.Count / melody.Length:0}% of {melody.Length} notes; missed {string.Join(" ", misses)}";
    }

    public static string Name(int pitch) => $"{names[pitch % 12]}{pitch / 12 - 1}";

    /// <summary>Returns the MIDI pitch whose volume rises most at this time. Overtones count as part of their note.</summary>
    static int DetectPitch(float[] wave, double seconds)
    {
        const int Window = 5500;
        var start = (int)(seconds * StereoSound.Rate) + 500;
        return Enumerable.Range(LowestPitch, Highest - LowestPitch + 1).MaxBy(pitch =>
        {
            var hertz = 440 * Math.Pow(2, (pitch - 69) / 12.0);
            double now = Strength(wave, start, Window, hertz), before = Strength(wave, start - Window - 900, Window, hertz);
            return now - .7 * before + .25 * Strength(wave, start, Window, hertz * 2) - .35 * Strength(wave, start, Window, hertz / 2);
        });
    }

    static double Strength(float[] wave, int start, int length, double hertz)
    {
        double real = 0, other = 0, turn = 2 * Math.PI * hertz / StereoSound.Rate;
        for (var i = 0; i < length; i++)
        {
            var sample = wave[((start + i) % wave.Length + wave.Length) % wave.Length] * (.5 - .5 * Math.Cos(2 * Math.PI * i / length));
            real += sample * Math.Cos(turn * i);
            other += sample * Math.Sin(turn * i);
        }
        return Math.Sqrt(real * real + other * other) / length;
    }
}
