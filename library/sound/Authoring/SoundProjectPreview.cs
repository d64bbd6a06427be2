namespace Casolet.Sound;

/// <summary>Replaces the game's sounds with new ones for a preview. Dispose restores the game's sounds.</summary>
public sealed class SoundProjectPreview : IDisposable
{
    readonly Func<Type, string, Asset?> before = Engine.Assets.Source;
    readonly Dictionary<string, Asset> loaded = [];

    /// <param name="assets">The text of each data asset, by its path.</param>
    /// <param name="recordings">The audio clips, by file name without extension.</param>
    public SoundProjectPreview(IReadOnlyDictionary<string, string> assets, IReadOnlyDictionary<string, SoundClip> recordings)
    {
        Engine.Assets.Source = (_, path) =>
        {
            if (recordings.GetValueOrDefault(Path.GetFileNameWithoutExtension(path)) is { } clip && path.EndsWith(".wav", StringComparison.Ordinal))
                return clip;
            if (!loaded.TryGetValue(path, out var asset) && assets.TryGetValue(path, out var text))
                loaded[path] = asset = DataAsset.Parse(path, text);
            return asset;
        };
        SoundGlobalSetting.Instance = new() { rootPath = "Audio/" };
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
