using System.Numerics;
using Casolet.App;
using Casolet.Community;
using Casolet.Core;
using Casolet.Engine;
using Casolet.Friends;
using Casolet.Game.Tests.Content;
using Casolet.Ui;
using Xunit;

namespace Casolet.Game.Tests.Pages;

/// <summary>The town under the finger.</summary>
public sealed class TownPageTests : IClassFixture<PackedHome>
{
    static Architecture Game => Architecture.Current;

    [Fact]
    public void A_home_is_dragged_with_the_town_and_opened_by_a_tap()
    {
        var town = Game.GetModel<TownMapModel>();
        town.AddNpcSaveData([new() { npcId = 16, npcType = TownMapSystem.HasOrder, location = 0, roomId = 3, taskId = 1 }]);
        using var page = new OpenPage(PageNumber.P005TownMap);
        var room = Engine.Pages.GetAll<TownMapRoom>().Single();
        // Once the neighbour's head has come.
        OpenPage.Until(() => room.guideFinger!.IsActive);
        var home = Camera.Main!.WorldToScreen(room.Object.Position + new Vector3(0, .5f, 0));
        var before = OpenPage.CameraPosition;
        // The finger stays on the home all the way.
        OpenPage.Drag(home, new(0, 300));
        OpenPage.Wait(1);
        Assert.InRange(before.Y - OpenPage.CameraPosition.Y, 2, 4);
        Assert.False(Game.GetSystem<PopupSystem>().HasPopup<BasePopup>());

        Tap();
        Assert.True(Game.GetSystem<PopupSystem>().HasPopup<MatchTaskTaskInfoController>());
        Assert.Equal("1", Game.GetSystem<MatchTaskSystem>().GetTaskKey());
        Assert.False(room.guideFinger!.IsActive);
        Game.SendCommand(new PopupStackClearCommand());

        // What is done isn't asked for again.
        town.CompletedTask(1);
        Tap();
        Assert.False(Game.GetSystem<PopupSystem>().HasPopup<MatchTaskTaskInfoController>());

        void Tap()
        {
            OpenPage.Tap(Camera.Main!.WorldToScreen(room.Object.Position + new Vector3(0, .5f, 0)));
            OpenPage.Wait(1);
        }
    }
}
