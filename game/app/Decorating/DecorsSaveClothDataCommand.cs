using Casolet.Decor;
using Casolet.Engine;
using Casolet.Progression;
using Casolet.Rooms;
using Casolet.State;

namespace Casolet.App;

/// <summary>Saves the rooms and goes home.</summary>
/// <param name="isUploadData">The player's page at the community gets them too, with a picture.</param>
public sealed class DecorsSaveClothDataCommand(bool isUploadData = true) : Command
{
    protected override void OnExecute()
    {
        this.SendCommand(new SendDecorsBvCommand(9));
        this.SendCommand(new GuideFinishedCommand(GuideType.CasoletGuideThree));
        if (this.GetSystem<DecorSystem>().GetNeedSaveData)
            this.GetModel<DecorModel>().SaveChanged();
        // The community isn't there yet: the picture is taken and waits for it.
        if (isUploadData && this.GetSystem<GameSystem>().EnterSceneSource != EnterSceneSource.Community)
            this.SendEvent(new CameraBackgroundCaptureEvent(CameraCaptureSource.CasoletBackGround));
        LoadingScene.GotoScene("P001Main", "loading", 1, EnterSceneSource.None);
    }
}
