using System.Buffers.Binary;
using System.Runtime.InteropServices;

namespace Casolet.Engine;

/// <summary>A sound in memory, with 16-bit samples.</summary>
public sealed class SoundClip : Asset
{
    /// <param name="samples">With two channels, samples alternate between left and right.</param>
    public SoundClip(short[] samples, int channels, int rate)
    {
        if (channels is not (1 or 2) || rate < 1)
            throw new ArgumentException($"a sound needs 1 or 2 channels and a positive sample rate, not {channels} and {rate}");
        Store = new(samples.Length);
        samples.CopyTo(Store.All);
        FrameCount = samples.Length / channels;
        Channels = channels;
        SampleRate = rate;
    }

    /// <summary>Creates a clip whose samples are decoded later, on a background thread.</summary>
    internal SoundClip(int frameCount, int channels, int rate) : this([], channels, rate) =>
        (FrameCount, Store) = (frameCount, new(frameCount * channels) { IsReady = false });

    public int Channels { get; }

    /// <summary>Audio frames per second. An audio frame has one sample for each channel.</summary>
    public int SampleRate { get; }

    public int FrameCount { get; }

    /// <summary>Duration in seconds.</summary>
    public double Length => (double)FrameCount / SampleRate;

    internal AudioBuffer Store { get; set; }

    internal ReadOnlySpan<short> Samples => Store.All;

    /// <summary>Whether playback can start. False while the beginning of a compressed sound is being decoded.</summary>
    public bool IsReady => Store.IsReady;

    /// <summary>Completes when all samples of a compressed sound are decoded.</summary>
    internal Task Unpacking { get; set; } = Task.CompletedTask;

    /// <summary>Decodes a compressed sound to its end. Without this call, decoding stays only a few seconds ahead of the playback.</summary>
    internal Task Unpack()
    {
        Store.LastNeededFrame = FrameCount;
        return Unpacking;
    }

    /// <summary>Reads a WAV file with 16-bit samples, or a compressed sound. Thread-safe.</summary>
    public static SoundClip Decode(ReadOnlyMemory<byte> bytes, string name = "")
    {
        var file = bytes.Span;
        if (PackedSound.IsPacked(file))
            return PackedSound.Unpack(bytes, name);
        if (file.Length < 12 || !file.StartsWith("RIFF"u8) || !file[8..].StartsWith("WAVE"u8))
            throw new FormatException($"\"{name}\" is not a WAV file");
        var (channels, rate) = (0, 0);
        for (var rest = file[12..]; rest.Length >= 8;)
        {
            var size = (int)Math.Min(BinaryPrimitives.ReadUInt32LittleEndian(rest[4..]), (uint)rest.Length - 8);
            var body = rest.Slice(8, size);
            if (rest.StartsWith("fmt "u8) && size >= 16)
            {
                if (BinaryPrimitives.ReadInt16LittleEndian(body[14..]) != 16)
                    throw new FormatException($"\"{name}\" doesn't have 16-bit samples");
                (channels, rate) = (BinaryPrimitives.ReadInt16LittleEndian(body[2..]), BinaryPrimitives.ReadInt32LittleEndian(body[4..]));
            }
            else if (rest.StartsWith("data"u8) && channels is 1 or 2 && rate > 0)
            {
                var samples = MemoryMarshal.Cast<byte, short>(body[..(size / (2 * channels) * 2 * channels)]);
                return new SoundClip(samples.ToArray(), channels, rate) { Name = name };
            }
            // Each chunk of a WAV file starts at an even position.
            rest = rest[Math.Min(8 + size + size % 2, rest.Length)..];
        }
        throw new FormatException($"\"{name}\" contains no audio data with 1 or 2 channels");
    }

    // Current playbacks keep their own reference to the samples, but no new ones can start.
    protected override void Release() => Store = Engine.AudioBuffer.None;
}
