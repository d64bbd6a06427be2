using System.Numerics;
using Casolet.Engine;

namespace Casolet.Rooms;

/// <summary>The player has pressed somewhere.</summary>
public readonly record struct HasClickEvent;

/// <summary>The player has pressed beside everything that answers a press.</summary>
public readonly record struct PressedBesideEvent;

/// <summary>Takes the room camera to a place, at once or gliding.</summary>
public sealed class CameraMoveCommand(Vector3 position, bool isImmediately, CameraMoveType cameraMoveType = CameraMoveType.None) : Command
{
    protected override void OnExecute() => this.SendEvent(new CameraMoveEvent(position, isImmediately, cameraMoveType));
}

/// <summary>Lets the room camera glide to a place and a size. Whoever takes hold of the view on the way keeps it.</summary>
public sealed class CameraGlideCommand(Vector3 position, float size) : Command
{
    protected override void OnExecute() => this.SendEvent(new CameraGlideEvent(position, size));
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
