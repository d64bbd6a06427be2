using System.Runtime.InteropServices;
using Casolet.Sounds.Audio;

namespace Casolet.Sounds.Check;

/// <summary>
/// Measures a recording of the game's sound output. The game writes it to mix.raw if the environment
/// variables SDL_AUDIO_DRIVER=disk and SDL_AUDIO_DISK_OUTPUT_FILE=mix.raw are set.
/// </summary>
static class Mix
{
    const int PixelsPerSecond = 20;

    public static void Report(string path)
    {
        var samples = MemoryMarshal.Cast<byte, float>(File.ReadAllBytes(path));
        var tape = new Tape(samples.Length / 2);
        for (var i = 0; i < tape.Length; i++)
            (tape.Left[i], tape.Right[i]) = (samples[i * 2], samples[i * 2 + 1]);
        Console.WriteLine($"{tape.Length / (double)Tape.Rate:0.0} s, {Loudness.Of(tape):0.0} LUFS, peak {Meter.Decibels(tape.Peak()):0.0} dBFS");
        Console.WriteLine("second  LUFS  peak  bend");
        for (var second = 0; second < tape.Length / Tape.Rate; second++)
        {
            var part = tape.Part(second * Tape.Rate, Tape.Rate);
            Console.WriteLine($"{second,6}{Loudness.Of(part),6:0}{Meter.Decibels(part.Peak()),6:0}{GetSharpestBend(part),6:0.000}");
        }
        var width = Math.Clamp(tape.Length / Tape.Rate * PixelsPerSecond, 200, 6000);
        File.WriteAllBytes(Path.ChangeExtension(path, ".png"), PitchPicture.Draw(tape, width));
    }

    /// <summary>Returns the sharpest bend of the waveform. Clicks cause high values.</summary>
    public static double GetSharpestBend(Tape tape)
    {
        var worst = 0.0;
        foreach (var wave in tape.Channels)
            for (var i = 1; i < wave.Length - 1; i++)
                worst = Math.Max(worst, Math.Abs(wave[i + 1] - 2.0 * wave[i] + wave[i - 1]));
        return worst;
    }
}
