using Casolet.Engine;

namespace Casolet.Sound;

/// <summary>Plays a project that no build has packed: its assets are texts in memory, its recordings come from whoever has them.</summary>
public sealed class ProjectPreview : IDisposable
{
    readonly Func<Type, string, Asset?> before = Engine.Assets.Source;
    readonly Dictionary<string, Asset> loaded = [];

    /// <param name="assets">In the notation of data assets, by path.</param>
    /// <param name="recordings">By name.</param>
    /// <param name="root">The folder that recordings and project lie below.</param>
    public ProjectPreview(IReadOnlyDictionary<string, string> assets, IReadOnlyDictionary<string, SoundClip> recordings, string root = "Audio/")
    {
        Engine.Assets.Source = (_, path) =>
        {
            if (recordings.GetValueOrDefault(Path.GetFileNameWithoutExtension(path)) is { } clip && path.EndsWith(".wav", StringComparison.Ordinal))
                return clip;
            if (!loaded.TryGetValue(path, out var asset) && assets.TryGetValue(path, out var text))
                loaded[path] = asset = DataAsset.Parse(path, text);
            return asset;
        };
        SoundGlobalSetting.Instance = new() { rootPath = root };
        SoundManager.ResetVtSoundResources();
        SoundManager.SoundInit();
    }

    public void Dispose()
    {
        Engine.Assets.Source = before;
        SoundGlobalSetting.Instance = null;
        SoundManager.ResetVtSoundResources();
    }
}
