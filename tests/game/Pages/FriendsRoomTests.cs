using System.Numerics;
using Casolet.Catalogue;
using Casolet.Config;
using Casolet.Core;
using Casolet.Decor;
using Casolet.Engine;
using Casolet.Friends;
using Casolet.Game.Tests.Content;
using Casolet.Platform;
using Casolet.Progression;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Tabs;
using Casolet.Ui;
using Xunit;

namespace Casolet.Game.Tests.Pages;

/// <summary>Tests match tasks, in which the player furnishes a room for a friend.</summary>
public sealed class FriendsRoomTests : IClassFixture<PackedHome>
{
    static Architecture Game => Architecture.Current;

    static MatchTaskSystem Task => Game.GetSystem<MatchTaskSystem>();

    public static TheoryData<string> Tasks => [.. Enumerable.Range(1, 40).Select(static number => $"{number}")];

    [Theory]
    [MemberData(nameof(Tasks))]
    public void All_wishes_are_granted_and_the_players_own_rooms_stay_as_they_were(string task)
    {
        var (rooms, diamonds) = (PackedHome.SettleRooms(), Game.GetModel<GameModel>().Diamond.Value);
        Game.SendCommand(new SetMatchTaskDataCommand(true, task));
        Game.SendCommand(new MatchGameCharacterNameSetCommand(GameCharacterName.Npc_PetVolunteer));
        using (new OpenPage(PageNumber.P004MatchTask))
        {
            Game.SendCommand(new PopupBackKeyCommand());
            OpenPage.Wait(3);
            // The catalogue doesn't offer items that are already in the room.
            var there = Game.GetModel<FriendsCatalogueModel>().DefaultList;
            Assert.DoesNotContain(Engine.Pages.GetAll<TabScrollAdaptor>().Single().GetDatasCopy().Cast<TabScrollItemDataInfo>(),
                row => there.Contains(row.baseTabSystemItemInfo.id));
            var bubbles = Engine.Pages.GetAll<BubbleBtn>().ToArray();
            // No bubble may be hidden by another bubble or by an item.
            foreach (var bubble in bubbles)
                Look(bubble);
            foreach (var wish in Task.GetTaskData()!.BubbleItemData)
            {
                Look(bubbles.Single(bubble => bubble.Uid == wish.GetUid()));
                // Choose an item for walls if there is one. A wish on the floor doesn't contain its position on the wall.
                Game.SendCommand(new ClickDecorsUICommand(Offered(wish.BelongTab).MaxBy(IsForWalls)));
                OpenPage.Wait(.7);
                Assert.All(Engine.Pages.GetAll<ItemButtons>(), AreWholeBelowTheProgress);
                BeInSight(Task.GetAllItem()[^1]);
            }
            Assert.Equal(1, Task.GetTaskProgress().Progress);
            Assert.All(bubbles, static bubble => Assert.Equal(Vector3.Zero, bubble.Object.LocalScale));
            // Another item for the same wish replaces the last one.
            Game.SendCommand(new ClickDecorsUICommand(Offered(Task.GetTaskData()!.BubbleItemData[^1].BelongTab)[1]));
            OpenPage.Wait(.5);
            Assert.Equal(Task.GetTaskProgress().NeedCreatCount, Task.GetAllItem().Count);
            // Selecting an item also selects its wish.
            PackedHome.Decor.Select(Task.GetAllItem()[0]);
            BeLookedAt(bubbles.Single(static bubble => bubble.Uid == Task.GetTaskData()!.BubbleItemData[0].GetUid()));
            Game.SendCommand(new GetMatchTaskAwardCommand(isAdGet: false));
        }
        Assert.InRange(Game.GetModel<GameModel>().Diamond.Value, diamonds + 5, int.MaxValue);
        Assert.Equal(rooms, PackedHome.ReadRooms());
    }

    [Fact]
    public void What_finds_no_room_leaves_the_last_choice_where_it_was()
    {
        const int boat = 103220, roundBed = 104844;
        Game.SendCommand(new SetMatchTaskDataCommand(true, "3"));
        Game.SendCommand(new MatchGameCharacterNameSetCommand(GameCharacterName.Npc_Theo));
        using var page = new OpenPage(PageNumber.P004MatchTask);
        Game.SendCommand(new PopupBackKeyCommand());
        OpenPage.Wait(3);
        Engine.Pages.GetAll<BubbleBtn>().Single(static bubble => bubble.Uid.StartsWith("Bed", StringComparison.Ordinal)).ManualClick();
        Game.SendCommand(new ClickDecorsUICommand(boat));
        OpenPage.Wait(.7);
        var before = Task.GetAllItem().Single();
        Game.SendCommand(new ClickDecorsUICommand(roundBed));
        OpenPage.Wait(.7);
        Assert.Same(before, Task.GetAllItem().Single());
        Assert.True(before.Stands);
    }

