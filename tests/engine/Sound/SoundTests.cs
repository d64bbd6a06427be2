/*
 * Plays generated clips through the mixer, captures its output in memory and compares the samples
 * with values worked out beforehand. A test creates a source below root with Source, starts it and
 * pulls audio with Listen, which alternates one game step with rendering. In rising clips each
 * sample tells its own place, so timing is checked to the sample; tones are measured by Strength.
 * Stage and Mixer are static and carry state from test to test, so Dispose removes the sources and
 * renders until they have faded out.
 */
using System.Buffers.Binary;

namespace Casolet.Engine.Tests.Sound;

/// <summary>Mixes sounds into memory and checks the samples.</summary>
public sealed class SoundTests : IDisposable
{
    const int Rate = Mixer.SampleRate;
    const int SamplesPerFrame = Rate / 60;

    readonly StageObject root = new("sounds");

    public void Dispose()
    {
        root.DestroyNow();
        // Let all sounds fade out before the next test.
        Listen(Rate / 2);
    }

    SoundSource Source(SoundClip clip, bool loops = false)
    {
        var source = new StageObject("source", root).Add<SoundSource>();
        source.Clip = clip;
        source.PlaybackRange = new(Passes: loops ? PlaybackRange.Endless : 1);
        return source;
    }

    /// <summary>Runs the game at 60 frames per second, and returns this many samples of the left channel.</summary>
    static float[] Listen(int frames)
    {
        var heard = new List<float>();
        var piece = new float[SamplesPerFrame * 2];
        while (heard.Count < frames)
        {
            Stage.Step(1 / 60.0);
            Mixer.Render(piece);
            heard.AddRange(piece.Where((_, i) => i % 2 == 0));
        }
        // Whole pictures are rendered and the surplus is dropped, although the sounds have moved
        // on: at 800 samples per picture, Listen(3000) renders 3200.
        return [.. heard.Take(frames)];
    }

    /// <summary>Returns this many samples of the left channel, without running the game.</summary>
    static float[] RenderWithoutGame(int frames)
    {
        var piece = new float[frames * 2];
        Mixer.Render(piece);
        return [.. piece.Where((_, i) => i % 2 == 0)];
    }

    static SoundClip CreateTone(double hertz, double seconds = 1, int rate = Rate, double strength = 0.5) =>
        new([.. Enumerable.Range(0, (int)(rate * seconds))
            .Select(i => (short)Math.Round(Math.Sin(Math.Tau * hertz * i / rate) * strength * 32768))], 1, rate);

    /// <summary>
    /// Sample number i, counted from 1, has the value 7i, so 0 can only mean silence. Up to 4681
    /// frames fit into a short.
    /// </summary>
    static SoundClip CreateRisingClip(int frames) => new([.. Enumerable.Range(1, frames).Select(i => (short)(i * 7))], 1, Rate);

    /// <summary>
    /// Turns samples of a rising clip back into their numbers, so 21 / 32768 becomes 3. The spacing
    /// of 7 lets rounding absorb small errors.
    /// </summary>
    static int[] Exactly(float[] heard) => [.. heard.Select(value => (int)MathF.Round(value * 32768 / 7))];

    [Fact]
    public void Sound_scheduled_for_the_end_of_another_one_follows_without_a_gap()
    {
        var (first, second) = (Source(CreateRisingClip(3000)), Source(CreateRisingClip(3000)));
        var start = Mixer.Time + 1234.0 / Rate;
        first.PlayAt(start);
        second.Position = 500.0 / Rate;
        second.PlayAt(start + 3000.0 / Rate);
        // Silence, the whole first clip, the second one from sample 501 on because it starts at
        // position 500, and silence again: 1234 + 3000 + 2500 + 266 = 7000.
        int[] expected = [.. new int[1234], .. Enumerable.Range(1, 3000), .. Enumerable.Range(501, 2500), .. new int[266]];
        Assert.Equal(expected, Exactly(Listen(7000)));
        Assert.False(first.IsPlaying || second.IsPlaying);
    }

    [Fact]
    public void Looping_sound_has_no_gap()
    {
        Source(CreateRisingClip(1000), loops: true).Play();
        Assert.Equal(Enumerable.Range(0, 5000).Select(i => i % 1000 + 1), Exactly(Listen(5000)));
    }

