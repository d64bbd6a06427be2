namespace Casolet.Rooms;

/// <summary>Moves the camera to a position, either immediately or with an animation.</summary>
public sealed class CameraMoveCommand(Vector3 position, bool isImmediately, CameraMoveType cameraMoveType = CameraMoveType.None) : Command
{
    protected override void OnExecute() => this.SendEvent(new CameraMoveEvent(position, isImmediately, cameraMoveType));
}

public sealed class CameraMoveEndCommand(CameraMoveType cameraMoveType) : Command
{
    protected override void OnExecute() => this.SendEvent(new CameraMoveEndEvent(cameraMoveType));
}

public sealed class CameraMovingCommand(Camera camera) : Command
{
    protected override void OnExecute() => this.SendEvent(new CameraMovingEvent(camera));
}

public sealed class CameraZoomingCommand(Camera camera) : Command
{
    protected override void OnExecute() => this.SendEvent(new CameraZoomingEvent(camera));
}
