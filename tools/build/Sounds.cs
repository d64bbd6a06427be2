using Casolet.Engine;
using Casolet.Sounds;
using Casolet.Sounds.Audio;

namespace Casolet.Build;

/// <summary>Tunes and short sounds, rendered from their notes.</summary>
static class Sounds
{
    // Longer ones are packed and unpacked again while they play.
    const float LongestAsItIs = 5;

    public static IEnumerable<Func<IEnumerable<Product>>> Work(Workshop workshop) =>
        Recordings.All.Select(recording => (Func<IEnumerable<Product>>)(() => [Make(recording, workshop)]));

    static Product Make(Recording recording, Workshop workshop) =>
        new("sounds", $"Audio/{recording.Name}.wav", workshop.Get("sound", recording.Name + recording.Recipe, () =>
        {
            var wave = recording.Record().ToWave();
            var clip = SoundClip.Decode(wave, recording.Name);
            return clip.Length > LongestAsItIs ? PackedSound.Pack(clip) : wave;
        }));
}
