using Casolet.Config;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Tabs;

namespace Casolet.Decor;

/// <summary>Manages the rooms of the current page, the selected item, and the furniture catalogue.</summary>
public sealed partial class DecorSystem : BaseUpTabSystem
{
    readonly Dictionary<int, PutItemTemplate> _putItemConfigDic = [];
    readonly Dictionary<string, Room> _rooms = [];
    readonly List<int> usedItemIds = [];

    Dictionary<string, DecorRoomBinaryObject>? _otherPlayerData;
    bool _notShowGray;
    bool _isNearCreat;
    Room? _nowSelectRoom;
    BasePutItemController? _nowSelectItem;
    DecorUndoData? _decorData;

    // Ids of the item, the wallpapers and the flooring that the catalogue marks as selected.
    public int SelectItemId => _nowSelectItem?.GetConfigKey() ?? 0;
    public int SelectLeftWallItemId { get; private set; }
    public int SelectRightWallItemId { get; private set; }
    public int SelectFloorItemId { get; private set; }

    /// <summary>Ids of all items, wallpapers and floorings in the rooms of the current page. Contains an id once for each copy of an item.</summary>
    public IReadOnlyList<int> UseInts => usedItemIds;

    /// <summary>Returns the ids of all pets in the player's saved rooms, even if the current page doesn't show these rooms.</summary>
    public IEnumerable<int> GetAllRoomCreatedPet() => this.GetModel<DecorModel>().GetAllRoomData().Values
        .SelectMany(static room => room.GetAllItems())
        .Where(static thing => thing.BelongTab == "Pet")
        .Select(static thing => thing.ConfigKey)
        .Distinct();

    /// <summary>Whether changes to the rooms are saved. False if the rooms don't belong to the player.</summary>
    public bool GetNeedSaveData { get; private set; }

    /// <summary>Whether there are unsaved changes.</summary>
    public bool NeedPopSureUI { get; set; }

    /// <summary>Where the player opened the page from, for analytics. If it is 0, nothing is reported.</summary>
    public int BvSource { get; set; }

    /// <summary>Whether all rooms have been created.</summary>
    public bool RoomCreatOver { get; private set; }

    protected override void OnInit()
    {
        base.OnInit();
        foreach (var key in this.GetModel<GameModel>().UnlockedRoomKey ?? [])
            this.GetModel<DecorModel>().UnlockRoom(key);
        foreach (var row in PutItemTemplateByte.Instance?.Lis("") ?? [])
            _putItemConfigDic[row.useKey] = row;
        this.RegisterEvent<RoomItemChangedEvent>(Follow);
        this.RegisterEvent<WallpaperOrFlooringChangedEvent>(Follow);
        this.RegisterEvent<BackgroundPressedEvent>(_ => this.SendCommand(new CancelSelectItemCommand()));
        this.RegisterEvent<RoomTappedEvent>(room => this.SendCommand(new ChangeRoomCommand(room.RoomKey, canMove: false)));
    }

    public override void InitializationCacheData()
    {
        tabsData = this.SendQuery(new DecorTabSystemCachePlayerTabDataQuery(false));
        assetsDic = this.SendQuery(new DecorUpTabSystemAssetsCacheQuery());
        tabIdDic = this.SendQuery(new DecorSubTabBelongDicQuery());
        gameAssetType = "Decor";
    }

    /// <summary>Unlocks everything in the furniture catalogue except pets.</summary>
    public void UnLockAllData()
    {
        tabsData = this.SendQuery(new DecorTabSystemCachePlayerTabDataQuery(true));
        BuildCache(tabsData);
    }

    public PutItemTemplate? GetPutItemConfig(int useKey) => _putItemConfigDic.GetValueOrDefault(useKey);

    /// <summary>Sets which rooms the current page uses: the player's own rooms, or the given ones. Called when a page opens.</summary>
    /// <param name="otherPlayerData">Records of rooms that don't belong to the player, by room key. They are never saved.</param>
    public void RefreshNowPage(Dictionary<string, DecorRoomBinaryObject>? otherPlayerData = null)
    {
        var page = this.GetSystem<GameSystem>().Page;
        (GetNeedSaveData, _isNearCreat, _notShowGray) = (page.SavesRooms && otherPlayerData == null, page.IsForMatchTask, !page.IsForDecorating);
        _otherPlayerData = otherPlayerData;
        this.SendEvent<ShownRoomsChangedEvent>();
    }

