using System.Collections.Concurrent;
using System.Text;
using Casolet.Art;
using Casolet.Content.Things;
using Casolet.Core;
using Casolet.Tables;
using SkiaSharp;

namespace Casolet.Build;

// Without this alias, Catalogue would refer to the game's namespace.
using Catalogue = Content.Things.Catalogue;

/// <summary>Creates everything about furniture, wallpapers and floorings: textures, data, icons and table rows.</summary>
sealed class Furniture(PictureStore pictures, Workshop workshop)
{
    const string Bundle = "furniture";

    // The game's code uses these names for some wallpapers and floorings.
    static readonly Dictionary<int, string> walls = new() { [18] = "Ins", [2] = "Esports_001" };
    static readonly Dictionary<int, string> floors = new() { [17] = "PurpleBedRoom" };
    const int FloorOfContests = 1;

    // A tutorial points at these items in the catalog, so they must be visible without scrolling.
    static readonly int[] shownFirst = [103036, 103573];

    // The background of each item in the catalog.
    const string Cell = "Atlas/Common/Common.dyn, Img_Decor_Cell";

    // The icon of each item. Stored while the item's other pictures are loaded, because loading them again for the icon would take long.
    readonly ConcurrentDictionary<Thing, SKBitmap> icons = [];

    public IEnumerable<Func<IEnumerable<Product>>> Work =>
    [
        MakeHouse, MakePaperIcons, .. Catalogue.Papers.Each(Make), .. Catalogue.Things.Each(Make),
        .. Catalogue.Things.GroupBy(static thing => thing.Style).Each(style => MakeIcons(style.Key, [.. style])),
    ];

    /// <summary>Returns the rows of the catalog's table, in the format of the texts in content/tables.</summary>
    public static string Rows()
    {
        var text = new StringBuilder("key, useKey, type, belongTab, creatSoundName, dataAssetPath, canPutNpc, canPutItem, animationType, canSet, ")
            .Append("getType, order, RewardOrder, imagePath, imageName, bgImagePath, bgImageName\n");
        foreach (var (order, thing) in Catalogue.Things.OrderBy(static thing => !shownFirst.Contains(thing.Key)).Index())
            text.Append($"{thing.Key}, {thing.Key}, {TypeOf(thing)}, {thing.SubTab}, {PutDownSound.Of(thing)}, IsoAssets/{thing.Name}.asset, ")
                .Append($"{YesNo(thing.Seats.Count > 0)}, {YesNo(thing.Tops.Count > 0)}, {(int)SwitchOf(thing)}, {YesNo(thing.Small)}, ")
                .Append($"{WayTo(thing)}, {order + 1}, {(thing.Won == Way.Friend ? thing.Key : 0)}, ")
                .Append($"Atlas/Decor/{thing.Style}.dyn, Icon_{thing.Name}, {Cell}\n");
        foreach (var (order, paper) in Catalogue.Papers.Index())
        {
            (int Key, int Type, string Tab)[] rows = paper.IsFloor
                ? [(paper.FloorKey, 1, "Floor")]
                : [(paper.LeftWallKey, 2, "Wall_L"), (paper.RightWallKey, 2, "Wall_R")];
            foreach (var (key, type, tab) in rows)
                text.Append($"{key}, {key}, {type}, {tab}, SFX_P005HomeDecor_Put_02, {PathOf(paper)}, no, no, 0, no, ")
                    .Append($"3, {order + 1}, 0, Atlas/Decor/Papers.dyn, Icon_{paper.Name}, {Cell}\n");
        }
        return text.ToString();
    }

    /// <summary>Returns where the item or wallpaper of a row is defined, for error messages.</summary>
    public static string PlaceOf(TableRow row)
    {
        var name = row["imageName"]["Icon_".Length..];
        return $"content/things/{Catalogue.Things.FirstOrDefault(thing => thing.Name == name)?.Style ?? "Papers"}, {name}";
    }

    public static string PathOf(Paper paper) => "Atlas/Casolet/BasicImage/Img_House_" + (paper.IsFloor
        ? $"Floor_{floors.GetValueOrDefault(paper.Number, paper.Name)}_11x11"
        : $"Wall_{walls.GetValueOrDefault(paper.Number, paper.Name)}_11x11");

    IEnumerable<Product> Make(Thing thing)
    {
        // The data contains the item's outline, which depends on all pixels. So it is cached like the texture.
        var lamps = thing.Lamps.Select(static lamp => $"{GameThing.LampVersion} {lamp}");
        var recipe = $"{GameThing.Version} {Rendered.DigestOf(thing)} {thing.Name} {thing.TopHeight} {thing.Sound} {thing.Small} "
            + $"{string.Join(' ', thing.Tops)} {string.Join(' ', thing.Seats)} {string.Join(' ', lamps)}";
        if (thing.AtNight != null)
            recipe += $" {WindowWeather.Version}";
        GameThing? game = null;
        Product[]? atlas = null;
        GameThing Game() => game ??= new(Read(thing));
        var path = $"Atlas/Things/{thing.Name}";
        Product[] Sheet() => atlas ??= Atlas.Pack(Bundle, path, Game().Sprites.Select(static sprite => new AtlasSprite(sprite)));
        yield return new(Bundle, path + ".webp", workshop.Get("thing", $"{Atlas.Version} picture {recipe}", () => Sheet()[0].Bytes));
        yield return new(Bundle, path + ".dyn", workshop.Get("thing", "sprites " + recipe, () => Sheet()[1].Bytes));
        yield return new(Bundle, $"IsoAssets/{thing.Name}.asset",
            workshop.Get("thing", "data " + recipe, () => Game().Describe(name => $"{path}.dyn#{name}")));
    }

