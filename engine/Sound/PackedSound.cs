using System.Buffers.Binary;
using Concentus;
using Concentus.Enums;

namespace Casolet.Engine;

/// <summary>Long sounds at a tenth of their size, in Opus. A worker unpacks them, far faster than they sound.</summary>
public static class PackedSound
{
    const int PacketFrames = 960;
    const int LongestPacket = 4000;
    const int HeadLength = 16;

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
        return file.ToArray();
    }

    internal static bool Is(ReadOnlySpan<byte> file) => file.StartsWith(Mark);

    internal static SoundClip Unpack(ReadOnlySpan<byte> file, string name)
    {
        var damaged = new FormatException($"the packed sound \"{name}\" is damaged");
        if (file.Length < HeadLength)
            throw damaged;
        var (channels, length, lead) = (Number(file, 4), Number(file, 8), Number(file, 12));
        if (channels is not (1 or 2) || length < 1 || lead < 0 || (long)lead + length > (long)CountPackets(file) * PacketFrames)
            throw damaged;
        var clip = new SoundClip(new short[length * channels], channels, Mixer.Rate) { Name = name, IsReady = false };
        var packets = file.ToArray();
        clip.Unpacking = Task.Run(() => Unpack(clip, packets, lead));
        return clip;
    }

    static int Number(ReadOnlySpan<byte> file, int at) => BinaryPrimitives.ReadInt32LittleEndian(file[at..]);

    static int CountPackets(ReadOnlySpan<byte> file)
    {
        var count = 0;
        for (var at = HeadLength; NextPacket(file, ref at).Length > 0;)
            count++;
        return count;
    }

    /// <summary>Empty after the last whole one.</summary>
    static ReadOnlySpan<byte> NextPacket(ReadOnlySpan<byte> file, ref int at)
    {
        if (file.Length < at + 2 || BinaryPrimitives.ReadUInt16LittleEndian(file[at..]) is var length && file.Length < at + 2 + length)
            return [];
        at += 2 + length;
        return file[(at - length)..at];
    }

    static void Unpack(SoundClip clip, byte[] file, int lead)
    {
        try
        {
            var decoder = OpusCodecFactory.CreateDecoder(Mixer.Rate, clip.Channels);
            var (samples, frames) = (clip.Samples, new short[PacketFrames * clip.Channels]);
            var (at, number) = (HeadLength, 0);
            for (var packet = NextPacket(file, ref at); packet.Length > 0 && clip.Exists(); packet = NextPacket(file, ref at), number++)
            {
                decoder.Decode(packet, frames, PacketFrames);
                var into = (number * PacketFrames - lead) * clip.Channels;
                var from = Math.Max(-into, 0);
                var count = Math.Min(frames.Length, samples.Length - into) - from;
                if (count > 0)
                    frames.AsSpan(from, count).CopyTo(samples.AsSpan(into + from));
                clip.IsReady |= number > FirstPackets;
            }
        }
        catch (OpusException problem)
        {
            Log.Fault($"Unpacking the sound \"{clip.Name}\"", problem);
        }
        finally
        {
            // What is missing stays silent; nobody waits for it for ever.
            clip.IsReady = true;
        }
    }
}
