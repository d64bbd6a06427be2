namespace Casolet.Rooms;

public enum CameraMoveType { None = -1, UnlockRoomGuide, CompleteMarchTask }

/// <summary>Raised to take the picture that is saved or uploaded with the player's rooms or outfit. The open page defines its area.</summary>
public readonly record struct CameraBackgroundCaptureEvent(CameraCaptureSource Source);

public readonly record struct CameraCaptureEvent(CameraCaptureSource Source, List<StageObject> CaptureRects);

/// <summary>Raised when images have been captured. Contains one texture for each requested rectangle.</summary>
public readonly record struct CameraCaptureDataEvent(CameraCaptureSource Source, List<Texture> Textures);

public readonly record struct CameraMoveEvent(Vector3 Position, bool IsImmediately, CameraMoveType MoveType);

public readonly record struct CameraMoveEndEvent(CameraMoveType MoveType);

/// <summary>Raised when the player presses anywhere on the screen.</summary>
public readonly record struct HasClickEvent;

/// <summary>Raised when the player presses an object that doesn't handle presses, such as the background.</summary>
public readonly record struct BackgroundPressedEvent;
