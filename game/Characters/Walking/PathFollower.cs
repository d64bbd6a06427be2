namespace Casolet.Characters;

/// <summary>Moves its object along a path and notifies the owner of the path at each point.</summary>
public sealed class PathFollower : BaseStagehandBehaviourController
{
    /// <summary>Speed in world units per second.</summary>
    public float moveSpeed = 1;

    /// <summary>Distance at which a point counts as reached, in world units.</summary>
    public float reachThreshold = .02f;

    IReadOnlyList<PathInfo> mPath = [];
    int mCurrentWayPointIndex;
    bool mIsMoving;

    /// <summary>Called in every frame after the object has moved along its path. Returns whether the object may continue to the next point.</summary>
    [DataIgnore]
    public Func<bool>? mOnWalkingAction { get; set; }

    /// <summary>Called at each point of the path. Receives this point and the next one, and returns false if the next one is blocked.</summary>
    [DataIgnore]
    public Func<PathInfo, PathInfo, bool>? mOnGridChangedAction { get; set; }

    /// <summary>Called at the end of the path, or at the point where the path is blocked.</summary>
    [DataIgnore]
    public Action<PathInfo>? mOnPathCompleteAction { get; set; }

    public void SetPath(IReadOnlyList<PathInfo> newPath) => (mPath, mCurrentWayPointIndex, mIsMoving) = (newPath, 0, true);

    public void Reset() => (mPath, mCurrentWayPointIndex, mIsMoving) = ([], 0, false);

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
