using Casolet.Core;
using Casolet.Engine;
using Casolet.Library.Tests;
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
    public void Old_rooms_get_the_new_cell_numbers_once()
    {
        var room = rooms.GetRoomData("Room2");
        room.SaveVersions = 0;
        room.FloorBinaryObject!.ItemData = [Item("a", 10, 100, Item("b", 3, 4))];
        room.CarpetBinaryObject!.ItemData = [Item("c", 10, 100), Item("d", 10, 20)];
        room.WallLeftBinaryObject!.ItemData = [Item("e", 5, 6, Item("f", 1, 2))];
        rooms.SaveRoom([room]);
        rooms.SaveRoom([room]);
        var items = room.FloorBinaryObject.ItemData.Concat(room.CarpetBinaryObject.ItemData).Concat(room.WallLeftBinaryObject.ItemData);
        Assert.Equal(["a 98 100", "b 91 92", "c 10 100", "d 98 108", "e 5 6", "f 89 90"],
            items.SelectMany(static item => item.Children!.Prepend(item)).Select(static item => $"{item.Uid} {item.IndexX} {item.IndexY}"));
    }

    static PutItemBinaryObject Item(string uid, int x, int y, params List<PutItemBinaryObject> children) => new(uid, x, y, Degree.Zero, default) { Children = children };
}
