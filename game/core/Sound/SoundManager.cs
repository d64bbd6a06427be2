using Casolet.Engine;

namespace Casolet.Core;

/// <summary>Plays what sound events ask for: the recording of the same name. One tune plays at a time.</summary>
public static class SoundManager
{
    const float MusicVolume = .7f;
    const string SwitchedOn = "_UnMute";
    const string SwitchedOff = "_Mute";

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
                foreach (var source in effects.Where(static source => source.Exists() && source.Loops))
                    source.IsMuted = areEffectsMuted;
                break;
            default:
                if (name.StartsWith("BGM_", StringComparison.Ordinal))
                    PlayTune(name);
                else if (name.EndsWith(SwitchedOn, StringComparison.Ordinal))
                    PlayInstrument(name[..^SwitchedOn.Length]);
                else if (name.EndsWith(SwitchedOff, StringComparison.Ordinal))
                    StopInstrument(name[..^SwitchedOff.Length]);
                else if (!areEffectsMuted && !IsInstrument(name) && Load(name) is { } clip)
                    Play(clip, loops: false);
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

    // Pages announce all instruments; one hears those that are switched on, again and again.
    static bool IsInstrument(string name) => Enum.TryParse<SoundName>(name + SwitchedOn, out _);

    static void PlayInstrument(string name)
    {
        if (Sounding(name) == null && Load(name) is { } clip)
            Play(clip, loops: true);
    }

    static void StopInstrument(string name) => Sounding(name)?.Stop();

    static SoundSource? Sounding(string name) => effects.Find(source => source.Exists() && source.IsPlaying && source.Loops && source.Clip == Load(name));

    static void Play(SoundClip clip, bool loops)
    {
        var free = effects.Find(static source => source.Exists() && !source.IsPlaying);
        if (free == null)
            effects.Add(free = NewSource("Effect"));
        (free.Clip, free.Loops, free.IsMuted) = (clip, loops, areEffectsMuted);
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
