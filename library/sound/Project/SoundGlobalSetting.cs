namespace Casolet.Sound;

/// <summary>Settings of the sound library, such as the sound project's folder. Loaded from the built-in resource of the same name.</summary>
public sealed class SoundGlobalSetting : DataAsset
{
    static SoundGlobalSetting? mInstance;

    /// <summary>Whether the sound library writes to the log.</summary>
    public bool audioLog;
    public float timeToBGM = 15;

    /// <summary>Root folder of the sound project; ends with a slash.</summary>
    public string rootPath = "";
    public string soundUpmPath = "";

    public static SoundGlobalSetting? Instance
    {
        get => mInstance.Exists() ? mInstance : mInstance = Resources.Load<SoundGlobalSetting>(nameof(SoundGlobalSetting));
        internal set => mInstance = value;
    }

    public string RootPath => rootPath;

    public void DefaultInit(string path) => rootPath = path;

    public void VerifyPath(string path) => rootPath = path;
}
