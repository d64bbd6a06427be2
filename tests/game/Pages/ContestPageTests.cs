/*
 * Drives the contest page through taps, waits and clock changes, and checks voting, button layout,
 * the back key, contest times and contest rooms. PageDriver opens a page and advances the game;
 * the tests then compare the cards and popups on the page with VoteModel. Model and game are
 * shared by the tests, so each one sets the tickets or votes it depends on, and Dispose puts the
 * clock back. Several tests rely on the cards being in the order of Model.GetContests.
 */
using Casolet.App;
using Casolet.Core;
using Casolet.Decor;
using Casolet.Game.Tests.Content;
using Casolet.Launcher;
using Casolet.Progression;
using Casolet.State;
using Casolet.Ui;
using Casolet.Votes;
using DateTime = Casolet.Platform.Time.DateTime;

namespace Casolet.Game.Tests.Pages;

public sealed class ContestPageTests : IClassFixture<GameFixture>, IDisposable
{
    static Architecture Game => Architecture.Current;

    static VoteModel Model => Game.GetModel<VoteModel>();

    /// <summary>
    /// Collected anew on each access, because cards are replaced when the page is opened again.
    /// </summary>
    static List<ContestItem> Cards => [.. Engine.Pages.GetAll<ContestItem>()];

    /// <summary>
    /// The clock settings are static and would otherwise shift the time for later tests.
    /// </summary>
    public void Dispose() => (DateTime.TimeTickOffset, DateTime.EnableCheatTime) = (0, false);

    [Fact]
    public void Each_vote_uses_one_ticket_and_shows_two_new_entries_until_no_tickets_remain()
    {
        // The player has four vote tickets and must wait for the next one.
        (Model.SerializerData.TicketNum, Model.SerializerData.IncreaseTicketTime) =
            (4, (int)Game.GetSystem<ScheduleSystem>().GetTimeSpan().TotalSeconds);
        using var page = new PageDriver(PageNumber.P006LikesVote);
        Assert.Equal(6, Cards.Count);
        Press(Cards[1].voteBtn);
        PageDriver.Wait(1);
        var popup = Engine.Pages.GetAll<PopupVote>().Single();
        var seen = new HashSet<Texture>();
        // Four tickets give four rounds, with the first button used at 4 and 2 and the second at 3
        // and 1.
        for (var tickets = Model.GetTicketNum(); tickets > 0; tickets--)
        {
            // Add returns false for a texture that is already in the set, so an entry shown twice
            // fails here.
            Assert.True(seen.Add(popup.player1!.postImage!.Texture!) && seen.Add(popup.player2!.postImage!.Texture!));
            var button = tickets % 2 == 0 ? popup.playerVoteBtn1 : popup.playerVoteBtn2;
            // A double press only counts as one vote.
            Press(button);
            Press(button);
            Assert.Equal(tickets - 1, Model.GetTicketNum());
            PageDriver.Wait(2);
        }
        // Without tickets, a press opens the ticket popup and adds no vote. The expected 4
        // presumes that the count started at 0, and it also shows that the double presses weren't
        // counted.
        var votes = Model.GetVoteNum();
        Press(popup.playerVoteBtn1);
        Assert.True(Game.GetSystem<PopupSystem>().HasPopup<PopupVoteTicket>());
        Assert.Equal((4, 4), (votes, Model.GetVoteNum()));
    }

    [Fact]
    public void Heart_and_label_are_centered_on_the_vote_buttons_in_every_language()
    {
        // One ticket is enough, as the popup is opened but no vote is cast.
        Model.SerializerData.TicketNum = 1;
        using var page = new PageDriver(PageNumber.P006LikesVote);
        Press(Cards[0].voteBtn);
        PageDriver.Wait(1);
        StageObject[] buttons = [Cards[0].voteBtn!, Engine.Pages.GetAll<PopupVote>().Single().playerVoteBtn1!];
        var gaps = new List<string>();
        // Test English last, because later tests need the game in English.
        foreach (var (_, language) in LaunchLocaleUtil.ValidLanguageList.Reverse())
        {
            Game.SendCommand(new LanguageChangedCommand(language));
            // The new language needs a frame to reach the layout before it is measured.
            PageDriver.Frame();
            foreach (var button in buttons)
            {
                var (heart, word) = (button.FindDescendant("Heart")!, button.FindDescendant("Label")!.Get<Text>()!);
                // Distance from the button's left edge to the heart's, converted to the button's
                // own coordinates so that scaling in between doesn't matter.
                var left = button.ToLocal(heart.ToWorld(new(heart.Rect.X, 0, 0))).X - button.Rect.X;
                // Uses the drawn letters instead of the text's rectangle, which can be wider than
                // the word. The vertices are relative to the rectangle's centre, which is
                // therefore added.
                var wordRight = word.Object.Rect.Center.X + word.Layout.Vertices.ToArray().Max(static corner => corner.Position.X);
                var right = button.Rect.Right - button.ToLocal(word.Object.ToWorld(new(wordRight, 0, 0))).X;
                // The gaps may differ by up to 6 and must be at least 16. So 20 and 25 pass, 20
                // and 27 don't. Misses are collected, so one failure lists all languages
                // concerned.
                if (Math.Abs(left - right) > 6 || Math.Min(left, right) < 16)
                    gaps.Add($"{language} {button.Name}: {left} {right}");
            }
        }
        Assert.Empty(gaps);
    }

