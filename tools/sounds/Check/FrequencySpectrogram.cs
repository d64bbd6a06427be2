using System.Numerics;
using System.Runtime.InteropServices;
using Casolet.Engine;
using Casolet.Sounds.Audio;

namespace Casolet.Sounds.Check;

/// <summary>Draws a spectrogram: time to the right, pitch upwards on a logarithmic scale, and loudness as brightness.</summary>
static class FrequencySpectrogram
{
    const int WindowSamples = 8192, Height = 480;
    const double LowestHertz = 40, Highest = 18000, MinDecibels = -95, MaxDecibels = -25;

    /// <param name="width">Width of the image in pixels. The image shows the whole sound.</param>
    public static byte[] Draw(StereoSound sound, int width)
    {
        var pixels = new Color32[Height * width];
        var hop = (double)sound.Length / width;
        Parallel.For(0, width, x =>
        {
            var power = Analyse(sound, (int)(x * hop));
            for (var y = 0; y < Height; y++)
            {
                var (from, to) = (GetFrequencyBin(y), GetFrequencyBin(y + 1));
                var strongest = 0.0;
                for (var bin = (int)from; bin <= Math.Max((int)to, (int)from); bin++)
                    strongest = Math.Max(strongest, power[bin]);
                var light = (10 * Math.Log10(strongest + 1e-12) - MinDecibels) / (MaxDecibels - MinDecibels);
                var grey = (byte)(255 * Math.Clamp(light, 0, 1));
                pixels[y * width + x] = new(grey, grey, grey);
            }
        });
        return new Texture(width, Height, MemoryMarshal.AsBytes<Color32>(pixels).ToArray()).EncodePng();
    }

    static double GetFrequencyBin(int y) => LowestHertz * Math.Pow(Highest / LowestHertz, (double)y / Height) * WindowSamples / StereoSound.Rate;

    static double[] Analyse(StereoSound sound, int start)
    {
        var wave = new Complex[WindowSamples];
        for (var i = 0; i < WindowSamples && start + i < sound.Length; i++)
            wave[i] = (sound.Left[start + i] + sound.Right[start + i]) / 2 * (.5 - .5 * Math.Cos(2 * Math.PI * i / WindowSamples));
        Transform(wave);
        return [.. wave.Take(WindowSamples / 2).Select(static tone => 16 * Math.Pow(tone.Magnitude / WindowSamples, 2))];
    }

    static void Transform(Complex[] wave)
    {
        for (int i = 1, turned = 0; i < wave.Length; i++)
        {
            var bit = wave.Length >> 1;
            for (; (turned & bit) != 0; bit >>= 1)
                turned ^= bit;
            turned ^= bit;
            if (i < turned)
                (wave[i], wave[turned]) = (wave[turned], wave[i]);
        }
        for (var length = 2; length <= wave.Length; length <<= 1)
        {
            var step = Complex.FromPolarCoordinates(1, -2 * Math.PI / length);
            for (var start = 0; start < wave.Length; start += length)
            {
                var turn = Complex.One;
                for (var i = start; i < start + length / 2; i++, turn *= step)
                    (wave[i], wave[i + length / 2]) = (wave[i] + wave[i + length / 2] * turn, wave[i] - wave[i + length / 2] * turn);
            }
        }
    }
}
