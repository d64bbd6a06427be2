using System.Numerics;
using Casolet.App;
using Casolet.Rooms;
using Xunit;

namespace Casolet.Game.Tests.App;

public sealed class IsoWorldTests
{
    [Fact]
    public void Steps_along_the_floors_axes_are_cells()
    {
        var world = new IsoWorldData();
        Assert.Equal((.1075f, .05375f, .5f), (world.cellWidth, world.cellHeight, world.tan));
        var origin = new Vector2(2, 3);
        var point = origin + 3 * new Vector2(world.cellHalfWidth, world.cellHalfHeight) + 5 * new Vector2(-world.cellHalfWidth, world.cellHalfHeight);
        Assert.Equal(3, new IsoCoordinate(origin, world.ground.xAxis).Measure(point), 3);
        Assert.Equal(5, new IsoCoordinate(origin, world.ground.yAxis).Measure(point), 3);
    }

    [Theory]
    [InlineData("IsoAssets/Sofa_Pink_2x1x1.asset", "IsoAssets/Sofa_Pink.asset")]
    [InlineData("IsoAssets/Sofa_2x1.asset", "IsoAssets/Sofa_2x1.asset")]
    [InlineData("A_B_10x2x3", "A_B.asset")]
    public void Data_of_things_are_found_without_their_size(string asked, string loaded) => Assert.Equal(loaded, ResourceUtil.WithoutSize(asked));
}
