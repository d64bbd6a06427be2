using System.Text;
using Casolet.Art;
using Casolet.Content.Things;
using Casolet.Core;
using Casolet.Tables;
using SkiaSharp;

namespace Casolet.Build;

// Without this alias, Catalogue would refer to the namespace Casolet.Catalogue.
using Catalogue = Content.Things.Catalogue;

/// <summary>Creates the images and data files of furniture, wallpapers and floorings.</summary>
sealed class Furniture(PictureStore pictures, BuildCache cache)
{
    const string Bundle = "furniture";

    // Wallpapers and floorings that the game's code refers to by name. The keys are their numbers.
    static readonly Dictionary<int, string> walls = new() { [18] = "Ins", [2] = "Esports_001" };
    static readonly Dictionary<int, string> floors = new() { [17] = "PurpleBedRoom" };
    const int ContestFlooringNumber = 1;

    // A tutorial points at these items in the catalogue, so they must be visible without scrolling.
    static readonly int[] tutorialItems = [103036, 103573];

    // Scale at which the images of furniture and rooms are stored. It is enough to show a whole room in the largest window. Images at full size would
    // be sharper when the player zooms in, but need four times the memory.
    const float RoomScale = .5f;

    // The sprite behind each item's icon in the catalogue.
    const string CellBackground = "Atlas/Common/Common.dyn, Img_Decor_Cell";

    public IEnumerable<Func<IEnumerable<BuiltFile>>> Work =>
    [
        MakeHouseTextures,
        static () => LightPatterns.Styles.Select(static style => new BuiltFile(Bundle, PathOf(style), LightPatterns.Draw(style))),
        .. Catalogue.Papers.ToSteps(Make), .. Catalogue.Furniture.ToSteps(Make),
    ];

    /// <summary>Returns the table rows of all furniture, wallpapers and floorings, in the text format of the files in content/tables.</summary>
    public static string Rows()
    {
        var text = new StringBuilder("key, useKey, type, belongTab, creatSoundName, dataAssetPath, canPutNpc, canPutItem, animationType, canSet, ")
            .Append("getType, order, RewardOrder, imagePath, imageName, bgImagePath, bgImageName\n");
        // First list the items for tutorials, then gifts and bought items, so that they are visible without scrolling.
        var ordered = Catalogue.Furniture.OrderBy(static thing => !tutorialItems.Contains(thing.Key))
            .ThenBy(static thing => thing.WayToObtain is WayToObtain.Owned or WayToObtain.Video);
        foreach (var (order, thing) in ordered.Index())
            text.Append($"{thing.Key}, {thing.Key}, {TypeOf(thing)}, {thing.SubTab}, {PutDownSound.Of(thing)}, IsoAssets/{thing.Name}.asset, ")
                .Append($"{FormatYesNo(thing.Seats.Count > 0)}, {FormatYesNo(thing.TopSurfaces.Count > 0)}, ")
                .Append($"{(int)TapAnimationOf(thing)}, {FormatYesNo(thing.Small)}, ")
                .Append($"{FormatWayToObtain(thing)}, {order + 1}, {(thing.WayToObtain == WayToObtain.Friend ? thing.Key : 0)}, ")
                .Append($"Atlas/Decor/{thing.Name}.dyn, Icon_{thing.Name}, {CellBackground}\n");
        foreach (var (order, paper) in Catalogue.Papers.Index())
        {
            (int Key, int Type, string Tab)[] rows = paper.IsFloorCovering
                ? [(paper.FloorKey, 1, "Floor")]
                : [(paper.LeftWallpaperKey, 2, "Wall_L"), (paper.RightWallpaperKey, 2, "Wall_R")];
            foreach (var (key, type, tab) in rows)
                text.Append($"{key}, {key}, {type}, {tab}, SFX_P005HomeDecor_Put_02, {PathOf(paper)}, no, no, 0, no, ")
                    .Append($"3, {order + 1}, 0, Atlas/Decor/Papers/{paper.Name}.dyn, Icon_{paper.Name}, {CellBackground}\n");
        }
        return text.ToString();
    }

