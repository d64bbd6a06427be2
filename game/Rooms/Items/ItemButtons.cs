using System.Numerics;
using Casolet.Engine;
using Casolet.Ui;

namespace Casolet.Rooms;

/// <summary>
/// Positions the buttons that rotate and delete the selected item. What the buttons do is implemented in their own components. A drag that starts on
/// a button moves the item.
/// </summary>
public sealed class ItemButtons : BaseStagehandBehaviourController, IPointerDrag
{
    /// <summary>Name of the UI object that limits how high the item's buttons can be. Some pages don't have this object.</summary>
    const string UpperLimitObjectName = "ItemButtonsCeiling";

    /// <summary>Radius of a button in world units before it is scaled, and in pixels of the game screen, whatever the zoom.</summary>
    const float Radius = .45f, RadiusOnScreen = 48;

    /// <summary>Minimum distance between the buttons' centers, relative to their diameter.</summary>
    const float MinSpacing = 1.1f;

    public StageObject deleteBtn = null!;
    public StageObject rotateBtn = null!;

    StageObject? ceiling;
    float scale = 1;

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
        // When the player zooms in to arrange small items, larger buttons would cover the neighbours of the selected item. When the player zooms out,
        // smaller buttons would be hard to hit with a finger.
        scale = RadiusOnScreen / Radius * Camera.Main!.Size / (GameScreen.Height / 2);
        deleteBtn.LocalScale = rotateBtn.LocalScale = new(scale, scale, 1);
        var areBoth = deleteBtn.IsActive && rotateBtn.IsActive;
        var (left, right) = areBoth ? (deletePosition, rotatePosition) : (singlePosition, singlePosition);
        // Move enlarged buttons apart and up, so that they don't overlap and don't hide more of the item.
        var apart = areBoth ? Math.Max(MinSpacing * Radius * scale - (right.X - left.X) / 2, 0) : 0;
        var up = Radius * Math.Max(scale - 1, 0);
        (left, right) = (left + new Vector2(-apart, up), right + new Vector2(apart, up));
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

    // As long as the pointer is on the button, the press can still be a tap.
    float IPointerDrag.DragThreshold => RadiusOnScreen;

    void IPointerDrag.OnBeginDrag(PointerEvent e) => ItemTrigger.OnBeginDrag(e);

    void IPointerDrag.OnDrag(PointerEvent e) => ItemTrigger.OnDrag(e);

    void IPointerDrag.OnEndDrag(PointerEvent e)
    {
        ItemTrigger.OnPointerUp(e);
        ItemTrigger.OnEndDrag(e);
    }

    Collider2dDragTrigger ItemTrigger => Item.polygonCollider2D.Object.GetInParents<Collider2dDragTrigger>()!;

    Vector3 Within(Vector2 position)
    {
        if (!ceiling.Exists())
            return new(position, 0);
        var (area, radius) = (ceiling.Rect, Radius * scale);
        var reachesPast = position.X + radius > UiToWorld(ceiling, new(area.X, area.Top)).X;
        var highest = UiToWorld(ceiling, new(area.X, reachesPast ? area.Y : area.Top)).Y - radius;
        return new(position.X, Math.Min(position.Y, highest), 0);
    }

    // Returns how far the selected item's buttons must move to stay inside the window. If the item itself leaves the window, the buttons do, too.
    float GetShiftIntoWindow(float left, float right)
    {
        var radius = Radius * scale;
        var (from, to) = (Camera.Main!.ScreenToWorld(Vector2.Zero).X + radius, Camera.Main.ScreenToWorld(GameScreen.Size).X - radius);
        return left < from ? Math.Min(from - left, 2 * radius) : Math.Max(Math.Min(to - right, 0), -2 * radius);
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
