/*
 * Checks whether the game holds back the closing of its window, which question it asks then, and
 * what is on disk by the time it lets go. The tests open a page, create unsaved changes and call
 * Stage.HoldsClosing, where true means that the window stays. Program takes the place of the
 * native host: it records questions and sends answers back through VTNative when a test says so.
 * The host and the simulated disk space are static, so the constructor and Dispose set and reset
 * them around each test.
 */
using Casolet.App;
using Casolet.Base;
using Casolet.Characters;
using Casolet.Core;
using Casolet.Decor;
using Casolet.DressUp;
using Casolet.Engine;
using Casolet.Friends;
using Casolet.Game.Tests.Content;
using Casolet.Platform;
using Casolet.Progression;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Ui;
using Xunit;

namespace Casolet.Game.Tests.Pages;

/// <summary>Tests what happens when the player closes the game's window.</summary>
public sealed class ClosingTests : IClassFixture<PackedHome>, IDisposable
{
    const int Armchair = 103036;

    /// <summary>
    /// xUnit creates a new instance for each test case, so the questions and farewells are counted
    /// from zero.
    /// </summary>
    readonly Program program = new();

    public ClosingTests(PackedHome home)
    {
        _ = home;
        VTNative.Host = program;
        // A dialog of an earlier test may still be open. It would block all later ones.
        program.PutAwayBox();
    }

    static Architecture Game => Architecture.Current;

    /// <summary>
    /// The topmost popup, or null when none is open.
    /// </summary>
    static BasePopup? Window => Game.GetSystem<PopupSystem>().Top;

    public void Dispose() => (VTNative.Host, DiskUtility.SimulationAvailableSpace) = (null, null);

    /// <summary>
    /// The home button's popup provides the expected words, so the test needs no copy of the text.
    /// </summary>
    [Theory]
    [InlineData(PageNumber.P002DressUp)]
    [InlineData(PageNumber.P003Casolet)]
    [InlineData(PageNumber.P004MatchTask)]
    public void It_asks_what_the_home_button_asks_whatever_is_open_and_only_once(PageNumber number)
    {
        VisitFriend();
        using var page = new OpenPage(number);
        // A popup that the page opened by itself has to go first, or it could be mistaken for the
        // question below.
        if (Window != null)
            Game.SendCommand(new PopupBackKeyCommand());
        OpenPage.Wait(1);
        // Both the room and the outfit are marked as changed, so the same steps serve whichever
        // page is open.
        PackedHome.Decor.NeedPopSureUI = true;
        Game.GetSystem<DressUpSystem>().dressUpChange.Value = true;
        Game.SendEvent<HomeBtnClickEvent>();
        var question = Window!;
        // Closing is tried twice before an answer arrives. Both attempts are held back, but Single
        // below allows just one question.
        Assert.True(Stage.HoldsClosing!());
        Assert.True(Stage.HoldsClosing());
        // The question's parameter consists of fields separated by a bar, and the second holds the
        // words.
        var words = Assert.Single(program.Questions).Split('|')[1];
        Assert.Contains(TextsOf(question.Object), text => text == words);
        // After a no, the game's own popup is still there, and the next attempt asks again, which
        // makes two questions.
        program.SayNo();
        Assert.Same(question, Window);
        Assert.True(Stage.HoldsClosing());
        Assert.Equal(2, program.Questions.Count);
        // Answers the second question too, so that it doesn't stay open.
        program.SayNo();
    }

    [Fact]
    public void Who_confirms_that_the_disk_is_full_is_asked_about_an_unsaved_room_and_may_stay()
    {
        using var page = new OpenPage(PageNumber.P003Casolet);
        Furnish();
        DiskUtility.SimulationAvailableSpace = 0;
        // The second event is sent when nothing could be saved for a while.
        foreach (var tell in (Action[])[Game.SendEvent<IOEvents.DiskFull>, Game.SendEvent<NothingIsSavedEvent>])
        {
            // Cleared so that each pass counts its own two questions: the message about the disk,
            // and after its confirmation the one about the room.
            program.Questions.Clear();
            tell();
            program.Confirm();
            Assert.Equal(2, program.Questions.Count);
            // Staying leaves the room unsaved, so the second event meets the same situation as the
            // first.
            program.SayNo();
        }
    }

