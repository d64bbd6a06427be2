namespace Casolet.State;

/// <summary>
/// The player's six rooms. A page can replace them in memory with <see cref="SaveRoom"/>, for example with a friend's rooms. Later, it must call
/// <see cref="ReLoad"/> to restore the player's rooms, or <see cref="Save(List{string})"/> to save the new ones in their place.
/// </summary>
public sealed class DecorModel : ManagedCollectionDataModel<DecorRoomBinaryObject>
{
    /// <summary>Ids of the wallpapers and the flooring of an empty room.</summary>
    public const int DefaultFlooringId = 100017, DefaultLeftWallpaperId = 100518, DefaultRightWallpaperId = 101018;

    const string DefaultWallpaperPath = "Atlas/Casolet/BasicImage/Img_House_Wall_Ins_11x11";
    const string DefaultFlooringPath = "Atlas/Casolet/BasicImage/Img_House_Floor_PurpleBedRoom_11x11";

    /// <summary>Added to the cell indices of old saves, in which the cells of the floor start at 0 instead of 88.</summary>
    const int OldSaveCellIndexOffset = 88;

    readonly HashSet<string> changed = [];

    // The last saved content of the player's rooms, by file name. The files are only read once, because another program may block them later.
    readonly Dictionary<string, byte[]?> saved = [];
    bool _isSaveData;

    protected override void OnInit()
    {
        foreach (var key in GameConst.DecorModelFileName)
            saved[GetFileName(key)] = SaveFileIO.Load(this, GetSavePath(key), static bytes => Read(bytes));
        ReLoad();
    }

    /// <summary>Restores the player's rooms as they were last saved. Unsaved changes are lost.</summary>
    public void ReLoad()
    {
        base.OnInit();
        changed.Clear();
        foreach (var key in GameConst.DecorModelFileName)
            FromBytes(key, saved[GetFileName(key)]);
        if (_isSaveData)
            Save();
        _isSaveData = false;
    }

    public override string GetSaveFolder() => "";

    public override void FromBytes(string key, byte[]? bytes)
    {
        if (bytes == null)
        {
            InitRoomData(key);
            return;
        }
        var room = Read(bytes);
        // Use the key from the file's name. If the key in the file is wrong, new furniture could end up in another room.
        room.RoomKey = key;
        _isSaveData |= SaveFileIO.Stamp(room, GetSavePath(key));
        collectionSerializer[key] = room;
        // The data can come from a backup that is being restored.
        saved[GetFileName(key)] = bytes;
    }

    public override void Save() => Save(null);

    public override void Save(string fileName) => Save([fileName]);

    /// <summary>Saves the rooms with the given keys in one step, or all rooms if there are no keys.</summary>
    public void Save(List<string>? keys)
    {
        changed.ExceptWith(keys ?? [.. collectionSerializer.Keys]);
        var files = ToBytes(keys);
        foreach (var (name, bytes) in files)
            saved[name] = bytes;
        ArchiveManager.Instance?.Save(null, files, immediately: true);
    }

    /// <summary>Marks a room to be written by <see cref="SaveChangedRooms"/>. Returns false if this model doesn't contain the room.</summary>
    public bool Change(DecorRoomBinaryObject room)
    {
        if (collectionSerializer.GetValueOrDefault(room.RoomKey!) != room)
            return false;
        changed.Add(room.RoomKey!);
        return true;
    }

    /// <summary>Saves all rooms that were marked by <see cref="Change"/>.</summary>
    public void SaveChangedRooms()
    {
        if (changed.Count > 0)
            Save([.. changed.Order()]);
    }

    /// <summary>Returns the serialized data of all rooms for an upload, by room key.</summary>
    public Dictionary<string, byte[]> Pack() => GameConst.DecorModelFileName.ToDictionary(static key => key, key => GetRoomData(key).SerializeFast());

    public Dictionary<string, DecorRoomBinaryObject> GetAllRoomData() => collectionSerializer;

    public DecorRoomBinaryObject GetRoomData(string roomKey) => collectionSerializer[roomKey];

    public List<PutItemBinaryObject>? GetItemList(string roomKey, WallType wallType) => GetRoomData(roomKey).GetItemsOn(wallType);

