using System.Buffers.Binary;
using System.Collections.Concurrent;
using Concentus;
using Concentus.Enums;

namespace Casolet.Engine;

/// <summary>Long sounds at a tenth of their size, in Opus. A worker unpacks them, far faster than they sound.</summary>
public static class PackedSound
{
    const int PacketFrames = 960;
    const int LongestPacket = 4000;
    const int HeadLength = 20;

    // So many are unpacked before a sound begins.
    const int FirstPackets = 25;

    // A sound is packed as a ring, with its own end before its beginning, so that loops have no seam.
    const int LeadFrames = 4 * PacketFrames;

    static PackedSound() => OpusCodecFactory.AttemptToUseNativeLibrary = false;

    static ReadOnlySpan<byte> Mark => "OPSN"u8;

    public static byte[] Pack(SoundClip clip, int bitsPerSecond = 112_000)
    {
        if (clip.Rate != Mixer.Rate || clip.FrameCount == 0)
            throw new ArgumentException($"only sounds with {Mixer.Rate} frames a second can be packed, and \"{clip.Name}\" has {clip.FrameCount} at {clip.Rate}");
        var encoder = OpusCodecFactory.CreateEncoder(Mixer.Rate, clip.Channels, OpusApplication.OPUS_APPLICATION_AUDIO);
        (encoder.Bitrate, encoder.UseVBR) = (bitsPerSecond, true);
        var lead = LeadFrames + encoder.Lookahead;
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        writer.Write(Mark);
        writer.Write(clip.Channels);
        writer.Write(clip.FrameCount);
        writer.Write(lead);
        writer.Write(0);
        var frames = new short[PacketFrames * clip.Channels];
        var packet = new byte[LongestPacket];
        for (var at = -LeadFrames; at < clip.FrameCount + encoder.Lookahead; at += PacketFrames)
        {
            for (var i = 0; i < frames.Length; i++)
                frames[i] = clip.Samples[(int)(((long)at * clip.Channels + i) % clip.Samples.Length + clip.Samples.Length) % clip.Samples.Length];
            var length = encoder.Encode(frames, PacketFrames, packet, packet.Length);
            writer.Write((ushort)length);
            writer.Write(packet, 0, length);
        }
        file.Position = HeadLength - sizeof(int);
        writer.Write((int)file.Length);
        return file.ToArray();
    }

    internal static bool Is(ReadOnlySpan<byte> file) => file.StartsWith(Mark);

    internal static SoundClip Unpack(ReadOnlyMemory<byte> bytes, string name)
    {
        var file = bytes.Span;
        var damaged = new FormatException($"the packed sound \"{name}\" is damaged");
        if (file.Length < HeadLength)
            throw damaged;
        var (channels, length, lead, size) = (Number(file, 4), Number(file, 8), Number(file, 12), Number(file, 16));
        if (channels is not (1 or 2) || length < 1 || lead < 0 || size != file.Length)
            throw damaged;
        var clip = new SoundClip(length, channels, Mixer.Rate) { Name = name };
        clip.Unpacking = Unpacker.Add(new(clip, bytes, lead));
        return clip;
    }

    static int Number(ReadOnlySpan<byte> file, int at) => BinaryPrimitives.ReadInt32LittleEndian(file[at..]);

    /// <summary>Empty after the last whole one.</summary>
    static ReadOnlySpan<byte> NextPacket(ReadOnlySpan<byte> file, ref int at)
    {
        if (file.Length < at + 2 || BinaryPrimitives.ReadUInt16LittleEndian(file[at..]) is var length && file.Length < at + 2 + length)
            return [];
        at += 2 + length;
        return file[(at - length)..at];
    }

    /// <summary>A sound on its way, and how far it has come. It goes no further than anybody wants the sound.</summary>
    sealed class Unpacking(SoundClip clip, ReadOnlyMemory<byte> bytes, int lead)
    {
        readonly TaskCompletionSource done = new(TaskCreationOptions.RunContinuationsAsynchronously);
        readonly WeakReference<SoundClip> wanted = new(clip);
        readonly int channels = clip.Channels;
        readonly short[] frames = new short[PacketFrames * clip.Channels];
        IOpusDecoder? decoder;
        int at = HeadLength;
        int number;

        public Task Done => done.Task;

        /// <summary>True when it is finished.</summary>
        public bool Run(int packets)
        {
            if (wanted.TryGetTarget(out var clip) && clip.Exists() && Run(clip, packets))
                return false;
            // What is missing stays silent; nobody waits for it for ever.
            if (clip != null)
                clip.IsReady = true;
            MappedBytes.Release(bytes);
            done.SetResult();
            return true;
        }

        bool Run(SoundClip clip, int packets)
        {
            try
            {
                if (decoder == null)
                {
                    decoder = OpusCodecFactory.CreateDecoder(Mixer.Rate, channels);
                    clip.Store = new(clip.FrameCount * channels);
                }
                var store = clip.Store;
                for (; packets > 0; packets--, number++)
                {
                    var packet = NextPacket(bytes.Span, ref at);
                    if (packet.Length == 0)
                        return false;
                    decoder.Decode(packet, frames, PacketFrames);
                    Take(store.All, (number * PacketFrames - lead) * channels);
                }
                // Whoever destroys the clip meanwhile must not take them away from under this.
                GC.KeepAlive(store);
                clip.IsReady = true;
                return true;
            }
            catch (Exception problem)
            {
                Log.Fault($"Unpacking the sound \"{clip.Name}\"", problem);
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

    /// <summary>One quiet thread for all: a band of eight must not take the game its processors. Beginnings come first.</summary>
    static class Unpacker
    {
        const int PacketsAtOnce = 50;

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
                if (begun.Count == 0 || fresh.Count > 0)
                    Go(fresh.Take(), FirstPackets);
                else
                    Go(begun.Dequeue(), PacketsAtOnce);
        }

        static void Go(Unpacking sound, int packets)
        {
            if (!sound.Run(packets))
                begun.Enqueue(sound);
        }
    }
}