    [Fact]
    public void Sound_loops_exactly_as_often_as_set_at_any_pitch_and_frame_rate()
    {
        const int From = 1000, Length = 2000, Passes = 10;
        var source = Source(new([.. Enumerable.Range(1, 5000).Select(i => (short)(i * 4))], 1, Rate));
        // The first value is the end, the second the place to return to. The sound plays 0 to 3000
        // once and then 1000 to 3000 nine more times.
        source.PlaybackRange = new((From + Length) / (double)Rate, From / (double)Rate, Passes: Passes);
        source.Play();
        var heard = new List<float>();
        for (var picture = 0; picture < 30; picture++)
        {
            source.Pitch = 0.8f + picture % 7 * 0.05f;
            heard.AddRange(Listen(SamplesPerFrame));
            // At this picture's pitch of 1.05, 9600 samples cover about 10080 places, or five
            // passes, so the mixer has to loop without a game step.
            if (picture == 5)
                heard.AddRange(RenderWithoutGame(Rate / 5));
        }
        var places = heard.Select(value => value * 32768 / 4).TakeWhile(place => place > 0.5f).ToArray();
        Assert.All(heard.Skip(places.Length + 2), value => Assert.Equal(0, value));
        var (turns, way) = (0, 0f);
        for (var i = 1; i < places.Length; i++)
        {
            // The pitch is at most 1.1, and so is a normal step. Other steps belong to the jump
            // from 3000 to 1000, where a sample can mix both ends; they don't count as way.
            var step = places[i] - places[i - 1];
            // The test sound's samples only rise, so a large drop means that the sound starts again.
            if (step < 0 || step > 1.2f)
                turns += step < -Length / 2 ? 1 : 0;
            else
                way += step;
        }
        Assert.Equal(Passes - 1, turns);
        // The way is 1000 + 2000 × 10 = 21000 places. Each jump swallows a few, hence a tolerance
        // of 8 per pass.
        Assert.Equal((float)(From + Length * Passes), way, Passes * 8f);
    }

    [Fact]
    public void Sounds_that_are_started_paused_and_resumed_together_stay_in_sync()
    {
        SoundSource[] band = [.. Enumerable.Range(0, 3).Select(_ => Source(CreateRisingClip(1000), loops: true))];
        // Without Together, each source could begin 100 samples after the one before, because the
        // mixer renders between the calls.
        Mixer.Together(() => Array.ForEach(band, source =>
        {
            source.Play();
            // Simulates an audio thread that renders while the sources start.
            RenderWithoutGame(100);
        }));
        foreach (var change in (Action<SoundSource>[])[source => source.Pause(), source => source.Resume()])
        {
            Listen(3000);
            Mixer.Together(() => Array.ForEach(band, source =>
            {
                change(source);
                RenderWithoutGame(77);
            }));
        }
        Listen(3000);
        Assert.Equal([band[0].Position, band[0].Position], [band[1].Position, band[2].Position]);
        // Three sources at the same place add up to three times one sample, so the sum divides by
        // 3. Its peak, 3 × 1000 × 7 = 21000, stays in range.
        Assert.Equal(0, Exactly(Listen(1))[0] % 3);
    }

    [Fact]
    public void Paused_sound_continues_where_it_has_faded_out()
    {
        var source = Source(CreateRisingClip(4000));
        source.Play();
        Listen(SamplesPerFrame);
        source.Pause();
        Listen(Rate / 20);
        // A paused source fades out for 5 ms, which is 240 samples.
        Assert.Equal(SamplesPerFrame + 240, source.Position * Rate, 3);
        source.Resume();
        var heard = Exactly(Listen(2000));
        // The clip goes on at place 1040, so the 2000th sample heard is number 3040. If the
        // fade-out didn't count, it would be 2800.
        Assert.Equal(SamplesPerFrame + 240 + 2000, heard[^1]);
        source.Stop();
        Assert.Equal((false, 0.0), (source.IsPlaying, source.Position));
    }

    [Theory]
    [InlineData(Rate, 1, 440)]
    [InlineData(44100, 1, 440)]
    [InlineData(Rate, 2, 880)]
    [InlineData(22050, 0.7, 308)]
    public void Pitch_and_sample_rate_change_the_frequency_without_distortion(int rate, float pitch, double expected)
    {
        var source = Source(CreateTone(440, 2, rate));
        source.Pitch = pitch;
        source.Play();
        var heard = Listen(Rate / 2);
        var tone = Strength(heard, expected);
        Assert.Equal(0.5, tone, 2);
        // Amplitude of a sine with the same power as everything heard. Without the tone's power,
        // the distortion remains, and 0.005 is 1% of the tone. Max keeps rounding errors from
        // putting a negative number under the root.
        var all = Math.Sqrt(heard.Average(value => value * value) * 2);
        Assert.True(Math.Sqrt(Math.Max(all * all - tone * tone, 0)) < 0.005, "there is more than the tone");
    }

