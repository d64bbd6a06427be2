/*
 * Shows store packs on a button in random order. Each enabling and each MainSceneIconRefresh
 * fetches the pack pictures anew, refills the list of packs left to draw and, if there are packs,
 * shows one at once; the Switch routine, where it runs, goes on drawing every two seconds.
 * currentIconIndex remembers the last draw, and a click opens the store popup with it.
 */
using System.Collections;
using Casolet.Engine;
using Casolet.Widgets;

namespace Casolet.Store;

/// <summary>The picture on the store's button at home: one pack after another that can still be had. The store opens at the one that is shown.</summary>
public sealed class MainSceneIconController : BaseStagehandBehaviourController
{
    readonly Wait switchWait = Wait.Seconds(2);
    /// <summary>
    /// Packs still to come in this round; a drawn one is gone until the next refill.
    /// </summary>
    readonly List<int> canRandomPakcId = [];

    public DynamicTextureHolder? dynamicTextureHolder;

    Dictionary<int, string> mainSceneIconPathData = [];
    Routine? switchStepwork;
    int currentIconIndex;

    protected override void Enabled()
    {
        this.RegisterEvent<MainSceneIconRefresh>(RefreshMainSceneIconPathData).EndWhenDisabled(this);
        this.RegisterEvent<ClickMainSceneIcon>(OnClickHandler).EndWhenDisabled(this);
        RefreshMainSceneIconPathData(default);
    }

    protected override void Disabled() => StopIconSwitch();

    public void RefreshMainSceneIconPathData(MainSceneIconRefresh changed)
    {
        GetData();
        StartIconImageChange();
    }

    public void GetData()
    {
        mainSceneIconPathData = this.SendQuery(new GetMainSceneIconDataQuery());
        canRandomPakcId.Clear();
        canRandomPakcId.AddRange(mainSceneIconPathData.Keys);
    }

    public void StartIconImageChange()
    {
        // Without this, an earlier Switch would go on drawing from the same list.
        StopIconSwitch();
        // TakeAny can't draw from an empty list, so the button is hidden instead.
        if (canRandomPakcId.Count == 0)
        {
            Object.SetActive(false);
            return;
        }
        ShowAnother();
        if (canRandomPakcId.Count > 1)
            switchStepwork = Run(Switch());
    }

    public void StopIconSwitch() => switchStepwork?.Stop();

    public void OnClickHandler(ClickMainSceneIcon click) =>
        PopUpStyleStorePacksController.Open(() => new(this.SendQuery(new PackIsDressUpStylePackBoolQuery(currentIconIndex)), currentIconIndex));

    IEnumerator Switch()
    {
        while (true)
        {
            yield return switchWait;
            ShowAnother();
            // Refilled as soon as it is empty, so the next draw has something to take. A pack can
            // come last in one round and first in the next.
            if (canRandomPakcId.Count == 0)
                canRandomPakcId.AddRange(mainSceneIconPathData.Keys);
        }
    }

    void ShowAnother()
    {
        currentIconIndex = canRandomPakcId.TakeAny();
        if (mainSceneIconPathData.TryGetValue(currentIconIndex, out var icon))
            dynamicTextureHolder?.spriteName = icon;
    }
}

static class PackDraws
{
    /// <summary>Takes one out by chance.</summary>
    public static int TakeAny(this List<int> packs)
    {
        // Next excludes its upper bound: three packs give 0, 1 or 2. An empty list gives 0, and
        // reading packs[0] throws.
        var at = Random.Shared.Next(packs.Count);
        var pack = packs[at];
        packs.RemoveAt(at);
        return pack;
    }
}
