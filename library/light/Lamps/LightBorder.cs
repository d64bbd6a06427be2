using System.Numerics;

namespace Casolet.Light;

/// <summary>Stops light at the walls of a room. The room's outline must be convex and counter-clockwise.</summary>
public sealed class LightBorder : Component
{
    const int MaxCorners = 8;

    // Size of the mask that keeps light from outside out of the room, relative to the room's size.
    const float LightMaskScale = 1.05f;

    // Daylight in the room. It covers the light from lamps behind the room.
    readonly Light2DModel hour = new()
    {
        lightType = LightType.FreeForm,
        color = Color.Black,
        globalEffect = 1,
        meshMode = new() { shader = MeshModeShader.Alpha, alpha = 1 },
    };
    readonly Vector4[] edges = new Vector4[MaxCorners];
    Matrix3x2 place;
    Light2D? cover;

    /// <summary>The sides of the outline through which light passes, in the order of their first corners. A new array for each change.</summary>
    internal bool[] OpenSides { get; private set; } = [];

    /// <summary>Corners of the outline, in local coordinates.</summary>
    public Vector2[] Points
    {
        get;
        set
        {
            if (value.Length > MaxCorners)
                throw new ArgumentException($"The border \"{Object?.Path}\" has {value.Length} corners; at most {MaxCorners} are allowed");
            field = value;
            place = default;
            Open(new bool[value.Length], value);
        }
    } = [];

    public string SortingLayer { get => hour.meshMode.sortingLayer.Name; set => hour.meshMode.sortingLayer.name = value; }

    /// <summary>Drawing order of the room's light. Lamps in the room need at least this number. Lamps with a lower one don't shine into it.</summary>
    public int OrderInLayer { get => hour.meshMode.sortingLayer.Order; set => hour.meshMode.sortingLayer.Order = value; }

    /// <summary>
    /// Sides of the outline in world coordinates: x and y are the normal, which points inwards, z is the distance from the origin, and w is unused.
    /// </summary>
    internal Vector4[] EdgePlanes
    {
        get
        {
            var now = Object.WorldMatrix;
            if (place == now)
                return edges;
            place = now;
            // If the object is mirrored, the corners are in clockwise order.
            var side = now.GetDeterminant() < 0 ? -1 : 1;
            for (var i = 0; i < MaxCorners; i++)
            {
                // Unused edges have no effect, because every point counts as inside.
                edges[i] = new Vector4(0, 0, -1e6f, 0);
                if (i >= Points.Length || OpenSides[i])
                    continue;
                var from = Vector2.Transform(Points[i], now);
                var way = Vector2.Transform(Points[(i + 1) % Points.Length], now) - from;
                if (way.LengthSquared() < 1e-12f)
                    continue;
                var inwards = Vector2.Normalize(new Vector2(-way.Y, way.X)) * side;
                edges[i] = new Vector4(inwards, Vector2.Dot(inwards, from), 0);
            }
            return edges;
        }
    }

    /// <summary>Lets light pass where walls were removed.</summary>
    /// <param name="sides">Whether lamps in the room shine through each side of the outline, in the order of their first corners.</param>
    /// <param name="part">The part of the room that light from behind doesn't reach, in local coordinates. It must be convex.</param>
    public void Open(bool[] sides, IReadOnlyList<Vector2> part)
    {
        (OpenSides, place) = (sides, default);
        var middle = part.Aggregate(Vector2.Zero, static (sum, point) => sum + point) / Math.Max(part.Count, 1);
        hour.freeFormPoints =
            FreeFormPoints.CreateConvexLightShape([.. part.Select(point => middle + (point - middle) * LightMaskScale)], hasFalloff: false);
        cover?.ForceUpdate();
    }

    protected override void Created()
    {
        cover = new StageObject("Hour", Object).Add<Light2D>();
        cover.BindModel(hour);
    }
}
