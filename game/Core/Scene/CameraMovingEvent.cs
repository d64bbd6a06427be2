namespace Casolet.Core;

public readonly record struct CameraMovingEvent(Camera Camera);

public readonly record struct CameraZoomingEvent(Camera Camera);
