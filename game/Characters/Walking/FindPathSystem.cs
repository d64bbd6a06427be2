using Casolet.Decor;
using Casolet.Rooms;

namespace Casolet.Characters;

/// <summary>Pathfinding for characters in a room. Each step is as long as a character is wide. Paths aren't always the shortest.</summary>
public sealed class FindPathSystem : AbstractSystem
{
    const int Step = 8;

    static readonly Vector2Int[] directions = [new(0, Step), new(0, -Step), new(-Step, 0), new(Step, 0)];

    readonly PriorityQueue<Vector2Int, (int Estimate, int Order)> open = new();
    readonly Dictionary<Vector2Int, (Vector2Int From, int Steps)> reached = [];

    /// <summary>Returns a path from the character to a random free position in the room. Empty if there is none.</summary>
    public List<PathInfo> GetPath(GameCharacterName characterName)
    {
        if (this.GetSystem<DecorSystem>().GetSkeletonItem(characterName)?.Item is not { IsPlaced: true } walker)
            return [];
        var floor = walker.Room.FloorCellManager;
        var goal = floor.RandomCanPutDownCell(walker.Place);
        return goal.CanPut
            ? [.. FindPath(walker, new(goal.IndexX, goal.IndexY)).Select(cell => new PathInfo(new(floor.GetCell(cell).AnchorPos, 0), cell))]
            : [];
    }

    /// <summary>Returns all cells from the walker to the end, both included. Empty if the end can't be reached.</summary>
    public List<Vector2Int> FindPath(PutItem walker, Vector2Int end)
    {
        open.Clear();
        reached.Clear();
        var start = new Vector2Int(walker.Place.IndexX, walker.Place.IndexY);
        reached[start] = (start, 0);
        open.Enqueue(start, default);
        while (open.TryDequeue(out var cell, out _))
        {
            if (cell == end)
                return ReconstructPath(end, start);
            var steps = reached[cell].Steps + 1;
            foreach (var direction in directions)
            {
                var next = cell + direction;
                if (reached.TryGetValue(next, out var known) && known.Steps <= steps || !IsCellAvailable(walker, next))
                    continue;
                reached[next] = (cell, steps);
                open.Enqueue(next, (steps + Heuristic(next, end), reached.Count));
            }
        }
        return [];
    }

    static bool IsCellAvailable(PutItem walker, Vector2Int cell) =>
        walker.Room.FloorCellManager.CheckIsCanPutItem(walker.Place with { IndexX = cell.X, IndexY = cell.Y });

    // One step covers 8 cells, so this estimate is too high. That makes the search faster.
    static int Heuristic(Vector2Int a, Vector2Int b) => Math.Abs(a.X - b.X) + Math.Abs(a.Y - b.Y);

    List<Vector2Int> ReconstructPath(Vector2Int end, Vector2Int start)
    {
        var way = new List<Vector2Int> { end };
        while (way[^1] != start)
            way.Add(reached[way[^1]].From);
        way.Reverse();
        return way;
    }
}
