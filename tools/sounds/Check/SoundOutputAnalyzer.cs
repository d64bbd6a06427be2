using System.Runtime.InteropServices;
using Casolet.Sounds.Audio;

namespace Casolet.Sounds.Check;

/// <summary>
/// Measures a recording of the game's sound output. The game writes it to mix.raw if the environment
/// variables SDL_AUDIO_DRIVER=disk and SDL_AUDIO_DISK_OUTPUT_FILE=mix.raw are set.
/// </summary>
static class SoundOutputAnalyzer
{
    const int SpectrogramPixelsPerSecond = 20;

    public static void Report(string path)
    {
        var samples = MemoryMarshal.Cast<byte, float>(File.ReadAllBytes(path));
        var sound = new StereoSound(samples.Length / 2);
        for (var i = 0; i < sound.Length; i++)
            (sound.Left[i], sound.Right[i]) = (samples[i * 2], samples[i * 2 + 1]);
        var seconds = sound.Length / (double)StereoSound.Rate;
        Console.WriteLine($"{seconds:0.0} s, {Loudness.Of(sound):0.0} LUFS, peak {AudioMeter.Decibels(sound.Peak()):0.0} dBFS");
        Console.WriteLine("second  LUFS  peak  bend");
        for (var second = 0; second < sound.Length / StereoSound.Rate; second++)
        {
            var part = sound.Part(second * StereoSound.Rate, StereoSound.Rate);
            Console.WriteLine($"{second,6}{Loudness.Of(part),6:0}{AudioMeter.Decibels(part.Peak()),6:0}{GetClickStrength(part),6:0.000}");
        }
        var width = Math.Clamp(sound.Length / StereoSound.Rate * SpectrogramPixelsPerSecond, 200, 6000);
        File.WriteAllBytes(Path.ChangeExtension(path, ".png"), FrequencySpectrogram.Draw(sound, width));
    }

    /// <summary>Returns the sharpest bend of the waveform. Clicks cause high values.</summary>
    public static double GetClickStrength(StereoSound sound)
    {
        var worst = 0.0;
        foreach (var wave in sound.Channels)
            for (var i = 1; i < wave.Length - 1; i++)
                worst = Math.Max(worst, Math.Abs(wave[i + 1] - 2.0 * wave[i] + wave[i - 1]));
        return worst;
    }
}
