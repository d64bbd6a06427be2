/*
 * Compares figures on the level of pixels and skeleton slots: a figure with separate clothes
 * against the same figure with its clothes packed into one skin, a dyed dress, and a figure that
 * is offered a damaged skin. Pictures come from Take, which draws the scene of a camera into a
 * target of its own. Baked skins are registered in BoneweaveDynamicAtlas under a name, here
 * "test", which is shared by the tests and has to be unloaded after use.
 */
using System.Numerics;
using Casolet.Config;
using Casolet.Gallery;
using Casolet.Game.Tests.Content;
using Casolet.Wearers;

namespace Casolet.Game.Tests.Wearers;

/// <summary>
/// The window is opened and closed through static methods, so these tests must not run at the same
/// time as other collections.
/// </summary>
[CollectionDefinition(nameof(BakedFigureTests), DisableParallelization = true)]
public sealed class BakedFigureTestCollection;

[Collection(nameof(BakedFigureTests))]
public sealed class BakedFigureTests : IDisposable
{
    /// <summary>
    /// Field initializers run before the constructor body, so the fixture exists before the window
    /// opens. Dispose goes the opposite way.
    /// </summary>
    readonly GameFixture home = new();

    public BakedFigureTests() => Window.Open(new WindowOptions("Tests", 100, 178) { IsHidden = true });

    public void Dispose()
    {
        Window.Close();
        home.Dispose();
    }

    [Fact]
    public void Character_with_a_baked_skin_looks_the_same_as_with_separate_clothes()
    {
        var camera = new StageObject("Camera").Add<Camera>();
        (camera.Size, camera.Background) = (5, Color.Parse("#8FB8E8"));
        // The fixed seed gives the same outfits on each run, so a failure can be repeated.
        var dice = new Random(7);
        for (var i = 0; i < 6; i++)
        {
            // Rounds 1, 3 and 5 show the figure from behind. Rounds 0 to 3 use uncompressed
            // textures, and rounds 4 and 5 compressed ones, which get a larger tolerance below.
            var (behind, outfit) = (i % 2 == 1, DressedByDice.CreateRandomOutfit(dice));
            var figure = DressedByDice.Make(behind ? "Main_B" : "Main", Vector2.Zero, 1);
            DressUpNpcController.Dress(figure, outfit, behind);
            var dressed = Take(camera);

            var work = BoneweaveDynamicAtlas.PackSkin(figure, "test", 4096, true, i < 4 ? TextureFormat.Rgba32 : TextureFormat.Astc4x4);
            // Packing is a coroutine that is driven by hand here. The short sleep leaves time to
            // work that it may be waiting for.
            while (work.MoveNext())
                Thread.Sleep(1);
            Assert.True(BoneweaveDynamicAtlas.TryGetSkinInfo("test", out var skin));
            // Setting the data again creates a new skeleton without clothes.
            var data = figure.skeletonRenderer!.Data;
            figure.skeletonRenderer.Data = null;
            figure.skeletonRenderer.Data = data;
            Assert.True(BoneweaveDynamicAtlas.SetSkin(figure.Skeleton!, null, "test", skin!));
            var baked = Take(camera);
            // Without this, the next round would draw two figures on top of each other.
            figure.Object.DestroyNow();

            // Subtracting bytes gives an int, so a negative difference doesn't wrap around before
            // Abs.
            var away = dressed.Zip(baked, static (a, b) => Math.Abs(a - b)).ToArray();
            var what = string.Join(", ", outfit.Select(static item => $"{item.assetId} {item.color}"));
            // Two empty pictures would be equal too. The plain background has only a handful of
            // different byte values, far fewer than 100.
            Assert.True(dressed.Distinct().Count() > 100, "nothing was drawn");
            Assert.True(away.Average() < (i < 4 ? .4 : .6), $"{away.Average():0.00} off with {what}");
            // A small but glaring fault would vanish in the average, so differences above 40 are
            // counted separately and must stay below one in 2000.
            var far = away.Count(static by => by > 40);
            Assert.True(far < away.Length / 2000, $"{far} parts of pixels are far off with {what}");
        }
        BoneweaveDynamicAtlas.UnloadSkinInfo("test");
        camera.Object.DestroyNow();
    }

    [Fact]
    public void A_white_collar_stays_white_on_a_dress_of_any_color()
    {
        var (figure, dress) = (DressedByDice.Make("Main", Vector2.Zero, 1), DressAssetsTemplateByte.Instance!.Tem("Dress_Tartan")!);
        // The dress is put on twice, first in its own color and then in another, so the second
        // round also covers changing the dye of a dress already worn.
        foreach (var dye in (string[])[dress.baseColor, "#8FD3C1"])
        {
            DressUpNpcController.Dress(figure, [new(111006, dress.id, dye)], behind: false);
            Assert.Equal((Color.White, Color.Parse(dye)), (figure.Skeleton!.FindSlot("collar")!.Color, figure.Skeleton.FindSlot("skirt")!.Color));
        }
        figure.Object.DestroyNow();
    }

    [Fact]
    public void Damaged_skin_is_rejected_without_changing_the_character()
    {
        var figure = DressedByDice.Make("Main", Vector2.Zero, 1);
        // ToArray copies the attachments now. A lazy query would read the slots only after SetSkin
        // and compare them with themselves.
        var (worn, shown) = (figure.Skeleton!.Skin, figure.Skeleton.Slots.Select(static slot => slot.Attachment).ToArray());
        var info = new MemoryStream(BuiltContent.Load<TextAsset>("DynamicAtlasData/PlayerHead_skin.bytes")!.Bytes);
        var picture = BuiltContent.Load<Texture>("DynamicAtlasData/PlayerHead.PNG")!;
        Assert.True(BoneweaveDynamicAtlas.DeserializeSkinInfo("PlayerHead", new BinaryReader(info), picture, out var skin));
        // The last image of the last slot is damaged, so checking only the first images wouldn't
        // be enough to notice it.
        var image = skin!.slots.Values.Last().attachments.Values.Last();
        // Such an image would cover the whole screen.
        image.atlasRegionInfo!.originWidth = 1;
        Assert.False(BoneweaveDynamicAtlas.SetSkin(figure.Skeleton, null, "test", skin));
        image.atlasRegionInfo = null;
        Assert.False(BoneweaveDynamicAtlas.SetSkin(figure.Skeleton, null, "test", skin));
        Assert.Equal((worn, false), (figure.Skeleton.Skin, BoneweaveDynamicAtlas.TryGetSkinInfo("test", out _)));
        // The skin could be unchanged while single slots already show something else, so the slots
        // are compared as well.
        Assert.Equal(shown, figure.Skeleton.Slots.Select(static slot => slot.Attachment));
        figure.Object.DestroyNow();
    }

    static byte[] Take(Camera camera)
    {
        var picture = new RenderTarget(540, 960);
        camera.DrawTo(picture, camera.Background);
        return picture.Pixels;
    }
}
