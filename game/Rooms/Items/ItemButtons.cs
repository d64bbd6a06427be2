using System.Numerics;
using Casolet.Engine;

namespace Casolet.Rooms;

/// <summary>What one can do with the selected thing: turn it, throw it away. The buttons themselves know how.</summary>
public sealed class ItemButtons : BaseStagehandBehaviourController
{
    /// <summary>The page's interface can hold such an object: the buttons stay below it.</summary>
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
        var highest = ceiling.Exists() ? HeightInRoom(ceiling) - Radius : float.PositiveInfinity;
        deleteBtn.Position = Below(areBoth ? delete : alone);
        rotateBtn.Position = Below(areBoth ? turn : alone);

        Vector3 Below(Vector2 place) => new(place.X, Math.Min(place.Y, highest), 0);
    }

    protected override void Created() => ceiling = Pages.Find(Ceiling);

    protected override void Enabled()
    {
        if (!ceiling.Exists())
            return;
        this.RegisterEvent<CameraMovingEvent>(_ => Item.RefreshFunBtnPos()).EndWhenDisabled(this);
        this.RegisterEvent<CameraZoomingEvent>(_ => Item.RefreshFunBtnPos()).EndWhenDisabled(this);
    }

    static float HeightInRoom(StageObject part) =>
        Camera.Main!.ScreenToWorld(part.GetAbove<Canvas>()!.WorldCamera!.WorldToScreen(part.Position)).Y;
}
