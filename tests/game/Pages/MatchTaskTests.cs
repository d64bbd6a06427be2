using System.Numerics;
using Casolet.Catalogue;
using Casolet.Config;
using Casolet.Core;
using Casolet.Decor;
using Casolet.Friends;
using Casolet.Game.Tests.Content;
using Casolet.Platform;
using Casolet.Progression;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Tabs;
using Casolet.Ui;

namespace Casolet.Game.Tests.Pages;

/// <summary>Tests match tasks, in which the player furnishes a room for a friend.</summary>
public sealed class MatchTaskTests : IClassFixture<GameFixture>
{
    static Architecture Game => Architecture.Current;

    static MatchTaskSystem Task => Game.GetSystem<MatchTaskSystem>();

    public static TheoryData<string> Tasks =>
        [.. File.ReadLines(Path.Combine(AppContext.BaseDirectory, "tables/MatchTask.txt")).Where(static line => line is [>= '0' and <= '9', ..])];

    [Theory]
    [MemberData(nameof(Tasks))]
    public void All_wishes_of_friends_can_be_fulfilled_without_changing_the_players_own_rooms(string task)
    {
        var (rooms, diamonds) = (GameFixture.ResaveAndReadRooms(), Game.GetModel<GameModel>().Diamond.Value);
        Game.SendCommand(new SetMatchTaskDataCommand(true, task));
        Game.SendCommand(new MatchGameCharacterNameSetCommand(GameCharacterName.Npc_Theo));
        using (new PageDriver(PageNumber.P004MatchTask))
        {
            Game.SendCommand(new PopupBackKeyCommand());
            PageDriver.Wait(3);
            // The catalogue doesn't offer items that are already in the room.
            var there = Game.GetModel<FriendRoomCatalogueModel>().DefaultList;
            Assert.DoesNotContain(Engine.Pages.GetAll<TabScrollAdaptor>().Single().GetDatasCopy().Cast<TabScrollItemDataInfo>(),
                row => there.Contains(row.baseTabSystemItemInfo.id));
            var bubbles = Engine.Pages.GetAll<BubbleBtn>().ToArray();
            // Tap each speech bubble, to test that nothing covers it.
            foreach (var bubble in bubbles)
                Look(bubble);
            foreach (var wish in Task.GetTaskData()!.BubbleItemData)
            {
                Look(bubbles.Single(bubble => bubble.Uid == wish.GetUid()));
                // Items for walls are the most difficult ones to place, so choose one of them if possible.
                Game.SendCommand(new ClickDecorsUICommand(Offered(wish.BelongTab).MaxBy(IsForWalls)));
                PageDriver.Wait(.7);
                Assert.All(Engine.Pages.GetAll<ItemButtons>(), AssertButtonsVisible);
                AssertVisible(Task.GetAllItem()[^1]);
            }
            Assert.Equal(1, Task.GetTaskProgress().Progress);
            Assert.All(bubbles, static bubble => Assert.Equal(Vector3.Zero, bubble.Object.LocalScale));
            // The new item replaces the previous one, so the number of items stays the same.
            Game.SendCommand(new ClickDecorsUICommand(Offered(Task.GetTaskData()!.BubbleItemData[^1].BelongTab)[1]));
            PageDriver.Wait(.5);
            Assert.Equal(Task.GetTaskProgress().NeedCreatCount, Task.GetAllItem().Count);
            // Selecting an item also selects the speech bubble that asks for the item.
            GameFixture.Decor.Select(Task.GetAllItem()[0]);
            AssertSelected(bubbles.Single(static bubble => bubble.Uid == Task.GetTaskData()!.BubbleItemData[0].GetUid()));
            Game.SendCommand(new GetMatchTaskAwardCommand(isAdGet: false));
        }
        Assert.InRange(Game.GetModel<GameModel>().Diamond.Value, diamonds + 5, int.MaxValue);
        Assert.Equal(rooms, GameFixture.ReadRooms());
    }

    [Fact]
    public void Previous_item_stays_if_there_is_no_place_for_the_new_one()
    {
        const int boat = 103220, roundBed = 104844;
        Game.SendCommand(new SetMatchTaskDataCommand(true, "3"));
        Game.SendCommand(new MatchGameCharacterNameSetCommand(GameCharacterName.Npc_Theo));
        using var page = new PageDriver(PageNumber.P004MatchTask);
        Game.SendCommand(new PopupBackKeyCommand());
        PageDriver.Wait(3);
        Engine.Pages.GetAll<BubbleBtn>().Single(static bubble => bubble.Uid.StartsWith("Bed", StringComparison.Ordinal)).ManualClick();
        Game.SendCommand(new ClickDecorsUICommand(boat));
        PageDriver.Wait(.7);
        var before = Task.GetAllItem().Single();
        Game.SendCommand(new ClickDecorsUICommand(roundBed));
        PageDriver.Wait(.7);
        Assert.Same(before, Task.GetAllItem().Single());
        Assert.True(before.IsPlaced);
    }