    [Fact]
    public void Back_key_works_again_after_leaving_the_page_while_a_reward_box_opens()
    {
        using (new PageDriver(PageNumber.P006LikesVote))
        {
            Model.SerializerData.VoteNum = 10;
            Game.SendEvent<VoteEvent>();
            PageDriver.Tap(Engine.Pages.GetAll<VoteAward>()[0].claimIcon!);
            // Short enough that the box is still opening when the page is disposed, which is the
            // moment this test is about.
            PageDriver.Wait(.1);
            Assert.True(Game.GetSystem<PopupSystem>().DisableBackKey);
        }
        // The model outlives this test, and the voting test expects to count from zero.
        Model.SerializerData.VoteNum = 0;
        Assert.False(Game.GetSystem<PopupSystem>().DisableBackKey);
    }

    [Fact]
    public void Contest_that_ends_while_the_page_is_open_is_replaced_by_another()
    {
        DateTime.EnableCheatTime = true;
        using var page = new PageDriver(PageNumber.P006LikesVote);
        var (names, first) = (Names(), Model.GetContests()[0]);
        // Moves the clock by the contest's full duration, so it is over no matter when it began.
        DateTime.TimeTickOffset += TimeSpan.FromSeconds(first.ContestsOpenTime).Ticks;
        PageDriver.Wait(2);
        var after = Names();
        // The first card must change and those from the third on must not. The second is left
        // open. Six distinct names mean that the replacement isn't a contest already shown.
        Assert.NotEqual(names[0], after[0]);
        Assert.Equal(names[2..], after[2..]);
        Assert.Equal(6, after.Distinct().Count());

        static string[] Names() => [.. Cards.Select(static card => card.contestName!.Value)];
    }

    [Fact]
    public void Countdown_of_a_contest_never_exceeds_its_duration_when_the_clock_is_set_back()
    {
        DateTime.EnableCheatTime = true;
        using var page = new PageDriver(PageNumber.P006LikesVote);
        // Without a limit, a contest of 3600 seconds could now show up to 90000, its duration plus
        // a day.
        DateTime.TimeTickOffset -= TimeSpan.TicksPerDay;
        PageDriver.Wait(2);
        foreach (var (contest, card) in Model.GetContests().Zip(Cards))
            Assert.InRange(TimeSpan.Parse(card.contestTime!.Value).TotalSeconds, 1, contest.ContestsOpenTime);
    }

    [Fact]
    public void Furnishing_a_contest_room_never_changes_the_players_own_rooms()
    {
        var rooms = GameFixture.ResaveAndReadRooms();
        using var page = new PageDriver(PageNumber.P006LikesVote);
        var contest = Model.GetContests().First(static contest => contest.ContestsType == 1);
        // The first pass leaves without entering and the second enters the same contest. The order
        // matters, because the first expects IsJoin to be false.
        foreach (var enters in (bool[])[false, true])
        {
            // Looks the contest up by id again, since its position decides which card to press.
            Press(Cards[Model.GetContests().IndexOf(Model.GetContest(contest.ContestsId)!)].joinBtn);
            PageDriver.WaitForPage();
            Assert.Equal(PageNumber.P003Casolet, Game.GetSystem<GameSystem>().CurRunGameNumber);
            // Holds in the second pass too, so the five pieces placed in the first must not have
            // been kept.
            Assert.Empty(GameFixture.Decor.GetAllRoomAllItem());
            for (var i = 0; i < 5; i++)
            {
                Game.SendCommand(new CreatePutItemCommand(GameFixture.Decor.GetPutItemConfig(104405)!));
                PageDriver.Wait(.2);
            }
            if (enters)
            {
                // The command returns a delegate, and the second pair of parentheses runs it.
                Game.SendCommand(new JoinContestCommand())();
                PageDriver.Wait(1);
                Game.SendCommand(new PopupBackKeyCommand());
                PageDriver.Wait(6);
            }
            else
                Game.SendCommand(new GoBackCommand());
            PageDriver.WaitForPage();
            Assert.Equal(PageNumber.P006LikesVote, Game.GetSystem<GameSystem>().CurRunGameNumber);
            Assert.Equal(enters, Model.GetContest(contest.ContestsId)!.IsJoin);
            // Saving the game during a contest must not change the player's rooms.
            Game.GetModel<GameModel>().Save();
            Assert.Equal(rooms, GameFixture.ReadRooms());
        }
        Game.SendEvent<HomeBtnClickEvent>();
        PageDriver.WaitForPage();
        Assert.Equal(PageNumber.P001Main, Game.GetSystem<GameSystem>().CurRunGameNumber);
        Assert.Equal(rooms, GameFixture.ReadRooms());
    }

    /// <summary>
    /// The pause lets the game react to the tap before the test looks at the result or taps again.
    /// </summary>
    static void Press(StageObject? button)
    {
        PageDriver.Tap(button!);
        PageDriver.Wait(.2);
    }
}
