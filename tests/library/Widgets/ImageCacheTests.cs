using Casolet.Widgets;

namespace Casolet.Library.Tests.Widgets;

public sealed class ImageCacheTests : IDisposable
{
    const int Bytes = 89 * 76 * 16;

    readonly TestFolder folder = new();
    readonly Func<Type, string, Asset?> assets = Engine.Assets.Source;
    readonly Func<string, double, WebRequest?> ask = ImageCacheSystem.Ask;
    readonly List<StageObject> cells = [];

    public ImageCacheTests()
    {
        // The cache has 1 MB of memory, enough for 9 images, and 2 MB on the disk, enough for 19.
        Engine.Assets.Source = static (_, path) => path == ImageCacheSystem.SettingsPath
            ? new ImageCacheAsset { bitmapCacheSize = 1, diskCacheSize = 2 }
            : null;
        File.WriteAllBytes(folder["good.png"], new Texture(90, 120).EncodePng());
        File.WriteAllText(folder["bad.png"], "no picture");
        ImageCacheSystem.Ask = (url, patience) => url.StartsWith("/none", StringComparison.Ordinal) ? null
            : WebRequest.GetPicture("file://" + folder[url.StartsWith("/bad", StringComparison.Ordinal) ? "bad.png" : "good.png"], patience);
        Begin();
    }

    static ImageCacheModel Model => Architecture.Current.GetModel<ImageCacheModel>();

    static ImageCacheSystem Loader => Architecture.Current.GetSystem<ImageCacheSystem>();

    string Cache => folder["WebImageCache"];

    public void Dispose()
    {
        foreach (var cell in cells)
            cell.DestroyNow();
        End();
        (Engine.Assets.Source, ImageCacheSystem.Ask) = (assets, ask);
        folder.Dispose();
    }

    [Fact]
    public void Image_cache_keeps_references_only_to_displayed_images_after_random_operations()
    {
        var random = new Random(17);
        var views = Enumerable.Range(0, 6).Select(_ => View()).ToArray();
        for (var turn = 0; turn < 3000; turn++)
        {
            var view = views[random.Next(views.Length)];
            switch (random.Next(12))
            {
                case 0:
                    view.ReleaseTextureCache();
                    view.targetImage!.Texture = null;
                    break;
                case 1:
                    view.Object.SetActive(!view.Object.IsActive);
                    break;
                case 2:
                    view.NeedWaitingForFilling = !view.NeedWaitingForFilling;
                    break;
                case 3 when turn % 20 == 0:
                    Model.ClearTextureCache();
                    Loader.ClearDownloadingList();
                    break;
                default:
                    view.SetImageUrl((random.Next(10) switch { 0 => "/bad", 1 => "/none", _ => "/media/" }) + random.Next(40));
                    break;
            }
            Stage.Step(.02);
            Assert.InRange(Model.DiskBytes, 0, 2 << 20);
        }
        foreach (var view in views)
        {
            view.NeedWaitingForFilling = false;
            view.Object.SetActive(true);
            view.SetImageUrl("/media/1");
        }
        Until(() => views.All(static view => view.State == ImageCacheState.Success));
        Assert.All(views, static view => Assert.True(view.targetImage!.Texture.Exists()));
        Assert.Equal(views.Length, Model.ReferenceCount);
        foreach (var view in views)
            view.Object.DestroyNow();
        Assert.Equal(0, Model.ReferenceCount);
        Assert.InRange(Model.BitmapBytes, Bytes, 1 << 20);
        Assert.Equal(Model.DiskBytes, new DirectoryInfo(Cache).GetFiles().Sum(static file => file.Length));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(15)]
    [InlineData(16)]
    [InlineData(5000)]
    public void Damaged_file_in_the_image_cache_is_downloaded_again(int length)
    {
        var view = View();
        view.SetImageUrl("/media/7");
        Until(() => view.State == ImageCacheState.Success);
        var file = Path.Combine(Cache, $"{KilnFresco.GetCacheHashKey("/media/7")}");
        File.WriteAllBytes(file, File.ReadAllBytes(file)[..length]);
        File.WriteAllText(Path.Combine(Cache, "123.part"), "killed while writing");
        Begin();
        Assert.False(File.Exists(Path.Combine(Cache, "123.part")));
        var again = View();
        again.SetImageUrl("/media/7");
        Until(() => again.State == ImageCacheState.Success);
        Assert.Equal(16 + Bytes, new FileInfo(file).Length);
    }

    [Fact]
    public void Image_cached_on_the_disk_is_displayed_immediately()
    {
        var view = View();
        view.SetImageUrl("/media/7");
        Until(() => view.State == ImageCacheState.Success);
        Begin();
        var states = new List<ImageCacheState>();
        View().SetImageUrl("/media/7", states.Add);
        Assert.Equal([ImageCacheState.Loading, ImageCacheState.Success], states);
    }

    [Fact]
    public void Texture_that_cannot_be_compressed_does_not_block_the_next_one()
    {
        var (queue, results) = (Architecture.Current.GetSystem<ASTCTaskSystem>(), new List<bool>());
        foreach (var side in (int[])[9, 4])
            queue.AddAstcTask(new(new Texture(8, 8), (ASTC_BLOCKSIZE)side, made => results.Add(made != null)));
        Until(() => results.Count == 2);
        Assert.Equal([false, true], results);
    }

    [Theory]
    // Portraits keep their upper edge, because of tall hats.
    [InlineData(100, 200, 50, 50, 100)]
    // Photos of homes are square or a pixel taller. Their floor is near the lower edge.
    [InlineData(100, 101, 50, 25, 38)]
    public void Tall_picture_is_cropped_mostly_at_the_bottom_instead_of_being_squeezed(int width, int height, int newWidth, int newHeight, int below)
    {
        var pixels = new byte[width * height * 4];
        pixels.AsSpan(below * width * 4, width * width * newHeight / newWidth * 4).Fill(255);
        var small = KilnFresco.ScaleTexture(new Texture(width, height, pixels), newWidth, newHeight);
        Assert.Equal((newWidth, newHeight), (small.Width, small.Height));
        Assert.All(small.Pixels, static part => Assert.Equal(255, part));
    }

    [Fact]
    public void Names_of_cached_files_never_change() => Assert.Equal(440920331u, KilnFresco.GetCacheHashKey("abc"));

    /// <summary>Simulates a restart of the program.</summary>
    static void Begin()
    {
        End();
        Architecture.Current.Register(new ImageCacheModel());
        Architecture.Current.Register(new ImageCacheSystem());
        Until(static () => Model.IsDiskCacheLoaded);
    }

    /// <summary>Simulates the end of the program, which cancels all downloads.</summary>
    static void End()
    {
        Coroutines.StopUnowned();
        Architecture.Reset();
    }

    ImageCacheController View()
    {
        var cell = new StageObject("cell").EnsureRect();
        cells.Add(cell);
        var view = cell.Add<ImageCacheController>();
        view.targetImage = cell.Add<RawImage>();
        return view;
    }

    static void Until(Func<bool> condition)
    {
        for (var patience = 0; !condition(); patience++)
        {
            Assert.True(patience < 60000, "timed out");
            Stage.Step(.02);
            Thread.Sleep(1);
        }
    }
}
