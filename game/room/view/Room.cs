using System.Collections;
using System.Numerics;
using Casolet.Decor;
using Casolet.Engine;
using Casolet.State;
using Casolet.Widgets;

namespace Casolet.Rooms;

/// <summary>The things of a room may hide each other in another way now.</summary>
public readonly record struct RefreshFurnitureOrderEvent;

/// <summary>Shows or hides the arrows between rooms.</summary>
public readonly record struct SetChangRoomBtnStateEvent(bool IsShow);

/// <summary>How a thing on a surface is drawn.</summary>
public readonly record struct SortInfo(IsoContainer? Container, int SortLayer);

/// <summary>One of the six rooms: its cells, its papers and walls, and the things in it.</summary>
public sealed class Room : Stagehand, IArchitectureMember
{
    // Orders within the room, from the papers on.
    const int Veil = 1, Carpets = 2, Shadows = 3, LeftWallItems = 4, RightWallItems = 5, FloorItems = 6;

    /// <summary>What the things are put below.</summary>
    public StageObject itemRoot = null!;
    public IsoContainer floorContainer = null!;
    public IsoContainer rightWallContainer = null!;
    public IsoContainer leftWallContainer = null!;

    public SpriteRenderer leftWallpaper = null!;
    public SpriteRenderer rightWallpaper = null!;
    public SpriteRenderer floorPaper = null!;

    /// <summary>Edges: those with 1 lie on what the walls and the floor belong to, those with 2 and 3 face the garden.</summary>
    public SpriteRenderer? leftBorder1, leftBorder2, rightBorder1, rightBorder2, floorBorder1, floorBorder2, floorBorder3;

    /// <summary>Lie over the papers of a room that isn't selected. Its things step back by themselves.</summary>
    public SpriteRenderer? grayLeftWall, grayRightWall, grayFlooring;

    public Sunlight? sunlight;

    public StageObject? nextRoomBtn, preRoomBtn, rightRoomBtn, leftRoomBtn;
    public StageObject? changeRoomBtnRoot;

    /// <summary>Where the camera goes when an arrow leads here.</summary>
    public StageObject? cameraMovePos;

    /// <summary>Where effects of the whole room play.</summary>
    public StageObject? effectPos;

    /// <summary>Taps on these select the room where one can't decorate.</summary>
    public List<SelectRoomController> selectRoomControllers = [];

    readonly List<BasePutItemController> _itemList = [];
    string _roomKey = "";
    int _roomOrder;
    bool _canShowArrows;
    bool needsSorting;

    public FloorCellManager FloorCellManager { get; private set; } = null!;
    public CarpetCellManager CarpetCellManager { get; private set; } = null!;
    public LeftWallCellManager LeftWallCellManager { get; private set; } = null!;
    public RightWallCellManager RightWallCellManager { get; private set; } = null!;

    /// <summary>The rooms around it: behind the right wall, before it, behind the left wall, before that.</summary>
    public Room? NextRoom { get; private set; }
    public Room? PreRoom { get; private set; }
    public Room? RightRoom { get; private set; }
    public Room? LeftRoom { get; private set; }

    public IReadOnlyList<BasePutItemController> GetAllItem() => _itemList;

    public string GetRoomKey() => _roomKey;

    // Which of its walls lie between the viewer and the selected room.
    bool hidesLeft, hidesRight;

    /// <summary>The order of shadows on the floor and the walls: below all things.</summary>
    internal int ShadowOrder => _roomOrder + Shadows;

    bool IsUnlocked => this.GetModel<DecorModel>().GetRoomData(_roomKey).HasUnlock;

