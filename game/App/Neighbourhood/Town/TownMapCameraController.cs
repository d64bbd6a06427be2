using Casolet.Rooms;

namespace Casolet.App;

/// <summary>
/// The camera of the town map. Drags that begin on a home move the camera, too. The player can't zoom out farther than the initial view.
/// </summary>
public sealed class TownMapCameraController : CameraController
{
    /// <summary>Name of all objects that react to taps, but not to drags. A drag that begins on them moves the camera.</summary>
    public const string DragThroughObjectName = "PenetrateStageObject";

    /// <summary>The highest point that the camera shows at rest, in world coordinates. Dragging can go slightly past it.</summary>
    public float Top => mSceneHeight / 2 - mBounceThresholdDistance;

    protected override float MaxZoomOutFactor => 1;

    protected override bool HandlesPress(StageObject hit) => hit.Name != DragThroughObjectName;

    // The map opens at its top.
    protected override void Start()
    {
        base.Start();
        var top = Keep(new(0, float.MaxValue), GetScreenRect(), mBounceThresholdDistance);
        this.SendCommand(new CameraMoveCommand(new(top, 0), isImmediately: true));
    }
}
