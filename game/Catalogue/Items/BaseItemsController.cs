using Casolet.Tabs;

namespace Casolet.Catalogue;

/// <summary>A grid with one cell for each item. For long lists, use <see cref="TabScrollAdaptor"/>, which reuses its cells.</summary>
public class BaseItemsController : BaseStagehandBehaviourController
{
    public Blueprint? itemBlueprints;
    public StageObject? itemTransform;
    public StageObject? content;
    public GridLayout? gridLayoutGroup;
    public ScrollView? itemScrollRect;
    public StageObject? viewPoint;
    public StageObject? leftDownPos;

    readonly List<BaseItemController> itemsControllers = [];
    int belongTabType;

    protected override void Enabled() => this.RegisterEvent<StopItemDrag>(_ => StopDrag()).DisposeWhenDisabled(this);

    public int GetCurrentTabType() => belongTabType;

    public void RefreshItemsData(int tabType, List<BaseTabSystemItemInfo> things)
    {
        belongTabType = tabType;
        if (things.Count == 0)
            return;
        CreateMissingItems(things.Count - itemsControllers.Count);
        foreach (var (place, cell) in itemsControllers.Index())
            cell.Object.SetActive(place < things.Count);
        if (content != null && gridLayoutGroup != null)
            content.Size = content.Size with { Y = GetContentHeight(things.Count, content.Size.X, gridLayoutGroup) };
        UpdateViewportHeight();
    }

    public void CreateMissingItems(int count)
    {
        for (var i = 0; i < count && itemBlueprints != null; i++)
        {
            var made = itemBlueprints.Instantiate(itemTransform);
            if (made.Get<BaseItemController>() is not { } cell)
            {
                this.LogError("Blueprint缺少BaseTabItemController组件");
                made.Destroy();
                continue;
            }
            itemsControllers.Add(cell);
            cell.SetScrollRect(itemScrollRect);
        }
    }

    /// <summary>Replaces an item's data, but doesn't update its image.</summary>
    public void RefreshItemLittleImage(BaseTabSystemItemInfo thing) =>
        itemsControllers.Find(cell => cell.GetItemInfoAssId() == thing.id)?.SetInfoData(thing);

    /// <summary>Adjusts the height of the visible area, so that it ends at the marker <see cref="leftDownPos"/>.</summary>
    public void UpdateViewportHeight()
    {
        if (viewPoint == null || leftDownPos == null || viewPoint.GetInParents<Canvas>()?.Object is not { } canvas)
            return;
        var top = ViewRectBottomLineAtScreenBottomController.GetTopEdge(viewPoint, canvas);
        viewPoint.Size = viewPoint.Size with { Y = top - canvas.ToLocal(leftDownPos.Position).Y };
    }

    // Returns the height of a grid with this number of cells. The cells must be square.
    internal static float GetContentHeight(int count, float width, GridLayout grid)
    {
        var (cell, gap) = (grid.CellSize.Y, grid.Spacing);
        var columns = Math.Max(1, (int)((width + gap.X) / (cell + gap.X)));
        var rows = (count + columns - 1) / columns;
        return cell * rows + gap.Y * (rows - 1) + grid.Padding.W;
    }

    void StopDrag() => itemScrollRect?.OnEndDrag(new PointerEvent { PointerId = -1, Position = Vector2.Zero });
}