    /// <summary>Returns a room of the player who is being visited. Null in the player's own home, and while decorating.</summary>
    public DecorRoomBinaryObject? FindVisitedRoom(string roomKey) =>
        this.GetSystem<GameSystem>().Page.IsForDecorating ? null : _otherPlayerData?.GetValueOrDefault(roomKey);

    /// <summary>Creates all rooms and selects the first one.</summary>
    public IEnumerator CreateRoom(StageObject roomRoot, IReadOnlyList<StageObject> roomLocalPos)
    {
        _rooms.Clear();
        RoomCreatOver = false;
        for (var i = roomLocalPos.Count; i > 0; i--)
        {
            var key = $"{GameConst.RoomNamePre}{i}";
            var room = ResourceUtil.InstantiateDump("Blueprints/Casolet/Room.blueprint", roomRoot)!.Get<Room>()!;
            room.Object.Name = key;
            _rooms[key] = _nowSelectRoom = room;
            var record = _otherPlayerData?[key] ?? this.GetModel<DecorModel>().GetRoomData(key);
            room.InitRoom(record, roomLocalPos[i - 1].LocalPosition);
            yield return this.SendCommand(new InitRoomCreatPutItemCommand(room.Model));
            if (record.HasUnlock)
                foreach (var surface in (WallType[])[WallType.Floor, WallType.LeftWall, WallType.RightWall])
                    Use(record.GetWallpaperOrFlooringId(surface));
        }
        // The front row consists of rooms 1, 2 and 5, the back row of rooms 3, 4 and 6. 0 means that there is no room on that side.
        foreach (var (room, next, pre, right, left) in ((int, int, int, int, int)[])[
            (1, 2, 0, 3, 0), (2, 5, 1, 4, 0), (5, 0, 2, 6, 0), (3, 4, 0, 0, 1), (4, 6, 3, 0, 2), (6, 0, 4, 0, 5)])
            Number(room)?.SetNeighbours(Number(next), Number(pre), Number(right), Number(left));
        _nowSelectRoom = GetRoom(GameConst.DefaultSelectRoomKey);
        ShowRooms();
        RoomCreatOver = true;
        this.GetSystem<RoomPreloadSystem>().Clear();

        Room? Number(int number) => _rooms.GetValueOrDefault($"{GameConst.RoomNamePre}{number}");
    }

    /// <summary>Returns false if the room is already selected.</summary>
    public bool ChangeSelectRoom(string roomKey)
    {
        if (roomKey == GetNowSelectRoomKey())
            return false;
        this.SendEvent<BeforeChangeRoomEvent>();
        _nowSelectRoom = GetRoom(roomKey);
        ShowRooms();
        this.SendEvent<ChangeRoomEvent>();
        return true;
    }

    public void UnlockRoom(string roomKey)
    {
        GetRoom(roomKey).Unlock();
        ShowRooms();
    }

    /// <summary>Removes all references to the rooms of the previous page, which are destroyed with it.</summary>
    public void ClearLastSceneData()
    {
        foreach (var room in _rooms.Values)
            if (room.Exists())
                room.Object.SetActive(false);
        _rooms.Clear();
        usedItemIds.Clear();
        (_nowSelectRoom, _nowSelectItem, _decorData) = (null, null, null);
    }

    public Room GetNowSelectRoom() => _nowSelectRoom!;

    public string GetNowSelectRoomKey() => _nowSelectRoom?.GetRoomKey() ?? "";

    public Room GetRoom(string roomKey) => _rooms[roomKey];

    public IReadOnlyList<BasePutItemController> GetSelectRoomAllItem() => _nowSelectRoom?.GetAllItem() ?? [];

    public IReadOnlyList<BasePutItemController> GetAllRoomAllItem() => [.. _rooms.Values.SelectMany(static room => room.GetAllItem())];

    /// <summary>Returns the controller that displays an item.</summary>
    public BasePutItemController? Find(PutItem item) => _rooms.GetValueOrDefault(item.Room.RoomKey)?.Find(item);

    public SkeletonPutItemController? GetSkeletonItem(GameCharacterName npcKey) =>
        GetAllRoomAllItem().OfType<SkeletonPutItemController>().FirstOrDefault(character => character.CharacterName == npcKey);

    public void RemoveCharacters(IEnumerable<GameCharacterName> people)
    {
        foreach (var person in people)
            GetSkeletonItem(person)?.Item.Remove(ItemChangeCause.Walking);
    }

