using Casolet.State;

namespace Casolet.Ui;

/// <summary>Loads the assets of the page's popups in advance, a few in each frame.</summary>
public sealed class PopupPreloader : BaseStagehandBehaviourController
{
    /// <summary>Paths of the object templates and images to load in advance. Images that a template uses are loaded with it.</summary>
    public List<string> paths = [];

    protected override void Start() => Run(Preload());

    // Loads the popups' assets after the page has opened, so that the page itself isn't delayed.
    IEnumerator Preload()
    {
        yield return Wait.Until(() => !this.GetSystem<GameSystem>().IsLoading);
        var reading = this.GetSystem<PreloadSystem>();
        paths.ForEach(reading.Add);
        while (reading.ContinueLoading())
            yield return null;
    }
}
