using System.Numerics;
using Casolet.Engine;

namespace Casolet.Rooms;

/// <summary>The floor of a room. It also knows which things carry others and which seat people, and where each of them is hit.</summary>
public sealed class FloorCellManager(Vector2 origin) : OpenGround(352, origin)
{
    /// <summary>Cells of height that a thing and what stands on it may have together.</summary>
    const int HighestPile = 88;

    readonly List<BasePutItemController> hosts = [];
    readonly List<BasePutItemController> seats = [];

    protected override NowState State => NowState.OnFloor;

    /// <summary>On the front-most thing there that takes it, or on the floor.</summary>
    public override PutItemData TryPutDownItem(BasePutItemController needSetItem, in CellInfo cell)
    {
        var place = base.TryPutDownItem(needSetItem, cell);
        return cell.IsInit && HostFor(needSetItem, place) is { } host ? host.PlaceOnTop(place) : place;
    }

    /// <summary>The same for a character, who may also sit or lie down.</summary>
    public PutItemData TryPutDownItemNpc(BasePutItemController needSetItem, Vector2 mousePos, NpcType npcType)
    {
        needSetItem.canInteractionItem?.OnNormal();
        needSetItem.canInteractionItem = null;
        var cell = GetWorldPosInWhichCell(mousePos);
        var place = base.TryPutDownItem(needSetItem, cell);
        if (!cell.IsInit || seats.Find(seat => seat.GetPutItemData().Covers(cell.IndexPos)) is not { } host)
            return place;
        var point = host.GetNpcInteractionData(npcType);
        host.CanInteractionHint(point != null);
        needSetItem.canInteractionItem = host;
        if (point == null)
            return place;
        (needSetItem.parentType, needSetItem.parentKey, needSetItem.NowSelectData) = (host.GetItemBelongTab(), host.GetConfigKey(), point);
        var at = host.Object.Position;
        return place with { CanPut = true, NowState = NowState.NpcOnFloor, ParentItem = host, Degree = host.degree, PutPos = new Vector2(at.X, at.Y) + point.Pos };
    }

    /// <summary>Any free spot that lies whole footprints away from this one.</summary>
    public PutItemData RandomCanPutDownCell(PutItemData from)
    {
        var free = new List<PutItemData>();
        for (var x = First + (from.IndexX - First) % from.Length; x < First + Count; x += from.Length)
            for (var y = First + (from.IndexY - First) % from.Wide; y < First + Count; y += from.Wide)
                if ((x, y) != (from.IndexX, from.IndexY) && TryPutDownItemByLengthAndWide(from.Length, from.Wide, GetCell(new(x, y))) is { CanPut: true } place)
                    free.Add(place);
        return free.Count == 0 ? default : free[Random.Shared.Next(free.Count)];
    }

    /// <summary>Lets things stand on the top of this one, or no longer.</summary>
    /// <param name="corner">The floor's cell below its lowest corner.</param>
    internal void SetHost(BasePutItemController item, Vector2Int corner, bool isHost)
    {
        // What is h cells high is seen where the cell h further back lies.
        item.offsetPos = corner + new Vector2Int(item.GetHeight(), item.GetHeight());
        hosts.Remove(item);
        if (isHost)
            hosts.Add(item);
    }

    internal void SetSeat(BasePutItemController item, bool isSeat)
    {
        seats.Remove(item);
        if (isSeat)
            seats.Add(item);
    }

    BasePutItemController? HostFor(BasePutItemController item, in PutItemData place)
    {
        if (!item.GetCanSet() || item.children.Count > 0)
            return null;
        BasePutItemController? front = null;
        foreach (var host in hosts)
            if (host != item && host.GetHeight() + item.GetHeight() <= HighestPile && host.CheckPutItemOnSelf(host.PlaceOnTop(place))
                && (front == null || host.Object.Position.Z < front.Object.Position.Z))
                front = host;
        return front;
    }
}
