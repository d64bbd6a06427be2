using Casolet.Engine;
using Casolet.Platform;
using Casolet.State;

namespace Casolet.Rooms;

/// <summary>Requests an image of the open page for uploads and contests.</summary>
public sealed class CameraBackgroundCaptureCommand(CameraCaptureSource source) : Command
{
    protected override void OnExecute() => this.SendEvent(new CameraBackgroundCaptureEvent(source));
}

/// <summary>Captures an image of the scene behind each rectangle. The arrows between rooms are hidden.</summary>
public sealed class CameraCaptureCommand(CameraCaptureSource source, List<StageObject> captureRects, bool isVibrate) : Command
{
    const int Shutter = 3;

    public CameraCaptureCommand(CameraCaptureSource source, StageObject captureRect, bool isVibrate) : this(source, [captureRect], isVibrate) { }

    protected override void OnExecute()
    {
        if (!this.GetSystem<IOSystem>().IsDiskEnough())
            return;
        this.SendEvent(new SetChangRoomBtnStateEvent(false));
        this.SendEvent(new CameraCaptureEvent(source, captureRects));
        if (isVibrate)
            this.SendCommand(new VibrateCommand(Shutter));
        this.SendEvent(new SetChangRoomBtnStateEvent(true));
    }
}

public sealed class CameraCaptureDataCommand(CameraCaptureSource source, List<Texture> textures) : Command
{
    protected override void OnExecute() => this.SendEvent(new CameraCaptureDataEvent(source, textures));
}
