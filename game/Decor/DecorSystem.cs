using System.Collections;
using Casolet.Config;
using Casolet.Engine;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Tabs;
using Casolet.Widgets;

namespace Casolet.Decor;

/// <summary>Manages the rooms of the current page, the selected item, and the furniture catalogue.</summary>
public sealed class DecorSystem : BaseUpTabSystem
{
    /// <summary>Seconds per frame for loading assets in advance. Short enough to keep the loading page animated.</summary>
    const double PreloadSecondsPerFrame = .03;

    /// <summary>Height of the furniture catalogue, relative to the height of the screen.</summary>
    const float CatalogueHeight = .4f;

    static readonly WallType[] surfaces = [WallType.Floor, WallType.LeftWall, WallType.RightWall, WallType.Carpet];

    readonly Dictionary<int, PutItemTemplate> _putItemConfigDic = [];
    readonly Dictionary<string, Room> _rooms = [];
    readonly List<int> usedItemIds = [];

    Dictionary<string, DecorRoomBinaryObject>? _otherPlayerData;
    bool _notShowGray;
    bool _isNearCreat;
    Room? _nowSelectRoom;
    BasePutItemController? _nowSelectItem;
    DecorUndoData? _decorData;
    List<Asset?> _preloadedAssets = [];

    // Ids of the item, the wallpapers and the flooring that the catalogue marks as selected.
    public int SelectItemId => _nowSelectItem?.GetConfigKey() ?? 0;
    public int SelectLeftWallItemId { get; private set; }
    public int SelectRightWallItemId { get; private set; }
    public int SelectFloorItemId { get; private set; }

    /// <summary>Ids of all items, wallpapers and floorings in the rooms of the current page. Contains an id once for each copy of an item.</summary>
    public IReadOnlyList<int> UseInts => usedItemIds;

    /// <summary>Returns the ids of all pets in the player's saved rooms, even if the current page doesn't show these rooms.</summary>
    public IEnumerable<int> GetAllRoomCreatedPet() => this.GetModel<DecorModel>().GetAllRoomData().Values
        .SelectMany(GetAllItems).Where(static thing => thing.BelongTab == "Pet").Select(static thing => thing.ConfigKey).Distinct();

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

    /// <summary>The textures of the assets that <see cref="PreloadRoomAssets"/> has loaded.</summary>
    public IEnumerable<Texture> PreloadedTextures => _preloadedAssets
        .Select(static asset => asset is DynamicTexture paper ? paper.texture : (asset as IsoObjectAsset)?.zeroDegree.normalSprite?.Texture)
        .OfType<Texture>().Distinct();

    /// <summary>Loads the assets of rooms that will be shown next, a few in each frame.</summary>
    public Routine PreloadRoomAssets(params IEnumerable<DecorRoomBinaryObject> rooms)
    {
        var ahead = _preloadedAssets = [];
        var open = rooms.Where(static room => room.HasUnlock).ToArray();
        var papers = open.SelectMany(static room => surfaces.Select(room.GetWallpaperOrFlooringId)).Distinct()
            .Select(GetPutItemConfig).OfType<PutItemTemplate>().Select(static paper => paper.dataAssetPath);
        var things = open.SelectMany(GetAllItems).Select(static item => PutItem.GetAssetPath(item)).Distinct();
        return Engine.Timer.RunInSlices([.. papers.Select(path => (Action)(() => ahead.Add(KilnEngineStageObjectExtension.GetDynamicTexture(path)))),
            .. things.Select(path => (Action)(() => ahead.Add(ResourceUtil.LoadAsset<IsoObjectAsset>(path))))], PreloadSecondsPerFrame);
    }

    static IEnumerable<PutItemBinaryObject> GetAllItems(DecorRoomBinaryObject room)
    {
        return surfaces.SelectMany(surface => WithChildren(room.GetItemsOn(surface)));

        static IEnumerable<PutItemBinaryObject> WithChildren(List<PutItemBinaryObject>? items) =>
            (items ?? []).SelectMany(static item => WithChildren(item.Children).Prepend(item));
    }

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
        _preloadedAssets = [];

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

    /// <summary>Whether an item can be added. Some items can exist only once in all rooms.</summary>
    public bool CheckIsCanCreateItem(int key) => GetPutItemConfig(key)?.sole != true || !HasCreat(key);

    public bool HasCreat(int key) => usedItemIds.Contains(key);

    /// <summary>
    /// Finds a free place for a new item or character. If possible, the place is on the screen, and neither the new item nor the others are hidden.
    /// CanPut is false if there is no free place.
    /// </summary>
    public PutItemData SeekCanPutDownItemData(PutItem item)
    {
        var (room, wish, degree) = (item.Room, this.GetModel<FriendWishModel>(), item.Place.Degree);
        IsoBox[] foreground = [.. wish.UnselectedBubbleAreas, .. GetRoom(room.RoomKey).FurnitureInFront];
        if (item.IsOnWall)
            return new[] { Seek(NowState.OnLeftWall, Degree.TwoSeventy), Seek(NowState.OnRightWall, Degree.Zero) }.MinBy(CostOf);
        var surface = item.Type == PutItemType.Carpet ? NowState.OnCarpet : NowState.OnFloor;
        // Rotates the item by 90° if it only fits that way. The player still sees the same side of the item, its front or its back.
        return Seek(surface, degree) is { CanPut: true } place ? place : Seek(surface, Degree.TwoSeventy - (int)degree);

        PutItemData Seek(NowState surface, Degree degree)
        {
            var (cells, length, wide) = (room.GetSurfaceGrid(surface), item.Asset.GetLength(degree), item.Asset.GetWidth(degree));
            // A wish marks the middle of its place on the floor, or the middle of the upper edge on a wall.
            var (x, y) = (surface == NowState.OnLeftWall ? 0 : length / 2, surface == NowState.OnRightWall ? 0 : wide / 2);
            var place = HasWish(surface)
                ? cells.SeekCanPutDownCell(length, wide, wish.BubbleX - x, wish.BubbleY - y)
                : cells.FindBestPlacement(length, wide, place => CostOf(place with { Degree = degree }));
            return place with { Degree = degree };
        }

        float CostOf(PutItemData place) => !place.CanPut ? float.MaxValue
            : HasWish(place.NowState) ? -1
            : room.GetHiddenShare(item, place, foreground) + (IsVisible(place) ? 0 : 1);

        // Whether a friend currently wants an item on this surface. Wishes for the floor and for carpets are treated alike.
        bool HasWish(NowState surface) => _isNearCreat && wish.BubbleType switch
        {
            WallType.LeftWall => surface == NowState.OnLeftWall,
            WallType.RightWall => surface == NowState.OnRightWall,
            _ => !item.IsOnWall,
        };
    }

    // Whether a place is on the screen and not hidden by the furniture catalogue, if the page has one.
    bool IsVisible(in PutItemData place) =>
        Camera.Main?.WorldToScreen(new(place.PutPos, 0)) is { } at && at.X > 0 && at.X < GameScreen.Width && at.Y < GameScreen.Height
        && at.Y > (this.GetSystem<GameSystem>().Page.IsForDecorating ? GameScreen.Height * CatalogueHeight : 0);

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
