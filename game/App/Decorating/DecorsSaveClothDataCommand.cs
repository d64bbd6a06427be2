using Casolet.Decor;
using Casolet.Engine;
using Casolet.Progression;
using Casolet.Rooms;
using Casolet.State;

namespace Casolet.App;

/// <summary>Saves the rooms and returns to the main page.</summary>
/// <param name="isUploadData">Whether to upload the rooms, so that other players can see them.</param>
public sealed class DecorsSaveClothDataCommand(bool isUploadData = true) : Command
{
    protected override void OnExecute()
    {
        this.SendCommand(new SendDecorsBvCommand(9));
        if (!this.GetSystem<GuideSystem>().IsGuideFinished(GuideType.CasoletGuideThree))
            this.SendCommand(new SendGuideBVCommand(1, GuideType.CasoletGuideThree));
        this.SendCommand(new GuideFinishedCommand(GuideType.CasoletGuideThree));
        var rooms = this.GetSystem<DecorSystem>();
        rooms.NeedPopSureUI = false;
        // Rooms that were made for a contest aren't the player's home. Don't save, photograph or upload them.
        if (rooms.GetNeedSaveData)
        {
            this.GetModel<DecorModel>().SaveChangedRooms();
            if (this.GetSystem<GameSystem>().EnterSceneSource != EnterSceneSource.Community)
                this.SendEvent(new CameraBackgroundCaptureEvent(CameraCaptureSource.CasoletBackGround));
            // If isUploadData is false, the main page uploads the rooms later.
            if (isUploadData)
                UploadMissingDataCommand.UploadHome(this.GetModel<DecorModel>());
        }
        LoadingScene.GotoScene(nameof(PageNumber.P001Main));
    }
}
