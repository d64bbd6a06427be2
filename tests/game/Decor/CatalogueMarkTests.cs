using Casolet.Config;
using Casolet.Core;
using Casolet.Decor;
using Casolet.Game.Tests.Content;
using Casolet.Tabs;

namespace Casolet.Game.Tests.Decor;

public sealed class CatalogueMarkTests(GameFixture home) : IClassFixture<GameFixture>
{
    [Fact]
    public void Item_stays_marked_until_its_last_copy_is_removed_from_the_room()
    {
        home.BuildRooms();
        var stool = PutItemTemplateByte.Instance!.Lis("")
            .First(static row => row is { belongTab: "Chair", sole: false } && !GameFixture.Decor.HasCreat(row.useKey));
        var marks = new List<bool>();
        using var listening = Architecture.Current.RegisterEvent<ChangeSelectIcon>(changed => marks.Add(changed.selected));
        Architecture.Current.SendCommand(new CreatePutItemCommand(stool));
        Architecture.Current.SendCommand(new CreatePutItemCommand(stool));
        foreach (var item in GameFixture.Decor.GetSelectRoomAllItem().Where(item => item.GetConfigKey() == stool.useKey).ToArray())
            Architecture.Current.SendCommand(new DeletePutItemCommand(item.Item));
        Assert.Equal([true, true, true, false], marks);
    }

    [Fact]
    public void No_item_is_selected_when_a_page_opens()
    {
        home.BuildRooms();
        var item = GameFixture.Decor.GetSelectRoomAllItem()[0];
        Architecture.Current.SendCommand(new SetNowSelectItemCommand(item));
        Assert.Equal(item.GetConfigKey(), GameFixture.Decor.SelectItemId);
        home.BuildRooms();
        Assert.Equal(0, GameFixture.Decor.SelectItemId);
    }

    [Fact]
    public void Wallpaper_used_in_another_room_can_be_chosen_for_this_room()
    {
        home.BuildRooms();
        var (here, there) = (GameFixture.Decor.GetNowSelectRoom().Model, GameFixture.Decor.GetRoom("Room2").Model);
        var papers = PutItemTemplateByte.Instance!.Lis("")
            .Where(row => row.belongTab == "Wall_L" && row.useKey != here.Record.GetWallpaperOrFlooringId(WallType.LeftWall)).ToArray();
        there.SetWallpaperOrFlooring(WallType.LeftWall, papers[0].dataAssetPath, papers[0].useKey);
        Architecture.Current.SendCommand(new ClickDecorsUICommand(papers[0].useKey));
        Assert.Equal(papers[0].useKey, here.Record.GetWallpaperOrFlooringId(WallType.LeftWall));
        Architecture.Current.SendCommand(new ClickDecorsUICommand(papers[1].useKey));
        Assert.Equal(papers[1].useKey, here.Record.GetWallpaperOrFlooringId(WallType.LeftWall));
        Assert.Equal(papers[0].useKey, there.Record.GetWallpaperOrFlooringId(WallType.LeftWall));
    }
}
