/*
 * Composes the town map in two stages on one canvas: flat ground first, then 3D models that stand
 * on it. Draw paints the lawn, pond and street, passes one Landscape to AddPlants and Furnish,
 * which fill it from fixed position tables, and draws it at the end. Take works apart from Draw
 * and renders a single home as a Picture with its own origin, so that it can be placed on a plot.
 * Models are placed in map pixels, while the outline of the pond is given in ground units around a
 * map point.
 */
using Casolet.Content.Things;
using Casolet.Content.Things.Outdoors;
using Casolet.Figures;
using SkiaSharp;
using ParkFurniture = Casolet.Content.Things.Forest.ParkFurniture;

namespace Casolet.Content.Town;

public sealed record Home(string Name, Model3D House);

/// <summary>
/// A place for a home. X and Y are its middle on the map, in pixels. The home faces the lower left, or the lower right if it is turned.
/// </summary>
public readonly record struct HomePlot(float X, float Y, bool FacesRight);

/// <summary>Draws the map of the town: a winding street with plots for homes, and trees, flowers and a pond between them.</summary>
public static class TownPlan
{
    public const int Wide = 1080, High = 2880;

    const float StreetWidth = 15;

    /// <summary>The models of the town's homes. Each of them can be placed on any plot.</summary>
    public static IReadOnlyList<Home> Homes { get; } =
    [
        new("Observatory", Town.Homes.Observatory()),
        new("Coral cottage", Town.Homes.Cottage(0xFFF3DE, 0xEE8A7C, 0x7CCBB5, 0xF7A3B4)),
        new("Tower", Town.Homes.Tower(0xFBE0D8, 0x9C8BD8)),
        new("Windmill", Town.Homes.Windmill()),
        new("Bakery", Town.Homes.Bakery()),
        new("Mint house", Town.Homes.TownHouse(0xC4E6D8, 0x5FB5A4, 0xF6C455, 0xFFF8EC, 0xF7A3B4)),
        new("Glass house", Town.Homes.GlassHouse()),
        new("Tree house", Town.Homes.TreeHouse()),
        new("Mushroom", Town.Homes.Mushroom()),
        new("Book house", Town.Homes.BookHouse()),
        new("Rose house", Town.Homes.TownHouse(0xFBE7BE, 0xE98593, 0x7E9BD8, 0xFFF8EC, 0xF7C866)),
        new("Blue cottage", Town.Homes.Cottage(0xD9E6F7, 0x6F9FD8, 0xF2917F, 0xF7C866)),
        new("Lighthouse", Town.Homes.Lighthouse()),
        new("Teapot", Town.Homes.Teapot()),
        new("Big top", Town.Homes.BigTop()),
        new("Snow house", Town.Homes.SnowHouse()),
        new("Pumpkin", Town.Homes.Pumpkin()),
        new("Camera", Town.Homes.Camera()),
    ];

    /// <summary>The plots for homes on the town map. Saved games refer to plots by their index, so keep this order.</summary>
    public static IReadOnlyList<HomePlot> Plots { get; } =
    [
        new(436, 946, false), new(576, 512, true), new(906, 1180, false), new(482, 1494, true), new(890, 2120, false), new(482, 2434, true),
        new(822, 386, true), new(300, 644, true), new(926, 776, false), new(672, 1064, false), new(150, 1240, true), new(726, 1378, true),
        new(246, 1608, true), new(420, 1886, false), new(656, 2004, false), new(150, 2180, true), new(726, 2318, true), new(246, 2548, true),
    ];

    /// <summary>
    /// The corners of the street. The first and last lie outside the map, so the street runs off
    /// its top and bottom edges instead of ending in view. Each leg goes two across for one down,
    /// such as 940 and 470 between the second and third corner. Plots were placed to match: the one
    /// at (576, 512) is about 105 above the street, which passes x 576 at y 617. Moving a corner
    /// means checking the plots beside it.
    /// </summary>
    static readonly (float X, float Y)[] bends =
        [(-460, -335), (1010, 400), (70, 870), (1010, 1340), (70, 1810), (1010, 2280), (70, 2750), (1300, 3365)];

