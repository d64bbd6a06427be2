using System.Buffers.Binary;
using Xunit;

namespace Casolet.Engine.Tests.Sound;

/// <summary>Renders the mix into memory and measures it.</summary>
public sealed class SoundTests : IDisposable
{
    const int Rate = Mixer.Rate;
    const int Picture = Rate / 60;

    readonly StageObject root = new("sounds");

    public void Dispose()
    {
        root.DestroyNow();
        // Render half a second, so that stopped sounds fade out and the mix returns to its full volume before the next test.
        Listen(Rate / 2);
    }

    SoundSource Source(SoundClip clip, bool loops = false)
    {
        var source = new StageObject("source", root).Add<SoundSource>();
        source.Clip = clip;
        source.Loops = loops;
        return source;
    }

    /// <summary>Renders audio frames while the game runs at 60 frames per second. Returns the left channel.</summary>
    static float[] Listen(int frames)
    {
        var heard = new List<float>();
        var piece = new float[Picture * 2];
        while (heard.Count < frames)
        {
            Stage.Step(1 / 60.0);
            Mixer.Render(piece);
            heard.AddRange(piece.Where((_, i) => i % 2 == 0));
        }
        return [.. heard.Take(frames)];
    }

    /// <summary>Renders audio frames while the game doesn't run. Returns the left channel.</summary>
    static float[] Rendered(int frames)
    {
        var piece = new float[frames * 2];
        Mixer.Render(piece);
        return [.. piece.Where((_, i) => i % 2 == 0)];
    }

    static SoundClip Tone(double hertz, double seconds = 1, int rate = Rate, double strength = 0.5) =>
        new([.. Enumerable.Range(0, (int)(rate * seconds))
            .Select(i => (short)Math.Round(Math.Sin(Math.Tau * hertz * i / rate) * strength * 32768))], 1, rate);

    static SoundClip Steps(int frames) => new([.. Enumerable.Range(1, frames).Select(i => (short)(i * 7))], 1, Rate);

    static int[] Exactly(float[] heard) => [.. heard.Select(value => (int)MathF.Round(value * 32768 / 7))];

    [Fact]
    public void A_second_source_goes_on_with_the_sample_after_the_first_ones_end()
    {
        var (first, second) = (Source(Steps(3000)), Source(Steps(3000)));
        var start = Mixer.Time + 1234.0 / Rate;
        first.PlayAt(start);
        first.EndAt(start + 2000.0 / Rate);
        second.Position = 500.0 / Rate;
        second.PlayAt(start + 5);
        second.StartAt(start + 2000.0 / Rate);
        int[] expected = [.. new int[1234], .. Enumerable.Range(1, 2000), .. Enumerable.Range(501, 2500), .. new int[266]];
        Assert.Equal(expected, Exactly(Listen(6000)));
        Assert.False(first.IsPlaying || second.IsPlaying);
    }

    [Fact]
    public void A_loop_has_no_gap()
    {
        Source(Steps(1000), loops: true).Play();
        Assert.Equal(Enumerable.Range(0, 5000).Select(i => i % 1000 + 1), Exactly(Listen(5000)));
    }

    [Fact]
    public void Each_pass_hands_over_to_the_next_at_its_place_whatever_pitch_and_pictures_do()
    {
        const int From = 1000, Length = 2000, Passes = 10;
        var source = Source(new([.. Enumerable.Range(1, 5000).Select(i => (short)(i * 4))], 1, Rate));
        source.Passage = new(0, (From + Length) / (double)Rate, From / (double)Rate, Passes: Passes);
        source.Play();
        var heard = new List<float>();
        for (var picture = 0; picture < 30; picture++)
        {
            source.Pitch = 0.8f + picture % 7 * 0.05f;
            heard.AddRange(Listen(Picture));
            if (picture == 5)
                heard.AddRange(Rendered(Rate / 5));
        }
        var places = heard.Select(value => value * 32768 / 4).TakeWhile(place => place > 0.5f).ToArray();
        Assert.All(heard.Skip(places.Length + 2), value => Assert.Equal(0, value));
        var (turns, way) = (0, 0f);
        for (var i = 1; i < places.Length; i++)
        {
            var step = places[i] - places[i - 1];
            // Ignore the samples at the loop's seam. They are interpolated between its end and its start.
            if (step < 0 || step > 1.2f)
                turns += step < -Length / 2 ? 1 : 0;
            else
                way += step;
        }
        Assert.Equal(Passes - 1, turns);
        Assert.Equal((float)(From + Length * Passes), way, Passes * 8f);
    }

