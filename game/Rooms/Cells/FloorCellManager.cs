using System.Numerics;

namespace Casolet.Rooms;

/// <summary>The floor of a room.</summary>
public sealed class FloorCellManager(Vector2 origin) : OpenGround(352, origin)
{
    protected override NowState State => NowState.OnFloor;

    /// <summary>Any free spot that lies whole footprints away from this one.</summary>
    public PutItemData RandomCanPutDownCell(PutItemData from, Func<PutItemData, bool> suits)
    {
        var free = new List<PutItemData>();
        for (var x = First + (from.IndexX - First) % from.Length; x < First + Count; x += from.Length)
            for (var y = First + (from.IndexY - First) % from.Wide; y < First + Count; y += from.Wide)
                if ((x, y) != (from.IndexX, from.IndexY)
                    && TryPutDownItemByLengthAndWide(from.Length, from.Wide, GetCell(new(x, y))) is { CanPut: true } place && suits(place))
                    free.Add(place);
        return free.Count == 0 ? default : free[Random.Shared.Next(free.Count)];
    }
}
