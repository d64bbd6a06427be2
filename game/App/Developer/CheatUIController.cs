using Casolet.Assets;
using Casolet.Base;
using Casolet.Catalogue;
using Casolet.Characters;
using Casolet.Community;
using Casolet.Config;
using Casolet.Decor;
using Casolet.Friends;
using Casolet.Launcher;
using Casolet.Platform;
using Casolet.Progression;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Ui;
using Casolet.Widgets;

namespace Casolet.App;

/// <summary>The developer panel, with shortcuts to diamonds, levels, rooms, items and tests. Its texts aren't translated.</summary>
public sealed class CheatUIController : BasePopup
{
    const int Columns = 3;

    public Blueprint? btnBlueprint;
    public Blueprint? cheatInput;
    public GridLayout? btnRoot;
    public ScrollView? scroll;

    InputField? input;

    GameModel Progress => this.GetModel<GameModel>();

    protected override void Start()
    {
        var tasks = this.GetSystem<DailyTaskSystem>();
        AddBtn("关闭作弊", () => Close(CloseSound));
        // This id identifies a person. Show it, but never log it.
        AddBtn("查UID", static () => VTNative.Instance.ShowMessageBox("UID", VTNative.Instance.GetDeviceUID()));
        foreach (var diamonds in (int[])[10, 1000, 5000])
            AddBtn($"增加{diamonds}个钻石", () => this.SendCommand(new DiamondAddCommand(diamonds)));
        AddBtn("钻石清零", () => this.SendCommand(new DiamondSubCommand(Progress.Diamond)));
        foreach (var type in this.SendQuery(new DailyTasLanguageKeyQuery()).Keys)
            AddBtn(tasks.RealTaskName(type), () => this.SendCommand(new DailyTaskCommand((TaskType)type)));
        AddBtn("房间解锁", UnlockRooms);
        AddBtn("调整时间", () => this.SendCommand(new CheatTimePanelShowCommand()));
        input = cheatInput?.Instantiate(btnRoot?.Object).GetInChildren<InputField>();
        AddBtn("搭配任务", () => OpenMatchTask(input?.Value ?? ""));
        foreach (var experience in (int[])[20, 100, 500, 5000])
            AddBtn($"加经验{experience}", () => AddExperience(experience));
        AddBtn("解锁家装所有资源", () => this.SendCommand(new DecorTabCheatItemAllUnLockCommand()));
        AddBtn("解锁换装所有资源", () => this.SendCommand(new DressUpTabCheatItemAllUnLockCommand()));
        AddBtn("每日任务刷新", tasks.CheatSequentialDailyTask);
        AddBtn("每日任务 完成所有任务", tasks.AllTaskDone);
        AddBtn("每日任务强制修改第一个任务", tasks.GuidChangeDailyTasKData);
        AddBtn("主场景一直夜晚", () => LockTimeOfDay(DayNightType.Night));
        AddBtn("主场景一直白天", () => LockTimeOfDay(DayNightType.Day));
        AddBtn("遍历所有灯光", LogItemsWithLights);
        AddBtn("创建指定id的家具", CreateFurniture);
        AddBtn("随机家装", static () => LoadingScene.GotoScene(nameof(PageNumber.P008RoomRandom)));
        AddBtn("测试搭配任务", () => OpenMatchTask(Progress.MatchTasks[0].key!));
        AddBtn("进入随机换装场景", static () => LoadingScene.GotoScene(nameof(PageNumber.P002DressUp), enterSceneSource: EnterSceneSource.CheatDressUp));
        AddBtn("测试五星好评弹窗", () => this.SendCommand(new FirstTimeRatingCommand()));
        AddBtn("主场景主角走路", () => Walk(GameCharacterName.Main));
        AddBtn("主场景配角走路", () => Walk(GameCharacterName.Follower));
        AddBtn("清理数据", () => this.SendCommand(new GameDataClearCommand()));
        var isInTurn = DeveloperPanel.ShowsDialoguesInTurn;
        AddBtn(isInTurn ? "[关闭]对话框文本顺序作弊" : "[打开]对话框文本顺序作弊", () =>
        {
            DeveloperPanel.ShowsDialoguesInTurn = !isInTurn;
            Close(CloseSound);
        });
        AddBtn("一键满级", OneKeyMaxLevel);
        AddBtn("查看屏幕宽高", static () => VTNative.Instance.ShowMessageBox("IpadScreen", $"{GameScreen.Height},{GameScreen.Width}"));
        AddBtn("解锁所有宠物", () => this.SendCommand(new UnlockAllPetCommand()));
        foreach (var (name, code) in new[] { ("磁盘已满", EErrorCode.DiskFull), ("网络问题", EErrorCode.NetProblem), ("文件损坏", EErrorCode.FileCorrupt) })
            AddBtn($"测试热更新{name}", () => HotUpdateUtil.ShowHotUpdateError((int)code, false, null));
        AddVisitButtons();
        AddBtn("输出当前设备ID", () => this.SendCommand(new CommonTipCommand($"设备ID：{VTNative.Instance.GetDeviceUID()}")));
        AddBtn("输出当前分组", () => this.SendCommand(new CommonTipCommand($"当前分组：{HybridLauncherController.UserType}")));
        RefreshScrollHigh();
    }