    IEnumerable<Product> Make(Paper paper)
    {
        var files = workshop.Keep("paper", PaperStudio.DigestOf(paper), "papers", PathOf(paper), () => paper.IsFloor
            ? [Whole("Floor", PaperStudio.Floor(paper, pictures))]
            : [Whole("RightWall", PaperStudio.Wall(paper, left: false, pictures)), Whole("LeftWall", PaperStudio.Wall(paper, left: true, pictures))]);
        // Contests refer to this flooring by a name with a capital X.
        return paper is { IsFloor: true, Number: FloorOfContests }
            ? [.. files, new("papers", "Atlas/Casolet/BasicImage/Img_House_Floor_Esports_11X11.dyn", files[1].Bytes)]
            : files;
    }

    static AtlasSprite Whole(string name, SKBitmap picture) => new(name, picture, new(.5f), Rendered.PixelsPerUnit);

    IEnumerable<Product> MakeIcons(string style, List<Thing> things)
    {
        var recipe = string.Join(' ', things.Select(static thing => thing.Name + Rendered.DigestOf(thing)));
        return workshop.Keep("icons", recipe, "icons", $"Atlas/Decor/{style}",
            () => things.Select(thing => new AtlasSprite($"Icon_{thing.Name}", icons.GetValueOrDefault(thing) ?? Read(thing).Icon)));
    }

    Rendered Read(Thing thing)
    {
        var rendered = Rendered.Get(thing, pictures);
        icons[thing] = rendered.Icon;
        return rendered;
    }

    IEnumerable<Product> MakePaperIcons()
    {
        var recipe = PaperIcon.Version + string.Join(' ', Catalogue.Papers.Select(static paper => paper.Name + PaperStudio.DigestOf(paper)));
        return workshop.Keep("icons", recipe, "icons", "Atlas/Decor/Papers",
            () => Catalogue.Papers.Select(paper => new AtlasSprite($"Icon_{paper.Name}", PaperIcon.Draw(paper, pictures))));
    }

    /// <summary>
    /// Creates the textures for the frame of rooms, the next room, later rooms, and the garden. Each texture is only loaded where it is visible.
    /// </summary>
    IEnumerable<Product> MakeHouse()
    {
        var recipe = Surroundings.Digest + SiteStudio.Digest;
        var sprites = new Lazy<List<GameSprite>>(() => [.. GameHouse.Sprites(pictures)]);
        var weather = new Lazy<List<GameSprite>>(() => [.. GameHouse.Weather(pictures)]);
        IEnumerable<Product> Pack(string path, Predicate<string> holds) => PackFrom(sprites, recipe, path, holds);
        IEnumerable<Product> PackWeather(string path, string name) => PackFrom(weather, Surroundings.WeatherDigest, path, one => one == name);
        IEnumerable<Product> PackFrom(Lazy<List<GameSprite>> from, string recipe, string path, Predicate<string> holds) =>
            workshop.Keep("house", recipe, "house", path,
                () => from.Value.Where(sprite => holds(sprite.Name)).Select(static sprite => new AtlasSprite(sprite)));
        return
        [
            .. PackFrom(sprites, recipe + PaperStudio.DigestOfFrameParts, "Atlas/Casolet/House", static name =>
                !Surroundings.Names.Contains(name) && name != SiteStudio.Next && !name.StartsWith(SiteStudio.Later)),
            .. Pack("Atlas/Casolet/NextRoom", static name => name == SiteStudio.Next),
            .. Pack("Atlas/Casolet/Plots", static name => name.StartsWith(SiteStudio.Later)),
            .. Pack("Atlas/Casolet/Surroundings", static name => name == Surroundings.Lawn),
            .. Pack("Atlas/Casolet/Garden", static name => name != Surroundings.Lawn && Surroundings.Names.Contains(name)),
            .. workshop.Keep("house", SiteStudio.Digest + SiteStudio.Boxes, "house", "Atlas/Casolet/MovingBoxes",
                () => [new AtlasSprite(GameHouse.Boxes(pictures))]),
            .. PackWeather("Atlas/Casolet/Rain", Surroundings.InRain),
            .. PackWeather("Atlas/Casolet/Snow", Surroundings.InSnow),
            .. PackWeather("Atlas/Casolet/Stars", Surroundings.Stars),
        ];
    }

    // Empty for items in packs, because PackLookup fills this column.
    static string WayTo(Thing thing) => thing.Won == Way.Pack ? "" : $"{(int)thing.Won}";

    /// <summary>Returns what happens when the player taps the item at home.</summary>
    public static AnimationType SwitchOf(Thing thing) => thing switch
    {
        { Lamps.Count: > 0 } => AnimationType.ChangeLightImageAndLight,
        { Sound: not "" } => AnimationType.Effect,
        _ => AnimationType.None,
    };

    // The values of PutItemType: 3 carpet, 4 furniture, 5 wall furniture.
    static int TypeOf(Thing thing) => thing.Place switch { Place.Carpet => 3, Place.Wall => 5, _ => 4 };

    static string YesNo(bool yes) => yes ? "yes" : "no";
}
