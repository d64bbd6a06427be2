namespace Casolet.Engine;

/// <summary>A pair of integers, such as a position or size in grid cells.</summary>
public readonly record struct Vector2Int(int X, int Y)
{
    public static Vector2Int operator +(Vector2Int a, Vector2Int b) => new(a.X + b.X, a.Y + b.Y);

    public static Vector2Int operator -(Vector2Int a, Vector2Int b) => new(a.X - b.X, a.Y - b.Y);

    public override string ToString() => $"{X},{Y}";
}

public readonly record struct Vector3Int(int X, int Y, int Z)
{
    public override string ToString() => $"{X},{Y},{Z}";
}
