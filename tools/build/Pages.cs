using Casolet.Art;
using Casolet.Content.Interface;
using Casolet.Content.People;
using Casolet.Content.Scenes;
using SkiaSharp;

namespace Casolet.Build;

// Without this alias, Catalogue would refer to the namespace Casolet.Catalogue.
using Catalogue = Content.Things.Catalogue;

/// <summary>Creates the pictures of the game's pages: scenes, sprites of the interface, and figures.</summary>
sealed class Pages(PictureStore pictures, BuildCache cache)
{
    const int LoadingPictureSize = 900;

    readonly RoomRenderer roomRenderer = new(pictures, pictures.HalfSize);

    public IEnumerable<Func<IEnumerable<BuiltFile>>> Work =>
    [
        MakeClothesIcons, MakePetIcons, MakeTabIcons, MakeRewardIcons,
        .. LoadingScreenBuildSteps,
        .. SceneList.All.ToSteps(Make),
        .. UiSprites.Atlases.ToSteps(atlas => MakeInterfaceAtlas(atlas.Path, atlas.Sprites())),
    ];

    public IEnumerable<Func<IEnumerable<BuiltFile>>> FigureBuildSteps => FigureList.All.ToSteps(Make);

    IEnumerable<BuiltFile> Make(Scene scene)
    {
        // The launch screen and the area around the game show these scenes before any other bundle is loaded.
        var bundle = scene.Name is "Launch" or "Logo" or "Bedspread" ? "launch" : "scenes";
        return cache.GetAtlas("scene", scene.Name + SceneRenderer.SourceDigest, bundle, $"Atlas/Scenes/{scene.Name}",
            () => [new(scene.Name, SceneRenderer.Get(scene, pictures))]);
    }

    IEnumerable<BuiltFile> Make(Figure figure)
    {
        var path = $"Boneweave/{figure.Name}/{figure.Name}";
        var recipe = figure.Name + SceneRenderer.DigestOf(figure);
        var recipeOfBones = $"bones {FigureRenderer.Version} {recipe}{figure.BonesText}{figure.MotionsText}";
        var drawn = new Lazy<IReadOnlyDictionary<string, Solids.Picture>>(() => FigureRenderer.GetPictures(figure, pictures));
        return
        [
            .. cache.GetAtlas("figure", recipe, "figures", path,
                () => drawn.Value.Select(static part => new AtlasSprite(part.Key, part.Value.Bitmap))),
            new("figures", path + ".skeleton", cache.Get("figure", recipeOfBones,
                () => FigureRenderer.WriteSkeleton(figure, FigureRenderer.GetParts(figure, pictures), drawn.Value, path + ".dyn"))),
        ];
    }

    IEnumerable<BuiltFile> MakeInterfaceAtlas(string path, IEnumerable<UiSprite> sprites) =>
        cache.GetAtlas("kit", SceneRenderer.UiSpriteDigest + path, "interface", path,
            () => sprites.Select(static sprite => new AtlasSprite(sprite.Name, SceneRenderer.Draw(sprite), sprite.Border)),
            isExact: path == GuideShapes.Path || path.EndsWith("DressUp_Common", StringComparison.Ordinal));

    // Each icon has a texture of its own, so that the game only loads those that are visible.
    IEnumerable<BuiltFile> MakeClothesIcons()
    {
        var icons = new Lazy<Dictionary<string, Solids.Picture>>(() =>
            SceneRenderer.GetClothesIcons(pictures).SelectMany(static list => list).ToDictionary());
        return ClothesIcons.Lists.SelectMany(static list => list.Icons).SelectMany(icon =>
            cache.GetAtlas("clothes", SceneRenderer.ClothesDigest, "icons", $"Atlas/DressUp/Texture/{icon.Name}",
                () => [new(icon.Name, icons.Value[icon.Name].Bitmap)]));
    }

    IEnumerable<BuiltFile> MakePetIcons() =>
        cache.GetAtlas("clothes", SceneRenderer.PetsDigest, "icons", "Atlas/DressUp/Texture/Pets",
            () => SceneRenderer.GetPetIcons(pictures).Select(static icon => new AtlasSprite(icon.Key, icon.Value.Bitmap)));

