using System.Diagnostics;
using Casolet.Sound;
using Casolet.SoundProjects;

namespace Casolet.Benchmarks.Sound;

/// <summary>
/// Measures what the sound library needs per frame: first with 32 filtered sounds in
/// nested containers, while a state and a parameter change, then with the music at home.
/// </summary>
sealed class SoundUpdate : IBenchmark
{
    const int Frames = 20_000;
    const int Rounds = 3;

    const string Busy = """
        Mood  states     Sad Glad Sad>Glad=1000 Glad>Sad=1000
        Wind  parameter  0..100 start=0 rise=100 fall=100
        World  mixer  Wind:volume=-10..0 Mood.Sad:volume=-6
          Street  mixer  Wind:pitch=-.1..0 Mood.Sad:lowpass=20
            Car  sound  clip=Noise loops highpass=10 lowpass=30 Wind:lowpass=0..40
        """;

    public void Run(string[] arguments)
    {
        Open(Busy, "Car play Car\nSad state Mood Sad\nGlad state Mood Glad\nWind set Wind 100 over 1000");
        for (var i = 0; i < 32; i++)
            Execute("Car");
        foreach (var name in (string[])["Sad", "Glad", "Wind"])
            Execute(name);
        Measure("32 filtered sounds with changing curves and states");

        Architecture.Current.SendEvent<StopAllSoundEvent>();
        var parts = Enumerable.Range(0, 8).Select(static i => $"  Part{i} sound clip=Noise loops volume={(i == 0 ? 0 : -96)}\n");
        Open("Music mixer\n Home blend\n" + string.Concat(parts), "Home play Home");
        Measure("silence");
        Execute("Home");
        Measure("the layered music at home");
    }

    static void Open(string containers, string events)
    {
        var noise = new SoundClip(new short[Mixer.SampleRate * 4], 2, Mixer.SampleRate);
        var project = SoundProject.Read(new("containers", containers), new("events", events), new HashSet<string> { "Noise" });
        _ = new SoundProjectPreview(project.Assets, new Dictionary<string, SoundClip> { ["Noise"] = noise });
    }

    static void Execute(string name)
    {
        SoundManager.ExecuteEvent(name);
        Step();
    }

    static void Step()
    {
        Stage.Step(1 / 60.0);
        Mixer.Render(stackalloc float[64]);
    }

    static void Measure(string what)
    {
        var script = VTSoundSystem.Instance;
        for (var round = 0; round < Rounds; round++)
        {
            Run(script, Frames / 10);
            var allocated = GC.GetAllocatedBytesForCurrentThread();
            var watch = Stopwatch.StartNew();
            Run(script, Frames);
            var time = watch.Elapsed.TotalMilliseconds / Frames;
            allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
            Console.WriteLine($"{what}: {time:0.0000} ms per frame, {allocated / (double)Frames:0.##} bytes allocated per frame");
        }

        static void Run(VTSoundSystem sounds, int frames)
        {
            for (var i = 0; i < frames; i++)
                sounds.OnUpdate();
        }
    }
}
