using System.Globalization;
using System.Text;
using Casolet.Art;
using Casolet.Content.Town;
using Casolet.Solids;

namespace Casolet.Build;

/// <summary>Creates the map of the town, with its homes and building plots.</summary>
sealed class Town(PictureStore pictures, BuildCache cache)
{
    const int PixelsPerUnit = 100, Version = 2;

    public IEnumerable<Func<IEnumerable<BuiltFile>>> Work =>
    [
        () => cache.GetAtlas("town", "map" + SceneRenderer.TownDigest, "town", "Atlas/TownMap/MapTexture/TownMap",
            () => [new("TownMap", TownRenderer.GetMap(pictures), new(.5f), PixelsPerUnit)]),
        () => cache.GetAtlas("town", "homes" + SceneRenderer.TownDigest, "town", "Atlas/TownMap/MapTexture/TownMapHomeAtlas",
            () => TownRenderer.GetHomes(pictures).Select(static home => new AtlasSprite(Sprite(home.Key, home.Value)))),
        () => [new("blueprints", "Blueprints/TownMap/Plots.blueprint",
            cache.Get("town", $"plots{Version}{SceneRenderer.TownDigest}", CreateHomePlotsTemplate))],
    ];

    /// <summary>Creates the sprite of a home, with the name by which the game looks it up.</summary>
    static GameSprite Sprite(string name, Picture home) =>
        new(name == TownRenderer.EmptyPlotPicture ? "Icon_TownMap_Bg002" : "Icon_TownMap_Home" + name, home, PixelsPerUnit);

    /// <summary>Returns the content of the file that lists all building plots of the town.</summary>
    string CreateHomePlotsTemplate()
    {
        var homes = TownRenderer.GetHomes(pictures);
        var text = new StringBuilder($"Plots\n  + RoofHeights left=[{Roofs(turned: false)}] right=[{Roofs(turned: true)}]\n");
        foreach (var (number, plot) in TownPlan.Plots.Index())
        {
            var (x, y) = ((plot.X - TownPlan.Wide / 2f) / PixelsPerUnit, (TownPlan.High / 2f - plot.Y) / PixelsPerUnit);
            text.Append(CultureInfo.InvariantCulture, $"""
                  {number} at={x},{y},{-plot.Y / TownPlan.High}
                    + TownPlot facesRight={(plot.FacesRight ? "yes" : "no")}

                """);
        }
        return text.ToString();

        string Roofs(bool turned) => string.Join(' ', TownPlan.Homes.Select((_, i) =>
            FormattableString.Invariant($"{RoofHeightOf(homes[TownRenderer.GetHomeName(i + 1, turned)])}")));
    }

    /// <summary>Returns the height of the home's roof above the ground, in world units.</summary>
    static float RoofHeightOf(Picture home)
    {
        const int aside = 20, solid = 200;
        var (middle, ground) = ((int)home.Origin.X, home.Origin.Y);
        for (var y = 0; y < ground; y++)
            for (var x = middle - aside; x <= middle + aside; x++)
                if (home.Bitmap.GetPixel(x, y).Alpha > solid)
                    return (ground - y) / PixelsPerUnit;
        return 0;
    }
}
