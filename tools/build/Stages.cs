using Casolet.Art;
using Casolet.Content.Interface;
using Casolet.Content.Scenes;
using Casolet.Tables;

namespace Casolet.Build;

/// <summary>What can be around people while they are dressed: backgrounds and effects, and the icons of both.</summary>
sealed class Stages(PictureStore pictures, Workshop workshop, TableBuild tables)
{
    const string Folder = "Atlas/DressUp/DressUpSlotImagePath/Role/images/BG/";

    // The game shows them half as large again.
    const int PixelsPerUnit = 150;

    public IEnumerable<Func<IEnumerable<Product>>> Work =>
    [
        .. SceneList.Backgrounds.Each(Make),
        () => workshop.Keep("stage", "icons" + SceneStudio.Digest + SceneStudio.KitDigest, "icons", "Atlas/DressUp/Texture/Stage", () =>
            StageIcons.All(scene => SceneStudio.Get(scene, pictures)).Select(static icon => new AtlasSprite(icon.Name, SceneStudio.Draw(icon)))),
    ];

    /// <summary>The one without a piece of its own is there until somebody chooses another.</summary>
    IEnumerable<Product> Make(Scene scene)
    {
        var number = tables.Rows("DressAssets").FirstOrDefault(row => row.Key == "Background_" + scene.Name)?["id"][^3..] ?? "000";
        return workshop.Keep("stage", scene.Name + SceneStudio.Digest, "stages", $"{Folder}cloth{number}_BG",
            () => [new(scene.Name, SceneStudio.Get(scene, pictures), new(.5f), PixelsPerUnit)]);
    }
}
