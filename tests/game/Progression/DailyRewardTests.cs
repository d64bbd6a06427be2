using System.Net;
using System.Net.Sockets;
using Casolet.Core;
using Casolet.Game.Tests.Content;
using Casolet.Game.Tests.State;
using Casolet.Platform;
using Casolet.Platform.Time;
using Casolet.Progression;
using Casolet.State;
using Casolet.Ui;
using DateTime = Casolet.Platform.Time.DateTime;

namespace Casolet.Game.Tests.Progression;

public sealed class DailyRewardTests : IClassFixture<GameFixture>, IDisposable
{
    const int FreePackageId = 1;

    static int lastDay;

    readonly StageObject page = new StageObject("Canvas").EnsureRect();

    public DailyRewardTests(GameFixture home)
    {
        _ = home;
        page.Size = new(1080, 1920);
        page.Add<Canvas>();
        _ = new StageObject("PopupUI", page).EnsureRect();
        Progress.SignDays.Value = 0;
        Progress.Save();
        SetDay(lastDay += 10);
    }

    static Architecture Game => Architecture.Current;

    static GameModel Progress => Game.GetModel<GameModel>();

    static DailyTaskSystem Tasks => Game.GetSystem<DailyTaskSystem>();

    public void Dispose()
    {
        Game.SendCommand(new PopupStackClearCommand());
        page.DestroyNow();
        Stage.Step(.1);
        (DateTime.TimeTickOffset, DateTime.EnableCheatTime) = (0, false);
    }

    [Fact]
    public void Each_daily_reward_can_be_claimed_once_a_day()
    {
        for (var day = lastDay; day < lastDay + 3; day++)
        {
            SetDay(day);
            Assert.Equal((0, true), (Tasks.ClaimedCount, Tasks.CheckShowRedPoint()));
            foreach (var gift in new[] { "tasks", "box", "free diamonds", "sign-in" })
            {
                var before = DescribeSavedProgress();
                Take(gift);
                var after = DescribeSavedProgress();
                Assert.NotEqual(before, after);
                Take(gift);
                SetDay(day);
                Assert.Equal(after, DescribeSavedProgress());
            }
        }
        Assert.Equal(3, Progress.SignDays.Value);
    }

    [Fact]
    public void Popups_open_at_midnight_show_the_rewards_of_the_new_day()
    {
        foreach (var gift in new[] { "tasks", "free diamonds" })
            Take(gift);
        Game.SendCommand(new PopupStackClearCommand());
        var tasks = PopupFactory.CreateAndPopup<PopUpDailyTaskMainUIController>();
        var store = PopupFactory.CreateAndPopup<PopupIapStore>();
        SetDay(lastDay);
        Assert.Equal((5, false), Shown());
        SetDay(++lastDay);
        Assert.Equal((0, true), Shown());

        Assert.All(tasks.itemsPos!.GetAllInChildren<DailyTaskItemController>(),
            static row => Assert.Equal(1, row.getBtnImage!.Object.Parent!.LocalScale.X));

        (int Ticks, bool CanBuy) Shown() => (tasks.itemsPos!.GetAllInChildren<DailyTaskItemController>().Count(static row => row.hook!.IsActive),
            store.Object.GetInChildren<PackageItem>()!.purchaseBtn!.IsActive);
    }

    [Fact]
    public void All_sign_in_rewards_are_given_even_if_some_were_already_owned()
    {
        var gifts = Game.GetModel<MainRunTimeModel>().DailySignConfigs.ConvertAll(static gift => gift.id);
        var owned = Game.GetModel<UnlockedItemModel>().SerializerData.UnlockedDressUpItem;
        owned.RemoveAll(gifts.Contains);
        owned.AddRange(gifts[4], gifts[2]);
        Progress.SignDays.Value = 2;
        for (var day = 2; day <= gifts.Count; day++)
        {
            Game.SendCommand(new DailySignRewardSetClaimCommand(mIsRv: day >= gifts.Count - 1));
            SetDay(++lastDay);
        }
        Assert.Equal(gifts.Order(), owned.Where(gifts.Contains).Order());
        Assert.Equal(gifts.Count, Progress.SignDays.Value);
    }

    [Fact]
    public void New_date_brings_no_rewards_until_the_time_service_has_answered_or_failed()
    {
        foreach (var gift in new[] { "tasks", "free diamonds", "sign-in" })
            Take(gift);
        var before = DescribeSavedProgress();
        using var silent = new TcpListener(IPAddress.Loopback, 0);
        silent.Start();
        NetworkSettings.Instance.timeUrl1 = NetworkSettings.Instance.timeUrl2 = $"http://{silent.LocalEndpoint}/";
        var asking = Coroutines.Run(ServerTime.FetchNow());
        SetDay(lastDay + 2);
        Assert.True(before == DescribeSavedProgress() || ServerTime.IsDateReady);

        silent.Stop();
        Assert.True(SpinWait.SpinUntil(() =>
        {
            Stage.Step(.001);
            return asking.IsDone;
        }, TimeSpan.FromMinutes(5)));
        NetworkSettings.Instance.timeUrl1 = NetworkSettings.Instance.timeUrl2 = "";
        SetDay(lastDay += 2);
        Assert.NotEqual(before, DescribeSavedProgress());
    }

