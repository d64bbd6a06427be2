using System.Diagnostics;
using NAudio.Dsp;
using NAudio.Wave;
using NAudio.Wave.SampleProviders;

namespace Casolet.Benchmarks.Sound;

/// <summary>Compares our mixer with NAudio. Both play 32 voices, each with its own pitch and two filters.</summary>
sealed class SoundMixing : IBenchmark
{
    const int Voices = 32;
    const int Seconds = 20;
    const int Rounds = 3;
    const int Block = 1024;

    public void Run(string[] arguments)
    {
        var chance = new Random(1);
        var noise = Enumerable.Range(0, Mixer.SampleRate * 2).Select(_ => (short)chance.Next(-9000, 9000)).ToArray();
        AddVoices(new SoundClip(noise, 2, Mixer.SampleRate));
        var peer = CreateNAudioMixer([.. noise.Select(static sample => sample / 32768f)]);
        var mix = new float[Block * 2];
        for (var round = 0; round < Rounds; round++)
        {
            Measure($"{Voices} filtered voices", () => Mixer.Render(mix));
            Measure("NAudio", () => peer.Read(mix));
        }
    }

    static void AddVoices(SoundClip noise)
    {
        for (var i = 0; i < Voices; i++)
        {
            var source = new StageObject($"voice {i}").Add<SoundSource>();
            source.Add<LowPassFilter>().Cutoff = 4000;
            source.Add<HighPassFilter>().Cutoff = 100;
            (source.Clip, source.PlaybackRange, source.Pitch) = (noise, new(Passes: PlaybackRange.Endless), Pitch(i));
            source.Play();
        }
    }

    static ISampleProvider CreateNAudioMixer(float[] noise)
    {
        var mixer = new MixingSampleProvider(WaveFormat.CreateIeeeFloatWaveFormat(Mixer.SampleRate, 2));
        for (var i = 0; i < Voices; i++)
            mixer.AddMixerInput(new FilteredSamples(
                new WdlResamplingSampleProvider(new LoopingSamples(noise, (int)(Mixer.SampleRate * Pitch(i))), Mixer.SampleRate)));
        return mixer;
    }

    static float Pitch(int voice) => 0.8f + voice * 0.013f;

    static void Measure(string what, Action mixBlock)
    {
        for (var frame = 0; frame < 3 * Mixer.SampleRate; frame += Block)
            mixBlock();
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        var watch = Stopwatch.StartNew();
        for (var frame = 0; frame < Seconds * Mixer.SampleRate; frame += Block)
            mixBlock();
        var share = watch.Elapsed.TotalSeconds / Seconds;
        Console.WriteLine($"{what}: {share:0.0%} of one core, {GC.GetAllocatedBytesForCurrentThread() - allocated} bytes allocated");
    }

    sealed class LoopingSamples(float[] samples, int rate) : ISampleProvider
    {
        int at;

        public WaveFormat WaveFormat { get; } = WaveFormat.CreateIeeeFloatWaveFormat(rate, 2);

        public int Read(Span<float> buffer)
        {
            for (var i = 0; i < buffer.Length; i++, at = at + 1 == samples.Length ? 0 : at + 1)
                buffer[i] = samples[at];
            return buffer.Length;
        }
    }

    sealed class FilteredSamples(ISampleProvider source) : ISampleProvider
    {
        readonly BiQuadFilter[] filters =
        [
            BiQuadFilter.LowPassFilter(Mixer.SampleRate, 4000, .7071f), BiQuadFilter.LowPassFilter(Mixer.SampleRate, 4000, .7071f),
            BiQuadFilter.HighPassFilter(Mixer.SampleRate, 100, .7071f), BiQuadFilter.HighPassFilter(Mixer.SampleRate, 100, .7071f),
        ];

        public WaveFormat WaveFormat => source.WaveFormat;

        public int Read(Span<float> buffer)
        {
            var count = source.Read(buffer);
            for (var i = 0; i < count; i++)
                buffer[i] = filters[2 + i % 2].Transform(filters[i % 2].Transform(buffer[i]));
            return count;
        }
    }
}
