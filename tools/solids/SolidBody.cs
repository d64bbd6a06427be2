using System.Numerics;

namespace Casolet.Solids;

/// <summary>A shape with the color and pattern of its surface. The pattern moves with the shape.</summary>
public sealed class SolidBody
{
    readonly Placing place;
    readonly bool placed;

    public Shape Shape { get; }
    public Surface Surface { get; }

    public SolidBody(Shape shape, Surface surface) : this(shape, surface, Placing.None)
    {
    }

    SolidBody(Shape shape, Surface surface, Placing place)
    {
        (Shape, Surface, this.place) = (shape, surface, place);
        placed = place != Placing.None;
    }

    /// <param name="turn">Rotation around the z axis, in degrees.</param>
    public SolidBody Put(Vector3 at, double scale = 1, double turn = 0) =>
        Put(Placing.Scaled((float)scale).Then(Placing.Turned(Vector3.UnitZ, (float)turn)).Then(Placing.Moved(at)));

    /// <summary>Rotates the solid around an axis through a point.</summary>
    public SolidBody Turn(Vector3 pivot, Vector3 axis, double degrees) =>
        Put(Placing.Moved(-pivot).Then(Placing.Turned(axis, (float)degrees)).Then(Placing.Moved(pivot)));

    SolidBody Put(Placing at) => new(Shape.Put(at), Surface, place.Then(at));

    internal Vector3 Color(Vector3 point) => Surface.At(placed ? Vector3.Transform(point, place.Back) : point);

    internal Vector3 Normal(Vector3 point, float skin) => Shape.Normal(point, skin * 2);

    /// <summary>Tilts a normal according to the bumps of the surface.</summary>
    internal Vector3 ApplyBumps(Vector3 normal, Vector3 point, float skin)
    {
        if (Surface.Grain is not { } grain)
            return normal;
        var reach = skin * 3 / place.Size;
        var slope = placed
            ? Vector3.TransformNormal(Shape.Slope(grain, Vector3.Transform(point, place.Back), reach), place.LocalToModel) / place.Size
            : Shape.Slope(grain, point, reach);
        slope /= reach * 4;
        return Vector3.Normalize(normal - (slope - normal * Vector3.Dot(slope, normal)));
    }
}
