using Casolet.Content.Things;
using Casolet.Content.Town;
using Casolet.Solids;
using SkiaSharp;

namespace Casolet.Art;

/// <summary>Draws the pictures of the town: the map, and each home facing to the left and to the right.</summary>
public static class TownRenderer
{
    const int Version = 1, RaysPerPixel = 16;
    const string TurnedSuffix = "R";

    public const string Map = "map";

    /// <summary>The name of the picture for a plot without a home.</summary>
    public const string EmptyPlotPicture = "for sale";

    /// <summary>
    /// Returns the name of a home's picture. The picture includes the shadow on the grass, and its origin is the center of the plot.
    /// </summary>
    /// <param name="number">The number of the home, starting with 1.</param>
    public static string GetHomeName(int number, bool turned) => $"{number:D3}{(turned ? TurnedSuffix : "")}";

    public static SKBitmap GetMap(PictureStore store) =>
        store.Get($"TownMap-{SceneRenderer.TownDigest}", static () =>
            new Dictionary<string, Picture> { [Map] = new(DrawMap(RaysPerPixel), default) })[Map].Bitmap;

    public static IReadOnlyDictionary<string, Picture> GetHomes(PictureStore store) => HomeModels.AsParallel()
        .SelectMany(home => store.Get(DigestOf(home.House), () => RenderHome(home.Name, home.House, RaysPerPixel), $"home {home.Name}")
            .Select(side => (Name: home.Name + side.Key, side.Value)))
        .ToDictionary(static home => home.Name, static home => home.Value);

    public static SKBitmap DrawMap(int rays) => Bitmaps.Draw(TownPlan.Wide, TownPlan.High, canvas => TownPlan.Draw(canvas, rays));

    public static IReadOnlyDictionary<string, Picture> DrawHomes(int rays) => HomeModels.AsParallel()
        .SelectMany(home => RenderHome(home.Name, home.House, rays).Select(side => (Name: home.Name + side.Key, side.Value)))
        .ToDictionary(static home => home.Name, static home => home.Value);

    static IEnumerable<(string Name, Model3D House)> HomeModels =>
        TownPlan.Homes.Select(static (home, i) => (GetHomeName(i + 1, turned: false), home.House)).Append((EmptyPlotPicture, TownScenery.Empty()));

    static Dictionary<string, Picture> RenderHome(string name, Model3D house, int rays) => name == EmptyPlotPicture
        ? new() { [""] = TownPlan.Take(house, turned: false, rays) }
        : new() { [""] = TownPlan.Take(house, turned: false, rays), [TurnedSuffix] = TownPlan.Take(house, turned: true, rays) };

    static string DigestOf(Model3D house)
    {
        var hasher = new ModelHasher();
        return hasher.Add(Renderer.Version, Version, RaysPerPixel).Add(house.Solids).Digest();
    }

    /// <summary>Draws the whole town, to check it by eye.</summary>
    public static SKBitmap Draw(SKBitmap map, IReadOnlyDictionary<string, Picture> homes)
    {
        var town = map.Copy();
        using var canvas = new SKCanvas(town);
        foreach (var (i, plot) in TownPlan.Plots.Index().OrderBy(static plot => plot.Item.Y))
        {
            canvas.Save();
            canvas.Translate(plot.X, plot.Y);
            homes[GetHomeName(i + 1, plot.FacesRight)].Draw(canvas);
            canvas.Restore();
        }
        return town;
    }
}
