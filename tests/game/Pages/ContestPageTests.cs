using Casolet.App;
using Casolet.Core;
using Casolet.Decor;
using Casolet.Engine;
using Casolet.Game.Tests.Content;
using Casolet.Launcher;
using Casolet.Progression;
using Casolet.State;
using Casolet.Ui;
using Casolet.Votes;
using Xunit;
using DateTime = Casolet.Platform.Time.DateTime;

namespace Casolet.Game.Tests.Pages;

/// <summary>Tests taps on the contest page.</summary>
public sealed class ContestPageTests : IClassFixture<PackedHome>, IDisposable
{
    static Architecture Game => Architecture.Current;

    static VoteModel Model => Game.GetModel<VoteModel>();

    static List<ContestItem> Cards => [.. Engine.Pages.GetAll<ContestItem>()];

    public void Dispose() => (DateTime.TimeTickOffset, DateTime.EnableCheatTime) = (0, false);

    [Fact]
    public void A_vote_takes_a_tap_and_the_next_two_come_until_there_are_no_tickets()
    {
        // The first ten entries are part of the game. Four votes show eight of them.
        (Model.SerializerData.TicketNum, Model.SerializerData.IncreaseTicketTime) =
            (4, (int)Game.GetSystem<ScheduleSystem>().GetTimeSpan().TotalSeconds);
        using var page = new OpenPage(PageNumber.P006LikesVote);
        Assert.Equal(6, Cards.Count);
        Press(Cards[1].voteBtn);
        OpenPage.Wait(1);
        var popup = Engine.Pages.GetAll<PopupVote>().Single();
        var seen = new HashSet<Texture>();
        for (var tickets = Model.GetTicketNum(); tickets > 0; tickets--)
        {
            // An immediate second tap must not count as another vote.
            Assert.True(seen.Add(popup.player1!.postImage!.Texture!) && seen.Add(popup.player2!.postImage!.Texture!));
            var button = tickets % 2 == 0 ? popup.playerVoteBtn1 : popup.playerVoteBtn2;
            Press(button);
            Press(button);
            Assert.Equal(tickets - 1, Model.GetTicketNum());
            OpenPage.Wait(2);
        }
        var votes = Model.GetVoteNum();
        Press(popup.playerVoteBtn1);
        Assert.True(Game.GetSystem<PopupSystem>().HasPopup<PopupVoteTicket>());
        Assert.Equal((4, 4), (votes, Model.GetVoteNum()));
    }

    [Fact]
    public void Heart_and_word_stand_in_the_middle_of_their_buttons_in_every_language()
    {
        Model.SerializerData.TicketNum = 1;
        using var page = new OpenPage(PageNumber.P006LikesVote);
        Press(Cards[0].voteBtn);
        OpenPage.Wait(1);
        StageObject[] buttons = [Cards[0].voteBtn!, Engine.Pages.GetAll<PopupVote>().Single().playerVoteBtn1!];
        var gaps = new List<string>();
        // English comes last, because other tests need it.
        foreach (var (_, language) in LaunchLocaleUtil.ValidLanguageList.Reverse())
        {
            Game.SendCommand(new LanguageChangedCommand(language));
            OpenPage.Frame();
            foreach (var button in buttons)
            {
                var (heart, word) = (button.FindBelow("Heart")!, button.FindBelow("Label")!.Get<Text>()!);
                _ = word.Layout;
                var left = button.ToLocal(heart.ToWorld(new(heart.Rect.X, 0, 0))).X - button.Rect.X;
                var right = button.Rect.Right - button.ToLocal(new(word.Ink.Right, 0, 0)).X;
                if (Math.Abs(left - right) > 6 || Math.Min(left, right) < 16)
                    gaps.Add($"{language} {button.Name}: {left} {right}");
            }
        }
        Assert.Empty(gaps);
    }

    [Fact]
    public void Whoever_leaves_while_a_box_opens_can_still_go_back()
    {
        using (new OpenPage(PageNumber.P006LikesVote))
        {
            Model.SerializerData.VoteNum = 10;
            Game.SendEvent<VoteEvent>();
            OpenPage.Tap(Engine.Pages.GetAll<VoteAward>()[0].claimIcon!);
            OpenPage.Wait(.1);
            Assert.True(Game.GetSystem<PopupSystem>().DisableBackKey);
        }
        Model.SerializerData.VoteNum = 0;
        Assert.False(Game.GetSystem<PopupSystem>().DisableBackKey);
    }

    [Fact]
    public void A_contest_that_ends_before_the_players_eyes_makes_room_for_another()
    {
        DateTime.EnableCheatTime = true;
        using var page = new OpenPage(PageNumber.P006LikesVote);
        var (names, first) = (Names(), Model.GetContests()[0]);
        DateTime.TimeTickOffset += TimeSpan.FromSeconds(first.ContestsOpenTime).Ticks;
        OpenPage.Wait(2);
        var after = Names();
        Assert.NotEqual(names[0], after[0]);
        Assert.Equal(names[2..], after[2..]);
        Assert.Equal(6, after.Distinct().Count());

        static string[] Names() => [.. Cards.Select(static card => card.contestName!.Value)];
    }

    [Fact]
    public void Whether_one_enters_or_turns_back_ones_own_rooms_stay_as_they_were()
    {
        var rooms = PackedHome.SettleRooms();
        using var page = new OpenPage(PageNumber.P006LikesVote);
        var contest = Model.GetContests().First(static contest => contest.ContestsType == 1);
        foreach (var enters in (bool[])[false, true])
        {
            Press(Cards[Model.GetContests().IndexOf(Model.GetContest(contest.ContestsId)!)].joinBtn);
            OpenPage.Arrive();
            Assert.Equal(PageNumber.P003Casolet, Game.GetSystem<GameSystem>().CurRunGameNumber);
            Assert.Empty(PackedHome.Decor.GetAllRoomAllItem());
            for (var i = 0; i < 5; i++)
            {
                Game.SendCommand(new CreatePutItemCommand(PackedHome.Decor.GetPutItemConfig(104405)!));
                OpenPage.Wait(.2);
            }
            if (enters)
            {
                Game.SendCommand(new JoinContestCommand())();
                OpenPage.Wait(1);
                Game.SendCommand(new PopupBackKeyCommand());
                OpenPage.Wait(6);
            }
            else
                Game.SendCommand(new GoBackCommand());
            OpenPage.Arrive();
            Assert.Equal(PageNumber.P006LikesVote, Game.GetSystem<GameSystem>().CurRunGameNumber);
            Assert.Equal(enters, Model.GetContest(contest.ContestsId)!.IsJoin);
            // The player may close the game at this point.
            Game.GetModel<GameModel>().Save();
            Assert.Equal(rooms, PackedHome.ReadRooms());
        }
        Game.SendEvent<HomeBtnClickEvent>();
        OpenPage.Arrive();
        Assert.Equal(PageNumber.P001Main, Game.GetSystem<GameSystem>().CurRunGameNumber);
        Assert.Equal(rooms, PackedHome.ReadRooms());
    }

    static void Press(StageObject? button)
    {
        OpenPage.Tap(button!);
        OpenPage.Wait(.2);
    }
}
