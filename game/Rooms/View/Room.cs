using Casolet.Config;
using Casolet.Light;
using Casolet.State;
using Casolet.Widgets;

namespace Casolet.Rooms;

/// <summary>Raised to show or hide the arrows between rooms.</summary>
public readonly record struct SetChangRoomBtnStateEvent(bool IsShow);

/// <summary>The visuals of one of the six rooms: its walls, wallpapers and flooring, and the visuals of each item.</summary>
public sealed class Room : UpdatableComponent, IModelAndSystemUser
{
    // Sorting orders within the room. The wallpapers have 0.
    const int OrderOfGrayOverlays = 1, OrderOfCarpets = 2, OrderOfShadows = 3;
    const int OrderOfLeftWallItems = 4, OrderOfRightWallItems = 5, OrderOfFloorItems = 6;

    public StageObject itemRoot = null!;

    public SpriteRenderer leftWallpaper = null!;
    public SpriteRenderer rightWallpaper = null!;
    public SpriteRenderer floorPaper = null!;

    /// <summary>Edges of the walls and the floor. Those numbered 2 and 3 face the garden, and are hidden if there is an adjacent room.</summary>
    public SpriteRenderer? leftBorder1, leftBorder2, rightBorder1, rightBorder2, floorBorder1, floorBorder2, floorBorder3;

    /// <summary>Hedges and steps below <see cref="floorBorder2"/> and <see cref="floorBorder3"/>.</summary>
    public SpriteRenderer? garden2, garden3;

    /// <summary>
    /// Overlays that make the walls and the floor paler while another room is selected. Items have no overlay, but change their own color.
    /// </summary>
    public SpriteRenderer? grayLeftWall, grayRightWall, grayFlooring;

    public Sunlight? sunlight;

    /// <summary>
    /// An image of cardboard boxes from moving house. On the main page, it is shown along the walls of a room that isn't furnished yet.
    /// </summary>
    public SpriteRenderer? movingBoxes;

    /// <summary>An outline that keeps the light of this room's lamps inside, and the light of the rooms behind it outside.</summary>
    public LightBorder? lightBorder;

    public StageObject? nextRoomBtn, preRoomBtn, rightRoomBtn, leftRoomBtn;
    public StageObject? changeRoomBtnRoot;

    /// <summary>Where the camera moves when the player switches to this room.</summary>
    public StageObject? cameraMovePos;

    /// <summary>Position of the effect that is shown when the player empties the room.</summary>
    public StageObject? effectPos;

    /// <summary>Areas that select the room when they are tapped. Not used on pages where the player decorates.</summary>
    public List<SelectRoomController> selectRoomControllers = [];

    // The space that the objects in the image of moving boxes fill: a ladder and a box at the left wall, and boxes at the right one.
    static readonly IsoBox[] movingBoxAreas = [new(new(40, 76), new(75, 87), new(0, 34)), new(new(72, 86), new(29, 58), new(0, 24))];

    readonly List<BasePutItemController> _itemList = [];
    readonly Dictionary<PutItem, BasePutItemController> pictures = [];
    int _roomOrder;

    // Whether the player decorates on this page. Only then, arrows lead to the other rooms, and a tap on a room doesn't select it.
    bool _canShowArrows;

    int lastAppliedSortVersion = -1;

    public FurnishedRoom Model { get; private set; } = null!;

    /// <summary>Whether the player has selected this room. Only one room is selected at a time.</summary>
    public bool IsSelected { get; private set; }

    public Room? RoomAtBackRight { get; private set; }
    public Room? RoomAtFrontLeft { get; private set; }
    public Room? RoomAtBackLeft { get; private set; }
    public Room? RoomAtFrontRight { get; private set; }

    /// <summary>
    /// The space that furniture and moving boxes in the rooms in front fill, in cells of this room. They can hide characters in this room.
    /// </summary>
    public IEnumerable<IsoBox> FurnitureInFront =>
        new[] { RoomAtFrontLeft, RoomAtFrontRight, RoomAtFrontRight?.RoomAtFrontLeft }.OfType<Room>().SelectMany(front =>
        {
            var cell = new Vector2Int(FloorGridBase.First, FloorGridBase.First);
            var way = cell - front.Model.FloorCellManager.IndexOf(Model.FloorCellManager.GetCell(cell).Center);
            return front._itemList.Where(static item => item.Object.IsActiveInTree && item.GetPutItemType() == PutItemType.Furniture)
                .Select(static item => item.Item.Box)
                .Concat(front.movingBoxes?.Object.IsActiveInTree == true ? movingBoxAreas : [])
                .Select(box => box with { X = box.X + new MinMax(way.X, way.X), Y = box.Y + new MinMax(way.Y, way.Y) });
        });

