using System.Numerics;
using Casolet.Engine;
using Casolet.Light;

namespace Casolet.Rooms;

public enum CellValue
{
    ForbidPlace = 0,
    AllowPlace = 1,
}

/// <summary>A cell, counted from the object's own anchor cell.</summary>
public readonly record struct LocalCell(Vector2Int index, CellValue value);

/// <summary>Where a character is placed when it uses the object, from the object's position.</summary>
[Wired]
public sealed class BoneweavePoint
{
    public enum Type
    {
        Person = 0,
        Pet = 1,
    }

    public Type type;
    public Vector2 localPosition;
}

/// <summary>One turn of an object. Corners are counted from the picture's pivot.</summary>
[Wired]
public sealed class DegreeData
{
    /// <summary>Steps of one cell in the world: along the grid's x, along its y, and up.</summary>
    static readonly Vector2 AlongX = new(.05375f, .026875f), AlongY = new(-.05375f, .026875f), Up = new(0, .05375f);

    public Sprite? normalSprite;
    public Sprite? lightSprite;

    /// <summary>What one sees through a window in bad weather, without the window.</summary>
    public Sprite? rainSprite, snowSprite;

    /// <summary>Lies on the floor or wall, under everything that stands there.</summary>
    public Sprite? shadowSprite;

    public bool flipX;

    /// <summary>Cells along the grid's y, along its x, and of height.</summary>
    public Vector3Int size;

    public Vector2 localBottom;
    public Vector2 localLeftBottom;
    public Vector2 localRightBottom;
    public Vector2 localTop;
    public Vector2 localLeftTop;
    public Vector2 localRightTop;
    public Vector2 localBack;
    public Vector2 localFront;

    /// <summary>All cells of the top, over the floor cells that they hide.</summary>
    public LocalCell[] topCells = [];

    public List<Light2DModel> lightModels = [];
    public List<BoneweavePoint> boneweavePoints = [];

    /// <summary>Where other things may stand on top: first and last cells (the last ones not included), from the lowest corner.</summary>
    public Vector4[] tops = [];

    internal void Prepare()
    {
        var (length, depth, height) = (size.X, size.Y, size.Z);
        var (right, left, up) = (AlongX * depth, AlongY * length, Up * height);
        localRightBottom = localBottom + right;
        localLeftBottom = localBottom + left;
        localBack = localBottom + right + left;
        localFront = localBottom + up;
        localRightTop = localRightBottom + up;
        localLeftTop = localLeftBottom + up;
        localTop = localBack + up;
        if (tops.Length > 0)
            topCells = [.. Enumerable.Range(0, depth * length).Select(i => TopCell(i / length, i % length))];
    }

    // What stands h cells high covers the floor cells that lie h further back on the screen.
    LocalCell TopCell(int x, int y) =>
        new(new(x + size.Z, y + size.Z),
            Array.Exists(tops, t => x >= t.X && y >= t.Y && x < t.Z && y < t.W) ? CellValue.AllowPlace : CellValue.ForbidPlace);
}
