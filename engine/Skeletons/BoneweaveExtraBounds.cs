namespace Casolet.Engine;

/// <summary>Fixed bounds for the skeleton on the same object, used instead of the calculated ones.</summary>
public sealed class BoneweaveExtraBounds : Component
{
    /// <summary>The skeleton's bounds in the object's local coordinates.</summary>
    public Rect myBound;
}
