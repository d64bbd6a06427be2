namespace Casolet.Sound;

/// <summary>Paths of the sound project's assets, all below its root folder.</summary>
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

    /// <summary>The audio clips are in the root folder itself.</summary>
    public static string GetAudioClipFolder() => Root;

    public static string GetAudioMixerFolder() => Root + "VTSound/AudioMixers/";

    public static string GetContainerFolder() => Root + "VTSound/Containers/";

    public static string GetEventFolder() => Root + "VTSound/Events/";

    /// <summary>Returns the mixer group with this name. Only loads it if <paramref name="known"/> is another one.</summary>
    internal static MixerGroup? GetMixerGroup(string name, MixerGroup? known) =>
        known.Exists() && known.Name == name ? known : SoundManager.GetAssetBundleSubAssetByPathAndName<MixerGroup>(SoundMixerPath, name);

    /// <summary>Returns the path of an asset. If no root folder is set, logs an error and returns an empty string.</summary>
    internal static string GetAssetPath(string folder, string name)
    {
        if (Root.Length > 0)
            return $"{Root}VTSound/{folder}/{name}{assetSuffix}";
        SoundLog.LogError("没有获取到音效模块有效根路径", LogTag.SystemLog);
        return "";
    }
}
