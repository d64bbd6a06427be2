using Casolet.Catalogue;
using Casolet.Engine;

namespace Casolet.Store;

/// <summary>Something in a cell of the store that can be pressed. A drag that begins on it scrolls the list.</summary>
public abstract class PackWidget : BaseStagehandBehaviourController
{
    public DragScrollRect? dragScrollRect;

    ScrollView? scrollRect;

    /// <summary>Pools keep it longer than a list lives.</summary>
    protected void FollowList()
    {
        if (scrollRect.Exists() || !dragScrollRect.Exists())
            return;
        scrollRect = this.SendQuery(new DressUpGetScrollRectQuery());
        dragScrollRect.SetScrollRect(scrollRect);
    }
}

/// <summary>Says that the pack is the player's.</summary>
public sealed class PurchasedController : BaseStagehandBehaviourController;
