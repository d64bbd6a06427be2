using System.Collections;
using System.Numerics;
using Casolet.Catalogue;
using Casolet.Config;
using Casolet.Engine;
using Casolet.Progression;
using Casolet.Rooms;
using Casolet.State;

namespace Casolet.Decor;

/// <summary>A thing that was added from the catalogue since the last save, for analytics.</summary>
public readonly record struct BvItemData(string Type, string Key);

/// <summary>The rooms of the open page with all that stands in them, what is selected there, and the furniture catalogue.</summary>
public sealed class DecorSystem : BaseUpTabSystem
{
    readonly Dictionary<int, PutItemTemplate> _putItemConfigDic = [];
    readonly Dictionary<string, Room> _rooms = [];
    readonly List<BasePutItemController> _allRoomItemList = [];
    readonly List<int> useInts = [];

    Dictionary<string, DecorRoomBinaryObject>? _otherPlayerData;
    bool _notShowGray;
    bool _isNearCreat;
    Room? _nowSelectRoom;
    BasePutItemController? _nowSelectItem;
    DecorUndoData? _decorData;

    // What the catalogue frames.
    public int SelectItemId => _nowSelectItem?.GetConfigKey() ?? 0;
    public int SelectLeftWallItemId { get; private set; }
    public int SelectRightWallItemId { get; private set; }
    public int SelectFloorItemId { get; private set; }

    /// <summary>The number of each thing and paper in the page's rooms, as often as it is there.</summary>
    public IReadOnlyList<int> UseInts => useInts;

    public IEnumerable<int> GetAllRoomCreatedPet() => useInts.Where(key => GetPutItemConfig(key)?.belongTab == "Pet").Distinct();

    /// <summary>The page's changes are the player's own and are written when saved.</summary>
    public bool GetNeedSaveData { get; private set; }

    /// <summary>Something was changed since the page began.</summary>
    public bool NeedPopSureUI { get; set; }

    /// <summary>Why the player decorates, for analytics; 0 for no reason.</summary>
    public int BvSource { get; set; }

    public List<BvItemData> BvItems { get; } = [];

    /// <summary>All rooms stand.</summary>
    public bool RoomCreatOver { get; private set; }

    protected override void OnInit()
    {
        base.OnInit();
        foreach (var key in this.GetModel<GameModel>().SerializerData.UnlockedRoomKey ?? [])
            this.GetModel<DecorModel>().UnlockRoom(key);
        foreach (var row in PutItemTemplateByte.Instance?.Lis("") ?? [])
            _putItemConfigDic[row.useKey] = row;
    }

    public override void InitializationCacheData()
    {
        tabsData = this.SendQuery(new DecorTabSystemCachePlayerTabDataQuery(false));
        assetsDic = this.SendQuery(new DecorUpTabSystemAssetsCacheQuery());
        tabIdDic = this.SendQuery(new DecorSubTabBelongDicQuery());
        gameAssetType = "Decor";
    }

    /// <summary>Gives the player all furniture.</summary>
    public void UnLockAllData()
    {
        tabsData = this.SendQuery(new DecorTabSystemCachePlayerTabDataQuery(true));
        BuildCache(tabsData);
    }

    public PutItemTemplate? GetPutItemConfig(int useKey) => _putItemConfigDic.GetValueOrDefault(useKey);

    /// <summary>Takes over what the page that begins says of its rooms.</summary>
    /// <param name="otherPlayerData">Rooms that aren't the player's own, by their keys. They are never saved.</param>
    public void RefreshNowPage(Dictionary<string, DecorRoomBinaryObject>? otherPlayerData = null)
    {
        var page = this.GetSystem<GameSystem>().Page;
        (GetNeedSaveData, _isNearCreat, _notShowGray) = (page.SavesRooms && otherPlayerData == null, page.FollowsWishes, !page.IsForDecorating);
        _otherPlayerData = otherPlayerData;
    }

