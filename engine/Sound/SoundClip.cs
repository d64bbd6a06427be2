using System.Buffers.Binary;
using System.Runtime.InteropServices;

namespace Casolet.Engine;

/// <summary>A sound in memory, in 16-bit samples.</summary>
public sealed class SoundClip : Asset
{
    /// <param name="samples">Left and right in turn when there are two channels.</param>
    public SoundClip(short[] samples, int channels, int rate)
    {
        if (channels is not (1 or 2) || rate < 1)
            throw new ArgumentException($"a sound has one or two channels and a rate, not {channels} and {rate}");
        Store = new(samples.Length);
        samples.CopyTo(Store.All);
        FrameCount = samples.Length / channels;
        Channels = channels;
        Rate = rate;
    }

    /// <summary>One whose samples a worker brings.</summary>
    internal SoundClip(int frameCount, int channels, int rate) : this([], channels, rate) =>
        (FrameCount, Store) = (frameCount, new(frameCount * channels) { IsReady = false });

    public int Channels { get; }

    /// <summary>Frames, one sample of each channel, in a second.</summary>
    public int Rate { get; }

    public int FrameCount { get; }

    /// <summary>In seconds.</summary>
    public double Length => (double)FrameCount / Rate;

    internal Samples Store { get; set; }

    internal ReadOnlySpan<short> Samples => Store.All;

    /// <summary>False while a worker unpacks the beginning of a packed sound. Plays wait for it.</summary>
    public bool IsReady => Store.IsReady;

    /// <summary>Ends when the samples of a packed sound are all there.</summary>
    internal Task Unpacking { get; set; } = Task.CompletedTask;

    /// <summary>Asks for the whole sound, though nobody plays it.</summary>
    internal Task Unpack()
    {
        Store.Heard = FrameCount;
        return Unpacking;
    }

    /// <summary>Reads a WAV file with 16-bit samples, or a packed sound. Can run on any thread.</summary>
    public static SoundClip Decode(ReadOnlyMemory<byte> bytes, string name = "")
    {
        var file = bytes.Span;
        if (PackedSound.Is(file))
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
                    throw new FormatException($"\"{name}\" has no 16-bit samples");
                (channels, rate) = (BinaryPrimitives.ReadInt16LittleEndian(body[2..]), BinaryPrimitives.ReadInt32LittleEndian(body[4..]));
            }
            else if (rest.StartsWith("data"u8) && channels is 1 or 2 && rate > 0)
            {
                var samples = MemoryMarshal.Cast<byte, short>(body[..(size / (2 * channels) * 2 * channels)]);
                return new SoundClip(samples.ToArray(), channels, rate) { Name = name };
            }
            // Parts begin at even places.
            rest = rest[Math.Min(8 + size + size % 2, rest.Length)..];
        }
        throw new FormatException($"\"{name}\" holds no sound of one or two channels");
    }

    // Voices that still play it have the samples; nobody else can start with them.
    protected override void Release() => Store = Engine.Samples.None;
}
