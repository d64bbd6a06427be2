using System.Numerics;
using Casolet.Engine;

namespace Casolet.Rooms;

/// <summary>What one can do with the selected thing: turn it, throw it away. The buttons themselves know how.</summary>
public sealed class ItemButtons : BaseStagehandBehaviourController
{
    /// <summary>
    /// The page's interface can hold such an object. The buttons then stay within the window, and below its upper edge; those that reach past
    /// its left edge, below its lower one.
    /// </summary>
    const string Ceiling = "ItemButtonsCeiling";

    // From a button's middle to its rim.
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

    public void Show(bool canDelete, bool canTurn)
    {
        Object.SetActive(true);
        deleteBtn.SetActive(canDelete);
        rotateBtn.SetActive(canTurn);
    }

    /// <param name="alone">For one without the other.</param>
    public void Place(Vector2 delete, Vector2 turn, Vector2 alone)
    {
        var areBoth = deleteBtn.IsActive && rotateBtn.IsActive;
        var (left, right) = areBoth ? (delete, turn) : (alone, alone);
        var aside = ceiling.Exists() ? Aside(left.X, right.X) : 0;
        deleteBtn.Position = Within(left with { X = left.X + aside });
        rotateBtn.Position = Within(right with { X = right.X + aside });
    }

    /// <summary>Whoever taps on turns the thing on: the bin mustn't come below the pointer.</summary>
    public void KeepTurn(Vector3 place)
    {
        deleteBtn.Position = place with { X = place.X - (rotateBtn.Position.X - deleteBtn.Position.X) };
        rotateBtn.Position = place;
    }

    Vector3 Within(Vector2 place)
    {
        if (!ceiling.Exists())
            return new(place, 0);
        var area = ceiling.Rect;
        var reachesPast = place.X + Radius > InRoom(ceiling, new(area.X, area.Top)).X;
        var highest = InRoom(ceiling, new(area.X, reachesPast ? area.Y : area.Top)).Y - Radius;
        return new(place.X, Math.Min(place.Y, highest), 0);
    }

    // Far enough for a thing at the window's edge. Where one no longer sees the thing, the buttons go with it.
    static float Aside(float left, float right)
    {
        var (from, to) = (Camera.Main!.ScreenToWorld(Vector2.Zero).X + Radius, Camera.Main.ScreenToWorld(GameScreen.Size).X - Radius);
        return left < from ? Math.Min(from - left, 2 * Radius) : Math.Max(Math.Min(to - right, 0), -2 * Radius);
    }

    protected override void Created() => ceiling = Pages.Find(Ceiling);

    protected override void Enabled()
    {
        if (!ceiling.Exists())
            return;
        this.RegisterEvent<CameraMovingEvent>(_ => Item.RefreshFunBtnPos()).EndWhenDisabled(this);
        this.RegisterEvent<CameraZoomingEvent>(_ => Item.RefreshFunBtnPos()).EndWhenDisabled(this);
    }

    static Vector3 InRoom(StageObject part, Vector2 place) =>
        Camera.Main!.ScreenToWorld(part.GetAbove<Canvas>()!.WorldCamera!.WorldToScreen(part.ToWorld(new(place, 0))));
}
