/*
 * Checks the town map through its real page: dragging against tapping, the position of the highest
 * portrait, and the loading of portraits while another view opens and closes. Each test first puts
 * NPC data into the shared TownMapModel and only then opens the page, whose TownMapRoom objects it
 * inspects. Input goes through PageDriver, which also runs the game until a condition holds.
 */
using System.Numerics;
using Casolet.App;
using Casolet.Community;
using Casolet.Core;
using Casolet.Friends;
using Casolet.Game.Tests.Community;
using Casolet.Game.Tests.Content;
using Casolet.Platform;
using Casolet.Ui;
using Casolet.Widgets;

namespace Casolet.Game.Tests.Pages;

public sealed class TownPageTests : IClassFixture<GameFixture>
{
    static Architecture Game => Architecture.Current;

    [Fact]
    public void Drag_on_a_home_moves_the_town_map_but_a_tap_opens_its_decorating_task()
    {
        var town = Game.GetModel<TownMapModel>();
        town.AddNpcSaveData([new() { npcId = 16, npcType = TownMapSystem.TaskNpcType, location = 0, roomId = 3, taskId = 1 }]);
        using var page = new PageDriver(PageNumber.P005TownMap);
        var room = Engine.Pages.GetAll<TownMapRoom>().Single();
        // Wait until the tutorial's hand points at the neighbour's home.
        PageDriver.Until(() => room.guideFinger!.IsActive);
        var home = Camera.Main!.WorldToScreen(room.Object.Position + new Vector3(0, .5f, 0));
        var before = PageDriver.CameraPosition;
        // The map follows the pointer, so the drag ends on the same home. This must not count as a tap.
        PageDriver.Drag(home, new(0, 300));
        PageDriver.Wait(1);
        // The camera's Y must fall by 2 to 4 units, for example from 5 to 2, which proves that the
        // drag moved the map.
        Assert.InRange(before.Y - PageDriver.CameraPosition.Y, 2, 4);
        Assert.False(Game.GetSystem<PopupSystem>().HasPopup<BasePopup>());

        Tap();
        Assert.True(Game.GetSystem<PopupSystem>().HasPopup<MatchTaskTaskInfoController>());
        // The key comes from the taskId of 1 in the save data above, so the popup belongs to this
        // home's task.
        Assert.Equal("1", Game.GetSystem<MatchTaskSystem>().GetTaskKey());
        Assert.False(room.guideFinger!.IsActive);
        Game.SendCommand(new PopupStackClearCommand());

        // A completed task can't be opened again.
        town.CompletedTask(1);
        Tap();
        Assert.False(Game.GetSystem<PopupSystem>().HasPopup<MatchTaskTaskInfoController>());

        // Works out the home's screen position anew for each tap, because the drag has moved the
        // camera and the position in home is out of date.
        void Tap()
        {
            // Simulate an unsteady hand, which moves a little during a tap.
            PageDriver.Drag(Camera.Main!.WorldToScreen(room.Object.Position + new Vector3(0, .5f, 0)), new(0, 15));
            PageDriver.Wait(1);
        }
    }

    [Fact]
    public void Portrait_above_the_tallest_home_is_fully_visible_at_the_top_of_the_town_map()
    {
        const int topmost = 6, witch = 24, tower = 3;
        var town = Game.GetModel<TownMapModel>();
        town.AddNpcSaveData(
            [new() { npcId = witch, npcType = TownMapSystem.TaskNpcType, location = topmost, roomId = tower, isTaskComplete = true }]);
        using (new PageDriver(PageNumber.P005TownMap))
        {
            // Only the home at the topmost location may lie above Y 10. Single fails if there is
            // no such home or more than one.
            var hat = Engine.Pages.GetAll<TownMapRoom>().Single(static room => room.Object.Position.Y > 10).taskNpcHead!;
            // The check below adds LocalBounds.Top without scaling it, so it finds the portrait's
            // real upper edge only once the world scale has reached 1.
            PageDriver.Until(() => hat.Object.WorldScale.X >= 1);
            Assert.InRange(Camera.Main!.WorldToScreen(hat.Object.Position + new Vector3(0, hat.LocalBounds.Top, 0)).Y, 0, GameScreen.Height);
        }
        town.ClearNonTaskNpcData();
    }

    [Fact]
    public void Portraits_on_the_town_map_still_load_after_the_phone_is_closed()
    {
        // The server is given a task that completes only at SetResult below, so the pictures are
        // still pending while the community view opens and closes.
        var (townBefore, picture) = (NetworkSettings.Instance.communityUrl, new TaskCompletionSource<byte[]>());
        using var server = new FakeCommunityServer { Picture = picture.Task };
        NetworkSettings.Instance.communityUrl = server.Address;
        try
        {
            // Use more pictures than the game loads at the same time.
            Game.GetModel<TownMapModel>().AddNonTaskNpcData([.. Enumerable.Range(1, 14).Select(static i =>
                new NpcSaveData { npcId = 100 + i, npcType = TownMapSystem.VisitableNpcType, location = i, roomId = i, headUrl = $"/media/{i}" })]);
            using var page = new PageDriver(PageNumber.P005TownMap);
            CommunityView.Open(2);
            PageDriver.Wait(1);
            Engine.Pages.GetAll<CommunityView>().Single().Close("");
            PageDriver.Until(static () => !Game.GetSystem<PopupSystem>().HasPopup<CommunityView>());
            picture.SetResult(new Texture(60, 60).EncodePng());
            var heads = Engine.Pages.GetAll<TownMapRoom>().Select(static room => room.headSp!.Get<ImageCacheController>()!)
                .Where(static head => head.State != ImageCacheState.None).ToArray();
            // TrueForAll also succeeds on an empty array, so the count must be checked first. It
            // matches the 14 NPCs added above.
            Assert.Equal(14, heads.Length);
            PageDriver.Until(() => Array.TrueForAll(heads, static head => head.State == ImageCacheState.Success));
        }
        finally
        {
            // The settings and the model outlive this test, so both are restored even if an
            // assertion fails. The page is already disposed here, as it belongs to the try block.
            NetworkSettings.Instance.communityUrl = townBefore;
            Game.GetModel<TownMapModel>().ClearNonTaskNpcData();
        }
    }
}