    void AddVisitButtons()
    {
        var tour = this.GetSystem<GMVisitSystem>();
        AddBtn($"拜访GM玩家({tour.GmHomeIndex})", () => this.SendCommand(new VisitGMCommand(tour.GetNextGMData())));
        AddBtn("查看只有玩家的帖子", () =>
        {
            this.GetSystem<PostCacheSystem>().OnlyShowPlayer = true;
            this.GetModel<CommunityModel>().ClearOtherPostDic();
            this.GetModel<ImageCacheModel>().ClearTextureCache();
            PopupFactory.CreateAndPopup<CommunityView>();
        });
        AddBtn("查看拜访失败玩家ID", () =>
        {
            if (tour.GetErrorIds().Count == 0)
                this.SendCommand(new CommonTipCommand("没有失败玩家ID"));
            foreach (var id in tour.GetErrorIds())
                AddText(id);
            RefreshScrollHigh();
        });
        AddBtn("拜访衣服资源不在", static () => P007OtherHome.TestNotFindDressUpAsset = true);
        AddBtn("取消拜访衣服资源不在", static () => P007OtherHome.TestNotFindDressUpAsset = false);
    }

    void LockTimeOfDay(DayNightType hour) => this.GetSystem<WeatherSystem>().Keep(hour);

    /// <summary>Opens the page of a match task, on which the player furnishes a friend's room.</summary>
    void OpenMatchTask(string task)
    {
        this.SendCommand(new SetMatchTaskDataCommand(true, task));
        if (this.SendQuery(new GetMatchTaskDataQuery()) != null)
            LoadingScene.GotoScene(nameof(PageNumber.P004MatchTask));
    }

    void Walk(GameCharacterName who)
    {
        this.SendCommand(new CharacterChangeStateCommand(CharacterFsmType.Room, who, CharacterState.Walk));
        Close(CloseSound);
    }

    protected override IEnumerator ShowWindowByAnimation() => NoAnimation();

    protected override IEnumerator HideWindowByAnimation() => NoAnimation();

    /// <summary>Adds experience and shows a popup for each new level.</summary>
    void AddExperience(int exp)
    {
        var last = Progress.Level.Value;
        this.SendCommand(new ExperienceAddCommand(exp));
        if (Progress.Level > last)
            this.SendCommand(new ShowLevelUpWindowsCommand(last, Progress.Level, Finish, null));
    }

    void Finish()
    {
        Close(CloseSound);
        this.SendEvent<MainSceneUnlockRoomCheckEvent>();
    }

    void OneKeyMaxLevel()
    {
        var last = Progress.Level.Value;
        Progress.Level.Value = this.GetSystem<UpgradeSystem>().mMaxLevel;
        Progress.Experience.Value++;
        Progress.Save();
        UpToMaxLevel(last);
        Close(CloseSound);
    }

