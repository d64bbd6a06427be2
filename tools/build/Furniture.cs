using System.Collections.Concurrent;
using System.Text;
using Casolet.Art;
using Casolet.Content.Things;
using Casolet.Core;
using Casolet.Tables;
using SkiaSharp;

namespace Casolet.Build;

// Without this alias, Catalogue would refer to the namespace Casolet.Catalogue.
using Catalogue = Content.Things.Catalogue;

/// <summary>Creates all files for furniture, wallpapers and floorings: textures, data and icons. Also writes their table rows.</summary>
sealed class Furniture(PictureStore pictures, BuildCache cache)
{
    const string Bundle = "furniture";

    // The game's code refers to some wallpapers and floorings by these names. The keys are the numbers of the wallpapers and floorings.
    static readonly Dictionary<int, string> walls = new() { [18] = "Ins", [2] = "Esports_001" };
    static readonly Dictionary<int, string> floors = new() { [17] = "PurpleBedRoom" };
    const int ContestFloorNumber = 1;

    // A tutorial points at these items in the catalog, so they must be visible without scrolling.
    static readonly int[] tutorialItems = [103036, 103573];

    // The sprite behind each item's icon in the catalog.
    const string CellBackground = "Atlas/Common/Common.dyn, Img_Decor_Cell";

    // Icons that were loaded together with the other pictures of an item. Cached, so that these files aren't read twice.
    readonly ConcurrentDictionary<Thing, SKBitmap> icons = [];

    public IEnumerable<Func<IEnumerable<Product>>> Work =>
    [
        MakeHouse, MakePaperIcons, .. Catalogue.Papers.ToSteps(Make), .. Catalogue.Things.ToSteps(Make),
        .. Catalogue.Things.GroupBy(static thing => thing.Style).ToSteps(style => MakeIcons(style.Key, [.. style])),
    ];

    /// <summary>Returns the table rows of all furniture, wallpapers and floorings, in the text format of the files in content/tables.</summary>
    public static string Rows()
    {
        var text = new StringBuilder("key, useKey, type, belongTab, creatSoundName, dataAssetPath, canPutNpc, canPutItem, animationType, canSet, ")
            .Append("getType, order, RewardOrder, imagePath, imageName, bgImagePath, bgImageName\n");
        foreach (var (order, thing) in Catalogue.Things.OrderBy(static thing => !tutorialItems.Contains(thing.Key)).Index())
            text.Append($"{thing.Key}, {thing.Key}, {TypeOf(thing)}, {thing.SubTab}, {PutDownSound.Of(thing)}, IsoAssets/{thing.Name}.asset, ")
                .Append($"{FormatYesNo(thing.Seats.Count > 0)}, {FormatYesNo(thing.Tops.Count > 0)}, {(int)TapAnimationOf(thing)}, {FormatYesNo(thing.Small)}, ")
                .Append($"{FormatWayToObtain(thing)}, {order + 1}, {(thing.Won == Way.Friend ? thing.Key : 0)}, ")
                .Append($"Atlas/Decor/{thing.Style}.dyn, Icon_{thing.Name}, {CellBackground}\n");
        foreach (var (order, paper) in Catalogue.Papers.Index())
        {
            (int Key, int Type, string Tab)[] rows = paper.IsFloor
                ? [(paper.FloorKey, 1, "Floor")]
                : [(paper.LeftWallKey, 2, "Wall_L"), (paper.RightWallKey, 2, "Wall_R")];
            foreach (var (key, type, tab) in rows)
                text.Append($"{key}, {key}, {type}, {tab}, SFX_P005HomeDecor_Put_02, {PathOf(paper)}, no, no, 0, no, ")
                    .Append($"3, {order + 1}, 0, Atlas/Decor/Papers.dyn, Icon_{paper.Name}, {CellBackground}\n");
        }
        return text.ToString();
    }

