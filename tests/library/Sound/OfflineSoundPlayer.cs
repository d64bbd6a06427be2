using Casolet.Library.Tests;
using Casolet.SoundProjects;

namespace Casolet.Sound.Tests;

/// <summary>Plays sounds into memory instead of a sound device, so that tests can check the samples.</summary>
sealed class OfflineSoundPlayer : IDisposable
{
    public const int Rate = Mixer.SampleRate;
    public const int SamplesPerFrame = Rate / 60;

    readonly TestFolder folder = new();
    readonly SoundProjectPreview project;
    readonly float[] piece = new float[SamplesPerFrame * 2];

    /// <param name="containers">The sounds and groups of sounds, in the text format of sound projects.</param>
    /// <param name="events">The events that start, stop or change these sounds, in the same format.</param>
    /// <param name="clips">The audio clips that the sounds play, by name.</param>
    public OfflineSoundPlayer(string containers, string events, Dictionary<string, SoundClip> clips)
    {
        Architecture.Reset();
        project = new(SoundProject.Read(new("containers", containers), new("events", events), clips.Keys.ToHashSet()).Assets, clips);
    }

    public PlayContainerCacheModel Plays => Architecture.Current.GetModel<PlayContainerCacheModel>();

    public AudioObjectPoolModel Voices => Architecture.Current.GetModel<AudioObjectPoolModel>();

    /// <summary>Runs the game for the given time and returns the left channel of the mix.</summary>
    public List<float> Listen(double seconds)
    {
        var heard = new List<float>();
        for (var frames = (int)Math.Round(seconds * 60); frames > 0; frames--)
        {
            Stage.Step(1 / 60.0);
            Mixer.Render(piece);
            for (var i = 0; i < piece.Length; i += 2)
                heard.Add(piece[i]);
        }
        return heard;
    }

    public List<float> Listen(string soundEvent, double seconds)
    {
        SoundManager.ExecuteEvent(soundEvent);
        return Listen(seconds);
    }

    /// <summary>Returns the names of all playing sounds and groups, as text. Empty if nothing is playing.</summary>
    public string Tell()
    {
        var names = VTSoundResources.instance!.treeAsset!.treeElements.SelectMany(element => Plays.GetContainerCache(element.m_Name))
            .Select(static play => $"{play.containerPlayerBase.ContainerName} {play.containerPlayID}");
        return string.Join(", ", Voices.ActiveListCount > 0 ? names.Append($"{Voices.ActiveListCount} voices") : names);
    }

    /// <summary>Creates a clip with a constant level, so that the mix shows which clips are playing and how loud.</summary>
    public static SoundClip Level(double strength, double seconds) =>
        new([.. Enumerable.Repeat((short)(strength * 32768), (int)(seconds * Rate))], 1, Rate);

    public void Dispose()
    {
        Architecture.Reset();
        Listen(.5);
        project.Dispose();
        folder.Dispose();
    }
}
