using System.Collections;
using Casolet.Engine;
using Casolet.Widgets;

namespace Casolet.Store;

/// <summary>
/// Button that opens the store. Its icon shows the packs that the player doesn't own yet, one after another in random order. Tapping it
/// opens the store at the pack that is shown.
/// </summary>
/// <param name="maxStaticPacks">With this number of packs or fewer, the icon stops changing.</param>
public abstract class PackIconController(int maxStaticPacks) : BaseStagehandBehaviourController
{
    readonly Wait switchWait = Wait.Seconds(2);

    public DynamicTextureHolder? dynamicTextureHolder;

    Dictionary<int, string> mainSceneIconPathData = [];
    Routine? switchStepwork;

    /// <summary>IDs of the packs that the icon hasn't shown yet. Refilled after all packs were shown.</summary>
    protected List<int> packIds { get; } = [];

    protected int currentPackId { get; private set; }

    // The icon doesn't change while the button is hidden. Start changing it again when the button reappears.
    protected override void Enabled()
    {
        if (mainSceneIconPathData.Count > 0)
            switchStepwork = Run(Switch());
    }

    protected override void Disabled() => StopIconSwitch();

    public void StopIconSwitch() => switchStepwork?.Stop();

    /// <summary>Makes the button show the icons of the given packs, one after another. Hides the button if there are no packs.</summary>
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
        while (mainSceneIconPathData.Count > maxStaticPacks || !mainSceneIconPathData.ContainsKey(currentPackId));
    }
}
