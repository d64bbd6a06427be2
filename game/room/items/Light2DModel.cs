using System.Numerics;
using Casolet.Engine;

namespace Casolet.Rooms;

/// <summary>A lamp's light.</summary>
public sealed class Light2DModel : DataAsset
{
    public Vector3 localPosition;

    /// <summary>Shines from the room's plane instead of the thing itself.</summary>
    public bool isGlobalLight;

    public Color color = new(.5f, .5f, .5f, 1);

    /// <summary>How far it reaches, in world units.</summary>
    public float size = 5;
}