    [Theory]
    [InlineData(59, "00:00:59", "00:00:59")]
    [InlineData(86399, "23:59:59", "23:59:59")]
    [InlineData(86400, "24:00:00", "00:00:00")]
    [InlineData(176461, "49:01:01", "01:01:01")]
    public void Countdowns_show_whole_days_as_hours_or_not_at_all(int seconds, string inHours, string withoutDays) =>
        Assert.Equal((inHours, withoutDays, withoutDays),
            (TimeUtil.FormatHours(seconds), TimeUtil.ConvertSecondsToHMS(seconds), TimeUtil.IntToCountDown(seconds)));

    [Fact]
    public void Turning_back_the_clock_gives_no_more_free_diamonds()
    {
        Take("free diamonds");
        var diamonds = Progress.Diamond.Value;
        SetDay(lastDay - 1);
        Take("free diamonds");
        SetDay(lastDay);
        Take("free diamonds");
        Assert.Equal(diamonds, Progress.Diamond.Value);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Daily_task_never_asks_for_more_gift_boxes_than_are_left(int left)
    {
        const int boxes = (int)TaskType.ClaimOnlineRewards;
        var (possible, owned) = (Game.GetModel<MainRunTimeModel>(), Game.GetModel<UnlockedItemModel>().SerializerData);
        var before = owned.UnlockedHomeDecorItem.ToList();
        owned.UnlockedHomeDecorItem.AddRange(possible.MainOnlineGetHomeDecorItems.Skip(left).Select(static row => row.useKey));
        owned.UnlockedDressUpItem.AddRange(possible.MainOnlineGetDressUpItems.Select(static row => row.id));
        var asked = new HashSet<int>();
        // Choose new tasks often enough that each one appears with every difficulty.
        for (var deal = 0; deal < 300; deal++)
        {
            Tasks.CheatSequentialDailyTask();
            if (Tasks.GetTaskRow(boxes) is { } task)
                asked.Add(task.taskGoalsTimes);
        }
        Assert.Equal(Enumerable.Range(1, left), asked.Order());
        owned.UnlockedHomeDecorItem = before;
        owned.UnlockedDressUpItem.RemoveAll(item => possible.MainOnlineGetDressUpItems.Exists(row => row.id == item));
    }

    [Fact]
    public void Task_reward_can_be_claimed_if_an_update_lowers_the_goal_below_the_progress()
    {
        const int boxes = (int)TaskType.ClaimOnlineRewards;
        Game.GetModel<DailyTaskModel>().tasksData = new() { [boxes] = new() { difficulty = 3, CompletionTimes = 2 } };
        Assert.Equal((1, 1), Tasks.GetTaskRow(boxes) is { } row ? (row.taskCurrentTimes, row.taskGoalsTimes) : default);
        Tasks.GetExperience(boxes);
        Assert.Equal(1, Tasks.ClaimedCount);
    }

    [Theory]
    [InlineData("tasks")]
    [InlineData("box")]
    [InlineData("free diamonds")]
    [InlineData("sign-in")]
    public void Daily_reward_is_saved_completely_or_not_at_all_if_the_game_crashes(string gift)
    {
        if (gift == "box")
            Take("tasks");
        Tasks.AllTaskDone();
        var rows = Tasks.GetTaskRows();
        CrashSimulator.AssertAllOrNothingSaved(() =>
        {
            if (gift == "tasks")
                Tasks.GetExperience(rows[0].taskID);
            else
                Take(gift);
        }, DescribeSavedProgress);
    }

    static void Take(string gift)
    {
        switch (gift)
        {
            case "tasks":
                Tasks.AllTaskDone();
                foreach (var row in Tasks.GetTaskRows())
                    Tasks.GetExperience(row.taskID);
                break;
            case "box":
                Tasks.CheckGetDiamondReward();
                break;
            case "free diamonds":
                Game.GetSystem<IapStoreSystem>().BuyPackage(FreePackageId);
                break;
            default:
                Game.SendCommand(new DailySignRewardSetClaimCommand(mIsRv: false));
                break;
        }
    }

    /// <summary>Sets the clock to noon, this number of days from today.</summary>
    static void SetDay(int day)
    {
        DateTime.TimeTickOffset = (ServerTime.Now().Date.AddDays(day).AddHours(12) - ServerTime.Now()).Ticks;
        DateTime.EnableCheatTime = true;
        for (var i = 0; i < 30; i++)
            Stage.Step(.1);
    }

    static string DescribeSavedProgress()
    {
        ArchiveManager.Instance!.Finish();
        return DescribeSavedProgress(ArchiveManager.RootPath);
    }

    static string DescribeSavedProgress(string saveFolder)
    {
        var progress = File.ReadAllBytes(saveFolder + "game.dat").DeserializeToGameModelBinaryObject();
        var tasks = File.ReadAllBytes(saveFolder + "dailyTask.dat").DeserializeToDailyTaskModelBinaryObject();
        var free = File.ReadAllBytes(saveFolder + "iapStore.dat").DeserializeToIapStoreSaveData();
        var owned = File.ReadAllBytes(saveFolder + "unlocked_item.dat").DeserializeToUnlockedItemModelBinaryObject();
        return $"level {progress.Level} {progress.Experience}, {progress.Diamond} diamonds, signed {progress.SignDays}, "
            + $"{owned.UnlockedDressUpItem.Count} clothes, {tasks.tasksData!.Values.Count(static task => task.boolGetExperience)} tasks, "
            + $"box {tasks.GetFinalReward}, free {free.claimFreeCount}";
    }
}