    /// <summary>Returns the source folder and the name of the item or wallpaper in a table row, for error messages.</summary>
    public static string GetSourceFolderAndName(TableRow row)
    {
        var name = row["imageName"]["Icon_".Length..];
        return $"content/things/{Catalogue.Furniture.FirstOrDefault(thing => thing.Name == name)?.Style ?? "Papers"}, {name}";
    }

    public static string PathOf(Paper paper) => "Atlas/Casolet/BasicImage/Img_House_" + (paper.IsFloorCovering
        ? $"Floor_{floors.GetValueOrDefault(paper.Number, paper.Name)}_11x11"
        : $"Wall_{walls.GetValueOrDefault(paper.Number, paper.Name)}_11x11");

    static string PathOf(LightStyle pattern) => $"Atlas/Things/Light_{pattern}.png";

    IEnumerable<BuiltFile> Make(Model3D thing)
    {
        CheckLamps(thing);
        // The item's data is cached like its texture, because it contains the item's outline, which takes long to compute.
        var lamps = thing.Lamps.Select(static lamp => $"{FurnitureAsset.LampLightCacheVersion} {lamp}");
        var recipe = $"{FurnitureAsset.Version} {RoomScale} {RenderedFurniture.DigestOf(thing)} {thing.Name} {thing.Length} {thing.Depth} "
            + $"{thing.TopHeight} {thing.Sound} {thing.Small} {string.Join(' ', thing.TopSurfaces)} {string.Join(' ', thing.Seats)} "
            + string.Join(' ', lamps);
        if (WindowWeather.IsVisibleThrough(thing))
            recipe += $" {WindowWeather.Version} {thing.Weather}";
        if (thing.Effect is { } effect)
        {
            var template = $"content/common/Particles/NonUI/House/Gfx_House_{effect.Name}.blueprint";
            if (!File.Exists(template))
                throw new InvalidDataException($"content/things/{thing.Style}: there is no {template} for the effect of {thing.Name}");
            recipe += $" {effect}";
        }
        if (thing.MovingParts.Count > 0)
            recipe += $" {MovingPartPictures.DigestOf(thing)} {thing.MovingParts[0].Duration} "
                + string.Join(' ', thing.MovingParts.SelectMany(static part => part.Frames));
        RenderedFurniture? rendered = null;
        FurnitureAsset? asset = null;
        BuiltFile[]? atlas = null;
        RenderedFurniture GetRendered() => rendered ??= RenderedFurniture.Get(thing, pictures);
        FurnitureAsset GetAsset() => asset ??= new(GetRendered(), MovingPartPictures.Get(GetRendered(), pictures));
        var path = $"Atlas/Things/{thing.Name}";
        BuiltFile[] Sheet() => atlas ??=
            Atlas.Pack(Bundle, path, GetAsset().Sprites.Select(static sprite => new AtlasSprite(sprite) { Scale = RoomScale }));
        return
        [
            new(Bundle, path + ".webp", cache.Get("thing", $"{Atlas.Version} picture {recipe}", () => Sheet()[0].Bytes)),
            new(Bundle, path + ".dyn", cache.Get("thing", $"{Atlas.Version} sprites {recipe}", () => Sheet()[1].Bytes)),
            new(Bundle, $"IsoAssets/{thing.Name}.asset",
                cache.Get("thing", "data " + recipe, () => GetAsset().WriteAsset(name => $"{path}.dyn#{name}", PathOf))),
            .. cache.GetAtlas("icons", RenderedFurniture.DigestOf(thing), "icons", $"Atlas/Decor/{thing.Name}",
                () => [new($"Icon_{thing.Name}", GetRendered().Icon)]),
            .. thing.MovingParts.Count == 0 ? [] : MakeMovingParts(thing, recipe, GetAsset),
        ];
    }

