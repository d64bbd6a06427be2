using System.IO.Compression;
using System.Numerics;
using Casolet.Art;
using Casolet.Content.Things;
using Casolet.Core;
using Casolet.State;
using Casolet.Tables;

namespace Casolet.Build;

// The game has a namespace of that name.
using Catalogue = Content.Things.Catalogue;

/// <summary>Furnished rooms as the game saves them.</summary>
static class Rooms
{
    // The room's floor begins at this cell of a larger grid: what stands on a shelf is counted beyond the floor.
    const int First = 88;
    const int Last = First + House.Size;
    const float HalfWide = .05375f;
    const float HalfHigh = .026875f;
    const float High = .05375f;

    /// <summary>Where the first room's back corner lies on all pages.</summary>
    static readonly Vector2 home = new(-3, 1.2f);

    static RoomPlan Begin => Catalogue.Rooms.Single(static room => room.Name == "LivingRoom");

    public static IEnumerable<Product> Make(TableBuild tables)
    {
        yield return new("rooms", "MatchTaskSaveData/Room1.bytes", Save(Begin, "Room1").SerializeFast());
        foreach (var task in tables.Rows("MatchTask"))
            yield return new("rooms", task["savePath"], System.Text.Encoding.UTF8.GetBytes(Convert.ToBase64String(Pack([PlanOf(task)]))));
    }

    /// <summary>Completes the friends' tasks: what is a wish in their rooms is asked for.</summary>
    public static void Complete(TableBuild tables) => tables.Complete("MatchTask", static task => new Dictionary<string, string>
    {
        ["normalFurnitureRequire"] = string.Join("; ", WishesOf(task).Select(Describe)),
        ["specialFurnitureRequire"] = string.Join("; ", PlanOf(task).Special.Select(static thing => thing.Key)),
        ["taskBelongTag"] = $"{WishesOf(task).First().Thing.SubTab}",
    });

    /// <summary>Every wish can be granted by a new player: there is a choice for each, and the special thing is everybody's and fits.</summary>
    public static IEnumerable<string> FindHopeless(TableBuild tables)
    {
        const int most = 8, least = 3, choice = 4;
        var owned = tables.Rows("PutItem").Where(static row => row["getType"] == $"{(int)Way.Owned}").ToDictionary(static row => row["useKey"], static row => row["belongTab"]);
        foreach (var task in tables.Rows("MatchTask"))
        {
            var (wishes, there) = (WishesOf(task), PlanOf(task).Things.Where(static thing => !thing.IsMissing).Select(static thing => $"{thing.Thing.Key}").ToHashSet());
            if (wishes.Count is < least or > most)
                yield return $"{task.Place}: {wishes.Count} wishes; {least} to {most} are fun";
            foreach (var kind in wishes.GroupBy(static wish => wish.Thing.SubTab))
                if (owned.Count(thing => thing.Value == $"{kind.Key}" && !there.Contains(thing.Key)) < Math.Max(choice, kind.Count()))
                    yield return $"{task.Place}: a new player has too little choice of {kind.Key}";
            if (!task.Names("specialFurnitureRequire").Any(key => !there.Contains(key) && owned.TryGetValue(key, out var kind) && wishes.Exists(wish => $"{wish.Thing.SubTab}" == kind)))
                yield return $"{task.Place}: nobody finds the special thing: it must be everybody's, of a kind that is wished for, and not there yet";
        }
    }

    static RoomPlan PlanOf(TableRow task) => Catalogue.Rooms.SingleOrDefault(room => room.Name == Path.GetFileNameWithoutExtension(task["savePath"]))
        ?? throw new InvalidDataException($"{task.Place}: there is no room for {task["savePath"]}");

    static List<Placed> WishesOf(TableRow task) => [.. PlanOf(task).Things.Where(static thing => thing.IsWish)];

    // The cell of its middle.
    static string Describe(Placed wish)
    {
        var record = Save(wish);
        var (wall, x, y) = record.NowState switch
        {
            NowState.OnLeftWall => (WallType.LeftWall, 0, (wish.EndY - wish.Y) / 2),
            NowState.OnRightWall => (WallType.RightWall, (wish.EndX - wish.X) / 2, 0),
            _ => (wish.Thing.Place == Place.Carpet ? WallType.Carpet : WallType.Floor, (wish.EndY - wish.Y) / 2, (wish.EndX - wish.X) / 2),
        };
        return $"{wish.Thing.SubTab}:{(int)wall}:{record.IndexX + x}:{record.IndexY + y}";
    }

