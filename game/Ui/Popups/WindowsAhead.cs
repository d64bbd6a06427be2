using System.Collections;
using Casolet.Engine;
using Casolet.State;

namespace Casolet.Ui;

/// <summary>Lets what the page's windows need be read while nobody waits for it, a little in each frame.</summary>
public sealed class WindowsAhead : BaseStagehandBehaviourController
{
    /// <summary>Their templates, with all that these name, and atlases of what they show besides.</summary>
    public List<string> paths = [];

    // First come the page's own pictures.
    protected override IEnumerator? Start()
    {
        yield return Wait.Until(() => !this.GetSystem<GameSystem>().IsLoading);
        var reading = this.GetSystem<ReadAheadSystem>();
        paths.ForEach(reading.Add);
        while (reading.GoOn())
            yield return null;
    }
}
