using Casolet.App;
using Casolet.Engine;
using Casolet.Platform;
using Casolet.Ui;

namespace Casolet.Rooms;

/// <summary>Asks the page for a picture of its background; only the page knows where that is.</summary>
public sealed class CameraBackgroundCaptureCommand(CameraCaptureSource source) : Command
{
    protected override void OnExecute() => this.SendEvent(new CameraBackgroundCaptureEvent(source));
}

/// <summary>Takes a picture of each rectangle, without the rooms' arrows.</summary>
public sealed class CameraCaptureCommand(CameraCaptureSource source, List<StageObject> captureRects, bool isVibrate) : Command
{
    public CameraCaptureCommand(CameraCaptureSource source, StageObject captureRect, bool isVibrate) : this(source, [captureRect], isVibrate) { }

    protected override void OnExecute()
    {
        if (!this.GetSystem<IOSystem>().IsDiskEnough())
            return;
        this.SendEvent(new SetChangRoomBtnStateEvent(false));
        this.SendEvent(new CameraCaptureEvent(source, captureRects));
        if (isVibrate)
            this.SendCommand(new VibrateCommand(3));
        this.SendEvent(new SetChangRoomBtnStateEvent(true));
    }
}
