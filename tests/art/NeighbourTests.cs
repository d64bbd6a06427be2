using Casolet.Content.Households;
using Xunit;

namespace Casolet.Art.Tests;

public class NeighbourTests
{
    /// <summary>Players see a hundred neighbours on their first start and would notice duplicates.</summary>
    [Fact]
    public void Nobody_has_anothers_looks_nor_anothers_home()
    {
        Assert.True(Neighbour.All.Count >= 100);
        AssertUnique(static one =>
        {
            var head = one.Clothes.Where(static worn => worn.Piece.Kind is "Face" or "Hairdo");
            return $"{one.Skin} {string.Join(' ', head.Select(static worn => $"{worn.Piece.Key} {worn.Dye}"))}";
        });
        AssertUnique(static one => RoomPicture.DigestOf(one.Rooms[0]));

        static void AssertUnique(Func<Neighbour, string> looks) => Assert.Empty(Neighbour.All.GroupBy(looks)
            .Where(static same => same.Count() > 1).Select(static same => string.Join(" and ", same.Select(static one => one.Name))));
    }

    [Fact]
    public void Things_of_their_own_stand_in_their_homes_as_others_do()
    {
        foreach (var (one, room) in from one in Neighbour.All from room in one.Rooms select (one, room))
            RoomPlanTests.AssertStandsWell(room, $"{room.Name} of {one.Name}");
    }
}
