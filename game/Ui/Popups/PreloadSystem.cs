using System.Diagnostics;
using Casolet.Widgets;

namespace Casolet.Ui;

/// <summary>
/// Loads blueprints and textures in advance and keeps them in memory, so that popups open without a delay even the first time. If a page closes
/// before everything is loaded, loading continues on the next page.
/// </summary>
public sealed class PreloadSystem : AbstractSystem
{
    const double MaxMillisecondsPerFrame = 4;

    readonly HashSet<Asset> kept = [];
    readonly Queue<Action> waiting = [];

    public void Add(string path) => Later(() => Keep(path.EndsWith(".blueprint", StringComparison.Ordinal)
        ? ResourceUtil.LoadAsset<Blueprint>(path)
        : KilnEngineStageObjectExtension.GetDynamicTexture(path)));

    /// <summary>Loads assets for a few milliseconds. Call this once per frame.</summary>
    /// <returns>Whether there is anything left to load.</returns>
    public bool ContinueLoading()
    {
        var began = Stopwatch.GetTimestamp();
        // Try each action at most once per frame, because an action that has to wait adds itself to the queue again.
        for (var left = waiting.Count; left > 0 && Stopwatch.GetElapsedTime(began).TotalMilliseconds < MaxMillisecondsPerFrame; left--)
            waiting.Dequeue()();
        return waiting.Count > 0;
    }

    void Keep(Asset? asset)
    {
        if (asset == null || !kept.Add(asset))
            return;
        switch (asset)
        {
            case Blueprint template:
                Later(() => InstantiateOnce(template));
                break;
            case DynamicTexture atlas:
                Keep(atlas.texture);
                break;
            case Sprite sprite:
                Keep(sprite.Texture);
                break;
            case Texture picture:
                Later(() => Upload(picture));
                break;
        }
    }

    // Creates and destroys one instance of a blueprint, and lays out its texts, because both take much longer the first time.
    void InstantiateOnce(Blueprint template)
    {
        var copy = template.Instantiate(active: false);
        foreach (var words in copy.GetAllInChildren<LocaleController>().Select(static text => text.LocaleKey).Where(static key => key.Length > 0))
            Later(() => Write(this.GetSystem<LocaleSystem>().GetLocaleContent(words)));
        copy.DestroyNow();
        foreach (var named in template.Assets)
            Keep(named);
    }

    static void Write(string text) => new TextLayout().Build(text, new(FontChain.Default, 10, TextAlignment.Center), new(1000), default, null);

    void Upload(Texture texture)
    {
        if (texture.Exists() && !texture.TryUpload())
            Later(() => Upload(texture));
    }

    void Later(Action action) => waiting.Enqueue(action);
}
