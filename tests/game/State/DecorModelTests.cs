using Casolet.Engine;
using Casolet.Library.Tests;
using Casolet.Rooms;
using Casolet.State;
using Xunit;

namespace Casolet.Game.Tests.State;

public sealed class DecorModelTests : IDisposable
{
    readonly TestFolder folder = new();
    readonly DecorModel rooms = new();

    public DecorModelTests() => Architecture.Current.Register(rooms);

    public void Dispose()
    {
        Architecture.Reset();
        folder.Dispose();
    }

    [Fact]
    public void What_stands_on_a_table_moves_and_turns_with_it()
    {
        rooms.AddItem("Room1", WallType.Floor, Item("table", 100, 100, Degree.Ninety, Item("123_100_100", 100, 100, Degree.Zero)));
        rooms.AlterItemMove("Room1", WallType.Floor, Item("table", 102, 99, Degree.Zero), "1_102_99");
        var table = Assert.Single(rooms.GetItemList("Room1", WallType.Floor)!);
        var child = Assert.Single(table.Children!);
        Assert.Equal(("1_102_99", "123_102_99", Degree.TwoSeventy), (table.Uid, child.Uid, child.Degree));
    }

    [Fact]
    public void Old_rooms_get_the_new_cell_numbers_once()
    {
        var room = rooms.GetRoomData("Room2");
        room.SaveVersions = 0;
        room.FloorBinaryObject!.ItemData = [Item("a", 10, 100, 0, Item("b", 3, 4, 0))];
        room.CarpetBinaryObject!.ItemData = [Item("c", 10, 100, 0), Item("d", 10, 20, 0)];
        room.WallLeftBinaryObject!.ItemData = [Item("e", 5, 6, 0, Item("f", 1, 2, 0))];
        rooms.SaveRoom([room]);
        rooms.SaveRoom([room]);
        var items = room.FloorBinaryObject.ItemData.Concat(room.CarpetBinaryObject.ItemData).Concat(room.WallLeftBinaryObject.ItemData);
        Assert.Equal(["a 98 100", "b 91 92", "c 10 100", "d 98 108", "e 5 6", "f 89 90"],
            items.SelectMany(static item => item.Children!.Prepend(item)).Select(static item => $"{item.Uid} {item.IndexX} {item.IndexY}"));
    }

    [Fact]
    public void A_child_is_found_in_the_second_of_two_equal_parents()
    {
        rooms.AddItem("Room1", WallType.Floor, Item("same", 1, 1, 0));
        rooms.AddItem("Room1", WallType.Floor, Item("same", 1, 1, 0, Item("child", 1, 1, 0)));
        Assert.Equal("child", rooms.DeleteItemInParent("Room1", WallType.Floor, "same", "child")!.Uid);
        Assert.Null(rooms.DeleteItemInParent("Room1", WallType.Floor, "same", "child"));
    }

    static PutItemBinaryObject Item(string uid, int x, int y, Degree degree, params List<PutItemBinaryObject> children) =>
        new(uid, x, y, degree, default) { ConfigKey = uid.StartsWith("123") ? 123 : 1, Children = children };
}
