namespace Casolet.Sound;

/// <summary>Where the assets of the sound project lie, below its root.</summary>
public static partial class SoundFileUtil
{
    public const string assetSuffix = ".asset";
    public const string DefaultMixerMasterName = "Master";

    static string Root => SoundGlobalSetting.Instance?.RootPath ?? "";

    public static string VTSoundResourecesPath => GetContainerFolder() + nameof(VTSoundResources) + assetSuffix;

    public static string SoundMixerPath => GetAudioMixerFolder() + "SoundMixer.mixer";

    public static string GetAudioMixerFolder() => Root + "VTSound/AudioMixers/";

    public static string GetContainerFolder() => Root + "VTSound/Containers/";

    public static string GetEventFolder() => Root + "VTSound/Events/";
}
