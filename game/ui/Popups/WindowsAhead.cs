using System.Collections;
using Casolet.Engine;
using Casolet.State;
using Casolet.Widgets;

namespace Casolet.Ui;

/// <summary>
/// Reads what the page's windows need while nobody waits for it, one thing a frame, and keeps it from then on: so each of them opens the
/// first time as quickly as ever after.
/// </summary>
public sealed class WindowsAhead : BaseStagehandBehaviourController
{
    static readonly HashSet<Asset> kept = [];

    /// <summary>Their templates, with all that these name, and what they show besides. Without an ending it is an atlas.</summary>
    public List<string> paths = [];

    // First come the page's own pictures.
    protected override IEnumerator? Start()
    {
        yield return Wait.Until(() => !this.GetSystem<GameSystem>().IsLoading);
        paths.ForEach(Read);
    }

    void Read(string path) => Later(() => Keep(Engine.Assets.Load<Asset>(Path.HasExtension(path) ? path : path + ".dyn")));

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

    // The first copy takes longer than all others.
    void Try(Blueprint template)
    {
        template.Instantiate(Object, active: false).DestroyNow();
        foreach (var named in template.Assets)
            Keep(named);
    }

    void Upload(Texture picture)
    {
        if (picture.Exists() && !picture.TryUpload())
            Later(() => Upload(picture));
    }

    void Later(Action read) => LazyLoadingManager.Instance.RegisterRequest(() =>
    {
        if (this.Exists())
            read();
    });
}