    static void CheckLamps(Model3D thing)
    {
        if (thing.Lamps.Count == 0)
            return;
        if (thing.IsAlwaysOn)
            throw new InvalidDataException($"content/things/{thing.Style}: {thing.Name} has a light, so it can't be always on");
        // Moving parts have only one picture for each pose, which shows them lit.
        if (!Burns(thing) && thing.MovingParts.Any(static part => part.Rest.Any(static solid => solid.Surface.ShareOfLightFromLamps > 0)))
            throw new InvalidDataException($"content/things/{thing.Style}: {thing.Name} has a moving lampshade, which would also shine while it is off");
    }

    /// <summary>Whether the item's moving parts are flames, which are hidden while the light is off.</summary>
    static bool Burns(Model3D thing) => thing.Lamps.Any(static lamp => lamp.Style == LightStyle.Fire);

    IEnumerable<BuiltFile> MakeMovingParts(Model3D thing, string recipe, Func<FurnitureAsset> getAsset)
    {
        yield return new(Bundle, $"Blueprints/Things/{thing.Name}.blueprint", Encoding.UTF8.GetBytes($"""
            {thing.Name}
              + SkeletonRenderer
              + SkeletonAnimationHelper _animation={thing.Name}{(Burns(thing) ? " isHiddenWhilePaused" : "")}

            """));
        foreach (var rotation in RenderedFurniture.GetDistinctRotations(thing))
        {
            var atlas = $"Atlas/Things/{thing.Name}_Poses{rotation}";
            foreach (var file in cache.GetAtlas("thing", "poses " + recipe, Bundle, atlas,
                () => getAsset().PoseSprites[rotation].Select(static sprite => new AtlasSprite(sprite))))
                yield return file;
            yield return new(Bundle, FurnitureAsset.GetSkeletonPath(thing, rotation),
                cache.Get("thing", $"skeleton {rotation} {recipe}", () => getAsset().WriteSkeleton(rotation, atlas + ".dyn")));
        }
    }

    IEnumerable<BuiltFile> Make(Paper paper)
    {
        var recipe = $"{RoomScale} {WallAndFloorRenderer.DigestOf(paper)}";
        var texture = cache.GetAtlas("paper", recipe, "papers", PathOf(paper), () => paper.IsFloorCovering
            ? [CreateSprite("Floor", WallAndFloorRenderer.GetFloor(paper, pictures))]
            : [CreateSprite("RightWall", WallAndFloorRenderer.GetWall(paper, left: false, pictures)),
                CreateSprite("LeftWall", WallAndFloorRenderer.GetWall(paper, left: true, pictures))]);
        var icon = cache.GetAtlas("icons", WallAndFloorIcon.Version + WallAndFloorRenderer.DigestOf(paper), "icons", $"Atlas/Decor/Papers/{paper.Name}",
            () => [new($"Icon_{paper.Name}", WallAndFloorIcon.Draw(paper, pictures))]);
        // This flooring needs a second file, because contests load it from a path with 11X11 instead of 11x11.
        return paper is { IsFloorCovering: true, Number: ContestFlooringNumber }
            ? [.. texture, .. icon, new("papers", "Atlas/Casolet/BasicImage/Img_House_Floor_Esports_11X11.dyn", texture[1].Bytes)]
            : [.. texture, .. icon];
    }

    static AtlasSprite CreateSprite(string name, SKBitmap picture) =>
        new(name, picture, new(.5f), RenderedFurniture.PixelsPerUnit) { Scale = RoomScale };

