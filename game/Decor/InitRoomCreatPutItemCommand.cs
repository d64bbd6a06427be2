using Casolet.Engine;
using Casolet.Rooms;

namespace Casolet.Decor;

/// <summary>Puts everything that a room's record holds into it, some of it in each frame.</summary>
public sealed class InitRoomCreatPutItemCommand(FurnishedRoom room) : Command<Routine>
{
    const double SecondsAFrame = .1;

    // What stands on the floor comes after what lies there.
    static readonly WallType[] surfaces = [WallType.Carpet, WallType.Floor, WallType.LeftWall, WallType.RightWall];

    protected override Routine OnExecute()
    {
        var system = this.GetSystem<DecorSystem>();
        var steps = new List<Action>();
        foreach (var surface in surfaces)
        {
            var records = room.Record.ItemsOn(surface) ?? [];
            // Pets come when all else has its place: who was left on a seat looks for one that is free.
            foreach (var record in records.OrderBy(static record => record.PutItemType == PutItemType.Creature))
                steps.Add(() => room.Load(record, records, system.GetPutItemConfig));
            foreach (var seat in records)
                foreach (var sitter in seat.Children?.FindAll(static child => child.PutItemType == PutItemType.Creature) ?? [])
                    steps.Add(() => room.Load(sitter, seat.Children!, system.GetPutItemConfig));
        }
        return Engine.Timer.RunInSlices(steps, SecondsAFrame);
    }
}
