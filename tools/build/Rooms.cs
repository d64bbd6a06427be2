using System.IO.Compression;
using System.Numerics;
using Casolet.Art;
using Casolet.Content.Things;
using Casolet.Core;
using Casolet.State;
using Casolet.Tables;

namespace Casolet.Build;

// Without this alias, Catalogue would refer to the namespace Casolet.Catalogue.
using Catalogue = Content.Things.Catalogue;

/// <summary>Converts furnished rooms to the format in which the game saves them.</summary>
static class Rooms
{
    // Cell indices of the floor, on both axes. They don't start at 0, because the game's grid is larger than the floor.
    public const int FloorStartCellIndex = 88;
    public const int FloorEndCellIndex = FloorStartCellIndex + House.Size;
    const float HalfCellWidth = .05375f;
    const float HalfCellHeight = .026875f;
    const float WallCellHeight = .05375f;

    /// <summary>World position of the back corner of the first room, as in House.blueprint.</summary>
    static readonly Vector2 firstRoomCorner = new(-3, 1.2f);

    static RoomPlan StartRoom => Catalogue.Rooms.Single(static room => room.Name == "LivingRoom");

    public static IEnumerable<BuiltFile> Make(TableBuilder tables)
    {
        yield return new("rooms", "MatchTaskSaveData/Room1.bytes", ToRecord(StartRoom, "Room1").SerializeFast());
        foreach (var task in tables.Rows("MatchTask"))
            yield return new("rooms", task["savePath"], System.Text.Encoding.UTF8.GetBytes(Convert.ToBase64String(Pack([PlanOf(task)]))));
    }

    public static RoomPlan PlanOf(TableRow task) =>
        Catalogue.Rooms.SingleOrDefault(room => room.Name == Path.GetFileNameWithoutExtension(task["savePath"]))
        ?? throw new InvalidDataException($"{task.Place}: there is no room for {task["savePath"]}");

    static DecorRoomBinaryObject ToRecord(RoomPlan plan, string key)
    {
        var room = Empty(1);
        room.RoomKey = key;
        room.HasUnlock = true;
        var wall = Furniture.PathOf(plan.Walls);
        (room.WallLeftBinaryObject!.WallpaperAssetPath, room.WallLeftBinaryObject.PaperUesKey) = (wall, plan.Walls.LeftWallpaperKey);
        (room.WallRightBinaryObject!.WallpaperAssetPath, room.WallRightBinaryObject.PaperUesKey) = (wall, plan.Walls.RightWallpaperKey);
        (room.FloorBinaryObject!.FloorPaperAssetPath, room.FloorBinaryObject.PaperUesKey) = (Furniture.PathOf(plan.Floor), plan.Floor.FloorKey);
        var records = new Dictionary<Placed, PutItemBinaryObject>();
        foreach (var placed in plan.Furniture.Where(static thing => !thing.IsYetToBePlaced))
        {
            var record = records[placed] = ToRecord(placed);
            (placed.Host == null ? GetItems(room, record.NowState) : records[placed.Host].Children!).Add(record);
        }
        return room;
    }

    public static PutItemBinaryObject ToRecord(Placed placed)
    {
        var thing = placed.Model;
        var high = FurnitureAsset.SizeOf(thing).Height;
        var state = placed switch
        {
            { Host: { Model.Place: Place.Wall } host } => host.Degree == 3 ? NowState.OnLeftWallItemTop : NowState.OnRightWallItemTop,
            { Host: not null } => NowState.OnFloorItemTop,
            { Model.Place: Place.Carpet } => NowState.OnCarpet,
            { Model.Place: Place.Wall } => placed.Degree == 3 ? NowState.OnLeftWall : NowState.OnRightWall,
            _ => NowState.OnFloor,
        };
        // The game counts cells from a different corner than room plans do.
        var (x, y) = state switch
        {
            NowState.OnRightWall => (House.Size - placed.EndX, House.WallCells - placed.Up - high),
            NowState.OnLeftWall => (House.WallCells - placed.Up - high, House.Size - placed.EndY),
            _ => (FloorEndCellIndex - placed.EndY + placed.Up, FloorEndCellIndex - placed.EndX + placed.Up),
        };
        return new(thing.Key, $"IsoAssets/{thing.Name}.asset", (Degree)placed.Degree, state,
            thing.Place switch { Place.Carpet => PutItemType.Carpet, Place.Wall => PutItemType.WallFurniture, _ => PutItemType.Furniture },
            thing.SubTab.ToString(), thing.TopSurfaces.Count > 0, thing.Seats.Count > 0, thing.Small, animationState: thing.Sound == "" ? 1 : 0,
            Furniture.TapAnimationOf(thing))
        {
            Uid = $"{thing.Key}_{x}_{y}",
            IndexX = x,
            IndexY = y,
            WorldPosition = new(WorldPositionOf(state, x, y), 0),
            Children = [],
        };
    }

    /// <summary>Returns the world position of a cell in the first room.</summary>
    public static Vector2 WorldPositionOf(NowState surface, int x, int y) => firstRoomCorner + surface switch
    {
        NowState.OnRightWall => new Vector2(4.73f - HalfCellWidth * x, 1.075f + (.5f * x - y) * WallCellHeight),
        NowState.OnLeftWall => new Vector2(-4.73f + HalfCellWidth * y, 1.075f + (.5f * y - x) * WallCellHeight),
        _ => new Vector2(HalfCellWidth * (x - y), HalfCellHeight * (x + y) - 9.46f),
    };

    static List<PutItemBinaryObject> GetItems(DecorRoomBinaryObject room, NowState state) => (state switch
    {
        NowState.OnCarpet => room.CarpetBinaryObject!.ItemData,
        NowState.OnRightWall => room.WallRightBinaryObject!.ItemData,
        NowState.OnLeftWall => room.WallLeftBinaryObject!.ItemData,
        _ => room.FloorBinaryObject!.ItemData,
    })!;

    static DecorRoomBinaryObject Empty(int number) => DecorModel.CreateEmptyRoom($"Room{number}");

    /// <summary>Returns a home in the format that the game uploads. All rooms except the given ones are empty.</summary>
    /// <param name="pet">The pet that lives in the first room. Null for none.</param>
    public static byte[] Pack(IReadOnlyList<RoomPlan> open, GameCharacterName? pet = null)
    {
        var rooms = open.Select(static (plan, room) => ToRecord(plan, $"Room{room + 1}"))
            .Concat(Enumerable.Range(open.Count + 1, GameConst.DecorModelFileName.Length - open.Count).Select(Empty)).ToList();
        if (pet is { } name)
            rooms[0].FloorBinaryObject!.ItemData!.Add(ToRecord(name));
        return Pack(rooms);
    }

    // The game moves pets to the nearest free place, so all of them can have the same cell. In the front of a room, furniture rarely hides them.
    static PutItemBinaryObject ToRecord(GameCharacterName pet)
    {
        const int cell = FloorStartCellIndex + House.Size / 4;
        return new((int)pet, $"{pet}", Degree.Zero, NowState.Creat, PutItemType.Creature, "Pet", false, false, false, 0, AnimationType.None)
        { IndexX = cell, IndexY = cell, Children = [] };
    }

    static byte[] Pack(IEnumerable<DecorRoomBinaryObject> rooms) => Pack(rooms.Select(static room => (room.RoomKey!, room.SerializeFast())));

    /// <summary>Returns a zip archive. The same content always results in the same bytes.</summary>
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