    [Fact]
    public void After_a_wish_that_has_waited_come_new_ones()
    {
        var progress = Game.GetModel<GameModel>();
        var rooms = new[] { Task.GetNextMatchTaskId(), Task.GetNextMatchTaskId() };
        progress.MatchingTasks.Add(rooms[0]);
        Assert.Equal(rooms[0], Task.GetNextMatchTaskId());
        progress.MatchingTasks.Clear();
        Assert.DoesNotContain(Task.GetNextMatchTaskId(), rooms);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void She_has_paid_once_the_room_is_ready_and_a_video_doubles_the_diamonds(bool watchesVideo)
    {
        Game.SendCommand(new SetMatchTaskDataCommand(true, "1"));
        Game.SendCommand(new MatchGameCharacterNameSetCommand(GameCharacterName.Npc_PetVolunteer));
        using var page = new OpenPage(PageNumber.P004MatchTask);
        Game.SendCommand(new PopupBackKeyCommand());
        OpenPage.Wait(3);
        foreach (var wish in Task.GetTaskData()!.BubbleItemData)
        {
            Look(Engine.Pages.GetAll<BubbleBtn>().Single(bubble => bubble.Uid == wish.GetUid()));
            Game.SendCommand(new ClickDecorsUICommand(Offered(wish.BelongTab)[0]));
            OpenPage.Wait(.7);
        }
        var (before, award) = (Saved(), Task.GetAward(isAdGet: false).Single(static award => award.GetItemType() == "Diamond").Count);
        OpenPage.Tap(Engine.Pages.GetAll<MatchTaskUIController>().Single().completeBtn);
        OpenPage.Wait(.2);
        Assert.False(Stage.HoldsClosing!());
        var paid = Saved();
        Assert.InRange(paid, before + award, int.MaxValue);
        OpenPage.Until(static () => Game.GetSystem<PopupSystem>().Top is MatchTaskGetAwardController { mPopupWindowState: PopupWindowState.Opened });
        // After the task is completed, its items can't be selected any more.
        foreach (var item in Task.GetAllItem())
        {
            var middle = PackedHome.Decor.Find(item)!.polygonCollider2D.WorldBounds.Center;
            OpenPage.Tap(Camera.Main!.WorldToScreen(new(middle, 0)));
            Assert.False(PackedHome.Decor.HasSelectItem());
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
    public void Who_owns_all_gifts_reads_how_many_diamonds_come_instead()
    {
        var owned = Game.GetModel<UnlockedItemModel>().SerializerData;
        var before = owned.UnlockedHomeDecorItem;
        owned.UnlockedHomeDecorItem = [.. before, .. Game.GetModel<MainRunTimeModel>().MarchTaskAwardItems.Select(static gift => gift.useKey)];
        Game.SendCommand(new SetMatchTaskDataCommand(true, "1"));
        owned.UnlockedHomeDecorItem = before;
        Game.SendCommand(new MatchGameCharacterNameSetCommand(GameCharacterName.Npc_PetVolunteer));
        using var page = new OpenPage(PageNumber.P004MatchTask);
        Game.SendCommand(new ClickDecorsUICommand(Task.GetTaskData()!.SpecialItemId[0]));
        var thanks = PopupFactory.CreateAndPopup<MatchTaskGetAwardController>();
        OpenPage.Wait(.5);
        Assert.Equal(Task.GetTaskData()!.AwardData[1..].Select(static award => $"+{award.Count}"),
            thanks.Object.GetAllBelow<PopupAwardItem>()[1..].Select(static cell => cell.awardNum!.Get<Text>()!.Value));
    }

    [Fact]
    public void On_the_first_visit_only_the_button_leads_away()
    {
        Game.GetModel<GameModel>().GuideTypes = [];
        Game.SendCommand(new SetMatchTaskDataCommand(true, "1"));
        Game.SendCommand(new MatchGameCharacterNameSetCommand(GameCharacterName.Npc_PetVolunteer));
        using var page = new OpenPage(PageNumber.P004MatchTask, isGuided: true);
        Game.SendCommand(new PopupBackKeyCommand());
        OpenPage.Wait(4);
        Game.SendCommand(new PopupBackKeyCommand());
        Assert.False(Game.GetSystem<PopupSystem>().HasPopups);
        OpenPage.Tap(Engine.Pages.GetAll<MatchTaskUIController>().Single().homeBtn);
        OpenPage.Wait(.5);
        Assert.IsType<PopupExitTask>(Game.GetSystem<PopupSystem>().Top);
    }

    [Fact]
    public void Analytics_hears_of_each_hand_and_once_that_it_was_followed()
    {
        var (guides, gains) = (new List<(int, int)>(), new List<string>());
        using var listener = Game.RegisterEvent<IClBvEvent>(told =>
        {
            if (told is NewGuideBvEvent guide)
                guides.Add((guide.GuideType, guide.Behavior));
            // The rewards can raise the player's level, which leads to further rewards. Count only those of the task.
            else if (told is GetResourceBvEvent { SourceGet: RewardResourceSource.LevelRewards } gain)
                gains.Add(gain.SourceGetEx);
        });
        Game.GetModel<GameModel>().GuideTypes = [];
        Game.SendCommand(new SetMatchTaskDataCommand(true, "1"));
        Game.SendCommand(new MatchGameCharacterNameSetCommand(GameCharacterName.Npc_PetVolunteer));
        using var page = new OpenPage(PageNumber.P004MatchTask, isGuided: true);
        Game.SendCommand(new PopupBackKeyCommand());
        OpenPage.Wait(4);
        Assert.Equal([(111, 0)], guides);
        var wishes = Task.GetTaskData()!.BubbleItemData;
        for (var i = 0; i < 2; i++)
        {
            Game.SendCommand(new ClickDecorsUICommand(Offered(wishes[0].BelongTab)[i]));
            OpenPage.Wait(.7);
        }
        Look(Engine.Pages.GetAll<BubbleBtn>().Single(bubble => bubble.Uid == wishes[1].GetUid()));
        Look(Engine.Pages.GetAll<BubbleBtn>().Single(bubble => bubble.Uid == wishes[2].GetUid()));
        Assert.Equal([(111, 0), (111, 1), (112, 0), (112, 1)], guides);
        Game.SendCommand(new GetMatchTaskAwardCommand(isAdGet: false));
        Assert.NotEmpty(gains);
        Assert.All(gains, static task => Assert.Equal("1", task));
    }

    static void AreWholeBelowTheProgress(ItemButtons buttons)
    {
        var bar = Engine.Pages.GetAll<MatchTaskUIController>().Single().progressGo;
        var end = bar.GetAbove<Canvas>()!.WorldCamera!.WorldToScreen(bar.ToWorld(new(0, bar.Rect.Y, 0))).Y;
        foreach (var button in (StageObject[])[buttons.deleteBtn, buttons.rotateBtn])
        {
            var radius = button.Get<CircleCollider2D>()!.Radius;
            Assert.InRange(Camera.Main!.WorldToScreen(button.Position + new Vector3(0, radius, 0)).Y, 0, end);
            Assert.All((float[])[-radius, radius], rim =>
                Assert.InRange(Camera.Main!.WorldToScreen(button.Position + new Vector3(rim, 0, 0)).X, 0, GameScreen.Width));
            for (var x = -.4f; button.IsActive && x < .5f; x += .4f)
                Assert.Equal(button, HitsAt(new(button.Position.X + x, button.Position.Y))[0].Object);
        }
    }

    // Asserts that enough of an item is visible. Large items on the floor may hide each other more than items on walls.
    static void BeInSight(PutItem item)
    {
        var outline = PackedHome.Decor.Find(item)!.polygonCollider2D;
        var (area, seen, all) = (outline.WorldBounds, 0, 0);
        for (var i = 0; i < 400; i++)
        {
            var point = area.Min + area.Size * new Vector2(i % 20 + .5f, i / 20 + .5f) / 20;
            if (!outline.Contains(point))
                continue;
            all++;
            seen += HitsAt(point).Find(static hit => hit.Object.GetAbove<ItemButtons>() == null) == outline ? 1 : 0;
        }
        Assert.True(seen > all * (item.IsOnWall ? .9f : .4f), $"{item.Record.ScriptObjectPath}: {seen} of {all} points are seen");
    }

    static List<Collider2D> HitsAt(Vector2 point)
    {
        var hits = new List<Collider2D>();
        Colliders.At(point, hits);
        return hits;
    }

    static void Look(BubbleBtn bubble)
    {
        OpenPage.Tap(Camera.Main!.WorldToScreen(bubble.guidePos!.Position));
        BeLookedAt(bubble);
    }

    static void BeLookedAt(BubbleBtn bubble)
    {
        var wish = Game.GetModel<WishModel>();
        Assert.Equal((bubble.wallType, bubble.GetX(), bubble.GetY()), (wish.BubbleType, wish.BubbleX, wish.BubbleY));
    }

    static bool IsForWalls(int thing) => (PutItemType)PackedHome.Decor.GetPutItemConfig(thing)!.type == PutItemType.WallFurniture;

    static int[] Offered(string kind) =>
        [.. Game.SendQuery(new TabItemsByTabGetDataQuery(PutItemSubTabTemplateByte.Instance!.Tem(kind)!.id))
            .Select(static row => row.baseTabSystemItemInfo.id)];
}
