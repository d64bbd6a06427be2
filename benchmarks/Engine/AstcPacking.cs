using System.Buffers.Binary;
using System.Diagnostics;
using System.Globalization;
using System.Text.RegularExpressions;
using Casolet.Gallery;
using Casolet.Wearers;

namespace Casolet.Benchmarks.Engine;

/// <summary>
/// Compresses the atlases of five dressed figures with our ASTC encoder and with the reference encoder at its fastest setting, on all cores. The
/// reference decodes both results. Needs the Debian package astcenc.
/// </summary>
sealed partial class AstcPacking : IBenchmark
{
    const int Rounds = 9;

    static readonly NpcSaveType[] wearers =
    [
        NpcSaveType.PlayerHead, NpcSaveType.PartnerHead, NpcSaveType.PlayerBack, NpcSaveType.PartnerBack, NpcSaveType.Pet_Garden_GingeCat,
    ];

    public void Run(string[] arguments)
    {
        global::Casolet.Engine.Assets.Source = BuiltContent.Load;
        var (theirs, ours, their, our) = (0.0, 0.0, 0.0, 0.0);
        var bytes = 0L;
        foreach (var wearer in wearers)
        {
            var atlas = BuiltContent.Load<Texture>($"DynamicAtlasData/{wearer}.PNG")!;
            var pixels = (byte[])atlas.Pixels.Clone();
            var path = Path.Combine(Application.PersistentDataPath, $"{wearer}");
            // Save the pixels as they are in memory, because the reference encoder doesn't know premultiplied alpha.
            File.WriteAllBytes(path + ".png", new Texture(atlas.Width, atlas.Height, pixels) { HasStraightAlpha = true }.EncodePng());
            var times = Enumerable.Range(0, Rounds).Select(_ => TimeOfReference(path)).Order().ToArray();
            byte[] blocks = [];
            // Warm up our encoder. The reference is a native program and needs no warm-up.
            for (var i = 0; wearer == wearers[0] && i < Rounds * 3; i++)
                AstcCodec.Pack(pixels, atlas.Width, atlas.Height, 4, hasAlpha: true);
            var own = Enumerable.Range(0, Rounds).Select(_ =>
            {
                var clock = Stopwatch.StartNew();
                blocks = AstcCodec.Pack(pixels, atlas.Width, atlas.Height, 4, hasAlpha: true);
                return clock.Elapsed.TotalMilliseconds;
            }).Order().ToArray();
            File.WriteAllBytes(path + ".ours.astc",
                [0x13, 0xAB, 0xA1, 0x5C, 4, 4, 1, .. Size(atlas.Width), .. Size(atlas.Height), .. Size(1), .. blocks]);
            var (theirError, ourError) = (Error(pixels, atlas.Width, path + ".theirs.astc"), Error(pixels, atlas.Width, path + ".ours.astc"));
            Console.WriteLine($"{wearer,-20} {atlas.Width} × {atlas.Height}: "
                + $"reference {times[Rounds / 2],6:0.0} ms (best {times[0]:0.0}), {Psnr(theirError, pixels.Length):0.0} dB; "
                + $"ours {own[Rounds / 2],6:0.0} ms (best {own[0]:0.0}), {Psnr(ourError, pixels.Length):0.0} dB");
            (theirs, ours, their, our, bytes) = (theirs + times[0], ours + own[0], their + theirError, our + ourError, bytes + pixels.Length);
        }
        Console.WriteLine($"all: reference {theirs:0.0} ms, {Psnr(their, bytes):0.000} dB; ours {ours:0.0} ms, {Psnr(our, bytes):0.000} dB");
    }

    /// <summary>
    /// Returns the sum of squared differences to the original. The reference decodes the file, and its rows may be in either order.
    /// </summary>
    static double Error(byte[] pixels, int width, string astc)
    {
        const int header = 68;
        Reference("-dl", astc, astc + ".ktx");
        var read = File.ReadAllBytes(astc + ".ktx").AsSpan(header).ToArray();
        var (stride, height) = (width * 4, pixels.Length / width / 4);
        return Math.Min(Sum(false), Sum(true));

        double Sum(bool isFlipped) => Enumerable.Range(0, height).AsParallel().Sum(y =>
        {
            var sum = 0.0;
            for (var x = 0; x < stride; x++)
            {
                double away = pixels[y * stride + x] - read[(isFlipped ? height - 1 - y : y) * stride + x];
                sum += away * away;
            }
            return sum;
        });
    }

    static double Psnr(double error, long count) => 10 * Math.Log10(255.0 * 255 * count / error);

    static byte[] Size(int length)
    {
        var bytes = new byte[4];
        BinaryPrimitives.WriteInt32LittleEndian(bytes, length);
        return bytes[..3];
    }

    static double TimeOfReference(string path)
    {
        var told = Reference("-cl", path + ".png", path + ".theirs.astc", "4x4", "-fastest", "-j", $"{Environment.ProcessorCount}");
        return double.Parse(CodingTimeRegex().Match(told).Groups[1].Value, CultureInfo.InvariantCulture) * 1000;
    }

    static string Reference(params string[] arguments)
    {
        using var run = Process.Start(new ProcessStartInfo("astcenc", arguments) { RedirectStandardOutput = true })!;
        var told = run.StandardOutput.ReadToEnd();
        run.WaitForExit();
        return told;
    }

    [GeneratedRegex(@"Coding time:\s+([\d.]+)")]
    private static partial Regex CodingTimeRegex();
}
