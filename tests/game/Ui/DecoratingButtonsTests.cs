using Casolet.Base;
using Casolet.Config;
using Casolet.Core;
using Casolet.Decor;
using Casolet.Game.Tests.Content;
using Casolet.State;
using Casolet.Ui;
using Casolet.Widgets;

namespace Casolet.Game.Tests.Ui;

public sealed class DecoratingButtonsTests : IClassFixture<GameFixture>, IDisposable
{
    static readonly PutItemTemplate[] chairs = [.. PutItemTemplateByte.Instance!.Lis("")
        .Where(static row => row is { belongTab: "Chair", sole: false }).Take(5)];

    readonly StageObject view = new("View");
    readonly StageObject page = new("PopupUI");
    readonly List<string> events = [];
    readonly IDisposable listening;

    public DecoratingButtonsTests(GameFixture home)
    {
        home.BuildRooms();
        Empty();
        // The buttons of a selected item stay inside the view of this camera.
        page.Add<Canvas>().WorldCamera = view.Add<Camera>();
        listening = Architecture.Current.RegisterEvent<HomeBtnClickEvent>(_ => events.Add("home"));
    }

    static Architecture Game => Architecture.Current;

    public void Dispose()
    {
        Game.SendCommand(new PopupStackClearCommand());
        Game.GetSystem<GameSystem>().EnterSceneSource = EnterSceneSource.None;
        listening.Dispose();
        page.DestroyNow();
        view.DestroyNow();
    }

    [Theory]
    [InlineData(EnterSceneSource.None, 0, "Save")]
    [InlineData(EnterSceneSource.Community, 5, "Post")]
    [InlineData(EnterSceneSource.Vote, 4, "JoinLater")]
    [InlineData(EnterSceneSource.Vote, 5, "Join")]
    public void Save_post_or_join_button_is_shown_depending_on_the_purpose_of_the_room(EnterSceneSource source, int things, string expected)
    {
        Game.GetSystem<GameSystem>().EnterSceneSource = source;
        Open();
        AddChairs(things);
        Game.SendEvent<BeginPhotoEvent>();
        Assert.DoesNotContain(page.Children[0].Children, static group => group.IsActive);
        Game.SendEvent<EndPhotoEvent>();
        Assert.Equal([expected], page.FindDescendant("Endings")!.Children
            .Where(static button => button.IsActiveInTree).Select(static button => button.Name));
        Assert.True(page.FindDescendant("Photo")!.IsActiveInTree);
    }

    [Fact]
    public void Arrows_to_other_rooms_are_hidden_while_a_photo_is_taken()
    {
        Game.SendCommand(new UnlockRoomCommand("Room2"));
        var arrow = GameFixture.Decor.GetNowSelectRoom().nextRoomBtn!;
        List<bool> seen = [arrow.IsActiveInTree];
        Game.SendEvent<BeginPhotoEvent>();
        seen.Add(arrow.IsActiveInTree);
        Game.SendEvent<EndPhotoEvent>();
        seen.Add(arrow.IsActiveInTree);
        Assert.Equal([true, false, true], seen);
    }

    [Fact]
    public void Undo_and_delete_all_buttons_are_enabled_only_when_they_have_an_effect()
    {
        Open();
        Press("DeleteAll");
        Assert.Equal(("Btn_Common_Revo_s", "Btn_Common_Delete_s", false), (Look("Undo"), Look("DeleteAll"), IsAsking));
        AddChairs(1);
        Assert.Equal(("Btn_Common_Revo", "Btn_Common_Delete"), (Look("Undo"), Look("DeleteAll")));
        Press("Undo");
        Assert.Equal(("Btn_Common_Revo_s", "Btn_Common_Delete_s", false), (Look("Undo"), Look("DeleteAll"), GameFixture.Decor.HasSelectItem()));
        AddChairs(1);
        Press("DeleteAll");
        Assert.True(IsAsking);
        Press("Sure");
        Assert.Empty(GameFixture.Decor.GetSelectRoomAllItem());
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 0)]
    public void Leaving_asks_for_confirmation_only_after_a_change(int thingsBefore, int thingsAfter)
    {
        AddChairs(thingsBefore);
        Open();
        Press("Home");
        Assert.Equal((1, false), (events.Count, GameFixture.Decor.NeedPopSureUI));
        Empty();
        AddChairs(thingsAfter);
        Press("Home");
        // The page asks for confirmation if NeedPopSureUI is true.
        Assert.Equal((2, true), (events.Count, GameFixture.Decor.NeedPopSureUI));
    }

    static bool IsAsking => Game.GetSystem<PopupSystem>().HasPopup<PopupCommonSure>();

    void Open()
    {
        ResourceUtil.InstantiateDump("Blueprints/UI/DecorsUI.blueprint", page);
        Stage.Step(.02);
    }

    static void AddChairs(int things)
    {
        foreach (var chair in chairs.Take(things))
            Game.SendCommand(new CreatePutItemCommand(chair));
    }

    static void Empty()
    {
        foreach (var item in GameFixture.Decor.GetSelectRoomAllItem().ToArray())
            Game.SendCommand(new DeletePutItemCommand(item.Item));
    }

    string Look(string button) => page.FindDescendant(button)!.Get<DynamicTextureHolder>()!.spriteName;

    void Press(string button)
    {
        EventTriggerListener.Get(page.FindDescendant(button)!).OnPointerUp(new PointerEvent());
        Stage.Step(.02);
    }
}
