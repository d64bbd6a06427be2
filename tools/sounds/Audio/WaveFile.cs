using System.Text;

namespace Casolet.Sounds.Audio;

/// <summary>Writes 16-bit stereo WAV files.</summary>
public static class WaveFile
{
    public static byte[] ToWave(this StereoSound sound)
    {
        var stream = new MemoryStream();
        var file = new BinaryWriter(stream);
        var bytes = sound.Length * 4;
        file.Write(Encoding.ASCII.GetBytes("RIFF"));
        file.Write(36 + bytes);
        file.Write(Encoding.ASCII.GetBytes("WAVEfmt "));
        file.Write(16);
        file.Write((short)1);
        file.Write((short)2);
        file.Write(StereoSound.Rate);
        file.Write(StereoSound.Rate * 4);
        file.Write((short)4);
        file.Write((short)16);
        file.Write(Encoding.ASCII.GetBytes("data"));
        file.Write(bytes);
        var chance = new Random(1);
        for (var i = 0; i < sound.Length; i++)
        {
            file.Write(Round(sound.Left[i], chance));
            file.Write(Round(sound.Right[i], chance));
        }
        return stream.ToArray();
    }

    /// <summary>Converts a sample to 16 bits. Random noise (dither) hides rounding errors in quiet passages; silence stays silent.</summary>
    static short Round(float sample, Random chance)
    {
        if (Math.Abs(sample) < 1e-6f) return 0;
        var blur = chance.NextDouble() - chance.NextDouble();
        return (short)Math.Clamp(Math.Round(sample * 32767 + blur), short.MinValue, short.MaxValue);
    }
}
