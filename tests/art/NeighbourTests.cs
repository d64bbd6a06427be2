/*
 * Checks the neighbours in Neighbour.All as a group: there must be enough of them, no two alike,
 * and the items in their homes must fit. The placement rules are those of
 * RoomPlanTests.AssertItemsFit, so homes and catalogue rooms obey the same ones.
 */
using Casolet.Content.Households;

namespace Casolet.Art.Tests;

public class NeighbourTests
{
    /// <summary>Players see a hundred neighbours on their first start and would notice duplicates.</summary>
    [Fact]
    public void No_two_neighbours_have_the_same_looks_or_the_same_home()
    {
        Assert.True(Neighbour.All.Count >= 100);
        // Only skin, face and hairdo count, with their dyes. Neighbours who differ just in other
        // clothes are duplicates.
        AssertUnique(static one =>
        {
            var head = one.Clothes.Where(static worn => worn.Piece.Kind is "Face" or "Hairdo");
            return $"{one.Skin} {string.Join(' ', head.Select(static worn => $"{worn.Piece.Key} {worn.Dye}"))}";
        });
        AssertUnique(static one => RoomRenderer.DigestOf(one.Rooms[0]));

        // Groups are turned into joined names, so that a failure shows who looks alike.
        static void AssertUnique(Func<Neighbour, string> looks) => Assert.Empty(Neighbour.All.GroupBy(looks)
            .Where(static same => same.Count() > 1).Select(static same => string.Join(" and ", same.Select(static one => one.Name))));
    }

    [Fact]
    public void Items_in_neighbours_homes_are_inside_the_room_and_do_not_overlap()
    {
        foreach (var (one, room) in from one in Neighbour.All from room in one.Rooms select (one, room))
            RoomPlanTests.AssertItemsFit(room, $"{room.Name} of {one.Name}");
    }
}
