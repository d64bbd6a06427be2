using System.Numerics;
using Casolet.Config;
using Casolet.Engine;
using Casolet.Light;
using Casolet.State;
using Casolet.Widgets;

namespace Casolet.Rooms;

/// <summary>Shows or hides the arrows between rooms.</summary>
public readonly record struct SetChangRoomBtnStateEvent(bool IsShow);

/// <summary>Shows one of the six rooms: its papers and walls, and a picture for each thing in it.</summary>
public sealed class Room : Stagehand, IArchitectureMember
{
    // Orders within the room, from the papers on.
    const int Veil = 1, Carpets = 2, Shadows = 3, LeftWallItems = 4, RightWallItems = 5, FloorItems = 6;

    /// <summary>What the things are put below.</summary>
    public StageObject itemRoot = null!;

    public SpriteRenderer leftWallpaper = null!;
    public SpriteRenderer rightWallpaper = null!;
    public SpriteRenderer floorPaper = null!;

    /// <summary>Edges: those with 1 lie on what the walls and the floor belong to, those with 2 and 3 face the garden.</summary>
    public SpriteRenderer? leftBorder1, leftBorder2, rightBorder1, rightBorder2, floorBorder1, floorBorder2, floorBorder3;

    /// <summary>Hedges and steps at the foot of the edges with the same number.</summary>
    public SpriteRenderer? garden2, garden3;

    /// <summary>Lie over the papers of a room that isn't selected. Its things step back by themselves.</summary>
    public SpriteRenderer? grayLeftWall, grayRightWall, grayFlooring;

    public Sunlight? sunlight;

    /// <summary>Wait along the walls of a new room at home, until it is furnished. They are only drawn.</summary>
    public SpriteRenderer? movingBoxes;

    /// <summary>Its lamps shine up to here, and those of rooms behind it don't come through.</summary>
    public LightBorder? lightBorder;

    public StageObject? nextRoomBtn, preRoomBtn, rightRoomBtn, leftRoomBtn;
    public StageObject? changeRoomBtnRoot;

    /// <summary>Where the camera goes when an arrow leads here.</summary>
    public StageObject? cameraMovePos;

    /// <summary>Where effects of the whole room play.</summary>
    public StageObject? effectPos;

    /// <summary>Taps on these select the room where one can't decorate.</summary>
    public List<SelectRoomController> selectRoomControllers = [];

    readonly List<BasePutItemController> _itemList = [];
    readonly Dictionary<PutItem, BasePutItemController> pictures = [];
    int _roomOrder;
    bool _canShowArrows;
    int shownSort = -1;

    /// <summary>The room that it shows.</summary>
    public FurnishedRoom Model { get; private set; } = null!;

    /// <summary>The rooms around it: behind the right wall, before it, behind the left wall, before that.</summary>
    public Room? NextRoom { get; private set; }
    public Room? PreRoom { get; private set; }
    public Room? RightRoom { get; private set; }
    public Room? LeftRoom { get; private set; }

    public IReadOnlyList<BasePutItemController> GetAllItem() => _itemList;

    public string GetRoomKey() => Model.RoomKey;

    /// <summary>The picture of a thing.</summary>
    public BasePutItemController? Find(PutItem item) => pictures.GetValueOrDefault(item);

    // Which of its walls lie between the viewer and the selected room.
    bool hidesLeft, hidesRight;

    /// <summary>The order of shadows on the floor and the walls: below all things.</summary>
    internal int ShadowOrder => _roomOrder + Shadows;

    bool IsUnlocked => Model.Record.HasUnlock;

