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
        return Engine.Timer.RunInSlices([.. from surface in surfaces
                                            let records = room.Record.ItemsOn(surface) ?? []
                                            from record in records.ToArray()
                                            select (Action)(() => room.Load(record, records, system.GetPutItemConfig))], SecondsAFrame);
    }
}
