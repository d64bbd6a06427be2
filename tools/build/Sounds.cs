using System.Text;
using Casolet.Art;
using Casolet.Engine;
using Casolet.SoundProjects;
using Casolet.Sounds;
using Casolet.Sounds.Audio;

namespace Casolet.Build;

/// <summary>Creates the game's music, sound effects and sound events.</summary>
static class Sounds
{
    /// <summary>The folder of the sound events. The name of each file is the name of the event.</summary>
    public const string Events = "Audio/VTSound/Events/";

    const string Folder = "content/sounds/project";

    // The longest sound that is stored without compression, in seconds. Longer sounds are decompressed while they play.
    const float MaxUncompressedSeconds = 5;

    // Part of all cache keys, because any change of an instrument may change any sound.
    static readonly Lazy<string> instrumentsDigest = new(static () =>
        Sources.DigestOf(Sources.FilesIn("tools/sounds/Audio", "tools/sounds/Instruments", "tools/sounds/Music"), []));
    static readonly Lazy<string> soundsDigest = new(static () => Sources.DigestOf(Sources.FilesIn("content/sounds"), []));

    public static IEnumerable<Func<IEnumerable<BuiltFile>>> Work(BuildCache cache) =>
        GameAudio.All.ToSteps(recording => [Make(recording, cache)]).Append(MakeSoundProject);

    static BuiltFile Make(Recording recording, BuildCache cache)
    {
        var (kind, source) = recording.TuneText is { } notes ? ("tune", notes) : ("sound", soundsDigest.Value);
        return new("sounds", $"Audio/{recording.Name}.wav", cache.Get(kind, $"{recording.Name} {instrumentsDigest.Value} {source}", () =>
        {
            var wave = recording.Record().ToWave();
            var clip = SoundClip.Decode(wave, recording.Name);
            return clip.Length > MaxUncompressedSeconds ? PackedSound.Pack(clip) : wave;
        }));
    }

    static IEnumerable<BuiltFile> MakeSoundProject()
    {
        var names = GameAudio.All.Select(static recording => recording.Name).ToHashSet();
        var project = SoundProject.Read(Read("Containers"), Read("Events"), names);
        if (names.Except(project.UsedRecordings).Order().ToArray() is { Length: > 0 } unused)
            throw new InvalidDataException($"{Read("Containers").File}: these recordings are never played: {string.Join(", ", unused)}");
        return project.Assets.Select(static asset => new BuiltFile("soundproject", asset.Key, Encoding.UTF8.GetBytes(asset.Value)));
    }

    static SoundProjectFile Read(string name) => new($"{Folder}/{name}.txt", File.ReadAllText($"{Folder}/{name}.txt"));
}
