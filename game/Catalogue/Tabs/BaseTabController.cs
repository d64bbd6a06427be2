using Casolet.Tabs;

namespace Casolet.Catalogue;

/// <summary>The row of tab buttons, which can be scrolled.</summary>
public class BaseTabController : BaseStagehandBehaviourController
{
    public Blueprint? tabBlueprints;
    public StageObject? tabTransform;
    public ScrollView? scrollRect;

    readonly List<BaseFirstTabPartItemController> itemsControllers = [];

    /// <summary>
    /// Recreates the tab buttons and selects the tab with the id <paramref name="specifyTabId"/>, or the first one if there is no such tab.
    /// </summary>
    /// <returns>Index of the selected tab.</returns>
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
        if (chosen < itemsControllers.Count)
            itemsControllers[chosen].SetClickState();
        return chosen;
    }

    /// <summary>Returns a scroll position, from 0 to 1, at which the button with this index is approximately at the left edge.</summary>
    public float MoveValue(int firstShow)
    {
        var shown = itemsControllers.Count(static button => button.Object.IsActive);
        return shown == 0 ? 0 : (float)firstShow / shown;
    }
}
