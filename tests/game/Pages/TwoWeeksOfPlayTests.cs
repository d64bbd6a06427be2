/*
 * Moves the game's clock through 14 days and claims on each day what the game offers: visitor
 * gifts, the gift box, the sign-in reward, the free package, vote rewards and daily tasks. Claims
 * go through ClaimReward, which compares a counter before and after and then closes the popups.
 * Progress carries over from day to day, so later days run with the level and items gained
 * earlier. At the end of a day, the red dots must be off and the rooms of the levels passed must
 * be unlocked.
 */
using Casolet.App;
using Casolet.Characters;
using Casolet.Core;
using Casolet.Game.Tests.Content;
using Casolet.Platform.Time;
using Casolet.Progression;
using Casolet.State;
using Casolet.Ui;
using Casolet.Votes;
using DateTime = Casolet.Platform.Time.DateTime;

namespace Casolet.Game.Tests.Pages;

/// <summary>Plays two weeks with a simulated clock, and claims all rewards.</summary>
public sealed class TwoWeeksOfPlayTests : IClassFixture<GameFixture>, IDisposable
{
    const int Days = 14, Returns = 10, FreePackageId = 1;

    static Architecture Game => Architecture.Current;

    static GameModel Progress => Game.GetModel<GameModel>();

    static UnlockedItemModelBinaryObject Owned => Game.GetModel<UnlockedItemModel>().SerializerData;

    /// <summary>
    /// Adds both kinds of item, so a gift raises the count whether it is furniture or clothing.
    /// </summary>
    static int OwnedItemCount => Owned.UnlockedHomeDecorItem.Count + Owned.UnlockedDressUpItem.Count;

    /// <summary>
    /// The clock offset is static, so it has to be reset after the test or later tests would run on
    /// a shifted date.
    /// </summary>
    public void Dispose() => (DateTime.TimeTickOffset, DateTime.EnableCheatTime) = (0, false);

    [Fact]
    public void All_announced_rewards_can_be_claimed_on_each_day_of_two_weeks()
    {
        for (var day = 1; day <= Days; day++)
        {
            // The date must change before the page opens, so that the page is built for the new
            // day.
            SetDay(day);
            Progress.BackMainSceneCount = Returns;
            using var home = new PageDriver(PageNumber.P001Main);
            ClaimVisitorGifts();
            ClaimGiftBox();
            if (Progress.SignDays.Value < GameSystem.SignInDays)
                ClaimReward(() => Game.SendCommand(new DailySignRewardSetClaimCommand(mIsRv: false)), () => OwnedItemCount);
            ClaimReward(() => Game.GetSystem<IapStoreSystem>().BuyPackage(FreePackageId), () => Progress.Diamond.Value);
            Vote();
            CompleteDailyTasks();
            Assert.All([ENormalRedDotType.DailyTask, ENormalRedDotType.IapStoreFree, ENormalRedDotType.VoteTicket],
                static dot => Assert.False(Game.GetSystem<NormalRedDotSystem>().CheckRedDotAvailable(dot, 0), $"{dot}"));
            // Looks at the levels already completed: at level 1 none, at level 4 the first three
            // entries. Entries with an empty key unlock no room and are passed over.
            PageDriver.Until(static () => Game.GetSystem<UpgradeSystem>().UpgradeConfigTemplates.Take(Progress.Level.Value - 1)
                .All(static level => level.UnlockRoomKey.Length == 0 || GameFixture.Saves.GetRoomData(level.UnlockRoomKey).HasUnlock));
        }
    }

    static void ClaimVisitorGifts()
    {
        var visits = Game.GetSystem<MainRandomEventSystem>();
        foreach (var visitor in Engine.Pages.GetAll<RandomEventCharacterController>().ToArray())
            if (visitor.mBubbleIcon is { IsActive: true })
                ClaimReward(() =>
                {
                    // The finished event is sent with an empty string, so the visitor's event has
                    // to be selected beforehand.
                    visits.CurrentSelectedEvent = visits.GetEventByNpcName($"{visitor.CharacterName}");
                    Game.SendEvent(new RandomEventFinishedEvent(""));
                }, () => OwnedItemCount);
    }

