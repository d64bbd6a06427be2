using System.Text;
using Casolet.Sounds.Audio;
using Casolet.Sounds.Music;

namespace Casolet.Sounds;

/// <summary>A tune or a sound effect that can be rendered.</summary>
/// <param name="TuneText">The text that contains the notes of a tune. Null for a sound effect.</param>
public sealed record Recording(string Name, bool IsLoop, string? TuneText, Func<StereoSound> Record);

/// <summary>All music and sound effects of the game.</summary>
public static class GameAudio
{
    public static IEnumerable<Recording> All =>
        Tunes.Concat(GameSounds.All.Select(static sound => new Recording(sound.Key, false, null, sound.Value)));

    static IEnumerable<Recording> Tunes =>
        from name in typeof(GameAudio).Assembly.GetManifestResourceNames()
        let text = Read(name)
        select new Recording(name, Tune.Read(name, text).Ends == 0, text, () => Play(name, text));

    /// <summary>Returns the notes of a tune, so that they can be checked. Null if the name belongs to a sound effect.</summary>
    internal static Tune? TuneOf(string name) =>
        typeof(GameAudio).Assembly.GetManifestResourceNames().Contains(name) ? Tune.Read(name, Read(name)) : null;

    static StereoSound Play(string name, string text)
    {
        var mix = new Band(Tune.Read(name, text)).Play();
        Master.Music(mix);
        if (name.StartsWith("SFX", StringComparison.Ordinal))
            Master.ReduceToEffectVolume(mix);
        return mix;
    }

    static string Read(string name)
    {
        using var reader = new StreamReader(typeof(GameAudio).Assembly.GetManifestResourceStream(name)!, Encoding.UTF8);
        return reader.ReadToEnd();
    }
}