    [Fact]
    public void A_pet_lives_here_as_soon_as_one_reads_it()
    {
        using var page = new OpenPage(PageNumber.P001Main);
        var pet = Game.GetModel<MainRunTimeModel>().MainSceneGetPetList[0];
        // Sets up the random event by hand, as if the player had just met this pet.
        Game.GetSystem<MainRandomEventSystem>().CurrentSelectedEvent =
            new(1, "1", new() { CharacterName = $"{pet}" }, new() { Type = (int)RandomEventType.Pet });
        Game.SendEvent(new RandomEventFinishedEvent("random_event_getpet"));
        Assert.IsType<PopupGetListRewards>(Window);
        // The reward popup is still open here, so the pet has to be saved without waiting for the
        // player to close it.
        ArchiveManager.Instance!.Finish();
        PackedHome.Saves.ReLoad();
        Assert.Contains(PackedHome.Saves.GetItemList("Room1", WallType.Floor)!, item => item.ConfigKey == (int)pet);
    }

    [Fact]
    public void An_entry_is_in_as_soon_as_one_reads_it()
    {
        using var fair = new OpenPage(PageNumber.P006LikesVote);
        var votes = Game.GetModel<VoteModel>();
        var contest = votes.GetContests().First(static contest => contest.ContestsType == 1);
        // Cards and contests are in the same order, so the contest's index finds its card.
        OpenPage.Tap(Engine.Pages.GetAll<ContestItem>()[votes.GetContests().IndexOf(contest)].joinBtn!);
        OpenPage.Arrive();
        Furnish();
        // Before the picture is taken, closing still raises a question. Afterwards it must not, as
        // the entry is complete.
        Assert.True(Stage.HoldsClosing!());
        program.SayNo();
        // Both amounts come from the saved file, so a reward that exists only in memory would not
        // pass.
        var before = Saved().Diamond;
        TakePicture();
        Assert.False(Stage.HoldsClosing());
        Assert.True(Saved().Diamond > before);
        Assert.True(File.ReadAllBytes(votes.GetSavePath()).DeserializeToVoteModelSaveData()
            .Contests!.Find(one => one.ContestsId == contest.ContestsId)!.IsJoin);
        OpenPage.Arrive();
    }

    [Theory]
    [InlineData(PageNumber.P002DressUp)]
    [InlineData(PageNumber.P003Casolet)]
    public void What_has_been_posted_is_saved_first(PageNumber number)
    {
        var rooms = PackedHome.SettleRooms();
        using var page = new OpenPage(number);
        var run = Game.GetSystem<GameSystem>();
        (run.EnterSceneSource, run.LastGameNumber) = (EnterSceneSource.Community, PageNumber.P001Main);
        if (number == PageNumber.P003Casolet)
            Furnish();
        else
            Game.GetSystem<DressUpSystem>().dressUpChange.Value = true;
        TakePicture();
        Assert.IsType<PopupJoinContestSuccess>(Window);
        // A posted room lets the window close at once and has to be in the file when the archive
        // has finished. A posted outfit is saved in the background: LeaveWhenSaved returns true
        // and calls back later, so the test waits for that.
        if (number == PageNumber.P003Casolet)
        {
            Assert.False(Stage.HoldsClosing!());
            ArchiveManager.Instance!.Finish();
            Assert.NotEqual(rooms, PackedHome.ReadRooms());
        }
        else
        {
            Window.Conclude();
            var hasLeft = false;
            Assert.True(DressUpSkinSaveController.LeaveWhenSaved(() => hasLeft = true));
            OpenPage.Until(() => hasLeft);
        }
        Assert.Empty(program.Questions);
        OpenPage.Until(static () => LoadingScene.IsLoading);
    }

