namespace Casolet.Rooms;

/// <summary>A cell of a floor, a wall or a table top.</summary>
/// <param name="AnchorPos">World position of one corner: the lowest on floors, the upper left on left walls, the upper right on right walls.</param>
/// <param name="IsUsed">Whether the cell is occupied or blocked.</param>
/// <param name="IsInit">False for an empty value, which stands for a cell outside the grid.</param>
public readonly record struct CellInfo(Vector2 AnchorPos, Vector2 Center, bool IsUsed, bool IsInit = true);
