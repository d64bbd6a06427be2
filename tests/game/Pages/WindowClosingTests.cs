using Casolet.App;
using Casolet.Base;
using Casolet.Characters;
using Casolet.Core;
using Casolet.Decor;
using Casolet.DressUp;
using Casolet.Friends;
using Casolet.Game.Tests.Content;
using Casolet.Platform;
using Casolet.Progression;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.Game.Tests.Pages;

public sealed class WindowClosingTests : IClassFixture<GameFixture>, IDisposable
{
    const int ArmchairId = 103036;

    readonly FakePlatform program = new();

    public WindowClosingTests(GameFixture home)
    {
        _ = home;
        VTNative.Host = program;
        // Close any dialog that an earlier test has left open.
        program.CloseMessage();
    }

    static Architecture Game => Architecture.Current;

    static BasePopup? TopPopup => Game.GetSystem<PopupSystem>().Top;

    public void Dispose() => (VTNative.Host, DiskUtility.SimulationAvailableSpace) = (null, null);

    [Theory]
    [InlineData(PageNumber.P002DressUp)]
    [InlineData(PageNumber.P003Casolet)]
    [InlineData(PageNumber.P004MatchTask)]
    public void Closing_the_window_asks_the_same_question_as_the_home_button_but_only_once(PageNumber number)
    {
        StartMatchTask();
        using var page = new PageDriver(number);
        if (TopPopup != null)
            Game.SendCommand(new PopupBackKeyCommand());
        PageDriver.Wait(1);
        GameFixture.Decor.NeedPopSureUI = true;
        Game.GetSystem<DressUpSystem>().dressUpChange.Value = true;
        Game.SendEvent<HomeBtnClickEvent>();
        var question = TopPopup!;
        Assert.True(Stage.ShouldDelayClosing!());
        Assert.True(Stage.ShouldDelayClosing());
        var words = Assert.Single(program.DialogRequests).Split('|')[1];
        Assert.Contains(TextsOf(question.Object), text => text == words);
        program.AnswerNo();
        Assert.Same(question, TopPopup);
        Assert.True(Stage.ShouldDelayClosing());
        Assert.Equal(2, program.DialogRequests.Count);
        program.AnswerNo();
    }

    [Fact]
    public void Confirming_the_disk_full_message_asks_about_unsaved_changes_before_quitting()
    {
        using var page = new PageDriver(PageNumber.P003Casolet);
        AddArmchair();
        DiskUtility.SimulationAvailableSpace = 0;
        // Both events open the message about the full disk.
        foreach (var tell in (Action[])[Game.SendEvent<IOEvents.DiskFull>, Game.SendEvent<SavingKeepsFailingEvent>])
        {
            program.DialogRequests.Clear();
            tell();
            program.Confirm();
            Assert.Equal(2, program.DialogRequests.Count);
            program.AnswerNo();
        }
    }

    [Fact]
    public void New_pet_is_saved_as_soon_as_its_popup_appears()
    {
        using var page = new PageDriver(PageNumber.P001Main);
        var pet = Game.GetModel<MainRunTimeModel>().MainSceneGetPetList[0];
        Game.GetSystem<MainRandomEventSystem>().CurrentSelectedEvent =
            new(1, "1", new() { CharacterName = $"{pet}" }, new() { Type = (int)RandomEventType.Pet });
        Game.SendEvent(new RandomEventFinishedEvent("random_event_getpet"));
        Assert.IsType<PopupGetListRewards>(TopPopup);
        ArchiveManager.Instance!.Finish();
        GameFixture.Saves.ReLoad();
        Assert.Contains(GameFixture.Saves.GetItemList("Room1", WallType.Floor)!, item => item.ConfigKey == (int)pet);
    }

    [Fact]
    public void Contest_entry_and_its_reward_are_saved_as_soon_as_the_photo_is_taken()
    {
        using var fair = new PageDriver(PageNumber.P006LikesVote);
        var votes = Game.GetModel<VoteModel>();
        var contest = votes.GetContests().First(static contest => contest.ContestsType == 1);
        PageDriver.Tap(Engine.Pages.GetAll<ContestItem>()[votes.GetContests().IndexOf(contest)].joinBtn!);
        PageDriver.WaitForPage();
        AddArmchair();
        Assert.True(Stage.ShouldDelayClosing!());
        program.AnswerNo();
        var before = Saved().Diamond;
        TakePicture();
        Assert.False(Stage.ShouldDelayClosing());
        Assert.True(Saved().Diamond > before);
        Assert.True(File.ReadAllBytes(votes.GetSavePath()).DeserializeToVoteModelSaveData()
            .Contests!.Find(one => one.ContestsId == contest.ContestsId)!.IsJoin);
        PageDriver.WaitForPage();
    }

