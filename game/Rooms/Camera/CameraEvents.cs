using System.Numerics;
using Casolet.Engine;

namespace Casolet.Rooms;

public enum CameraMoveType { None = -1, UnlockRoomGuide, CompleteMarchTask }

/// <summary>Requests an image of the open page for uploads and contests.</summary>
public readonly record struct CameraBackgroundCaptureEvent(CameraCaptureSource Source);

public readonly record struct CameraCaptureEvent(CameraCaptureSource Source, List<StageObject> CaptureRects);

/// <summary>Raised when the requested images are ready. There is one for each rectangle.</summary>
public readonly record struct CameraCaptureDataEvent(CameraCaptureSource Source, List<Texture> Textures);

public readonly record struct CameraMoveEvent(Vector3 Position, bool IsImmediately, CameraMoveType MoveType);

public readonly record struct CameraGlideEvent(Vector3 Position, float Size);

public readonly record struct CameraMoveEndEvent(CameraMoveType MoveType);
