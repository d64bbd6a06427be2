using Casolet.Core;
using Casolet.Rooms;

namespace Casolet.Art.Tests;

public class IsoObjectAssetTests
{
    [Fact]
    public void Item_asset_has_the_right_cells_for_every_rotation()
    {
        var thing = FurnitureAssetTests.Box().Sit(6, 3, 4.9).AddLight(6, 3, 4.9);
        var text = new FurnitureAsset(RenderedFurniture.Render(thing, "", rays: 1)).WriteAsset(_ => "none", _ => "none");
        var asset = (IsoObjectAsset)DataAsset.Parse("IsoAssets/Box.asset", text);

        Assert.Equal((6, 12), (asset.GetLength(Degree.Zero), asset.GetLength(Degree.Ninety)));
        // The lamp has 2 lights: one for the lamp itself and one for its surroundings.
        Assert.Equal((1, 2, 1), (asset.maxInteractCount, asset.zeroDegree.lightModels.Count, asset.twoSeventyDegree.boneweavePoints.Count));
        Assert.Equal([false, true, false, true], ReadEachRotation(asset, d => d.flipX));
        // For each rotation of the furniture, the first and last cell on which items can be placed.
        Assert.Equal(["10,6 11,17", "6,6 17,7", "6,6 7,17", "6,10 17,11"], ReadEachRotation(asset, d =>
        {
            var free = d.topCells.Where(c => c.value == CellValue.AllowPlace).Select(c => c.index).ToList();
            return $"{free[0]} {free[^1]}";
        }));
        Assert.All(asset.frontColliderPoints, p => Assert.InRange(p.Length(), .1f, .8f));
        var data = asset.zeroDegree;
        Assert.Equal(0, (data.localBack + data.localBottom).Length(), 3);
    }

    static T[] ReadEachRotation<T>(IsoObjectAsset asset, Func<DegreeData, T> read) =>
        [read(asset.zeroDegree), read(asset.ninetyDegree), read(asset.oneEightyDegree), read(asset.twoSeventyDegree)];
}
