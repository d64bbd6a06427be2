using Casolet.Rooms;

namespace Casolet.Decor;

/// <summary>Creates all items of a saved room, a few in each frame.</summary>
public sealed class InitRoomCreatPutItemCommand(FurnishedRoom room) : Command<Routine>
{
    const double MaxSecondsPerFrame = .1;

    static readonly WallType[] surfaces = [WallType.Carpet, WallType.Floor, WallType.LeftWall, WallType.RightWall];

    protected override Routine OnExecute()
    {
        var system = this.GetSystem<DecorSystem>();
        var steps = new List<Action>();
        foreach (var surface in surfaces)
        {
            var records = room.Record.GetItemsOn(surface) ?? [];
            // Pets come after all other items, because some of them need a free seat.
            foreach (var record in records.OrderBy(static record => record.PutItemType == PutItemType.Creature))
                steps.Add(() => room.Load(record, records, system.GetPutItemConfig));
            foreach (var seat in records)
                foreach (var sitter in seat.Children?.FindAll(static child => child.PutItemType == PutItemType.Creature) ?? [])
                    steps.Add(() => room.Load(sitter, seat.Children!, system.GetPutItemConfig));
        }
        return Engine.Timer.RunInSlices(steps, MaxSecondsPerFrame);
    }
}
