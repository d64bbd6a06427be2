namespace Casolet.Core;

/// <summary>The kinds of surfaces in a room: the floor and the two walls.</summary>
public static class IsoPlane
{
    public enum Type
    {
        Ground = 0,
        RightWall = 1,
        LeftWall = 2,
    }
}

/// <summary>Dimensions of a cell in a room's isometric grid.</summary>
public sealed class IsoWorldData : DataAsset
{
    /// <summary>Pixels per world unit.</summary>
    public float unitToWorld = 100;
    /// <summary>Width of a cell, in pixels.</summary>
    public float pixelPerSprite = 10.75f;

    public IsoWorldData() => Refresh();

    public float cellWidth { get; private set; }
    public float cellHeight { get; private set; }
    public float cellHalfWidth { get; private set; }
    public float cellHalfHeight { get; private set; }
    public float cellHypotenuse { get; private set; }
    public float factSize => pixelPerSprite / unitToWorld;

    public void Refresh()
    {
        cellWidth = factSize;
        cellHeight = cellHalfWidth = cellWidth / 2;
        cellHalfHeight = cellHalfWidth / 2;
        var (hw, hh) = (cellHalfWidth, cellHalfHeight);
        cellHypotenuse = MathF.Sqrt(hw * hw + hh * hh);
    }

    protected override void Loaded() => Refresh();
}

public static class IsoWorld
{
    static readonly IsoWorldData usual = new();
    static IsoWorldData? _data;

    /// <summary>The asset with the cell sizes, or default sizes if it doesn't exist.</summary>
    public static IsoWorldData data =>
        (_data.Exists() ? _data : _data = ResourceUtil.LoadAsset<IsoWorldData>("IsoAssets/IsoWorldData.asset")) ?? usual;
}
