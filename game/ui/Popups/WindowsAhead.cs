using System.Collections;
using System.Diagnostics;
using Casolet.Engine;
using Casolet.State;
using Casolet.Widgets;

namespace Casolet.Ui;

/// <summary>
/// Reads what the page's windows need while nobody waits for it, a little in each frame, and keeps it from then on: so each of them opens
/// the first time as quickly as ever after.
/// </summary>
public sealed class WindowsAhead : BaseStagehandBehaviourController
{
    const double MillisecondsAFrame = 4;

    static readonly HashSet<Asset> kept = [];

    // What a page leaves here, the next one does.
    static readonly Queue<Action> waiting = [];

    /// <summary>Their templates, with all that these name, and atlases of what they show besides.</summary>
    public List<string> paths = [];

    // First come the page's own pictures.
    protected override IEnumerator? Start()
    {
        yield return Wait.Until(() => !this.GetSystem<GameSystem>().IsLoading);
        paths.ForEach(Read);
        while (waiting.Count > 0)
        {
            var began = Stopwatch.GetTimestamp();
            // What must wait for something comes again in a later frame.
            for (var left = waiting.Count; left > 0 && Stopwatch.GetElapsedTime(began).TotalMilliseconds < MillisecondsAFrame; left--)
                waiting.Dequeue()();
            yield return null;
        }
    }

    void Read(string path) =>
        Later(() => Keep(path.EndsWith(".blueprint", StringComparison.Ordinal) ? ResourceUtil.LoadAsset<Blueprint>(path) : KilnEngineStageObjectExtension.FindAtlas(path)));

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

    static void Later(Action read) => waiting.Enqueue(read);
}