    /// <summary>Places the room and papers it. Its things come afterwards.</summary>
    public void InitRoom(DecorRoomBinaryObject roomData, Vector3 pos)
    {
        _canShowArrows = this.GetSystem<GameSystem>().Page.IsForDecorating;
        // The last rooms lie behind all others.
        _roomOrder = 70 - 10 * int.Parse(roomData.RoomKey.AsSpan(GameConst.RoomNamePre.Length));
        lightBorder?.OrderInLayer = _roomOrder;
        Object.SetActive(roomData.HasUnlock);
        Object.LocalPosition = pos;
        Model = new(roomData, new(Object.Position.X, Object.Position.Y));
        Model.Told += Follow;
        Model.Papered += Follow;
        InitOrder();
        SetPaper(floorPaper, roomData.FloorBinaryObject!.PaperUesKey, 100017);
        SetPaper(leftWallpaper, roomData.WallLeftBinaryObject!.PaperUesKey, 100518);
        SetPaper(rightWallpaper, roomData.WallRightBinaryObject!.PaperUesKey, 101018);
        foreach (var controller in selectRoomControllers)
        {
            controller.SetRoomKey(GetRoomKey());
            controller.Object.SetActive(!_canShowArrows);
        }
    }

    public void SetNeighbours(Room? next, Room? pre, Room? right, Room? left) => (NextRoom, PreRoom, RightRoom, LeftRoom) = (next, pre, right, left);

    /// <summary>Shows the room as it looks while that one is selected: walls before the selected one are away, all others behind a veil.</summary>
    /// <param name="notShowGray">No veil.</param>
    /// <param name="atOnce">Without fading: a page begins with the room as it is.</param>
    public void Show(Room selected, bool notShowGray, bool atOnce)
    {
        var isSelected = selected == this;
        hidesLeft = selected.LeftRoom == this || selected.LeftRoom?.PreRoom == this;
        hidesRight = selected.PreRoom == this || selected.LeftRoom?.PreRoom == this;
        var isGray = !isSelected && !notShowGray;
        foreach (var (part, isThere) in ((SpriteRenderer?, bool)[])[
            (leftWallpaper, !hidesLeft), (leftBorder1, !hidesLeft),
            (leftBorder2, !hidesLeft && PreRoom == null), (grayLeftWall, !hidesLeft && isGray),
            (rightWallpaper, !hidesRight), (rightBorder1, !hidesRight),
            (rightBorder2, !hidesRight && LeftRoom == null), (grayRightWall, !hidesRight && isGray),
            (grayFlooring, isGray)])
            part?.Show(isThere, atOnce);
        // While one decorates, light is even.
        Switch(sunlight, !hidesLeft && !_canShowArrows);
        // Edges face the garden only where no room follows.
        foreach (var part in (SpriteRenderer?[])[floorBorder2, garden2])
            Switch(part, PreRoom == null);
        foreach (var part in (SpriteRenderer?[])[floorBorder3, garden3])
            Switch(part, LeftRoom == null);
        ShowMovingBoxes();
        RefreshArrows(isSelected);
        foreach (var item in _itemList)
        {
            item.SetPresent(!IsBefore(item.Item), atOnce);
            if (_canShowArrows)
                item.OnSelectOtherRoom(!isSelected);
            else
                item.OnNormal();
        }
    }

    void ShowMovingBoxes()
    {
        var isNew = this.GetSystem<GameSystem>().Page is { SavesRooms: true, IsForDecorating: false }
            && _itemList.TrueForAll(static item => item.GetPutItemType() == PutItemType.Creature);
        if (isNew && movingBoxes.Exists())
            movingBoxes.Sprite = ResourceUtil.LoadAsset<Sprite>("Atlas/Casolet/MovingBoxes.dyn#movingBoxes");
        Switch(movingBoxes, isNew);
    }

    // What hangs on a wall goes with it, what stands on others with them. While one decorates, nothing that is higher than it has cells
    // to the selected room lies over that.
    bool IsBefore(PutItem item)
    {
        // Leaves and lampshades reach a little further than their cells.
        const int end = OpenGround.First + OpenGround.Count, spare = 2;
        if (item.Parent is { } host && IsBefore(host))
            return true;
        var (place, high) = (item.Place, item.GetHeight() + spare);
        return item.Plane switch
        {
            IsoPlane.Type.LeftWall => hidesLeft,
            IsoPlane.Type.RightWall => hidesRight,
            _ => _canShowArrows && (hidesLeft || hidesRight) && place.NowState != NowState.OnCarpet
                && (!hidesLeft || high > end - place.IndexY - place.Wide) && (!hidesRight || high > end - place.IndexX - place.Length),
        };
    }

