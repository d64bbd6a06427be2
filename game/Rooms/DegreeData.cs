using Casolet.Light;

namespace Casolet.Rooms;

public enum CellValue
{
    ForbidPlace = 0,
    AllowPlace = 1,
}

/// <summary>A cell on top of an object, and whether other items may stand there. See <see cref="DegreeData.topCells"/>.</summary>
public readonly record struct LocalCell(Vector2Int index, CellValue value);

/// <summary>The position at which a character sits or lies on an object, relative to the object.</summary>
[DataInclude]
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

/// <summary>The images and dimensions of an object in one of its four rotations. All corners are relative to the image's pivot.</summary>
[DataInclude]
public sealed class DegreeData
{
    /// <summary>The size of one cell in world coordinates: along the grid's x axis, along its y axis, and upwards.</summary>
    static readonly Vector2 CellStepX = new(.05375f, .026875f), CellStepY = new(-.05375f, .026875f), Up = new(0, .05375f);

    public Sprite? normalSprite;
    public Sprite? lightSprite;

    /// <summary>For windows: images of the view outside in rain and in snow.</summary>
    public Sprite? rainSprite, snowSprite;

    /// <summary>The shadow on the floor or the wall. Drawn below all items.</summary>
    public Sprite? shadowSprite;

    /// <summary>Where the object's particle effect is, relative to the image's pivot. Null if the object hides it in this rotation.</summary>
    public Vector2? effectPosition;

    /// <summary>Path of the skeleton that shows the object's moving parts. Empty if there are none.</summary>
    public string boneweaveDataPath = "";

    public bool flipX;

    /// <summary>
    /// The size in cells. X and Y are swapped: X is the size along the grid's y axis, Y the size along its x axis. Z is the height.
    /// </summary>
    public Vector3Int size;

    public Vector2 localBottom;
    public Vector2 localLeftBottom;
    public Vector2 localRightBottom;
    public Vector2 localTop;
    public Vector2 localLeftTop;
    public Vector2 localRightTop;
    public Vector2 localBack;
    public Vector2 localFront;

    /// <summary>
    /// The cells on top of the object, and whether other items can stand on them. Each has the index of the floor cell that it hides on the screen.
    /// </summary>
    public LocalCell[] topCells = [];

    public List<Light2DModel> lightModels = [];

    /// <summary>The object's seats. Each has the same index in every rotation.</summary>
    public List<BoneweavePoint> boneweavePoints = [];

    /// <summary>
    /// Areas on top of the object where other items may stand. X and Y are the first cell, Z and W the end (exclusive). All are counted from the
    /// front corner.
    /// </summary>
    public Vector4[] tops = [];

    internal void CalculateBoxCorners()
    {
        var (length, depth, height) = (size.X, size.Y, size.Z);
        var (right, left, up) = (CellStepX * depth, CellStepY * length, Up * height);
        localRightBottom = localBottom + right;
        localLeftBottom = localBottom + left;
        localBack = localBottom + right + left;
        localFront = localBottom + up;
        localRightTop = localRightBottom + up;
        localLeftTop = localLeftBottom + up;
        localTop = localBack + up;
        if (tops.Length > 0)
            topCells = [.. Enumerable.Range(0, depth * length).Select(i => CreateCellOnTop(i / length, i % length))];
    }

    // On the screen, one cell up looks the same as one cell back on both axes.
    LocalCell CreateCellOnTop(int x, int y) =>
        new(new(x + size.Z, y + size.Z),
            Array.Exists(tops, t => x >= t.X && y >= t.Y && x < t.Z && y < t.W) ? CellValue.AllowPlace : CellValue.ForbidPlace);
}
