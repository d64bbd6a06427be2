using Casolet.Catalogue;
using Casolet.Config;
using Casolet.Core;
using Casolet.Decor;
using Casolet.Engine;
using Casolet.Friends;
using Casolet.Game.Tests.Content;
using Casolet.State;
using Casolet.Ui;
using Xunit;

namespace Casolet.Game.Tests.Pages;

/// <summary>The player furnishes for a friend.</summary>
public sealed class FriendsRoomTests : IClassFixture<PackedHome>
{
    static Architecture Game => Architecture.Current;

    static MatchTaskSystem Task => Game.GetSystem<MatchTaskSystem>();

    [Theory]
    [InlineData("1")]
    [InlineData("2")]
    public void All_wishes_are_granted_and_the_players_own_rooms_stay_as_they_were(string task)
    {
        var (rooms, diamonds) = (PackedHome.SettleRooms(), Game.GetModel<GameModel>().Diamond.Value);
        Game.SendCommand(new SetMatchTaskDataCommand(true, task));
        Game.SendCommand(new MatchGameCharacterNameSetCommand(GameCharacterName.Npc_PetVolunteer));
        using (new OpenPage(PageNumber.P004MatchTask))
        {
            Game.SendCommand(new PopupBackKeyCommand());
            OpenPage.Wait(3);
            foreach (var wish in Task.GetTaskData()!.BubbleItemData)
            {
                Assert.False(Engine.Pages.GetAll<BubbleBtn>().Single(bubble => bubble.Uid == wish.GetUid()).ManualClick());
                Game.SendCommand(new ClickDecorsUICommand(Offered(wish.BelongTab)[0]));
                OpenPage.Wait(.5);
            }
            Assert.Equal(1, Task.GetTaskProgress().Progress);
            // Another choice takes the place of the last one.
            Game.SendCommand(new ClickDecorsUICommand(Offered(Task.GetTaskData()!.BubbleItemData[^1].BelongTab)[1]));
            OpenPage.Wait(.5);
            Assert.Equal(Task.GetTaskProgress().NeedCreatCount, Task.GetAllItem().Count);
            Game.SendCommand(new GetMatchTaskAwardCommand(isAdGet: false));
        }
        Assert.InRange(Game.GetModel<GameModel>().Diamond.Value, diamonds + 10, int.MaxValue);
        Assert.Equal(rooms, PackedHome.ReadRooms());
    }

    static int[] Offered(string kind) =>
        [.. Game.SendQuery(new TabItemsByTabGetDataQuery(PutItemSubTabTemplateByte.Instance!.Tem(kind)!.id)).Select(static row => row.baseTabSystemItemInfo.id)];
}