    public IReadOnlyList<BasePutItemController> GetAllItem() => _itemList;

    public string GetRoomKey() => Model.RoomKey;

    /// <summary>Returns the visuals of an item, or null.</summary>
    public BasePutItemController? Find(PutItem item) => pictures.GetValueOrDefault(item);

    bool isLeftWallHidden, isRightWallHidden;

    /// <summary>Sorting order of the shadows on the floor and the walls. They are below all items.</summary>
    internal int ShadowOrder => _roomOrder + OrderOfShadows;

    bool IsUnlocked => Model.Record.HasUnlock;

    /// <summary>Sets the room's position, wallpapers and flooring. The items are added later.</summary>
    public void InitRoom(DecorRoomBinaryObject roomData, Vector3 pos)
    {
        _canShowArrows = this.GetSystem<GameSystem>().Page.IsForDecorating;
        // Rooms with higher numbers are further back.
        _roomOrder = 70 - 10 * int.Parse(roomData.RoomKey.AsSpan(GameConst.RoomNamePre.Length));
        lightBorder?.OrderInLayer = _roomOrder;
        Object.SetActive(roomData.HasUnlock);
        Object.LocalPosition = pos;
        Model = new(roomData, new(Object.Position.X, Object.Position.Y)) { AllowsSitting = !_canShowArrows };
        Model.ItemChanged += Follow;
        Model.WallpaperOrFlooringChanged += Follow;
        InitOrder();
        SetPaper(floorPaper, roomData.FloorBinaryObject!.PaperUesKey, DecorModel.DefaultFlooringId);
        SetPaper(leftWallpaper, roomData.WallLeftBinaryObject!.PaperUesKey, DecorModel.DefaultLeftWallpaperId);
        SetPaper(rightWallpaper, roomData.WallRightBinaryObject!.PaperUesKey, DecorModel.DefaultRightWallpaperId);
        foreach (var controller in selectRoomControllers)
        {
            controller.SetRoomKey(GetRoomKey());
            controller.Object.SetActive(!_canShowArrows);
        }
    }

    public void SetNeighbours(Room? next, Room? pre, Room? right, Room? left) =>
        (RoomAtBackRight, RoomAtFrontLeft, RoomAtBackLeft, RoomAtFrontRight) = (next, pre, right, left);

    /// <summary>Hides the walls of this room that would cover the selected room. Makes this room paler if it isn't selected.</summary>
    /// <param name="notShowGray">If true, the room doesn't get paler.</param>
    public void Show(Room selected, bool notShowGray)
    {
        IsSelected = selected == this;
        (isLeftWallHidden, isRightWallHidden) = (HidesLeftWall(selected), HidesRightWall(selected));
        var isGray = !IsSelected && !notShowGray;
        foreach (var (part, isThere) in ((SpriteRenderer?, bool)[])[
            (leftWallpaper, !isLeftWallHidden), (leftBorder1, !isLeftWallHidden),
            (leftBorder2, !isLeftWallHidden && RoomAtFrontLeft == null), (grayLeftWall, !isLeftWallHidden && isGray),
            (rightWallpaper, !isRightWallHidden), (rightBorder1, !isRightWallHidden),
            (rightBorder2, !isRightWallHidden && RoomAtFrontRight == null), (grayRightWall, !isRightWallHidden && isGray),
            (grayFlooring, isGray)])
            part?.Object.SetActive(isThere);
        // Light passes where walls are hidden. The back corner of the floor is at the origin. Outlines of neighbouring rooms overlap a little,
        // so walls stop light from slightly below their lower edge.
        if (lightBorder?.Points is [_, var right, var upperRight, var top, var upperLeft, var left])
        {
            var below = new Vector2(0, -.2f);
            var isOpenInFrontRight = RoomAtFrontRight?.HidesLeftWall(selected) == true;
            var isOpenInFrontLeft = RoomAtFrontLeft?.HidesRightWall(selected) == true;
            bool[] openSides =
            [
                isOpenInFrontRight, isOpenInFrontRight || isRightWallHidden, isRightWallHidden,
                isLeftWallHidden, isLeftWallHidden || isOpenInFrontLeft, isOpenInFrontLeft,
            ];
            lightBorder.Open(openSides, (isLeftWallHidden, isRightWallHidden) switch
            {
                (false, false) => lightBorder.Points,
                (true, false) => [below, right + below, upperRight, top],
                (false, true) => [below, top, upperLeft, left + below],
                _ => [],
            });
        }
        // Hide the sunlight while the player decorates, so that the light in the room is even.
        Switch(sunlight, !isLeftWallHidden && !_canShowArrows);
        // Show the floor's edge and the garden only on sides without another room.
        foreach (var part in (SpriteRenderer?[])[floorBorder2, garden2])
            Switch(part, RoomAtFrontLeft == null);
        foreach (var part in (SpriteRenderer?[])[floorBorder3, garden3])
            Switch(part, RoomAtFrontRight == null);
        ShowMovingBoxes();
        RefreshArrows();
        foreach (var item in _itemList)
        {
            item.Object.SetActive(!ShouldHideItem(item.Item));
            // At home, pets only react to taps in the selected room.
            if (_canShowArrows || item.IsPet && this.GetSystem<GameSystem>().Page.MovableItems == MovableItems.Characters)
                item.OnSelectOtherRoom(!IsSelected);
            else
                item.OnNormal();
        }
    }

