using System.Diagnostics;
using Casolet.Gallery;
using Casolet.Sound;

namespace Casolet.Benchmarks.Sound;

/// <summary>Measures how long the game stops when a sound is played for the first time. The sounds are loaded from the built bundles.</summary>
sealed class SoundFirstPlays : IBenchmark
{
    static readonly string[] common = ["SFX_Common_UI_Popup", "SFX_Common_UI_Bounce", "SFX_Common_UI_GetReward", "BGM_P002Systems"];

    public void Run(string[] arguments)
    {
        _ = BuiltContent.Atlases;
        global::Casolet.Engine.Assets.Source = BuiltContent.Load;
        BuiltContent.Load<SoundClip>("Audio/SFX_Common_UI_GetExp.wav");
        // The first call also compiles code, which in the game has already happened by then.
        Console.WriteLine($"loading the sound project, with JIT compilation: {Time(static () => SoundManager.ExecuteEvent("UnMuteBGM")):0.0} ms");
        SoundManager.ResetVtSoundResources();
        GC.Collect();
        Console.WriteLine($"loading the sound project again: {Time(static () => SoundManager.ExecuteEvent("UnMuteBGM")):0.0} ms");
        foreach (var name in common)
            Play(name);
        var frames = Enumerable.Range(0, 300).Select(static _ => Time(Step)).Order().ToArray();
        Console.WriteLine($"frames while sounds play: {frames[150]:0.00} ms, 99th percentile {frames[297]:0.00}");
        var events = VTSoundResources.instance!.eventListAsset!.soundEventList.Select(static element => element.m_Name)
            .Where(static name => name.StartsWith("SFX", StringComparison.Ordinal)).Except(common);
        var times = events.Select(static name => (Name: name, Time: Play(name))).OrderByDescending(static play => play.Time).ToArray();
        Console.WriteLine($"{times.Length} short sounds: {times[times.Length / 2].Time:0.00} ms, "
            + $"at most {times[0].Time:0.00} ({times[0].Name}), {times[1].Time:0.00} ({times[1].Name})");
        for (var round = 0; round < 3; round++)
        {
            Console.WriteLine($"music: {Play("BGM_P003Social", 60):0.0} ms; the layered music at home: {Play("BGM_P001Home", 150):0.0} ms");
            // Release the music, so that the next round loads it again.
            Architecture.Current.SendEvent<StopAllSoundEvent>();
            GC.Collect();
            GC.WaitForPendingFinalizers();
        }
    }

    /// <summary>Plays a sound and returns the duration of the longest frame since then, in milliseconds.</summary>
    static double Play(string name, int frames = 3)
    {
        var longest = Time(() => SoundManager.ExecuteEvent(name));
        for (; frames > 0; frames--)
            longest = Math.Max(longest, Time(Step));
        return longest;
    }

    static void Step() => Stage.Step(1 / 60.0);

    static double Time(Action work)
    {
        var watch = Stopwatch.StartNew();
        work();
        return watch.Elapsed.TotalMilliseconds;
    }
}
