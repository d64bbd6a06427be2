using Casolet.Decor;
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
        this.SendCommand(new SendDecorsBvCommand(DecorAction.SaveRooms));
        if (!this.GetSystem<GuideSystem>().IsGuideFinished(GuideType.CasoletGuideThree))
            this.SendCommand(new SendGuideBVCommand(GuideAction.End, GuideType.CasoletGuideThree));
        this.SendCommand(new GuideFinishedCommand(GuideType.CasoletGuideThree));
        var rooms = this.GetSystem<DecorSystem>();
        rooms.NeedPopSureUI = false;
        // Rooms that were made for a contest aren't the player's home. Don't save, photograph or upload them.
        if (rooms.GetNeedSaveData)
        {
            this.GetModel<DecorModel>().SaveChangedRooms();
            // If isUploadData is false, the main page takes the picture and uploads the rooms.
            if (isUploadData)
                Upload();
        }
        LoadingScene.GotoScene(nameof(PageNumber.P001Main));
    }

    void Upload()
    {
        // A post already has a picture of the room.
        if (this.GetSystem<GameSystem>().EnterSceneSource != EnterSceneSource.Community)
            this.SendEvent(new CameraBackgroundCaptureEvent(CameraCaptureSource.CasoletBackGround));
        UploadMissingDataCommand.UploadHome(this.GetModel<DecorModel>());
    }
}