    /// <summary>Whether an item can be added. Some items can exist only once in all rooms.</summary>
    public bool CheckIsCanCreateItem(int key) => GetPutItemConfig(key)?.sole != true || !HasCreat(key);

    public bool HasCreat(int key) => usedItemIds.Contains(key);

    public void Select(PutItem item) => SetNowSelectItem(Find(item)!);

    /// <summary>Selects an item. While decorating, all other items are dimmed, except the items on top of the selected one.</summary>
    public void SetNowSelectItem(BasePutItemController item)
    {
        if (item == _nowSelectItem)
            return;
        _nowSelectItem = item;
        this.SendEvent<RefreshCurrentSelect>();
        if (this.GetSystem<GameSystem>().Page.IsForDecorating)
            foreach (var other in GetAllRoomAllItem())
                if (other != item && other.Parent != item)
                    other.OnSelectOtherPutItem();
        item.OnSelect();
        this.SendEvent(new ItemSelectedEvent(item.Item));
    }

    public bool IsSelectItem(BasePutItemController item) => item == _nowSelectItem;

    public BasePutItemController? SelectedItem => _nowSelectItem;

    public bool HasSelectItem() => _nowSelectItem != null;

    /// <summary>Clears the selection. If the selected item doesn't fit where it is, it returns to its previous place.</summary>
    /// <param name="playQ">Whether the item is squashed and stretched for a moment.</param>
    public void ClearNowSelectItem(bool playQ)
    {
        if (_nowSelectItem is { } item && item.Exists())
        {
            if (playQ)
                item.PlayQScaleEffect();
            if (item.isInInvalidPos)
                this.SendCommand(new ResetItemToOriginalPosCommand(item));
        }
        _nowSelectItem = null;
        this.SendEvent<RefreshCurrentSelect>();
    }

    /// <summary>Marks the room's current wallpapers and flooring as selected in the catalogue.</summary>
    void RefreshSelectedPapers()
    {
        var room = GetNowSelectRoom().Model.Record;
        SelectFloorItemId = room.GetWallpaperOrFlooringId(WallType.Floor);
        SelectLeftWallItemId = room.GetWallpaperOrFlooringId(WallType.LeftWall);
        SelectRightWallItemId = room.GetWallpaperOrFlooringId(WallType.RightWall);
        this.SendEvent<RefreshCurrentSelect>();
    }

    public bool HasDecorUndoData() => _decorData != null;

    public void SetDecorUndoData(DecorUndoData? data)
    {
        _decorData = data;
        this.SendEvent<ItemUndoChangeEvent>();
    }

    /// <summary>Returns the last operation and forgets it, so that it can be undone only once.</summary>
    public DecorUndoData? GetDecorUndoData()
    {
        var data = _decorData;
        SetDecorUndoData(null);
        return data;
    }

    public void ClearDecorUndoData() => SetDecorUndoData(null);

    // Updates which items the catalogue marks as used, and records that there are unsaved changes.
    void Follow(RoomItemChangedEvent e)
    {
        var key = e.Item.Record.ConfigKey;
        if (e.ChangeType == ItemChangeType.Placed)
            Use(key);
        else if (e.ChangeType == ItemChangeType.Removed)
        {
            RemoveUsedItemId(key);
            if (_nowSelectItem?.Item == e.Item)
                ClearNowSelectItem(playQ: false);
        }
        if (e.IsFurnishing)
            Change(e.Item.Room);
        if (e.ChangeType is ItemChangeType.Placed or ItemChangeType.Removed)
            this.SendEvent<ItemChangeEvent>();
    }

    void Follow(WallpaperOrFlooringChangedEvent e)
    {
        RemoveUsedItemId(e.Before);
        Use(e.Now);
        Change(e.Room);
        RefreshSelectedPapers();
    }

    void Change(FurnishedRoom room)
    {
        NeedPopSureUI = true;
        this.GetModel<DecorModel>().Change(room.Record);
    }

    void Use(int key)
    {
        usedItemIds.Add(key);
        this.SendEvent(new ChangeSelectIcon(true, key));
    }

    // The catalogue continues to mark the item as used if there is another copy of it in the rooms.
    void RemoveUsedItemId(int key)
    {
        usedItemIds.Remove(key);
        this.SendEvent(new ChangeSelectIcon(HasCreat(key), key));
    }

    void ShowRooms()
    {
        foreach (var room in _rooms.Values)
            room.Show(_nowSelectRoom!, _notShowGray);
        RefreshSelectedPapers();
    }
}
