namespace Casolet.Engine;

/// <summary>Sets fixed bounds for the <see cref="SkeletonRenderer"/> on the same object, which decide whether it is in view.</summary>
public sealed class BoneweaveExtraBounds : Component
{
    /// <summary>The bounds in local coordinates.</summary>
    public Rect myBound;
}
