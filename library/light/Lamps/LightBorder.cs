using System.Numerics;
using Casolet.Engine;

namespace Casolet.Light;

/// <summary>
/// Walls around lights: what shines below this object ends at its outline, and what shines behind it doesn't come through.
/// The outline has no hollows, at most eight corners, and runs counter-clockwise.
/// </summary>
public sealed class LightBorder : Component
{
    const int MostCorners = 8;

    // Of the outline's size: room for a soft edge.
    const float Rim = 1.05f;

    readonly Light2DModel hour = new()
    {
        lightType = LightType.FreeForm,
        color = Color.Black,
        globalEffect = 1,
        meshMode = new() { shader = MeshModeShader.Alpha, alpha = 1 },
    };
    readonly Vector4[] edges = new Vector4[MostCorners];
    Matrix3x2 place;
    Vector2[] points = [];
    Light2D? cover;

    /// <summary>From the object's own position.</summary>
    public Vector2[] Points
    {
        get => points;
        set
        {
            if (value.Length > MostCorners)
                throw new ArgumentException($"The border \"{Object?.Path}\" has {value.Length} corners; {MostCorners} are the most");
            points = value;
            place = default;
            var middle = value.Aggregate(Vector2.Zero, static (sum, point) => sum + point) / Math.Max(value.Length, 1);
            hour.freeFormPoints = FreeFormPoints.Convex([.. value.Select(point => middle + (point - middle) * Rim)], fades: false);
            cover?.ForceUpdate();
        }
    }

    public string SortingLayer { get => hour.meshMode.sortingLayer.Name; set => hour.meshMode.sortingLayer.name = value; }

    /// <summary>Lights behind it have lower ones, its own have this one or higher ones.</summary>
    public int OrderInLayer { get => hour.meshMode.sortingLayer.Order; set => hour.meshMode.sortingLayer.Order = value; }

    /// <summary>Its sides in the world: the direction inwards, and how far along it the side lies.</summary>
    internal Vector4[] Edges
    {
        get
        {
            var now = Object.WorldMatrix;
            if (place == now)
                return edges;
            place = now;
            // Mirrored, the outline runs the other way.
            var side = now.GetDeterminant() < 0 ? -1 : 1;
            for (var i = 0; i < MostCorners; i++)
            {
                // Where there is no side, everything is well within.
                edges[i] = new Vector4(0, 0, -1e6f, 0);
                if (i >= points.Length)
                    continue;
                var from = Vector2.Transform(points[i], now);
                var way = Vector2.Transform(points[(i + 1) % points.Length], now) - from;
                if (way.LengthSquared() < 1e-12f)
                    continue;
                var inwards = Vector2.Normalize(new Vector2(-way.Y, way.X)) * side;
                edges[i] = new Vector4(inwards, Vector2.Dot(inwards, from), 0);
            }
            return edges;
        }
    }

    protected override void Created()
    {
        cover = new StageObject("Hour", Object).Add<Light2D>();
        cover.BindModel(hour);
    }
}
