namespace Casolet.Engine;

/// <summary>
/// Replaces the calculated bounds of the <see cref="SkeletonRenderer"/> on the same object. Bounds decide whether the skeleton is in view.
/// </summary>
public sealed class BoneweaveExtraBounds : Component
{
    /// <summary>The skeleton's bounds in the object's local coordinates.</summary>
    public Rect myBound;
}
