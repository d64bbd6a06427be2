using Casolet.App;
using Casolet.Core;
using Casolet.Game.Tests.Content;

namespace Casolet.Game.Tests.Pages;

/// <summary>Tests the developer page that furnishes rooms randomly.</summary>
public sealed class RandomRoomTests : IClassFixture<GameFixture>
{
    [Fact]
    public void Random_rooms_can_be_saved_and_loaded_again_but_not_from_other_folders()
    {
        using var page = new PageDriver(PageNumber.P008RoomRandom);
        var tools = Engine.Pages.GetAll<RandomRoomUIController>().Single();
        tools.randomRoomCount!.Value = "2";
        Tap(tools.randomBtn!);
        PageDriver.Wait(3);
        Assert.Equal([true, true, false, false, false, false],
            GameConst.DecorModelFileName.Select(static key => GameFixture.Saves.GetRoomData(key).HasUnlock));
        Assert.True(CountItems("Room1") > 5 && CountItems("Room2") > 5 && CountItems("Room3") == 0);
        Tap(tools.saveDataToLocal!);
        var file = Assert.Single(Directory.GetFiles(Application.PersistentDataPath, "*--*.txt", SearchOption.AllDirectories));
        var made = CountItems("Room1");

        Tap(tools.randomBtn!);
        PageDriver.Wait(3);
        var (other, elsewhere) = (GameFixture.Saves.GetRoomData("Room1"), Path.Combine(Path.GetDirectoryName(file)!, "..", "other.txt"));
        File.Copy(file, elsewhere);
        tools.downSaveKey!.Value = "../other";
        Tap(tools.downLocalSave!);
        Assert.Same(other, GameFixture.Saves.GetRoomData("Room1"));
        tools.downSaveKey.Value = Path.GetFileNameWithoutExtension(file);
        Tap(tools.downLocalSave!);
        Assert.Equal(made, CountItems("Room1"));
    }

    [Fact]
    public void Random_rooms_can_be_replaced_and_left_while_they_are_being_furnished()
    {
        using (new PageDriver(PageNumber.P008RoomRandom))
        {
            var tools = Engine.Pages.GetAll<RandomRoomUIController>().Single();
            tools.randomRoomCount!.Value = "6";
            for (var frames = 10; frames < 60; frames += 10)
            {
                PageDriver.Tap(tools.randomBtn!);
                PageDriver.Until(static () => GameFixture.Decor.RoomCreatOver);
                for (var i = 0; i < frames; i++)
                    PageDriver.Frame();
            }
            Assert.Equal(6, Engine.Pages.GetAll<P008Random>().Single().roomRoot!.Children.Count);
        }
        PageDriver.Wait(1);
    }

    static int CountItems(string room) => GameFixture.Saves.GetItemList(room, WallType.Floor)!.Count;

    static void Tap(StageObject button)
    {
        PageDriver.Tap(button);
        PageDriver.Wait(.5);
    }
}