    // A wall is hidden if it would cover the selected room.
    bool HidesLeftWall(Room selected) => selected.RoomAtFrontRight == this || selected.RoomAtFrontRight?.RoomAtFrontLeft == this;

    bool HidesRightWall(Room selected) => selected.RoomAtFrontLeft == this || selected.RoomAtFrontRight?.RoomAtFrontLeft == this;

    // Shows moving boxes on the main page if this room has no furniture. The selected room has none, because the player furnishes it next.
    void ShowMovingBoxes()
    {
        if (!movingBoxes.Exists())
            return;
        var isNew = !IsSelected && this.GetSystem<GameSystem>().Page is { SavesRooms: true, IsForDecorating: false }
            && _itemList.TrueForAll(static item => item.GetPutItemType() == PutItemType.Creature);
        if (isNew)
            movingBoxes.Sprite = ResourceUtil.LoadAsset<Sprite>("Atlas/Casolet/MovingBoxes.dyn#movingBoxes");
        movingBoxes.Object.SetActive(isNew);
    }

    // Returns whether to hide an item so that it doesn't cover the selected room.
    bool ShouldHideItem(PutItem item)
    {
        // The spare height is for parts that reach beyond the item's cells, such as leaves and lampshades.
        const int end = FloorGridBase.First + FloorGridBase.Count, spare = 2;
        if (item.Parent is { } host && ShouldHideItem(host))
            return true;
        var (place, high) = (item.Place, item.GetHeight() + spare);
        return item.Plane switch
        {
            IsoPlane.Type.LeftWall => isLeftWallHidden,
            IsoPlane.Type.RightWall => isRightWallHidden,
            _ => _canShowArrows && (isLeftWallHidden || isRightWallHidden) && place.NowState != NowState.OnCarpet
                && (!isLeftWallHidden || high > end - place.IndexY - place.Wide) && (!isRightWallHidden || high > end - place.IndexX - place.Length),
        };
    }

    /// <summary>For developers: shows which cells of the room are free and which are occupied.</summary>
    public void CreatTestGo()
    {
        foreach (var grid in (CellManagerBase[])[
            Model.FloorCellManager, Model.CarpetCellManager, Model.LeftWallCellManager, Model.RightWallCellManager])
        {
            var cells = new StageObject(grid.GetType().Name, Object) { Position = default }.Add<MeshRenderer>();
            (cells.Mesh, cells.SortingLayer) = (grid.CreatCellGo(), BasePutItemController.DragLayer);
        }
    }

    public void Unlock() => Object.SetActive(true);

    /// <summary>Returns the sorting order for items on the given surface, such as the floor.</summary>
    public int GetSortingOrder(NowState nowState) => _roomOrder + ItemHelper.GetWallType(nowState) switch
    {
        WallType.RightWall => OrderOfRightWallItems,
        WallType.LeftWall => OrderOfLeftWallItems,
        // Carpets are below the shadows of other items.
        WallType.Carpet => OrderOfCarpets,
        _ => OrderOfFloorItems,
    };

    protected override void Enabled()
    {
        this.RegisterEvent<SetChangRoomBtnStateEvent>(e => changeRoomBtnRoot?.SetActive(e.IsShow)).DisposeWhenDisabled(this);
        this.RegisterEvent<BeginPhotoEvent>(_ => changeRoomBtnRoot?.SetActive(false)).DisposeWhenDisabled(this);
        this.RegisterEvent<EndPhotoEvent>(_ => changeRoomBtnRoot?.SetActive(true)).DisposeWhenDisabled(this);
    }

