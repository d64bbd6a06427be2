using Casolet.Rooms;
using Casolet.Ui;

namespace Casolet.Decor;

/// <summary>Removes an item from its room, with everything on top of it.</summary>
public sealed class DeletePutItemCommand(PutItem item) : Command
{
    protected override void OnExecute()
    {
        if (item.Remove())
            this.GetSystem<DecorSystem>().ClearDecorUndoData();
    }
}

/// <summary>Removes all items from the selected room, after the player has confirmed it.</summary>
public sealed class DeleteAllPutItemCommon : Command
{
    protected override void OnExecute() => PopupCommonSure.Ask("House_Cleanup_Tips", Empty);

    void Empty()
    {
        this.SendCommand(new ClearSelectItemCommand(playQ: false));
        var room = this.GetSystem<DecorSystem>().GetNowSelectRoom();
        foreach (var item in room.Model.Items.Where(static item => item.Parent == null).Reverse().ToArray())
            this.SendCommand(new DeletePutItemCommand(item));
        SoundManager.ExecuteEvent("SFX_Common_UI_Delate");
        if (room.effectPos is { } middle)
            this.SendCommand(new CreatEffectCommand(middle, "Particles/NonUI/House/Gfx_House_Room_Cleanup.blueprint"));
    }
}