    /// <summary>Places the room and fills it with what the record holds.</summary>
    public IEnumerator InitRoom(DecorRoomBinaryObject roomData, Vector3 pos)
    {
        _roomKey = roomData.RoomKey!;
        _canShowArrows = this.GetSystem<GameSystem>().Page.IsForDecorating;
        // The last rooms lie behind all others.
        _roomOrder = 70 - 10 * int.Parse(_roomKey.AsSpan(GameConst.RoomNamePre.Length));
        Object.SetActive(roomData.HasUnlock);
        Object.LocalPosition = pos;
        var at = new Vector2(Object.Position.X, Object.Position.Y);
        FloorCellManager = new(at + 2 * floorContainer.offset);
        CarpetCellManager = new(at + 2 * floorContainer.offset);
        RightWallCellManager = new(at + rightWallContainer.offset);
        LeftWallCellManager = new(at + leftWallContainer.offset);
        InitOrder();
        SetPaper(floorPaper, roomData.FloorBinaryObject!.PaperUesKey, 100017);
        SetPaper(leftWallpaper, roomData.WallLeftBinaryObject!.PaperUesKey, 100518);
        SetPaper(rightWallpaper, roomData.WallRightBinaryObject!.PaperUesKey, 101018);
        foreach (var controller in selectRoomControllers)
        {
            controller.SetRoomKey(_roomKey);
            controller.Object.SetActive(!_canShowArrows);
        }
        yield return this.SendCommand(new InitRoomCreatPutItemCommand(roomData, this));
    }

    public void SetNeighbours(Room? next, Room? pre, Room? right, Room? left) => (NextRoom, PreRoom, RightRoom, LeftRoom) = (next, pre, right, left);

    /// <summary>Shows the room as it looks while that one is selected: walls before the selected one are away, all others behind a veil.</summary>
    /// <param name="notShowGray">No veil.</param>
    public void Show(Room selected, bool notShowGray)
    {
        var isSelected = selected == this;
        hidesLeft = selected.LeftRoom == this || selected.LeftRoom?.PreRoom == this;
        hidesRight = selected.PreRoom == this || selected.LeftRoom?.PreRoom == this;
        ShowWall(!hidesLeft, !isSelected && !notShowGray, leftWallpaper, leftBorder1, leftBorder2, grayLeftWall, leftWallContainer);
        ShowWall(!hidesRight, !isSelected && !notShowGray, rightWallpaper, rightBorder1, rightBorder2, grayRightWall, rightWallContainer);
        Switch(grayFlooring, !isSelected && !notShowGray);
        // While one decorates, light is even.
        Switch(sunlight, !hidesLeft && !_canShowArrows);
        // Edges face the garden only where no room follows.
        Switch(floorBorder2, PreRoom == null);
        Switch(floorBorder3, LeftRoom == null);
        if (PreRoom != null)
            Switch(leftBorder2, false);
        if (LeftRoom != null)
            Switch(rightBorder2, false);
        RefreshArrows(isSelected);
        foreach (var item in _itemList)
            if (_canShowArrows)
                item.OnSelectOtherRoom(!isSelected);
            else
                item.OnNormal();
    }

    /// <summary>
    /// The thing would lie over the selected room: it is higher than it has cells to the wall that is away. So does all that
    /// stands on such a thing.
    /// </summary>
    internal bool Covers(BasePutItemController item)
    {
        // Leaves and lampshades reach a little further than their cells.
        const int end = OpenGround.First + OpenGround.Count, spare = 2;
        var place = item.GetPutItemData();
        if (!hidesLeft && !hidesRight || place.NowState == NowState.OnCarpet)
            return false;
        var high = item.GetHeight() + spare;
        return item.Parent is { } host && Covers(host)
            || (!hidesLeft || high > end - place.IndexY - place.Wide) && (!hidesRight || high > end - place.IndexX - place.Length);
    }

    public void Unlock() => Object.SetActive(true);

    public void SetRoomWallpaper(string assetPath, WallType wallType) => SetPaper(wallType == WallType.LeftWall ? leftWallpaper : rightWallpaper, assetPath);

    public void SetRoomFlooringPaper(string assetPath) => SetPaper(floorPaper, assetPath);

