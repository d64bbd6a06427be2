/*
 * Creates the button pair for one item and turns clicks into commands about it. Make hands the
 * item to both buttons, Show picks which of them are active, and Place positions them by that
 * choice, so Show has to run before Place. The click handlers leave changing the item to the
 * commands they send.
 */
using System.Numerics;
using Casolet.Decor;
using Casolet.Engine;

namespace Casolet.Rooms;

/// <summary>What one can do with the selected thing: turn it, throw it away.</summary>
public sealed class ItemButtons : Component
{
    public DeleteBtn deleteBtn = null!;
    public RotateBtn rotateBtn = null!;

    public static ItemButtons Make(BasePutItemController item)
    {
        var buttons = ResourceUtil.InstantiateDump("Blueprints/Casolet/ItemButtons.blueprint", item.Object)!.Get<ItemButtons>()!;
        // Both click handlers use this reference without a null check, so it has to be set before
        // a click can arrive.
        buttons.deleteBtn.basePutItemController = buttons.rotateBtn.basePutItemController = item;
        return buttons;
    }

    public void Show(bool canDelete, bool canTurn)
    {
        Object.SetActive(true);
        deleteBtn.Object.SetActive(canDelete);
        rotateBtn.Object.SetActive(canTurn);
    }

    /// <param name="alone">For one without the other.</param>
    public void Place(Vector2 delete, Vector2 turn, Vector2 alone)
    {
        // With only one active, both go to alone: after Show(true, false) the delete button sits
        // there and the inactive turn button shares its spot.
        var areBoth = deleteBtn.Object.IsActive && rotateBtn.Object.IsActive;
        deleteBtn.Object.Position = new Vector3(areBoth ? delete : alone, 0);
        rotateBtn.Object.Position = new Vector3(areBoth ? turn : alone, 0);
    }
}

public sealed class RotateBtn : Component, IArchitectureMember, IPointerClick
{
    public BasePutItemController? basePutItemController;

    public void OnPointerClick(PointerEvent e)
    {
        this.SendCommand(new SendDecorsBvCommand(16));
        this.SendCommand(new RotatePutItemCommand(basePutItemController!));
    }
}

public sealed class DeleteBtn : Component, IArchitectureMember, IPointerClick
{
    public BasePutItemController? basePutItemController;

    public void OnPointerClick(PointerEvent e)
    {
        this.SendCommand(new SendDecorsBvCommand(15));
        this.SendCommand(new ClearSelectItemCommand(playQ: true));
        this.SendCommand(new DeletePutItemCommand(basePutItemController!.Item));
        SoundManager.ExecuteEvent("SFX_P005HomeDecor_Recycle");
    }
}