    /// <summary>
    /// Loading ends before the loading page disappears. Escape is pressed once in between, where it
    /// must do nothing, and once after the page has gone, where it must ask to quit.
    /// </summary>
    [Fact]
    public void Escape_asks_nothing_while_one_still_sees_the_loading_page()
    {
        // On later visits, the home page opens popups, which would receive the Escape key.
        Game.GetModel<GameModel>().BackMainSceneCount = 1;
        using var page = new OpenPage(PageNumber.P005TownMap);
        LoadingScene.GotoScene(nameof(PageNumber.P001Main));
        OpenPage.Until(static () => !LoadingScene.IsLoading);
        Assert.NotEmpty(Engine.Pages.GetAll<LoadingScene>());
        OpenPage.Escape();
        Assert.Equal(0, program.Farewells);
        OpenPage.Until(static () => Engine.Pages.GetAll<LoadingScene>().Count == 0);
        OpenPage.Escape();
        Assert.Equal(1, program.Farewells);
    }

    static void VisitFriend()
    {
        Game.SendCommand(new SetMatchTaskDataCommand(true, "1"));
        Game.SendCommand(new MatchGameCharacterNameSetCommand(GameCharacterName.Npc_PetVolunteer));
    }

    /// <summary>
    /// Puts one piece into the room, which gives it an unsaved change.
    /// </summary>
    static void Furnish()
    {
        Game.SendCommand(new CreatePutItemCommand(PackedHome.Decor.GetPutItemConfig(Armchair)!));
        OpenPage.Wait(.5);
    }

    /// <summary>
    /// Sends the event that ends a capture, with a single pixel of four bytes as the picture, so
    /// nothing has to be rendered.
    /// </summary>
    static void TakePicture() =>
        Game.SendEvent(new CameraCaptureDataEvent(Game.GetSystem<GameSystem>().Page.Capture!.Source, [new Texture(1, 1, [200, 10, 20, 255])]));

    /// <summary>
    /// Lets the archive finish first and then reads the file instead of the model, so the result is
    /// what a restart would find.
    /// </summary>
    static GameModelBinaryObject Saved()
    {
        ArchiveManager.Instance!.Finish();
        return File.ReadAllBytes(Game.GetModel<GameModel>().GetSavePath()).DeserializeToGameModelBinaryObject();
    }

    /// <summary>
    /// Goes through the whole tree below the object. Objects without a Text add nothing themselves,
    /// but their children are still visited.
    /// </summary>
    static IEnumerable<string> TextsOf(StageObject thing) =>
        thing.Children.SelectMany(TextsOf).Concat(thing.Get<Text>() is { } text ? [text.Value] : []);

    /// <summary>
    /// Never answers by itself: a question stays open until the test calls one of the answering
    /// methods.
    /// </summary>
    sealed class Program : INativeHost
    {
        public List<string> Questions { get; } = [];

        public int Farewells { get; private set; }

        /// <summary>
        /// Counts requests to confirm quitting and ignores other actions.
        /// </summary>
        public void Send(int action, string parameter) => Farewells += action == VTNativeAction.ACTION_VOID_CONFIRM_QUIT ? 1 : 0;

        public string Ask(int action, string parameter) => "";

        public void AskLater(int action, int tag, string parameter) => Questions.Add(parameter);

        public void Confirm() => Answer(10011, VTNativeAction.ACTION_RESULT_YES, VTNativeAction.ACTION_VOID_CALLBACK_DIALOG_CUSTOM_YES);

        public void PutAwayBox() => Answer(0, VTNativeAction.ACTION_RESULT_NO, VTNativeAction.ACTION_VOID_CALLBACK_DIALOG_CUSTOM_YES);

        public void SayNo() => Answer(0, VTNativeAction.ACTION_RESULT_NO, VTNativeAction.ACTION_VOID_CALLBACK_DIALOG_YESNO);

        /// <summary>
        /// Answers take the same way as real ones: tag, result and action in one string, separated
        /// by #$#.
        /// </summary>
        static void Answer(int tag, string result, int action) => VTNative.Instance.Native_Callback($"{tag}#$#{result}#$#{action}");
    }
}