    /// <summary>For developers: lays its cells over it, as they are now.</summary>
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

    /// <summary>The order in which something in that state is drawn.</summary>
    public int OrderOf(NowState nowState) => _roomOrder + ItemHelper.GetWallType(nowState) switch
    {
        WallType.RightWall => RightWallItems,
        WallType.LeftWall => LeftWallItems,
        // Shadows fall on them.
        WallType.Carpet => Carpets,
        _ => FloorItems,
    };

    protected override void Enabled()
    {
        this.RegisterEvent<SetChangRoomBtnStateEvent>(e => changeRoomBtnRoot?.SetActive(e.IsShow)).EndWhenDisabled(this);
        this.RegisterEvent<BeginPhotoEvent>(_ => changeRoomBtnRoot?.SetActive(false)).EndWhenDisabled(this);
        this.RegisterEvent<EndPhotoEvent>(_ => changeRoomBtnRoot?.SetActive(true)).EndWhenDisabled(this);
    }

    protected override void LateUpdate()
    {
        Model?.Sort();
        if (Model == null || Model.SortCount == shownSort)
            return;
        shownSort = Model.SortCount;
        foreach (var item in _itemList)
        {
            // From what carries it. Who sits on a thing is drawn right before that.
            var thing = item.Item;
            item.StandAt(thing.Place.Seat != null ? -.1f : thing.Depth - (thing.Parent?.Depth ?? 0));
        }
    }

    // Pictures come and go with their things; then all others hear of it.
    void Follow(ItemFact fact)
    {
        if (fact.Deed == Deed.Placed)
        {
            _itemList.Add(pictures[fact.Item] = PutItemCreateFactory.CreatePicture(fact.Item, this));
            pictures[fact.Item].Follow();
        }
        var picture = pictures[fact.Item];
        if (fact.Deed == Deed.Removed)
        {
            _itemList.Remove(picture);
            picture.Object.SetActive(false);
            picture.Object.Destroy();
        }
        else if (fact.IsFurnishing)
            picture.PlayQScaleEffect();
        this.SendEvent(fact);
        if (fact.Deed == Deed.Removed)
            pictures.Remove(fact.Item);
    }

    void Follow(PaperFact fact)
    {
        SetPaper(PaperOn(fact.WallType), fact.Now, 0);
        this.SendEvent(fact);
    }

    SpriteRenderer PaperOn(WallType wallType) => wallType switch
    {
        WallType.LeftWall => leftWallpaper,
        WallType.RightWall => rightWallpaper,
        _ => floorPaper,
    };

    void RefreshArrows(bool isSelected)
    {
        foreach (var (arrow, to) in ((StageObject?, Room?)[])[
            (nextRoomBtn, NextRoom), (preRoomBtn, PreRoom), (rightRoomBtn, RightRoom), (leftRoomBtn, LeftRoom)])
            arrow?.SetActive(isSelected && _canShowArrows && to is { IsUnlocked: true });
    }

    void InitOrder()
    {
        foreach (var (renderer, order) in ((SpriteRenderer?, int)[])[
            (leftWallpaper, 0), (rightWallpaper, 0), (floorPaper, 0), (leftBorder1, 1), (rightBorder1, 1), (leftBorder2, 2), (rightBorder2, 2),
            // Around the floor: shadows end under them.
            (floorBorder1, Shadows), (floorBorder2, Shadows), (floorBorder3, Shadows), (garden2, Shadows), (garden3, Shadows),
            (grayFlooring, Veil), (grayLeftWall, Veil), (grayRightWall, Veil)])
            if (renderer.Exists())
                renderer.OrderInLayer = _roomOrder + order;
        if (sunlight.Exists())
            sunlight.OrderInLayer = ShadowOrder;
        if (movingBoxes.Exists())
            movingBoxes.OrderInLayer = ShadowOrder;
    }

    static void Switch(Component? part, bool isOn) => part?.Object.SetActive(isOn);

    void SetPaper(SpriteRenderer paper, int key, int usual)
    {
        if (Array.Find(PutItemTemplateByte.Instance?.Arr("") ?? [], row => row.useKey == (key == 0 ? usual : key)) is { } row)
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
