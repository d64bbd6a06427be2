using Casolet.Engine;
using Casolet.Rooms;
using Casolet.Ui;

namespace Casolet.Decor;

/// <summary>Throws a thing away, with all that stands on it.</summary>
public sealed class DeletePutItemCommand(PutItem item) : Command
{
    protected override void OnExecute()
    {
        if (item.Remove())
            this.GetSystem<DecorSystem>().ClearDecorUndoData();
    }
}

/// <summary>Empties the selected room, once the player is sure.</summary>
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