    /// <summary>Returns the source folder and the name of the item or wallpaper in a table row, for error messages.</summary>
    public static string SourceOf(TableRow row)
    {
        var name = row["imageName"]["Icon_".Length..];
        return $"content/things/{Catalogue.Things.FirstOrDefault(thing => thing.Name == name)?.Style ?? "Papers"}, {name}";
    }

    public static string PathOf(Paper paper) => "Atlas/Casolet/BasicImage/Img_House_" + (paper.IsFloor
        ? $"Floor_{floors.GetValueOrDefault(paper.Number, paper.Name)}_11x11"
        : $"Wall_{walls.GetValueOrDefault(paper.Number, paper.Name)}_11x11");

    IEnumerable<Product> Make(Thing thing)
    {
        // The item's data is cached like its texture, because it contains the item's outline, which takes long to compute.
        var lamps = thing.Lamps.Select(static lamp => $"{ThingAsset.LampVersion} {lamp}");
        var recipe = $"{ThingAsset.Version} {RenderedThing.DigestOf(thing)} {thing.Name} {thing.TopHeight} {thing.Sound} {thing.Small} "
            + $"{string.Join(' ', thing.Tops)} {string.Join(' ', thing.Seats)} {string.Join(' ', lamps)}";
        if (thing.AtNight != null)
            recipe += $" {WindowWeather.Version}";
        ThingAsset? game = null;
        Product[]? atlas = null;
        ThingAsset Game() => game ??= new(GetRendered(thing));
        var path = $"Atlas/Things/{thing.Name}";
        Product[] Sheet() => atlas ??= Atlas.Pack(Bundle, path, Game().Sprites.Select(static sprite => new AtlasSprite(sprite)));
        yield return new(Bundle, path + ".webp", cache.Get("thing", $"{Atlas.Version} picture {recipe}", () => Sheet()[0].Bytes));
        yield return new(Bundle, path + ".dyn", cache.Get("thing", "sprites " + recipe, () => Sheet()[1].Bytes));
        yield return new(Bundle, $"IsoAssets/{thing.Name}.asset",
            cache.Get("thing", "data " + recipe, () => Game().WriteAsset(name => $"{path}.dyn#{name}")));
    }

    IEnumerable<Product> Make(Paper paper)
    {
        var files = cache.GetAtlas("paper", PaperRenderer.DigestOf(paper), "papers", PathOf(paper), () => paper.IsFloor
            ? [CreateSprite("Floor", PaperRenderer.GetFloor(paper, pictures))]
            : [CreateSprite("RightWall", PaperRenderer.GetWall(paper, left: false, pictures)),
                CreateSprite("LeftWall", PaperRenderer.GetWall(paper, left: true, pictures))]);
        // This flooring needs a second file, because contests load it from a path with 11X11 instead of 11x11.
        return paper is { IsFloor: true, Number: ContestFloorNumber }
            ? [.. files, new("papers", "Atlas/Casolet/BasicImage/Img_House_Floor_Esports_11X11.dyn", files[1].Bytes)]
            : files;
    }

    static AtlasSprite CreateSprite(string name, SKBitmap picture) => new(name, picture, new(.5f), RenderedThing.PixelsPerUnit);

    IEnumerable<Product> MakeIcons(string style, List<Thing> things)
    {
        var recipe = string.Join(' ', things.Select(static thing => thing.Name + RenderedThing.DigestOf(thing)));
        return cache.GetAtlas("icons", recipe, "icons", $"Atlas/Decor/{style}",
            () => things.Select(thing => new AtlasSprite($"Icon_{thing.Name}", icons.GetValueOrDefault(thing) ?? GetRendered(thing).Icon)));
    }

    RenderedThing GetRendered(Thing thing)
    {
        var rendered = RenderedThing.Get(thing, pictures);
        icons[thing] = rendered.Icon;
        return rendered;
    }