    /// <summary>Builds the rooms, the last ones first, and selects the first.</summary>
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
            yield return room.InitRoom(_otherPlayerData?[key] ?? this.GetModel<DecorModel>().GetRoomData(key).DeepCopySelf(), roomLocalPos[i - 1].LocalPosition);
        }
        // Two rows of three: 1, 2, 5 and, behind their left walls, 3, 4, 6.
        foreach (var (room, next, pre, right, left) in ((int, int, int, int, int)[])[(1, 2, 0, 3, 0), (2, 5, 1, 4, 0), (5, 0, 2, 6, 0), (3, 4, 0, 0, 1), (4, 6, 3, 0, 2), (6, 0, 4, 0, 5)])
            Number(room)?.SetNeighbours(Number(next), Number(pre), Number(right), Number(left));
        _nowSelectRoom = GetRoom(GameConst.DefaultSelectRoomKey);
        ShowRooms();
        RoomCreatOver = true;

        Room? Number(int number) => _rooms.GetValueOrDefault($"{GameConst.RoomNamePre}{number}");
    }

    /// <summary>False if it is the selected one already.</summary>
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

    /// <summary>Forgets the rooms of the page before, which go with it.</summary>
    public void ClearLastSceneData()
    {
        foreach (var room in _rooms.Values)
            if (room.Exists())
                room.Object.SetActive(false);
        _allRoomItemList.Clear();
        useInts.Clear();
        (_nowSelectRoom, _nowSelectItem, _decorData) = (null, null, null);
    }

    public Room GetNowSelectRoom() => _nowSelectRoom!;

    public string GetNowSelectRoomKey() => _nowSelectRoom?.GetRoomKey() ?? "";

    public Room GetRoom(string roomKey) => _rooms[roomKey];

    public IReadOnlyList<BasePutItemController> GetSelectRoomAllItem() => _nowSelectRoom?.GetAllItem() ?? [];

    public IReadOnlyList<BasePutItemController> GetAllRoomAllItem() => _allRoomItemList;

    public SkeletonPutItemController? GetSkeletonItem(GameCharacterName npcKey) =>
        _allRoomItemList.OfType<SkeletonPutItemController>().FirstOrDefault(character => character.CharacterName == npcKey);

    /// <summary>A new thing has its place.</summary>
    public void CreatItem(BasePutItemController item)
    {
        item.Room.AddItem(item);
        _allRoomItemList.Add(item);
        AddKey(item.GetConfigKey());
        this.SendEvent<ItemChangeEvent>();
    }

    /// <summary>Takes the thing out of its room. What carried it has let go of it already.</summary>
    public void DeleteItem(BasePutItemController item)
    {
        if (item.GetPutItemData().ParentItem == null && !item.isInInvalidPos)
            item.Room.SetCellStateData(item, false);
        item.Room.DeleteItem(item);
        useInts.Remove(item.GetConfigKey());
    }

    /// <summary>Destroys what was deleted.</summary>
    public void ClearDestroyItem()
    {
        foreach (var item in _allRoomItemList)
            if (item.NeedsDestroy && item.Exists())
                item.Object.Destroy();
        _allRoomItemList.RemoveAll(static item => item.NeedsDestroy);
        this.SendEvent<ItemChangeEvent>();
    }

    /// <summary>Some things are there only once, in all rooms.</summary>
    public bool CheckIsCanCreateItem(int key) => GetPutItemConfig(key)?.sole != true || !HasCreat(key);

    public void AddKey(int key) => useInts.Add(key);

    /// <summary>One use less; true if there is another.</summary>
    public bool RefreshTabUIState(int key)
    {
        useInts.Remove(key);
        return HasCreat(key);
    }

    public bool HasCreat(int key) => useInts.Contains(key);

    public void AddBvItem(string type, string id) => BvItems.Add(new(type, id));

    public void RemoveBvItem(string type, string id) => BvItems.RemoveAll(item => item == new BvItemData(type, id));

    /// <summary>What would become of the thing, dropped there.</summary>
    public PutItemData GetMousePutItemData(BasePutItemController item, Vector2 point) => item.GetPutItemType() switch
    {
        PutItemType.Carpet => item.Room.CarpetCellManager.TryPutDownItem(item, point),
        PutItemType.WallFurniture => item.Room.GridOf(item.NowDragState).TryPutDownItem(item, point),
        PutItemType.Furniture or PutItemType.Creature => item.Room.FloorCellManager.TryPutDownItem(item, point),
        _ => default,
    };

    /// <summary>A free spot for something new.</summary>
    /// <param name="length">On walls: as it hangs on the left one.</param>
    public PutItemData SeekCanPutDownItemData(int length, int wide, PutItemType type)
    {
        var (room, wish) = (GetNowSelectRoom(), this.GetSystem<MatchTaskSystem>());
        return type switch
        {
            PutItemType.Carpet => Seek(room.CarpetCellManager),
            PutItemType.Furniture => Seek(room.FloorCellManager),
            PutItemType.WallFurniture when wish.BubbleType == WallType.RightWall => OnRight() is { CanPut: true } place ? place : OnLeft(),
            PutItemType.WallFurniture => OnLeft() is { CanPut: true } place ? place : OnRight(),
            _ => default,
        };

        PutItemData Seek(CellManagerBase cells) => cells.SeekCanPutDownCell(length, wide, _isNearCreat, wish.BubbleX, wish.BubbleY);
        PutItemData OnLeft() => Seek(room.LeftWallCellManager) with { Degree = Degree.TwoSeventy };
        PutItemData OnRight() => room.RightWallCellManager.SeekCanPutDownCell(wide, length, _isNearCreat, wish.BubbleX, wish.BubbleY);
    }

    /// <summary>Selects a thing and lets all others step back, except what stands on it.</summary>
    public void SetNowSelectItem(BasePutItemController item)
    {
        if (item == _nowSelectItem)
            return;
        this.GetSystem<MatchTaskSystem>().RefreshTab(item);
        _nowSelectItem = item;
        this.SendEvent<RefreshCurrentSelect>();
        if (this.GetSystem<GameSystem>().Page.IsForDecorating)
            foreach (var other in _allRoomItemList)
                if (other != item && other.Parent != item)
                    other.OnSelectOtherPutItem();
        item.OnSelect();
    }

    public bool IsSelectItem(BasePutItemController item) => item == _nowSelectItem;

    public bool HasSelectItem() => _nowSelectItem != null;

    /// <summary>Nothing is selected any more. What rests where it doesn't fit goes home.</summary>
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

    /// <summary>Puts the thing, and all on it, where it last stood well.</summary>
    internal void PutBack(BasePutItemController item)
    {
        item.LastGoodPlace!.ArrangeTop();
        this.SendCommand(new SetPutItemStateCommand(item, item.LastGoodPlace.Own));
        this.SendCommand(new RefreshItemOrderCommand(item));
    }

    /// <summary>The catalogue frames the papers of the selected room.</summary>
    internal void RefreshPapers()
    {
        var (rooms, key) = (this.GetModel<DecorModel>(), GetNowSelectRoomKey());
        SelectFloorItemId = rooms.GetPaperUseKey(key, WallType.Floor);
        SelectLeftWallItemId = rooms.GetPaperUseKey(key, WallType.LeftWall);
        SelectRightWallItemId = rooms.GetPaperUseKey(key, WallType.RightWall);
        this.SendEvent<RefreshCurrentSelect>();
    }

    public bool HasDecorUndoData() => _decorData != null;

    public void SetDecorUndoData(DecorUndoData? data)
    {
        _decorData = data;
        this.SendEvent<ItemUndoChangeEvent>();
    }

    /// <summary>The last operation; it can be taken back once.</summary>
    public DecorUndoData? GetDecorUndoData()
    {
        var data = _decorData;
        SetDecorUndoData(null);
        return data;
    }

    public void ClearDecorUndoData() => SetDecorUndoData(null);

    void ShowRooms()
    {
        foreach (var room in _rooms.Values)
            room.Show(_nowSelectRoom!, _notShowGray);
        RefreshPapers();
    }
}
