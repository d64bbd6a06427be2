using Casolet.App;
using Casolet.Config;
using Casolet.Decor;
using Casolet.Game.Tests.Content;
using Casolet.Rooms;

namespace Casolet.Game.Tests.Decor;

public sealed class NewItemTests(GameFixture home) : IClassFixture<GameFixture>
{
    const int First = FloorGridBase.First, End = First + FloorGridBase.Count;

    static readonly List<PutItemTemplate> things = PutItemTemplateByte.Instance!.Lis("");

    [Fact]
    public void New_item_is_placed_where_it_is_visible_even_if_most_free_cells_are_hidden()
    {
        var room = BuildEmptyRoom();
        // Zoom out, so that the catalogue doesn't cover the room.
        Camera.Main!.Size = 40;
        var floor = room.FloorCellManager;
        var tall = Create(things.First(static row => row.belongTab == "Shelf"));
        var stools = Enumerable.Range(0, 4).Select(static _ => Create(things.First(static row => row.belongTab == "Stool"))).ToArray();
        var small = stools[0];
        small.Remove(ItemChangeCause.Undo);
        tall.Put(floor.TryPutDownItem(tall, new Vector2Int(First + 55, First + 30)));
        var (length, wide, behind) = (small.Place.Length, small.Place.Wide, First + 30 + tall.Place.Wide);
        // The visible place is in front of three stools, which would be partly hidden.
        foreach (var (stool, x, y) in ((PutItem, int, int)[])[(stools[1], length, 0), (stools[2], 0, wide), (stools[3], length, wide)])
        {
            stool.Lift();
            stool.Put(floor.TryPutDownItem(stool, new Vector2Int(First + 8 + x, First + 8 + y)));
        }
        floor.SetUsed(First, First, End, End, true);
        floor.SetUsed(First + 62, behind, length + 4, wide + 4, false);
        floor.SetUsed(First + 8, First + 8, length, wide, false);
        var place = Create(GameFixture.Decor.GetPutItemConfig(small.Record.ConfigKey)!).Place;
        Assert.Equal((First + 8, First + 8), (place.IndexX, place.IndexY));
    }

    [Fact]
    public void New_shelves_hide_little_of_other_items()
    {
        var room = BuildEmptyRoom();
        Camera.Main!.Size = 40;
        for (var i = 0; i < 3; i++)
        {
            Create(GameFixture.Decor.GetPutItemConfig(103030)!);
            Assert.All(room.Items, other => Assert.InRange(room.GetHidingCost(other, other.Place), 0, .1f));
        }
    }

    [Fact]
    public void New_item_is_rotated_if_it_only_fits_that_way()
    {
        var room = BuildEmptyRoom();
        var row = things.First(static row => row.belongTab == "Bed");
        var bed = Create(row);
        var (length, wide) = (bed.Place.Length, bed.Place.Wide);
        Assert.NotEqual(length, wide);
        bed.Remove(ItemChangeCause.Undo);
        room.FloorCellManager.SetUsed(First, First, End, End, true);
        room.FloorCellManager.SetUsed(First + 20, First + 20, wide, length, false);
        Assert.Equal((wide, length), (Create(row).Place.Length, room.Items[^1].Place.Wide));
    }

    [Fact]
    public void Last_item_can_still_be_undone_after_choosing_a_wallpaper()
    {
        home.BuildRooms(P003Casolet.Description);
        var paper = things.First(static row => row.belongTab == "Wall_L" && row.useKey != GameFixture.Decor.SelectLeftWallItemId);
        var chair = Create(things.First(static row => row is { belongTab: "Chair", sole: false }));
        Architecture.Current.SendCommand(new ClickDecorsUICommand(paper.useKey));
        Architecture.Current.SendCommand(new UndoDecorOpDataCommand());
        Assert.False(chair.IsPlaced);
        Assert.Equal(paper.useKey, GameFixture.Decor.SelectLeftWallItemId);
    }

    [Fact]
    public void Friends_never_seem_to_stand_on_a_table()
    {
        var room = BuildEmptyRoom();
        var table = Create(things.First(static row => row.belongTab == "Table"));
        var canvas = new StageObject("canvas").Add<Canvas>();
        canvas.WorldCamera = Camera.Main;
        for (var offset = 0; offset < 40; offset += 8)
        {
            table.Lift();
            table.Put(room.FloorCellManager.TryPutDownItem(table, new Vector2Int(First + offset, First + offset)));
            var friend = new StageObject("friend", canvas.Object).Add<FreeFloorAnchor>();
            friend.FollowCamera();
            Assert.False(table.Covers(new(friend.Object.Position.X, friend.Object.Position.Y)));
        }
        canvas.Object.DestroyNow();
    }

    FurnishedRoom BuildEmptyRoom()
    {
        home.BuildRooms(P003Casolet.Description);
        var room = GameFixture.Decor.GetNowSelectRoom().Model;
        foreach (var item in room.Items.ToArray())
            item.Remove(ItemChangeCause.Undo);
        return room;
    }

    static PutItem Create(PutItemTemplate row)
    {
        Architecture.Current.SendCommand(new CreatePutItemCommand(row));
        return GameFixture.Decor.GetNowSelectRoom().Model.Items[^1];
    }
}
