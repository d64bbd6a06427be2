using System.Numerics;
using Casolet.App;
using Casolet.Engine;

namespace Casolet.Rooms;

/// <summary>A way of measuring on one of the room's surfaces.</summary>
/// <param name="direction">On the screen.</param>
/// <param name="projection">Along which points are carried onto the axis.</param>
/// <param name="unit">World length of one step.</param>
public readonly record struct IsoAxis(Vector2 direction, Vector2 projection, float unit);

/// <summary>The floor or a wall, with its axes.</summary>
public readonly record struct IsoPlane(IsoPlane.Type type, IsoAxis xAxis, IsoAxis yAxis, IsoAxis hAxis)
{
    public enum Type
    {
        Ground = 0,
        RightWall = 1,
        LeftWall = 2,
    }
}

/// <summary>An axis that begins at a point of the world.</summary>
public readonly record struct IsoCoordinate(Vector2 origin, IsoAxis axis)
{
    /// <summary>How many steps from the origin the point lies, seen along the axis's projection.</summary>
    public float Measure(Vector2 point)
    {
        // The line through the point along the projection meets the line of the axis.
        var way = point - origin;
        var cross = Cross(axis.direction, axis.projection);
        return cross == 0 ? 0 : Cross(way, axis.projection) / cross * Vector2.Dot(axis.direction, axis.direction) / axis.unit;
    }

    static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
}

/// <summary>How large a cell of the room is. All else follows from that.</summary>
public sealed class IsoWorldData : DataAsset
{
    /// <summary>Design pixels in a world unit.</summary>
    public float unitToWorld = 100;
    /// <summary>Design pixels of a cell's width.</summary>
    public float pixelPerSprite = 10.75f;

    public IsoWorldData() => Refresh();

    public float cellWidth { get; private set; }
    public float cellHeight { get; private set; }
    public float cellHalfWidth { get; private set; }
    public float cellHalfHeight { get; private set; }
    public float cellHypotenuse { get; private set; }
    public float sin { get; private set; }
    public float cos { get; private set; }
    public float tan { get; private set; }
    public float cot { get; private set; }
    public float sec { get; private set; }
    public float csc { get; private set; }
    public IsoPlane ground { get; private set; }
    public IsoPlane rightWall { get; private set; }
    public IsoPlane leftWall { get; private set; }
    public float factSize => pixelPerSprite / unitToWorld;

    public void Refresh()
    {
        cellWidth = factSize;
        cellHeight = cellHalfWidth = cellWidth / 2;
        cellHalfHeight = cellHalfWidth / 2;
        var (hw, hh) = (cellHalfWidth, cellHalfHeight);
        cellHypotenuse = MathF.Sqrt(hw * hw + hh * hh);
        (sin, cos) = (hh / cellHypotenuse, hw / cellHypotenuse);
        (tan, cot) = (sin / cos, cos / sin);
        (sec, csc) = (cellHypotenuse / hw, cellHypotenuse / hh);

        Vector2 right = Toward(hw, hh), left = Toward(-hw, hh), rightDown = Toward(hw, -hh), leftDown = Toward(-hw, -hh);
        Vector2 up = Vector2.UnitY, down = -Vector2.UnitY;
        ground = new(IsoPlane.Type.Ground, new(right, rightDown, cellHypotenuse), new(left, leftDown, cellHypotenuse), new(Vector2.UnitX, up, 1));
        rightWall = new(IsoPlane.Type.RightWall, new(left, up, cellHypotenuse), new(down, rightDown, cellHeight), new(Toward(-hw, 3 * hh), leftDown, 1));
        leftWall = new(IsoPlane.Type.LeftWall, new(down, leftDown, cellHeight), new(right, up, cellHypotenuse), new(Toward(-hw, -3 * hh), rightDown, 1));

        static Vector2 Toward(float x, float y) => Vector2.Normalize(new(x, y));
    }

    protected override void Loaded() => Refresh();
}

public static class IsoWorld
{
    static IsoWorldData? _data;

    public static IsoWorldData data => _data.Exists() ? _data : _data = ResourceUtil.LoadAsset<IsoWorldData>("IsoAssets/IsoWorldData.asset") ?? new();
}
