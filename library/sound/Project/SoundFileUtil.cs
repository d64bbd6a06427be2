namespace Casolet.Sound;

/// <summary>Where the assets of the sound project lie, below its root.</summary>
public static partial class SoundFileUtil
{
    public const string assetSuffix = ".asset";
    public const string DefaultMixerMasterName = "Master";
    public const string SoundEventName = nameof(SoundEvent);
    public const string AudioMixerName = "AudioMixer";

    static string Root => SoundGlobalSetting.Instance?.RootPath ?? "";

    public static string VTSoundResourecesPath => GetContainerFolder() + nameof(VTSoundResources) + assetSuffix;

    public static string TreeAssetPath => GetContainerFolder() + nameof(TreeAsset) + assetSuffix;

    public static string EventListAssetPath => GetContainerFolder() + nameof(EventListAsset) + assetSuffix;

    public static string MixerListAssetPath => GetContainerFolder() + nameof(MixerListAsset) + assetSuffix;

    public static string SoundMixerPath => GetAudioMixerFolder() + "SoundMixer.mixer";

    /// <summary>The recordings lie at the root.</summary>
    public static string GetAudioClipFolder() => Root;

    public static string GetAudioMixerFolder() => Root + "VTSound/AudioMixers/";

    public static string GetContainerFolder() => Root + "VTSound/Containers/";

    public static string GetEventFolder() => Root + "VTSound/Events/";

    /// <summary>Empty, and told, while nobody has said where the project lies.</summary>
    internal static string GetAssetPath(string folder, string name)
    {
        if (Root.Length > 0)
            return $"{Root}VTSound/{folder}/{name}{assetSuffix}";
        SoundLog.LogError("没有获取到音效模块有效根路径", LogTag.SystemLog);
        return "";
    }
}
