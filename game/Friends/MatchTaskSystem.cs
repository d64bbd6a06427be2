using Casolet.Catalogue;
using Casolet.Config;
using Casolet.Decor;
using Casolet.Progression;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Tabs;
using Casolet.Ui;
using DateTime = Casolet.Platform.Time.DateTime;

namespace Casolet.Friends;

/// <summary>
/// Manages the current match task, in which the player furnishes a friend's room: the requested furniture, the progress and the rewards. A task
/// in progress isn't saved, and never changes the player's own rooms.
/// </summary>
public sealed partial class MatchTaskSystem : AbstractSystem
{
    const string Awards = "Atlas/Common/AwardIconAtlas.dyn";
    const int Experience = 1, Diamonds = 2, Furniture = 3;

    readonly List<int> _creatItemKeys = [];
    readonly List<string> _createBelongTypeKeys = [];
    readonly List<PutItem> _creatItemControllers = [];
    readonly List<MatchBvItemData> _bvItemData = [];

    RequireData? _requireData;
    ResultData _resultData;
    ProgressDate _progressDate;
    string _taskKey = "";
    bool _isMainEnter;
    bool _isInitTaskData;

    /// <summary>Server time at which the task started, in seconds since 1970.</summary>
    public long TaskStartTimestamp { get; private set; }

    /// <summary>Whether the player has finished the room. The player then receives the rewards, and the closing scene plays.</summary>
    public bool IsCompletedTask { get; set; }

    /// <summary>Whether this is the first room that the player furnishes for a friend.</summary>
    public bool IsFirstEnter { get; set; }

    /// <summary>Keys of the furniture that the friend's room had from the start. The catalogue doesn't offer it.</summary>
    public List<int> DefaultList => this.GetModel<FriendRoomCatalogueModel>().DefaultList;

    public string GetTaskKey() => _taskKey;

    public bool GetHasCompleteSpecialRequire() => _resultData.HasCompleteSpecialRequire;

    /// <summary>True if a visitor on the main page offered the task, false if the player found it on the town map.</summary>
    public bool GetIsMainEnter() => _isMainEnter;

    public RequireData? GetTaskData() => _requireData;

    public ResultData GetResultData() => _resultData;

    public ProgressDate GetTaskProgress() => _progressDate;

    /// <summary>The items that the player has placed, in the order of placement.</summary>
    public IReadOnlyList<PutItem> GetAllItem() => _creatItemControllers;

    public List<MatchBvItemData> GetMatchBvItemData() => _bvItemData;

    public bool CanGetFiveStarAward() => _progressDate.Progress >= 1 && GetHasCompleteSpecialRequire();

    FriendWishModel Wish => this.GetModel<FriendWishModel>();

    protected override void OnInit()
    {
        this.RegisterEvent<RoomItemChangedEvent>(Follow);
        this.RegisterEvent<ItemSelectedEvent>(RefreshTab);
    }

    /// <summary>Starts a task in which the player furnishes a friend's room. Doesn't open the page with the room.</summary>
    /// <returns>False if there is no task with that key. The current task is then unchanged.</returns>
    public bool InitTask(string taskKey, bool isMainEnter)
    {
        if (MatchTaskTemplateByte.Instance?.Tem(taskKey) is not { } row)
        {
            this.LogError($"There is no match task {taskKey}");
            return false;
        }
        ResetData();
        TaskStartTimestamp = (long)DateTime.NowTotalSeconds;
        (_taskKey, _isMainEnter) = (taskKey, isMainEnter);
        _requireData = CreatRequireData(row);
        RefreshTaskData();
        this.GetSystem<RoomPreloadSystem>().Load(GetMatchRoomSaveData()[GameConst.DefaultSelectRoomKey]);
        _isInitTaskData = true;
        return true;
    }

    /// <summary>Discards all data about the friend's room that the player was furnishing. Called when the player leaves the room.</summary>
    public void DestroyTaskData()
    {
        ResetData();
        _isInitTaskData = false;
        ClearBubbles();
        Wish.Forget();
        this.GetModel<FriendRoomCatalogueModel>().Forget();
    }