    [Theory]
    [InlineData(PageNumber.P002DressUp)]
    [InlineData(PageNumber.P003Casolet)]
    public void Posted_room_or_outfit_is_saved_before_the_window_closes(PageNumber number)
    {
        var rooms = GameFixture.ResaveAndReadRooms();
        using var page = new PageDriver(number);
        var run = Game.GetSystem<GameSystem>();
        (run.EnterSceneSource, run.LastGameNumber) = (EnterSceneSource.Community, PageNumber.P001Main);
        if (number == PageNumber.P003Casolet)
            AddArmchair();
        else
            Game.GetSystem<DressUpSystem>().dressUpChange.Value = true;
        TakePicture();
        Assert.IsType<PopupJoinContestSuccess>(TopPopup);
        if (number == PageNumber.P003Casolet)
        {
            Assert.False(Stage.ShouldDelayClosing!());
            ArchiveManager.Instance!.Finish();
            Assert.NotEqual(rooms, GameFixture.ReadRooms());
        }
        else
        {
            TopPopup.FinishBeforeQuit();
            var hasLeft = false;
            Assert.True(DressUpSkinSaveController.DelayLeavingIfSaving(() => hasLeft = true));
            PageDriver.Until(() => hasLeft);
        }
        Assert.Empty(program.DialogRequests);
        PageDriver.Until(static () => LoadingScene.IsLoading);
    }

    [Fact]
    public void Escape_does_not_ask_to_quit_while_the_loading_page_is_visible()
    {
        // Prevents popups on the home page, because they would receive the Escape key.
        Game.GetModel<GameModel>().BackMainSceneCount = 1;
        using var page = new PageDriver(PageNumber.P005TownMap);
        LoadingScene.GotoScene(nameof(PageNumber.P001Main));
        PageDriver.Until(static () => !LoadingScene.IsLoading);
        Assert.True(LoadingScene.IsVisible);
        while (LoadingScene.IsVisible)
            PageDriver.Escape();
        Assert.Equal(0, program.QuitRequestCount);
        // The loading page is still on the screen until the next frame is drawn.
        PageDriver.Escape();
        Assert.Equal(0, program.QuitRequestCount);
        PageDriver.Escape();
        Assert.Equal(1, program.QuitRequestCount);
    }

    static void StartMatchTask()
    {
        Game.SendCommand(new SetMatchTaskDataCommand(true, "1"));
        Game.SendCommand(new MatchGameCharacterNameSetCommand(GameCharacterName.Npc_Theo));
    }

    static void AddArmchair()
    {
        Game.SendCommand(new CreatePutItemCommand(GameFixture.Decor.GetPutItemConfig(ArmchairId)!));
        PageDriver.Wait(.5);
    }

    static void TakePicture() =>
        Game.SendEvent(new CameraCaptureDataEvent(Game.GetSystem<GameSystem>().Page.Capture!.Source, [new Texture(1, 1, [200, 10, 20, 255])]));

    static GameModelBinaryObject Saved()
    {
        ArchiveManager.Instance!.Finish();
        return File.ReadAllBytes(Game.GetModel<GameModel>().GetSavePath()).DeserializeToGameModelBinaryObject();
    }

    static IEnumerable<string> TextsOf(StageObject thing) =>
        thing.Children.SelectMany(TextsOf).Concat(thing.Get<Text>() is { } text ? [text.Value] : []);

    sealed class FakePlatform : IPlatformServices
    {
        public List<string> DialogRequests { get; } = [];

        public int QuitRequestCount { get; private set; }

        public void Send(int action, string parameter) => QuitRequestCount += action == VTNativeAction.ACTION_VOID_CONFIRM_QUIT ? 1 : 0;

        public string Ask(int action, string parameter) => "";

        public void SendWithCallback(int action, int callbackTag, string parameter) => DialogRequests.Add(parameter);

        public void Confirm() => Answer(10011, VTNativeAction.ACTION_RESULT_YES, VTNativeAction.ACTION_VOID_CALLBACK_DIALOG_CUSTOM_YES);

        public void CloseMessage() => Answer(0, VTNativeAction.ACTION_RESULT_NO, VTNativeAction.ACTION_VOID_CALLBACK_DIALOG_CUSTOM_YES);

        public void AnswerNo() => Answer(0, VTNativeAction.ACTION_RESULT_NO, VTNativeAction.ACTION_VOID_CALLBACK_DIALOG_YESNO);

        static void Answer(int tag, string result, int action) => VTNative.Instance.Native_Callback($"{tag}#$#{result}#$#{action}");
    }
}
