using Casolet.Rooms;

namespace Casolet.Decor;

/// <summary>Button that rotates the selected item.</summary>
public sealed class RotateBtn : Component, IModelAndSystemUser, IPointerClick
{
    public void OnPointerClick(PointerEvent e)
    {
        this.SendCommand(new SendDecorsBvCommand(DecorAction.RotateItem));
        var (buttons, place) = (Object.GetInParents<ItemButtons>()!, Object.Position);
        this.SendCommand(new RotatePutItemCommand(buttons.Item));
        buttons.KeepRotateButtonAt(place);
    }
}

/// <summary>Button that removes the selected item.</summary>
public sealed class DeleteBtn : Component, IModelAndSystemUser, IPointerClick
{
    public void OnPointerClick(PointerEvent e)
    {
        this.SendCommand(new SendDecorsBvCommand(DecorAction.DeleteItem));
        this.SendCommand(new ClearSelectItemCommand(playQ: true));
        this.SendCommand(new DeletePutItemCommand(Object.GetInParents<ItemButtons>()!.Item.Item));
        SoundManager.ExecuteEvent("SFX_P005HomeDecor_Recycle");
    }
}
