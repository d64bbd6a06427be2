using Casolet.Engine;
using Casolet.Sound;
using Casolet.SoundProjects;
using Casolet.Sounds.Audio;

namespace Casolet.Sounds.Check;

/// <summary>Plays the game's sound events through the game's own sound engine and measures the output.</summary>
sealed class Events
{
    const int Picture = Mixer.SampleRate / 60;
    const string Folder = "content/sounds/project";
    const float MinAudibleLevel = .0005f;

    readonly Dictionary<string, double> bends;
    readonly SoundProject project;

    public Events(IReadOnlyDictionary<string, StereoSound> recordings)
    {
        bends = recordings.ToDictionary(static recording => recording.Key, static recording => AudioMeter.GetClickStrength(recording.Value));
        project = SoundProject.Read(Read("Containers"), Read("Events"), recordings.Keys.ToHashSet());
        Log.IsOn = false;
        _ = new SoundProjectPreview(project.Assets, recordings.ToDictionary(
            static recording => recording.Key, static recording => SoundClip.Decode(recording.Value.ToWave(), recording.Key)));
    }

    static PlayContainerCacheModel Plays => Architecture.Current.GetModel<PlayContainerCacheModel>();

    public void Report()
    {
        Console.WriteLine($"\n{"event",-34}{"LUFS",7}{"peak",7}{"begins",8}{"ends",7}{"voices",8}{"bend",8}{"own",7}");
        foreach (var name in project.Events.Where(static name => name.Contains('_')).Order(StringComparer.Ordinal))
            Report(name, [(0, name)], name.StartsWith("BGM", StringComparison.Ordinal) ? 8 : 6);
        Console.WriteLine("\nin a game");
        Report("home, decorating, home",
        [
            (0, "BGM_P001Home"), (4, "SFX_Common_UI_Button"), (4, "SFX_Stop_All"), (4.3, "BGM_P001Home"), (5.2, "BGM_P002Systems"),
            (10, "SFX_Common_UI_Button"), (10, "SFX_Stop_All"), (10.3, "BGM_P001Home"), (11.2, "BGM_P001Home"),
        ], 16);
        Report("the store", [(0, "BGM_P001Home"), (5, "BGM_P003Social"), (9, "BGM_P001Home")], 14);
        Report("ten items put down quickly", [.. Enumerable.Range(0, 10).Select(static i => (i * .15, "SFX_P005HomeDecor_Put_01"))], 4);
        Report("a dress tried on", GetDressTryOnEvents(0), 3);
        Report("eight dresses tried on quickly", [.. Enumerable.Range(0, 8).SelectMany(static i => GetDressTryOnEvents(i * .2))], 4);
        Report("thirty button clicks", [.. Enumerable.Range(0, 30).Select(static i => (i * .05, "SFX_Common_UI_Button"))], 3);
        string[] band = [.. project.Events.Where(static name => name.EndsWith("_UnMute", StringComparison.Ordinal))];
        string[] busy =
            ["SFX_P005HomeDecor_Choose", "SFX_P005HomeDecor_Put_01", "SFX_Common_UI_Button", "SFX_Common_UI_GetCoin", "SFX_Common_UI_Bounce"];
        Report("the busiest minute", [(0, "BGM_P001Home"), .. band.Select(static (name, i) => (3.0 + i, name)),
            .. Enumerable.Range(0, 180).Select(i => (10 + i * .25, i % 40 == 4 ? "SFX_Common_UI_NewRoom" : busy[i % busy.Length]))], 60);
    }

    static (double, string)[] GetDressTryOnEvents(double at) => [(at, "SFX_P004DressUp_Choose"), (at, "SFX_P004DressUp_Particle")];

    void Report(string name, IReadOnlyList<(double At, string Event)> events, double seconds)
    {
        var samples = new List<float>();
        var piece = new float[Picture * 2];
        var (voices, next, own) = (0, 0, 0.0);
        for (var frame = 0; frame < seconds * 60; frame++)
        {
            for (; next < events.Count && events[next].At <= frame / 60.0; next++)
                SoundManager.ExecuteEvent(events[next].Event);
            Stage.Step(1 / 60.0);
            Mixer.Render(piece);
            samples.AddRange(piece);
            voices = Math.Max(voices, Architecture.Current.GetModel<AudioObjectPoolModel>().ActiveListCount);
            foreach (var (container, _) in Plays.GetTruePlayContainer())
                if (VTSoundResources.instance!.treeAsset!.GetContainerTreeElementByName(container)?.referenceContainer is SoundSfxContainer leaf)
                    own = Math.Max(own, bends[leaf.GetClipName()]);
        }
        var tape = new StereoSound(samples.Count / 2);
        for (var i = 0; i < tape.Length; i++)
            (tape.Left[i], tape.Right[i]) = (samples[i * 2], samples[i * 2 + 1]);
        var (first, last) = (Array.FindIndex(tape.Left, IsHeard), Array.FindLastIndex(tape.Left, IsHeard));
        var loudness = seconds > 7 ? Loudness.Of(tape) : Loudness.MeasureLoudestMoment(tape);
        Console.WriteLine(first < 0 ? $"{name,-34}{"silent",14}"
            : $"{name,-34}{loudness,7:0.0}{AudioMeter.Decibels(tape.Peak()),7:0.0}{1000.0 * first / StereoSound.Rate,6:0}ms"
                + $"{(double)last / StereoSound.Rate,7:0.00}{voices,8}{AudioMeter.GetClickStrength(tape),8:0.000}{own,7:0.000}");
        Architecture.Current.SendEvent<StopAllSoundEvent>();
        for (var frame = 0; frame < 30; frame++)
        {
            Stage.Step(1 / 60.0);
            Mixer.Render(piece);
        }

        static bool IsHeard(float sample) => MathF.Abs(sample) > MinAudibleLevel;
    }

    static SoundProjectFile Read(string name) => new($"{Folder}/{name}.txt", File.ReadAllText($"{Folder}/{name}.txt"));
}
