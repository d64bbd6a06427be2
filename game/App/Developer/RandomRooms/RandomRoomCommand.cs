using Casolet.Config;
using Casolet.Decor;
using Casolet.State;

namespace Casolet.App;

/// <summary>Empties all rooms, and returns a coroutine that fills the first <paramref name="roomCount"/> rooms with random furniture.</summary>
public sealed class RandomRoomCommand(int roomCount) : Command<IEnumerator>
{
    const int MaxTries = 99;

    readonly HashSet<int> _allRandomItem = [];

    DecorSystem Rooms => this.GetSystem<DecorSystem>();

    protected override IEnumerator OnExecute()
    {
        this.LogInformation($"房间个数:{roomCount}");
        var rooms = P003Casolet.GetInitRoomData(roomCount);
        this.GetModel<DecorModel>().SaveRoom([.. rooms.Values]);
        this.SendEvent<CreatNewRoomEvent>();
        return Furnish([.. rooms.Values.Where(static room => room.HasUnlock).Select(static room => room.RoomKey!)]);
    }

    IEnumerator Furnish(List<string> rooms)
    {
        yield return Wait.Until(() => Rooms.RoomCreatOver);
        foreach (var room in rooms)
        {
            Rooms.ChangeSelectRoom(room);
            foreach (var (tab, surface) in ((string, WallType)[])[
                ("Floor", WallType.Floor), ("Wall_L", WallType.LeftWall), ("Wall_R", WallType.RightWall)])
                foreach (var paper in Draw(tab, 1))
                    this.SendCommand(new ChangePaperCommand(paper, surface));
            foreach (var kind in RandomRoomTemplateByte.Instance!.Lis(""))
            {
                if (Random.Shared.NextSingle() > kind.randomRate)
                    continue;
                foreach (var thing in Draw(kind.key!, Random.Shared.Next(kind.randomCount[0], kind.randomCount[1])))
                    if (Rooms.CheckIsCanCreateItem(thing.useKey))
                        this.SendCommand(new CreatePutItemCommand(thing));
                yield return null;
            }
        }
        this.SendCommand(new CancelSelectItemCommand());
        this.GetModel<DecorModel>().Save();
    }

    /// <summary>Returns up to <paramref name="count"/> random items from a catalogue tab, mostly ones that no room contains yet.</summary>
    List<PutItemTemplate> Draw(string tab, int count)
    {
        var left = PutItemTemplateByte.Instance!.Lis("").Where(row => row.belongTab == tab).ToList();
        if (count >= left.Count)
            return left.FindAll(row => !_allRandomItem.Contains(row.useKey));
        var drawn = new List<PutItemTemplate>();
        for (var tries = 0; tries < MaxTries && drawn.Count < count; tries++)
        {
            var row = left[Random.Shared.Next(left.Count)];
            if (!_allRandomItem.Add(row.useKey))
                continue;
            drawn.Add(row);
            left.Remove(row);
        }
        return drawn;
    }
}
