using System.Numerics;
using Casolet.Library.Tests.Light;
using Casolet.Platform;

namespace Casolet.Library.Tests.Platform;

[Collection(nameof(HiddenWindow))]
public sealed class PlatformHelperTests : IDisposable
{
    readonly TestFolder folder = new();
    readonly StageObject root = new("root");
    readonly Camera camera;

    public PlatformHelperTests()
    {
        camera = new StageObject("camera", root).Add<Camera>();
        (camera.Size, camera.Background) = (5, Color.White);
    }

    public void Dispose()
    {
        VTCaptureHelper.ReleaseLastScreenshot();
        root.DestroyNow();
        folder.Dispose();
    }

    [Fact]
    public void File_search_skips_excluded_folders_and_meta_files()
    {
        foreach (var path in (string[])["b/deep/c.txt", "b/old/d.txt", "b.meta", "a.txt", "a.txt.meta"])
        {
            Directory.CreateDirectory(Path.GetDirectoryName(folder[path])!);
            File.WriteAllText(folder[path], "");
        }
        Assert.Equal(["a.txt", "c.txt"], Names(VTKilnHelper.QueryAllFilePaths(folder.Path, false, "old")));
        Assert.Equal(["a.txt", "a.txt.meta", "c.txt", "d.txt"], Names(VTKilnHelper.QueryAllFilePaths(folder.Path, true)));
        Assert.Empty(VTKilnHelper.QueryAllFilePaths(folder["none"]));

        static IEnumerable<string> Names(IEnumerable<string> paths) =>
            paths.Select(static path => Path.GetFileName(path)).Order(StringComparer.Ordinal);
    }

    [Fact]
    public void Values_in_nested_dictionaries_can_be_read_by_several_keys()
    {
        var map = new Dictionary<string, object> { ["a"] = new Dictionary<string, object> { ["b"] = 1.5 } };
        Assert.Equal("1.5", VTKilnHelper.FindNestedString(map, "a", "b"));
        Assert.Equal(1.5f, VTKilnHelper.FindNestedFloat(map, "a", "b"));
        Assert.Equal(2, VTKilnHelper.FindNestedInt(map, "a", "b"));
        Assert.Null(VTKilnHelper.FindNestedInt(map, "a", "c"));
        Assert.Null(VTKilnHelper.FindNestedString(map, "c", "b", "a"));
    }

    [Fact]
    public void Raycast_at_a_screen_point_hits_only_the_front_object_unless_all_are_requested()
    {
        var (front, behind) = (Add("front", 1), Add("behind", 0));
        var middle = GameScreen.Size / 2;
        Assert.True(VTKilnHelper.ScreenPointRaycastClosestPoint(middle, out var hit, camera: camera));
        Assert.Same(front, hit.Collider.Object);
        Assert.False(VTKilnHelper.IsScreenPointHitStageObject(middle, behind, out _, camera));
        Assert.True(VTKilnHelper.IsScreenPointHitStageObject(middle, behind, out _, camera, rayCastAll: true));
        Assert.True(VTKilnHelper.IsWorldPointHitStageObject(new(.4f, 0, 0), front, out _, camera));
        Assert.False(VTKilnHelper.IsWorldPointHitStageObject(new(2, 0, 0), front, out _, camera, rayCastAll: true));
    }

    [Fact]
    public void Watermark_is_shown_briefly_and_appears_in_the_screenshot()
    {
        var mark = Add("mark", 0);
        mark.SetActive(false);
        var pictures = new List<Texture>();
        VTCaptureHelper.AppendWatermarkTemplate(mark, pictures.Add, .1f, 5);
        Assert.False(mark.IsActive);
        VTCaptureHelper.CaptureScreen(camera, isTransparent: false);
        VTCaptureHelper.AppendWatermarkTemplate(mark, pictures.Add, .1f, 5);
        Assert.Equal((true, 5), (mark.IsActive, camera.Depth));
        Stage.Step(.05);
        Assert.Empty(pictures);
        Stage.Step(.1);
        Assert.Equal((false, 0), (mark.IsActive, camera.Depth));
        var picture = Assert.Single(pictures);
        Assert.Equal(0, picture.Pixels[(picture.Height / 2 * picture.Width + picture.Width / 2) * 4]);
    }

    [Fact]
    public void Last_screenshot_reuses_one_texture_and_is_transparent_only_on_request()
    {
        camera.Background = Color.Clear;
        var picture = VTCaptureHelper.CaptureScreen(camera, isTransparent: true)!;
        Assert.Equal(0, picture.Pixels[3]);
        Assert.Same(picture, VTCaptureHelper.CaptureScreen(camera, isTransparent: false));
        Assert.Equal(255, picture.Pixels[3]);
        Assert.Equal(new(20, 30), VTCaptureHelper.ClipCaptureScreenTexture(0, 0, 20, 30, isTransparent: false)!.Size);
        Assert.True(VTCaptureHelper.SaveLastScreenshot(folder["picture.png"]));
        Assert.Equal(new(20, 30), VTCaptureHelper.CaptureScreenFromFile(folder["picture.png"])!.Size);
        File.WriteAllText(folder["words.png"], "no picture");
        Assert.Null(VTCaptureHelper.CaptureScreenFromFile(folder["words.png"]));
        Assert.False(VTCaptureHelper.SaveLastScreenshot(folder["none.png"]));
    }

    [Theory]
    [InlineData("(320,50)", 320, 50)]
    [InlineData("0,0", 0, 0)]
    [InlineData("(wide,50)", 0, 50)]
    [InlineData("(320", 0, 0)]
    [InlineData("3,", 0, 0)]
    public void Invalid_numbers_in_a_position_string_are_parsed_as_0(string answer, float width, float height) =>
        Assert.Equal(new(width, height), VTKilnHelper.ParsePositionString(answer));

    StageObject Add(string name, int order)
    {
        var thing = new StageObject(name, root);
        var renderer = thing.Add<SpriteRenderer>();
        (renderer.Sprite, renderer.Color, renderer.OrderInLayer) =
            (new Sprite(new Texture(100, 100, [.. Enumerable.Repeat((byte)255, 40000)])), Color.Black, order);
        thing.Add<BoxCollider2D>().Size = Vector2.One;
        return thing;
    }
}