    protected override void LateUpdate()
    {
        Model?.Sort();
        if (Model == null || Model.SortVersion == lastAppliedSortVersion)
            return;
        lastAppliedSortVersion = Model.SortVersion;
        foreach (var item in _itemList)
        {
            // The depth is relative to the item on which this one stands or sits.
            var thing = item.Item;
            item.SetDepth(thing.Place.Seat != null ? -.1f : thing.Depth - (thing.Parent?.Depth ?? 0));
        }
    }

    // Creates, updates or removes the image of an item that has changed.
    void Follow(RoomItemChangedEvent e)
    {
        if (e.ChangeType == ItemChangeType.Placed)
        {
            _itemList.Add(pictures[e.Item] = PutItemCreateFactory.CreateController(e.Item, this));
            pictures[e.Item].Follow();
        }
        var picture = pictures[e.Item];
        if (e.ChangeType == ItemChangeType.Removed)
        {
            _itemList.Remove(picture);
            picture.Object.SetActive(false);
            picture.Object.Destroy();
        }
        else if (e.IsFurnishing)
            picture.PlayQScaleEffect();
        this.SendEvent(e);
        if (e.ChangeType == ItemChangeType.Removed)
            pictures.Remove(e.Item);
    }

    void Follow(WallpaperOrFlooringChangedEvent e)
    {
        SetPaper(GetPaperRenderer(e.WallType), e.Now, 0);
        this.SendEvent(e);
    }

    SpriteRenderer GetPaperRenderer(WallType wallType) => wallType switch
    {
        WallType.LeftWall => leftWallpaper,
        WallType.RightWall => rightWallpaper,
        _ => floorPaper,
    };

    void RefreshArrows()
    {
        foreach (var (arrow, to) in ((StageObject?, Room?)[])[
            (nextRoomBtn, RoomAtBackRight), (preRoomBtn, RoomAtFrontLeft), (rightRoomBtn, RoomAtBackLeft), (leftRoomBtn, RoomAtFrontRight)])
            arrow?.SetActive(IsSelected && _canShowArrows && to is { IsUnlocked: true });
    }

    void InitOrder()
    {
        foreach (var (renderer, order) in ((SpriteRenderer?, int)[])[
            (leftWallpaper, 0), (rightWallpaper, 0), (floorPaper, 0), (leftBorder1, 1), (rightBorder1, 1), (leftBorder2, 2), (rightBorder2, 2),
            // These parts are drawn over the shadows with the same order, because shadows are farther from the camera.
            (floorBorder1, OrderOfShadows), (floorBorder2, OrderOfShadows), (floorBorder3, OrderOfShadows),
            (garden2, OrderOfShadows), (garden3, OrderOfShadows),
            (grayFlooring, OrderOfGrayOverlays), (grayLeftWall, OrderOfGrayOverlays), (grayRightWall, OrderOfGrayOverlays)])
            if (renderer.Exists())
                renderer.OrderInLayer = _roomOrder + order;
        if (sunlight.Exists())
            sunlight.OrderInLayer = ShadowOrder;
        if (movingBoxes.Exists())
            movingBoxes.OrderInLayer = ShadowOrder;
    }

    static void Switch(Component? part, bool isOn) => part?.Object.SetActive(isOn);

    void SetPaper(SpriteRenderer paper, int key, int defaultKey)
    {
        if (Array.Find(PutItemTemplateByte.Instance?.Arr("") ?? [], row => row.useKey == (key == 0 ? defaultKey : key)) is { } row)
            SetPaper(paper, row.dataAssetPath);
    }

    void SetPaper(SpriteRenderer paper, string assetPath)
    {
        var path = assetPath.EndsWith(".dyn", StringComparison.Ordinal) ? assetPath : $"{assetPath}.dyn";
        var atlas = ResourceUtil.LoadAsset<DynamicTexture>(path);
        // A wallpaper has a separate image for each wall, because the light comes from one side.
        var picture = atlas?.GetSpriteInfo(paper == leftWallpaper ? nameof(WallType.LeftWall) : nameof(WallType.RightWall)) ?? atlas?.RectAt(0);
        if (picture?.CreateSprite(atlas!.texture) is { } sprite)
            paper.Sprite = sprite;
        else
            this.LogError($"墙纸资源{assetPath}未找到");
    }
}