    /// <summary>Returns the rewards for furnishing a friend's room.</summary>
    /// <param name="isAdGet">Whether the player has watched a video ad, which doubles the diamonds.</param>
    public List<AwardItemData> GetAward(bool isAdGet)
    {
        var awards = _resultData.AwardData ?? [];
        return isAdGet ? [.. awards.Select(static award => award.AwardType == Diamonds ? award with { Count = award.Count * 2 } : award)] : awards;
    }

    /// <summary>Hides all items that the player has placed, and then makes them pop up again one after another.</summary>
    /// <returns>Duration of the animation, in seconds.</returns>
    public float RoomRebuild()
    {
        const float apart = .08f, grows = .36f, after = 1;
        var room = this.GetSystem<DecorSystem>();
        foreach (var (number, item) in _creatItemControllers.Index())
        {
            if (room.Find(item) is not { } picture)
                continue;
            picture.Object.SetActive(false);
            picture.scaleRoot.LocalScale = new Vector3(.4f);
            TweenkitUtil.DelayCall((number + 1) * apart, () =>
            {
                if (!picture.Exists())
                    return;
                picture.Object.SetActive(true);
                SoundManager.ExecuteEvent("SFX_P007MatchTasks_Exhibit");
                picture.scaleRoot.ScaleTo(1, grows).With(Ease.OutBack);
            });
        }
        return _creatItemControllers.Count * apart + after;
    }

    RequireData CreatRequireData(MatchTaskTemplate row)
    {
        var data = new RequireData
        {
            TaskDes = row.taskDes,
            SpecialItemId = [.. row.specialFurnitureRequire],
            SpecialFurnitureRequireType = row.specialFurnitureRequireType,
        };
        foreach (var wish in row.normalFurnitureRequire)
        {
            var words = wish.Split(':');
            var known = data.NeedCreatItemsDic.GetValueOrDefault(words[0], new(words[0], 0, 0));
            data.NeedCreatItemsDic[words[0]] = known with { NeedCreatCount = known.NeedCreatCount + 1 };
            data.BubbleItemData.Add(new(words[0], (WallType)int.Parse(words[1]), int.Parse(words[2]), int.Parse(words[3])));
        }
        var special = this.GetSystem<LocaleSystem>().GetLocaleContent("Match_Special_Rewards");
        foreach (var (number, award) in row.award.Index())
        {
            var words = award.Split(':');
            var type = int.Parse(words[0]);
            var icon = type == Experience ? "Icon_common_LevelNum" : "Icon_Common_Diamond01";
            data.AwardData.Add(new(type, Awards, icon, Count: int.Parse(words[1]), Des: number == 2 ? special : ""));
        }
        if (FindFurnitureReward() is { } gift)
            data.AwardData[2] = gift with { Des = special };
        return data;
    }

    // Returns the next piece of furniture that the player can earn and doesn't own yet, or null.
    AwardItemData? FindFurnitureReward()
    {
        var owned = this.GetSystem<UnlockedItemSystem>();
        var gifts = this.GetModel<MainRunTimeModel>().MarchTaskAwardItems.OrderBy(static row => row.RewardOrder);
        if (gifts.FirstOrDefault(row => !owned.IsUnlockedHomeDecor(row.useKey)) is not { } row)
            return null;
        return new(Furniture, row.imagePath, row.imageName, row.useKey, this.SendQuery(new DecorGetTabIntIdQuery(row.belongTab)), 1);
    }

    void ResetData()
    {
        (_taskKey, _isMainEnter, _requireData, _resultData) = ("", false, null, default);
        _creatItemKeys.Clear();
        _createBelongTypeKeys.Clear();
        _creatItemControllers.Clear();
        _bvItemData.Clear();
    }

