using Casolet.Art;
using Casolet.Content.Interface;
using Casolet.Content.Scenes;
using Casolet.Tables;

namespace Casolet.Build;

/// <summary>Creates the backgrounds that players can choose on the dress-up page, and the icons of backgrounds and effects.</summary>
sealed class DressUpBackgrounds(PictureStore pictures, BuildCache cache, TableBuilder tables)
{
    const string Folder = "Atlas/DressUp/DressUpSlotImagePath/Role/images/BG/";

    // 1.5 times the usual 100, because the game shows backgrounds 1.5 times as large.
    const int PixelsPerUnit = 150;

    public IEnumerable<Func<IEnumerable<BuiltFile>>> Work =>
    [
        .. SceneList.Backgrounds.ToSteps(Make),
        () => cache.GetAtlas("stage", "icons" + SceneRenderer.SourceDigest + SceneRenderer.UiSpriteDigest,
            "icons", "Atlas/DressUp/Texture/Stage", () => BackgroundAndEffectIcons.All(scene => SceneRenderer.Get(scene, pictures))
                .Select(static icon => new AtlasSprite(icon.Name, SceneRenderer.Draw(icon)))),
    ];

    /// <summary>Creates the texture of a background. The file name contains the background's number, or 000 for the default background.</summary>
    IEnumerable<BuiltFile> Make(Scene scene)
    {
        var number = tables.Rows("DressAssets").FirstOrDefault(row => row.Key == "Background_" + scene.Name)?["id"][^3..] ?? "000";
        return cache.GetAtlas("stage", scene.Name + SceneRenderer.SourceDigest, "stages", $"{Folder}cloth{number}_BG",
            () => [new(scene.Name, SceneRenderer.Get(scene, pictures), new(.5f), PixelsPerUnit)]);
    }
}