    public void AddItem(BasePutItemController item) => _itemList.Add(item);

    public void DeleteItem(BasePutItemController item)
    {
        item.Container = null;
        _itemList.Remove(item);
    }

    public SortInfo GetItemSortInfo(NowState nowState) => nowState switch
    {
        NowState.OnRightWall => new(rightWallContainer, _roomOrder + RightWallItems),
        NowState.OnLeftWall => new(leftWallContainer, _roomOrder + LeftWallItems),
        // Shadows fall on them.
        NowState.OnCarpet => new(floorContainer, _roomOrder + Carpets),
        NowState.OnRightWallItemTop => new(floorContainer, _roomOrder + RightWallItems),
        NowState.OnLeftWallItemTop => new(floorContainer, _roomOrder + LeftWallItems),
        _ => new(floorContainer, _roomOrder + FloorItems),
    };

    /// <summary>How many things would hide a new one there, or a part of it.</summary>
    internal int CountBefore(BasePutItemController item, in PutItemData place)
    {
        if (item.IsOnWall)
            item.SetDegree(place.Degree);
        item.SetPutItemData(place);
        item.RefreshItemIsoOrder();
        return _itemList.Count(other => IsoContainer.GetFront(item, other) == other);
    }

    public CellManagerBase GridOf(NowState nowState) => nowState switch
    {
        NowState.OnCarpet => CarpetCellManager,
        NowState.OnLeftWall => LeftWallCellManager,
        NowState.OnRightWall => RightWallCellManager,
        _ => FloorCellManager,
    };

    /// <summary>Takes the cells that the thing covers, or frees them. What can carry or seat others does so only meanwhile.</summary>
    public void SetCellStateData(BasePutItemController item, bool isUsed)
    {
        var place = item.GetPutItemData();
        GridOf(place.NowState).SetUsed(place.IndexX, place.IndexY, place.Length, place.Wide, isUsed);
        if (item.GetCanPutItem())
            FloorCellManager.SetHost(item, item.IsOnWall ? FloorCellManager.GetWorldPosInWhichCell(item.worldBottom + new Vector2(0, GameConst.Parameter1)).IndexPos : new(place.IndexX, place.IndexY), isUsed);
        else if (item.GetCanPutNpc())
            FloorCellManager.SetSeat(item, isUsed);
    }

    /// <summary>The wall under a point; the given one where there is none.</summary>
    public NowState WallUnder(Vector2 point, NowState nowState) =>
        RightWallCellManager.GetWorldPosInWhichCell(point).IsInit ? NowState.OnRightWall
        : LeftWallCellManager.GetWorldPosInWhichCell(point).IsInit ? NowState.OnLeftWall
        : nowState;

    /// <summary>The nearest point for the upper outer corner of something that large, so that all of it is on one wall.</summary>
    public Vector2 GetInRoomRangPoint(Vector2 point, float itemHigh, float itemWide)
    {
        var (corner, end) = (new Vector2(Object.Position.X, Object.Position.Y), rightWallContainer.offset.X);
        var (halfCell, cellHeight) = (IsoWorld.data.cellWidth / 4, IsoWorld.data.cellHeight);
        var x = Math.Clamp(point.X - corner.X, halfCell - end, end - halfCell);
        // Counted from the floor below: what can't go on into the corner keeps its height.
        var up = point.Y - corner.Y + Math.Abs(x) / 2;
        x = MathF.CopySign(Math.Clamp(Math.Abs(x), Math.Min(itemWide, end) - halfCell, end - halfCell), x);
        var top = cellHeight * LeftWallCellManager.Rows;
        return corner + new Vector2(x, Math.Clamp(up, Math.Min(itemHigh, top) - cellHeight / 4, top - cellHeight / 4) - Math.Abs(x) / 2);
    }

