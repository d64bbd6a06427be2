using Casolet.Config;
using Casolet.Decor;
using Casolet.Progression;
using Casolet.Rooms;

namespace Casolet.Friends;

// The part of MatchTaskSystem that manages the speech bubbles in a friend's room.
public sealed partial class MatchTaskSystem
{
    const int MaxLargeBubbles = 8, FloorStartCellIndex = 88;

    /// <summary>Width and height of the space that a speech bubble takes up in a room, in cells.</summary>
    const int Wide = 11, High = 21;

    readonly List<StageObject> _bubbleGos = [];
    readonly List<BubbleBtn> _bubbleList = [];
    readonly Dictionary<string, BubbleBtn> _bubbleDictionary = [];
    readonly Dictionary<PutItem, string> _bubbleDic = [];
    string? _selectBubbleKey;

    /// <summary>Shows a speech bubble for each piece of furniture that a friend wants.</summary>
    public void CreatBubble(List<BubbleData> bubbleData)
    {
        ClearBubbles();
        var room = this.GetSystem<DecorSystem>().GetNowSelectRoom();
        var scale = bubbleData.Count <= MaxLargeBubbles ? 1.4f : 1;
        var first = MatchTaskTemplateByte.Instance?.Tem(_taskKey)?.taskBelongTag;
        BubbleBtn? initial = null;
        foreach (var written in bubbleData)
        {
            var wish = NormalizeFloorCell(written);
            var (cells, template, later) = wish.WallType switch
            {
                WallType.LeftWall => (room.Model.LeftWallCellManager, "BubbleLeftWall", .3f),
                WallType.RightWall => ((CellManagerBase)room.Model.RightWallCellManager, "BubbleRightWall", .6f),
                WallType.Carpet => (room.Model.CarpetCellManager, "BubbleFloor", .1f),
                _ => (room.Model.FloorCellManager, "BubbleFloor", .1f),
            };
            if (ResourceUtil.InstantiateDump($"Blueprints/Casolet/{template}.blueprint", room.itemRoot)?.Get<BubbleBtn>() is not { } bubble)
                continue;
            bubble.Object.Position = new Vector3(cells.GetCell(new(wish.X, wish.Y)).AnchorPos, 0);
            bubble.Object.LocalScale = Vector3.Zero;
            bubble.Init(wish.GetUid(), wish.BelongTab, wish.X, wish.Y, scale);
            _bubbleGos.Add(bubble.Object);
            _bubbleList.Add(bubble);
            _bubbleDictionary[wish.GetUid()] = bubble;
            _bvItemData.Add(new(wish.GetUid(), 0, bubble.Object.Position.X, 0, 0));
            TweenkitUtil.DelayCall(later + .1f + Random.Shared.NextSingle() * .4f, bubble.BubbleAppear);
            if (wish.BelongTab == first)
                initial ??= bubble;
        }
        // Bubbles that are lower on the screen are drawn in front of the others.
        _bubbleList.Sort(static (a, b) => b.Object.Position.Y.CompareTo(a.Object.Position.Y));
        foreach (var (order, bubble) in _bubbleList.Index())
            bubble.SetOrder(order);
        // Speech bubbles that still ask for furniture. New items are placed where these bubbles don't hide them.
        // Don't call ToList: the query must run again for each new item.
        Wish.UnselectedBubbleAreas = _bubbleList.Where(bubble => bubble.Uid != _selectBubbleKey && !_bubbleDic.ContainsValue(bubble.Uid))
            .Select(bubble => Fill(bubble, room.Model));
        TweenkitUtil.DelayCall(1.5f, () => SelectFirstBubble(initial));
    }

    /// <summary>Enables the buttons and the camera again.</summary>
    public void OpenEventSystem() => this.SendCommand(new SetTriggerStateCommand(true));

