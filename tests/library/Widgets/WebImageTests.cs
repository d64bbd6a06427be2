using Casolet.Widgets;

namespace Casolet.Library.Tests.Widgets;

public sealed class WebImageTests : IDisposable
{
    readonly TestFolder folder = new();
    readonly StageObject thing = new StageObject("picture").EnsureRect();

    public void Dispose()
    {
        thing.DestroyNow();
        folder.Dispose();
    }

    string Picture(int width)
    {
        var path = Path.Combine(folder.Path, $"{width}.png");
        File.WriteAllBytes(path, new Texture(width, 64).EncodePng());
        return $"file://{path}";
    }

    void WaitFor(WebImage image, int width)
    {
        for (var left = 3000; left > 0 && image.Texture?.Width != width; left--)
        {
            Stage.Step(1 / 60.0);
            Thread.Sleep(5);
        }
        Assert.Equal(width, image.Texture?.Width);
    }

    [Fact]
    public void Web_image_loads_each_new_URL_and_restarts_an_interrupted_download()
    {
        var image = thing.Add<WebImage>();
        image.url = Picture(70);
        WaitFor(image, 70);
        image.url = Picture(80);
        Stage.Step(1 / 60.0);
        thing.SetActive(false);
        thing.SetActive(true);
        WaitFor(image, 80);
    }

    [Fact]
    public void Web_image_asks_its_cache_first_and_adds_downloaded_images_to_it()
    {
        var image = thing.Add<WebImage>();
        var (kept, taken) = (new Texture(90, 90), new List<string>());
        image.fetchImageAction = url => url == "kept" ? kept : null;
        image.cacheImageAction = (_, url, _) => taken.Add(url);
        image.url = "kept";
        WaitFor(image, 90);
        Assert.Empty(taken);
        var url = image.url = Picture(70);
        WaitFor(image, 70);
        Assert.Equal([url], taken);
        Assert.True(kept.Exists());
    }
}