    protected override void Enabled()
    {
        this.RegisterEvent<RefreshFurnitureOrderEvent>(_ => needsSorting = true).EndWhenDisabled(this);
        this.RegisterEvent<SetChangRoomBtnStateEvent>(e => changeRoomBtnRoot?.SetActive(e.IsShow)).EndWhenDisabled(this);
        needsSorting = true;
    }

    protected override void LateUpdate()
    {
        if (needsSorting)
            Sort();
    }

    /// <summary>Sorts all things now. Otherwise it is done once before the next picture, however many were moved.</summary>
    public void Sort()
    {
        needsSorting = false;
        floorContainer.CalculateDepth();
        leftWallContainer.CalculateDepth();
        rightWallContainer.CalculateDepth();
        foreach (var item in _itemList)
        {
            // These share the order of the wall's things, but lie before the one that carries them.
            if (item.GetPutItemData().NowState is NowState.OnLeftWallItemTop or NowState.OnRightWallItemTop)
                item.Object.LocalPosition = item.Object.LocalPosition with { Z = item.Object.Position.Z / 1000 - 1 };
            else if (item.GetPutItemData().NowState == NowState.NpcOnFloor)
                item.Object.LocalPosition = item.Object.LocalPosition with { Z = -.1f };
        }
    }

    void RefreshArrows(bool isSelected)
    {
        foreach (var (arrow, to) in ((StageObject?, Room?)[])[(nextRoomBtn, NextRoom), (preRoomBtn, PreRoom), (rightRoomBtn, RightRoom), (leftRoomBtn, LeftRoom)])
            arrow?.SetActive(isSelected && _canShowArrows && to is { IsUnlocked: true });
    }

    void InitOrder()
    {
        foreach (var (renderer, order) in ((SpriteRenderer?, int)[])[
            (leftWallpaper, 0), (rightWallpaper, 0), (floorPaper, 0), (leftBorder1, 1), (rightBorder1, 1), (leftBorder2, 2), (rightBorder2, 2),
            // Around the floor: shadows end under them.
            (floorBorder1, Shadows), (floorBorder2, Shadows), (floorBorder3, Shadows), (grayFlooring, Veil), (grayLeftWall, Veil), (grayRightWall, Veil)])
            if (renderer.Exists())
                renderer.OrderInLayer = _roomOrder + order;
        if (sunlight.Exists())
            sunlight.OrderInLayer = ShadowOrder;
    }

    static void ShowWall(bool isThere, bool isGray, SpriteRenderer paper, SpriteRenderer? border, SpriteRenderer? outerBorder, SpriteRenderer? gray, IsoContainer things)
    {
        Switch(paper, isThere);
        Switch(border, isThere);
        Switch(outerBorder, isThere);
        Switch(gray, isThere && isGray);
        foreach (var thing in things.Items)
            thing.Object.SetActive(isThere);
    }

    static void Switch(Component? part, bool isOn) => part?.Object.SetActive(isOn);

    void SetPaper(SpriteRenderer paper, int key, int usual)
    {
        if (this.GetSystem<DecorSystem>().GetPutItemConfig(key == 0 ? usual : key) is { } row)
            SetPaper(paper, row.dataAssetPath);
    }

    void SetPaper(SpriteRenderer paper, string assetPath)
    {
        var path = assetPath.EndsWith(".dyn", StringComparison.Ordinal) ? assetPath : $"{assetPath}.dyn";
        var atlas = ResourceUtil.LoadAsset<DynamicTexture>(path);
        // A wallpaper has a picture for each wall, since light falls on them from one side.
        var picture = atlas?.GetSpriteInfo(paper == leftWallpaper ? nameof(WallType.LeftWall) : nameof(WallType.RightWall)) ?? atlas?.RectAt(0);
        if (picture?.CreateSprite(atlas!.texture) is { } sprite)
            paper.Sprite = sprite;
        else
            this.LogError($"墙纸资源{assetPath}未找到");
    }
}
