/*
 * Starts 32 looping voices that share one noise clip, then measures the time that Mixer.Render
 * needs for 20 seconds of sound. The local function Mix renders block after block, and runs for
 * five seconds before the measurement.
 */
using System.Diagnostics;
using Casolet.Engine;

namespace Casolet.Benchmarks.Engine;

/// <summary>32 voices, each at a pitch of its own and through both filters.</summary>
sealed class SoundMixing : IBenchmark
{
    const int Voices = 32;
    const int Seconds = 20;

    public void Run(string[] arguments)
    {
        var chance = new Random(1);
        var noise = new SoundClip([.. Enumerable.Range(0, Mixer.Rate * 2).Select(_ => (short)chance.Next(-9000, 9000))], 2, Mixer.Rate);
        for (var i = 0; i < Voices; i++)
        {
            // The pitches rise from 0.8 to about 1.2, so the voices read the shared clip at
            // different speeds.
            var source = new StageObject($"voice {i}").Add<SoundSource>();
            source.Add<LowPassFilter>().Cutoff = 4000;
            source.Add<HighPassFilter>().Cutoff = 100;
            (source.Clip, source.Loops, source.Pitch) = (noise, true, 0.8f + i * 0.013f);
            source.Play();
        }
        var mix = new float[1024 * 2];
        Mix(5);
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        var watch = Stopwatch.StartNew();
        Mix(Seconds);
        // One second of work for 20 seconds of sound gives 5%.
        var share = watch.Elapsed.TotalSeconds / Seconds;
        allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        Console.WriteLine($"{Voices} filtered voices: {share:0.0%} of one core, {allocated} bytes allocated");

        void Mix(int seconds)
        {
            // The buffer holds 1024 pairs of samples, so each block advances the count by 1024.
            for (var frame = 0; frame < seconds * Mixer.Rate; frame += mix.Length / 2)
                Mixer.Render(mix);
        }
    }
}
