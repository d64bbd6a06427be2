using Casolet.App;
using Casolet.Config;
using Casolet.Decor;
using Casolet.Engine;
using Casolet.Game.Tests.Content;
using Casolet.Rooms;
using Xunit;

namespace Casolet.Game.Tests.Decor;

public sealed class NewThingTests(PackedHome home) : IClassFixture<PackedHome>
{
    const int First = OpenGround.First, End = First + OpenGround.Count;

    static readonly List<PutItemTemplate> things = PutItemTemplateByte.Instance!.Lis("");

    [Fact]
    public void A_small_thing_is_seen_even_where_nearly_all_that_is_free_lies_behind_a_shelf()
    {
        home.BuildRooms(P003Casolet.Description);
        var room = PackedHome.Decor.GetNowSelectRoom().Model;
        // Zoom out, so that the catalogue doesn't cover the room.
        Camera.Main!.Size = 40;
        var floor = room.FloorCellManager;
        foreach (var item in room.Items.ToArray())
            item.Remove(Cause.Undo);
        var tall = Create(things.First(static row => row.belongTab == "Shelf"));
        var small = Create(things.First(static row => row.belongTab == "Stool"));
        small.Remove(Cause.Undo);
        tall.Put(floor.TryPutDownItem(tall, floor.GetCell(new(First + 55, First + 30))));
        var (length, wide, behind) = (small.Place.Length, small.Place.Wide, First + 30 + tall.Place.Wide);
        floor.SetUsed(First, First, End, End, true);
        floor.SetUsed(First + 57, behind, length + 9, wide + 9, false);
        floor.SetUsed(First + 40, First + 40, length, wide, false);
        var place = Create(PackedHome.Decor.GetPutItemConfig(small.Record.ConfigKey)!).Place;
        Assert.Equal((First + 40, First + 40), (place.IndexX, place.IndexY));
    }

    [Fact]
    public void Undo_after_a_new_paper_moves_nothing()
    {
        home.BuildRooms(P003Casolet.Description);
        var paper = things.First(static row => row.belongTab == "Wall_L" && row.useKey != PackedHome.Decor.SelectLeftWallItemId);
        Architecture.Current.SendCommand(new CreatePutItemCommand(things.First(static row => row is { belongTab: "Chair", sole: false })));
        Assert.True(PackedHome.Decor.HasDecorUndoData());
        Architecture.Current.SendCommand(new ClickDecorsUICommand(paper.useKey));
        Assert.False(PackedHome.Decor.HasDecorUndoData());
    }

    static PutItem Create(PutItemTemplate row)
    {
        Architecture.Current.SendCommand(new CreatePutItemCommand(row));
        return PackedHome.Decor.GetNowSelectRoom().Model.Items[^1];
    }
}