    static DecorRoomBinaryObject Save(RoomPlan plan, string key)
    {
        var room = Empty(1);
        room.RoomKey = key;
        room.HasUnlock = true;
        var wall = Furniture.PathOf(plan.Walls);
        (room.WallLeftBinaryObject!.WallpaperAssetPath, room.WallLeftBinaryObject.PaperUesKey) = (wall, plan.Walls.LeftWallKey);
        (room.WallRightBinaryObject!.WallpaperAssetPath, room.WallRightBinaryObject.PaperUesKey) = (wall, plan.Walls.RightWallKey);
        (room.FloorBinaryObject!.FloorPaperAssetPath, room.FloorBinaryObject.PaperUesKey) = (Furniture.PathOf(plan.Floor), plan.Floor.FloorKey);
        var records = new Dictionary<Placed, PutItemBinaryObject>();
        foreach (var placed in plan.Things.Where(static thing => !thing.IsMissing))
        {
            var record = records[placed] = Save(placed);
            (placed.Host == null ? ListOf(room, record.NowState) : records[placed.Host].Children!).Add(record);
        }
        return room;
    }

    static PutItemBinaryObject Save(Placed placed)
    {
        var thing = placed.Thing;
        var high = GameThing.SizeOf(thing).Height;
        var state = placed switch
        {
            { Host: { } host } => host.Thing.Place == Place.Wall ? host.Degree == 3 ? NowState.OnLeftWallItemTop : NowState.OnRightWallItemTop : NowState.OnFloorItemTop,
            { Thing.Place: Place.Carpet } => NowState.OnCarpet,
            { Thing.Place: Place.Wall } => placed.Degree == 3 ? NowState.OnLeftWall : NowState.OnRightWall,
            _ => NowState.OnFloor,
        };
        // Plans count from the back corner, the floor from the front one; walls count columns from their open ends and rows from the top.
        var (x, y) = state switch
        {
            NowState.OnRightWall => (House.Size - placed.EndX, House.WallCells - placed.Up - high),
            NowState.OnLeftWall => (House.WallCells - placed.Up - high, House.Size - placed.EndY),
            _ => (Last - placed.EndY + placed.Up, Last - placed.EndX + placed.Up),
        };
        var at = home + state switch
        {
            NowState.OnRightWall => new Vector2(4.73f - HalfWide * x, 1.075f + (.5f * x - y) * High),
            NowState.OnLeftWall => new Vector2(-4.73f + HalfWide * y, 1.075f + (.5f * y - x) * High),
            _ => new Vector2(HalfWide * (x - y), HalfHigh * (x + y) - 9.46f),
        };
        return new(thing.Key, $"IsoAssets/{thing.Name}.asset", (Degree)placed.Degree, state,
            thing.Place switch { Place.Carpet => PutItemType.Carpet, Place.Wall => PutItemType.WallFurniture, _ => PutItemType.Furniture },
            thing.SubTab.ToString(), thing.Tops.Count > 0, thing.Seats.Count > 0, thing.Small, animationState: thing.Sound == "" ? 1 : 0,
            Furniture.SwitchOf(thing))
        {
            Uid = $"{thing.Key}_{x}_{y}",
            IndexX = x,
            IndexY = y,
            WorldPosition = new(at, 0),
            Children = [],
        };
    }

    static List<PutItemBinaryObject> ListOf(DecorRoomBinaryObject room, NowState state) => (state switch
    {
        NowState.OnCarpet => room.CarpetBinaryObject!.ItemData,
        NowState.OnRightWall => room.WallRightBinaryObject!.ItemData,
        NowState.OnLeftWall => room.WallLeftBinaryObject!.ItemData,
        _ => room.FloorBinaryObject!.ItemData,
    })!;

    static DecorRoomBinaryObject Empty(int number) => DecorModel.EmptyRoom($"Room{number}");

    /// <summary>A home as it travels: its open rooms, and the others empty.</summary>
    public static byte[] Pack(IReadOnlyList<RoomPlan> open) => Pack([.. open.Select(static (plan, room) => Save(plan, $"Room{room + 1}")), .. Enumerable.Range(open.Count + 1, GameConst.DecorModelFileName.Length - open.Count).Select(Empty)]);

    static byte[] Pack(IEnumerable<DecorRoomBinaryObject> rooms) => Pack(rooms.Select(static room => (room.RoomKey!, room.SerializeFast())));

    /// <summary>The same content gives the same archive.</summary>
    public static byte[] Pack(IEnumerable<(string Name, byte[] Content)> files)
    {
        var stream = new MemoryStream();
        using (var archive = new ZipArchive(stream, ZipArchiveMode.Create))
            foreach (var (name, content) in files)
            {
                var entry = archive.CreateEntry(name, CompressionLevel.SmallestSize);
                entry.LastWriteTime = new(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);
                using var file = entry.Open();
                file.Write(content);
            }
        return stream.ToArray();
    }
}
