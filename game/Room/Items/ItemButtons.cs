using System.Numerics;
using Casolet.Engine;

namespace Casolet.Rooms;

/// <summary>What one can do with the selected thing: turn it, throw it away. The buttons themselves know how.</summary>
public sealed class ItemButtons : Component
{
    public StageObject deleteBtn = null!;
    public StageObject rotateBtn = null!;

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
        deleteBtn.Position = new Vector3(areBoth ? delete : alone, 0);
        rotateBtn.Position = new Vector3(areBoth ? turn : alone, 0);
    }
}
