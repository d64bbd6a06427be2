using Casolet.Engine;
using Casolet.Tabs;

namespace Casolet.Catalogue;

/// <summary>The strip of tabs.</summary>
public class BaseTabController : BaseStagehandBehaviourController
{
    const double SlideTime = .25;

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
        if (chosen < itemsControllers.Count)
            itemsControllers[chosen].SetClickState();
        return chosen;
    }

    /// <summary>Slides the strip until a tab is seen whole, with its neighbours.</summary>
    public void Reveal(int tabId, bool atOnce = false)
    {
        if (scrollRect?.Content is not { } strip || itemsControllers.Find(button => button.GetItemInfoAssId() == tabId)?.Object is not { } button)
            return;
        var (view, hidden) = (scrollRect.Object.Size.X, strip.Size.X - scrollRect.Object.Size.X);
        if (hidden <= 0)
            return;
        var middle = strip.ToLocal(button.Position).X - strip.Rect.X;
        var reach = button.Size.X * 1.5f;
        var now = scrollRect.NormalizedPosition.X * hidden;
        var there = Math.Clamp(Math.Clamp(now, middle + reach - view, middle - reach), 0, hidden) / hidden;
        Motions.KillOf(strip);
        if (atOnce)
            ScrollTo(there);
        else
            Tween.To(() => scrollRect.NormalizedPosition.X, ScrollTo, there, SlideTime).With(Ease.OutCubic).Of(strip);
    }

    // A finger on the strip knows better.
    void ScrollTo(float share)
    {
        if (!scrollRect!.IsDragging)
            scrollRect.NormalizedPosition = scrollRect.NormalizedPosition with { X = share };
    }

    /// <summary>How far the strip is scrolled when it begins with a button, from 0 to 1.</summary>
    public float MoveValue(int firstShow)
    {
        var shown = itemsControllers.Count(static button => button.Object.IsActive);
        return shown == 0 ? 0 : (float)firstShow / shown;
    }
}
