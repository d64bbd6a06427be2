using Casolet.App;
using Casolet.Engine;
using Casolet.Rooms;
using Casolet.Ui;

namespace Casolet.State;

/// <summary>
/// The six rooms. They are the player's own until <see cref="SaveRoom"/> puts others in their place; whoever does that
/// calls <see cref="ReLoad"/> when done, or <see cref="Save(List{string})"/> to give the player the new ones.
/// </summary>
public sealed class DecorModel : ManagedCollectionDataModel<DecorRoomBinaryObject>
{
    const string RoomsPicture = "Atlas/Casolet/BasicImage/Img_House_Wall_Ins_11x11";
    const string FloorsPicture = "Atlas/Casolet/BasicImage/Img_House_Floor_PurpleBedRoom_11x11";
    const string FirstRoom = "Room1";

    /// <summary>How far the cells' numbers moved when rooms grew.</summary>
    const int Shift = 88;

    public static readonly string[] RoomKeys = [FirstRoom, "Room2", "Room3", "Room4", "Room5", "Room6"];

    bool _isSaveData;

    protected override void OnInit()
    {
        base.OnInit();
        foreach (var key in RoomKeys)
            Load(key);
        if (_isSaveData)
            Save(null);
    }

    public void ReLoad() => OnInit();

    public override string GetSaveFolder() => "";

    public override void FromBytes(string key, byte[]? bytes)
    {
        if (bytes == null)
        {
            InitRoomData(key);
            return;
        }
        var room = bytes.DeserializeToDecorRoomBinaryObject();
        if (room is not { WallLeftBinaryObject.ItemData: not null, WallRightBinaryObject.ItemData: not null, FloorBinaryObject.ItemData: not null, CarpetBinaryObject.ItemData: not null })
            throw new InvalidDataException("a wall, the floor or the carpets are missing");
        _isSaveData |= SavedFile.Stamp(room, GetSavePath(key));
        collectionSerializer[key] = room;
    }

    /// <summary>All rooms, whatever the keys.</summary>
    public override List<(string Name, byte[] Bytes)> ToBytes(List<string>? keys) =>
        [.. collectionSerializer.Select(entry => (GetFileName(entry.Key), entry.Value.SerializeFast()))];

    /// <summary>Writes all rooms in one step.</summary>
    public void Save(List<string>? models) => ArchiveManager.Instance?.Save(null, ToBytes(null), immediately: true);

    public Dictionary<string, DecorRoomBinaryObject> GetAllRoomData() => collectionSerializer;

    public DecorRoomBinaryObject GetRoomData(string roomKey) => collectionSerializer[roomKey];

    public List<PutItemBinaryObject>? GetItemList(string roomKey, WallType wallType)
    {
        var room = GetRoomData(roomKey);
        return wallType switch
        {
            WallType.LeftWall => room.WallLeftBinaryObject!.ItemData,
            WallType.RightWall => room.WallRightBinaryObject!.ItemData,
            WallType.Floor => room.FloorBinaryObject!.ItemData,
            WallType.Carpet => room.CarpetBinaryObject!.ItemData,
            _ => null,
        };
    }

    /// <summary>The records among which that of a thing at this place is: a surface's, or those of what carries it.</summary>
    public List<PutItemBinaryObject>? ListOf(string roomKey, in PutItemData place)
    {
        var items = GetItemList(roomKey, ItemHelper.GetWallType(place.NowState));
        return place.ParentItem is { } host ? Find(items, host.GetPutItemData().GetUid())?.Children : items;
    }

    public void AddItem(string roomKey, WallType wallType, PutItemBinaryObject item) => GetItemList(roomKey, wallType)?.Add(item);

    public void AddItemInParent(string roomKey, WallType wallType, string parentUid, PutItemBinaryObject item) =>
        Find(GetItemList(roomKey, wallType), parentUid)?.Children!.Add(item);

    public PutItemBinaryObject? DeleteItem(string roomKey, WallType wallType, string itemUid) => Remove(GetItemList(roomKey, wallType), itemUid);

    public PutItemBinaryObject? DeleteItemInParent(string roomKey, WallType wallType, string parentUid, string childUid)
    {
        foreach (var item in GetItemList(roomKey, wallType) ?? [])
            if (item.Uid == parentUid && Remove(item.Children, childUid) is { } child)
                return child;
        return null;
    }