    [Fact]
    public void Sources_that_begin_pause_and_go_on_together_stay_in_step()
    {
        SoundSource[] band = [Source(Steps(1000), loops: true), Source(Steps(1000), loops: true), Source(Steps(1000), loops: true)];
        Mixer.Together(() => Array.ForEach(band, source =>
        {
            source.Play();
            // Simulates an audio thread that renders while the sources start.
            Rendered(100);
        }));
        foreach (var change in (Action<SoundSource>[])[source => source.Pause(), source => source.Resume()])
        {
            Listen(3000);
            Mixer.Together(() => Array.ForEach(band, source =>
            {
                change(source);
                Rendered(77);
            }));
        }
        Listen(3000);
        Assert.Equal([band[0].Position, band[0].Position], [band[1].Position, band[2].Position]);
        Assert.Equal(0, Exactly(Listen(1))[0] % 3);
    }

    [Fact]
    public void A_stopped_play_takes_its_scheduled_end_along()
    {
        var source = Source(Steps(4000));
        source.Play();
        source.EndAt(Mixer.Time + 0.04);
        Listen(Picture);
        source.Pause();
        Listen(Rate / 20);
        // A paused source fades out for 5 ms, which is 240 samples.
        Assert.Equal(Picture + 240, source.Position * Rate, 3);
        source.Resume();
        var heard = Exactly(Listen(2000));
        Assert.Equal(Picture + 240 + 2000, heard[^1]);
        source.Stop();
        Assert.Equal((false, 0.0), (source.IsPlaying, source.Position));
    }

    [Theory]
    [InlineData(Rate, 1, 440)]
    [InlineData(44100, 1, 440)]
    [InlineData(Rate, 2, 880)]
    [InlineData(22050, 0.7, 308)]
    public void Pitch_and_rate_change_the_tone_and_keep_it_clean(int rate, float pitch, double expected)
    {
        var source = Source(Tone(440, 2, rate));
        source.Pitch = pitch;
        source.Play();
        var heard = Listen(Rate / 2);
        var tone = Strength(heard, expected);
        Assert.Equal(0.5, tone, 2);
        var all = Math.Sqrt(heard.Average(value => value * value) * 2);
        Assert.True(Math.Sqrt(Math.Max(all * all - tone * tone, 0)) < 0.005, "there is more than the tone");
    }

    [Theory]
    [InlineData(false, 1000, 100, 0)]
    [InlineData(false, 1000, 1000, -3)]
    [InlineData(false, 1000, 4000, -24.4)]
    [InlineData(false, 22000, 15000, 0)]
    [InlineData(true, 1000, 8000, 0)]
    [InlineData(true, 1000, 1000, -3)]
    [InlineData(true, 1000, 250, -24.1)]
    [InlineData(true, 10, 60, 0)]
    public void Filters_take_away_what_they_should(bool isHighPass, float cutoff, double tone, double decibels)
    {
        var source = Source(Tone(tone, 2));
        SoundFilter filter = isHighPass ? source.Add<HighPassFilter>() : source.Add<LowPassFilter>();
        filter.Cutoff = cutoff;
        source.Play();
        Listen(Rate / 4);
        Assert.Equal(decibels, 20 * Math.Log10(Strength(Listen(Rate / 2), tone) / 0.5), 0.35);
    }

    public static TheoryData<string> Changes => [.. changes.Keys];

    static readonly Dictionary<string, Action<SoundSource, int>> changes = new()
    {
        ["volume"] = (source, i) => source.Volume = i % 2,
        ["pan"] = (source, i) => source.Pan = i % 2,
        ["mute"] = (source, i) => source.IsMuted = i % 2 == 0,
        ["group"] = (source, i) => source.Group = new MixerGroup { Volume = i % 2 * -96 },
        ["position"] = (source, i) => source.Position = 0.1 + 0.0025 * i,
        ["pause"] = (source, i) => (i % 2 == 0 ? (Action<double>)source.Pause : source.Resume)(0),
        ["pitch"] = (source, i) => source.Pitch = i % 2 + 0.5f,
        ["stop"] = (source, i) => source.Stop(),
        ["low-pass on and off"] = (source, i) => source.Object.GetOrAdd<LowPassFilter>().IsEnabled = i % 2 == 0,
        ["low-pass"] = (source, i) => source.Object.GetOrAdd<LowPassFilter>().Cutoff = i % 2 == 0 ? 10 : 22000,
        ["high-pass"] = (source, i) => source.Object.GetOrAdd<HighPassFilter>().Cutoff = i % 2 == 0 ? 22000 : 10,
    };

    [Theory]
    [MemberData(nameof(Changes))]
    public void Changes_do_not_click(string change)
    {
        var source = Source(Tone(100, 5));
        source.Play();
        var heard = Listen(Picture * 7).ToList();
        for (var i = 0; i < 8; i++)
        {
            changes[change](source, i);
            heard.AddRange(Listen(Picture * 2));
        }
        // A tone of 100 Hz changes by at most 0.0065 per sample. A click changes by more.
        var leap = heard.Zip(heard.Skip(1), (a, b) => Math.Abs(b - a)).Max();
        Assert.True(leap < 0.015, $"it leaps by {leap}");
    }

