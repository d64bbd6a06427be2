using System.Text;
using Casolet.Art;
using Casolet.Content.Town;
using Casolet.Solids;

namespace Casolet.Build;

/// <summary>The town's map, and the homes that stand on it.</summary>
sealed class Town(PictureStore pictures, Workshop workshop)
{
    const int PixelsPerUnit = 100;

    public IEnumerable<Func<IEnumerable<Product>>> Work =>
    [
        () => workshop.Keep("town", "map" + SceneStudio.TownDigest, "town", "Atlas/TownMap/MapTexture/TownMap",
            path => Atlas.Pack("town", path, [new("TownMap", TownStudio.GetMap(pictures), new(.5f), PixelsPerUnit)])),
        () => workshop.Keep("town", "homes" + SceneStudio.TownDigest, "town", "Atlas/TownMap/MapTexture/TownMapHomeAtlas",
            path => Atlas.Pack("town", path, TownStudio.GetHomes(pictures).Select(static home => new AtlasSprite(Sprite(home.Key, home.Value))))),
        static () => [new("blueprints", "Blueprints/TownMap/Plots.blueprint", Encoding.UTF8.GetBytes(DescribePlots()))],
    ];

    /// <summary>Homes have numbers; what the game shows where it knows none has a name of its own.</summary>
    static GameSprite Sprite(string name, Picture home) =>
        new(name == TownStudio.ForSale ? "Icon_TownMap_Bg002" : "Icon_TownMap_Home" + name, home.Bitmap, new(home.Origin.X, home.Origin.Y), PixelsPerUnit);

    /// <summary>Where homes stand, about the middle of the map. What lies lower stands in front.</summary>
    static string DescribePlots() => string.Join('\n', TownPlan.Plots.Select(static (plot, number) => FormattableString.Invariant(
        $"  {number} at={(plot.X - TownPlan.Wide / 2f) / PixelsPerUnit},{(TownPlan.High / 2f - plot.Y) / PixelsPerUnit},{-plot.Y / TownPlan.High}\n    + TownPlot looksRight={(plot.Turned ? "yes" : "no")}"))
        .Prepend("Plots"));
}
