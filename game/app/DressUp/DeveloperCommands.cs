using Casolet.Catalogue;
using Casolet.Community;
using Casolet.Core;
using Casolet.DressUp;
using Casolet.Engine;
using Casolet.Rooms;
using Casolet.State;

namespace Casolet.App;

// What the developers' buttons of the dress-up page do. Players never see them.

/// <summary>Gives the player all clothes and goes home.</summary>
public sealed class DressUpTabItemAllUnLockCommand : Command
{
    protected override void OnExecute()
    {
        this.SendCommand(new DressUpTabCheatItemAllUnLockCommand());
        LoadingScene.GotoScene(nameof(PageNumber.P001Main));
    }
}

/// <summary>Saves what everybody wears at once, and sends it to the community as somebody else's.</summary>
/// <param name="id">The device that has sent it, as far as the community knows.</param>
public sealed class DressUpCheatUpCurrentDataCommand(string id) : Command
{
    protected override void OnExecute()
    {
        if (!DeveloperPanel.IsOn || id.Length == 0)
            return;
        this.GetSystem<DressUpSystem>().KeepOutfits();
        this.SendEvent(new CameraBackgroundCaptureEvent(CameraCaptureSource.DressUpBackGround));
        this.SendEvent(new NpcSaveCheat(() => this.SendCommand(new UploadDressUpDataCommand(id, this.SendQuery(new DressUpBytesDataQuery()), this.SendQuery(new LoadDressUpDynDataQuery()), showTips: true))));
    }
}
