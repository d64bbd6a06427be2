using System.Buffers.Binary;
using System.Collections.Concurrent;
using Concentus;
using Concentus.Enums;

namespace Casolet.Engine;

/// <summary>
/// Encodes and decodes long sounds in the Opus format, which reduces them to a tenth of their size. Decoding runs on a background thread.
/// </summary>
public static class PackedSound
{
    const int PacketFrames = 960;
    const int MaxPacketBytes = 4000;
    const int HeaderLength = 20;

    // Number of packets that are decoded before a sound starts.
    const int PrebufferedPacketCount = 25;

    // Number of audio frames to decode ahead of the playback. Enough even if the computer is busy for several seconds.
    const int FramesAhead = 8 * Mixer.SampleRate;

    // Time until an Opus decoder's output is accurate, in audio frames. It is filled with the end of the sound, so that loops are seamless.
    const int PrerollFrames = 4 * PacketFrames;

    static PackedSound() => OpusCodecFactory.AttemptToUseNativeLibrary = false;

    static ReadOnlySpan<byte> Mark => "OPSN"u8;

    public static byte[] Pack(SoundClip clip, int bitsPerSecond = 112_000)
    {
        if (clip.SampleRate != Mixer.SampleRate || clip.FrameCount == 0)
            throw new ArgumentException(
                $"only sounds at {Mixer.SampleRate} Hz can be packed, but \"{clip.Name}\" has {clip.FrameCount} samples at {clip.SampleRate}");
        var encoder = OpusCodecFactory.CreateEncoder(Mixer.SampleRate, clip.Channels, OpusApplication.OPUS_APPLICATION_AUDIO);
        (encoder.Bitrate, encoder.UseVBR) = (bitsPerSecond, true);
        var lead = PrerollFrames + encoder.Lookahead;
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        writer.Write(Mark);
        writer.Write(clip.Channels);
        writer.Write(clip.FrameCount);
        writer.Write(lead);
        writer.Write(0);
        var frames = new short[PacketFrames * clip.Channels];
        var packet = new byte[MaxPacketBytes];
        var samples = clip.Samples;
        for (var at = -PrerollFrames; at < clip.FrameCount + encoder.Lookahead; at += PacketFrames)
        {
            for (var i = 0; i < frames.Length; i++)
                frames[i] = samples[(int)(((long)at * clip.Channels + i) % samples.Length + samples.Length) % samples.Length];
            var length = encoder.Encode(frames, PacketFrames, packet, packet.Length);
            writer.Write((ushort)length);
            writer.Write(packet, 0, length);
        }
        file.Position = HeaderLength - sizeof(int);
        writer.Write((int)file.Length);
        return file.ToArray();
    }

    internal static bool IsPacked(ReadOnlySpan<byte> file) => file.StartsWith(Mark);

    internal static SoundClip Unpack(ReadOnlyMemory<byte> bytes, string name)
    {
        var file = bytes.Span;
        var damaged = new FormatException($"the packed sound \"{name}\" is damaged");
        if (file.Length < HeaderLength)
            throw damaged;
        var (channels, length, lead, size) = (Number(file, 4), Number(file, 8), Number(file, 12), Number(file, 16));
        if (channels is not (1 or 2) || length < 1 || lead < 0 || size != file.Length)
            throw damaged;
        var clip = new SoundClip(length, channels, Mixer.SampleRate) { Name = name };
        clip.Unpacking = Unpacker.Add(new(clip, bytes, lead));
        return clip;
    }

    static int Number(ReadOnlySpan<byte> file, int at) => BinaryPrimitives.ReadInt32LittleEndian(file[at..]);

    /// <summary>Returns the next packet, or an empty span after the last complete one.</summary>
    static ReadOnlySpan<byte> ReadNextPacket(ReadOnlySpan<byte> file, ref int at)
    {
        if (file.Length < at + 2 || BinaryPrimitives.ReadUInt16LittleEndian(file[at..]) is var length && file.Length < at + 2 + length)
            return [];
        at += 2 + length;
        return file[(at - length)..at];
    }

    /// <summary>Decodes one sound, a few seconds ahead of its playback. Stops when the clip is no longer used.</summary>
    sealed class Unpacking(SoundClip clip, ReadOnlyMemory<byte> bytes, int lead)
    {
        readonly TaskCompletionSource done = new(TaskCreationOptions.RunContinuationsAsynchronously);
        readonly WeakReference<AudioBuffer> wanted = new(clip.Store);
        readonly string name = clip.Name;
        readonly int channels = clip.Channels;
        readonly short[] frames = new short[PacketFrames * clip.Channels];
        IOpusDecoder? decoder;
        int at = HeaderLength;
        int number;

        public Task Done => done.Task;

        public bool IsAhead => wanted.TryGetTarget(out var samples) && number * PacketFrames - lead > samples.LastNeededFrame + FramesAhead;

        /// <summary>Decodes up to the given number of packets. Returns true when the sound is finished.</summary>
        public bool Run(int count)
        {
            if (wanted.TryGetTarget(out var samples) && Run(samples, count))
                return false;
            // If the data is damaged, the rest of the sound is silent. Set IsReady anyway, because playback would otherwise wait forever.
            samples?.IsReady = true;
            done.SetResult();
            return true;
        }

        bool Run(AudioBuffer samples, int count)
        {
            try
            {
                decoder ??= OpusCodecFactory.CreateDecoder(Mixer.SampleRate, channels);
                for (; count > 0; count--, number++)
                {
                    var packet = ReadNextPacket(bytes.Span, ref at);
                    if (packet.Length == 0)
                        return false;
                    decoder.Decode(packet, frames, PacketFrames);
                    Take(samples.All, (number * PacketFrames - lead) * channels);
                }
                // Don't let the garbage collector free the memory of the samples while they are being written.
                GC.KeepAlive(samples);
                samples.IsReady = true;
                return true;
            }
            catch (Exception problem)
            {
                Log.UnexpectedError($"Unpacking the sound \"{name}\"", problem);
                return false;
            }
        }

        void Take(Span<short> samples, int into)
        {
            var from = Math.Max(-into, 0);
            var count = Math.Min(frames.Length, samples.Length - into) - from;
            if (count > 0)
                frames.AsSpan(from, count).CopyTo(samples[(into + from)..]);
        }
    }

    /// <summary>Decodes all sounds on one background thread.</summary>
    static class Unpacker
    {
        const int PacketsAtOnce = 50;
        const int IdleMilliseconds = 1000;

        static readonly BlockingCollection<Unpacking> fresh = [];
        static readonly Queue<Unpacking> begun = new();

        static Unpacker() => new Thread(Run) { IsBackground = true, Priority = ThreadPriority.BelowNormal, Name = "Sounds" }.Start();

        public static Task Add(Unpacking sound)
        {
            fresh.Add(sound);
            return sound.Done;
        }

        static void Run()
        {
            while (true)
            {
                var rest = begun.Count == 0 ? Timeout.Infinite : begun.All(static sound => sound.IsAhead) ? IdleMilliseconds : 0;
                if (fresh.TryTake(out var sound, rest))
                    Go(sound, PrebufferedPacketCount);
                else if (begun.Dequeue() is var next)
                    Go(next, next.IsAhead ? 0 : PacketsAtOnce);
            }
        }

        static void Go(Unpacking sound, int packets)
        {
            if (!sound.Run(packets))
                begun.Enqueue(sound);
        }
    }
}
