using Casolet.Core;
using Xunit;

namespace Casolet.Game.Tests.App;

public sealed class ResourceUtilTests
{
    [Theory]
    [InlineData("IsoAssets/Sofa_Pink_2x1x1.asset", "IsoAssets/Sofa_Pink.asset")]
    [InlineData("IsoAssets/Sofa_2x1.asset", "IsoAssets/Sofa_2x1.asset")]
    [InlineData("A_B_10x2x3", "A_B.asset")]
    public void Data_of_things_are_found_without_their_size(string asked, string loaded) => Assert.Equal(loaded, ResourceUtil.WithoutSize(asked));
}
