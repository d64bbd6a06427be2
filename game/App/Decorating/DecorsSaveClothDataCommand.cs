using System.Numerics;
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
    const float Moment = .7f;

    static readonly Vector2 overRoom = new(0, 240);

    protected override void OnExecute()
    {
        this.SendCommand(new SendDecorsBvCommand(9));
        if (!this.GetSystem<GuideSystem>().IsGuideFinished(GuideType.CasoletGuideThree))
            this.SendCommand(new SendGuideBVCommand(1, GuideType.CasoletGuideThree));
        this.SendCommand(new GuideFinishedCommand(GuideType.CasoletGuideThree));
        var rooms = this.GetSystem<DecorSystem>();
        if (rooms.GetNeedSaveData)
            this.GetModel<DecorModel>().SaveChanged();
        rooms.NeedPopSureUI = false;
        // Rooms that were made for a contest aren't the player's home. Don't photograph or upload them.
        if (rooms.GetNeedSaveData)
        {
            if (this.GetSystem<GameSystem>().EnterSceneSource != EnterSceneSource.Community)
                this.SendEvent(new CameraBackgroundCaptureEvent(CameraCaptureSource.CasoletBackGround));
            // If the rooms aren't uploaded now, MoveToTownCommand does it later on the main page.
            if (isUploadData)
                MoveToTownCommand.SendHome(this.GetModel<DecorModel>());
        }
        this.SendCommand(new SetTriggerStateCommand(false));
        ShowTick();
        TweenkitUtil.DelayCall(Moment, static () => LoadingScene.GotoScene(nameof(PageNumber.P001Main)));
    }

    static void ShowTick()
    {
        SoundManager.ExecuteEvent("SFX_Common_UI_GetExp");
        if (ResourceUtil.InstantiateDump("Blueprints/UI/SavedTick.blueprint", Engine.Pages.Find("PopupUI")) is not { } tick)
            return;
        tick.AnchoredPosition = overRoom;
        tick.LocalScale = new(.3f);
        tick.ScaleTo(1, Moment / 2).With(Ease.OutBack);
    }
}
