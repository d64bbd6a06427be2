using System.Collections;
using Casolet.Engine;
using Casolet.Widgets;

namespace Casolet.Store;

/// <summary>
/// The picture on a way into the store: one pack after another that can still be had, each once before any comes again. The store opens
/// at the one that is shown.
/// </summary>
/// <param name="mostAtRest">With so few packs the first picture stays, but for one that was bought just now.</param>
public abstract class PackIconController(int mostAtRest) : BaseStagehandBehaviourController
{
    readonly Wait switchWait = Wait.Seconds(2);

    public DynamicTextureHolder? dynamicTextureHolder;

    Dictionary<int, string> mainSceneIconPathData = [];
    Routine? switchStepwork;

    /// <summary>Those whose turn is still to come.</summary>
    protected List<int> packIds { get; } = [];

    protected int currentPackId { get; private set; }

    // Hidden for a photo, it goes on when it is shown again.
    protected override void Enabled()
    {
        if (mainSceneIconPathData.Count > 0)
            switchStepwork = Run(Switch());
    }

    protected override void Disabled() => StopIconSwitch();

    public void StopIconSwitch() => switchStepwork?.Stop();

    /// <summary>Without any, the way in is gone.</summary>
    protected void StartIconImageChange(Dictionary<int, string> packs)
    {
        StopIconSwitch();
        mainSceneIconPathData = packs;
        packIds.AddRange(packs.Keys);
        if (packs.Count == 0)
            Object.SetActive(false);
        else
            switchStepwork = Run(Switch());
    }

    IEnumerator Switch()
    {
        do
        {
            var at = Random.Shared.Next(packIds.Count);
            currentPackId = packIds[at];
            packIds.RemoveAt(at);
            if (packIds.Count == 0)
                packIds.AddRange(mainSceneIconPathData.Keys);
            if (mainSceneIconPathData.TryGetValue(currentPackId, out var icon))
                dynamicTextureHolder?.spriteName = icon;
            yield return switchWait;
        }
        while (mainSceneIconPathData.Count > mostAtRest || !mainSceneIconPathData.ContainsKey(currentPackId));
    }
}