    /// <summary>
    /// Creates the textures of wall and floor borders, locked rooms, the garden and the weather. They are separate, so that the game only
    /// loads those that are visible.
    /// </summary>
    IEnumerable<BuiltFile> MakeHouseTextures()
    {
        var recipe = GardenRenderer.ModelDigest + LockedRoomRenderer.ModelDigest;
        var sprites = new Lazy<List<GameSprite>>(() => [.. HouseSprites.GetRoomsAndGarden(pictures)]);
        var weather = new Lazy<List<GameSprite>>(() => [.. HouseSprites.GetWeatherSprites(pictures)]);
        var boxes = new Lazy<List<GameSprite>>(() => [HouseSprites.GetPackedMovingBoxes(pictures)]);
        IEnumerable<BuiltFile> Pack(string path, Predicate<string> holds) => PackFrom(sprites, recipe, path, holds);
        IEnumerable<BuiltFile> PackWeather(string path, string name) =>
            PackFrom(weather, GardenRenderer.WeatherPicturesDigest, path, one => one == name);
        IEnumerable<BuiltFile> PackFrom(Lazy<List<GameSprite>> from, string recipe, string path, Predicate<string> holds) =>
            cache.GetAtlas("house", $"{RoomScale} {recipe}", "house", path,
                () => from.Value.Where(sprite => holds(sprite.Name)).Select(static sprite =>
                    new AtlasSprite(sprite) { Scale = sprite.PixelsPerUnit == RenderedFurniture.PixelsPerUnit ? RoomScale : 1 }));
        return
        [
            .. PackFrom(sprites, recipe + WallAndFloorRenderer.RoomFrameImagesDigest, "Atlas/Casolet/House", static name =>
                !GardenRenderer.Names.Contains(name) && name != LockedRoomRenderer.NextRoomPicture
                && !name.StartsWith(LockedRoomRenderer.PlotPicturePrefix)),
            .. Pack("Atlas/Casolet/NextRoom", static name => name == LockedRoomRenderer.NextRoomPicture),
            .. Pack("Atlas/Casolet/Plots", static name => name.StartsWith(LockedRoomRenderer.PlotPicturePrefix)),
            .. Pack("Atlas/Casolet/Surroundings", static name => name == GardenRenderer.LawnPicture),
            .. Pack("Atlas/Casolet/Garden", static name => name != GardenRenderer.LawnPicture && GardenRenderer.Names.Contains(name)),
            .. PackFrom(boxes, LockedRoomRenderer.ModelDigest, "Atlas/Casolet/MovingBoxes", static _ => true),
            .. PackWeather("Atlas/Casolet/Rain", GardenRenderer.RainPicture),
            .. PackWeather("Atlas/Casolet/Snow", GardenRenderer.SnowPicture),
            .. PackWeather("Atlas/Casolet/Stars", GardenRenderer.StarsPicture),
        ];
    }

    // Returns an empty text for items in furniture packs, because StorePackColumns adds their value.
    static string FormatWayToObtain(Model3D thing) => thing.WayToObtain == WayToObtain.Pack ? "" : $"{(int)thing.WayToObtain}";

    /// <summary>Returns what happens when the player taps the item at home.</summary>
    public static AnimationType TapAnimationOf(Model3D thing) => thing switch
    {
        { IsAlwaysOn: true, Effect: not null } => AnimationType.NormalEffect,
        { IsAlwaysOn: true } => AnimationType.NormalBoneweaveAnim,
        { Lamps.Count: > 0, Effect: not null } => AnimationType.ChangeLightImageAndEffectAndLight,
        { Lamps.Count: > 0 } => AnimationType.ChangeLightImageAndLight,
        { MovingParts.Count: > 0 } => AnimationType.ChangeBoneweaveAnimAndEffect,
        { Effect: not null } => AnimationType.Effect,
        _ => AnimationType.None,
    };

    // Returns the item's PutItemType: 3 for carpets, 4 for furniture on the floor, 5 for items on walls.
    static int TypeOf(Model3D thing) => thing.Place switch { Place.Carpet => 3, Place.Wall => 5, _ => 4 };

    static string FormatYesNo(bool yes) => yes ? "yes" : "no";
}
