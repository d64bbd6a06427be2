using System.Numerics;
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
        // What is furnished for a contest is nobody's home.
        if (rooms.GetNeedSaveData)
        {
            if (this.GetSystem<GameSystem>().EnterSceneSource != EnterSceneSource.Community)
                this.SendEvent(new CameraBackgroundCaptureEvent(CameraCaptureSource.CasoletBackGround));
            // With its picture it goes to the town later, as all that couldn't be sent.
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