    /// <summary>Draws the town without its homes, which the game draws on top. On plots without a home, bricks and a sign are visible.</summary>
    public static void Draw(SKCanvas canvas, int rays)
    {
        var ground = new Ground(canvas);
        ground.DrawLawn(new(0, 0, Wide, High));
        // The ducks and lily pads in Furnish use fixed positions around this same point, so move
        // them together with the pond.
        using (var pond = Shore(ground, 870, 1640))
            ground.DrawPond(pond);
        using (var way = ground.CreateRoundedPath(16, bends))
            ground.DrawStreet(way, StreetWidth);
        // Models are collected here and painted by land.Draw, after the ground is complete. Add
        // new models before that call, or they miss the picture.
        var land = new Landscape(canvas, rays);
        foreach (var plot in Plots)
            land.AddModel(TownScenery.Empty(), plot.X, plot.Y);
        AddPlants(land);
        Furnish(land);
        land.Draw();
    }

    /// <summary>Renders a home and its shadow into one picture. The picture's origin is the center of the home's base.</summary>
    public static Picture Take(Model3D house, bool turned, int rays)
    {
        var (home, shadow) = Landscape.Take(house, turned, rays);
        // The shadow bitmap has half the resolution of the home, hence the factor 2. The larger
        // extent wins on each side: with origins at x 100 for the home and 60 for the shadow, left
        // becomes 120. Rounding up to whole numbers puts the shared origin on a pixel boundary
        // without cutting anything off.
        int left = (int)MathF.Ceiling(MathF.Max(home.Origin.X, shadow.Origin.X * 2)),
            above = (int)MathF.Ceiling(MathF.Max(home.Origin.Y, shadow.Origin.Y * 2));
        // The same comparison for the space beyond the origin: bitmap size minus origin, doubled
        // for the shadow.
        float right = MathF.Max(home.Bitmap.Width - home.Origin.X, (shadow.Bitmap.Width - shadow.Origin.X) * 2),
            below = MathF.Max(home.Bitmap.Height - home.Origin.Y, (shadow.Bitmap.Height - shadow.Origin.Y) * 2);
        var picture = new SKBitmap(left + (int)MathF.Ceiling(right), above + (int)MathF.Ceiling(below));
        using var canvas = new SKCanvas(picture);
        // From here on, (0, 0) is the center of the home's base, where both pictures have their
        // origin.
        canvas.Translate(left, above);
        using var faint = Landscape.CreateShadowPaint();
        // The shadow goes first, so that the home covers the part of it that lies behind the
        // walls.
        shadow.DrawAsShadow(canvas, faint);
        home.Draw(canvas);
        return new Picture(picture, new(left, above)).Trimmed();
    }

    /// <summary>
    /// Builds the outline of the pond around a map position. The caller disposes of the path.
    /// </summary>
    static SKPath Shore(Ground ground, float x, float y)
    {
        // The offsets below are added after the conversion to ground coordinates, so they are
        // ground units, not pixels. They span 47 by 42 units. With the middle at (100, 200), the
        // first point is (78, 194).
        var middle = ground.Under(x, y);
        return Curves.Closed(
        [
            .. new[]
            {
                (-22f, -6f), (-12f, -18f), (4f, -16f), (16f, -20f), (25f, -8f), (20f, 6f), (22f, 18f), (8f, 22f), (-6f, 15f), (-18f, 12f),
            }.Select(p => (middle.X + p.Item1, middle.Y + p.Item2)),
        ]);
    }

