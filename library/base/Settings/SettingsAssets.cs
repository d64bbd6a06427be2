namespace Casolet.Base;

/// <summary>Settings that are loaded from a resource file with the same name as the class.</summary>
public abstract class RuntimeScriptableSingleton<T> : DataAsset where T : RuntimeScriptableSingleton<T>, new()
{
    static T? _instance;

    public static T Instance => _instance.Exists() ? _instance : LoadOrCreate();

    public static T LoadOrCreate()
    {
        _instance = Resources.Load<T>(typeof(T).Name) ?? new T();
        _instance.Initialize();
        return _instance;
    }

    /// <summary>Creates the folder for the settings file, but doesn't write the file.</summary>
    public static void Save(string filePath)
    {
        if (!_instance.Exists())
            _instance = new T();
        if (Path.GetDirectoryName(filePath) is { Length: > 0 } folder)
            Directory.CreateDirectory(folder);
    }

    /// <summary>Called after the settings were loaded or created.</summary>
    public virtual void Initialize() { }
}

/// <summary>
/// Base class for settings with a single instance. It is loaded from the built-in resources, or created if it is missing there.
/// <see cref="OnCreatedRuntime"/> is called on every access to <see cref="Instance"/>, not only on the first one.
/// </summary>
public abstract class BaseSettingAsset<T> : DataAsset where T : BaseSettingAsset<T>, new()
{
    static T? _instance;

    public static T Instance
    {
        get
        {
            if (!_instance.Exists())
                _instance = Resources.Load<T>(typeof(T).Name) ?? new T();
            _instance.OnCreatedRuntime();
            return _instance;
        }
        set => _instance = value;
    }

    public virtual void OnCreatedRuntime() { }
}

/// <summary>Loads a settings asset from the built-in resources. Subclasses specify the name of the asset.</summary>
public abstract class IScriptableObjectReader<TReader, TAsset>
    where TReader : IScriptableObjectReader<TReader, TAsset>, new()
    where TAsset : DataAsset
{
    static readonly TReader s_reader = new();
    static TAsset? s_asset;

    public abstract string ScriptableObjectAssetNameInResources { get; }

    /// <summary>Name of an optional settings asset. If it exists, it is loaded instead of the normal one.</summary>
    public abstract string SubGameScriptableObjectAssetNameInResources { get; }

    public static TAsset? ScriptableObject
    {
        get
        {
            s_asset ??= Resources.Load<TAsset>(s_reader.SubGameScriptableObjectAssetNameInResources)
                ?? Resources.Load<TAsset>(s_reader.ScriptableObjectAssetNameInResources);
            if (s_asset == null)
                Log.Error($"Resources 资源目录中无法找到 配置文件 -> {s_reader.ScriptableObjectAssetNameInResources}");
            return s_asset;
        }
    }

    /// <summary>Overwrites settings with the values from "settingasset.json" in the streaming assets.</summary>
    public static void ResetToStreamingAssetJson()
    {
        if (s_asset != null && FileHelper.ReadStreamingAssetsFileAllText("settingasset.json") is { Length: > 0 } json)
            JsonPopulator.Apply(json, s_asset);
    }
}

public sealed class SettingReader : IScriptableObjectReader<SettingReader, SettingAsset>
{
    public override string ScriptableObjectAssetNameInResources => "SettingAsset";
    public override string SubGameScriptableObjectAssetNameInResources => "SubGameSettingAsset";
}
