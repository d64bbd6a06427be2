using Casolet.Engine;

namespace Casolet.State;

/// <summary>
/// The six rooms. They are the player's own until <see cref="SaveRoom"/> puts others in their place; whoever does that
/// calls <see cref="ReLoad"/> when done, or <see cref="Save(List{string})"/> to give the player the new ones.
/// </summary>
public sealed class DecorModel : ManagedCollectionDataModel<DecorRoomBinaryObject>
{
    const string RoomsPicture = "Atlas/Casolet/BasicImage/Img_House_Wall_Ins_11x11";
    const string FloorsPicture = "Atlas/Casolet/BasicImage/Img_House_Floor_PurpleBedRoom_11x11";

    /// <summary>How far the cells' numbers moved when rooms grew.</summary>
    const int Shift = 88;

    readonly HashSet<string> changed = [];
    bool _isSaveData;

    protected override void OnInit() => ReLoad();

    /// <summary>Forgets what was changed and not saved.</summary>
    public void ReLoad()
    {
        base.OnInit();
        changed.Clear();
        foreach (var key in GameConst.DecorModelFileName)
            Load(key);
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
        // The file's name decides which room it is: what it says itself could put new furniture into another one.
        room.RoomKey = key;
        _isSaveData |= SavedFile.Stamp(room, GetSavePath(key));
        collectionSerializer[key] = room;
    }

    public override void Save() => Save(null);

    public override void Save(string fileName) => Save([fileName]);

    /// <summary>Writes these rooms in one step, or all.</summary>
    public void Save(List<string>? keys)
    {
        changed.ExceptWith(keys ?? [.. collectionSerializer.Keys]);
        ArchiveManager.Instance?.Save(null, ToBytes(keys), immediately: true);
    }

    /// <summary>The room isn't as it was written any more. False if it isn't among these: then it is somebody else's, and never written.</summary>
    public bool Change(DecorRoomBinaryObject room)
    {
        if (collectionSerializer.GetValueOrDefault(room.RoomKey!) != room)
            return false;
        changed.Add(room.RoomKey!);
        return true;
    }

    /// <summary>Writes what has changed.</summary>
    public void SaveChanged()
    {
        if (changed.Count > 0)
            Save([.. changed.Order()]);
    }

    /// <summary>All rooms as they travel, by their keys.</summary>
    public Dictionary<string, byte[]> Pack() => GameConst.DecorModelFileName.ToDictionary(static key => key, key => GetRoomData(key).SerializeFast());

    public Dictionary<string, DecorRoomBinaryObject> GetAllRoomData() => collectionSerializer;

    public DecorRoomBinaryObject GetRoomData(string roomKey) => collectionSerializer[roomKey];

    public List<PutItemBinaryObject>? GetItemList(string roomKey, WallType wallType) => GetRoomData(roomKey).ItemsOn(wallType);

    public int GetPaperUseKey(string roomKey, WallType wallType) => GetRoomData(roomKey).PaperOn(wallType);

    /// <summary>A room that this version doesn't have stays as it was saved.</summary>
    public void UnlockRoom(string roomKey)
    {
        if (collectionSerializer.GetValueOrDefault(roomKey) is not { HasUnlock: false } room)
            return;
        room.HasUnlock = true;
        Save([roomKey]);
    }

    /// <summary>Shows these rooms instead of those that are there. Nothing is written yet.</summary>
    public void SaveRoom(List<DecorRoomBinaryObject> roomData)
    {
        collectionSerializer.Clear();
        changed.Clear();
        foreach (var room in roomData)
        {
            if (room.SaveVersions == 0)
                Renumber(room);
            collectionSerializer[room.RoomKey!] = room;
        }
    }

    // A room that can't be read is kept aside, and is as it was saved last; only without that the player begins it anew.
    void Load(string key)
    {
        try
        {
            FromBytes(key, LoadSave(key));
        }
        catch (Exception problem)
        {
            this.LogError($"{key} can't be read: {problem.Message}");
            if (Spare.Use(GetSavePath(key), bytes => FromBytes(key, bytes)))
                _isSaveData = true;
            else
                InitRoomData(key);
        }
    }

    byte[]? LoadSave(string key) => SavedFile.Find(this, GetSavePath(key)) ? SavedFile.Read(GetSavePath(key)) : null;

    void InitRoomData(string key)
    {
        collectionSerializer[key] = EmptyRoom(key);
        if (key != GameConst.DefaultSelectRoomKey)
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

    /// <exception cref="InvalidDataException">It isn't a whole room.</exception>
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
        room.SaveVersions = 1;
    }

    static void ShiftChildren(PutItemBinaryObject item)
    {
        foreach (var child in item.Children!)
            (child.IndexX, child.IndexY) = (child.IndexX + Shift, child.IndexY + Shift);
    }
}
