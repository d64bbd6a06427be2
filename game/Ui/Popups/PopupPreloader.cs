using System.Collections;
using Casolet.Engine;
using Casolet.State;

namespace Casolet.Ui;

/// <summary>Loads the assets of the page's popups in advance, a few in each frame.</summary>
public sealed class PopupPreloader : BaseStagehandBehaviourController
{
    /// <summary>
    /// Paths of the popups' templates, which are loaded with all assets that they reference, and of other atlases that the popups show.
    /// </summary>
    public List<string> paths = [];

    // Wait until the page itself has finished loading.
    protected override IEnumerator? Start()
    {
        yield return Wait.Until(() => !this.GetSystem<GameSystem>().IsLoading);
        var reading = this.GetSystem<PreloadSystem>();
        paths.ForEach(reading.Add);
        while (reading.ContinueLoading())
            yield return null;
    }
}
