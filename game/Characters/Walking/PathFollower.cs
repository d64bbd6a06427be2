using System.Numerics;
using Casolet.Engine;

namespace Casolet.Characters;

/// <summary>Moves its object along a way. Whoever gave the way hears of each point.</summary>
public sealed class PathFollower : BaseStagehandBehaviourController
{
    /// <summary>Units a second.</summary>
    public float moveSpeed = 1;

    /// <summary>As near as this counts as there.</summary>
    public float reachThreshold = .02f;

    IReadOnlyList<PathInfo> mPath = [];
    int mCurrentWayPointIndex;
    bool mIsMoving;

    /// <summary>Asked in every frame, after the step: false lets nobody arrive.</summary>
    [NotWired]
    public Func<bool>? mOnWalkingAction { get; set; }

    /// <summary>The first point was reached; false if the second one can't be.</summary>
    [NotWired]
    public Func<PathInfo, PathInfo, bool>? mOnGridChangedAction { get; set; }

    /// <summary>The way ends at that point, as planned or because it is blocked.</summary>
    [NotWired]
    public Action<PathInfo>? mOnPathCompleteAction { get; set; }

    public void SetPath(IReadOnlyList<PathInfo> newPath) => (mPath, mCurrentWayPointIndex, mIsMoving) = (newPath, 0, true);

    public void Reset() => (mPath, mCurrentWayPointIndex, mIsMoving) = ([], 0, false);

    /// <summary>Pauses the walk, or goes on with it.</summary>
    public void SetMoving(bool isMoving) => mIsMoving = isMoving;

    protected override void Update()
    {
        if (!mIsMoving || mCurrentWayPointIndex >= mPath.Count)
            return;
        var (next, at) = (mPath[mCurrentWayPointIndex], Object.Position);
        var (way, step) = (new Vector2(next.pos.X - at.X, next.pos.Y - at.Y), moveSpeed * Clock.Delta);
        var rest = way.Length() - step;
        at = rest <= 0 ? new Vector3(next.pos.X, next.pos.Y, at.Z) : at + new Vector3(way / way.Length() * step, 0);
        Object.Position = at;
        if (mOnWalkingAction?.Invoke() == false || rest >= reachThreshold)
            return;
        if (++mCurrentWayPointIndex < mPath.Count && mOnGridChangedAction?.Invoke(next, mPath[mCurrentWayPointIndex]) != false)
            return;
        Reset();
        this.LogInformation("到达目的地");
        mOnPathCompleteAction?.Invoke(next);
    }
}
