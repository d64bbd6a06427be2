using Casolet.Widgets;

namespace Casolet.Store;

/// <summary>Store button whose icon advertises packs of furniture or clothes, one after another.</summary>
/// <param name="maxStaticPacks">The icon doesn't change if there are only this many packs, or fewer.</param>
public abstract class PackIconController(int maxStaticPacks) : BaseStagehandBehaviourController
{
    readonly Wait switchWait = Wait.Seconds(2);

    public DynamicTextureHolder? dynamicTextureHolder;

    Dictionary<int, string> mainSceneIconPathData = [];
    Routine? switchStepwork;

    /// <summary>IDs of the furniture or clothing packs that the store button's icon will show next.</summary>
    protected List<int> packIds { get; } = [];

    protected int currentPackId { get; private set; }

    // While the store button is visible, its icon changes every few seconds.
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