    /// <summary>
    /// The rows check the passband, the cutoff itself at -3 dB, and two octaves beyond it, where
    /// about 24 dB are lost.
    /// </summary>
    [Theory]
    [InlineData(false, 1000, 100, 0)]
    [InlineData(false, 1000, 1000, -3)]
    [InlineData(false, 1000, 4000, -24.4)]
    [InlineData(false, 22000, 15000, 0)]
    [InlineData(true, 1000, 8000, 0)]
    [InlineData(true, 1000, 1000, -3)]
    [InlineData(true, 1000, 250, -24.1)]
    [InlineData(true, 10, 60, 0)]
    public void Low_pass_and_high_pass_filters_attenuate_the_right_frequencies(bool isHighPass, float cutoff, double tone, double decibels)
    {
        var source = Source(CreateTone(tone, 2));
        SoundFilter filter = isHighPass ? source.Add<HighPassFilter>() : source.Add<LowPassFilter>();
        filter.Cutoff = cutoff;
        source.Play();
        // Skips the start, where the filter still settles.
        Listen(Rate / 4);
        Assert.Equal(decibels, 20 * Math.Log10(Strength(Listen(Rate / 2), tone) / 0.5), 0.35);
    }

    public static TheoryData<string> Changes => [.. changes.Keys];

    /// <summary>
    /// Each action gets the number of the change, from 0 to 7, and switches between two states by
    /// whether it is even. Only "stop" repeats, so stopping a stopped sound has to be quiet too.
    /// </summary>
    static readonly Dictionary<string, Action<SoundSource, int>> changes = new()
    {
        ["volume"] = (source, i) => source.Volume = i % 2,
        ["pan"] = (source, i) => source.Pan = i % 2,
        ["group"] = (source, i) => source.Group = new MixerGroup { Volume = i % 2 * -96 },
        ["pause"] = (source, i) => (i % 2 == 0 ? (Action<double>)source.Pause : source.Resume)(0),
        ["pitch"] = (source, i) => source.Pitch = i % 2 + 0.5f,
        ["stop"] = (source, i) => source.Stop(),
        ["low-pass on and off"] = (source, i) => source.Object.GetOrAdd<LowPassFilter>().IsEnabled = i % 2 == 0,
        ["low-pass"] = (source, i) => source.Object.GetOrAdd<LowPassFilter>().Cutoff = i % 2 == 0 ? 10 : 22000,
        ["high-pass"] = (source, i) => source.Object.GetOrAdd<HighPassFilter>().Cutoff = i % 2 == 0 ? 22000 : 10,
    };

    [Theory]
    [MemberData(nameof(Changes))]
    public void Changing_a_playing_sound_causes_no_audible_click(string change)
    {
        var source = Source(CreateTone(100, 5));
        source.Play();
        // After 7 pictures, or 5600 samples, the wave is at 11 2/3 periods and thus at -0.43. A
        // sudden cut would leap by that much, while one at a zero crossing would go unnoticed.
        var heard = Listen(SamplesPerFrame * 7).ToList();
        for (var i = 0; i < 8; i++)
        {
            changes[change](source, i);
            heard.AddRange(Listen(SamplesPerFrame * 2));
        }
        // A tone of 100 Hz changes by at most 0.0065 per sample. An audible click changes by more.
        var leap = heard.Zip(heard.Skip(1), (a, b) => Math.Abs(b - a)).Max();
        Assert.True(leap < 0.015, $"it leaps by {leap}");
    }

    [Fact]
    public void Volume_of_a_mixer_group_also_applies_to_its_child_groups()
    {
        var mixer = (SoundMixer)DataAsset.Parse("SoundMixer.mixer",
            "SoundMixer { groups=[{name=Master volume=-6} {name=BGM parent=Master volume=-6}] }");
        Assert.Equal(["Master", "BGM"], mixer.SubAssets.Select(group => group.Name));
        var source = Source(CreateTone(440, 2));
        source.Group = mixer.Find("BGM");
        source.Play();
        // The levels of both groups add up to -12 dB, so the tone of 0.5 is heard at about 0.126.
        Assert.Equal(0.5 * Math.Pow(10, -12 / 20.0), Strength(Listen(Rate / 2), 440), 0.002);
    }

