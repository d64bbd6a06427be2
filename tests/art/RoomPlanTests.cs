/*
 * Checks that room plans are read correctly and that their items have valid places. Each catalogue
 * room is a test case of its own, and AssertItemsFit, which NeighbourTests also calls, holds the
 * placement rules. It treats standing items, items on walls and items on a host differently, and
 * leaves the last kind to Carries.
 */
namespace Casolet.Art.Tests;

// Without this alias, Catalogue would refer to the namespace Casolet.Catalogue.
using Catalogue = Content.Things.Catalogue;
using House = Content.Things.House;
using Place = Content.Things.Place;
using Placed = Content.Things.Placed;
using RoomPlan = Content.Things.RoomPlan;

public class RoomPlanTests
{
    /// <summary>
    /// The cases hold names instead of rooms, so that test results show which room failed. The
    /// tests look the room up with Single, which throws if two rooms share a name.
    /// </summary>
    public static TheoryData<string> Rooms => [.. Catalogue.Rooms.Select(static room => room.Name)];

    [Theory]
    [MemberData(nameof(Rooms))]
    public void Items_are_inside_the_room_and_do_not_overlap(string name) =>
        AssertItemsFit(Catalogue.Rooms.Single(room => room.Name == name), name);

    [Theory]
    [MemberData(nameof(Rooms))]
    public void No_furniture_blocks_the_way_from_the_steps_into_the_room(string name) =>
        Assert.DoesNotContain(Catalogue.Rooms.Single(room => room.Name == name).Furniture, static thing => thing.BlocksEntrance);

    internal static void AssertItemsFit(RoomPlan room, string name)
    {
        // Items on a host are left out here, because Carries checks them against the host's
        // surface. The ends are exclusive, so an item may end at exactly 88.
        foreach (var thing in room.Furniture.Where(static thing => thing.Host == null))
            Assert.True(thing is { X: >= 0, Y: >= 0, EndX: <= 88, EndY: <= 88 }, $"{name}: {thing.Model.Name} extends beyond the room");
        foreach (var thing in room.Furniture.Where(static thing => thing.Model.Place == Place.Wall))
            Assert.True(thing.Up + FurnitureAsset.SizeOf(thing.Model).Height <= House.WallCells, $"{name}: {thing.Model.Name} extends beyond the wall");
        var standing = room.Furniture.Where(static thing => thing.Model.Place != Place.Wall);
        // Items are compared only if they share both host and kind of place, so a vase is not
        // compared with the table that carries it. Touching is allowed: with X from 0 to 4 and
        // from 4 to 8, 4 < 4 is false.
        foreach (var group in standing.GroupBy(static thing => (thing.Host, thing.Model.Place)))
            foreach (var (one, other) in from one in @group from other in @group where one != other select (one, other))
                Assert.False(one.X < other.EndX && other.X < one.EndX && one.Y < other.EndY && other.Y < one.EndY,
                    $"{name}: {one.Model.Name} overlaps {other.Model.Name}");
        foreach (var thing in room.Furniture.Where(static thing => thing.Host != null))
            Assert.True(Carries(thing.Host!, thing), $"{name}: {thing.Model.Name} isn't on the free cells of {thing.Host!.Model.Name}");
    }

    [Fact]
    public void Copy_of_a_room_has_the_same_special_wishes()
    {
        var room = new RoomPlan("A/B.room", "walls MintBlossoms\nfloor HoneyBoards\nspecial Harp");
        Assert.Equal(["Harp"], room.With([]).Special.Select(static thing => thing.Name));
    }

    [Theory]
    [InlineData("walls MintBlossoms\nfloor HoneyBoards\nSofaa 1 2", "content/things/A/B.room(3): there is no furniture named Sofaa")]
    [InlineData("walls MintBlossoms\n\n  Tulips 1 2", "content/things/A/B.room(3): an indented item needs an item above it to stand on")]
    [InlineData("Clock 1 2", "content/things/A/B.room(1): Clock needs \"left\" or \"right\", the distance along the wall, and the height")]
    [InlineData("walls HoneyBoards", "content/things/A/B.room(1): HoneyBoards is a floor, not a wallpaper")]
    [InlineData("walls MintBlossoms\nfloor MintBlossoms", "content/things/A/B.room(2): MintBlossoms is a wallpaper, not a floor")]
    [InlineData("floor HoneyBoards", "content/things/A/B.room: the line \"walls\" or the line \"floor\" is missing")]
    public void Mistakes_in_a_room_plan_are_reported_with_file_and_line(string text, string message) =>
        Assert.Equal(message, Assert.Throws<InvalidDataException>(() => new RoomPlan("A/B.room", text)).Message);

    // Returns whether an item stands completely on one of its host's top surfaces, which are defined for the unrotated host.
    static bool Carries(Placed host, Placed thing)
    {
        // Positions are made relative to the host's corner, because its surfaces are too.
        var (x, y, endX, endY) = (thing.X - host.X, thing.Y - host.Y, thing.EndX - host.X, thing.EndY - host.Y);
        // Turns the item back into the unrotated host. With a host length of 10, an item at x 1 to
        // 3 and y 2 to 5 gets x 5 to 8 and y 1 to 3. The tuple reads all old values before it
        // assigns the new ones.
        if (host.Degree == 3)
            (x, y, endX, endY) = (host.Model.Length - endY, x, host.Model.Length - y, endX);
        // A single surface must hold the whole item; one that spans two neighbouring surfaces is
        // rejected.
        return host.Model.TopSurfaces.Any(top => x >= top.X && y >= top.Y && endX <= top.EndX && endY <= top.EndY);
    }
}
