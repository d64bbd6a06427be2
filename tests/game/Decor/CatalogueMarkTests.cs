using Casolet.Config;
using Casolet.Core;
using Casolet.Decor;
using Casolet.Engine;
using Casolet.Game.Tests.Content;
using Casolet.Tabs;
using Xunit;

namespace Casolet.Game.Tests.Decor;

public sealed class CatalogueMarkTests(PackedHome home) : IClassFixture<PackedHome>
{
    [Fact]
    public void A_thing_is_marked_until_the_last_one_like_it_is_gone()
    {
        home.BuildRooms();
        var stool = PutItemTemplateByte.Instance!.Lis("")
            .First(static row => row is { belongTab: "Chair", sole: false } && !PackedHome.Decor.HasCreat(row.useKey));
        var marks = new List<bool>();
        using var listening = Architecture.Current.RegisterEvent<ChangeSelectIcon>(changed => marks.Add(changed.selected));
        Architecture.Current.SendCommand(new CreatePutItemCommand(stool));
        Architecture.Current.SendCommand(new CreatePutItemCommand(stool));
        foreach (var item in PackedHome.Decor.GetSelectRoomAllItem().Where(item => item.GetConfigKey() == stool.useKey).ToArray())
            Architecture.Current.SendCommand(new DeletePutItemCommand(item.Item));
        Assert.Equal([true, true, true, false], marks);
    }

    [Fact]
    public void A_page_begins_with_nothing_framed_but_papers()
    {
        home.BuildRooms();
        var item = PackedHome.Decor.GetSelectRoomAllItem()[0];
        Architecture.Current.SendCommand(new SetNowSelectItemCommand(item));
        Assert.Equal(item.GetConfigKey(), PackedHome.Decor.SelectItemId);
        home.BuildRooms();
        Assert.Equal(0, PackedHome.Decor.SelectItemId);
    }

    [Fact]
    public void What_another_room_wears_can_be_chosen_here()
    {
        home.BuildRooms();
        var (here, there) = (PackedHome.Decor.GetNowSelectRoom().Model, PackedHome.Decor.GetRoom("Room2").Model);
        var papers = PutItemTemplateByte.Instance!.Lis("")
            .Where(row => row.belongTab == "Wall_L" && row.useKey != here.Record.PaperOn(WallType.LeftWall)).ToArray();
        there.SetPaper(WallType.LeftWall, papers[0].dataAssetPath, papers[0].useKey);
        Architecture.Current.SendCommand(new ClickDecorsUICommand(papers[0].useKey));
        Assert.Equal(papers[0].useKey, here.Record.PaperOn(WallType.LeftWall));
        Architecture.Current.SendCommand(new ClickDecorsUICommand(papers[1].useKey));
        Assert.Equal((papers[1].useKey, papers[0].useKey), (here.Record.PaperOn(WallType.LeftWall), there.Record.PaperOn(WallType.LeftWall)));
    }
}