    void RefreshTaskData()
    {
        var all = _requireData!.AwardData;
        var awards = GetHasCompleteSpecialRequire() ? all : all.Take(2).ToList();
        var diamonds = awards.Where(static award => award.AwardType == Diamonds).Sum(static award => award.Count);
        _resultData = new(diamonds, GetHasCompleteSpecialRequire(), awards);
        var (need, done) = (0, 0);
        foreach (var wish in _requireData.NeedCreatItemsDic.Values)
            (need, done) = (need + wish.NeedCreatCount, done + wish.AlreadyCreatCount);
        _progressDate = new(need, done, need == 0 ? 0 : (float)done / need);
    }

    void Follow(RoomItemChangedEvent e)
    {
        if (!_isInitTaskData || !e.IsFurnishing || !this.GetSystem<GameSystem>().Page.IsForMatchTask)
            return;
        if (e.ChangeType == ItemChangeType.Placed)
        {
            OnCreatItem(e.Item);
            this.SendCommand(new ContinueCatalogueGuideCommand());
        }
        else if (e.ChangeType == ItemChangeType.Removed)
            OnDeleteItem(e.Item);
    }

    void OnCreatItem(PutItem item)
    {
        var (key, kind) = (item.Record.ConfigKey, item.Record.BelongTab!);
        Wish.TabCreatItem = item;
        Count(kind, 1);
        _creatItemKeys.Add(key);
        _creatItemControllers.Add(item);
        for (var i = 0; i < _bvItemData.Count; i++)
            if (_bvItemData[i].Uid == _selectBubbleKey)
                _bvItemData[i] = _bvItemData[i] with { Key = key, SelectItemTimes = _bvItemData[i].SelectItemTimes + 1 };
        if (kind == _requireData!.SpecialFurnitureRequireType)
            _createBelongTypeKeys.Add(kind);
        RefreshSpecialItemCreatState(item);
        RefreshTaskData();
        this.SendEvent<MatchTaskProgressChangeEvent>();
        SetBubbleItem(item);
        HideSelectBubble();
    }

    void OnDeleteItem(PutItem item)
    {
        var kind = item.Record.BelongTab!;
        if (Wish.TabCreatItem == item)
            Wish.TabCreatItem = null;
        Count(kind, -1);
        _creatItemKeys.Remove(item.Record.ConfigKey);
        _creatItemControllers.Remove(item);
        _createBelongTypeKeys.Remove(kind);
        RefreshSpecialItemCreatState(item);
        RefreshTaskData();
        this.SendEvent<MatchTaskProgressChangeEvent>();
        ShowBubble(item);
    }

    // Changes the number of placed items of one kind. Surplus items aren't counted, so removing one of two can reopen a request for one.
    void Count(string kind, int by)
    {
        if (_requireData!.NeedCreatItemsDic.TryGetValue(kind, out var wish))
            _requireData.NeedCreatItemsDic[kind] = wish with { AlreadyCreatCount = Math.Clamp(wish.AlreadyCreatCount + by, 0, wish.NeedCreatCount) };
    }

    void RefreshSpecialItemCreatState(PutItem item)
    {
        var isThere = _requireData!.SpecialItemId.Exists(_creatItemKeys.Contains) || _createBelongTypeKeys.Count > 0;
        if (!isThere)
        {
            _resultData = _resultData with { HasCompleteSpecialRequire = false };
            this.SendEvent<DeleteSpecialFurnitureEvent>();
            return;
        }
        if (GetHasCompleteSpecialRequire())
            return;
        _resultData = _resultData with { HasCompleteSpecialRequire = true };
        if (this.GetSystem<DecorSystem>().Find(item) is not { } picture)
            return;
        this.SendEvent(new CreatMatchTaskSpecialUIEffectEvent(picture.worldCentre));
        ParticleUtil.PlayParticle(
            "Particles/NonUI/Match/Gfx_Match_TaskYes_Item.blueprint", picture.Object, isLocalPosition: false, new(picture.worldCentre, 0));
    }
}
