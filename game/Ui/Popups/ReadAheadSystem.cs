using System.Diagnostics;
using Casolet.Engine;
using Casolet.Widgets;

namespace Casolet.Ui;

/// <summary>
/// Templates and pictures that were read before somebody asked for them, and are kept from then on: so each window opens the first time as
/// quickly as ever after. What one page leaves, the next one does.
/// </summary>
public sealed class ReadAheadSystem : AbstractSystem
{
    const double MillisecondsAFrame = 4;

    readonly HashSet<Asset> kept = [];
    readonly Queue<Action> waiting = [];

    public void Add(string path) => Later(() => Keep(path.EndsWith(".blueprint", StringComparison.Ordinal)
        ? ResourceUtil.LoadAsset<Blueprint>(path)
        : KilnEngineStageObjectExtension.FindAtlas(path)));

    /// <summary>Reads for a part of a frame.</summary>
    /// <returns>False once nothing is left.</returns>
    public bool GoOn()
    {
        var began = Stopwatch.GetTimestamp();
        // What must wait for something comes again in a later frame.
        for (var left = waiting.Count; left > 0 && Stopwatch.GetElapsedTime(began).TotalMilliseconds < MillisecondsAFrame; left--)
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
                Later(() => Try(template));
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

    // The first copy takes longer than all others, and so do the first words with a letter.
    void Try(Blueprint template)
    {
        var copy = template.Instantiate(active: false);
        foreach (var words in copy.GetAllBelow<LocaleController>().Select(static text => text.LocaleKey).Where(static key => key.Length > 0))
            Later(() => Write(this.GetSystem<LocaleSystem>().GetLocaleContent(words)));
        copy.DestroyNow();
        foreach (var named in template.Assets)
            Keep(named);
    }

    static void Write(string words) => new TextLayout().Build(words, new(FontChain.Default, 10, TextAlignment.Center), new(1000), default, null);

    void Upload(Texture picture)
    {
        if (picture.Exists() && !picture.TryUpload())
            Later(() => Upload(picture));
    }

    void Later(Action read) => waiting.Enqueue(read);
}
