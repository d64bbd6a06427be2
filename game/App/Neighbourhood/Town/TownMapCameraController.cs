using System.Collections;
using Casolet.Community;
using Casolet.Engine;
using Casolet.Rooms;

namespace Casolet.App;

/// <summary>The camera over the town: one drags it also by the homes, and never sees farther than the street is wide.</summary>
public sealed class TownMapCameraController : CameraController
{
    /// <summary>The name of what answers taps, but lets itself be dragged with the town.</summary>
    public const string LetsThrough = "PenetrateStageObject";

    /// <summary>The upper edge of what one sees when the town rests, in units of the world.</summary>
    public float Top => mSceneHeight / 2 - mBounceThresholdDistance;

    protected override float Farthest => 1;

    protected override bool Holds(StageObject hit) => hit.Name != LetsThrough;

    // One comes in from above, and back from a home to where it stands.
    protected override IEnumerator? Start()
    {
        base.Start();
        var look = this.GetModel<TownMapModel>().LastLook ?? Keep(new(0, float.MaxValue), GetScreenRect(), mBounceThresholdDistance);
        this.SendCommand(new CameraMoveCommand(new(look, 0), isImmediately: true));
        return null;
    }

    protected override void Destroyed() => this.GetModel<TownMapModel>().LastLook = new(Object.Position.X, Object.Position.Y);
}