    /// <summary>
    /// Gives the player the rewards of all levels, starting with <paramref name="level"/>. After the first level without furniture, these are only
    /// diamonds and rooms. The game adds the missing furniture at its next start.
    /// </summary>
    void UpToMaxLevel(int level)
    {
        var levels = this.GetSystem<UpgradeSystem>();
        if (level > levels.mMaxLevel)
            return;
        if (levels.GetUpgradeConfigTemplate(level) is { Rewards.Length: > 0 } row)
        {
            List<GetItemData> items = [.. levels.GetFurnitureRewards(row)];
            this.SendCommand(new UnlockDecorItemsCommand(items));
            AddUnlockedRoom(row, items);
            Open(items, level + 1, () => UpToMaxLevel(level + 1));
            return;
        }
        var (diamonds, rest) = (0, new List<GetItemData>());
        for (; level < levels.mMaxLevel && levels.GetUpgradeConfigTemplate(level) is { } next; level++)
        {
            diamonds += next.DiamondNum;
            AddUnlockedRoom(next, rest);
        }
        if (diamonds < 1)
            return;
        this.SendCommand(new DiamondAddCommand(diamonds));
        rest.Add(GetItemData.Diamonds(diamonds));
        Open(rest, level, this.SendEvent<MainSceneUnlockRoomCheckEvent>);
    }

    void AddUnlockedRoom(UpgradeConfigTemplate row, List<GetItemData> items)
    {
        if (row.UnlockRoomKey == "")
            return;
        items.Insert(0, GetItemData.Room);
        this.SendCommand(new WillShowUnlockRoomKeyAddCommand(row.UnlockRoomKey));
    }

    static void Open(List<GetItemData> items, int level, Action closed)
    {
        var popup = PopupFactory.CreateAndPopup<PopupUpgradeCongratulationGet>();
        popup.SetItemList(items);
        popup.RefreshLevel(level);
        popup.OnCloseCallBack = closed;
    }

    void UnlockRooms()
    {
        foreach (var number in Enumerable.Range(2, 5))
            this.SendCommand(new UnlockRoomCommand($"{GameConst.RoomNamePre}{number}"));
    }

    void LogItemsWithLights()
    {
        var lit = from row in PutItemTemplateByte.Instance?.Lis("") ?? []
                  where ResourceUtil.LoadAsset<IsoObjectAsset>(row.dataAssetPath)?.zeroDegree.lightModels.Count > 0
                  select row.useKey;
        this.LogError($"有光的物体：{string.Join(' ', lit)}");
    }

    void CreateFurniture()
    {
        foreach (var part in (input?.Value ?? "").Split(','))
        {
            if (!int.TryParse(part, out var id))
                continue;
            if (this.GetSystem<DecorSystem>().GetPutItemConfig(id) is { } row)
                this.SendCommand(new CreatePutItemCommand(row));
            else
                this.LogError("id输入错误");
        }
    }

    StageObject? AddText(string text)
    {
        var line = btnBlueprint?.Instantiate(btnRoot?.Object);
        line?.GetInChildren<Text>()?.Value = text;
        return line;
    }

    void AddBtn(string btnName, Action action)
    {
        if (AddText(btnName) is not { } button)
            return;
        var listener = EventTriggerListener.Get(button);
        listener.OnClick = (_, _) =>
        {
            listener.IsEnabled = false;
            button.GetOrAdd<JellyButtonAnimation>().PlayJellyAnimation(() =>
            {
                listener.IsEnabled = true;
                action();
            });
        };
    }

    void RefreshScrollHigh()
    {
        if (!btnRoot.Exists() || scroll?.Content is not { } content)
            return;
        var rows = (btnRoot.Object.Children.Count + Columns - 1) / Columns;
        var height = btnRoot.CellSize.Y * rows + btnRoot.Padding.Y + btnRoot.Padding.W + btnRoot.Spacing.Y * (rows - 1);
        if (content.Size.Y < height)
            content.Size = content.Size with { Y = height };
    }
}

/// <summary>Unlocks all furniture.</summary>
public sealed class DecorTabCheatItemAllUnLockCommand : Command
{
    protected override void OnExecute() => this.GetSystem<DecorSystem>().UnLockAllData();
}

/// <summary>Opens the panel with which developers can change the game's clock.</summary>
public sealed class CheatTimePanelShowCommand : Command
{
    protected override void OnExecute()
    {
        if (Resources.Load<Blueprint>("TimePanel")?.Instantiate(Engine.Pages.Find("PopupUI")) is not { } panel)
            return;
        panel.LocalPosition = default;
        panel.SizeDelta = default;
    }
}