    static void ClaimGiftBox()
    {
        var box = Engine.Pages.GetAll<OnlineRewardBoxController>().SingleOrDefault();
        // The box must be there exactly when gifts remain, so both a missing and a surplus box
        // fail.
        Assert.Equal(Game.GetSystem<UnlockedItemSystem>().CountRemainingGifts() > 0, box != null);
        if (box != null)
            ClaimReward(() => Game.SendEvent(new Collider2dClickEvent(box.Object, new())), () => OwnedItemCount);
    }

    static void Vote()
    {
        var votes = Game.GetSystem<VoteSystem>();
        Game.SendCommand(new TicketAddCommand(6));
        // Ends only because each vote uses up tickets. It needs at least one open contest, as it
        // takes the first.
        while (Game.GetModel<VoteModel>().GetTicketNum() > 0)
            votes.VoteReq(votes.GetOpenContestIds()[0].ContestsId, 1);
        foreach (var contest in votes.GetOpenContestIds().Take(2))
            ClaimReward(() => votes.GiveJoinRewardsAndGetPopup(contest.ContestsId, static () => { }), static () => Progress.Diamond.Value);
        // Where is evaluated lazily, so CanClaim is asked for each award only after the ones
        // before it have been claimed.
        foreach (var box in votes.GetVoteAwards().Where(votes.CanClaim))
            ClaimReward(() => votes.ClaimVoteAward(box), () => Progress.Diamond.Value);
    }

    static void CompleteDailyTasks()
    {
        var tasks = Game.GetSystem<DailyTaskSystem>();
        tasks.EnterMainUI();
        foreach (var task in tasks.GetTaskRows())
        {
            // This task can be completed only if enough gifts are left. With a goal of 3 and 1
            // done, at least 2 must remain.
            if (task.taskID == (int)TaskType.ClaimOnlineRewards)
                Assert.True(Game.GetSystem<UnlockedItemSystem>().CountRemainingGifts() >= task.taskGoalsTimes - task.taskCurrentTimes);
            for (var done = task.taskCurrentTimes; done < task.taskGoalsTimes; done++)
                Game.SendCommand(new DailyTaskCommand((TaskType)task.taskID));
            // Experience may drop when the level rises, so the level is weighted by 10000. Going
            // from level 2 with 90 to level 3 with 10 counts as 20090 to 30010, still an increase.
            ClaimReward(() => tasks.GetExperience(task.taskID), () => Progress.Experience.Value + 10000 * Progress.Level.Value);
        }
        ClaimReward(tasks.CheckGetDiamondReward, () => Progress.Diamond.Value);
    }

    /// <summary>Claims a reward, and checks that the player has received it.</summary>
    static void ClaimReward(Action take, Func<int> count)
    {
        // The counter must rise as soon as take returns, before popups are closed. The wait then
        // sends one back key per check until none is open, so that the next claim starts without
        // popups.
        var before = count();
        take();
        Assert.True(count() > before);
        PageDriver.Until(static () =>
        {
            if (Game.GetSystem<PopupSystem>().HasPopups)
                Game.SendCommand(new PopupBackKeyCommand());
            return !Game.GetSystem<PopupSystem>().HasPopups;
        });
    }

    /// <summary>Sets the clock to noon, this number of days from today.</summary>
    static void SetDay(int day)
    {
        // The offset replaces the previous one instead of adding to it. If the time is 15:00, day
        // 1 gives 21 hours, which is noon tomorrow.
        DateTime.TimeTickOffset = (ServerTime.Now().Date.AddDays(day).AddHours(12) - ServerTime.Now()).Ticks;
        DateTime.EnableCheatTime = true;
        PageDriver.Wait(3);
    }
}