    /// <summary>The carpets stay.</summary>
    public void ClearRoomItem(string roomKey)
    {
        if (!collectionSerializer.TryGetValue(roomKey, out var room))
            return;
        room.FloorBinaryObject!.ItemData!.Clear();
        room.WallLeftBinaryObject!.ItemData!.Clear();
        room.WallRightBinaryObject!.ItemData!.Clear();
    }

    public void ClearChildren(string roomKey, WallType wallType, string parentUid)
    {
        foreach (var item in GetItemList(roomKey, wallType) ?? [])
        {
            if (item.Uid != parentUid)
                continue;
            item.Children!.Clear();
            Save(null);
        }
    }

    /// <summary>Moves and turns an item together with what stands on it.</summary>
    public void AlterItemMove(string roomKey, WallType wallType, PutItemBinaryObject newItemData, string newUid)
    {
        if (Find(GetItemList(roomKey, wallType), newItemData.Uid) is not { } item)
            return;
        var (right, down, turn) = (newItemData.IndexX - item.IndexX, newItemData.IndexY - item.IndexY, newItemData.Degree - item.Degree);
        var way = newItemData.WorldPosition - item.WorldPosition;
        Place(item, newItemData, newUid);
        foreach (var child in item.Children!)
        {
            child.IndexX += right;
            child.IndexY += down;
            child.Uid = $"{child.ConfigKey}_{child.IndexX}_{child.IndexY}";
            child.Degree = (Degree)(((int)child.Degree + turn + 4) % 4);
            child.WorldPosition += way;
        }
    }

    public void AlterItemOnlySelf(string roomKey, WallType wallType, PutItemBinaryObject newItemData, string newUid)
    {
        if (Find(GetItemList(roomKey, wallType), newItemData.Uid) is { } item)
            Place(item, newItemData, newUid);
    }

    public void AlterItemChildren(string roomKey, WallType wallType, PutItemBinaryObject newItemData, string parentUid, string newUid)
    {
        foreach (var child in ChildrenOf(roomKey, wallType, parentUid, newItemData.Uid))
        {
            Place(child, newItemData, newUid);
            child.NowState = newItemData.NowState;
        }
    }

    public void RotateItemOnParent(string roomKey, WallType wallType, string parentUid, string childNewUid, PutItemBinaryObject newItemData)
    {
        foreach (var child in ChildrenOf(roomKey, wallType, parentUid, newItemData.Uid))
            Place(child, newItemData, childNewUid);
    }

    public void SetWallpaperAssetPath(string roomKey, WallType wallType, string newAssetPath, int useKey)
    {
        var room = GetRoomData(roomKey);
        switch (wallType)
        {
            case WallType.LeftWall or WallType.RightWall:
                var wall = wallType == WallType.LeftWall ? room.WallLeftBinaryObject! : room.WallRightBinaryObject!;
                (wall.WallpaperAssetPath, wall.PaperUesKey) = (newAssetPath, useKey);
                break;
            case WallType.Floor:
                (room.FloorBinaryObject!.FloorPaperAssetPath, room.FloorBinaryObject.PaperUesKey) = (newAssetPath, useKey);
                break;
        }
    }

    public int GetPaperUseKey(string roomKey, WallType wallType)
    {
        var room = GetRoomData(roomKey);
        return wallType switch
        {
            WallType.LeftWall => room.WallLeftBinaryObject!.PaperUesKey,
            WallType.RightWall => room.WallRightBinaryObject!.PaperUesKey,
            WallType.Floor => room.FloorBinaryObject!.PaperUesKey,
            _ => 1,
        };
    }

    public void AlterItemAniState(string roomKey, WallType wallType, string itemUid, int newAniState) =>
        Switch(GetItemList(roomKey, wallType), itemUid, newAniState);

    public void AlterItemAniStateHasParent(string roomKey, WallType wallType, string parentUid, string itemUid, int newAniState)
    {
        if (GetItemList(roomKey, wallType) is { } items)
            Switch(Find(items, parentUid)?.Children ?? [], itemUid, newAniState);
    }

    public void UnlockRoom(string roomKey)
    {
        GetRoomData(roomKey).HasUnlock = true;
        Save(null);
    }

