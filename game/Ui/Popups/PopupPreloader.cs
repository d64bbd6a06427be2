using System.Collections;
using Casolet.Engine;
using Casolet.State;

namespace Casolet.Ui;

/// <summary>Loads the assets of the page's popups in advance, a few in each frame.</summary>
public sealed class PopupPreloader : BaseStagehandBehaviourController
{
    /// <summary>Paths of blueprints and atlases. Assets that a blueprint references are loaded with it and don't have to be listed.</summary>
    public List<string> paths = [];

    // Starts when the page itself has finished loading, so that the page isn't delayed.
    protected override IEnumerator? Start()
    {
        yield return Wait.Until(() => !this.GetSystem<GameSystem>().IsLoading);
        var reading = this.GetSystem<PreloadSystem>();
        paths.ForEach(reading.Add);
        while (reading.ContinueLoading())
            yield return null;
    }
}
