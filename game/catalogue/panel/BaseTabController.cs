using Casolet.Engine;
using Casolet.Tabs;

namespace Casolet.Catalogue;

/// <summary>The strip of tabs.</summary>
public class BaseTabController : BaseStagehandBehaviourController
{
    public Blueprint? tabBlueprints;
    public StageObject? tabTransform;
    public ScrollView? scrollRect;

    readonly List<BaseFirstTabPartItemController> itemsControllers = [];

    /// <summary>Makes the buttons anew and marks one as chosen; the first one for a number that there isn't.</summary>
    /// <returns>The place of the chosen one.</returns>
    public virtual int RefreshTabData(List<BaseTabSystemItemInfo> tabs, int specifyTabId)
    {
        foreach (var old in itemsControllers)
            old.Object.DestroyNow();
        itemsControllers.Clear();
        var chosen = 0;
        foreach (var (place, tab) in tabs.Index())
        {
            if (tabTransform == null || tabBlueprints?.Instantiate(tabTransform).Get<BaseFirstTabPartItemController>() is not { } button)
                return chosen;
            button.Object.SetActive(tab.IsUsable);
            button.RefreshItemData(tab, tab.id);
            button.SetScrollRect(scrollRect);
            itemsControllers.Add(button);
            if (button.GetItemInfoAssId() == specifyTabId)
                chosen = place;
        }
        itemsControllers[chosen].SetClickState();
        return chosen;
    }

    /// <summary>How far the strip is scrolled when it begins with a button, from 0 to 1.</summary>
    public float MoveValue(int firstShow)
    {
        var shown = itemsControllers.Count(static button => button.Object.IsActive);
        return shown == 0 ? 0 : (float)firstShow / shown;
    }
}
