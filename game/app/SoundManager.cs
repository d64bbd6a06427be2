using Casolet.Engine;

namespace Casolet.App;

/// <summary>Plays what sound events ask for: the recording of the same name. One tune plays at a time.</summary>
public static class SoundManager
{
    const float MusicVolume = .7f;

    static readonly List<SoundSource> effects = [];
    static SoundSource? music;
    static string tune = "";
    static bool isMusicMuted;
    static bool areEffectsMuted;

    public static void ResetVtSoundResources()
    {
        StopAll();
        effects.RemoveAll(static source => !source.Exists());
    }

    public static void ExecuteEvent(string name, StageObject? parent = null)
    {
        switch (name)
        {
            case "SFX_Stop_All":
                StopAll();
                break;
            case "MuteBGM" or "UnMuteBGM":
                isMusicMuted = name == "MuteBGM";
                if (music.Exists())
                    music.IsMuted = isMusicMuted;
                break;
            case "MuteOther" or "UnMuteOther":
                areEffectsMuted = name == "MuteOther";
                break;
            default:
                if (name.StartsWith("BGM_", StringComparison.Ordinal))
                    PlayTune(name);
                else if (!areEffectsMuted && Load(name) is { } clip)
                    Play(clip);
                break;
        }
    }

    static void PlayTune(string name)
    {
        if (name == tune && music.Exists() && music.IsPlaying || Load(name) is not { } clip)
            return;
        tune = name;
        if (!music.Exists())
            music = NewSource("Music");
        music.Stop();
        (music.Clip, music.Loops, music.IsMuted, music.Volume) = (clip, true, isMusicMuted, MusicVolume);
        music.Play();
    }

    static void Play(SoundClip clip)
    {
        var free = effects.Find(static source => source.Exists() && !source.IsPlaying);
        if (free == null)
            effects.Add(free = NewSource("Effect"));
        free.Clip = clip;
        free.Play();
    }

    static void StopAll()
    {
        tune = "";
        if (music.Exists())
            music.Stop();
        foreach (var source in effects)
            if (source.Exists())
                source.Stop();
    }

    static SoundClip? Load(string name) => Assets.AddressableHelper.ContainsAsset($"Audio/{name}.wav") ? ResourceUtil.LoadAsset<SoundClip>($"Audio/{name}.wav") : null;

    static SoundSource NewSource(string name)
    {
        var thing = new StageObject(name);
        thing.KeepAcrossPages();
        return thing.Add<SoundSource>();
    }
}