    /// <summary>Creates the icons for the tabs of the furniture catalogue: symbols for tabs, and a typical item for each sub-tab.</summary>
    IEnumerable<BuiltFile> MakeTabIcons()
    {
        var things = TabIcons.GetTabItems().ToList();
        var pet = SceneList.All.Single(static scene => scene.Name == "SittingCat");
        var recipe = TabIcons.Version + SceneRenderer.UiSpriteDigest + SceneRenderer.SourceDigest
            + string.Join(' ', things.Select(static tab => tab.Tab + RenderedFurniture.DigestOf(tab.Thing)));
        return cache.GetAtlas("tabs", recipe, "interface", "Atlas/Casolet/UI/House_Common_UI", () =>
        [
            .. TabIcons.DrawTabs(),
            .. things.SelectMany(tab => TabIcons.Draw(tab.Tab, RenderedFurniture.Get(tab.Thing, pictures).Icon)),
            .. TabIcons.Papers(pictures),
            .. TabIcons.Draw("Pet", SceneRenderer.Get(pet, pictures)),
        ], isExact: true);
    }

    IEnumerable<BuiltFile> MakeRewardIcons()
    {
        var room = Catalogue.Rooms.Single(static room => room.Name == "NextRoom");
        var recipe = RoomRenderer.DigestWithoutGarden(room);
        return
        [
            .. cache.GetAtlas("awards", SceneRenderer.UiSpriteDigest + recipe, "interface", "Atlas/Common/AwardIconAtlas", () =>
            [
                .. RewardPictures.Icons.Select(static sprite => new AtlasSprite(sprite.Name, SceneRenderer.Draw(sprite))),
                new("Icon_Level_NewRoom", NewRoom().FitInto(RewardPictures.Side, RewardPictures.Side)),
            ]),
            .. cache.GetAtlas("awards", recipe, "interface", "Atlas/Common/NewRoom", () => [new("NewRoom", NewRoom().FitInto(820, 690))]),
        ];

        SKBitmap NewRoom() => roomRenderer.Draw(room, SKColors.Transparent);
    }

    /// <summary>
    /// Creates the pictures of the loading screen. The first one shows a scene with a painter, the others show rooms that the player can get later.
    /// </summary>
    IEnumerable<Func<IEnumerable<BuiltFile>>> LoadingScreenBuildSteps
    {
        get
        {
            var painting = SceneList.All.Single(static scene => scene.Name == "PaintingDay");
            yield return () => MakeLoadingPicture(0, SceneRenderer.SourceDigest, () => SceneRenderer.Get(painting, pictures));
            var rooms = Catalogue.Rooms.Where(static room => room.Name is "LivingRoom" or "BeachHouse" or "Burrow" or "Rehearsal" or "SugarParlour");
            foreach (var (number, room) in new[] { 1, 2, 3, 5, 6 }.Zip(rooms))
                yield return () => MakeLoadingPicture(number, RoomRenderer.DigestOf(room), () => roomRenderer.Draw(room));
        }
    }

    BuiltFile[] MakeLoadingPicture(int number, string recipe, Func<SKBitmap> draw)
    {
        var name = $"Img_Loading_00{number}";
        return cache.GetAtlas("loading", name + recipe, "loading", $"Atlas/Loading/{name}", () => [new(name, CutCircle(draw()))]);
    }

    /// <summary>Cuts a circle out of the center of a picture. The loading screen shows it in an embroidery hoop.</summary>
    static SKBitmap CutCircle(SKBitmap picture)
    {
        var round = new SKBitmap(LoadingPictureSize, LoadingPictureSize);
        using var canvas = new SKCanvas(round);
        using var builder = new SKPathBuilder();
        builder.AddCircle(LoadingPictureSize / 2f, LoadingPictureSize / 2f, LoadingPictureSize / 2f - 2);
        using var circle = builder.Detach();
        canvas.ClipPath(circle, antialias: true);
        var scale = (float)LoadingPictureSize / Math.Min(picture.Width, picture.Height);
        canvas.Translate(LoadingPictureSize / 2f, LoadingPictureSize / 2f);
        canvas.Scale(scale);
        canvas.DrawBitmap(picture, -picture.Width / 2f, -picture.Height / 2f, Scaling.Smooth);
        return round;
    }
}
