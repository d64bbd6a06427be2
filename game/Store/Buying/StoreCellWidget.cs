using Casolet.Catalogue;

namespace Casolet.Store;

/// <summary>Base of the buttons and icons in the store's list cells. A drag that starts on one of them scrolls the list.</summary>
public abstract class StoreCellWidget : BaseStagehandBehaviourController
{
    public DragScrollRect? dragScrollRect;

    /// <summary>
    /// Makes drags on this object scroll the open list. Call this each time the object is shown, because its previous list may have been destroyed.
    /// </summary>
    protected void ForwardDragsToList()
    {
        if (dragScrollRect.Exists() && !dragScrollRect.scrollRect.Exists())
            dragScrollRect.SetScrollRect(this.SendQuery(new DressUpGetScrollRectQuery()));
    }
}

/// <summary>A label that says that the player owns the pack.</summary>
public sealed class PurchasedController : BaseStagehandBehaviourController;