    [Fact]
    public void Catalogue_is_below_the_screen_when_it_starts_to_slide_in()
    {
        Game.SendCommand(new SetMatchTaskDataCommand(true, "1"));
        Game.SendCommand(new MatchGameCharacterNameSetCommand(GameCharacterName.Npc_Theo));
        using var page = new PageDriver(PageNumber.P004MatchTask);
        Game.SendCommand(new PopupBackKeyCommand());
        PageDriver.Until(static () => Engine.Pages.GetAll<BaseTabMainController>().Count > 0);
        var panel = Engine.Pages.GetAll<VerticalMoveAnimationController>().Single().rectTransform!;
        var screen = panel.GetInParents<Canvas>()!.Object;
        Assert.InRange(ViewRectBottomLineAtScreenBottomController.GetTopEdge(panel, screen), float.MinValue, -screen.Size.Y / 2);
    }

    [Fact]
    public void Unfinished_decorating_task_is_offered_again_and_followed_by_the_tasks_after_it()
    {
        var progress = Game.GetModel<GameModel>();
        var rooms = new[] { Task.GetNextMatchTaskId(), Task.GetNextMatchTaskId() };
        progress.MatchingTasks.Add(rooms[0]);
        Assert.Equal(rooms[0], Task.GetNextMatchTaskId());
        progress.MatchingTasks.Clear();
        Assert.Equal(rooms[1], Task.GetNextMatchTaskId());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Reward_of_a_decorating_task_is_saved_on_completion_and_doubled_by_a_video(bool watchesVideo)
    {
        Game.SendCommand(new SetMatchTaskDataCommand(true, "1"));
        Game.SendCommand(new MatchGameCharacterNameSetCommand(GameCharacterName.Npc_Theo));
        using var page = new PageDriver(PageNumber.P004MatchTask);
        Game.SendCommand(new PopupBackKeyCommand());
        PageDriver.Wait(3);
        FulfillWishes();
        var (before, award) = (Saved(), Task.GetAward(isAdGet: false).Single(static award => award.GetItemType() == "Diamond").Count);
        PageDriver.Tap(Engine.Pages.GetAll<MatchTaskUIController>().Single().completeBtn);
        PageDriver.Wait(.2);
        Assert.False(Stage.ShouldDelayClosing!());
        var paid = Saved();
        Assert.InRange(paid, before + award, int.MaxValue);
        PageDriver.Until(static () =>
            Game.GetSystem<PopupSystem>().Top is MatchTaskGetAwardController { mPopupWindowState: PopupWindowState.Opened });
        // Items can't be selected after the task is completed.
        foreach (var item in Task.GetAllItem())
        {
            var middle = GameFixture.Decor.Find(item)!.polygonCollider2D.WorldBounds.Center;
            PageDriver.Tap(Camera.Main!.WorldToScreen(new(middle, 0)));
            Assert.False(GameFixture.Decor.HasSelectItem());
        }
        if (watchesVideo)
            Game.SendEvent(new RewardedVideoCloseEvent($"{(int)RewardedVideoSource.MarchTaskGetAward}", true, default));
        else
            Game.SendCommand(new PopupBackKeyCommand());
        Assert.Equal(paid + (watchesVideo ? award : 0), Saved());

        static int Saved()
        {
            ArchiveManager.Instance!.Finish();
            return File.ReadAllBytes(Game.GetModel<GameModel>().GetSavePath()).DeserializeToGameModelBinaryObject().Diamond;
        }
    }

    [Fact]
    public void Popup_shows_diamonds_instead_of_gifts_if_the_player_owns_them_all()
    {
        var owned = Game.GetModel<UnlockedItemModel>().SerializerData;
        var before = owned.UnlockedHomeDecorItem;
        owned.UnlockedHomeDecorItem = [.. before, .. Game.GetModel<MainRunTimeModel>().MarchTaskAwardItems.Select(static gift => gift.useKey)];
        Game.SendCommand(new SetMatchTaskDataCommand(true, "1"));
        owned.UnlockedHomeDecorItem = before;
        Game.SendCommand(new MatchGameCharacterNameSetCommand(GameCharacterName.Npc_Theo));
        using var page = new PageDriver(PageNumber.P004MatchTask);
        Game.SendCommand(new ClickDecorsUICommand(Task.GetTaskData()!.SpecialItemId[0]));
        var thanks = PopupFactory.CreateAndPopup<MatchTaskGetAwardController>();
        PageDriver.Wait(.5);
        Assert.Equal(Task.GetTaskData()!.AwardData[1..].Select(static award => $"+{award.Count}"),
            thanks.Object.GetAllInChildren<PopupAwardItem>()[1..].Select(static cell => cell.awardNum!.Get<Text>()!.Value));
    }

    [Fact]
    public void Star_is_only_lit_while_the_special_wish_is_fulfilled()
    {
        Game.SendCommand(new SetMatchTaskDataCommand(true, "1"));
        Game.SendCommand(new MatchGameCharacterNameSetCommand(GameCharacterName.Npc_Theo));
        using var page = new PageDriver(PageNumber.P004MatchTask);
        var star = Engine.Pages.GetAll<MatchTaskUIController>().Single().rightImage;
        Assert.False(star.IsActive);
        Game.SendCommand(new ClickDecorsUICommand(Task.GetTaskData()!.SpecialItemId[0]));
        PageDriver.Wait(1.5);
        Assert.True(star.IsActive);
        Game.SendCommand(new DeletePutItemCommand(Task.GetAllItem()[^1]));
        Assert.False(star.IsActive);
    }

    [Fact]
    public void First_decorating_task_can_be_left_with_the_home_button_but_not_the_back_key()
    {
        Game.GetModel<GameModel>().GuideTypes = [];
        Game.SendCommand(new SetMatchTaskDataCommand(true, "1"));
        Game.SendCommand(new MatchGameCharacterNameSetCommand(GameCharacterName.Npc_Theo));
        using var page = new PageDriver(PageNumber.P004MatchTask, isGuided: true);
        Game.SendCommand(new PopupBackKeyCommand());
        PageDriver.Wait(4);
        Game.SendCommand(new PopupBackKeyCommand());
        Assert.False(Game.GetSystem<PopupSystem>().HasPopups);
        PageDriver.Tap(Engine.Pages.GetAll<MatchTaskUIController>().Single().homeBtn);
        PageDriver.Wait(.5);
        Assert.IsType<PopupExitTask>(Game.GetSystem<PopupSystem>().Top);
    }

    [Fact]
    public void Tutorial_hands_of_the_first_decorating_task_do_not_appear_in_the_next_one()
    {
        var shown = new List<GuideType>();
        using var listener = Game.RegisterEvent<IClBvEvent>(told =>
        {
            if (told is NewGuideBvEvent { Behavior: GuideAction.Start } hand)
                shown.Add((GuideType)hand.GuideType);
        });
        Game.GetModel<GameModel>().GuideTypes = [];
        foreach (var task in (string[])["1", "2"])
        {
            Game.SendCommand(new SetMatchTaskDataCommand(true, task));
            Game.SendCommand(new MatchGameCharacterNameSetCommand(GameCharacterName.Npc_Theo));
            using var page = new PageDriver(PageNumber.P004MatchTask, isGuided: true);
            Game.SendCommand(new PopupBackKeyCommand());
            PageDriver.Wait(4);
            FulfillWishes();
            PageDriver.Wait(2);
            PageDriver.Tap(Engine.Pages.GetAll<MatchTaskUIController>().Single().completeBtn);
            PageDriver.Until(static () => Game.GetSystem<PopupSystem>().Top is MatchTaskGetAwardController);
        }
        Assert.Equal([GuideType.MatchTaskNotEnforceGuideOne, GuideType.MarchTaskUIGuideTwo], shown);
    }

    [Fact]
    public void Analytics_reports_each_tutorial_hand_when_shown_and_when_followed()
    {
        var (guides, gains) = (new List<(int, int)>(), new List<string>());
        using var listener = Game.RegisterEvent<IClBvEvent>(told =>
        {
            if (told is NewGuideBvEvent guide)
                guides.Add((guide.GuideType, (int)guide.Behavior));
            // Despite its name, LevelRewards stands for the rewards of decorating tasks.
            else if (told is GetResourceBvEvent { SourceGet: RewardResourceSource.LevelRewards } gain)
                gains.Add(gain.SourceGetEx);
        });
        Game.GetModel<GameModel>().GuideTypes = [];
        Game.SendCommand(new SetMatchTaskDataCommand(true, "1"));
        Game.SendCommand(new MatchGameCharacterNameSetCommand(GameCharacterName.Npc_Theo));
        using var page = new PageDriver(PageNumber.P004MatchTask, isGuided: true);
        Game.SendCommand(new PopupBackKeyCommand());
        PageDriver.Wait(4);
        Assert.Equal([(111, 0)], guides);
        var wishes = Task.GetTaskData()!.BubbleItemData;
        for (var i = 0; i < 2; i++)
        {
            Game.SendCommand(new ClickDecorsUICommand(Offered(wishes[0].BelongTab)[i]));
            PageDriver.Wait(.7);
        }
        Look(Engine.Pages.GetAll<BubbleBtn>().Single(bubble => bubble.Uid == wishes[1].GetUid()));
        Look(Engine.Pages.GetAll<BubbleBtn>().Single(bubble => bubble.Uid == wishes[2].GetUid()));
        Assert.Equal([(111, 0), (111, 1), (112, 0), (112, 1)], guides);
        Game.SendCommand(new GetMatchTaskAwardCommand(isAdGet: false));
        Assert.NotEmpty(gains);
        Assert.All(gains, static task => Assert.Equal("1", task));
    }

    static void FulfillWishes()
    {
        foreach (var wish in Task.GetTaskData()!.BubbleItemData)
        {
            Look(Engine.Pages.GetAll<BubbleBtn>().Single(bubble => bubble.Uid == wish.GetUid()));
            Game.SendCommand(new ClickDecorsUICommand(Offered(wish.BelongTab)[0]));
            PageDriver.Wait(.7);
        }
    }

    static void AssertButtonsVisible(ItemButtons buttons)
    {
        var bar = Engine.Pages.GetAll<MatchTaskUIController>().Single().progressGo;
        var end = bar.GetInParents<Canvas>()!.WorldCamera!.WorldToScreen(bar.ToWorld(new(0, bar.Rect.Y, 0))).Y;
        foreach (var button in (StageObject[])[buttons.deleteBtn, buttons.rotateBtn])
        {
            var radius = button.Get<CircleCollider2D>()!.Radius;
            Assert.InRange(Camera.Main!.WorldToScreen(button.Position + new Vector3(0, radius, 0)).Y, 0, end);
            Assert.All((float[])[-radius, radius], rim =>
                Assert.InRange(Camera.Main!.WorldToScreen(button.Position + new Vector3(rim, 0, 0)).X, 0, GameScreen.Width));
            for (var x = -.4f; button.IsActive && x < .5f; x += .4f)
                Assert.Equal(button, GetHits(new(button.Position.X + x, button.Position.Y))[0].Object);
        }
    }

    // Asserts that the player can see a large enough part of the item.
    static void AssertVisible(PutItem item)
    {
        var outline = GameFixture.Decor.Find(item)!.polygonCollider2D;
        var (area, seen, all) = (outline.WorldBounds, 0, 0);
        for (var i = 0; i < 400; i++)
        {
            var point = area.Min + area.Size * new Vector2(i % 20 + .5f, i / 20 + .5f) / 20;
            if (!outline.Contains(point))
                continue;
            all++;
            seen += GetHits(point).Find(static hit => hit.Object.GetInParents<ItemButtons>() == null) == outline ? 1 : 0;
        }
        Assert.True(seen > all * (item.IsOnWall ? .9f : .4f), $"{item.Record.ScriptObjectPath}: {seen} of {all} points are seen");
    }

    static List<Collider2D> GetHits(Vector2 point)
    {
        var hits = new List<Collider2D>();
        Colliders.At(point, hits);
        return hits;
    }

    static void Look(BubbleBtn bubble)
    {
        PageDriver.Tap(Camera.Main!.WorldToScreen(bubble.guidePos!.Position));
        AssertSelected(bubble);
    }

    static void AssertSelected(BubbleBtn bubble)
    {
        var wish = Game.GetModel<FriendWishModel>();
        Assert.Equal((bubble.wallType, bubble.GetX(), bubble.GetY()), (wish.BubbleType, wish.BubbleX, wish.BubbleY));
    }

    static bool IsForWalls(int thing) => (PutItemType)GameFixture.Decor.GetPutItemConfig(thing)!.type == PutItemType.WallFurniture;

    static int[] Offered(string kind) =>
        [.. Game.SendQuery(new TabItemsByTabGetDataQuery(PutItemSubTabTemplateByte.Instance!.Tem(kind)!.id))
            .Select(static row => row.baseTabSystemItemInfo.id)];
}