    [Fact]
    public void Groups_weaken_what_is_below_them()
    {
        var mixer = (SoundMixer)DataAsset.Parse("SoundMixer.mixer",
            "SoundMixer { groups=[{name=Master volume=-6} {name=BGM parent=Master volume=-6}] }");
        Assert.Equal(["Master", "BGM"], mixer.SubAssets.Select(group => group.Name));
        var source = Source(Tone(440, 2));
        source.Group = mixer.Find("BGM");
        source.Play();
        Assert.Equal(0.5 * Math.Pow(10, -12 / 20.0), Strength(Listen(Rate / 2), 440), 0.002);
    }

    [Fact]
    public void Too_many_sounds_lose_the_least_important_and_never_add_up_to_noise()
    {
        var quiet = Tone(400, 2, strength: 1 / 64.0);
        for (var i = 0; i < Mixer.MostHeard; i++)
            Source(quiet).Play();
        var least = Source(Tone(1000, 2));
        least.Priority = 200;
        least.Play();
        var heard = Listen(Rate / 2);
        Assert.Equal((1.0, 0.0), (Math.Round(Strength(heard, 400), 2), Math.Round(Strength(heard, 1000), 3)));
        Assert.True(least.IsPlaying);
        least.Priority = 0;
        Assert.True(Listen(Rate / 2).Max(Math.Abs) <= 1);
    }

    [Fact]
    public void A_source_in_the_world_fades_with_its_distance()
    {
        var camera = new StageObject("camera", root).Add<Camera>();
        var source = Source(Tone(440, 2));
        (source.SpatialBlend, source.MaxDistance, source.Spread) = (1, 11, 180);
        source.Object.Position = camera.Object.Position + new System.Numerics.Vector3(0, 6, 0);
        source.Play();
        Assert.Equal(0.25, Strength(Listen(Rate / 2), 440), 0.002);
    }

    [Fact]
    public void Sound_files_are_read_past_what_is_unknown_and_refused_when_damaged()
    {
        byte[] file =
        [
            .. "RIFF----WAVELIST"u8, 3, 0, 0, 0, 1, 2, 3, 0,
            .. "fmt "u8, 16, 0, 0, 0, 1, 0, 2, 0, 0x80, 0xBB, 0, 0, 0, 0, 0, 0, 4, 0, 16, 0,
            .. "data"u8, 0xFF, 0xFF, 0xFF, 0xFF, 1, 0, 2, 0, 3, 0, 4, 0, 5, 0,
        ];
        var clip = SoundClip.Decode(file);
        Assert.Equal((2, Rate, 2), (clip.Channels, clip.Rate, clip.FrameCount));
        for (var length = 0; length < file.Length - 10; length++)
            Assert.Throws<FormatException>(() => SoundClip.Decode(file.AsMemory(0, length)));
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(46), 24);
        Assert.Throws<FormatException>(() => SoundClip.Decode(file));
    }

    [Fact]
    public async Task A_packed_loop_is_small_and_has_no_seam()
    {
        var tone = Tone(150, 1.3);
        var file = PackedSound.Pack(tone);
        Assert.InRange(file.Length, 1000, tone.FrameCount * 2 / 4);
        var clip = SoundClip.Decode(file);
        await clip.Unpack();
        Assert.Equal(tone.FrameCount, clip.FrameCount);
        Source(clip, loops: true).Play();
        var heard = Listen(Rate * 2);
        for (var i = 0; i < heard.Length; i++)
            Assert.Equal(tone.Samples[i % tone.FrameCount] / 32768f, heard[i], 0.02f);
        for (var length = 0; length < file.Length; length += 97)
            Assert.Throws<FormatException>(() => SoundClip.Decode(file.AsMemory(0, length)));
    }

    [Fact]
    public async Task A_packed_sound_is_unpacked_though_its_bundle_is_closed_meanwhile()
    {
        var path = Path.GetTempFileName();
        var tone = Tone(150, 20);
        using (var file = File.Create(path))
            AssetBundle.Write(file, "sounds", [("tone.wav", PackedSound.Pack(tone))]);
        var bundle = AssetBundle.LoadFromFile(path, AssetBundle.Checksum(path))!;
        var clip = bundle.Load<SoundClip>("tone.wav")!;
        bundle.Unload();
        await clip.Unpack();
        for (var i = 0; i < tone.FrameCount; i += 1000)
            Assert.Equal(tone.Samples[i] / 32768f, clip.Samples[i] / 32768f, 0.02f);
        File.Delete(path);
    }

    /// <summary>Returns the amplitude of one frequency in the samples.</summary>
    static double Strength(float[] heard, double hertz)
    {
        var (x, y) = (0.0, 0.0);
        for (var i = 0; i < heard.Length; i++)
        {
            var (sin, cos) = Math.SinCos(Math.Tau * hertz * i / Rate);
            (x, y) = (x + heard[i] * cos, y + heard[i] * sin);
        }
        return 2 * Math.Sqrt(x * x + y * y) / heard.Length;
    }
}
