namespace Casolet.Engine;

/// <summary>Beside a figure: where it counts as seen, whatever it shows now.</summary>
public sealed class BoneweaveExtraBounds : Component
{
    /// <summary>In the object's own space.</summary>
    public Rect myBound;
}
