using System.Numerics;
using Casolet.Game.Tests.Content;
using Casolet.Game.Tests.State;
using Casolet.Progression;
using Casolet.State;
using Casolet.Ui;
using Casolet.Votes;
using DateTime = Casolet.Platform.Time.DateTime;

namespace Casolet.Game.Tests.Votes;

public sealed class ContestTests : IClassFixture<GameFixture>, IDisposable
{
    readonly StageObject page = new StageObject("Canvas").EnsureRect();

    public ContestTests(GameFixture home)
    {
        _ = home;
        page.Size = new(1080, 1920);
        page.Add<Canvas>();
        _ = new StageObject("PopupUI", page).EnsureRect();
        Model.GetContests().Clear();
        Model.SerializerData.RewardIds!.Clear();
        DateTime.EnableCheatTime = true;
    }

    static Architecture Game => Architecture.Current;

    static VoteModel Model => Game.GetModel<VoteModel>();

    static VoteSystem Contests => Game.GetSystem<VoteSystem>();

    static int Now => (int)Game.GetSystem<ScheduleSystem>().GetTimeSpan().TotalSeconds;

    public void Dispose()
    {
        Game.SendCommand(new PopupStackClearCommand());
        page.DestroyNow();
        Stage.Step(.1);
        (DateTime.TimeTickOffset, DateTime.EnableCheatTime) = (0, false);
    }

    [Theory]
    [InlineData(4, 1299, 4, 1)]
    [InlineData(4, 1300, 5, 300)]
    [InlineData(2, 1650, 4, 250)]
    [InlineData(3, 2000, 5, 200)]
    [InlineData(7, 9000, 7, -7700)]
    // The clock was set back, so the last ticket's time (1000) is in the future.
    [InlineData(1, 400, 1, 300)]
    public void Vote_tickets_are_refilled_one_by_one_without_losing_time(int before, int now, int after, int untilNext)
    {
        (Model.SerializerData.TicketNum, Model.SerializerData.IncreaseTicketTime) = (before, 1000);
        Model.RefreshContests(now);
        Assert.Equal((after, untilNext), (Model.GetTicketNum(), Model.GetIncreaseTicketCdTime(now)));
    }

    [Fact]
    public void All_contests_and_styles_take_place_equally_often_during_a_year()
    {
        var dice = new Random(5);
        for (var step = 0; step < 1500; step++)
        {
            DateTime.TimeTickOffset += TimeSpan.FromMinutes(dice.Next(500)).Ticks;
            // Replace some of the contests that have ended.
            foreach (var (place, contest) in Model.GetContests().ToArray().Index())
                if (dice.Next(2) == 0 && contest.ContestsStartTime + contest.ContestsOpenTime < Now)
                {
                    var next = Contests.ChangeContest(contest.ContestsId);
                    var coming = Model.GetContests()[place];
                    Assert.Equal((next, contest.ContestsOpenTime, contest.ContestsType),
                        (coming.ContestsId, coming.ContestsOpenTime, coming.ContestsType));
                }
            // Sometimes simulate a contest that was created while the device's clock was wrong.
            if (dice.Next(100) == 0 && Model.GetContests() is [var wrong, ..])
                wrong.ContestsStartTime = int.MaxValue - 100000;
            // Remember the time, because the clock continues during the checks.
            var asked = Now;
            var open = Contests.GetOpenContestIds();
            Assert.Equal(6, open.Select(static contest => VoteSystem.GetConfig(contest.ContestsId)!.styleType).Distinct().Count());
            Assert.Equal([1, 2, 1, 2, 1, 2], open.Select(static contest => contest.ContestsType));
            Assert.All(open, contest => Assert.InRange(contest.ContestsStartTime + contest.ContestsOpenTime, asked, Now + 720 * 60));
            foreach (var kind in open.GroupBy(static contest => contest.ContestsType))
                Assert.Equal(3, kind.Select(static contest => contest.ContestsOpenTime).Distinct().Count());
        }
        foreach (var counts in (Dictionary<int, int>[])[Model.GetContestRandomCount(), Model.GetContestTypeRandomCount()])
            Assert.InRange(counts.Values.Max() - counts.Values.Min(), 0, 3);
        Assert.Equal((24, 12), (Model.GetContestRandomCount().Count, Model.GetContestTypeRandomCount().Count));
    }

