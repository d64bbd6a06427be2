using Casolet.Platform;
using Casolet.State;

namespace Casolet.Rooms;

/// <summary>Captures an image of the current room or outfit, for a contest or a community post.</summary>
public sealed class CameraBackgroundCaptureCommand(CameraCaptureSource source) : Command
{
    protected override void OnExecute() => this.SendEvent(new CameraBackgroundCaptureEvent(source));
}

/// <summary>Takes one picture of the scene for each rectangle. The buttons that lead to other rooms aren't visible in the pictures.</summary>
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