    /// <summary>Shows these rooms instead of those that are there. Nothing is written yet.</summary>
    public void SaveRoom(List<DecorRoomBinaryObject> roomData)
    {
        collectionSerializer.Clear();
        foreach (var room in roomData)
        {
            if (room.SaveVersions == 0)
                Renumber(room);
            room.SaveVersions = 1;
            collectionSerializer[room.RoomKey!] = room;
        }
    }

    // A room that can't be read is kept aside, and the player begins that one anew.
    void Load(string key)
    {
        try
        {
            FromBytes(key, LoadSave(key));
        }
        catch (Exception problem)
        {
            this.LogError($"{key} can't be read: {problem.Message}");
            SetAside.Move(GetSavePath(key));
            InitRoomData(key);
        }
    }

    byte[]? LoadSave(string key) => SavedFile.Find(GetSavePath(key)) ? File.ReadAllBytes(GetSavePath(key)) : null;

    void InitRoomData(string key)
    {
        collectionSerializer[key] = EmptyRoom(key);
        if (key != FirstRoom)
            return;
        try
        {
            FromBytes(key, ProgramAround.ReadAsset("MatchTaskSaveData/Room1.bytes") ?? throw new FileNotFoundException("it isn't there"));
            collectionSerializer[key].SaveVersions = 1;
        }
        catch (Exception problem)
        {
            this.LogError($"MatchTaskSaveData/Room1.bytes: {problem.Message}");
        }
    }

    /// <summary>A locked room in the default papers.</summary>
    public static DecorRoomBinaryObject EmptyRoom(string key) => new()
    {
        RoomKey = key,
        SaveVersions = 1,
        WallLeftBinaryObject = new() { WallType = WallType.LeftWall, WallpaperAssetPath = RoomsPicture, PaperUesKey = 100518, ItemData = [] },
        WallRightBinaryObject = new() { WallType = WallType.RightWall, WallpaperAssetPath = RoomsPicture, PaperUesKey = 101018, ItemData = [] },
        FloorBinaryObject = new() { FloorPaperAssetPath = FloorsPicture, PaperUesKey = 100017, ItemData = [] },
        CarpetBinaryObject = new() { ItemData = [] },
    };

    void Switch(List<PutItemBinaryObject>? items, string uid, int state)
    {
        if (items == null)
            return;
        if (Find(items, uid) is { } item)
            item.AnimationState = state;
        Save(null);
    }

    IEnumerable<PutItemBinaryObject> ChildrenOf(string roomKey, WallType wallType, string parentUid, string? uid) =>
        Find(GetItemList(roomKey, wallType), parentUid)?.Children!.Where(child => child.Uid == uid).ToArray() ?? [];

    static PutItemBinaryObject? Find(List<PutItemBinaryObject>? items, string? uid) => items?.Find(item => item.Uid == uid);

    static PutItemBinaryObject? Remove(List<PutItemBinaryObject>? items, string uid)
    {
        var item = Find(items, uid);
        if (item != null)
            items!.Remove(item);
        return item;
    }

    static void Place(PutItemBinaryObject item, PutItemBinaryObject like, string uid)
    {
        item.Uid = uid;
        item.IndexX = like.IndexX;
        item.IndexY = like.IndexY;
        item.Degree = like.Degree;
        item.WorldPosition = like.WorldPosition;
    }

    static void Renumber(DecorRoomBinaryObject room)
    {
        foreach (var item in room.FloorBinaryObject!.ItemData!)
        {
            item.IndexX += item.IndexX < Shift ? Shift : 0;
            item.IndexY += item.IndexY < Shift ? Shift : 0;
            ShiftChildren(item);
        }
        foreach (var item in room.CarpetBinaryObject!.ItemData!)
            if (item is { IndexX: < Shift, IndexY: < Shift })
                (item.IndexX, item.IndexY) = (item.IndexX + Shift, item.IndexY + Shift);
        room.WallLeftBinaryObject!.ItemData!.ForEach(ShiftChildren);
        room.WallRightBinaryObject!.ItemData!.ForEach(ShiftChildren);
    }

    static void ShiftChildren(PutItemBinaryObject item)
    {
        foreach (var child in item.Children!)
            (child.IndexX, child.IndexY) = (child.IndexX + Shift, child.IndexY + Shift);
    }
}