    static void AddPlants(Landscape land)
    {
        (float X, float Y, float Size, uint Leaf, uint? Fruit)[] trees =
        [
            (262, 70, 17, 0x7FC086, null), (470, 236, 15, 0xF9BFCB, null), (46, 236, 17, 0x93CF86, 0xF2798B),
            (40, 560, 17, 0x86C98F, null), (130, 700, 14, 0xF9BFCB, null),
            (1044, 620, 15, 0xF9BFCB, null), (1052, 960, 17, 0x86C98F, null), (640, 766, 14, 0xF9BFCB, null),
            (700, 120, 15, 0x93CF86, null), (1010, 190, 17, 0xF9BFCB, null), (1064, 260, 15, 0x7FC086, null),
            (330, 1190, 15, 0x93CF86, 0xF2798B), (470, 1240, 14, 0x7FC086, null), (36, 1460, 17, 0x86C98F, null),
            (640, 1690, 15, 0xF9BFCB, null), (1040, 1500, 17, 0x93CF86, 0xF6A552),
            (1046, 1900, 17, 0x86C98F, null), (60, 1960, 16, 0x93CF86, 0xF2798B), (330, 2110, 14, 0xF9BFCB, null),
            (470, 2190, 15, 0x93CF86, 0xF6A552), (36, 2420, 17, 0x86C98F, null),
            (1040, 2440, 15, 0xF9BFCB, null), (620, 2640, 15, 0x93CF86, 0xF2798B), (1050, 2720, 17, 0x7FC086, null),
            (800, 2800, 14, 0xF9BFCB, null), (470, 2850, 16, 0x86C98F, null),
        ];
        // The index serves as the seed that rotates the treetop and its fruit. Inserting a tree in
        // the middle of the table therefore changes the look of the trees after it, so append new
        // ones at the end.
        foreach (var (i, tree) in trees.Index())
            land.AddModel(TownScenery.Tree(tree.Size, i, tree.Leaf, tree.Fruit), tree.X, tree.Y);
        // The f suffixes in the first entry make this an array of float tuples, and the whole
        // numbers in the other entries are converted to match.
        foreach (var (x, y, size) in new[]
        {
            (110f, 300f, 13f), (60, 1080, 13), (1040, 1030, 12), (840, 1530, 12), (1050, 1580, 13),
            (880, 150, 12), (60, 2010, 13), (1056, 2290, 12), (980, 2480, 13), (940, 2850, 12),
        })
            land.AddModel(TownScenery.Fir(size, 0x6FB592), x, y);
        // White is listed twice, so every other clump of daisies is white.
        uint[] petals = [0xFFFFFF, 0xF9BCC8, 0xFFFFFF, 0xD2C2F4];
        (float X, float Y)[] daisies =
        [
            (300, 250), (420, 330), (590, 250), (700, 800), (780, 880), (210, 1400), (60, 1360),
            (560, 1300), (700, 1560), (900, 1500), (560, 1740), (700, 1790), (90, 1690), (860, 1820),
            (240, 2020), (560, 2250), (880, 2370), (90, 2320), (700, 2560), (540, 2760), (890, 2620), (330, 2820), (1000, 2620),
        ];
        foreach (var (i, (x, y)) in daisies.Index())
            land.AddModel(GardenObjects.Daisies(petals[i % 4], i), x, y);
        // Null stands for a bush without blossoms, which applies to two of each six.
        uint?[] blossoms = [0xF5A9B6, null, 0xFFF6E8, 0xB9A6E6, 0xF7D27A, null];
        // Size, leaf color and blossoms all depend on the index and repeat after six bushes; only
        // the seed keeps changing. Bush 7 gets size 6.6 + 1 = 7.6, the second leaf color and no
        // blossoms.
        foreach (var (i, (x, y)) in new[]
        {
            (206f, 790f), (228, 794), (566, 1010), (800, 1130), (362, 1690), (380, 1682),
            (300, 2060), (1000, 2330), (120, 2690), (142, 2684), (620, 330), (560, 2060),
        }.Index())
            land.AddModel(GardenObjects.Bush(6.6f + i % 3, i, i % 2 == 0 ? 0x84C482u : 0x74B97Cu, blossoms[i % 6]), x, y);
    }

    static void Furnish(Landscape land)
    {
        land.AddModel(ParkFurniture.Fountain(), 170, 420);
        land.AddModel(ParkFurniture.Bench(), 96, 520);
        land.AddModel(TownScenery.IceCart(), 670, 2790, turned: true);
        land.AddModel(ParkFurniture.VegetableBed(), 640, 2560, turned: true);
        land.AddModel(TownScenery.Bandstand(), 880, 2560);
        land.AddModel(ParkFurniture.Bench(), 760, 2640);
        foreach (var (x, y) in new[]
        {
            (560f, 150f), (830, 284), (1040, 470), (36, 930), (500, 1130), (1052, 1350),
            (225, 1806), (36, 1880), (1040, 2350), (36, 2820), (482, 2632),
        })
            land.AddModel(ParkFurniture.Lantern(Surfaces.Lit(0xFFE9AE, .5f)), x, y);
        // These positions must stay within the outline from Shore, which is centered on (870,
        // 1640). The first duck is 20 pixels left of and above that point, and larger than the
        // other two.
        foreach (var (x, y, size, color) in new[] { (850f, 1620f, 10f, 0xFFFDF6u), (890, 1650, 6, 0xFBDD7Eu), (916, 1632, 6, 0xFBDD7Eu) })
            land.AddModel(TownScenery.Duck(size, color), x, y);
        // The last value decides whether the pad carries a flower. Like the ducks, the pads depend
        // on the position of the pond.
        foreach (var (x, y, blooms) in new[] { (790f, 1650f, true), (820, 1676, false), (960, 1640, true), (900, 1590, false) })
            land.AddModel(TownScenery.LilyPad(6, blooms), x, y);
    }
}