    [Fact]
    public void Least_important_sounds_are_muted_if_there_are_too_many_and_the_mix_never_clips()
    {
        var quiet = CreateTone(400, 2, strength: 1 / 64.0);
        // These tones start together and add up in phase. The sum of 1.0 expected below takes 64
        // of them at 1/64 each, so it relies on MaxAudibleSounds being 64.
        for (var i = 0; i < Mixer.MaxAudibleSounds; i++)
            Source(quiet).Play();
        var least = Source(CreateTone(1000, 2));
        least.Priority = 200;
        least.Play();
        var heard = Listen(Rate / 2);
        Assert.Equal((1.0, 0.0), (Math.Round(Strength(heard, 400), 2), Math.Round(Strength(heard, 1000), 3)));
        Assert.True(least.IsPlaying);
        // If the loud tone now replaces a quiet one, the plain sum can reach about 63 / 64 + 0.5,
        // so the mixer has to hold the peak at 1.
        least.Priority = 0;
        Assert.True(Listen(Rate / 2).Max(Math.Abs) <= 1);
    }

    [Fact]
    public void Positional_sound_gets_quieter_with_distance()
    {
        var camera = new StageObject("camera", root).Add<Camera>();
        var source = Source(CreateTone(440, 2));
        (source.SpatialBlend, source.MaxDistance, source.Spread) = (1, 11, 180);
        source.Object.Position = camera.Object.Position + new System.Numerics.Vector3(0, 6, 0);
        source.Play();
        Assert.Equal(0.25, Strength(Listen(Rate / 2), 440), 0.002);
    }

    [Fact]
    public void WAV_decoder_skips_unknown_chunks_and_rejects_damaged_files()
    {
        // The LIST chunk has an odd size of 3, so a padding byte follows that has to be skipped to
        // find "fmt ". The data chunk claims 0xFFFFFFFF bytes, but 10 follow: 2 frames of 4 bytes
        // and an incomplete one that is dropped.
        byte[] file =
        [
            .. "RIFF----WAVELIST"u8, 3, 0, 0, 0, 1, 2, 3, 0,
            .. "fmt "u8, 16, 0, 0, 0, 1, 0, 2, 0, 0x80, 0xBB, 0, 0, 0, 0, 0, 0, 4, 0, 16, 0,
            .. "data"u8, 0xFF, 0xFF, 0xFF, 0xFF, 1, 0, 2, 0, 3, 0, 4, 0, 5, 0,
        ];
        var clip = SoundClip.Decode(file);
        Assert.Equal((2, Rate, 2), (clip.Channels, clip.SampleRate, clip.FrameCount));
        for (var length = 0; length < file.Length - 10; length++)
            Assert.Throws<FormatException>(() => SoundClip.Decode(file.AsMemory(0, length)));
        // Byte 46 holds the bits per sample. This changes the array itself, so it has to come
        // after the other checks.
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(46), 24);
        Assert.Throws<FormatException>(() => SoundClip.Decode(file));
    }

    [Fact]
    public async Task Packed_sound_is_small_and_loops_without_a_gap()
    {
        // 1.3 seconds hold 195 whole periods, so the tone itself runs on smoothly from its end to
        // its start.
        var tone = CreateTone(150, 1.3);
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
    public async Task Packed_sound_can_be_unpacked_after_its_bundle_was_unloaded()
    {
        var path = Path.GetTempFileName();
        var tone = CreateTone(150, 20);
        using (var file = File.Create(path))
            AssetBundle.Write(file, "sounds", [("tone.wav", PackedSound.Pack(tone))]);
        var bundle = AssetBundle.LoadFromFile(path, AssetBundle.CalculateChecksum(path))!;
        var clip = bundle.Load<SoundClip>("tone.wav")!;
        // Unpack is first called after this, so the clip has to keep access to its packed data
        // without the bundle.
        bundle.Unload();
        await clip.Unpack();
        for (var i = 0; i < tone.FrameCount; i += 1000)
            Assert.Equal(tone.Samples[i] / 32768f, clip.Samples[i] / 32768f, 0.02f);
        File.Delete(path);
    }

    /// <summary>Returns the amplitude of one frequency in the samples.</summary>
    static double Strength(float[] heard, double hertz)
    {
        // Correlates the samples with a cosine and a sine, so the phase doesn't matter. A tone of
        // 0.5 gives a sum of 0.5 × n / 2, which the last line scales back to 0.5. This is exact if
        // the samples span whole periods, as half a second does for even numbers of hertz.
        var (x, y) = (0.0, 0.0);
        for (var i = 0; i < heard.Length; i++)
        {
            var (sin, cos) = Math.SinCos(Math.Tau * hertz * i / Rate);
            (x, y) = (x + heard[i] * cos, y + heard[i] * sin);
        }
        return 2 * Math.Sqrt(x * x + y * y) / heard.Length;
    }
}
