namespace Casolet.Rooms;

/// <summary>Positions the buttons that rotate and delete the selected item. What the buttons do is implemented in their own components.</summary>
public sealed class ItemButtons : BaseStagehandBehaviourController
{
    /// <summary>Name of the UI object that limits how high the item's buttons can be. Some pages don't have this object.</summary>
    const string UpperLimitObjectName = "ItemButtonsCeiling";

    /// <summary>Radius of a button, in world units.</summary>
    const float Radius = .45f;

    public StageObject deleteBtn = null!;
    public StageObject rotateBtn = null!;

    StageObject? ceiling;

    public BasePutItemController Item { get; private set; } = null!;

    public static ItemButtons Make(BasePutItemController item)
    {
        var buttons = ResourceUtil.InstantiateDump("Blueprints/Casolet/ItemButtons.blueprint", item.Object)!.Get<ItemButtons>()!;
        buttons.Item = item;
        return buttons;
    }

    public void Show(bool canDelete, bool canRotate)
    {
        Object.SetActive(true);
        deleteBtn.SetActive(canDelete);
        rotateBtn.SetActive(canRotate);
    }

    /// <param name="singlePosition">Position if only one of the buttons is visible.</param>
    public void Place(Vector2 deletePosition, Vector2 rotatePosition, Vector2 singlePosition)
    {
        var (left, right) = deleteBtn.IsActive && rotateBtn.IsActive ? (deletePosition, rotatePosition) : (singlePosition, singlePosition);
        var aside = ceiling.Exists() ? GetShiftIntoWindow(left.X, right.X) : 0;
        deleteBtn.Position = Within(left with { X = left.X + aside });
        rotateBtn.Position = Within(right with { X = right.X + aside });
    }

    /// <summary>
    /// Moves both buttons so that the rotate button is at the given position. If the rotate button moved away after a tap, the next tap could hit the
    /// delete button.
    /// </summary>
    public void KeepRotateButtonAt(Vector3 position)
    {
        deleteBtn.Position = position with { X = position.X - (rotateBtn.Position.X - deleteBtn.Position.X) };
        rotateBtn.Position = position;
    }

    Vector3 Within(Vector2 position)
    {
        if (!ceiling.Exists())
            return new(position, 0);
        var area = ceiling.Rect;
        var reachesPast = position.X + Radius > UiToWorld(ceiling, new(area.X, area.Top)).X;
        var highest = UiToWorld(ceiling, new(area.X, reachesPast ? area.Y : area.Top)).Y - Radius;
        return new(position.X, Math.Min(position.Y, highest), 0);
    }

    // Returns how far the selected item's buttons must move to stay inside the window. If the item itself leaves the window, the buttons do, too.
    float GetShiftIntoWindow(float left, float right)
    {
        var (from, to) = (Camera.Main!.ScreenToWorld(Vector2.Zero).X + Radius, Camera.Main.ScreenToWorld(GameScreen.Size).X - Radius);
        return left < from ? Math.Min(from - left, 2 * Radius) : Math.Max(Math.Min(to - right, 0), -2 * Radius);
    }

    protected override void Created() => ceiling = Pages.Find(UpperLimitObjectName);

    protected override void Enabled()
    {
        this.RegisterEvent<CameraMovingEvent>(_ => Item.RefreshFunBtnPos()).DisposeWhenDisabled(this);
        this.RegisterEvent<CameraZoomingEvent>(_ => Item.RefreshFunBtnPos()).DisposeWhenDisabled(this);
    }

    static Vector3 UiToWorld(StageObject part, Vector2 localPosition) =>
        Camera.Main!.ScreenToWorld(part.GetInParents<Canvas>()!.WorldCamera!.WorldToScreen(part.ToWorld(new(localPosition, 0))));
}
