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

    public static IEnumerable<Product> Make()
    {
        var first = Save(Begin, "Room1");
        yield return new("rooms", "MatchTaskSaveData/Room1.bytes", first.SerializeFast());
        yield return new("rooms", "MatchTaskSaveData/Match_Data_All_001.txt", System.Text.Encoding.UTF8.GetBytes(Convert.ToBase64String(Zip([first, .. Enumerable.Range(2, 5).Select(Empty)]))));
    }

    /// <summary>What a task asks for must find its place free.</summary>
    public static IEnumerable<string> FindBlocked(TableBuild tables) =>
        from task in tables.Rows("MatchTask")
        from wish in task["normalFurnitureRequire"].Split(';', StringSplitOptions.TrimEntries)
        let words = wish.Split(':')
        where words.Length == 4 && words[1] == $"{(int)WallType.Floor}"
        let cell = (X: House.Size - 1 - int.Parse(words[3]) % House.Size, Y: House.Size - 1 - int.Parse(words[2]) % House.Size)
        from there in Begin.Things
        where there is { Thing.Place: Place.Floor, Host: null } && cell.X >= there.X && cell.X < there.EndX && cell.Y >= there.Y && cell.Y < there.EndY
        select $"{task.Place}: MatchTask {task.Key}, normalFurnitureRequire: {there.Thing.Name} stands where {wish} should";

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
        foreach (var placed in plan.Things)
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

    static byte[] Zip(IEnumerable<DecorRoomBinaryObject> rooms)
    {
        var stream = new MemoryStream();
        using (var archive = new ZipArchive(stream, ZipArchiveMode.Create))
            foreach (var room in rooms)
            {
                var entry = archive.CreateEntry(room.RoomKey!, CompressionLevel.SmallestSize);
                entry.LastWriteTime = new(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);
                using var file = entry.Open();
                file.Write(room.SerializeFast());
            }
        return stream.ToArray();
    }
}
