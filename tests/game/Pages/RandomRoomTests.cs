using Casolet.App;
using Casolet.Core;
using Casolet.Engine;
using Casolet.Game.Tests.Content;
using Xunit;

namespace Casolet.Game.Tests.Pages;

/// <summary>Tests the developer page that furnishes rooms randomly.</summary>
public sealed class RandomRoomTests : IClassFixture<PackedHome>
{
    [Fact]
    public void Rooms_that_are_made_here_can_be_kept_and_fetched_again_by_a_bare_name()
    {
        using var page = new OpenPage(PageNumber.P008RoomRandom);
        var tools = Engine.Pages.GetAll<RandomRoomUIController>().Single();
        tools.randomRoomCount!.Value = "2";
        Tap(tools.randomBtn!);
        OpenPage.Wait(3);
        Assert.Equal([true, true, false, false, false, false],
            GameConst.DecorModelFileName.Select(static key => PackedHome.Saves.GetRoomData(key).HasUnlock));
        Assert.True(Things("Room1") > 5 && Things("Room2") > 5 && Things("Room3") == 0);
        Tap(tools.saveDataToLocal!);
        var file = Assert.Single(Directory.GetFiles(Application.PersistentDataPath, "*--*.txt", SearchOption.AllDirectories));
        var made = Things("Room1");

        Tap(tools.randomBtn!);
        OpenPage.Wait(3);
        var (other, elsewhere) = (PackedHome.Saves.GetRoomData("Room1"), Path.Combine(Path.GetDirectoryName(file)!, "..", "other.txt"));
        File.Copy(file, elsewhere);
        tools.downSaveKey!.Value = "../other";
        Tap(tools.downLocalSave!);
        Assert.Same(other, PackedHome.Saves.GetRoomData("Room1"));
        tools.downSaveKey.Value = Path.GetFileNameWithoutExtension(file);
        Tap(tools.downLocalSave!);
        Assert.Equal(made, Things("Room1"));
    }

    static int Things(string room) => PackedHome.Saves.GetItemList(room, WallType.Floor)!.Count;

    static void Tap(StageObject button)
    {
        OpenPage.Tap(button);
        OpenPage.Wait(.5);
    }
}