    [Fact]
    public void New_players_start_with_a_fixed_selection_of_contests()
    {
        var progress = Game.GetModel<GameModel>();
        progress.BackMainSceneCount = 5;
        var open = Contests.GetOpenContestIds().ToArray();
        Assert.Equal([201, 101, 203, 103, 208, 105], open.Select(static contest => contest.ContestsId));
        Assert.Equal(open, Contests.GetOpenContestIds());
        progress.BackMainSceneCount = 6;
    }

    [Fact]
    public void Rewards_for_voting_can_be_claimed_once_each_and_start_again_after_the_last_one()
    {
        Model.SerializerData.VoteNum = 0;
        var gifts = 0;
        for (var vote = 1; vote <= 50; vote++)
        {
            Model.AddTicketNum(1);
            Contests.VoteReq(201, 1);
            Assert.Equal(vote, Model.GetVoteNum());
            foreach (var box in Contests.GetVoteAwards().Where(Contests.CanClaim))
            {
                Contests.ClaimVoteAward(box);
                gifts++;
            }
        }
        Assert.Equal((4, 0), (gifts, Model.GetVoteNum()));
        Assert.DoesNotContain(Contests.GetVoteAwards(), Contests.CanClaim);
    }

    [Fact]
    public void Contest_entry_and_voting_reward_are_saved_completely_or_not_at_all_in_a_crash()
    {
        (Game.GetModel<GameModel>().Level.Value, Game.GetModel<GameModel>().Diamond.Value) = (1, 0);
        Game.GetModel<GameModel>().Save();
        var id = Contests.GetOpenContestIds()[0].ContestsId;
        CrashSimulator.AssertAllOrNothingSaved(() =>
        {
            using (ArchiveManager.BeginCombinedSave())
            {
                Model.JoinContest(id);
                Contests.GiveJoinRewardsAndGetPopup(id, static () => { });
            }
        }, DescribeSavedProgress);
        Model.SerializerData.VoteNum = 20;
        Model.Save();
        CrashSimulator.AssertAllOrNothingSaved(static () => Contests.ClaimVoteAward(Contests.GetVoteAwards()[1]), DescribeSavedProgress);
    }

    [Fact]
    public void Prize_already_owned_is_shown_again_when_joining_a_contest_again()
    {
        var id = Contests.GetOpenContestIds()[0].ContestsId;
        Game.GetModel<UnlockedItemModel>().SerializerData.UnlockedHomeDecorItem.RemoveAll(static thing => thing is >= 104500 and < 104530);
        Assert.Equal([3, 3], new[] { Enter(), Enter() });

        int Enter()
        {
            Contests.GiveJoinRewardsAndGetPopup(id, static () => { })!();
            Stage.Step(.1);
            var shown = page.GetAllInChildren<PopupGetListRewards>().Single();
            var gifts = shown.Object.GetAllInChildren<PopupAwardItem>().Count;
            shown.Object.DestroyNow();
            return gifts;
        }
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(25, .75)]
    [InlineData(40, 1)]
    [InlineData(400, 1)]
    public void Progress_bar_for_voting_has_equal_sections_between_the_rewards(int votes, float filled) =>
        Assert.Equal(filled, VoteAwardView.Fill(votes, [10, 20, 40]), 4);

    [Theory]
    [InlineData(600, 800, 440, 912)]
    [InlineData(720, 720, 440, 912)]
    [InlineData(600, 800, 520, 520)]
    public void Contest_picture_is_cropped_to_its_frame_without_distortion(float wide, float high, float frameWide, float frameHigh)
    {
        var part = PlayerVoteController.GetCenterCrop(new(wide, high), new(frameWide, frameHigh));
        Assert.Equal(frameWide / frameHigh, part.Width * wide / (part.Height * high), 3);
        Assert.Equal(1, Math.Max(part.Width, part.Height), 4);
        Assert.Equal(new Vector2(.5f), part.Min + part.Size / 2);
    }

    static string DescribeSavedProgress(string saveFolder)
    {
        var votes = File.ReadAllBytes(saveFolder + "vote.dat").DeserializeToVoteModelSaveData();
        var things = File.ReadAllBytes(saveFolder + "unlocked_item.dat").DeserializeToUnlockedItemModelBinaryObject();
        var progress = File.ReadAllBytes(saveFolder + "game.dat").DeserializeToGameModelBinaryObject();
        return $"{votes.Contests!.Count(static contest => contest.IsJoin)} joined, {votes.RewardIds!.Count} boxes, {progress.Diamond} diamonds, "
            + $"{things.UnlockedHomeDecorItem!.Count(static id => id is >= 104500 and < 104530)} prizes";
    }
}