    IEnumerable<Product> MakePaperIcons()
    {
        var recipe = PaperIcon.Version + string.Join(' ', Catalogue.Papers.Select(static paper => paper.Name + PaperRenderer.DigestOf(paper)));
        return cache.GetAtlas("icons", recipe, "icons", "Atlas/Decor/Papers",
            () => Catalogue.Papers.Select(paper => new AtlasSprite($"Icon_{paper.Name}", PaperIcon.Draw(paper, pictures))));
    }

    /// <summary>
    /// Creates the textures of wall and floor borders, locked rooms, the garden and the weather. They are separate, so that the game only
    /// loads those that are visible.
    /// </summary>
    IEnumerable<Product> MakeHouse()
    {
        var recipe = GardenRenderer.Digest + FutureRoomRenderer.Digest;
        var sprites = new Lazy<List<GameSprite>>(() => [.. HouseSprites.GetRoomsAndGarden(pictures)]);
        var weather = new Lazy<List<GameSprite>>(() => [.. HouseSprites.GetWeatherSprites(pictures)]);
        IEnumerable<Product> Pack(string path, Predicate<string> holds) => PackFrom(sprites, recipe, path, holds);
        IEnumerable<Product> PackWeather(string path, string name) => PackFrom(weather, GardenRenderer.WeatherDigest, path, one => one == name);
        IEnumerable<Product> PackFrom(Lazy<List<GameSprite>> from, string recipe, string path, Predicate<string> holds) =>
            cache.GetAtlas("house", recipe, "house", path,
                () => from.Value.Where(sprite => holds(sprite.Name)).Select(static sprite => new AtlasSprite(sprite)));
        return
        [
            .. PackFrom(sprites, recipe + PaperRenderer.DigestOfFrameParts, "Atlas/Casolet/House", static name =>
                !GardenRenderer.Names.Contains(name) && name != FutureRoomRenderer.NextRoomPicture && !name.StartsWith(FutureRoomRenderer.PlotPrefix)),
            .. Pack("Atlas/Casolet/NextRoom", static name => name == FutureRoomRenderer.NextRoomPicture),
            .. Pack("Atlas/Casolet/Plots", static name => name.StartsWith(FutureRoomRenderer.PlotPrefix)),
            .. Pack("Atlas/Casolet/Surroundings", static name => name == GardenRenderer.LawnPicture),
            .. Pack("Atlas/Casolet/Garden", static name => name != GardenRenderer.LawnPicture && GardenRenderer.Names.Contains(name)),
            .. cache.GetAtlas("house", FutureRoomRenderer.Digest + FutureRoomRenderer.MovingBoxesPicture, "house", "Atlas/Casolet/MovingBoxes",
                () => [new AtlasSprite(HouseSprites.GetMovingBoxes(pictures))]),
            .. PackWeather("Atlas/Casolet/Rain", GardenRenderer.RainPicture),
            .. PackWeather("Atlas/Casolet/Snow", GardenRenderer.SnowPicture),
            .. PackWeather("Atlas/Casolet/Stars", GardenRenderer.StarsPicture),
        ];
    }

    // Returns the value of the column getType. It is empty for items in packs, because PackColumns fills it in.
    static string FormatWayToObtain(Thing thing) => thing.Won == Way.Pack ? "" : $"{(int)thing.Won}";

    /// <summary>Returns what happens when the player taps the item at home.</summary>
    public static AnimationType TapAnimationOf(Thing thing) => thing switch
    {
        { Lamps.Count: > 0 } => AnimationType.ChangeLightImageAndLight,
        { Sound: not "" } => AnimationType.Effect,
        _ => AnimationType.None,
    };

    // Returns the item's PutItemType: 3 for carpets, 4 for furniture on the floor, 5 for items on walls.
    static int TypeOf(Thing thing) => thing.Place switch { Place.Carpet => 3, Place.Wall => 5, _ => 4 };

    static string FormatYesNo(bool yes) => yes ? "yes" : "no";
}
