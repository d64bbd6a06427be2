using Casolet.Content.Things;
using SkiaSharp;

namespace Casolet.Build;

// The game has a namespace of that name.
using Catalogue = Content.Things.Catalogue;

/// <summary>Icons of the catalogue's tabs, made of the things in them.</summary>
static class TabIcons
{
    public const string Version = "2 ";

    const int Side = 120;

    // Tabs that hold several sub-tabs borrow the picture of one.
    static readonly (string Tab, SubTab Of)[] upper =
    [
        ("Seats", SubTab.Chair), ("Tables", SubTab.Table), ("Beds", SubTab.Bed), ("Storage", SubTab.Shelf), ("Rooms", SubTab.Kitchen), ("Lamps", SubTab.Lamp), ("Plants", SubTab.Plant),
        ("Play", SubTab.Toy), ("OnWalls", SubTab.Picture), ("Carpets", SubTab.Carpet), ("Pets", SubTab.PetObj), ("Pet", SubTab.PetObj),
    ];

    /// <summary>The sub-tab that lists everything of a tab.</summary>
    public const string All = "S000";

    static readonly SubTab[] ofAll = [SubTab.Lamp, SubTab.Plant, SubTab.Chair, SubTab.Table];

    static readonly (string Tab, bool IsFloor)[] papers = [("Papers", false), ("Wall_L", false), ("Wall_R", false), ("Floor", true)];

    public static IEnumerable<(string Tab, Thing Thing)> Things() =>
        upper.Select(static tab => (tab.Tab, First(tab.Of))).Concat(Enum.GetValues<SubTab>().Select(static tab => (tab.ToString(), First(tab))));

    public static IEnumerable<(string Tab, Paper Paper)> Papers() =>
        papers.Select(static tab => (tab.Tab, Catalogue.Papers.First(paper => paper.IsFloor == tab.IsFloor)));

    public static IEnumerable<AtlasSprite> Draw(string tab, SKBitmap thing)
    {
        yield return new($"Icon_House_{tab}", Draw(thing, isChosen: false));
        yield return new($"Icon_House_{tab}_s", Draw(thing, isChosen: true));
    }

    /// <summary>A bit of everything, two by two.</summary>
    public static SKBitmap DrawAll(Func<Thing, SKBitmap> iconOf)
    {
        var icons = ofAll.Select(tab => iconOf(First(tab))).ToList();
        var (wide, high) = (icons[0].Width, icons[0].Height);
        var all = new SKBitmap(wide * 2, high * 2);
        using var canvas = new SKCanvas(all);
        foreach (var (i, icon) in icons.Index())
            canvas.DrawBitmap(icon, i % 2 * wide, i / 2 * high, SKSamplingOptions.Default);
        return all;
    }

    static Thing First(SubTab tab) => Catalogue.Things.First(thing => thing.SubTab == tab);

    static SKBitmap Draw(SKBitmap thing, bool isChosen)
    {
        var icon = new SKBitmap(Side, Side);
        using var canvas = new SKCanvas(icon);
        var size = isChosen ? Side - 10 : Side - 22;
        var scale = (float)size / Math.Max(thing.Width, thing.Height);
        var at = SKRect.Create((Side - thing.Width * scale) / 2, (Side - thing.Height * scale) / 2, thing.Width * scale, thing.Height * scale);
        using var image = SKImage.FromBitmap(thing);
        var smooth = new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear);
        if (isChosen)
        {
            using var rim = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(SKColors.White, SKBlendMode.SrcIn), ImageFilter = SKImageFilter.CreateDilate(4, 4) };
            canvas.DrawImage(image, at, smooth, rim);
        }
        using var paint = new SKPaint { Color = SKColors.White.WithAlpha(isChosen ? (byte)255 : (byte)225) };
        canvas.DrawImage(image, at, smooth, paint);
        return icon;
    }
}
