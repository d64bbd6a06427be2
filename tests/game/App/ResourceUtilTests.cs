using Casolet.Core;

namespace Casolet.Game.Tests.App;

public sealed class ResourceUtilTests
{
    [Theory]
    [InlineData("IsoAssets/Sofa_Pink_2x1x1.asset", "IsoAssets/Sofa_Pink")]
    [InlineData("IsoAssets/Sofa_2x1.asset", "IsoAssets/Sofa_2x1.asset")]
    [InlineData("A_B_10x2x3", "A_B")]
    public void Item_size_is_removed_from_asset_paths(string asked, string loaded) => Assert.Equal(loaded, ResourceUtil.RemoveSizeFromPath(asked));
}