    public int GetPaperUseKey(string roomKey, WallType wallType) => GetRoomData(roomKey).GetWallpaperOrFlooringId(wallType);

    /// <summary>Unlocks a room and saves it. Does nothing if this version has no room with that key.</summary>
    public void UnlockRoom(string roomKey)
    {
        if (collectionSerializer.GetValueOrDefault(roomKey) is not { HasUnlock: false } room)
            return;
        room.HasUnlock = true;
        Save([roomKey]);
    }

    /// <summary>Replaces the rooms in memory. Despite its name, this method writes nothing to the disk.</summary>
    public void SaveRoom(List<DecorRoomBinaryObject> roomData)
    {
        collectionSerializer.Clear();
        changed.Clear();
        foreach (var room in roomData)
        {
            if (room.SaveVersions == 0)
                MigrateCellIndices(room);
            collectionSerializer[room.RoomKey!] = room;
        }
    }

    void InitRoomData(string key)
    {
        collectionSerializer[key] = CreateEmptyRoom(key);
        if (key != GameConst.DefaultSelectRoomKey)
            return;
        try
        {
            FromBytes(key, AppEnvironment.ReadAsset("MatchTaskSaveData/Room1.bytes") ?? throw new FileNotFoundException("the file doesn't exist"));
            collectionSerializer[key].SaveVersions = 1;
        }
        catch (Exception problem)
        {
            this.LogError($"MatchTaskSaveData/Room1.bytes: {problem.Message}");
        }
    }

    /// <exception cref="InvalidDataException">The data of a wall, the floor or the carpets is missing.</exception>
    public static DecorRoomBinaryObject Read(byte[] bytes)
    {
        var room = bytes.DeserializeToDecorRoomBinaryObject();
        if (room is not
            {
                WallLeftBinaryObject.ItemData: not null,
                WallRightBinaryObject.ItemData: not null,
                FloorBinaryObject.ItemData: not null,
                CarpetBinaryObject.ItemData: not null,
            })
            throw new InvalidDataException("a wall, the floor or the carpets are missing");
        return room;
    }

    /// <summary>Creates a locked room without furniture, with the default wallpaper and flooring.</summary>
    public static DecorRoomBinaryObject CreateEmptyRoom(string key) => new()
    {
        RoomKey = key,
        SaveVersions = 1,
        WallLeftBinaryObject = CreateEmptyWall(WallType.LeftWall, DefaultLeftWallpaperId),
        WallRightBinaryObject = CreateEmptyWall(WallType.RightWall, DefaultRightWallpaperId),
        FloorBinaryObject = new() { FloorPaperAssetPath = DefaultFlooringPath, PaperUesKey = DefaultFlooringId, ItemData = [] },
        CarpetBinaryObject = new() { ItemData = [] },
    };

    static WallBinaryObject CreateEmptyWall(WallType wallType, int wallpaperId) =>
        new() { WallType = wallType, WallpaperAssetPath = DefaultWallpaperPath, PaperUesKey = wallpaperId, ItemData = [] };

    static void MigrateCellIndices(DecorRoomBinaryObject room)
    {
        foreach (var item in room.FloorBinaryObject!.ItemData!)
        {
            item.IndexX += item.IndexX < OldSaveCellIndexOffset ? OldSaveCellIndexOffset : 0;
            item.IndexY += item.IndexY < OldSaveCellIndexOffset ? OldSaveCellIndexOffset : 0;
            ShiftChildIndices(item);
        }
        foreach (var item in room.CarpetBinaryObject!.ItemData!)
            if (item is { IndexX: < OldSaveCellIndexOffset, IndexY: < OldSaveCellIndexOffset })
                (item.IndexX, item.IndexY) = (item.IndexX + OldSaveCellIndexOffset, item.IndexY + OldSaveCellIndexOffset);
        room.WallLeftBinaryObject!.ItemData!.ForEach(ShiftChildIndices);
        room.WallRightBinaryObject!.ItemData!.ForEach(ShiftChildIndices);
        room.SaveVersions = 1;
    }

    static void ShiftChildIndices(PutItemBinaryObject item)
    {
        foreach (var child in item.Children!)
            (child.IndexX, child.IndexY) = (child.IndexX + OldSaveCellIndexOffset, child.IndexY + OldSaveCellIndexOffset);
    }
}
