using Casolet.Config;
using Casolet.State;

namespace Casolet.Rooms;

/// <summary>
/// Checks a home from another player before it is shown. The result contains only what a player could have placed in this game: known items and
/// wallpapers, each item on free cells, and no pet twice. The records are recreated, so no other data from the sender remains.
/// </summary>
public static class HomeSanitizer
{
    /// <summary>Maximum size of a room's record, in bytes. No real room is that large.</summary>
    const int MaxRoomBytes = 256 << 10;

    static readonly WallType[] surfaces = [WallType.Carpet, WallType.Floor, WallType.LeftWall, WallType.RightWall];

    /// <param name="receivedRooms">The serialized rooms, by room key.</param>
    /// <param name="configOf">Returns the table row of an item, wallpaper or flooring. Null if it doesn't exist in this version.</param>
    /// <returns>All six rooms. Missing ones are locked and empty. Null if there is nothing to see in any room.</returns>
    public static Dictionary<string, DecorRoomBinaryObject>? Sanitize(
        IReadOnlyDictionary<string, byte[]> receivedRooms, Func<int, PutItemTemplate?> configOf)
    {
        var single = new HashSet<int>();
        // Keeps the assets in memory. Otherwise, a home with thousands of invalid items would load the same assets again and again, for minutes.
        var assets = new HashSet<IsoObjectAsset>();
        var home = GameConst.DecorModelFileName.ToDictionary(static key => key,
            key => RebuildRoom(key, receivedRooms.GetValueOrDefault(key), configOf, ItemConfigOf, assets));
        // Visits start in the first room, so it can't be locked.
        home[GameConst.DefaultSelectRoomKey].HasUnlock = true;
        return home.Values.Any(static room => room.HasUnlock && surfaces.Any(surface => room.GetItemsOn(surface)!.Count > 0)) ? home : null;

        PutItemTemplate? ItemConfigOf(int key) => configOf(key) is { } row && (!row.sole || single.Add(row.useKey)) ? row : null;
    }

    static DecorRoomBinaryObject RebuildRoom(string key, byte[]? bytes,
        Func<int, PutItemTemplate?> paperConfigOf, Func<int, PutItemTemplate?> itemConfigOf, HashSet<IsoObjectAsset> assets)
    {
        if (bytes is not { Length: > 0 and <= MaxRoomBytes })
            return DecorModel.CreateEmptyRoom(key);
        try
        {
            var sent = DecorModel.Read(bytes);
            var room = new FurnishedRoom(DecorModel.CreateEmptyRoom(key), default);
            room.Record.HasUnlock = sent.HasUnlock;
            foreach (var surface in surfaces)
            {
                if (paperConfigOf(sent.GetWallpaperOrFlooringId(surface)) is { } paper && IsPaperFor(surface, paper))
                    room.SetWallpaperOrFlooring(surface, paper.dataAssetPath, paper.useKey);
                foreach (var thing in sent.GetItemsOn(surface)!)
                    Place(room, surface, thing, itemConfigOf, assets, host: null);
            }
            return room.Record;
        }
        catch (Exception problem)
        {
            Log.Warning($"{key} in another player's home can't be read: {problem.Message}");
            return DecorModel.CreateEmptyRoom(key);
        }
    }

    static bool IsPaperFor(WallType surface, PutItemTemplate paper) => surface switch
    {
        WallType.LeftWall => paper is { type: (int)PutItemType.Wallpaper, belongTab: "Wall_L" },
        WallType.RightWall => paper is { type: (int)PutItemType.Wallpaper, belongTab: "Wall_R" },
        WallType.Floor => paper.type == (int)PutItemType.Floor,
        _ => false,
    };

    static void Place(FurnishedRoom room, WallType surface, PutItemBinaryObject? sent,
        Func<int, PutItemTemplate?> itemConfigOf, HashSet<IsoObjectAsset> assets, PutItem? host)
    {
        if (sent == null || itemConfigOf(sent.ConfigKey) is not { } row || !IsAllowedOn((PutItemType)row.type, surface))
            return;
        var degree = surface switch
        {
            WallType.LeftWall => Degree.TwoSeventy,
            WallType.RightWall => Degree.Zero,
            _ => (Degree)((int)sent.Degree & 3),
        };
        var record = new PutItemBinaryObject(row.useKey, row.dataAssetPath, degree, NowState.Creat, (PutItemType)row.type, row.belongTab,
            row.canPutItem, row.canPutNpc, row.canSet, sent.AnimationState == 1 ? 1 : 0, (AnimationType)row.animationType)
        { Children = [] };
        if (record.PutItemType == PutItemType.Creature)
        {
            // Only make sure that the pet's cell exists. If the cell is occupied, the pet gets another one when the room is loaded.
            const int end = FloorGridBase.First + FloorGridBase.Count;
            (record.IndexX, record.IndexY) = (Math.Clamp(sent.IndexX, 0, end), Math.Clamp(sent.IndexY, 0, end));
            (host?.Record.Children ?? room.Record.GetItemsOn(surface))!.Add(record);
            return;
        }
        var cells = room.GetSurfaceGrid(surface switch
        {
            WallType.Carpet => NowState.OnCarpet,
            WallType.LeftWall => NowState.OnLeftWall,
            WallType.RightWall => NowState.OnRightWall,
            _ => NowState.OnFloor,
        });
        var cell = new Vector2Int(sent.IndexX, sent.IndexY);
        // Loading an item takes a long time. Skip it if it's already clear that the item doesn't fit.
        if (host == null ? cells.GetCell(cell) is not { IsInit: true, IsUsed: false } : !row.canSet || !host.CanPutItem)
            return;
        if (PutItem.Make(room, record, row) is not { } thing)
            return;
        assets.Add(thing.Asset);
        var place = host == null ? cells.TryPutDownItem(thing, cell)
            : host.CanHold(thing)
                ? host.GetPlaceOnTop(thing, sent.IndexX - host.TopSurfaceCellOffset.X, sent.IndexY - host.TopSurfaceCellOffset.Y)
            : default;
        if (!place.CanPut)
            return;
        thing.Put(place);
        foreach (var child in sent.Children ?? [])
            Place(room, WallType.Floor, child, itemConfigOf, assets, thing);
    }

    static bool IsAllowedOn(PutItemType type, WallType surface) => type switch
    {
        PutItemType.Carpet => surface == WallType.Carpet,
        PutItemType.WallFurniture => surface is WallType.LeftWall or WallType.RightWall,
        PutItemType.Furniture or PutItemType.Creature => surface == WallType.Floor,
        _ => false,
    };
}
