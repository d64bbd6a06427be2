namespace Casolet.Rooms;

public sealed class FloorCellManager(Vector2 origin) : FloorGridBase(352, origin)
{
    protected override NowState State => NowState.OnFloor;

    /// <summary>Returns a random free place on the floor for a character to walk to.</summary>
    public PutItemData RandomCanPutDownCell(PutItemData from)
    {
        var free = new List<PutItemData>();
        foreach (var cell in GenerateCoordinates(from.IndexX, from.IndexY, from.Length, from.Wide, First + Count, First + Count))
            if (TryPutDownItemByLengthAndWide(from.Length, from.Wide, cell) is { CanPut: true } place)
                free.Add(place);
        return free.Count == 0 ? default : free[Random.Shared.Next(free.Count)];
    }

    /// <summary>Returns cells at regular distances from the given cell. The maximum coordinates are exclusive.</summary>
    public static List<Vector2Int> GenerateCoordinates(int refX, int refY, int xStep, int yStep, int xMax, int yMax)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(Math.Min(xStep, yStep), 1);
        return [.. from x in Along(refX, xStep, xMax)
                   from y in Along(refY, yStep, yMax)
                   where (x, y) != (refX, refY)
                   select new Vector2Int(x, y)];

        static IEnumerable<int> Along(int from, int step, int max)
        {
            for (var at = from; at < max; at += step)
                yield return at;
            for (var at = from - step; at >= 0; at -= step)
                yield return at;
        }
    }
}