    /// <summary>Selects one of the speech bubbles that ask for furniture in a friend's room.</summary>
    /// <param name="isClickBubble">Whether analytics counts this as a tap on the bubble. False if the player has tapped the furniture there.</param>
    public void SetSelectBubble(string uid, bool isClickBubble)
    {
        _selectBubbleKey = uid;
        _bubbleList.ForEach(bubble => bubble.SetIconBg(bubble.Uid == uid));
        for (var i = 0; isClickBubble && i < _bvItemData.Count; i++)
            if (_bvItemData[i].Uid == uid)
                _bvItemData[i] = _bvItemData[i] with { ClickCount = _bvItemData[i].ClickCount + 1 };
    }

    /// <summary>Despite its name, returns the third visible speech bubble, or the last one if fewer are visible.</summary>
    public StageObject? GetSecondBubbleGo()
    {
        var open = _bubbleGos.FindAll(static bubble => bubble.LocalScale.X > 0);
        return open.Count == 0 ? null : open[Math.Min(2, open.Count - 1)];
    }

    // When the player selects a piece of furniture, shows similar furniture in the catalogue.
    void RefreshTab(ItemSelectedEvent e)
    {
        // The catalogue already shows the kind of the item that was placed last. Opening it again would scroll it back to the top.
        if (e.Item == Wish.TabCreatItem
            || !_bubbleDic.TryGetValue(e.Item, out var uid) || _bubbleDictionary.GetValueOrDefault(uid) is not { } bubble)
            return;
        this.SendEvent(new OpenTabUIEvent(e.Item.Record.BelongTab!));
        SetSelectBubble(uid, isClickBubble: false);
        (Wish.BubbleType, Wish.BubbleX, Wish.BubbleY, Wish.TabCreatItem) = (bubble.wallType, bubble.GetX(), bubble.GetY(), e.Item);
    }

    void SetBubbleItem(PutItem item)
    {
        if (_selectBubbleKey is { } uid)
            _bubbleDic[item] = uid;
    }

    void HideSelectBubble() => Bubble(_selectBubbleKey)?.BubbleDisappear();

    void ShowBubble(PutItem item)
    {
        if (_bubbleDic.Remove(item, out var uid))
            Bubble(uid)?.BubbleAppear();
    }

    BubbleBtn? Bubble(string? uid) => uid == null ? null : _bubbleDictionary.GetValueOrDefault(uid);

    void ClearBubbles()
    {
        _bubbleGos.Clear();
        _bubbleList.Clear();
        _bubbleDictionary.Clear();
        _bubbleDic.Clear();
        _selectBubbleKey = null;
    }

    void SelectFirstBubble(BubbleBtn? initial)
    {
        if (initial.Exists())
            initial.ManualClick();
        if (this.GetSystem<GuideSystem>().IsGuideFinished(GuideType.MatchTaskNotEnforceGuideOne))
            OpenEventSystem();
        else
            TweenkitUtil.DelayCall(1.2f, () =>
            {
                this.SendEvent<StartMatchTaskGuideOneStepEvent>();
                OpenEventSystem();
            });
    }

    // Returns the space that a speech bubble takes up in the room, in cells.
    static IsoBox Fill(BubbleBtn bubble, FurnishedRoom room)
    {
        var tip = room.FloorCellManager.IndexOf(new(bubble.Object.Position.X, bubble.Object.Position.Y))
            - new Vector2Int(FloorGridBase.First + Wide / 2, FloorGridBase.First + Wide / 2);
        return new(MinMax.From(tip.X, Wide), MinMax.From(tip.Y, Wide), MinMax.From(0, High));
    }

    // Floor cells are numbered from 88. Converts positions that are numbered from 0.
    static BubbleData NormalizeFloorCell(BubbleData wish) => wish.WallType is WallType.Floor or WallType.Carpet
        ? wish with
        {
            X = wish.X < FloorStartCellIndex ? wish.X + FloorStartCellIndex : wish.X,
            Y = wish.Y < FloorStartCellIndex ? wish.Y + FloorStartCellIndex : wish.Y,
        }
        : wish;
}
