using System.Collections;
using System.Numerics;
using Casolet.Engine;
using Casolet.Rooms;

namespace Casolet.App;

/// <summary>The camera over the town: one drags it also by the homes, and never sees farther than the street is wide.</summary>
public sealed class TownMapCameraController : CameraController
{
    /// <summary>The name of what answers taps, but lets itself be dragged with the town.</summary>
    public const string LetsThrough = "PenetrateStageObject";

    protected override float Farthest => 1;

    protected override bool Holds(StageObject hit) => hit.Name != LetsThrough;

    // One comes in from above.
    protected override IEnumerator? Start()
    {
        base.Start();
        this.SendCommand(new CameraMoveCommand(new Vector3(0, GetScreenRect().Top, 0), isImmediately: true));
        return null;
    }
}
