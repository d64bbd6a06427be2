using Casolet.Engine;

namespace Casolet.Core;

/// <summary>A camera has moved.</summary>
public readonly record struct CameraMovingEvent(Camera Camera);

public readonly record struct CameraZoomingEvent(Camera Camera);
